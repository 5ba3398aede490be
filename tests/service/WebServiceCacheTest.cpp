/*
 * Calls the client of the online service against a demo server and checks what it makes of the
 * answers. resultOf() turns each asynchronous call into a plain value, so the tests read from top
 * to bottom. One test lives through an account from sign-up to time cards, another posts a
 * prepared answer for each operation before it asks, and the last two take a server that can't be
 * reached and the reading of a single answer.
 */
#include "service/Tablet.h"

#include "records/authentication/Auth.h"
#include "records/employee/TimeCard.h"
#include "records/gallery/Photo.h"
#include "records/mail/Email.h"
#include "records/products/ProductList.h"
#include "service/TimecardWS.h"

#include <QTcpServer>

#include <gtest/gtest.h>

using namespace std::chrono_literals;

namespace {

// What a flow ends in; a fault is told by its text.
template <class Result>
Result resultOf(std::function<Async<Result>()> ask, QString *trouble = nullptr) {
    // Without a value until the call has given one or failed, so a default Result that was really
    // answered also ends the wait.
    std::optional<Result> result;
    QString fault;
    WorkLine line;
    line.add([&]() -> Async<> { result = co_await ask(); },
             [&](std::exception_ptr thrown) {
                 try {
                     if (thrown)
                         std::rethrow_exception(thrown);
                 } catch (const SoapFault &soapFault) {
                     // A fault from the service still gives a result, a default one, or the wait
                     // below would run until its time is up.
                     fault = soapFault.text();
                     result = Result();
                 }
             });
    // The result is set inside the work itself. The line must be idle as well, since both
    // functions given to it use the variables of this one.
    EXPECT_TRUE(waitFor([&] { return result.has_value() && !line.isBusy(); }));
    // A caller that passes trouble expects a fault and checks it; for the others a fault fails the
    // test.
    if (trouble)
        *trouble = fault;
    else
        EXPECT_EQ(fault, "");
    return result ? std::move(*result) : Result();
}

} // namespace

TEST(WebServiceCacheTest, ServesTheAccount) {
    const DemoService demo;
    for (const QString habits : {"", "/document"}) {
        WebServiceCache service(demo.address(habits), "api/20130703");
        const auto studio = std::make_shared<Studio>();
        // Both rounds talk to the same demo, which refuses a name it has already, so the second
        // round needs another one. The ampersand has to survive the way there and back, as the
        // refusal below repeats the name.
        studio->studioName = "North & Sons" + habits;
        studio->studioContactEmail = "ann@north.example";
        const auto signUp = [&] { return service.setupStudio(studio, "secret"); };
        EXPECT_EQ(resultOf<ServiceAnswer>(signUp).code, 0);
        // The same sign-up again: code 2 is an answer like any other and no fault, so resultOf()
        // finds no trouble in it.
        const ServiceAnswer refusal = resultOf<ServiceAnswer>(signUp);
        EXPECT_EQ(refusal.code, 2);
        EXPECT_EQ(refusal.text(), "There is a business called " + studio->studioName + " already");

        // The name of the business serves as the name of the user too. A wrong password gives an
        // Auth that isn't authenticated, not a null pointer, so the checks can look into it;
        // "Secret" shows that case counts.
        const auto logIn = [&](const QString &password) {
            return resultOf<AuthPtr>(
                [&] { return service.getLogin(studio->studioName, studio->studioName, password); });
        };
        EXPECT_FALSE(logIn("Secret")->authenticated);
        const AuthPtr auth = logIn("secret");
        EXPECT_TRUE(auth->authenticated);
        EXPECT_GT(auth->studio->studioID, 0);
        EXPECT_GT(auth->user->userID, 0);

        const qint64 time = resultOf<qint64>([&] { return service.getServerTime(); });
        // Both are in milliseconds, so the clocks may differ by up to a minute.
        EXPECT_NEAR(time, QDateTime::currentMSecsSinceEpoch(), 60000);
        const ServiceAnswer keys = resultOf<ServiceAnswer>([&] { return service.getAWSData(); });
        EXPECT_STREQ(keys.message().child("AWSData").child_value("first"), "demo");

        const auto file = std::make_shared<Photo>();
        file->photoName = "a & b.sip";
        const auto files = resultOf<QList<PhotoPtr>>([&] { return service.uploadOnlineFile(1, file); });
        ASSERT_EQ(files.size(), 1);
        EXPECT_GT(files.first()->photoID, 0);
        EXPECT_EQ(files.first()->photoName, "a & b.sip");

        TimecardWS timeCards(demo.address(habits), "api/20130703");
        const auto latest = [&] { return timeCards.getLatestTimeCard(1, 7); };
        // With no open card the answer is a card with ID 0. The steps below go from 0 to a real ID
        // with "create", and back to 0 once "edit" has sent that card again.
        EXPECT_EQ(resultOf<TimeCardPtr>(latest)->timeCardID, 0);
        const auto card = std::make_shared<TimeCard>();
        card->userID = 7;
        card->notes = "Fish & chips";
        const TimeCardPtr open = resultOf<TimeCardPtr>([&] { return timeCards.write("create", 1, card); });
        EXPECT_GT(open->timeCardID, 0);
        EXPECT_EQ(resultOf<TimeCardPtr>(latest)->notes, "Fish & chips");
        resultOf<TimeCardPtr>([&] { return timeCards.write("edit", 1, open); });
        EXPECT_EQ(resultOf<TimeCardPtr>(latest)->timeCardID, 0);
    }
}

