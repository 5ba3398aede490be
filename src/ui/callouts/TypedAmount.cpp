#include "ui/callouts/TypedAmount.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"

std::optional<double> typedAmount(Shell &shell, const QString &text) {
    const std::string typed = text.trimmed().toStdString();
    if (typed.empty() || numbers::isNumber(typed))
        return numbers::toDouble(typed);
    shell.showHint(QStringLiteral("“%1” isn't an amount like 12.50, so nothing was changed.").arg(text));
    return {};
}
