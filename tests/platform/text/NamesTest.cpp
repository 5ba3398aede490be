/*
 * Checks how names get their index letter and how they are sorted, searched for and matched
 * against patterns. The tables pair each input with its expected result and print the input on
 * failure. The first test also changes the process-wide default locale, which the others leave
 * alone.
 */
#include "platform/text/Names.h"

#include <QLocale>
#include <QScopeGuard>

#include <gtest/gtest.h>

#include <thread>

TEST(Names, StandUnderTheLetterWhereTheLanguageFilesThem) {
    // The language decides: Ä files under A in German but has its own heading in Swedish, and
    // Czech takes Ch as one letter.
    const std::tuple<QLocale::Language, QString, QString> cases[] = {
        {QLocale::English, "École", "E"},   {QLocale::English, " zoe", "Z"},
        {QLocale::English, "🎂 Cake", "🎂"},  {QLocale::English, "", ""},
        {QLocale::German, "Ähre", "A"},     {QLocale::Swedish, "Ängby", "Ä"},
        {QLocale::Czech, "Chalupa", "CH"},  {QLocale::English, "Ωmega", "Ω"},
        {QLocale::Turkish, "ibrahim", "İ"}, {QLocale::English, "ışık", "ı"},
    };
    // Without this, later tests in the process would run under the last case's language.
    const auto restore = qScopeGuard([] { QLocale::setDefault(QLocale::system()); });
    for (const auto &[language, name, letter] : cases) {
        QLocale::setDefault(language);
        QString found;
        std::thread([&] { found = names::initial(name); }).join(); // a thread keeps its language
        EXPECT_EQ(found, letter) << name.toStdString();
    }
}

TEST(Names, AreSortedWithoutRegardToCaseAndBlanksInFront) {
    EXPECT_EQ(names::compare(u"smith", u" Smith"), 0);
    EXPECT_LT(names::compare(u"Édouard", u"Emil"), 0);
    EXPECT_LT(names::compare(u"Emil", u"Zoe"), 0);
    EXPECT_TRUE(names::standsUnder("E", "École"));
    EXPECT_FALSE(names::standsUnder("E", "Fabre"));
    EXPECT_FALSE(names::standsUnder("", "Fabre"));
}

TEST(Names, AreFoundAsPeopleTypeThem) {
    const std::pair<QString, QString> cases[] = {
        {"Müller", "muller"},       {"Nguyễn", "NGUYEN"},
        {"O’Connor", "o'connor"},   {"O'Connor", "o’connor"},
        {"İlker", "ilker"},         {"Yıldız", "YILDIZ"},
        {"ILGAZ", "ılgaz"},         {"Søren Weiß", "soren weiss"},
        {"Łukasz", "lukasz"},       {"Ёлкин", "елкин"},
        {"أحمد", "احمد"},           {"Bob", "bob"},
        {"Mu\u0308ller", "Müller"},
    };
    for (const auto &[name, typed] : cases)
        EXPECT_EQ(names::folded(name), names::folded(typed)) << name.toStdString();
    // A folding that made all names equal would pass the whole table above.
    EXPECT_NE(names::folded("Bob"), names::folded("Rob"));
}

TEST(Names, PatternsStandForAnyTextOrAnyCharacter) {
    // In "aaab" the try from the first a fails at the third, so matching has to start again from
    // the second. "axbx" fails because a pattern must cover the text to its end.
    const std::tuple<QString, QString, bool> cases[] = {
        {"%", "", true},
        {"", "a", false},
        {"%ann%", "joanne", true},
        {"%ann%", "jonas", false},
        {"%a_a%", "banana", true},
        {"%aab%", "aaab", true},
        {"a%b%c", "axxbxbc", true},
        {"a%b", "axbx", false},
    };
    for (const auto &[pattern, text, expected] : cases)
        EXPECT_EQ(names::matches(pattern, text), expected)
            << pattern.toStdString() << ' ' << text.toStdString();
}
