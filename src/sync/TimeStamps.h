#pragma once

#include <QString>

// The times of the last exchanges with the online service, each in a small file of its own: one for each
// studio and kind of record.
class TimeStamps {
public:
    static inline const QString Completed =
        QStringLiteral("_completed"); // the last whole download, by the device's clock
    // The time since which the studio's backup has been due, until it is loaded or declined.
    static inline const QString BackupDue = QStringLiteral("_backupdue");

    explicit TimeStamps(int studioID)
        : m_studioID(studioID) {}

    // 0 when there is none, or none that can be read.
    qint64 read(const QString &kind) const;
    // If the file can't be written, the old time stays, and the next exchange brings a few records again.
    void write(qint64 time, const QString &kind) const;

private:
    QString file(const QString &kind) const;

    const int m_studioID;
};