TEST(WebServiceCacheTest, EachOperationAnswersInItsForm) {
    const DemoService demo;
    WebServiceCache service(demo.address(), "api/20130703");
    const auto text = [](auto value) { return QString("%1").arg(value); };
    // Calls an operation by its member pointer and waits for it. type_identity_t keeps the
    // arguments out of the deduction: the types come from the operation alone, and "North" can
    // turn into the QString that it takes. The arguments are captured by reference, which holds
    // because resultOf() returns only after the call has ended.
    const auto answered =
        [&]<class Result, class... Given>(Async<Result> (WebServiceCache::*operation)(Given...),
                                          std::type_identity_t<Given>... arguments) {
            return resultOf<Result>([&] { return (service.*operation)(arguments...); });
        };
    const auto names = [](const auto &records) {
        QStringList all;
        for (const auto &record : records)
            all += record->listName();
        return all.join(", ");
    };
    // Puts name and error code side by side, so one comparison shows which of the two was taken
    // over. "Ann 0" is a user without an error, " 102" an error without a user.
    const auto user = [](const UserPtr &found) {
        return QString("%1 %2").arg(found->firstName).arg(found->errorCode);
    };
    using WS = WebServiceCache;
    const QString studios = "<Studio><studioName>North</studioName></Studio>"
                            "<Studio><studioName>South</studioName></Studio>";
    const QString ann = "<User><firstName>Ann</firstName></User>";
    const QString lists = "<ProductList><name>Summer</name></ProductList>";
    // Each row has the code and message that the demo is told to answer, the call, and its result
    // as text. Several rows pair a code with a message that doesn't fit it, to show which one
    // decides: verifyStudioByID gives 0 for code 9 although studios came along, and "7 and more"
    // counts as 7. Code 102 reaches the user as its errorCode, while 103 gives a user with neither
    // name nor error.
    const struct {
        const char *operation;
        int code;
        QString message;
        std::function<QString()> ask;
        QString answer;
    } cases[] = {
        {"getStudio", 0, studios, [&] { return answered(&WS::getStudio, 1)->studioName; }, "North"},
        {"getPagedStudios", 0, studios,
         [&] { return text(answered(&WS::getPagedStudios, 0, 2).last()->studioName); }, "South"},
        {"getPagedStudiosForConference", 0, "none",
         [&] { return text(answered(&WS::getPagedStudiosForConference, 0, 2).size()); }, "0"},
        {"getTotalStudioCount", 0, "7 and more", [&] { return text(answered(&WS::getTotalStudioCount)); },
         "7"},
        {"studioEnterContest", 0, "12", [&] { return text(answered(&WS::studioEnterContest, 1)); }, "12"},
        {"verifyStudioByName", 0, "", [&] { return text(answered(&WS::verifyStudioByName, "North")); }, "1"},
        {"verifyStudioByID", 9, studios, [&] { return text(answered(&WS::verifyStudioByID, 1)); }, "0"},
        {"checkAccount", 3, "<AWSData><first>key</first></AWSData>",
         [&] {
             const ServiceAnswer answer = answered(&WS::checkAccount, 1);
             return text(answer.code) + answer.message().child("AWSData").child_value("first");
         },
         "3key"},
        {"getAllUsers", 0, ann + ann, [&] { return text(answered(&WS::getAllUsers, 1).size()); }, "2"},
        {"getUser", 0, ann, [&] { return user(answered(&WS::getUser, 1, 7)); }, "Ann 0"},
        {"searchUser", 0, ann, [&] { return user(answered(&WS::searchUser, 1, "Ann")); }, "Ann 0"},
        {"searchUserByEmail", 102, ann, [&] { return user(answered(&WS::searchUserByEmail, 1, "a@b.c")); },
         " 102"},
        {"searchUserByUsername", 103, ann,
         [&] { return user(answered(&WS::searchUserByUsername, 1, "ann")); }, " 0"},
        {"updatePassword", 1, "It is too short", [&] { return answered(&WS::updatePassword, 1, 7, "x"); },
         "It is too short"},
        {"sendEmail", 0, "<Email><errorMessage>Nobody there</errorMessage></Email>",
         [&] { return answered(&WS::sendEmail, 1, std::make_shared<Email>())->errorMessage; },
         "Nobody there"},
        {"getProducts", 0, "<Product><name>Mug</name></Product><Product><name>Print</name></Product>",
         [&] { return names(answered(&WS::getProducts, 1)); }, "Mug, Print"},
        {"getProductList", 0, lists, [&] { return answered(&WS::getProductList, 1, 2)->name; }, "Summer"},
        {"getDefaultProductList", 0, lists, [&] { return answered(&WS::getDefaultProductList, 1)->name; },
         "Summer"},
        {"TestWsdl", 4, "All is well", [&] { return answered(&WS::TestWsdl, WS::TagWS).text(); },
         "All is well"},
    };
    for (const auto &[operation, code, message, ask, answer] : cases) {
        SCOPED_TRACE(operation);
        // Has to come before ask(), as it sets what the demo will answer to this operation.
        demo.post(QString("answer?operation=") + operation,
                  QString("<code>%1</code><message>%2</message>").arg(code).arg(message));
        EXPECT_EQ(ask(), answer);
    }
}

