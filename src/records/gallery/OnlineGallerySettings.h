/*
 * Holds the look of an online gallery, with image names and a welcome text in place before
 * anything is read. OnlineGallery builds on it, so a default changed here changes there too.
 */
#pragma once

#include "records/Record.h"

// The look of the studio's online gallery.
struct OnlineGallerySettings : RecordOf<OnlineGallerySettings> {
    static const RecordTable &describe();

    QString toString() const override;

    QString smallLogo = QStringLiteral("defaultOnlineGallerySmallLogo.gif");
    QString logo = QStringLiteral("defaultOnlineGalleryLogo.gif");
    QString email;
    QString backgroundColor;
    QString backgroundImage = QStringLiteral("defaultOnlineGalleryBackground.png");
    int acceptPaymentType = 0;
    QString ogsXML; // further settings, as a document
    QString welcomeMessage =
        QStringLiteral("Welcome. Choose your gallery.\r\n"
                       "You can share your pictures with family and friends through the button \"Share\".");
};
