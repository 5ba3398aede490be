#include "ui/ScreenTest.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/NotesCallout.h"
#include "ui/callouts/NumberStepperCallout.h"

#include <QScopeGuard>
#include <QStyleHints>
#include <QTest>

namespace {

class CalloutsTest : public ScreenTest {
protected:
    CalloutsTest()
        : ScreenTest("Setup") {}

    template <class Callout>
    Callout &open(std::unique_ptr<Callout> callout) {
        Callout &opened = *callout;
        app->shell.callouts.push(std::move(callout));
        return opened;
    }
    template <class Answer>
    SelectCallback<Answer> kept(QList<Answer> &answers) {
        return {&asker, [&answers](const Answer &answer) { answers.append(answer); }};
    }
    void retype(const QString &text) {
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClick(window, Qt::Key_Delete);
        type(text);
    }

    QObject asker;
};

} // namespace

TEST_F(CalloutsTest, AmountsAreNumbersWithAPoint) {
    QList<double> amounts;
    const std::pair<QString, std::vector<double>> cases[] = {
        {"12.50", {12.5}}, {"", {0}}, {" 7 ", {7}}, {"12,50", {}}, {"$12", {}}, {"nan", {}}, {"0x10", {}},
    };
    for (const auto &[text, expected] : cases) {
        amounts.clear();
        open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
        ASSERT_TRUE(sees("Enter Amount"));
        retype(text);
        tap("Save");
        ASSERT_TRUE(seesNot("Enter Amount"));
        EXPECT_EQ(std::vector(amounts.begin(), amounts.end()), expected) << text.toStdString();
    }
    EXPECT_TRUE(sees("“0x10” isn't an amount like 12.50, so nothing was changed."));
}

TEST_F(CalloutsTest, ANumberStaysBelowItsMaximumAndKeepsItsDecimals) {
    QList<double> numbers;
    const auto ask = [&](const QString &amount) {
        auto callout = std::make_unique<NumberStepperCallout>(kept(numbers));
        callout->amount = amount;
        callout->setMax(5);
        open(std::move(callout));
        ASSERT_TRUE(sees("Enter Amount"));
    };
    ask("9");
    tap("More");
    tap("Save");
    ask("2.5");
    tap("Save");
    ask("2.5");
    tap("More");
    tap("Save");
    ask("2");
    retype("4");
    type("x");
    QTest::keyClick(window, Qt::Key_Return);
    EXPECT_EQ(numbers, QList<double>({5, 2.5, 3.5, 4}));
}

TEST_F(CalloutsTest, ACalloutAnswersOnceAndLeavingItChangesNothing) {
    QList<QString> notes;
    NotesCallout &edited = open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    edited.save("first");
    edited.save("second");
    EXPECT_EQ(notes, QList<QString>{"first"});

    // Of two, a tap beside them closes the upper one.
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    QList<double> numbers;
    open(std::make_unique<NumberStepperCallout>(kept(numbers)));
    ASSERT_TRUE(sees("Enter Amount"));
    tap(QPoint(5, 815));
    ASSERT_TRUE(seesNot("Enter Amount"));
    EXPECT_EQ(app->shell.callouts.depth(), 1);
    QTest::keyClick(window, Qt::Key_Escape);
    ASSERT_TRUE(seesNot("Notes"));
    EXPECT_EQ(notes.size(), 1);
    EXPECT_TRUE(numbers.isEmpty());
    EXPECT_TRUE(sees("Setup Tags"));
}

TEST_F(CalloutsTest, TheSecondTapOfADoubleTapDoesntReachWhatLiesBehind) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("OK"));
    window->grabWindow();
    const QQuickItem *ok = find("OK");
    const QPoint place = ok->mapToScene(ok->boundingRect().center()).toPoint();
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(60000);
    const auto restore = qScopeGuard([] { QGuiApplication::styleHints()->setMouseDoubleClickInterval(0); });
    tap(place);
    ASSERT_TRUE(seesNot("OK"));
    tap(place);
    QCoreApplication::processEvents();
    EXPECT_EQ(notes.size(), 1);
    EXPECT_TRUE(sees("Setup Tags"));
    EXPECT_EQ(app->shell.hint(), "");
}

TEST_F(CalloutsTest, TheAppCanBeClosedWithACalloutOpen) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    start();
    EXPECT_TRUE(sees("Setup Tags"));
    EXPECT_TRUE(notes.isEmpty());
}

// Not a test: takes pictures of the callouts to look at, in KESTROW_PICTURES.
TEST_F(CalloutsTest, DISABLED_Pictures) {
    QList<QString> notes;
    QList<double> numbers;
    const auto note = [&] {
        auto callout = std::make_unique<NotesCallout>(kept(notes));
        callout->init("Prefers mornings.\nAllergic to lilies.");
        return callout;
    };
    const auto money = [&] {
        auto callout = std::make_unique<CurrencyStepperCallout>(app->shell, kept(numbers));
        callout->amount = "617.40";
        return callout;
    };
    const std::pair<const char *, std::function<std::unique_ptr<Callout>()>> callouts[] = {
        {"notes", note},
        {"number", [&] { return std::make_unique<NumberStepperCallout>(kept(numbers)); }},
        {"money", money},
    };
    const std::pair<const char *, QSize> sizes[] = {
        {"landscape", {1180, 820}}, {"portrait", {820, 1180}}, {"phone", {390, 844}}};
    for (const auto &[name, make] : callouts) {
        for (const auto &[way, size] : sizes) {
            window->resize(size);
            tap("Setup Products");
            open(make());
            picture(QString("callout-%1-%2").arg(name, way));
            app->shell.callouts.top()->back();
        }
    }
}
