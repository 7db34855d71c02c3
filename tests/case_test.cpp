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
