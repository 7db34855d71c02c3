#include <gtest/gtest.h>

#include "platform/module.h"
#include "tests/print.h"
#include "tests/wanderer.h"

/// The first case as players get it: from its module.
class FirstCase : public testing::Test {
protected:
    FirstCase() {
        host.library().add(SOURCE "/ui");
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

    std::unique_ptr<Module> module = Module::open(Module::packaged("Qm_1"));
    TestHost host;
    std::unique_ptr<Level> level;
};

static std::string last(const QStringList& deeds) { return deeds.mid(deeds.size() - 30).join('\n').toStdString(); }

TEST_F(FirstCase, IsSolvedByFollowingTheHints) {
    HintFollower player(host, *level);
    EXPECT_TRUE(player.follow()) << last(player.deeds());
    EXPECT_EQ(level->gameMc().label(), "cong");
}

TEST_F(FirstCase, IsSolvedWithTheGuide) {
    HintFollower player(host, *level);
    player.learns = true;
    EXPECT_TRUE(player.follow()) << last(player.deeds());
}

/// Who turns every dial and tile by hand, as the hint box says, has seen all of the case.
TEST_F(FirstCase, EndsAtAHundredPercent) {
    struct Patient : HintFollower {
        using HintFollower::HintFollower;
        bool solvePuzzle() override {
            tapAll(QStringList(8, "n1") + QStringList(8, "n2"));
            tapAll({"a3", "a5", "m2", "a2", "m1", "a2", "m2", "m4"});
            tapAll({"g1", "g2", "g3", "g4", "g5"});
            return true;
        }
    } player(host, *level);
    EXPECT_TRUE(player.follow()) << last(player.deeds());
    EXPECT_EQ(host.points, 100);
}

/// Whatever the player did, and whenever the game died: the hints lead to the end.
TEST_F(FirstCase, CanAlwaysBeSolved) {
    const int runs = qEnvironmentVariableIntValue("RUNS") ? qEnvironmentVariableIntValue("RUNS") : 100;
    const int first = qEnvironmentVariableIntValue("SEED");
    for (int seed = first; seed < first + runs; ++seed) {
        host.completed = false;
        host.storeData1(Object());
        open();
        QRandomGenerator random{quint32(seed)};
        QStringList deeds;
        for (int lives = random.bounded(1, 5); lives > 0; --lives) {
            Wanderer wanderer(host, *level, random.generate());
            wanderer.wander(random.bounded(80));
            deeds << wanderer.deeds() << "killed";
            if (!host.completed) killAndContinue();
        }
        HintFollower player(host, *level);
        ASSERT_TRUE(player.follow()) << "seed " << seed << '\n' << last(deeds) << "\n--\n" << last(player.deeds());
    }
}
