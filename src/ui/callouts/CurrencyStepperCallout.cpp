/*
 * Answers with the typed amount; a refused text closes the callout unanswered.
 */
#include "ui/callouts/CurrencyStepperCallout.h"

#include "ui/callouts/TypedAmount.h"

void CurrencyStepperCallout::save(const QString &text) {
    if (const auto typed = typedAmount(m_shell, text))
        commit(*typed);
    else
        back();
}
