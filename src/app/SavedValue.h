#pragma once

#include "records/queue/QueueItem.h"

// Keeps a value in a file of its own from one run of the app to the next: the studio, the user or a text.
// Passwords and pins are left out.
namespace savedValue {

// None when there is no such file or it holds something else.
QueueValue read(const QString &path);
// Replaces the value. A file that holds another kind of thing isn't lost but gets another name.
[[nodiscard]] bool write(const QueueValue &value, const QString &path);

} // namespace savedValue
