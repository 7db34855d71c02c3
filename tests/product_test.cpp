#include <gtest/gtest.h>

#include "tests/game.h"
#include "tests/maker.h"
#include "tests/print.h"

namespace {

/// A maker who announces new versions.
class Product : public testing::Test {
protected:
    void startVersion(Game& game, const QString& version) {
        build.version = version;
        game.goToTitle();
        game.update(build);
        game.wait(8000);
        waitUntil([&] { return !game.machine().network.busy(); });
        ASSERT_EQ(game.screen(), "Title");
    }

    MakersServer maker;
    Build build = maker.build();
};

}  // namespace

TEST_F(Product, OffersOnlyANewerVersion) {
    const struct {
        const char *running, *newest, *offer;
        bool offered;
    } cases[]{{"4", "5", "YES", true}, {"9", "10", "YES", true}, {"4", "5", "NO", false},
        {"6", "5", "YES", false}, {"4", "1.2.3", "YES", false}, {"4", "", "YES", false}};
    for (const auto& each : cases) {
        maker.announce(each.newest, each.offer);
        Game game;
        startVersion(game, each.running);
        EXPECT_EQ(game.sees("updatePanel"), each.offered) << each.running << " against " << each.newest;
        EXPECT_EQ(game.configuration()[saved::IsUpdateClicked], each.offered);
    }
}

TEST_F(Product, OffersNoUpdateWithoutAStorePage) {
    maker.announce("5");
    build.storePage.clear();
    Game game;
    startVersion(game, "4");
    EXPECT_FALSE(game.sees("updatePanel"));
}

TEST_F(Product, RewardsTheUpdateOnce) {
    maker.announce("5");
    Game game;
    startVersion(game, "4");
    game.tap("goStoreBtn");
    EXPECT_EQ(game.phone().opened, QUrl("https://store.example/game"));
    game.tap("updatePanel.closeBtn");

    game.update({});  // the promised reward outlasts a start without a network
    startVersion(game, "5");
    const double before = game.configuration()[saved::TotalHintCount];
    game.tap("claim");
    EXPECT_EQ(game.configuration()[saved::TotalHintCount], before + 10);
    startVersion(game, "5");
    EXPECT_FALSE(game.sees("rewardPanel"));
}

TEST(Link, OpensOnlyWhenThePlayerAgrees) {
    Build build;
    build.makerPage = "https://store.example/maker";
    Game game(build);
    game.goToTitle();
    game.tap("promotion");
    game.tap("no");
    EXPECT_TRUE(game.phone().opened.isEmpty() && !game.sees("askpanel"));
    game.tap("promotion");
    game.tap("yes");
    EXPECT_EQ(game.phone().opened, QUrl(build.makerPage));
}
