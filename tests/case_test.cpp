#include <gtest/gtest.h>

#include "tests/casenames.h"
#include "tests/hintfollower.h"
#include "tests/print.h"
#include "tests/smallcase/case.h"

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
    HintFollower player{host, level};
};

TEST_F(SmallCase, NamesNothingThatIsNotThere) { CaseNames(level.table(), host.library()).lookUp(); }

TEST_F(SmallCase, IsSolvedByFollowingTheHints) {
    EXPECT_EQ(level.gameMc().label(), "inst");
    EXPECT_TRUE(player.follow()) << qPrintable(player.deeds().mid(player.deeds().size() - 40).join('\n'));
    EXPECT_EQ(level.gameMc().label(), "cong");
}
