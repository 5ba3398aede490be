#pragma once

#include "records/Record.h"

#include <QStringList>

// The photos of an album that a visitor has marked as favourites.
struct AlbumFavorites : RecordOf<AlbumFavorites> {
    static const RecordTable &describe();

    void readFromXML(XmlElement element) { readXMLData(element); }
    // The favourites as a text of photo IDs with commas between them.
    void getPhotoAC(const QString &text) { photos = text.split(u',', Qt::SkipEmptyParts); }
    QString getPhotoXML() const { return photos.join(u','); }

    int albumFavoriteID = 0;
    int albumID = 0;
    QString name;
    qint64 created = 0;
    QStringList photos;
};

using AlbumFavoritesPtr = std::shared_ptr<AlbumFavorites>;
