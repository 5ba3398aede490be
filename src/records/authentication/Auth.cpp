#include "records/authentication/Auth.h"

#include "records/RecordTable.h"
#include "records/addressbook/User.h"
#include "records/gallery/OnlineGallerySettings.h"
#include "records/global/Settings.h"
#include "records/global/Studio.h"

const RecordTable &Auth::describe() {
    static const auto element = [](const char *name) { return FieldRules{.element = name}; };
    static const RecordTable table{
        .name = "Login",
        .fields =
            {
                {&Auth::user, "user", nullptr, Xml::InOut, element("User")},
                {&Auth::studio, "studio", nullptr, Xml::InOut, element("Studio")},
                {&Auth::onlineGallerySettings, "onlineGallerySettings", nullptr, Xml::InOut,
                 element("OnlineGallerySettings")},
                {&Auth::settings, "settings", nullptr, Xml::InOut, element("Settings")},
                {&Auth::authenticated, "authenticated"},
                {&Auth::asAdmin, "asAdmin"},
            },
        .idAttribute = false,
    };
    return table;
}

QString Auth::toString() const {
    return user->toString();
}
