/*
 * Checks a stack of views through one shared log. Each NotingView appends its name when it reads
 * and when it is uncovered, along with the record handed back to it, so a single comparison at the
 * end covers the order of all the steps. The log outlives a test and has to be cleared first.
 */
#include "ui/navigation/ViewNavigator.h"
#include "records/addressbook/Tag.h"

#include <gtest/gtest.h>

namespace {

QStringList log_;

class NotingView : public View {
public:
    explicit NotingView(const QString &name)
        : m_name(name) {}
    QString qml() const override { return {}; }
    QString title() const override { return m_name; }

protected:
    void read() override { log_.append(m_name + " reads"); }
    void uncovered(const RecordPtr &handedBack) override {
        log_.append(m_name + " gets " + (handedBack ? handedBack->listName() : "nothing"));
    }

private:
    const QString m_name;
};

} // namespace

TEST(ViewNavigatorTest, AViewGoesFromWhereverItStandsAndNothingElseDoes) {
    log_.clear();
    ViewNavigator stack;
    std::vector<View *> views;
    for (const char *name : {"a", "b", "c"}) {
        stack.push(std::make_unique<NotingView>(name));
        views.push_back(stack.top());
    }
    const auto tag = std::make_shared<Tag>();
    tag->name = "tag";
    // b goes from the middle: c stays on top and a stays covered, so the tag reaches nobody.
    stack.pop(views[1], tag);
    EXPECT_EQ(stack.top(), views[2]);
    views[2]->back();
    EXPECT_EQ(stack.top(), views[0]);
    stack.push(std::make_unique<NotingView>("d"));
    stack.pop(stack.top(), tag);
    stack.replace(views[0], std::make_unique<NotingView>("e"));
    EXPECT_EQ(log_, QStringList({"a reads", "b reads", "c reads", "a gets nothing", "d reads", "a gets tag",
                                 "e reads"}));
    EXPECT_EQ(stack.depth(), 1);
}
