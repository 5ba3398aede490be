/*
 * Types into callouts and forms, with key events and through a test keyboard on the screen, while
 * messages, drop-downs and other screens come between, and compares what is saved with what was
 * typed. The fixture opens callouts through the shell and collects their answers in lists that
 * belong to the test. The tests share the state in app->shell.typing: its pause decides how long
 * after a stroke a message still has to wait. The fixture makes that pause an hour, so that
 * leaving the field, not the passing of time, lets a message through; tests that need a pause to
 * pass shorten it themselves.
 */
#include "records/financial/Invoice.h"
#include "records/financial/LedgerEntry.h"
#include "records/financial/TaxProfile.h"
#include "ui/ScreenTest.h"
#include "ui/TestKeyboard.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/NotesCallout.h"
#include "ui/callouts/sales/DiscountCallout.h"
#include "ui/callouts/sales/NewPaymentCallout.h"
#include "ui/callouts/sales/PaymentStepperCallout.h"
#include "ui/callouts/sales/TaxStepperCallout.h"
#include "ui/views/calendar/EditorPopup.h"

#include <QTest>

// What is typed arrives whole, on a keyboard with keys and on one on the screen.

namespace {

class KeyboardTest : public ScreenTest {
protected:
    KeyboardTest()
        : ScreenTest("Setup") {
        // Done in a method because the ASSERT macros return from the function they stand in, which
        // a constructor doesn't allow.
        forgetTyping();
    }

    // From now on, a message that comes has found the field left: there is no pause.
    void forgetTyping() {
        // With a pause of 0, the typing noted here is over at once, and so is any from before.
        // Only then may the pause become 3600000 ms, an hour: set earlier, it would let the wait
        // run out of time.
        app->shell.typing.pause = 0;
        app->shell.typing.note();
        ASSERT_TRUE(waitFor([&] { return !app->shell.typing.isOn(); }));
        app->shell.typing.pause = 3600000;
    }

    template <class Callout>
    void open(std::unique_ptr<Callout> callout) {
        // Read before the move, after which the pointer is empty.
        const QString title = callout->title();
        app->shell.callouts.push(std::move(callout));
        ASSERT_TRUE(sees(title));
    }
    template <class Answer>
    SelectCallback<Answer> kept(QList<Answer> &answers) {
        // The list is captured by reference and must outlive the callout, so the tests declare it
        // before they open one.
        return {&asker, [&answers](const Answer &answer) { answers.append(answer); }};
    }
    // Closes a message with the Enter key and types on at once.
    void beInterrupted(const QString &next) {
        app->shell.mainPopUpWindow("Please Note", "Something has happened.");
        ASSERT_TRUE(sees("Please Note"));
        // The line break is the Enter key that closes the message. What follows is sent without a
        // wait, so it arrives only if the field has the focus again immediately.
        type('\n' + next);
        ASSERT_TRUE(seesNot("Please Note"));
    }
    void openDropDown(const QString &shown) {
        // Remembers which field had the focus, since closing the list has to return it to that one
        // without bringing up the keyboard.
        const QQuickItem *field = window->activeFocusItem();
        tap(shown);
        ASSERT_TRUE(waitFor([&] { return window->activeFocusItem() != field; }));
        QTest::keyClick(window, Qt::Key_Escape);
        ASSERT_TRUE(waitFor([&] { return window->activeFocusItem() == field; }));
        EXPECT_FALSE(keyboard.isInputPanelVisible());
        QTest::qWait(200); // the list takes the taps until it has faded
    }

    QObject asker;
    // The window exists by now: the base class is constructed before this member.
    TestKeyboard keyboard{window};
};

} // namespace

