#include <gtest/gtest.h>

#include "platform/module.h"
#include "tests/casenames.h"
#include "tests/play/player.h"
#include "tests/print.h"
#include "tests/smallcase/case.h"
#include "tests/testhost.h"
#include "tests/wanderer.h"

/// The small case, from its instructions on.
class SmallCase : public testing::Test {
protected:
    SmallCase() {
        host.library().add(interface->folder());
        host.library().add(module->folder());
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

    std::unique_ptr<Module> interface = Module::open(Module::packaged("VornelUI"));
    std::unique_ptr<Module> module = Module::open(Module::packaged("Qm_9"));  ///< its pictures and sounds
    TestHost host;
    CaseLevel level{cake::theCake()};
    Player player{host.clock, host.canvas()};
};

TEST_F(SmallCase, NamesNothingThatIsNotThere) { CaseNames(level.table(), host.library()).lookUp(); }

TEST_F(SmallCase, IsSolvedByFollowingTheHints) try {
    player.follow();
    EXPECT_EQ(level.gameMc().label(), "cong");
    EXPECT_EQ(host.points, 9 * 10) << "all deeds but lighting the corner";
    EXPECT_TRUE(host.rewarded);
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

/// Whatever the player did, and whenever the game died: the hints lead to the end.
TEST_F(SmallCase, CanAlwaysBeSolved) {
    for (quint32 seed = 0; seed < 100; ++seed) try {
            open(Object());
            for (int lives = 1 + int(seed % 4); lives > 0 && !host.completed; --lives) {
                Wanderer(player, host.canvas(), seed * 10 + quint32(lives)).wander(30);
                host.kill();
                if (!host.completed) open(host.record(2));
            }
            player.follow();
            host.completed = false;
        } catch (const Refusal& refusal) {
            FAIL() << "seed " << seed << ": " << refusal.reason.toStdString();
        }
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
    open({{"saved", "saved"},
          {"labelname", "main2"},
          {"greeted", 1},
          {"task1", 1},
          {"lit", 1},
          {"proven", 1}});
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

/// Something has begun to move, or the phone asks a question, while a finger drags.
TEST_F(SmallCase, AThingReturnsWhereverTheFingerLetsItGo) {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}};
    record.list("invFrameHint").append(1);
    open(record);
    const QPointF home = player.see("item:1").boxOnCanvas().center(), away(600, 400);
    host.canvas().press(home);
    host.canvas().moveTo(away);
    EXPECT_NE(player.see("item:1").boxOnCanvas().center(), home);
    const InputLock lock = level.gameMc().lockInput();
    host.canvas().release(away);
    EXPECT_EQ(player.see("item:1").boxOnCanvas().center(), home);
}

/// The crumbs are looked at first; then they and the lamp go to the cupboard, in any order.
TEST_F(SmallCase, CollectsThingsInAnyOrder) {
    for (const std::vector<int>& order : {std::vector{1, 3}, {3, 1}}) try {
            Object record{
                {"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}, {"corner", 2}};
            for (const int item : order) record.list("invFrameHint").append(item);
            open(record);
            player.tap("item:3");
            player.settle();
            player.tap("panell.mc");
            player.settle();
            for (const int item : order) {
                EXPECT_TRUE(player.sees(QString("item:%1").arg(item)));
                player.dragItem(item, "mc4a");
                player.settle();
            }
            EXPECT_TRUE(player.sees("mc4a.lamp") && player.sees("mc4a.crumbs"));
            EXPECT_TRUE(player.sees("stxt")) << "the cook sees them";
        } catch (const Refusal& refusal) {
            FAIL() << refusal.reason.toStdString();
        }
}

TEST_F(SmallCase, ALockedSpotSaysWhatIsMissing) {
    for (const auto& [key, answer] : {std::pair{false, "Where does he keep the key?"}, {true, "Locked."}}) {
        Object record{{"saved", "saved"}, {"labelname", "main1"}, {"greeted", 1}, {"task1", 1}};
        if (key) record.list("invFrameHint").append(cake::Key.id);
        open(record);
        player.tap("mc2a");
        player.wait(600);
        EXPECT_EQ(player.see("Mtxt.txt").text(), answer);
        player.wait(3500);  // the strip is on its way out
        player.tap("mc2a");
        player.wait(1500);
        EXPECT_TRUE(player.sees("Mtxt")) << "asked again, it answers again";
    }
}

/// The way back and the cupboard; the corner only while there is light in it.
TEST_F(SmallCase, TheSearchButtonMarksWhatThereIsToDo) {
    for (const auto& [corner, marks] : {std::pair{0, 2}, {1, 3}, {2, 2}}) {
        open({{"saved", "saved"}, {"labelname", "main2"}, {"greeted", 1}, {"task1", 1}, {"corner", corner}});
        player.tap("s_hint");
        EXPECT_EQ(player.see("BGHintpath_mc").children().size(), size_t(marks)) << corner;
    }
}
