/*
 * Drives the callouts through a live window with taps, keys and drags, then compares what they
 * answered with what was entered. A test builds a callout, gives it a callback from kept(), and
 * hands it to the shell's stack with open(); the callback appends to a list local to the test, so
 * the length of that list tells how often an answer came. What has to be set on a callout
 * beforehand is set before open(), because ownership passes to the stack there. Tests that read an
 * item's position in the window first let it be laid out, often with grabWindow().
 */
#include "records/addressbook/Tag.h"
#include "ui/ScreenTest.h"
#include "ui/callouts/ClientStepperCallout.h"
#include "ui/callouts/ColorPickerCallout.h"
#include "ui/callouts/ContextMenu.h"
#include "ui/callouts/CurrencyStepperCallout.h"
#include "ui/callouts/NotesCallout.h"
#include "ui/callouts/NumberStepperCallout.h"
#include "ui/callouts/SelectDate.h"
#include "ui/callouts/SelectTimeframe.h"
#include "ui/callouts/SingleListCallout.h"
#include "ui/views/calendar/DateTimeChoicePopup.h"

#include <QScopeGuard>
#include <QStyleHints>
#include <QTest>

namespace {

// Starts in the section Setup, whose "Setup Tags" several tests look for to see that the screen
// behind the callouts is still the same.
class CalloutsTest : public ScreenTest {
protected:
    CalloutsTest()
        : ScreenTest("Setup") {}

