/*
 * Holds the storage and transfer used next to the totals, without working out what is left. The
 * start and end are -1 until set.
 */
#pragma once

#include "records/Lazy.h"

#include <QList>
#include <QString>

struct Photo;
struct Studio;

// The studio's use of its online storage and transfer.
struct Usage {
    QString syncID;
    qint64 start = -1;
    qint64 end = -1;
    double totalDiskSpace = 5 * 1024 * 1024;
    double usedDiskSpace = 0;
    double totalBandwidth = 20 * 1024 * 1024;
    double usedBandwidth = 0;
    Lazy<Studio> studio;
    QList<std::shared_ptr<Photo>> currentFiles;
    QList<std::shared_ptr<Photo>> allFiles;
};
