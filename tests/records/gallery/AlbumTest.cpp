/*
 * Checks that albums keep their content through the saved form, the two gallery forms and the
 * conversion from the old format. One sample album with three photos serves as the source, or as
 * an album with content that a reader must replace or leave alone. The readers differ in where
 * they look for photos and in what they do with missing values, but none of the four changes an
 * album when the document is cut off.
 */
#include "records/gallery/Album.h"

#include "platform/device/Device.h"
#include "records/RoundTrip.h"
#include "records/calendar/Session.h"
#include "records/gallery/AlbumFavorites.h"
#include "records/gallery/OnlineGallery.h"
#include "records/gallery/Photo.h"
#include "records/global/Studio.h"
#include "records/products/ProductList.h"

#include <QJsonObject>

ROUND_TRIPS(Gallery, {"Album", makeRecord<Album>}, {"AlbumFavorites", makeRecord<AlbumFavorites>},
            {"OnlineGallery", makeRecord<OnlineGallery>},
            {"OnlineGallerySettings", makeRecord<OnlineGallerySettings>});

namespace {

Album wedding() {
    Album album;
    album.albumID = 5;
    album.description = "Ann & Lee";
    album.groupName = "Weddings";
    album.albumXML = "<albumXML><frame>gold</frame></albumXML>";
    album.productList->productListID = 12;
    album.studio->studioName = "north";
    for (const char *name : {"a.jpg", "b.jpg", "c.jpg"})
        album.photos.emplaceBack(std::make_shared<Photo>())->photoName = name;
    return album;
}

// Names in album order, so a comparison covers the number and the order of the photos at once.
QStringList photoNames(const Album &album) {
    QStringList names;
    for (const PhotoPtr &photo : album.photos)
        names.append(photo->photoName);
    return names;
}

} // namespace

TEST(AlbumTest, ASavedAlbumComesBackWithItsPhotos) {
    const XmlDocument saved = wedding().albumToXML();
    Album read;
    read.xmlToAlbum(saved.root());
    EXPECT_EQ(read.albumID, 5);
    EXPECT_EQ(read.description, "Ann & Lee");
    EXPECT_EQ(read.productList->productListID, 12);
    EXPECT_EQ(photoNames(read), QStringList({"a.jpg", "b.jpg", "c.jpg"}));

    // The photos are counted by their elements, not by the stated length: two billion announced
    // still gives three. Reading again into the same album also shows that photos are replaced,
    // not appended.
    saved.root().child("Album").child("photoLength").text() = 2000000000;
    read.xmlToAlbum(saved.root());
    EXPECT_EQ(read.photos.size(), 3);
}

TEST(AlbumTest, TheGalleryFormCarriesEverythingButThePhotos) {
    const XmlDocument sent = wedding().onlineGalleryAlbumToXML();
    Album read;
    // This photo has to vanish, because the reader clears the list even though the form carries no
    // photos.
    read.photos.append(std::make_shared<Photo>());
    read.onlineGalleryAlbumFromXML(sent.root());
    EXPECT_EQ(read.description, "Ann & Lee");
    EXPECT_EQ(read.studio->studioName, "north");
    EXPECT_EQ(read.productList->productListID, 12);
    EXPECT_EQ(read.albumXML, "<albumXML><frame>gold</frame></albumXML>");
    EXPECT_TRUE(read.photos.isEmpty());
}

TEST(AlbumTest, TheGallerysTwoFormsDifferInWhatTheyHoldAndWhereThePhotosAre) {
    // The document holds photos in both places, so each reader shows which one it uses. The first
    // form takes those beside the album, version 2 the Image elements inside it.
    const XmlDocument sent = XmlDocument::parse(
        QByteArray("<savedAlbum><Album><albumID>5</albumID><Photos><Image><photoName>in</photoName></Image>"
                   "<Image/></Photos></Album><Photos><photoName>beside</photoName></Photos></savedAlbum>"));
    Album first = wedding(), second = wedding();
    first.onlineGalleryAlbumFromXML(sent.root());
    // The first form resets what the document lacks, while version 2 leaves the group name as it
    // was.
    EXPECT_EQ(first.groupName, "");
    EXPECT_FALSE(first.showThumbnail);
    EXPECT_EQ(photoNames(first), QStringList({"beside"}));
    second.onlineGalleryAlbumFromXMLversion2(sent.root());
    EXPECT_EQ(second.groupName, "Weddings");
    EXPECT_TRUE(second.showThumbnail);
    // An empty Image element still counts as a photo, one without a name.
    EXPECT_EQ(photoNames(second), QStringList({"in", ""}));
}

TEST(AlbumTest, ADocumentThatIsCutOffLeavesTheAlbumAsItWas) {
    const XmlDocument cut = XmlDocument::parse(QByteArray("<savedAlbum><Album><albumID>5</albumID>"));
    // The four readers have the same signature, so one list of member pointers can hold them.
    for (const auto reader : {&Album::xmlToAlbum, &Album::convertToNewFormat,
                              &Album::onlineGalleryAlbumFromXML, &Album::onlineGalleryAlbumFromXMLversion2}) {
        Album album = wedding();
        (album.*reader)(cut.root());
        EXPECT_EQ(album.toSaved(), wedding().toSaved());
    }
}

TEST(AlbumTest, AnOldAlbumBecomesANewOne) {
    // A fixed clock makes the creation date predictable. It is declared before the object that
    // installs it and so outlives it, as locals are destroyed in reverse order.
    struct : Device {
        qint64 now() const override { return 1372930205000; }
    } clock;
    const DeviceInstead instead(clock);
    Album album = wedding();
    // The old format numbers its image elements. Two are announced and only Image_0 exists, so one
    // photo is the right result. The parsed document is a temporary that lives until the call
    // ends, long enough for its root to be read.
    album.convertToNewFormat(
        XmlDocument::parse(
            QByteArray("<old><albumName>Family</albumName><imageLength>2</imageLength>"
                       "<Image_0><ImageName>d.jpg</ImageName><ImageRating>5</ImageRating></Image_0>"
                       "</old>"))
            .root());
    // The converted album counts as new: it loses the number 5 it had and gets the current time as
    // its creation date.
    EXPECT_EQ(album.albumID, -1);
    EXPECT_EQ(album.description, "Family");
    EXPECT_EQ(album.dateCreated, "1372930205000");
    ASSERT_EQ(photoNames(album), QStringList({"d.jpg"}));
    EXPECT_EQ(album.photos[0]->rating, 5);
}

TEST(AlbumTest, NoFavouritesAreNoPhotos) {
    AlbumFavorites favourites;
    favourites.getPhotoAC("12,15,19");
    EXPECT_EQ(favourites.photos, QStringList({"12", "15", "19"}));
    EXPECT_EQ(favourites.getPhotoXML(), "12,15,19");
    favourites.readFromXML(XmlDocument::parse(QByteArray("<AlbumFavorite><photos/></AlbumFavorite>")).root());
    // Splitting an empty text would give a list with one empty entry, which would look like a
    // favourite.
    EXPECT_TRUE(favourites.photos.isEmpty());
}
