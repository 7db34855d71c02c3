#include <gtest/gtest.h>

#include "platform/module.h"
#include "tests/casenames.h"
#include "tests/play/player.h"
#include "tests/print.h"
#include "tests/testhost.h"
#include "tests/wanderer.h"

/// The first case as players get it: from its module.
class FirstCase : public testing::Test {
protected:
    FirstCase() {
        host.library().add(":/ui");
        host.library().add(":/level1");
        open();
    }
    ~FirstCase() override { EXPECT_EQ(MissingNames::take(), QStringList()); }

    void open() {
        level.reset(module->call<Level*>("createLevel"));
        level->getAccess(host, 1);
        level->begin();
    }
    void killAndContinue() {
        host.kill();
        open();
    }

    std::unique_ptr<Module> interface = Module::open(Module::packaged("VornelUI"));
    std::unique_ptr<Module> module = Module::open(Module::packaged("Qm_1"));
    TestHost host;
    std::unique_ptr<Level> level;
    Player player{host.clock, host.canvas()};
};

TEST_F(FirstCase, NamesNothingThatIsNotThere) {
    CaseNames(static_cast<CaseLevel&>(*level).table(), host.library())
        .lookUp();  // the fixture looks at the result
}

TEST_F(FirstCase, IsSolvedByFollowingTheHints) try {
    host.audible = true;
    player.follow();
    EXPECT_EQ(level->gameMc().label(), "cong");
    EXPECT_EQ(host.points, 100 - 2 * 4) << "two puzzles were skipped";
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

TEST_F(FirstCase, IsSolvedWithTheGuide) try {
    player.learns = true;
    player.follow();
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

/// Whatever the player did, and whenever the game died: the hints lead to the end. In parts, which run side
/// by side.
class AnyWayThroughTheFirstCase : public FirstCase, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(Part, AnyWayThroughTheFirstCase, testing::Range(0, 5));

TEST_P(AnyWayThroughTheFirstCase, LeadsToTheEnd) {
    const int wished = qEnvironmentVariableIntValue("RUNS"), runs = wished ? wished : 40;
    for (int seed = GetParam() * runs; seed < (GetParam() + 1) * runs; ++seed) try {
            host.completed = false;
            host.storeData1(Object());
            open();
            QRandomGenerator random{quint32(seed)};
            for (int lives = random.bounded(1, 5); lives > 0 && !host.completed; --lives) {
                Wanderer(player, host.canvas(), random.generate()).wander(random.bounded(80));
                if (!host.completed) killAndContinue();
            }
            player.follow();
        } catch (const Refusal& refusal) {
            FAIL() << "seed " << seed << ": " << refusal.reason.toStdString();
        }
}

/// Before the lock, with the tool box in the bag.
class PuzzlesOfTheFirstCase : public FirstCase {
protected:
    PuzzlesOfTheFirstCase() {
        Object record{{"saved", "saved"}, {"labelname", "main1"}, {"toturial1", 1}, {"toturial2", 1},
                      {"puzzle17", 4},    {"puzzle16", 1},        {"panel1", 1},    {"panel3", 1},
                      {"ipuzzle6", 1},    {"puzzle8", 2},         {"ipuzzle4", 1},  {"puzzle10a", 1}};
        record.list("invFrameHint").append(14);
        host.storeData1(record);
        open();
        player.settle();
    }
    void tap(const QString& parts) {
        for (const QString& part : parts.split(' ')) {
            player.tap(part);
            player.settle();
        }
    }
    int remembered(const QString& variable) { return level->record()[variable].toInt(); }
};

TEST_F(PuzzlesOfTheFirstCase, CanBeSolvedByHand) try {
    tap("mov8 n1 n1 n1 n1 n1 n1 n1 n1 n2 n2 n2 n2 n2 n2 n2 n2 main2");
    EXPECT_EQ(remembered("puzzle8"), 3);

    tap("item:14 puzz40.a3 puzz40.a5 puzz40.m2 puzz40.a2 puzz40.m1 puzz40.a2 puzz40.m2 puzz40.m4");
    EXPECT_EQ(remembered("ipuzzle4"), 2);
    tap("panell.mc g4 g1 g5 g2 g3");
    EXPECT_EQ(remembered("puzzle6a"), 1);
    tap("closeBtn item:14");
    EXPECT_FALSE(player.sees("g1")) << "the tools are still in their places";
    tap("obj18 closeBtn");
    EXPECT_TRUE(player.sees("item:18"));

    tap("zoom51 a5 a6 a4 a5 a3 a4 a1 a2 a2 a3 a10 a2 a2 a1 a11 a10 a10 a2 a5 a11 a6 a5 a7 a6 a8 a7 a9 a8 a1 "
        "a9 a2 a1");
    tap("a11 a10 a10 a2");
    EXPECT_EQ(remembered("puzzle51"), 1);
    EXPECT_TRUE(player.sees("n16"));
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}

TEST_F(PuzzlesOfTheFirstCase, CountOnceWhenSkippedDuringTheLastMove) try {
    tap("item:14 puzz40.a3 puzz40.a5 puzz40.m2 puzz40.a2 puzz40.m1 puzz40.a2 puzz40.m2");
    player.tap("skipbutton");
    player.tap("puzz40.m4");
    player.settle();
    EXPECT_EQ(remembered("ipuzzle4"), 2);
} catch (const Refusal& refusal) {
    FAIL() << refusal.reason.toStdString();
}
