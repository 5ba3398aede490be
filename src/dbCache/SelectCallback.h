#pragma once

#include "platform/sql/SqlAnswer.h"

#include <QObject>
#include <QPointer>

#include <functional>

// Receives the answer of a read. A read ends exactly once, in `answer` or in `fault`; neither is called when
// the asker has been deleted by then.
template <class Answer>
class SelectCallback {
public:
    SelectCallback(const QObject *asker, std::function<void(const Answer &)> answer,
                   std::function<void(const SqlError &)> fault = {})
        : m_asker(asker)
        , m_answer(std::move(answer))
        , m_fault(std::move(fault)) {}

    // This callback for a read that gives another type, with the function that converts it.
    template <class Other, class Convert>
    SelectCallback<Other> from(Convert convert) const {
        return {m_asker, [answer = m_answer, convert](const Other &other) { answer(convert(other)); },
                m_fault};
    }

    void answer(const Answer &answer) const {
        if (m_asker && m_answer)
            m_answer(answer);
    }
    void fault(const SqlError &error) const {
        if (m_asker && m_fault)
            m_fault(error);
    }

private:
    QPointer<const QObject> m_asker;
    std::function<void(const Answer &)> m_answer;
    std::function<void(const SqlError &)> m_fault;
};
