/*
 * Turns photos into XML and back for saved albums and for the gallery service, and fills, copies
 * and compares them. SavedFields is the common core: the saved album, the upload request and
 * addXML all write these fields, each under different elements. Only onlineGalleryPhotoToXML goes
 * through the base record's own writing. The two readers of saved albums take a number and report
 * whether that photo existed, which is how Album::readPhotos finds the end.
 */
#include "records/gallery/Photo.h"

#include "platform/device/Setting.h"
#include "platform/text/Numbers.h"
#include "records/RecordTable.h"

namespace {

// The fields of a photo in a saved album.
const QByteArrayList SavedFields{"photoID",     "albumID",     "photoName",  "description",
                                 "photoSource", "thumbnail",   "type",       "rating",
                                 "edited",      "recommended", "folderName", "folderDefaultThumbnail",
                                 "order"};

// Numbers start at 0, so the first photo of a saved album is Image_0. Writing and reading share
// this name, and existing saved albums depend on it.
QByteArray imageName(int n) {
    return "Image_" + QByteArray::number(n);
}

} // namespace

const RecordTable &Photo::describe() {
    // photoContent and deleteImage have no entry here, so nothing that works through the table
    // sees them.
    static const RecordTable table{
        .name = "Photo",
        .fields =
            {
                {&Photo::photoID, "photoID"},
                {&Photo::albumID, "albumID"},
                {&Photo::studioID, "studioID"},
                {&Photo::photoName, "photoName"},
                {&Photo::thumbnail, "thumbnail"},
                {&Photo::thumbnailSize, "thumbnailSize"},
                {&Photo::publishImage, "publishImage"},
                {&Photo::toBePublished, "toBePublished"},
                {&Photo::rating, "rating"},
                {&Photo::photoSource, "photoSource"},
                {&Photo::size, "size"},
                {&Photo::dateUploaded, "dateUploaded"},
                {&Photo::description, "description"},
                {&Photo::originalsource, "originalsource"},
                {&Photo::type, "type"},
                {&Photo::edited, "edited"},
                {&Photo::selected, "selected"},
                {&Photo::order, "order"},
                {&Photo::originalFileID, "originalFileID"},
                {&Photo::isOriginalFile, "isOriginalFile"},
                {&Photo::recommended, "recommended"},
                {&Photo::folderName, "folderName"},
                {&Photo::folderDefaultThumbnail, "folderDefaultThumbnail"},
                {&Photo::bucket, "bucket"},
                {&Photo::extension, "extension"},
                {&Photo::objectID, "objectID"},
                {&Photo::onlineFileType, "onlineFileType"},
            },
        .text = {"photoID", "albumID", "studioID", "photoName", "thumbnail"},
        .id = &Photo::photoID,
    };
    return table;
}

// Each new Photo takes its bucket from here when it is made. A change of the setting therefore
// reaches only photos made afterwards.
QString Photo::imageBucket() {
    const QString chosen = setting(QStringLiteral("bucket"));
    return chosen.isEmpty() ? QStringLiteral("kestrow-images") : chosen;
}

XmlDocument Photo::basicPhotoToXML() const {
    XmlDocument document;
    addFields(document.addRoot("Photos").append_child("Image"),
              SavedFields + QByteArrayList{"size", "dateUploaded"});
    return document;
}

void Photo::onlineGalleryPhotoToXML(XmlElement parent) const {
    XmlElement photos = parent.child("Photos");
    if (!photos)
        photos = parent.append_child("Photos");
    // An Image left by an earlier call for the same parent is taken out first, so that the new one
    // replaces it.
    photos.remove_child("Image");
    // The base class is named on purpose. A plain call would run the override below, which returns
    // the outer Photos element, and that one would then be renamed to Image.
    XmlElement image = Record::addXML(photos);
    image.set_name("Image");
    // The base record writes the ID as an attribute called id, since the table does not turn
    // idAttribute off as the one of Album does.
    image.attribute("id").set_name("photoID");
}

// Nests the image in two Photos elements and returns the outer one. The ID appears twice, as an
// attribute and among the saved fields.
XmlElement Photo::addXML(XmlElement parent) const {
    XmlElement photos = parent.append_child("Photos");
    XmlElement image = photos.append_child("Photos").append_child("Image");
    image.append_attribute("photoID") = photoID;
    addFields(image, SavedFields);
    return photos;
}

void Photo::photoToXML(XmlElement parent, int n) const {
    // Saving again under the same number replaces the element instead of adding a second one, of
    // which a reader would find only the first.
    parent.remove_child(imageName(n).constData());
    addFields(parent.append_child(imageName(n).constData()), SavedFields);
}

// The saved fields are overwritten even if there is no element with this number. On false the
// caller should drop the photo, as Album::readPhotos does.
bool Photo::xmlToAlbum(XmlElement parent, int n) {
    const XmlElement image = parent.child(imageName(n).constData());
    Photo saved;
    saved.readXMLData(image);
    copyFields(saved, SavedFields);
    // The original address is not among the saved fields. It is set after the copying, or it would
    // get the address from before.
    originalsource = photoSource;
    return bool(image);
}

// The old form has its own element names and no IDs that are taken over, so both IDs go back to
// -1, as for a photo the service has not stored. As in xmlToAlbum, the fields are changed even
// when the result is false.
bool Photo::convertToNewFormat(XmlElement parent, int n) {
    const XmlElement image = parent.child(imageName(n).constData());
    photoID = -1;
    albumID = -1;
    photoName = xml::text(image.child("ImageName"));
    description.clear();
    photoSource = xml::text(image.child("ImagePath"));
    type = xml::text(image.child("ImageType"));
    rating = numbers::toInt(image.child_value("ImageRating"));
    edited = false;
    originalsource = xml::text(image.child("photoSource"));
    return bool(image);
}

void Photo::fill(const QVariantMap &source) {
    photoName = source[QStringLiteral("name")].toString();
    type = source[QStringLiteral("type")].toString();
    description = type;
    photoSource = source[QStringLiteral("path")].toString();
    if (!photoSource.contains(QLatin1String("file:///")))
        photoSource.prepend(QLatin1String("file:///"));
    originalsource = photoSource;
    // A map without a rating gives 0 here, not the default of 3 that a new photo has.
    rating = source[QStringLiteral("rating")].toInt();
}

// With no other photo nothing changes. The studio, bucket and folder are not in the list, so this
// photo keeps its own.
void Photo::copyPhoto(const Photo *other) {
    if (other)
        copyFields(*other, {"photoName", "photoSource", "rating", "type", "photoID", "description", "edited",
                            "thumbnail", "publishImage", "size", "dateUploaded", "originalsource", "order",
                            "originalFileID", "albumID", "extension", "objectID", "onlineFileType"});
}

// Name, description and address must all agree, while IDs and ratings do not count. Without
// another photo the result is false.
bool Photo::compare(const Photo *other) const {
    const auto same = [](const QString &one, const QString &two) { return one.toUpper() == two.toUpper(); };
    return other && same(photoName, other->photoName) && same(description, other->description) &&
           same(photoSource, other->photoSource);
}
