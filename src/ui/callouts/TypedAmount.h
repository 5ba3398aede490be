#pragma once

#include <QString>

#include <optional>

class Shell;

// The amount that was typed; an empty text is 0. What isn't a number is refused, and a hint says so.
std::optional<double> typedAmount(Shell &shell, const QString &text);
