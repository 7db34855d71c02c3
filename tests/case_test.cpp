#include <gtest/gtest.h>

#include "tests/casenames.h"
#include "tests/play/player.h"
#include "tests/print.h"
#include "tests/smallcase/case.h"
#include "tests/testhost.h"

/// The small case, from its instructions on.
class SmallCase : public testing::Test {
protected:
    SmallCase() {
        host.library().add(SOURCE "/ui");
        host.library().add(SOURCE "/tests/smallcase");
        level.getAccess(host, 2);
        level.begin();
    }
    /// Goes on with what was saved.
    void open(const Object& record) {
        host.storeData1(record);
        level.getAccess(host, 2);
        level.begin();
        player.wait(500);
    }
    int remembered(const char* variable) { return level.record()[variable].toInt(); }

    ~SmallCase() override { EXPECT_EQ(MissingNames::take(), QStringList()); }

    TestHost host;
    CaseLevel level{cake::theCake()};
    Player player{host.clock, host.canvas()};
};

TEST_F(SmallCase, NamesNothingThatIsNotThere) { CaseNames(level.table(), host.library()).lookUp(); }

TEST_F(SmallCase, IsSolvedByFollowingTheHints) try {
    player.follow();
    EXPECT_EQ(level.gameMc().label(), "cong");
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

TEST_F(SmallCase, TicksAllThatWasReachedWhenThePlayerLeft) {
    open({{"saved", "saved"},
          {"labelname", "main1"},
          {"greeted", 1},
          {"task1", 1},
          {"tasvar1", 1},
          {"tasvar2", 1}});
    player.settle();
    EXPECT_EQ(remembered("tasvar1"), 2);
    EXPECT_EQ(remembered("tasvar2"), 2);
}

TEST_F(SmallCase, GoesOnWithATalkThatWasLeftUnread) {
    open({{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}, {"corner", 2}});
    player.settle();
    EXPECT_TRUE(player.sees("closetextbtn"));
}

TEST_F(SmallCase, LetsOneThingFlyAtATime) try {
    open({{"saved", "saved"}, {"labelname", "main1"}, {"greeted", 1}, {"task1", 1}, {"drawer", 1}});
    player.tap("mov1");
    player.settle();
    player.tap("obj1");
    EXPECT_THROW(player.tap("obj2"), Refusal);
    player.settle();
    EXPECT_EQ(remembered("lamp"), 1);
    player.tap("obj2");
    player.settle();
    EXPECT_TRUE(player.sees("item:1") && player.sees("item:2"));
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

TEST_F(SmallCase, GivesBackAThingThatIsNeededAgain) try {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}};
    record.list("invFrameHint").append(1);
    open(record);
    player.tap("mov3");
    player.settle();
    player.dragItem(1, "mc3a");
    EXPECT_FALSE(player.sees("item:1")) << "it is in use";
    player.settle();
    EXPECT_TRUE(player.sees("item:1"));
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}