TEST_F(KeyboardTest, MessagesThatComeByThemselvesWaitUntilTheFieldIsLeft) {
    QList<QString> notes;
    QList<double> amounts;
    QList<TaxProfilePtr> taxes;
    // Each case opens a field, types into it and leaves it in its own way. In the loop, open and
    // type are the functions of the case and hide the fixture's methods of the same names.
    const struct {
        const char *name;
        std::function<void()> open, type, leave;
    } cases[] = {
        {"keys", [&] { open(std::make_unique<NotesCallout>(kept(notes))); }, [&] { type("217 "); },
         [&] { tap("OK"); }},
        {"a keyboard on the screen", [&] { open(std::make_unique<NotesCallout>(kept(notes))); },
         [&] { keyboard.type("218"); }, [&] { tap("OK"); }},
        {"a key that leads on",
         [&] { open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes))); },
         [&] { type("\t"); }, [&] { tap("Save"); }},
        {"a keypad", [&] { open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts))); },
         [&] { tap("7"); }, [&] { tap("Save"); }},
        {"a search",
         [&] {
             tap("Setup Tags");
             tap("Search tags");
         },
         [&] { keyboard.type("a"); }, [&] { tap("Sections"); }},
    };
    for (const auto &[name, open, type, leave] : cases) {
        // Clears the typing of the case before, which would otherwise count for an hour.
        forgetTyping();
        open();
        type();
        app->application.setNotice("The first");
        app->application.setNotice("The second");
        // Types the same again while both messages wait. Nothing may be lost in between: "217 "
        // arrives twice, "218" becomes "218218", and two taps on 7 make 77.
        type();
        QCoreApplication::processEvents(); // a look at where the focus went
        EXPECT_FALSE(app->shell.popUps.current()) << name;
        leave();
        ASSERT_TRUE(sees("The first")) << name;
        tap("OK");
        // The second message was waiting too and has to follow when the first is answered.
        ASSERT_TRUE(sees("The second")) << name;
        answer("OK");
    }
    EXPECT_EQ(notes, QList<QString>({"217 217 ", "218218"}));
    EXPECT_EQ(amounts, QList<double>{77});
}

TEST_F(KeyboardTest, AMessageComesInAPauseAndNeverToTheNextUser) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    type("x");
    // Another window takes the focus, as when the user looks into another app.
    QWindow other;
    other.show();
    other.requestActivate();
    ASSERT_TRUE(waitFor([&] { return !window->isActive(); }));
    app->application.setNotice("For the last user");
    app->shell.typing.pause = 1; // much shorter than the look into the other app
    app->shell.typing.note();
    QTest::qWait(10);
    // Back to an hour before the window is active again, so that the next x counts as typing and
    // the message goes on waiting.
    app->shell.typing.pause = 3600000;
    window->requestActivate();
    ASSERT_TRUE(waitFor([&] { return window->isActive(); }));
    type("x");
    EXPECT_FALSE(app->shell.popUps.current());
    app->shell.logOut();
    ASSERT_TRUE(sees("Business ID"));
    // With so short a pause a message may come although the field still has the focus. The one for
    // the last user must not be among them, since logging out has dropped it.
    app->shell.typing.pause = 1;
    type("x");
    app->application.setNotice("For the next user");
    EXPECT_TRUE(sees("For the next user"));
}

TEST_F(KeyboardTest, AQuestionThatComesByItselfWaitsToo) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    type("x");
    // Sent straight from the signal, without the work that would lead to such a question.
    emit app->shell.flows.asked({.title = "Changes On This Device", .yes = "Replace"});
    EXPECT_FALSE(app->shell.popUps.current());
    // Closes the notes, and with them the field that held the question back.
    tap("OK");
    EXPECT_TRUE(sees("Changes On This Device"));
}

TEST_F(KeyboardTest, ANumberGoesOnAfterAMessageAndBeginsAnewAfterADropDown) {
    const auto payment = std::make_shared<LedgerEntry>();
    QList<bool> paid;
    // The first digit replaces the amount that is there, and later ones are added to it. A message
    // doesn't end the number: 12, a message and 5 give 125. A drop-down does: 50, a list and 75
    // give 75, not 5075.
    const struct {
        std::function<void()> enter;
        double amount;
    } cases[] = {
        {[&] {
             type("12");
             beInterrupted("5");
         },
         125},
        {[&] { beInterrupted("5"); }, 5},
        {[&] {
             type("50");
             openDropDown("There are none yet");
             type("75");
         },
         75},
        {[&] {
             tap("There are none yet");
             type("\n7"); // at once
             QTest::qWait(200);
         },
         7},
    };
    for (const auto &[enter, amount] : cases) {
        // No case expects 34.5, so an amount that was never replaced would be noticed.
        payment->amount = 34.5;
        open(std::make_unique<NewPaymentCallout>(app->shell, payment, kept(paid)));
        enter();
        tap("OK");
        EXPECT_EQ(payment->amount, amount);
    }

    QList<TaxProfilePtr> taxes;
    open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes)));
    QTest::keyClick(window, Qt::Key_Tab);
    // Interrupted right after the decimal point, which has to survive: the 25 makes it 8.25, not
    // 825.
    type("8.");
    beInterrupted("25");
    tap("Save");
    ASSERT_EQ(taxes.size(), 1);
    EXPECT_EQ(taxes[0]->firstTaxValue, 8.25);
}