    // Gives the callout to the stack and returns a reference to it, so that a test can still call
    // it. The stack owns the object from here on, and the reference is of use just as long as the
    // stack keeps it.
    template <class Callout>
    Callout &open(std::unique_ptr<Callout> callout) {
        // Taken before the move, after which the pointer is null.
        Callout &opened = *callout;
        app->shell.callouts.push(std::move(callout));
        return opened;
    }
    // The function holds a reference to the list, not a copy, so the list has to live until the
    // last answer that may come. Appending, rather than assigning, lets a test notice a second
    // answer or a missing one.
    template <class Answer>
    SelectCallback<Answer> kept(QList<Answer> &answers) {
        return {&asker, [&answers](const Answer &answer) { answers.append(answer); }};
    }
    // Replaces what the focused field holds: selects it, deletes it, then types. With an empty
    // text the field stays empty, which the amount test uses as a case of its own.
    void retype(const QString &text) {
        QTest::keyClick(window, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClick(window, Qt::Key_Delete);
        type(text);
    }

    // Makes tags with the names in the order given and with IDs counted from 1, so {"Album",
    // "Baby"} become 1 and 2. They exist in memory and aren't stored.
    static QList<TagPtr> tags(const QStringList &names) {
        QList<TagPtr> tags;
        for (const QString &name : names) {
            tags.append(std::make_shared<Tag>());
            // The tag is already in the list, so the size counts it and the first one gets 1.
            tags.last()->tagID = static_cast<int>(tags.size());
            tags.last()->name = name;
        }
        return tags;
    }
    // Keeps the order of the records, so a comparison with the result checks the order as well as
    // the choice.
    static QString namesOf(const QList<RecordPtr> &records) {
        QStringList names;
        for (const RecordPtr &record : records)
            names.append(record->listName());
        return names.join(',');
    }

    // Goes into each callback as its object; being a member, it lives longer than the lists inside
    // a test.
    QObject asker;
};

} // namespace

TEST_F(CalloutsTest, AmountsAreNumbersWithAPoint) {
    QList<double> amounts;
    // An empty list means that the callout closes without an answer. An empty field is different:
    // it answers 0. A comma before two digits or one is a decimal comma, so "12,50" gives 12.5,
    // but "1,234" could be a thousand and is refused. With a point after it the comma is clear, so
    // "1,250.50" gives 1250.5.
    const std::pair<QString, std::vector<double>> cases[] = {
        {"12.50", {12.5}},      {"", {0}},   {" 7 ", {7}}, {"12,50", {12.5}}, {"-3,5", {-3.5}}, {"1,234", {}},
        {"1,250.50", {1250.5}}, {"$12", {}}, {"nan", {}},  {"0x10", {}},
    };
    for (const auto &[text, expected] : cases) {
        // The list is shared by the cases, so an older answer would otherwise be counted with the
        // new one.
        amounts.clear();
        open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
        ASSERT_TRUE(sees("Enter Amount"));
        retype(text);
        tap("Save");
        ASSERT_TRUE(seesNot("Enter Amount"));
        // Compares the number of answers too: one for a valid text, none for a refused one.
        EXPECT_EQ(std::vector(amounts.begin(), amounts.end()), expected) << text.toStdString();
    }
    // The hint quotes the text of the last case, so "0x10" has to stay at the end of the table or
    // change here too.
    EXPECT_TRUE(sees("“0x10” isn't an amount like 12.50, so nothing was changed."));
}

TEST_F(CalloutsTest, ANumberStaysBelowItsMaximumAndKeepsItsDecimals) {
    QList<double> numbers;
    // An ASSERT that fails in here leaves just the lambda; the test itself goes on with its next
    // step.
    const auto ask = [&](const QString &amount) {
        auto callout = std::make_unique<NumberStepperCallout>(app->shell, kept(numbers));
        callout->amount = amount;
        // The maximum is itself allowed: 9 with a tap on More is saved as 5.
        callout->setMax(5);
        open(std::move(callout));
        ASSERT_TRUE(sees("Enter Amount"));
    };
    ask("9");
    tap("More");
    tap("Save");
    ask("2.5");
    tap("Save");
    // The same start as before, now with one step: 2.5 becomes 3.5, so the step keeps the half.
    ask("2.5");
    tap("More");
    tap("Save");
    ask("2");
    // The x typed after the 4 doesn't get into the answer, and Return saves as the button does.
    retype("4");
    type("x");
    QTest::keyClick(window, Qt::Key_Return);
    ask("1");
    // Typed without clearing the field first. The 1 is replaced, not extended: "2,5" is read as
    // 2.5 and More makes it 3.5, whereas "12,5" would have ended at the maximum of 5.
    type("2,5");
    tap("More");
    tap("Save");
    for (const QString typed : {"1,000", "1.000,50"}) { // may be a thousand
        ask("1");
        type(typed);
        tap("Save");
        EXPECT_TRUE(sees(QString("“%1” isn't an amount like 12.50, so nothing was changed.").arg(typed)));
    }
    // Seven callouts were opened but five answered, as the last two texts were refused. In order:
    // 9 cut to 5, 2.5 untouched, 2.5 + 1, the typed 4, and 2.5 + 1 again.
    EXPECT_EQ(numbers, QList<double>({5, 2.5, 3.5, 4, 3.5}));
}

TEST_F(CalloutsTest, ACalloutAnswersOnceAndLeavingItChangesNothing) {
    QList<QString> notes;
    NotesCallout &edited = open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    edited.save("first");
    // Uses the callout once more after it has answered, so the object has to outlive its first
    // answer. The second text must be dropped.
    edited.save("second");
    EXPECT_EQ(notes, QList<QString>{"first"});

    // Of two, a tap beside them closes the upper one.
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    QList<double> numbers;
    open(std::make_unique<NumberStepperCallout>(app->shell, kept(numbers)));
    ASSERT_TRUE(sees("Enter Amount"));
    // The point has to lie outside both callouts, or the tap would land in one of them.
    tap(QPoint(5, 815));
    ASSERT_TRUE(seesNot("Enter Amount"));
    // One tap takes away one callout: the notes below are still on the stack, and Escape then
    // closes them.
    EXPECT_EQ(app->shell.callouts.depth(), 1);
    QTest::keyClick(window, Qt::Key_Escape);
    ASSERT_TRUE(seesNot("Notes"));
    // The one answer is still "first" from above; neither way of leaving a callout has added
    // another.
    EXPECT_EQ(notes.size(), 1);
    EXPECT_TRUE(numbers.isEmpty());
    EXPECT_TRUE(sees("Setup Tags"));
}

TEST_F(CalloutsTest, TheKeyboardBelongsToTheUpperCalloutAndReturns) {
    QList<QString> notes;
    QList<UserPtr> clients;
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    // Half a word, left in the notes while another callout covers them. The rest follows when the
    // keyboard is back.
    type("up");
    open(std::make_unique<ClientStepperCallout>(app->application, kept(clients)));
    ASSERT_TRUE(sees("Select Client"));
    type("lee");
    EXPECT_TRUE(sees("lee"));
    // Walks the focus on with Tab and types at each stop. Were the focus to leave the upper
    // callout for the notes beneath, an x would land there and the answer would no longer be
    // "upper".
    for (int i = 0; i < 8; ++i) {
        QTest::keyClick(window, Qt::Key_Tab);
        type("x");
    }
    tap("Cancel");
    ASSERT_TRUE(seesNot("Select Client"));
    // Nothing has been tapped in the notes since, so the focus must have come back by itself, with
    // the cursor behind "up".
    type("per");
    tap("OK");
    EXPECT_EQ(notes, QList<QString>{"upper"});
}

TEST_F(CalloutsTest, OnlyAKeyShowsWhichRowTheKeyboardIsOn) {
    QList<QList<RecordPtr>> records;
    QList<QString> notes;
    // Asks the item that has the focus at the moment of the call, so there has to be one. An item
    // without this property counts as not framed, because an invalid QVariant converts to false.
    const auto framed = [&] { return window->activeFocusItem()->property("framed").toBool(); };
    auto list = std::make_unique<ListCallout>("Tags", kept(records));
    list->show(tags({"Album", "Baby"}), {});
    open(std::move(list));
    ASSERT_TRUE(sees("Baby"));
    EXPECT_FALSE(framed());
    // Opening and cancelling a second callout gives the focus back to the list. That return came
    // from a tap, so it must not show a frame either.
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    tap("Cancel");
    ASSERT_TRUE(seesNot("Notes"));
    EXPECT_FALSE(framed());
    // The first arrow key makes the frame appear, and the tap that follows takes it away again.
    QTest::keyClick(window, Qt::Key_Down);
    EXPECT_TRUE(framed());
    tap("Album");
    EXPECT_FALSE(framed());
}

TEST_F(CalloutsTest, ATapBesideACalloutLosesNothingThatWasChangedInIt) {
    QList<QString> notes;
    QList<double> numbers;
    QList<QDateTime> dates;
    QList<QList<RecordPtr>> records;
    // Each case knows how to make its callout and how to change something in it. The makers return
    // the base type, so one loop can treat the different callouts alike.
    const struct {
        const char *name;
        std::function<std::unique_ptr<Callout>()> make;
        std::function<void()> change;
    } cases[] = {
        {"notes", [&] { return std::make_unique<NotesCallout>(kept(notes)); }, [&] { type("x"); }},
        {"number", [&] { return std::make_unique<NumberStepperCallout>(app->shell, kept(numbers)); },
         [&] { tap("7"); }},
        {"date", [&] { return std::make_unique<SelectDate>(kept(dates)); }, [&] { tap("14"); }},
        {"list",
         [&] {
             // Built step by step because show() has to fill the list before the pointer is given
             // away. No tag is chosen at first, so ticking the one box is the change.
             auto list = std::make_unique<ListCallout>("Tags", kept(records));
             list->show(tags({"Album"}), {});
             return list;
         },
         [&] { tap("check_box_outline_blank"); }},
    };
    // Lies outside each of these callouts.
    const QPoint beside(5, 815);
    for (const auto &[name, make, change] : cases) {
        // Goes through each callout twice. Untouched, it closes at a tap beside it; changed, it
        // stays, so the result of holds() has to equal isChanged.
        for (const bool isChanged : {false, true}) {
            Callout &callout = open(make());
            ASSERT_TRUE(sees("Cancel"));
            if (isChanged)
                change();
            tap(beside);
            // Asks by address and reads nothing through the reference, as the callout may be gone
            // after the tap.
            EXPECT_EQ(app->shell.callouts.holds(&callout), isChanged) << name;
            // A changed callout is still open here. The Back key does close it, and the next round
            // starts without one.
            if (isChanged)
                QTest::keyClick(window, Qt::Key_Back);
            ASSERT_TRUE(seesNot("Cancel")) << name;
        }
    }
    // An answer of the upper one has changed the lower one.
    Callout &lower = open(std::make_unique<NotesCallout>(kept(notes)));
    open(std::make_unique<NumberStepperCallout>(app->shell, kept(numbers))).save("3");
    // The notes themselves weren't typed in, and the first case above shows that untouched notes
    // would close at this tap.
    tap(beside);
    EXPECT_TRUE(app->shell.callouts.holds(&lower));
}

TEST_F(CalloutsTest, AnAmountIsMadeNegativeWithoutAKeyboard) {
    QList<double> amounts;
    // The amount starts at 80. A digit replaces it, while Minus turns its sign: Minus alone gives
    // -80, and Minus, 2, 5 gives -25. Minus works after a digit too, and two of them cancel each
    // other, so the last case gives 7.
    const std::pair<std::vector<const char *>, double> cases[] = {{{"Minus", "2", "5"}, -25},
                                                                  {{"2", "Minus", "5"}, -25},
                                                                  {{"Minus"}, -80},
                                                                  {{"Minus", "Minus", "7"}, 7}};
    for (const auto &[keys, expected] : cases) {
        auto callout = std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts));
        callout->amount = "80";
        // Set while the test still owns the callout; after open() the pointer is null.
        callout->mayBeNegative = true;
        open(std::move(callout));
        for (const char *key : keys)
            tap(key);
        tap("Save");
        ASSERT_TRUE(seesNot("Save"));
        // Takes the answer out of the list, so the next case can't mistake it for its own.
        EXPECT_EQ(amounts.takeLast(), expected);
    }
}

