/*
 * Checks writing and parsing XML, mostly by sending text through both. A parsed document gives
 * either a root or an error, and the tests look at both sides of that rule.
 */
#include "platform/xml/Xml.h"

#include <gtest/gtest.h>

TEST(XmlTest, TextSurvivesTheRoadThroughADocument) {
    // XML parsers read a bare carriage return as a line feed, so these texts survive only if it is
    // written as a character reference.
    const char *texts[] = {"<b> & \"quotes\" 'n' ]]>", "line\r\nbreak\rand\ttab", "  ", "Zoë 🙂", ""};
    for (const char *text : texts) {
        XmlDocument document;
        xml::add(document.addRoot("note"), "text", QString::fromUtf8(text));
        const XmlDocument read = XmlDocument::parse(xml::markup(document.root()));
        EXPECT_EQ(xml::text(read.root().child("text")).toStdString(), text);
    }
}

TEST(XmlTest, CharactersThatNoDocumentCanCarryAreLeftOut) {
    XmlDocument document;
    // The c stands in a literal of its own; directly after \x01 it would be read as one more hex
    // digit.
    xml::add(document.addRoot("note"), "text",
             QStringLiteral("a\vb\x01") + QChar(0xFFFE) + QStringLiteral("c"));
    EXPECT_EQ(xml::markup(document.root()).toStdString(), "<note><text>abc</text></note>");
}

TEST(XmlTest, ABrokenDocumentHasNoRootButAReason) {
    for (const char *broken : {"", "<a><b>text</b>", "<a", "<a>&#0;</b>", "text", "<a/><a/>", "<a>Zo\xEB</a>",
                               "<!DOCTYPE a [<!ENTITY b 'c'>]><a>&b;</a>"}) {
        const XmlDocument document = XmlDocument::parse(QByteArray(broken));
        EXPECT_FALSE(document.root()) << broken;
        EXPECT_FALSE(document.error().isEmpty()) << broken;
    }
}

TEST(XmlTest, ADeclaredEncodingCountsForBytesOnly) {
    // In a QString the characters are already decoded, so the declared encoding must be ignored
    // there; as Latin-1 bytes, ë is the single byte 0xEB and needs it.
    const QString text = QStringLiteral("<?xml version='1.0' encoding='ISO-8859-1'?><a>Zoë</a>");
    EXPECT_EQ(xml::text(XmlDocument::parse(text.toLatin1()).root()), QStringLiteral("Zoë"));
    EXPECT_EQ(xml::text(XmlDocument::parse(text).root()), QStringLiteral("Zoë"));
}

TEST(XmlTest, TextInPiecesIsJoined) {
    const XmlDocument document = XmlDocument::parse(QByteArray("<a>one<!-- no --> <![CDATA[<two>]]></a>"));
    EXPECT_EQ(xml::text(document.root()).toStdString(), "one <two>");
}

TEST(XmlTest, NestingHasALimitThatNoRecordReaches) {
    const auto parsed = [](int levels) {
        const QByteArray deep = QByteArray("<a>").repeated(levels) + QByteArray("</a>").repeated(levels);
        // The 1000 siblings show that depth is counted, not elements: a count that didn't fall at
        // each closing tag would refuse the 400 levels too.
        const QByteArray wide = QByteArray("<b c='1'>text</b>").repeated(1000);
        return XmlDocument::parse("<all>" + wide + deep + wide + "</all>");
    };
    EXPECT_TRUE(parsed(400).root());
    EXPECT_FALSE(parsed(600).root());
    EXPECT_EQ(parsed(1'000'000).error(), "The document's elements are nested too deeply");
}