TEST_F(KeyboardTest, NumbersAreTypedWithoutATap) {
    QList<TaxProfilePtr> taxes;
    open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes)));
    // The first tab leads from the drop-down to the first value, the next ones from value to
    // value, and Enter saves. A comma serves as a decimal point: 8,875 is read as 8.875.
    type("\t6\t1.5\t8,875\n");
    ASSERT_EQ(taxes.size(), 1);
    EXPECT_EQ(taxes[0]->firstTaxValue, 6);
    EXPECT_EQ(taxes[0]->secondTaxValue, 1.5);
    EXPECT_EQ(taxes[0]->thirdTaxValue, 8.875);

    QList<double> amounts;
    auto amount = std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts));
    // Set before the callout is handed over to open, which takes it away.
    amount->mayBeNegative = true;
    open(std::move(amount));
    // The space after the digits must leave the number at 500.
    type("500 \t\n");
    EXPECT_EQ(amounts, QList<double>{500});

    QList<Discount> discounts;
    open(std::make_unique<DiscountCallout>(app->shell, "Discount", Discount{0, Discount::ByPercentage},
                                           kept(discounts)));
    // Going back from the amount reaches the choice of the method, where Enter changes percentage
    // to value. The 50 then goes into the amount. After a tab and a step back the number begins
    // anew, so 7 gives 7, not 507.
    const auto back = [&] { QTest::keyClick(window, Qt::Key_Backtab); };
    back();
    type("\n50\t"); // By Value
    back();
    type("7\n"); // in its place
    ASSERT_EQ(discounts.size(), 1);
    EXPECT_EQ(discounts[0].method, Discount::ByValue);
    EXPECT_EQ(discounts[0].amount, 7);
}

TEST_F(KeyboardTest, TheTabKeyTakesWhatIsMarkedInADropDown) {
    // A value that only the default profile has shows later whether that entry was taken.
    app->application.settings.taxSettings.firstTaxValue = 20;
    QList<TaxProfilePtr> taxes;
    open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes)));
    const auto press = [&](Qt::Key key) { QTest::keyClick(window, key); };
    for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Tab}) {
        press(Qt::Key_Space);
        ASSERT_TRUE(sees("Default Tax Profile"));
        // Return is pressed with nothing marked and only closes the list. For Tab, the arrow key
        // marks the default profile first, and Tab takes it.
        if (key == Qt::Key_Tab)
            press(Qt::Key_Down);
        press(key); // at first, nothing is marked
        // After Tab there is no wait for the list to go, so the typing below begins while it may
        // still be fading.
        ASSERT_TRUE(key == Qt::Key_Tab || seesNot("Default Tax Profile"));
    }
    // Taking an entry with Tab leaves the focus on the drop-down, so two more tabs lead past the
    // first value to the second.
    type("\t\t5");
    QTest::qWait(200); // the list fades
    // Two steps back reach the drop-down, Space opens it, and Tab finds nothing marked.
    for (const Qt::Key key : {Qt::Key_Backtab, Qt::Key_Backtab, Qt::Key_Space, Qt::Key_Tab})
        press(key); // takes nothing else, and so leaves the 5
    type("\t\t\n");
    ASSERT_EQ(taxes.size(), 1);
    EXPECT_EQ(taxes[0]->firstTaxValue, 20);
    EXPECT_EQ(taxes[0]->secondTaxValue, 5);

    open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes)));
    for (const bool isOpen : {true, false, true}) {
        tap("Choose a tax profile"); // the second time, it closes the list again
        EXPECT_TRUE(isOpen ? sees("Default Tax Profile") : seesNot("Default Tax Profile"));
    }
}

