#pragma once

#include "dbCache/SelectCallback.h"
#include "ui/navigation/ViewNavigator.h"

// A panel that opens beside the control that was tapped and asks for one thing. It stands on the shell's
// `callouts`; leaving it with back(), or by a tap beside it, changes nothing.
class Callout : public View {
    Q_OBJECT
    // The user has changed something in it, which a tap beside it must not throw away.
    Q_PROPERTY(bool edited MEMBER edited)

public:
    bool edited = false;
};

// A callout that answers once, and only if the object that asked still exists.
template <class Answer>
class CalloutFor : public Callout {
public:
    explicit CalloutFor(SelectCallback<Answer> committed)
        : m_committed(std::move(committed)) {}

protected:
    void commit(const Answer &answer) {
        if (!navigator()->holds(this))
            return; // it has answered or was left
        back();
        if (auto *below = qobject_cast<Callout *>(navigator()->top()))
            below->edited = true; // by this answer
        m_committed.answer(answer);
    }

private:
    const SelectCallback<Answer> m_committed;
};
