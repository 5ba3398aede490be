#pragma once

#include "records/gallery/OnlineGallerySettings.h"

// The studio's gallery site, where clients view, share and buy their photos.
struct OnlineGallery : RecordOf<OnlineGallery, OnlineGallerySettings> {
    static const RecordTable &describe();

    int onlineGalleryID = 0;
    int studioID = 0;
    QString studioName;
    QString title;
    QString uri;
    QString lastModifiedBy;
    qint64 lastModifiedOn = 0;
};

using OnlineGalleryPtr = std::shared_ptr<OnlineGallery>;
