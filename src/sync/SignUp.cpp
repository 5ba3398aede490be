/*
 * Fills a studio record with fixed defaults and the user's entries, sends it with the password to
 * the service for accounts, and keeps the answer's code and text for whoever started the flow.
 */
#include "sync/SignUp.h"

#include "app/KestrowMobilePOS.h"
#include "service/WebServiceCache.h"

#include <QCoreApplication>

Async<> SignUp::steps() {
    const auto studio = std::make_shared<Studio>();
    studio->country = QStringLiteral("United States of America");
    studio->language = QStringLiteral("en_US");
    studio->studioContactEmail = email;
    studio->studioName = username;
    studio->referal = QStringLiteral("Android ") + QCoreApplication::applicationVersion();
    studio->optedOutAnnouncements = studio->optedOutCriticalAnnouncements = studio->optedOutThirdParty = true;

    // The service that opens accounts is in another folder than those for the studio's records.
    WebServiceCache accounts(application.serverName, QStringLiteral("webservices"));
    // A refusal in the answer isn't thrown here, so the caller has to look at the code.
    const ServiceAnswer answer = co_await accounts.setupStudio(studio, password);
    code = answer.code;
    message = answer.text();
}
