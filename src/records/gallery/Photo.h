#pragma once

#include "records/Record.h"

#include <QVariantMap>

// A file in the studio's online file store: a client's picture, an image of an album, or anything else that
// the app uploads.
struct Photo : RecordOf<Photo> {
    static const RecordTable &describe();

    enum OnlineFileType {
        NONONLINEGALLERY = -2,
        ALL,
        NONE,
        USER,
        SESSION,
        INVOICE,
        WORKFLOW,
        TASK,
        EMAIL_IMAGE,
    };

    static constexpr int NoAlbum = -10; // of a file that is uploaded by itself

    // The request that announces an upload.
    XmlDocument basicPhotoToXML() const;
    // The single photo, without what only the gallery knows.
    XmlElement addXML(XmlElement parent) const override;

    // The photo as the service's `Image` element.
    void onlineGalleryPhotoFromXML(XmlElement image) { readXMLData(image); }
    void onlineGalleryPhotoToXML(XmlElement parent) const;

    // The n-th photo of a saved album, also of one saved in the old form. False when there is none.
    void photoToXML(XmlElement parent, int n) const;
    bool xmlToAlbum(XmlElement parent, int n);
    bool convertToNewFormat(XmlElement parent, int n);

    // Takes a file's `name`, `type`, `path` and `rating`.
    void fill(const QVariantMap &source);
    void copyPhoto(const Photo *other);
    // Whether both name the same file, in whatever letter case.
    bool compare(const Photo *other) const;

    // The place of the studio's pictures in the file store: a setting.
    static QString imageBucket();

    int photoID = -1; // until the service has stored the file
    int albumID = -1;
    QString studioID;
    QString photoName;
    QString thumbnail;
    double thumbnailSize = 0;
    bool publishImage = false;
    bool toBePublished = false;
    bool deleteImage = false;
    int rating = 3;
    QString photoSource; // the file's address; a local one while uploading
    double size = 0;     // in kilobytes
    QString dateUploaded;
    QString description;
    QString originalsource;
    QString type;
    bool edited = false;
    int order = 0;
    int originalFileID = 0;
    bool isOriginalFile = false;
    bool recommended = false;
    QString folderName = QStringLiteral("Album");
    bool folderDefaultThumbnail = false;
    QString bucket = imageBucket();
    QString extension;
    int objectID = 0;
    int onlineFileType = NONE;
    QByteArray photoContent;
};

using PhotoPtr = std::shared_ptr<Photo>;
