/*
 * Checks the behaviour that records share, with Tag as the example: the XML form and its reading,
 * filling from a database row, the text form and the short XML form. Whole records are compared
 * through their saved JSON, which covers many fields in one check.
 */
#include "records/RecordTable.h"
#include "records/addressbook/Tag.h"
#include "testing/Database.h"

#include <QJsonObject>

#include <gtest/gtest.h>

namespace {

// The name and description hold markup characters, quotes and a non-ASCII letter, so a missing
// escape would show.
Tag newborn() {
    Tag tag;
    tag.tagID = 31;
    tag.localID = -4;
    tag.name = "Newborn <& first> weeks";
    tag.description = "Zoë's \"list\"";
    tag.localModifiedOn = 1372930205000;
    tag.modifiedOn = 1372930204999;
    tag.modifiedBy = "ann";
    return tag;
}

} // namespace

TEST(RecordTest, XMLHasTheElementsInTheirOrder) {
    Tag tag;
    tag.name = "Family";
    tag.modifiedOn = 1372930205000;
    EXPECT_EQ(
        xml::markup(tag.toXML().root()).toStdString(),
        "<Tag id=\"0\"><syncID/><localID>0</localID><localModifiedBy/><localModifiedOn>0</localModifiedOn>"
        "<localDeletedOn>0</localDeletedOn><lastSentSynch>0</lastSentSynch>"
        "<lastReceivedSynch>0</lastReceivedSynch><syncedWithServer>1</syncedWithServer><tagID>0</tagID>"
        "<tagType>0</tagType><name>Family</name><description/><modifiedBy/>"
        "<modifiedOn>1372930205000</modifiedOn><deletedOn>0</deletedOn></Tag>");
}

TEST(RecordTest, XMLBringsTheRecordBack) {
    const Tag tag = newborn();
    Tag read;
    read.readXMLData(tag.toXML().root());
    EXPECT_EQ(read.toSaved(), tag.toSaved());
}

TEST(RecordTest, AnAbsentElementBlanksItsFieldWhateverTheOrder) {
    Tag tag = newborn();
    // The first of two equal elements wins, so name is "A"; unknown elements are passed over. The
    // parsed document is a temporary that lives until the end of this statement, long enough for
    // its root to be read.
    tag.readXMLData(
        XmlDocument::parse(QByteArray("<Tag><name>A</name><extra/><tagID>7</tagID><name>B</name></Tag>"))
            .root());
    EXPECT_EQ(tag.name, "A");
    EXPECT_EQ(tag.tagID, 7);
    EXPECT_EQ(tag.description, "");
    EXPECT_EQ(tag.syncedWithServer, 0);
    const QJsonObject before = tag.toSaved();
    // No element at all leaves the record untouched, unlike an element without children, which
    // blanks the fields.
    tag.readXMLData({});
    EXPECT_EQ(tag.toSaved(), before);
}

TEST(RecordTest, ARowFillsTheRecordAndTellsWhetherTheDeviceIsAhead) {
    Database database;
    // Tag -2 was changed locally at 6, after 5, so it counts as not synced; equal times, as for
    // tag 3, count as synced. The NULL name becomes an empty string.
    database.run("INSERT INTO tbltags (TagID, TagName, TagLocalLastModifiedOn, TagLastModifiedOn) "
                 "VALUES (-2, 'Local', 6, 5), (3, NULL, 5, 5)");
    const SqlAnswer answer = database.run("SELECT * FROM tbltags ORDER BY TagID");
    const QList<TagPtr> tags = recordsOf<Tag>(answer.rows.get());
    ASSERT_EQ(tags.size(), 2);
    EXPECT_EQ(tags[0]->name, "Local");
    EXPECT_EQ(tags[0]->getID(), -2);
    EXPECT_EQ(tags[0]->syncedWithServer, 0);
    EXPECT_EQ(tags[1]->name, "");
    EXPECT_EQ(tags[1]->syncedWithServer, 1);
}

TEST(RecordTest, TheTextFormListsItsFields) {
    EXPECT_EQ(
        newborn().toString().toStdString(),
        "Tag[tagID=31, tagType=0, name=Newborn <& first> weeks, description=Zoë's \"list\", modifiedBy=ann, "
        "modifiedOn=1372930204999, errorCode=0]");
}

TEST(RecordTest, FewFieldsAreWrittenUnderTheRecordsName) {
    XmlDocument document;
    const XmlElement parent = document.addRoot("all");
    newborn().writeXMLData(parent);
    EXPECT_EQ(xml::text(parent.child("Tag_31").child("tagID")), "31");
    // The record does have a modifiedBy, "ann", so its absence here comes from the short form and
    // not from an empty value.
    EXPECT_FALSE(parent.child("Tag_31").child("modifiedBy"));
}
