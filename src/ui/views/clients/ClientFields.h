#pragma once

#include "records/addressbook/User.h"

#include <QVariantList>

// A text of a person that can be typed in a form.
struct ClientField {
    QString label;
    QString &(*text)(User &);
    double share = 1; // of the width of the form
    int hints = 0;    // which keyboard a tablet shows
    bool isLong = false;

    // The fields of the client form and of the form for a related person, in the order in which the Enter
    // key goes through them.
    static const std::vector<ClientField> &ofClient();
    static const std::vector<ClientField> &ofRelated();

    // For the screen, with a person's texts; and back again.
    static QVariantList show(const std::vector<ClientField> &fields, User &person);
    static void take(const std::vector<ClientField> &fields, const QStringList &texts, User &person);
};
