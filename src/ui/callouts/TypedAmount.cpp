/*
 * Turns typed text into an amount. Callers must test the optional and not the number, because a
 * blank field gives a valid 0.
 */
#include "ui/callouts/TypedAmount.h"

#include "platform/text/Numbers.h"
#include "ui/Shell.h"

std::optional<double> typedAmount(Shell &shell, const QString &text) {
    if (text.trimmed().isEmpty())
        return 0;
    if (const auto typed = numbers::typed(text))
        return typed;
    shell.showHint(QStringLiteral("“%1” isn't an amount like 12.50, so nothing was changed.").arg(text));
    return {};
}
