/*
 * Describes the gallery site to the shared record code, as one flat table of its own fields and
 * the settings it inherits from OnlineGallerySettings. Members such as errorCode and serverTime
 * come from further up, in the base record.
 */
#include "records/gallery/OnlineGallery.h"

#include "records/RecordTable.h"

const RecordTable &OnlineGallery::describe() {
    // The inherited settings are listed again here and not taken from the table of
    // OnlineGallerySettings. A setting that is added there needs an entry here too, with the same
    // options, or the gallery will not carry it. The names in .text have to be spelled as in
    // .fields. The brackets are also the same as in the settings, whose toString() supplies the
    // opening one.
    static const RecordTable table{
        .name = "OnlineGallery",
        .fields =
            {
                {&OnlineGallery::onlineGalleryID, "onlineGalleryID"},
                {&OnlineGallery::studioID, "studioID"},
                {&OnlineGallery::studioName, "studioName"},
                {&OnlineGallery::smallLogo, "smallLogo"},
                {&OnlineGallery::logo, "logo"},
                {&OnlineGallery::email, "email"},
                {&OnlineGallery::backgroundColor, "backgroundColor"},
                {&OnlineGallery::welcomeMessage, "welcomeMessage", nullptr, Xml::InOut, {.markup = true}},
                {&OnlineGallery::backgroundImage, "backgroundImage"},
                {&OnlineGallery::acceptPaymentType,
                 "acceptPaymentType",
                 nullptr,
                 Xml::InOut,
                 {.leadingNumber = true}},
                {&OnlineGallery::ogsXML, "osgXML", nullptr, Xml::InOut, {.element = "ogXML", .markup = true}},
                {&OnlineGallery::title, "title"},
                {&OnlineGallery::uri, "uri"},
                {&OnlineGallery::lastModifiedBy, "lastModifiedBy"},
                {&OnlineGallery::lastModifiedOn, "lastModifiedOn"},
                {&OnlineGallery::errorCode, "errorCode"},
                {&OnlineGallery::serverTime, "serverTime"},
            },
        .text = {"onlineGalleryID", "studioID", "studioName", "smallLogo", "logo", "email", "backgroundColor",
                 "welcomeMessage", "backgroundImage", "acceptPaymentType", "osgXML", "title", "uri",
                 "lastModifiedBy", "lastModifiedOn", "errorCode", "serverTime"},
        .id = &OnlineGallery::onlineGalleryID,
        .idAttribute = false,
        .textBrackets = "()]",
    };
    return table;
}
