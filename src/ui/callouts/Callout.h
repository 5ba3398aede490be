#pragma once

#include "dbCache/SelectCallback.h"
#include "ui/navigation/ViewNavigator.h"

// A panel that opens beside the control that was tapped and asks for one thing. It stands on the shell's
// `callouts`; leaving it with back(), or by a tap beside it, changes nothing.
class Callout : public View {
    Q_OBJECT
};

// A callout that hands over its answer as a read does: once, and only while whoever asked is there.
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
        m_committed.answer(answer);
    }

private:
    const SelectCallback<Answer> m_committed;
};
