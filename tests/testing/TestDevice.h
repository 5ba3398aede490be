#pragma once

#include "platform/device/Device.h"

#include <QTemporaryDir>

// A device with folders of its own and a clock that stands still until it is moved.
class TestDevice : public Device {
public:
    qint64 now() const override { return time; }
    bool isOnline() const override { return online; }
    QString storageFolder() const override { return storage.path(); }
    QString documentsFolder() const override { return documents.path(); }
    QString installFolder() const override;

    QTemporaryDir storage, documents;
    qint64 time = 1800000000000;
    bool online = true;

private:
    DeviceInstead m_inPlace{*this};
};
