#include "ui/callouts/TypedAmount.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"

#include <QRegularExpression>

std::optional<double> typedAmount(Shell &shell, const QString &text) {
    // Many people write cents behind a comma. One before three digits may mean thousands.
    static const QRegularExpression comma(QStringLiteral(",(?=\\d{1,2}$)"));
    const std::string typed = text.trimmed().replace(comma, QStringLiteral(".")).toStdString();
    if (typed.empty() || numbers::isNumber(typed))
        return numbers::toDouble(typed);
    shell.showHint(QStringLiteral("“%1” isn't an amount like 12.50, so nothing was changed.").arg(text));
    return {};
}