TEST_F(CalloutsTest, TheSecondTapOfADoubleTapDoesntReachWhatLiesBehind) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("OK"));
    // Lays the callout out, without which the button's place could still be wrong.
    window->grabWindow();
    const QQuickItem *ok = find("OK");
    // Worked out while the button exists. The second tap needs the same place after the button has
    // gone.
    const QPoint place = ok->mapToScene(ok->boundingRect().center()).toPoint();
    // A whole minute, so the two taps count as a double tap however slowly the test runs. The
    // guard sets 0 even when an ASSERT leaves the test early.
    QGuiApplication::styleHints()->setMouseDoubleClickInterval(60000);
    const auto restore = qScopeGuard([] { QGuiApplication::styleHints()->setMouseDoubleClickInterval(0); });
    tap(place);
    ASSERT_TRUE(seesNot("OK"));
    // Lands where OK was, which is now the screen behind. It must neither answer again nor set
    // anything off there.
    tap(place);
    // Lets waiting events take effect, so a tap that did get through would show in the checks
    // below.
    QCoreApplication::processEvents();
    EXPECT_EQ(notes.size(), 1);
    EXPECT_TRUE(sees("Setup Tags"));
    EXPECT_EQ(app->shell.hint(), "");
}

TEST_F(CalloutsTest, RecordsAreChosenByTheirBoxesAndHandedBackAsTheyCame) {
    QList<QList<RecordPtr>> answers;
    const QList<TagPtr> offered = tags({"Album", "Baby", "Child"});
    // What is chosen comes from the second argument of show() and not from this flag. Were Album
    // ticked at the start, the tap on its box below would take it out of the answer.
    offered[0]->selected = true; // by another callout
    // A copy is another object with the same tagID, as when a client's tags were read separately
    // from the list that is offered.
    const auto baby = offered[1]->copy();
    const auto gone = offered[1]->copy();
    // An ID that no offered tag has. The callout has no row for this tag, yet must hand it back.
    gone->tagID = 9;
    gone->name = "Not offered";
    auto callout = std::make_unique<ListCallout>("Tags", kept(answers));
    callout->show(offered, {baby, gone});
    open(std::move(callout));
    ASSERT_TRUE(sees("Child"));
    window->grabWindow();
    // The left edge of a text at half its height, in window coordinates. The box stands to the
    // left of it, so 30 less in x hits the box.
    const auto place = [&](const QString &text) {
        const QQuickItem *item = find(text);
        return item->mapToScene({0, item->height() / 2}).toPoint();
    };
    // Child comes last in the offered list but stands higher than Album.
    EXPECT_LT(place("Child").y(), place("Album").y());
    tap("Child"); // its name is no box
    tap(place("Album") - QPoint(30, 0));
    tap("OK");
    ASSERT_EQ(answers.size(), 1);
    // The chosen Baby comes first, then the newly ticked Album, and the tag without a row at the
    // end. Child is missing because a tap on a name ticks nothing.
    EXPECT_EQ(namesOf(answers[0]), "Baby,Album,Not offered");
    // Compares pointers: the answer holds the offered object itself, not a copy of it.
    EXPECT_EQ(answers[0][1], offered[0]);

    // A single choice answers at the first tap, without OK. Clear answers too, with an empty list,
    // which differs from closing without an answer.
    for (const char *tapped : {"Baby", "Clear"}) {
        auto single = std::make_unique<SingleListCallout>("Tag", kept(answers));
        single->show(offered);
        open(std::move(single));
        tap(tapped);
        ASSERT_TRUE(seesNot("Clear"));
    }
    ASSERT_EQ(answers.size(), 3);
    EXPECT_EQ(namesOf(answers[1]), "Baby");
    EXPECT_TRUE(answers[2].isEmpty());
}

