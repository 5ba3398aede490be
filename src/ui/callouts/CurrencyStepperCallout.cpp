#include "ui/callouts/CurrencyStepperCallout.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"

void CurrencyStepperCallout::save(const QString &text) {
    const std::string typed = text.trimmed().toStdString();
    if (typed.empty() || numbers::isNumber(typed)) {
        commit(numbers::toDouble(typed));
        return;
    }
    back();
    m_shell.showHint(QStringLiteral("“%1” isn't an amount like 12.50, so nothing was changed.").arg(text));
}
