#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

struct Photo;
struct ProductList;
struct Session;
struct Studio;

// An album of the online gallery: the photos of a session, with the price list that they are sold by.
struct Album : RecordOf<Album> {
    static const RecordTable &describe();

    // The album with its photos, as it is saved.
    XmlDocument albumToXML() const;
    void xmlToAlbum(XmlElement root);
    // Takes over an album that was saved in the old form, as a new one.
    void convertToNewFormat(XmlElement oldRoot);

    // The album as the gallery has it, in the service's two forms; it is written without its photos.
    XmlDocument onlineGalleryAlbumToXML() const;
    void onlineGalleryAlbumFromXML(XmlElement root);
    void onlineGalleryAlbumFromXMLversion2(XmlElement root);

    QString photosToString() const;

    int albumID = -1;
    QString salesGalleryID;
    QString albumPath;
    QString description; // the album's name
    QString dateCreated; // the decimal text of milliseconds since 1970, as are the next two
    QString datePublished;
    QString dateLastAccessed;
    QString albumComments;
    bool photosInOrder = false;
    std::shared_ptr<Session> session;
    bool local = false;
    bool online = false;
    bool published = false;
    QString password; // what a visitor needs to see the album
    bool showThumbnail = true;
    bool privateAlbum = false;
    qint64 expires = 0;
    bool archived = false;
    QString albumXML; // further data, as a document
    QString groupName;
    int onlineGalleryID = 0;
    int taxProfileID = 0;
    Lazy<Studio> studio;
    QList<std::shared_ptr<Photo>> photos;
    QList<std::shared_ptr<Photo>> loadphotos;
    Lazy<ProductList> productList;

private:
    void readPhotos(XmlElement root, int count, bool (Photo::*read)(XmlElement, int));
};

using AlbumPtr = std::shared_ptr<Album>;