TEST(WebServiceCacheTest, ACallWaitsForItsDescriptionButNotForEver) {
    QTcpServer closed;
    // Listening without a port lets the system choose a free one. Once closed, that port has
    // nobody behind it, and a connection is refused at once instead of hanging.
    closed.listen(QHostAddress::LocalHost);
    const QString nowhere = "http://127.0.0.1:" + QString::number(closed.serverPort());
    closed.close();
    // With 5 ms between tries and 200 ms in all there is time for many of them, so unreachable
    // must be told more than once before the call gives up.
    WebServiceCache service(nowhere, "api", {.description = 200ms, .retry = 5ms});
    int told = 0;
    QObject::connect(&service, &WebServiceCache::unreachable, [&] { ++told; });
    QString trouble;
    resultOf<qint64>([&] { return service.getServerTime(); }, &trouble);
    EXPECT_EQ(trouble, "The online service can't be reached");
    EXPECT_GT(told, 1);
}

// A message can hold its records as elements or as escaped text. The first form keeps the message
// tags in text(), the second is unescaped; records() finds the Tag elements in both. A code is
// read up to the first character that isn't a digit, so "12abc" gives 12, and an empty or absent
// one gives 0.
TEST(ServiceAnswerTest, ReadsBothFormsOfAMessage) {
    const auto read = [](const QString &rest) {
        return ServiceAnswer::read("<a><operation>getData</operation>" + rest + "</a>", "getData");
    };
    const struct {
        const char *answer;
        int code;
        const char *text;
        int tags;
    } cases[] = {
        {"<code>12abc</code><message>No &amp; no</message>", 12, "No & no", 0},
        {"<code> 7</code>", 7, "", 0},
        {"<code/><message><Tag/><Tag/></message>", 0, "<message><Tag/><Tag/></message>", 2},
        {"<message>&lt;all&gt;&lt;Tag/&gt;&lt;/all&gt;</message>", 0, "<all><Tag/></all>", 1},
    };
    for (const auto &[answer, code, text, tags] : cases) {
        const ServiceAnswer given = read(answer);
        EXPECT_EQ(given.code, code);
        EXPECT_EQ(given.text(), text);
        EXPECT_EQ(given.records<Tag>().size(), tags);
    }
    // An answer to another operation is refused even if it is well-formed, just like text that is
    // no XML at all.
    EXPECT_THROW(ServiceAnswer::read("<a><operation>other</operation></a>", "getData"), SoapFault);
    EXPECT_THROW(ServiceAnswer::read("cut off", "getData"), SoapFault);
}
