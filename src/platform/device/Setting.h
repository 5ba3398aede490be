#pragma once

#include <QString>

// An address or a number that differs from one installation to another, such as that of the online service:
// from the environment (KESTROW_SERVICE for "service"), else from the file kestrow.ini beside the app. ""
// when it is set nowhere.
QString setting(const QString &name);
