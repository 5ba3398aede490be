/*
 * Builds the two fixed information screens, each a ready InformationView that the caller owns and
 * can push.
 */
#include "ui/views/home/InformationView.h"

#include "platform/device/Setting.h"

// Passes the address from the settings as the link, which the page can offer to open.
std::unique_ptr<View> InformationView::introduction() {
    return std::make_unique<InformationView>(
        QStringLiteral("Introduction"),
        QStringLiteral(
            "Kestrow is a free app with which you manage your photography business while you are on "
            "the go.\n\n"
            "Kestrow's desktop business software is free as well: with it you manage your studio "
            "wherever you have an internet connection."),
        setting(QStringLiteral("home")));
}

// Leaves the link at its empty default: the text sends the user to another computer, so there is
// nothing to open on this device.
std::unique_ptr<View> InformationView::freeSoftware() {
    return std::make_unique<InformationView>(
        QStringLiteral("Kestrow Desktop"),
        QStringLiteral("Kestrow Desktop is free business software for Mac and Windows computers. It includes "
                       "client management, calendaring, invoicing, bookkeeping and project management.\n\n"
                       "To get it, please visit Kestrow's web site on your computer and press the Download "
                       "button there."));
}
