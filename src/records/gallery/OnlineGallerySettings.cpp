/*
 * Describes the look of a gallery to the shared record code and completes its text form. The table
 * names no ID field, since the settings have none of their own.
 */
#include "records/gallery/OnlineGallerySettings.h"

#include "records/RecordTable.h"

const RecordTable &OnlineGallerySettings::describe() {
    // OnlineGallery repeats these entries in its own table, so a change to an option here has to
    // be made there as well.
    static const RecordTable table{
        .name = "OnlineGallerySettings",
        .fields =
            {
                {&OnlineGallerySettings::smallLogo, "smallLogo"},
                {&OnlineGallerySettings::logo, "logo"},
                {&OnlineGallerySettings::email, "email"},
                {&OnlineGallerySettings::backgroundColor, "backgroundColor"},
                {&OnlineGallerySettings::welcomeMessage,
                 "welcomeMessage",
                 nullptr,
                 Xml::InOut,
                 {.markup = true}},
                {&OnlineGallerySettings::backgroundImage, "backgroundImage"},
                {&OnlineGallerySettings::acceptPaymentType,
                 "acceptPaymentType",
                 nullptr,
                 Xml::InOut,
                 {.leadingNumber = true}},
                {&OnlineGallerySettings::ogsXML, "ogsXML", nullptr, Xml::InOut, {.markup = true}},
            },
        .text = {"smallLogo", "logo", "email", "backgroundColor", "welcomeMessage", "backgroundImage",
                 "acceptPaymentType", "ogsXML"},
        .idAttribute = false,
        .textBrackets = "()]",
    };
    return table;
}

// Puts the opening "[" in front of the base record's text. Its partner is the "]" that ends
// .textBrackets in the table, so the two have to be changed together.
QString OnlineGallerySettings::toString() const {
    return u'[' + Record::toString();
}
