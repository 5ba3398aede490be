#include "records/authentication/Permissions.h"

#include "platform/text/Numbers.h"
#include "platform/xml/Xml.h"
#include "records/authentication/Role.h"

namespace {

bool holds(XmlElement parent, const char *name, double number) {
    std::string joined;
    return numbers::toDouble(xml::bytes(parent.child(name), joined)) == number;
}

} // namespace

Permissions::Permissions(const Role &role) {
    if (role.name == QLatin1String("Virtual Employee")) {
        verdict = Verdict::VirtualEmployee;
        return;
    }
    const bool administrator = role.name == QLatin1String("Administrator");
    const XmlDocument document = administrator ? XmlDocument() : XmlDocument::parse(role.permissions);
    const XmlElement rights = document.root().child("permissions");
    if (!administrator && !holds(rights, "MobileDevices", 10))
        return;
    verdict = Verdict::Allowed;

    const XmlElement sections = rights.child("MobileAccess");
    const bool everything = !xml::hasChildElements(sections) && xml::text(sections).trimmed().isEmpty();
    const auto opens = [&](const char *section) { return everything || holds(sections, section, 1); };
    clients = opens("Clients");
    calendar = opens("Calendar");
    pointOfSale = opens("POS");
    projects = opens("Projects");
    bookkeeping = opens("Bookkeeping");
    timecard = opens("Timecard");
}
