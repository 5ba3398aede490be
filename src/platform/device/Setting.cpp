/*
 * Looks in the environment at each call, then in a table that the first call to get that far fills
 * from the ini file. Later edits to the file count only after a restart.
 */
#include "platform/device/Setting.h"

#include "platform/device/Device.h"

#include <QHash>
#include <QSettings>

QString setting(const QString &name) {
    const QByteArray variable = "KESTROW_" + name.toUpper().toLatin1();
    // A variable that is set but empty still hides the file's value.
    if (qEnvironmentVariableIsSet(variable))
        return qEnvironmentVariable(variable);
    // Read once: thousands of photos ask for theirs.
    static const QHash<QString, QString> file = [] {
        const QSettings settings(device().installFolder() + QStringLiteral("/kestrow.ini"),
                                 QSettings::IniFormat);
        QHash<QString, QString> values;
        for (const QString &key : settings.allKeys())
            values.insert(key, settings.value(key).toString());
        return values;
    }();
    return file.value(name);
}
