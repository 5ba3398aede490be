#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct OnlineGallerySettings;
struct Settings;
struct Studio;
struct User;

// The service's answer to a login. A new one is a refusal.
struct Auth : RecordOf<Auth> {
    static const RecordTable &describe();

    QString toString() const override;

    bool authenticated = false;
    bool asAdmin = false;
    Lazy<User> user; // who logged in, with the role
    Lazy<Studio> studio;
    Lazy<Settings> settings; // not in force: the device uses those of its own table
    Lazy<OnlineGallerySettings> onlineGallerySettings;
};

using AuthPtr = std::shared_ptr<Auth>;
