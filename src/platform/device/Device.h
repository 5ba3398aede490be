#pragma once

#include <QString>
#include <QStringList>

// The device on which the app runs: its clock, folders, network and the like. Tests put one of their own in
// its place.
class Device {
public:
    virtual ~Device() = default;

    virtual qint64 now() const;    // milliseconds since 1970
    virtual double random() const; // from 0 up to, but not including, 1
    virtual QStringList hardwareAddresses() const;
    virtual bool isOnline() const; // whether it has any network at all
    virtual QString systemDescription() const;
    virtual QString storageFolder() const; // the app's own, private
    virtual QString documentsFolder() const;
    virtual QString userFolder() const;
    virtual QString installFolder() const; // what ships with the app, read only
};

// The device in use.
const Device &device();

// Puts another device in place for as long as it lives.
class DeviceInstead {
public:
    explicit DeviceInstead(const Device &device);
    ~DeviceInstead();

private:
    const Device *m_before;
};
