#pragma once

#include <QString>

// A studio with many clients, each with three phones and two tags.
namespace ManyClients {

constexpr int Count = 50000;

// Its database, where the app looks for it in a storage folder. It lasts as long as the program.
const QString &database();

} // namespace ManyClients
