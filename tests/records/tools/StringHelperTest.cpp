/*
 * Checks trimming, replacing and the escaping of HTML entities, the last also as a round trip.
 */
#include "records/tools/StringHelper.h"

#include <gtest/gtest.h>

TEST(StringHelperTest, TrimsOneCharacter) {
    const StringHelper helper;
    EXPECT_EQ(helper.trim("xxabxcxx", "x"), "abxc");
    EXPECT_EQ(helper.trim("xxabcxx", "xy"), "abc");
    EXPECT_EQ(helper.trimFront("aaa", "a"), "");
    EXPECT_EQ(helper.trimBack("abcc", "c"), "ab");
    EXPECT_EQ(helper.trim("abc", ""), "abc");
    EXPECT_EQ(helper.trim("", "a"), "");
}

TEST(StringHelperTest, ReplacesEveryOccurrence) {
    const StringHelper helper;
    EXPECT_EQ(helper.replace("a.b.c", ".", ""), "abc");
    // Matches are taken from the left without overlap: two pairs are replaced and the fifth letter
    // stays.
    EXPECT_EQ(helper.replace("aaaaa", "aa", "b"), "bba");
    EXPECT_EQ(helper.replace("abc", "", "-"), "a-b-c");
    EXPECT_EQ(helper.replace("", "", "-"), "");
}

TEST(StringHelperTest, EntitiesComeBackAsTheyWere) {
    const StringHelper helper;
    const QString text = "<a href=\"x\">Tom & Jerry's &lt; &amp;amp;</a>";
    EXPECT_EQ(helper.toHtmlEntities("\"&lt;'>"), "&quot;&amp;lt;&apos;&gt;");
    EXPECT_EQ(helper.fromHtmlEntities(helper.toHtmlEntities(text)), text);
    // Just one layer may be undone. Were the ampersand decoded before the others, the result would
    // turn into a bare angle bracket.
    EXPECT_EQ(helper.fromHtmlEntities("&amp;lt;"), "&lt;");
}