TEST_F(KeyboardTest, AStrokeIsForTheControlOnWhichItBegan) {
    // What types or leads on repeats.
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    // A held key acts three times: three line breaks, three times a, three backspaces that remove
    // them, and three times b.
    for (const Qt::Key key : {Qt::Key_Return, Qt::Key_A, Qt::Key_Backspace, Qt::Key_B})
        hold(key);
    tap("OK");
    EXPECT_EQ(notes, QList<QString>{"\n\n\nbbb"});

    app->application.settings.taxSettings.firstTaxValue = 20;
    QList<TaxProfilePtr> taxes;
    open(std::make_unique<TaxStepperCallout>(app->application, Invoice(), kept(taxes)));
    QTest::keyClick(window, Qt::Key_Space);
    ASSERT_TRUE(sees("Default Tax Profile"));
    // Marks the default profile, so that a stroke which got through to the list would take it and
    // show its 20.
    QTest::keyClick(window, Qt::Key_Down);
    for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Space}) {
        app->shell.mainPopUpWindow("Please Note", "Something has happened.");
        ASSERT_TRUE(sees("Please Note"));
        // The first press closes the message. Its repeats come when the list has the focus again
        // and must not choose anything there.
        hold(key);
        ASSERT_TRUE(seesNot("Please Note"));
        EXPECT_TRUE(find("Default Tax Profile")) << key;
        EXPECT_FALSE(find("20")) << key;
    }
    // A new stroke that begins on the list does take the entry. Its repeats must not go on to save
    // the callout, so no answer has come.
    hold(Qt::Key_Return);
    EXPECT_TRUE(sees("20"));
    EXPECT_TRUE(taxes.isEmpty());

    const auto sale = std::make_shared<OpenInvoice>(app->application);
    open(std::make_unique<PaymentStepperCallout>(app->shell, sale));
    QTest::keyClick(window, Qt::Key_Tab);
    // The repeats of one long press must not add a second payment.
    hold(Qt::Key_Return);
    EXPECT_EQ(sale->invoice->payments.size(), 1);
}

TEST_F(KeyboardTest, TheWordThatIsBeingTypedStaysWhenADropDownOpens) {
    const auto session = std::make_shared<Session>();
    session->startDateTime = QString::number(device.time);
    session->endDateTime = QString::number(device.time + 1);
    QList<SessionPtr> saved;
    open(std::make_unique<EditorPopup>(app->shell, session, true, QString(), kept(saved)));
    // Two parts of one word, as a keyboard on the screen sends them. Opening the drop-down takes
    // the focus away, and the unfinished word must be kept whole.
    keyboard.type("Fam");
    keyboard.type("ily");
    openDropDown("None");
    tap("Save");
    ASSERT_EQ(saved.size(), 1);
    EXPECT_EQ(saved[0]->name, "Family");
}

TEST_F(KeyboardTest, ATapBesideACalloutLeavesItsFirstWord) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    keyboard.type("Lilies");
    // A point near the left edge, outside the callout. The tap must neither close the callout nor
    // cost the word.
    tap(QPoint(5, 400));
    tap("OK");
    EXPECT_EQ(notes, QList<QString>{"Lilies"});
}

TEST_F(KeyboardTest, OnlyAMessageBringsTheKeyboardBack) {
    tap("Setup Tags");
    tap("New tag");
    ASSERT_TRUE(sees("Save"));
    type("Al");
    beInterrupted("bum");
    EXPECT_TRUE(waitFor([&] { return keyboard.isInputPanelVisible(); }));
    // Now the user has put the keyboard away, so the next message must give back the focus but not
    // the keyboard.
    keyboard.hideInputPanel();
    beInterrupted("s");
    EXPECT_FALSE(keyboard.isInputPanelVisible());

    QList<QString> notes;
    // Two other ways to leave the field for a while: a callout and another screen. Each ends by
    // returning to the form, where the keyboard must stay away although it was there before.
    const std::function<void()> others[] = {[&] {
                                                open(std::make_unique<NotesCallout>(kept(notes)));
                                                EXPECT_TRUE(keyboard.isInputPanelVisible());
                                                tap("OK");
                                            },
                                            [&] {
                                                app->application.switchViews("Setup");
                                                ASSERT_TRUE(sees("Setup Kestrow"));
                                                QTest::keyClick(window, Qt::Key_Back);
                                            }};
    for (const auto &open : others) {
        // By now "Al", "bum" and "s" have come together in the field, and a tap on it calls the
        // keyboard.
        tap("Albums");
        EXPECT_TRUE(keyboard.isInputPanelVisible());
        open();
        ASSERT_TRUE(sees("Albums"));
        EXPECT_FALSE(keyboard.isInputPanelVisible());
    }
}