TEST_F(CalloutsTest, ABirthdayLongAgoTakesAFewTapsInAnyLanguage) {
    QLocale::setDefault(QLocale(QLocale::Arabic, QLocale::Egypt)); // weeks from Saturday on, other digits
    // The default locale holds for the whole process, so it is set back even when an ASSERT ends
    // the test early.
    const auto restore = qScopeGuard([] { QLocale::setDefault(QLocale::system()); });
    QList<QDateTime> dates;
    const QDateTime start(QDate(1975, 3, 31), QTime(13, 14, 15, 16));
    // Confirmed without a change, the date comes back with its time down to the 16 milliseconds.
    open(std::make_unique<SelectDate>(kept(dates), start));
    tap("OK");
    open(std::make_unique<SelectDate>(kept(dates), start));
    ASSERT_TRUE(sees("Mon"));
    // A row mirrored for Arabic would put Mon to the right of Tue, and a week that begins on
    // Sunday would put Sun to the left of Sat.
    EXPECT_LT(find("Mon")->x(), find("Tue")->x());
    EXPECT_LT(find("Sat")->x(), find("Sun")->x());
    // The month's title leads to the years, a year to the months, and a month to its days. The
    // texts are found with these digits and names although the locale has others.
    for (const char *text : {"March 1975", "1961", "Feb", "14", "OK"})
        tap(text);
    ASSERT_EQ(dates.size(), 2);
    EXPECT_EQ(dates[0], start);
    // A newly picked day gets noon instead of the old 13:14.
    EXPECT_EQ(dates[1], QDateTime(QDate(1961, 2, 14), QTime(12, 0)));
}

