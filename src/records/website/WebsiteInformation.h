/*
 * Keeps a studio's site document, addresses and titles in one record, with the studio itself held
 * through Lazy.
 */
#pragma once

#include "records/Lazy.h"
#include "records/Record.h"

// Code that reads members of the studio must include its full header.
struct Studio;

// The studio's web site and online gallery.
struct WebsiteInformation : RecordOf<WebsiteInformation> {
    static const RecordTable &describe();

    int websiteInformationID = 0;
    QString websiteXml; // a document
    QString uri;
    QString title;
    QString onlineGalleryUri;
    QString onlineGalleryTitle;
    int status = 1;
    Lazy<Studio> studio;
};

using WebsiteInformationPtr = std::shared_ptr<WebsiteInformation>;
