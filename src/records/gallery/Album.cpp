/*
 * Turns albums into XML and back, in a saved form, an older saved form that is only read, and two
 * forms of the online gallery. The saved form holds the fields in SavedFields and numbers its
 * photos, while the gallery forms go through the whole field table and keep photos in Photos
 * elements. Both saved forms are read through readPhotos, which is given the Photo method that
 * fits the form. The readers change nothing when they get no root element, and otherwise replace
 * the whole list of photos.
 */
#include "records/gallery/Album.h"

#include "platform/device/Device.h"
#include "platform/text/Numbers.h"
#include "records/RecordTable.h"
#include "records/calendar/Session.h"
#include "records/gallery/Photo.h"
#include "records/global/Studio.h"
#include "records/products/ProductList.h"

namespace {

// The fields of a saved album, besides its photos.
const QByteArrayList SavedFields{"albumID",     "salesGalleryID", "albumPath",     "albumComments",
                                 "description", "dateCreated",    "datePublished", "dateLastAccessed",
                                 "online",      "photoLength",    "productListID", "archived",
                                 "taxProfileID"};

// The root that the saved form and the written gallery form have in common.
XmlDocument savedAlbum() {
    XmlDocument document;
    document.addRoot("savedAlbum").append_attribute("version") = "2.0";
    return document;
}

} // namespace

const RecordTable &Album::describe() {
    // The photos are marked Xml::No, so the table neither reads nor writes them and the methods
    // below do it themselves. A name in SavedFields has to be the name of an entry here.
    static const RecordTable table{
        .name = "Album",
        .fields =
            {
                {&Album::studio,
                 "studio",
                 nullptr,
                 Xml::InOut,
                 {.element = "Studio", .replaces = true, .around = "()"}},
                {&Album::albumID, "albumID"},
                {&Album::salesGalleryID, "salesGalleryID"},
                {&Album::albumPath, "albumPath"},
                {&Album::albumComments, "albumComments"},
                {&Album::description, "description", nullptr, Xml::InOut, {.element = "albumDescription"}},
                {&Album::dateCreated, "dateCreated"},
                {&Album::datePublished, "datePublished"},
                {&Album::dateLastAccessed, "dateLastAccessed"},
                {&Album::online, "online"},
                {&Album::published, "published", nullptr, Xml::In},
                {&Album::photosInOrder, "photosInOrder"},
                {&Album::onlineGalleryID, "onlineGalleryID"},
                {&Album::groupName, "groupName"},
                {&Album::modifiedBy, "modifiedBy"},
                {&Album::modifiedOn, "modifiedOn"},
                {&Album::errorCode, "errorCode"},
                {&Album::privateAlbum, "privateAlbum"},
                {&Album::session, "session", nullptr, Xml::InOut, {.element = "Session", .replaces = true}},
                {"photoLength", nullptr,
                 [](const Record &record, XmlElement element) {
                     // Written from the length of the list and not read back through the table:
                     // xmlToAlbum takes the count from the element itself and hands it to
                     // readPhotos.
                     element.text() = int(static_cast<const Album &>(record).photos.size());
                 }},
                {"productListID",
                 [](Record &record, XmlElement element) {
                     // The album has no member for this ID. It belongs to the price list, so
                     // reading and writing both go through productList.
                     static_cast<Album &>(record).productList->productListID =
                         numbers::toInt(element.child_value());
                 },
                 [](const Record &record, XmlElement element) {
                     element.text() = static_cast<const Album &>(record).productList->productListID;
                 }},
                {&Album::productList,
                 "productList",
                 nullptr,
                 Xml::InOut,
                 {.element = "ProductList", .around = "()"}},
                {&Album::password, "password", nullptr, Xml::InOut, {.secret = true}},
                {&Album::expires, "expires"},
                {&Album::showThumbnail, "showThumbnail"},
                {&Album::archived, "archived"},
                {&Album::taxProfileID, "taxProfileID"},
                {&Album::albumXML, "albumXML", nullptr, Xml::InOut, {.markup = true, .asElement = true}},
                {&Album::photos, "photos", nullptr, Xml::No},
            },
        .text = {"albumID", "studio", "photos", "productList", "expires", "modifiedBy", "modifiedOn",
                 "errorCode"},
        .id = &Album::albumID,
        .idAttribute = false,
    };
    return table;
}