TEST_F(CalloutsTest, ADoubleTapInTheDatePickerChoosesOneYearMonthAndDay) {
    QList<QDateTime> dates;
    open(std::make_unique<SelectDate>(kept(dates), QDateTime(QDate(1975, 3, 31), QTime(12, 0))));
    // The last day is one of the month before.
    for (const char *text : {"March 1975", "1961", "Feb", "30"}) {
        tap(text);
        // After each choice the next page appears under the finger. If the second tap counted
        // there, another year or month would be picked and the date below would differ.
        tapAgain();
    }
    tap("OK");
    ASSERT_EQ(dates.size(), 1);
    // February 1961 begins on a Wednesday, so its first week also shows 30 January, and tapping
    // that day goes to January.
    EXPECT_EQ(dates[0].date(), QDate(1961, 1, 30));

    open(std::make_unique<SelectDate>(kept(dates), dates[0]));
    tap("Month after");
    // On this button the second tap does count: 30 January goes to 28 February, the last day of
    // that month, and then to 28 March. The day doesn't go back to 30.
    tapAgain();
    tap("OK");
    ASSERT_EQ(dates.size(), 2);
    EXPECT_EQ(dates[1].date(), QDate(1961, 3, 28));
}

TEST_F(CalloutsTest, ADigitIsTypedTwiceOnKeysThatHaveJustAppeared) {
    QList<double> amounts;
    open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
    tap("2");
    // Unlike the second tap on a closing button, this one must count, so 2, 2 and 5 make 225.
    tapAgain();
    tap("5");
    tap("Save");
    ASSERT_EQ(amounts.size(), 1);
    EXPECT_EQ(amounts[0], 225);
}

TEST_F(CalloutsTest, ATimeKeepsTheMinuteThatItHadBetweenTheStepsOfTheWheel) {
    QList<QDateTime> times;
    const QDateTime start(QDate(2026, 5, 9), QTime(17, 3, 4));
    open(std::make_unique<DateTimeChoicePopup>(kept(times), start));
    // The wheel has no row for minute 3. OK without a turn must still return 17:03:04 rather than
    // a neighbouring step.
    tap("OK");
    open(std::make_unique<DateTimeChoicePopup>(kept(times), start));
    // Choosing a minute drops the 4 seconds as well, so the answer is 17:05 exactly.
    tap("05");
    ASSERT_TRUE(sees("10"));
    tap("OK");
    ASSERT_EQ(times.size(), 2);
    EXPECT_EQ(times[0], start);
    EXPECT_EQ(times[1], QDateTime(start.date(), QTime(17, 5)));
}

