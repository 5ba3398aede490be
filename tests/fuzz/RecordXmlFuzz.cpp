// Feeds any bytes to every reader of the service's XML. Nothing may crash, hang or read outside its memory,
// and what a record writes must be readable again.
//
// Not part of the tests. To run it:
//   cmake -S . -B /tmp/fuzz -G Ninja -DKESTROW_SANITIZE=ON -DKESTROW_FUZZ=ON \
//       -DCMAKE_CXX_COMPILER=clang++-14 \
//       -DCMAKE_CXX_FLAGS="-fsanitize=fuzzer-no-link -Wno-unknown-warning-option"
//   ninja -C /tmp/fuzz RecordXmlFuzz && cd /tmp/fuzz && mkdir -p corpus seeds
//   SEEDS=seeds tests/fuzz/RecordXmlFuzz -runs=0    (writes a document of each kind, to begin with)
//   tests/fuzz/RecordXmlFuzz corpus seeds -max_len=30000 -timeout=10 -jobs=4 -max_total_time=150

#include "records/addressbook/Address.h"
#include "records/addressbook/DateType.h"
#include "records/addressbook/Organization.h"
#include "records/addressbook/OrganizationType.h"
#include "records/addressbook/OrganizationUser.h"
#include "records/addressbook/PersonTypes.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/RelationshipType.h"
#include "records/addressbook/Tag.h"
#include "records/addressbook/User.h"
#include "records/addressbook/UserDate.h"
#include "records/addressbook/UserRelationshipType.h"
#include "records/addressbook/UserTag.h"
#include "records/authentication/Auth.h"
#include "records/authentication/Permissions.h"
#include "records/authentication/Role.h"
#include "records/calendar/CalendarFilter.h"
#include "records/calendar/Equipment.h"
#include "records/calendar/Location.h"
#include "records/calendar/Session.h"
#include "records/calendar/SessionType.h"
#include "records/employee/TimeCard.h"
#include "records/feedback/Request.h"
#include "records/financial/Account.h"
#include "records/financial/CreditCard.h"
#include "records/financial/CreditCardType.h"
#include "records/financial/Invoice.h"
#include "records/financial/InvoiceProduct.h"
#include "records/financial/LedgerCategory.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/LedgerEntryType.h"
#include "records/financial/LedgerPerson.h"
#include "records/financial/MetaLedgerCategory.h"
#include "records/financial/Payment.h"
#include "records/financial/TaxProfile.h"
#include "records/gallery/Album.h"
#include "records/gallery/AlbumFavorites.h"
#include "records/gallery/OnlineGallery.h"
#include "records/gallery/OnlineGallerySettings.h"
#include "records/gallery/Photo.h"
#include "records/global/Settings.h"
#include "records/global/Studio.h"
#include "records/mail/Email.h"
#include "records/mail/EmailAccount.h"
#include "records/marketing/MarketingCampaign.h"
#include "records/products/PackageProduct.h"
#include "records/products/Product.h"
#include "records/products/ProductList.h"
#include "records/products/ProductListProduct.h"
#include "records/products/ProductVendorProduct.h"
#include "records/products/Vendor.h"
#include "records/products/VendorProduct.h"
#include "records/products/VendorType.h"
#include "records/support/TroubleTicket.h"
#include "records/support/TroubleTicketLogEntry.h"
#include "records/tasks/Task.h"
#include "records/website/WebsiteInformation.h"
#include "records/website/WebsiteMessage.h"
#include "records/workflow/Workflow.h"
#include "records/workflow/WorkflowCategory.h"

#include "records/RecordTable.h"

#include <QDir>
#include <QJsonArray>
#include <QJsonObject>

#include <cstdlib>