TEST_F(KeyboardTest, AFormStaysWhereItWasScrolledTo) {
    window->resize(1180, 620); // of which the keyboard takes 300
    const auto placeOf = [&](const QString &text) {
        // Draws a frame, so that the layout is up to date when the place is read.
        window->grabWindow();
        return find(text)->mapToScene({}).toPoint();
    };
    const auto session = std::make_shared<Session>();
    QList<SessionPtr> saved;
    open(std::make_unique<EditorPopup>(app->shell, session, true, QString(), kept(saved)));
    keyboard.type("Family");
    drag(placeOf("Type"), {300, 40}, 0, rested(200));
    // The field in which the name was typed is now scrolled out of sight. Opening and closing the
    // callout for the start must not scroll back to it, but typing does.
    ASSERT_FALSE(find("Name"));
    tap("Start");
    tap("OK");
    ASSERT_TRUE(seesNot("OK"));
    EXPECT_FALSE(find("Name"));
    keyboard.showInputPanel();
    type("x"); // leads back to it
    EXPECT_TRUE(sees("Name"));
    tap("Cancel");

    tap("Setup Organizations");
    tap("New organization");
    ASSERT_TRUE(sees("Save"));
    keyboard.hideInputPanel();
    drag({900, 500}, {900, 440}, 0, rested(200));
    const QPoint before = placeOf("Fax");
    // Aims below the label, at its field.
    tap(before + QPoint(20, 40));
    ASSERT_TRUE(keyboard.isInputPanelVisible());
    EXPECT_LT(placeOf("Fax").y(), before.y()); // pushed by the keyboard
    keyboard.hideInputPanel();
    // The push lasts only as long as the keyboard: the form returns to the very place it had
    // before.
    EXPECT_EQ(placeOf("Fax"), before);

    keyboard.showInputPanel();
    drag({900, 160}, {900, 310}, 0, rested(200)); // below the keyboard
    keyboard.hideInputPanel();
    tap(placeOf("Fax") + QPoint(20, 40));
    // The keyboard leaves 620 - 300 = 320 for the form, so the label has to move above that line.
    EXPECT_LT(placeOf("Fax").y(), 320);
}

TEST_F(KeyboardTest, WhatIsTypedStandsAboveTheKeyboardAsLongAsThatIsThere) {
    window->resize(1180, 620); // of which the keyboard takes 300
    // The first child holds the screens. Its height shows whether they make room for the keyboard:
    // 320 with it, 620 without.
    const QQuickItem *screens = window->contentItem()->childItems().first();
    const auto bottomOf = [](const QQuickItem *item) { return item->mapToScene({0, item->height()}).y(); };
    tap("Setup Organizations");
    tap("New organization");
    ASSERT_TRUE(sees("Save"));
    // Goes on from control to control until a text area has the focus, so the form must contain
    // one.
    while (!window->activeFocusItem()->inherits("QQuickTextArea"))
        QTest::keyClick(window, Qt::Key_Tab);
    // Waits, because the form may still be scrolling to the cursor.
    EXPECT_TRUE(waitFor([&] { return QGuiApplication::inputMethod()->cursorRectangle().bottom() < 320; }));
    EXPECT_EQ(screens->height(), 320);
    keyboard.hideInputPanel();
    EXPECT_EQ(screens->height(), 620);

    app->shell.showHint("Saved");
    EXPECT_TRUE(sees("Saved"));

    // Behind a callout the screen stays as it is.
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    EXPECT_TRUE(keyboard.isInputPanelVisible());
    EXPECT_EQ(screens->height(), 620);
    // The screen behind keeps its full height, but the callout's button and the hint have to stand
    // above the keyboard's edge at 320.
    EXPECT_LT(bottomOf(find("OK")), 320);
    EXPECT_LT(bottomOf(find("Saved")), 320);
    QTest::keyClick(window, Qt::Key_Escape);
    QList<double> amounts;
    // This callout has keys of its own and needs no keyboard on the screen.
    open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
    EXPECT_FALSE(keyboard.isInputPanelVisible());
    window->grabWindow();
    // The key 0 must end more than 44 above the lower edge of Cancel, so that the two don't share
    // a row.
    EXPECT_LT(bottomOf(find("0")), bottomOf(find("Cancel")) - 44);
}