TEST_F(CalloutsTest, OkTakesTheDayAndTheHourThatAreShown) {
    QList<QDateTime> times;
    const QDateTime start(QDate(2024, 2, 29), QTime(0, 0));
    // Opens the popup at the same start each time, lets the caller change something, and returns
    // the answer to that. It relies on OK having answered, since last() needs a list that isn't
    // empty.
    const auto ask = [&](const std::function<void()> &change) {
        open(std::make_unique<DateTimeChoicePopup>(kept(times), start));
        change();
        tap("OK");
        // EXPECT and not ASSERT, because ASSERT returns without a value and this lambda has to
        // return a date.
        EXPECT_TRUE(seesNot("OK"));
        return times.last();
    };
    // From 29 February 2024, the year 2027 gives the 28th, as it has no 29th. By way of the leap
    // year 2028, March keeps the 29th. The first case goes to OK right after the year, without
    // choosing a month.
    const std::pair<std::vector<const char *>, QDate> cases[] = {
        {{"February 2024", "2027"}, {2027, 2, 28}},
        {{"February 2024", "2028", "Mar"}, {2028, 3, 29}},
        {{"Month after"}, {2024, 3, 29}},
    };
    // The list of taps is captured under its own name because C++17 lets no lambda capture a
    // structured binding directly.
    for (const auto &[taps, day] : cases)
        EXPECT_EQ(ask([&, &taps = taps] {
                      for (const char *text : taps)
                          tap(text);
                  }),
                  QDateTime(day, start.time()));
    const auto turned = ask([&] {
        tap("12 AM"); // and is laid out
        const QQuickItem *hour = find("12 AM");
        const QPoint place = hour->mapToScene(hour->boundingRect().center()).toPoint();
        // Pulls the wheel upwards, which brings later hours. OK follows while it is moving, so the
        // exact hour isn't fixed and the check just asks for one after midnight.
        drag(place, place - QPoint(0, 80));
    });
    EXPECT_GT(turned.time().hour(), 0); // it still rolls
    const auto typed = ask([&] {
        ASSERT_TRUE(sees("12 AM"));
        // Moves on until a wheel has the focus. The first one reached is that of the hours, as the
        // result shows: one step down adds 3600 seconds.
        while (!window->activeFocusItem()->inherits("QQuickTumbler"))
            QTest::keyClick(window, Qt::Key_Tab);
        QTest::keyClick(window, Qt::Key_Down);
    });
    EXPECT_EQ(typed, start.addSecs(3600));
}

TEST_F(CalloutsTest, TheKeyboardsFrameStandsOutFromTheChosenDay) {
    QList<QDateTime> dates;
    open(std::make_unique<SelectDate>(kept(dates), QDateTime(QDate(2024, 2, 14), {})));
    ASSERT_TRUE(sees("14"));
    // Stops after 30 steps at most, so a day that can't be reached fails the next check instead of
    // looping forever.
    for (int i = 0; i < 30 && window->activeFocusItem()->property("text") != "14"; ++i)
        QTest::keyClick(window, Qt::Key_Tab);
    const QQuickItem *day = window->activeFocusItem();
    ASSERT_EQ(day->property("text"), "14");
    QTest::qWait(400); // the callout has faded in
    EXPECT_TRUE(waitFor([&] {
        const QImage picture = window->grabWindow();
        // A point in the middle of the day's top edge, one pixel down, compared with one two
        // pixels lower. They differ in colour when the frame is set off from the fill. Scene
        // coordinates serve as pixels of the picture here, which holds at a device pixel ratio of
        // 1.
        const QPoint frame = day->mapToScene({day->width() / 2, 1}).toPoint();
        return picture.pixel(frame) != picture.pixel(frame + QPoint(0, 2));
    }));
}

TEST_F(CalloutsTest, ANamedTimeFrameIsRememberedAndPickedDatesReachTheirLastDay) {
    QList<ChosenTimeframe> frames;
    // Each callout uses the same saveToFile, so what one of them remembers reaches the next.
    const auto ask = [&](const QString &name = "Today", const QDateTime &start = {},
                         const QDateTime &end = {}) {
        auto callout = std::make_unique<SelectTimeframe>(app->shell, kept(frames));
        callout->saveToFile = "invoiceTimeframe";
        callout->initApp(name, start, end);
        open(std::move(callout));
        ASSERT_TRUE(sees("Time Frame"));
    };
    ask();
    tap("Last Year");
    tap("OK");
    // The start lies after the end on purpose: 9 May, 18:30, and 2 May, 9:00.
    const QDateTime late(QDate(2026, 5, 9), QTime(18, 30)), early(QDate(2026, 5, 2), QTime(9, 0));
    ask("Custom", late, early);
    tap("OK");
    // This Month is asked for, but the remembered Last Year comes back. The custom dates in
    // between haven't replaced the remembered name.
    ask("This Month");
    tap("OK");
    ASSERT_EQ(frames.size(), 3);
    EXPECT_EQ(frames[0].name, "Last Year");
    EXPECT_EQ(frames[0].span().startDate, Timeframe::named("Last Year").startDate);
    // The two dates are kept as they were given. span() puts them in order and widens them to
    // whole days: from the start of 2 May to the start of 10 May, so 9 May is included to its end.
    EXPECT_EQ(frames[1].startDate, late);
    EXPECT_EQ(frames[1].endDate, early);
    EXPECT_EQ(frames[1].span().startDate, QDate(2026, 5, 2).startOfDay());
    EXPECT_EQ(frames[1].span().endDate, QDate(2026, 5, 10).startOfDay());
    EXPECT_EQ(frames[2].name, "Last Year");
    const QDateTime before = frames[2].span().startDate;
    // The product is 31,536,000,000 and too large for a 32-bit int, hence the cast of the first
    // factor.
    device.time += qint64(365) * 24 * 3600 * 1000; // the list is still open then
    // A named frame works out its dates when span() is called, so the same object gives a later
    // year once the clock has moved on.
    EXPECT_EQ(frames[2].span().startDate, before.addYears(1));
}

