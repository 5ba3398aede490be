/*
 * Registers website messages, website information and requests for the round-trip checks, without
 * table names.
 */
#include "records/RoundTrip.h"
#include "records/feedback/Request.h"
#include "records/website/WebsiteInformation.h"
#include "records/website/WebsiteMessage.h"

ROUND_TRIPS(Website, {"WebsiteMessage", makeRecord<WebsiteMessage>},
            {"WebsiteInformation", makeRecord<WebsiteInformation>}, {"Request", makeRecord<Request>});
