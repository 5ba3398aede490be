/*
 * Answers questions about the device from Qt, and keeps one pointer, inUse, that decides which
 * Device device() hands out. It starts at the real one. DeviceInstead turns it to another, and its
 * destructor restores the one before.
 */
#include "platform/device/Device.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QNetworkInterface>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QSysInfo>

#include <algorithm>

namespace {

const Device real;
const Device *inUse = &real;

} // namespace

qint64 Device::now() const {
    return QDateTime::currentMSecsSinceEpoch();
}

double Device::random() const {
    return QRandomGenerator::global()->generateDouble();
}

QStringList Device::hardwareAddresses() const {
    QStringList addresses;
    for (const QNetworkInterface &interface : QNetworkInterface::allInterfaces())
        addresses.append(interface.hardwareAddress());
    return addresses;
}

bool Device::isOnline() const {
    // One interface that is up, running, not loopback and has an address is enough. This doesn't
    // tell whether the internet can be reached through it.
    return std::ranges::any_of(QNetworkInterface::allInterfaces(), [](const QNetworkInterface &interface) {
        const auto flags = interface.flags();
        return flags.testFlag(QNetworkInterface::IsUp) && flags.testFlag(QNetworkInterface::IsRunning) &&
               !flags.testFlag(QNetworkInterface::IsLoopBack) && !interface.addressEntries().isEmpty();
    });
}

QString Device::systemDescription() const {
    return QSysInfo::prettyProductName();
}

QString Device::storageFolder() const {
    // Qt builds this path from the application's name, so it is final only after main() has set
    // that.
    return QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
}

QString Device::documentsFolder() const {
    return QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
}

QString Device::userFolder() const {
    return QDir::homePath();
}

QString Device::installFolder() const {
    // Needs the application object, which main() makes before it asks for the first setting.
    return QCoreApplication::applicationDirPath();
}

const Device &device() {
    return *inUse;
}

DeviceInstead::DeviceInstead(const Device &device)
    : m_before(inUse) {
    // Only the address is kept, so the device must outlive this object. Nested ones must end in
    // reverse order, or a destructor puts back the wrong device.
    inUse = &device;
}

DeviceInstead::~DeviceInstead() {
    inUse = m_before;
}