TEST_F(CalloutsTest, AColourIsTypedOrTappedAndStaysInThePalette) {
    ColorPicker picker(app->shell);
    int changes = 0;
    QObject::connect(&picker, &ColorPicker::change, [&] { ++changes; });
    picker.open();
    ASSERT_TRUE(sees("Select Color"));
    // The text is read as hexadecimal, so "ff" is 255. Text that isn't a number gives 0, as does
    // an empty entry.
    const std::pair<QString, int> cases[] = {{"ff", 255}, {"xyz", 0}, {"", 0}, {"ff0000", 0xff0000}};
    for (const auto &[text, color] : cases) {
        picker.setEntry(text);
        EXPECT_EQ(picker.previewColor(), color) << text.toStdString();
    }
    // Typing changes just the preview; the colour itself waits for choose().
    EXPECT_EQ(picker.currentColor, 0);
    // The cast isn't checked at run time. It relies on picker.open() having put this kind of
    // callout on top.
    static_cast<ColorPickerCallout *>(app->shell.callouts.top())->choose();
    EXPECT_EQ(picker.currentColor, 0xff0000);
    EXPECT_EQ(changes, 1);
    picker.open();
    EXPECT_TRUE(sees("ff0000"));
}

TEST_F(CalloutsTest, AFingerSlidesToTheRightColour) {
    ColorPicker picker(app->shell);
    picker.open();
    ASSERT_TRUE(sees("#"));
    window->grabWindow();
    const QQuickItem *sign = find("#");
    // Found relative to the sign: 40 to the left of it and 50 below its middle, on the black
    // field.
    const QPoint black = sign->mapToScene({-40, sign->height() / 2 + 50}).toPoint();
    // Ends two steps of 44 to the right. The colour under the end of the drag counts, not the
    // black where it began, and choosing it closes the callout.
    drag(black, black + QPoint(2 * 44, 0));
    EXPECT_TRUE(waitFor([&] { return picker.currentColor == 0x66; }));
    EXPECT_TRUE(seesNot("Select Color"));
}

TEST_F(CalloutsTest, AllKeysCanBeReachedOnAPhoneThatLiesOnItsSide) {
    // Set before the callout opens, so it is laid out for a height of 390 from the start.
    window->resize(844, 390);
    QList<double> amounts;
    open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
    for (const char *key : {"7", "0", ".", "5", "Save"})
        tap(key);
    // Comes out as 70.5 just when each tap has reached its key, from the digits and the point to
    // Save.
    EXPECT_EQ(amounts, QList<double>{70.5});
}

TEST_F(CalloutsTest, ACalloutStaysInSightWhenTheDeviceIsTurned) {
    // This point lies below the window once that is 390 high, so a callout that kept to it would
    // go out of sight.
    tap(QPoint(600, 800));
    QList<double> amounts;
    open(std::make_unique<CurrencyStepperCallout>(app->shell, kept(amounts)));
    ASSERT_TRUE(sees("Save"));
    window->resize(844, 390);
    EXPECT_TRUE(sees("Save"));
}

TEST_F(CalloutsTest, AClientIsPickedAsStoredNow) {
    // Writes a row straight into the table. The names go into the SQL as they are, so they mustn't
    // contain an apostrophe.
    const auto client = [&](int id, const char *first, const char *last) {
        stored(
            QString("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserType, UserShownInList) "
                    "VALUES (%1, 'kestrow', '%2', '%3', 'Customer', 1)")
                .arg(id)
                .arg(first, last));
    };
    QList<UserPtr> clients;
    open(std::make_unique<ClientStepperCallout>(app->application, kept(clients)));
    // Opened before any client is stored, to see the text that takes the place of the list.
    EXPECT_TRUE(sees("No clients yet. Create the first one in the section Clients."));
    tap("Cancel");
    client(1, "Ann", "Lee");
    client(2, "Joanne", "Ray");
    client(3, "Zoe", "Lind");
    const auto ask = [&] {
        open(std::make_unique<ClientStepperCallout>(app->application, kept(clients)));
        ASSERT_TRUE(sees("Lind"));
    };
    ask();
    tap("Search Clients");
    type("ann lee"); // the first word counts
    // Joanne Ray stays in the list, as her first name contains "ann"; that she has no "lee"
    // doesn't matter.
    ASSERT_TRUE(seesNot("Lind"));
    // Changes the row while the list is already on the screen. The answer has the new address, so
    // the client is read again after the tap.
    stored("UPDATE tblusers SET UserEmail = 'jo@example.com'");
    tap("Ray");
    ASSERT_TRUE(waitFor([&] { return clients.size() == 1; }));
    EXPECT_EQ(clients[0]->email, "jo@example.com");
    ask();
    // The row in the list now leads to nobody. The tap closes the callout, and no second client is
    // answered.
    stored("DELETE FROM tblusers WHERE UserID = 3");
    tap("Lind");
    ASSERT_TRUE(seesNot("Select Client"));
    EXPECT_EQ(clients.size(), 1);
}

