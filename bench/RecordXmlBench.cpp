// How long the service's users take to become records. Reading 10,000 of them is meant to take at most 1.5
// times as long as parsing their XML alone.

#include "records/addressbook/Address.h"
#include "records/addressbook/Phone.h"
#include "records/addressbook/User.h"
#include "records/addressbook/UserTag.h"
#include "records/authentication/Role.h"
#include "records/global/Studio.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

#include <chrono>

namespace {

constexpr int Users = 10'000;

// The document as the service writes it: every element of a user, filled or not.
const QByteArray &answer() {
    static const QByteArray utf8 = [] {
        XmlDocument document;
        const XmlElement all = document.addRoot("Users");
        for (int i = 0; i < Users; ++i) {
            const QString number = QString::number(i);
            User user;
            user.userID = i + 1;
            user.firstName = QStringLiteral("Zoë ") + number;
            user.lastName = QStringLiteral("Bergmann-") + number;
            user.email = QStringLiteral("zoe.%1@example.com").arg(number);
            user.username = QStringLiteral("zoe") + number;
            user.notes =
                QStringLiteral("Prefers the afternoon light; bring the <wide> lens & the dog's ball.");
            user.modifiedBy = QStringLiteral("ann");
            user.modifiedOn = 1372930205000 + i;
            user.types = QStringList{QStringLiteral("Customer")};
            for (Phone *phone : {&*user.workPhone, &*user.homePhone, &*user.cellPhone}) {
                phone->phoneID = i + 1;
                phone->areaCode = QStringLiteral("555");
                phone->regionalNumber = QString::number(1000000 + i);
            }
            user.homeAddress->street = number + QStringLiteral(" Main Street");
            user.homeAddress->city = QStringLiteral("Springfield");
            user.homeAddress->state = QStringLiteral("OR");
            user.homeAddress->zipCode = QStringLiteral("97477");
            for (const char *name : {"Family", "Newborn"}) {
                const auto &tag = user.tags.emplaceBack(std::make_shared<UserTag>());
                tag->userID = i + 1;
                tag->tagID = 7;
                tag->tagName = QLatin1String(name);
            }
            user.studio->studioID = 9;
            user.studio->studioName = QStringLiteral("bergmann");
            user.addXML(all);
        }
        return xml::markup(document.root()).toUtf8();
    }();
    return utf8;
}

// Times the work alone, not the freeing of what it made. It starts with no memory to spare, as it does when a
// download comes in; otherwise each side would run in what the other one has left behind.
template <class Work>
void measure(benchmark::State &state, Work work) {
    for (auto _ : state) {
        QByteArray utf8(answer().constData(), answer().size());
        malloc_trim(0);
        const auto start = std::chrono::steady_clock::now();
        const auto made = work(std::move(utf8));
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
        benchmark::DoNotOptimize(&made);
    }
    state.SetBytesProcessed(state.iterations() * answer().size());
}

void parse(benchmark::State &state) {
    measure(state, [](const QByteArray &utf8) {
        auto document = std::make_unique<pugi::xml_document>();
        document->load_buffer(utf8.constData(), static_cast<size_t>(utf8.size()),
                              pugi::parse_default | pugi::parse_ws_pcdata);
        return document;
    });
}

void readRecords(benchmark::State &state) {
    measure(state, [](QByteArray &&utf8) {
        XmlDocument document = XmlDocument::parse(std::move(utf8));
        const QList<UserPtr> users = recordsOf<User>(document.root(), "User");
        return std::pair(std::move(document), users);
    });
}

} // namespace

BENCHMARK(readRecords)->Name("users/reading")->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK(parse)->Name("users/parsing")->UseManualTime()->Unit(benchmark::kMillisecond);