namespace {

// The root's name picks the kind.
template <class R>
void read(XmlElement root) {
    if (std::string_view(root.name()) != R::describe().name)
        return;
    const auto record = std::make_shared<R>();
    record->readXMLData(root);
    record->toString();
    XmlDocument few;
    record->writeXMLData(few.addRoot("few"));
    R again;
    again.fromSaved(record->copy()->toSaved());
    const XmlDocument written = XmlDocument::parse(reportXML(*record));
    if (!written.root())
        std::abort();
    again.readXMLData(written.root());
}

// Sets every field to something, and so those of the records inside.
void fill(Record &record, int levels) {
    QJsonObject values = record.toSaved();
    for (const Field &field : record.table().fields) {
        QJsonValueRef value = values[QLatin1String(field.name)];
        if (const auto *nested = std::get_if<Nested>(&field.member)) {
            const RecordPtr inner = nested->make();
            if (levels > 0)
                fill(*inner, levels - 1);
            value = QJsonArray{inner->toSaved()};
        } else if (field.rules.markup) {
            value = QStringLiteral("<%1><a/></%1>").arg(QLatin1String(field.name));
        } else if (value.isArray()) {
            value = QJsonArray{"12"};
        } else if (value.isString()) {
            value = "12";
        } else {
            value = value.isBool() ? QJsonValue(true) : QJsonValue(7);
        }
    }
    record.fromSaved(values);
}

template <class R>
void writeSeed(const QDir &folder) {
    R record;
    fill(record, 1);
    QFile file(folder.filePath(QLatin1String(R::describe().name)));
    if (!file.open(QFile::WriteOnly))
        std::abort();
    file.write(xml::markup(record.toXML().root()).toUtf8());
}

template <class... Kinds>
struct Every {
    static void readXML(XmlElement root) { (read<Kinds>(root), ...); }
    static void writeSeeds(const QDir &folder) { (writeSeed<Kinds>(folder), ...); }
};
using EveryKind =
    Every<Account, Address, AddressType, Album, AlbumFavorites, Auth, CalendarFilter, CreditCard,
          CreditCardType, DateType, Email, EmailAccount, Equipment, Invoice, InvoiceProduct, LedgerCategory,
          LedgerEntry, LedgerEntryType, LedgerPerson, Location, MarketingCampaign, MetaLedgerCategory,
          OnlineGallery, OnlineGallerySettings, Organization, OrganizationType, OrganizationUser,
          PackageProduct, Payment, Phone, PhoneType, Photo, Product, ProductList, ProductListProduct,
          ProductVendorProduct, RelationshipType, Request, Role, Session, SessionType, Settings, Studio, Tag,
          Task, TaxProfile, TimeCard, TroubleTicket, TroubleTicketLogEntry, User, UserDate,
          UserRelationshipType, UserTag, UserType, Vendor, VendorProduct, VendorType, WebsiteInformation,
          WebsiteMessage, Workflow, WorkflowCategory>;

void readAlbum(XmlElement root, void (Album::*reader)(XmlElement)) {
    Album album;
    (album.*reader)(root);
    album.albumToXML();
    album.onlineGalleryAlbumToXML();
}

} // namespace

extern "C" int LLVMFuzzerInitialize(int *, char ***) {
    if (const QString folder = qEnvironmentVariable("SEEDS"); !folder.isEmpty())
        EveryKind::writeSeeds(folder);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size) {
    const QByteArray utf8(reinterpret_cast<const char *>(data), static_cast<qsizetype>(size));
    const XmlDocument document = XmlDocument::parse(utf8);
    if (document.root().empty() == document.error().isEmpty())
        std::abort();
    const XmlElement root = document.root();
    EveryKind::readXML(root);
    if (root.child("Album") || root.child("imageLength"))
        for (const auto reader :
             {&Album::xmlToAlbum, &Album::convertToNewFormat, &Album::onlineGalleryAlbumFromXML,
              &Album::onlineGalleryAlbumFromXMLversion2})
            readAlbum(root, reader);

    Role role;
    role.permissions = QString::fromUtf8(utf8);
    (void)Permissions(role);
    Settings settings;
    settings.taxXML = settings.generalXML = role.permissions;
    settings.taxSettings();
    settings.localeSettings();
    return 0;
}