TEST_F(CalloutsTest, TheAppCanBeClosedWithACalloutOpen) {
    QList<QString> notes;
    open(std::make_unique<NotesCallout>(kept(notes)));
    ASSERT_TRUE(sees("Notes"));
    // Called with the notes still open. Afterwards the first screen is there again, and the notes
    // haven't answered.
    start();
    EXPECT_TRUE(sees("Setup Tags"));
    EXPECT_TRUE(notes.isEmpty());
}

// Not a test: takes pictures of the callouts to look at, in KESTROW_PICTURES.
TEST_F(CalloutsTest, DISABLED_Pictures) {
    // GoogleTest skips a name that begins with DISABLED_ unless it is told to run such tests too.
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
    QList<QList<RecordPtr>> records;
    const auto list = [&] {
        auto callout = std::make_unique<ListCallout>("Tags", kept(records));
        const QList<TagPtr> offered =
            tags({"Family", "Newborn", "VIP", "Wedding 2026", "Wedding 2027",
                  "A name of sixty characters, as some studios like to write them"});
        callout->show(offered, {offered[1]});
        return callout;
    };
    QList<ChosenTimeframe> frames;
    const auto oneOf = [&](const QStringList &names) {
        auto callout = std::make_unique<SingleListCallout>("Select Project", kept(records));
        const QList<TagPtr> offered = tags(names);
        // mid() gives the second name as the chosen one. For an empty list it gives an empty list,
        // which is what the picture "none" needs.
        callout->show(offered, offered.mid(1, 1));
        return callout;
    };
    // The second client has a name long enough to show how a row deals with too little room.
    stored("INSERT INTO tblusers (UserID, StudioID, UserFirst, UserLast, UserBusiness, UserType, "
           "UserShownInList) VALUES (1, 'kestrow', 'Ann', 'Lee', 'Lee & Daughters', 'Customer', 1), "
           "(2, 'kestrow', 'Maria del Carmen', 'Fuentes de la Torre y Montenegro', '', 'Customer', 1)");
    const auto frame = [&] {
        auto callout = std::make_unique<SelectTimeframe>(app->shell, kept(frames));
        callout->initApp("Custom", QDateTime::currentDateTime(), QDateTime::currentDateTime());
        return callout;
    };
    QList<QDateTime> dates;
    QList<int> colors;
    QList<UserPtr> clients;
    ColorPicker picker(app->shell);
    // Holds functions rather than callouts, because each callout is given away when it opens and a
    // new one is needed for each size: 11 kinds in 4 sizes make 44 pictures.
    const std::pair<const char *, std::function<std::unique_ptr<Callout>()>> callouts[] = {
        {"notes", note},
        {"number", [&] { return std::make_unique<NumberStepperCallout>(app->shell, kept(numbers)); }},
        {"money", money},
        {"list", list},
        {"one",
         [&] {
             return oneOf({"Album Lee", "Wedding Ray"});
         }},
        {"none", [&] { return oneOf({}); }},
        {"client", [&] { return std::make_unique<ClientStepperCallout>(app->application, kept(clients)); }},
        {"frame", frame},
        {"date", [&] { return std::make_unique<SelectDate>(kept(dates)); }},
        {"color", [&] { return std::make_unique<ColorPickerCallout>(picker, kept(colors)); }},
        {"menu",
         [&] {
             const QStringList items{"Edit Relationship", "Delete Relationship"};
             return std::make_unique<ContextMenu>("Relationship Ann Lee", items, kept(notes));
         }},
    };
    const std::pair<const char *, QSize> sizes[] = {
        {"landscape", {1180, 820}}, {"portrait", {820, 1180}}, {"phone", {390, 844}}, {"turned", {844, 390}}};
    for (const auto &[name, make] : callouts) {
        for (const auto &[way, size] : sizes) {
            window->resize(size);
            tap("Setup Kestrow");
            open(make());
            picture(QString("callout-%1-%2").arg(name, way));
            // Closes the callout, so the next picture doesn't show it underneath.
            app->shell.callouts.top()->back();
        }
    }
}
