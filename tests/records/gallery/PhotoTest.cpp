/*
 * Checks the XML a photo is sent and stored in, how two photos are compared, and where the
 * bucket's name comes from. The upload form is compared as a whole text, so the order of elements
 * and the default values are part of what is fixed. The gallery form is written and read back, and
 * the saved states must match.
 */
#include "records/gallery/Photo.h"

#include <QJsonObject>

#include <gtest/gtest.h>

TEST(PhotoTest, TheUploadRequestAnnouncesTheFile) {
    Photo photo;
    // 1500 / 1024 is exactly 1.46484375 in binary, so the text below needs no rounding.
    photo.size = 1500 / 1024.0;
    EXPECT_EQ(
        xml::markup(photo.basicPhotoToXML().root()).toStdString(),
        "<Photos><Image><photoID>-1</photoID><albumID>-1</albumID><photoName/><description/><photoSource/>"
        "<thumbnail/><type/><rating>3</rating><edited>false</edited><recommended>false</recommended>"
        "<folderName>Album</folderName><folderDefaultThumbnail>false</folderDefaultThumbnail>"
        "<order>0</order><size>1.46484375</size><dateUploaded/></Image></Photos>");
}

TEST(PhotoTest, TheGallerysImageBringsThePhotoBack) {
    Photo photo;
    photo.photoID = 57;
    photo.photoName = "Thumbnail.png";
    photo.selected = true;
    photo.onlineFileType = Photo::SESSION;
    XmlDocument document;
    const XmlElement parent = document.addRoot("answer");
    photo.onlineGalleryPhotoToXML(parent);
    // Written twice on purpose: the parent must still hold a single Image, or the photo would
    // appear double in the gallery.
    photo.onlineGalleryPhotoToXML(parent);
    const XmlElement image = parent.child("Photos").child("Image");
    EXPECT_FALSE(image.next_sibling());
    EXPECT_STREQ(image.attribute("photoID").value(), "57");
    Photo read;
    read.onlineGalleryPhotoFromXML(image);
    EXPECT_EQ(read.toSaved(), photo.toSaved());
}

TEST(PhotoTest, FilesAreTheSameInWhateverLetterCase) {
    Photo one, other;
    one.fill({{"name", "Ann.JPG"}, {"type", "jpg"}, {"path", "/home/ann.jpg"}, {"rating", 4}});
    EXPECT_EQ(one.photoSource, "file:////home/ann.jpg");
    other.copyPhoto(&one);
    other.photoName = "ann.jpg";
    EXPECT_TRUE(one.compare(&other));
    other.description = "png";
    EXPECT_FALSE(one.compare(&other));
    EXPECT_FALSE(one.compare(nullptr));
}

TEST(PhotoTest, LiesInTheBucketOfTheSettings) {
    // Needs KESTROW_BUCKET to be unset when the test starts. The variable is looked up when a
    // photo is made, so a change reaches the next one, and it is removed again at the end for the
    // sake of later tests in the process.
    EXPECT_EQ(Photo().bucket, "kestrow-images");
    qputenv("KESTROW_BUCKET", "north");
    EXPECT_EQ(Photo().bucket, "north");
    qunsetenv("KESTROW_BUCKET");
}