// The photos become siblings of the Album element, not children of it. An album of three photos
// has a photoLength of 3, followed by Image_0, Image_1 and Image_2.
XmlDocument Album::albumToXML() const {
    XmlDocument document = savedAlbum();
    addFields(document.root().append_child("Album"), SavedFields);
    for (int n = 0; n < photos.size(); ++n)
        photos[n]->photoToXML(document.root(), n);
    return document;
}

void Album::xmlToAlbum(XmlElement root) {
    if (!root)
        return;
    const XmlElement album = root.child("Album");
    // The element is read into a temporary album first, and only the saved fields are taken from
    // there. Whatever else this album holds, such as its password or session, stays as it was.
    Album saved;
    saved.readXMLData(album);
    copyFields(saved, SavedFields);
    // The table entry for productListID is a pair of functions without a member, so the ID is
    // carried over by hand.
    productList->productListID = saved.productList->productListID;
    readPhotos(root, numbers::toInt(album.child_value("photoLength")), &Photo::xmlToAlbum);
}

void Album::convertToNewFormat(XmlElement oldRoot) {
    if (!oldRoot)
        return;
    // Copying from a blank album resets these fields: albumID goes back to -1 and online to false.
    // Fields that are not listed, such as albumPath, keep their values.
    copyFields(Album(),
               {"albumID", "salesGalleryID", "albumComments", "datePublished", "dateLastAccessed", "online"});
    description = xml::text(oldRoot.child("albumName"));
    dateCreated = QString::number(device().now());
    readPhotos(oldRoot, numbers::toInt(oldRoot.child_value("imageLength")), &Photo::convertToNewFormat);
}

XmlDocument Album::onlineGalleryAlbumToXML() const {
    XmlDocument document = savedAlbum();
    addXML(document.root());
    return document;
}

// In this form the Photos elements stand beside the Album element, and each of them is one photo.
void Album::onlineGalleryAlbumFromXML(XmlElement root) {
    if (!root)
        return;
    readXMLData(root.child("Album"));
    photos.clear();
    for (const XmlElement photo : root.children("Photos"))
        photos.emplaceBack(std::make_shared<Photo>())->readXMLData(photo);
}

// Here the Photos elements are inside the Album element, and each child element of theirs is one
// photo, whatever its name. Two groups with two photos and one photo give a list of three, in
// document order. Comments and loose text between them are skipped by the check of the node type.
void Album::onlineGalleryAlbumFromXMLversion2(XmlElement root) {
    if (!root)
        return;
    const XmlElement album = root.child("Album");
    // Has to be taken before the reading, as the fields put back below would otherwise come from
    // the album already changed.
    const Album before = *this;
    readXMLData(album);
    // This form has no elements for these.
    copyFields(before, {"showThumbnail", "photosInOrder", "groupName", "modifiedBy", "modifiedOn",
                        "errorCode", "privateAlbum"});
    photos.clear();
    for (const XmlElement group : album.children("Photos"))
        for (const XmlElement photo : group)
            if (photo.type() == pugi::node_element)
                photos.emplaceBack(std::make_shared<Photo>())->readXMLData(photo);
}

// The texts follow each other without a separator, and an album without photos gives "()".
QString Album::photosToString() const {
    QString texts;
    for (const PhotoPtr &photo : photos)
        texts += photo->toString();
    return u'(' + texts + u')';
}

// A damaged document may count more photos than it holds.
void Album::readPhotos(XmlElement root, int count, bool (Photo::*read)(XmlElement, int)) {
    photos.clear();
    // The count is only an upper limit, because the first number without an element ends the loop.
    // With a count of 5 and elements 0 to 2, the call for 3 returns false and three photos remain.
    // A gap ends it as well: elements 0 and 2 alone give one photo. A count of zero leaves the
    // list empty.
    for (int n = 0; n < count; ++n) {
        const auto photo = std::make_shared<Photo>();
        // The reader may have changed the photo before it returns false, so the photo is added
        // only after this check.
        if (!((*photo).*read)(root, n))
            break;
        photos.append(photo);
    }
}
