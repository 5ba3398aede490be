#include "platform/device/Setting.h"

#include "platform/device/Device.h"

#include <QSettings>

QString setting(const QString &name) {
    const QByteArray variable = "KESTROW_" + name.toUpper().toLatin1();
    if (qEnvironmentVariableIsSet(variable))
        return qEnvironmentVariable(variable);
    const QSettings file(device().installFolder() + QStringLiteral("/kestrow.ini"), QSettings::IniFormat);
    return file.value(name).toString();
}
