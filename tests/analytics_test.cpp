#include "services/analytics.h"

#include "tests/game.h"
#include "tests/maker.h"
#include "tests/print.h"

/// The requests that reach the maker's server while a player opens the game, changes the language and solves
/// the first case.
static QStringList heardWhilePlaying(bool withAddress) {
    Server maker;
    maker.answers["/events"] = Server::answer("");
    Build build;
    if (withAddress) build.analyticsServer = maker.address("/events");
    Game game(build);
    game.goToTitle();
    game.openLevel(1);
    game.tap("nxtbtn");
    game.wait(1000);
    game.level()->gameMc().goTo("main1");
    game.wait(1000);
    game.tap("Menu");
    game.wait(1000);
    game.tap("gLang_btn");
    game.tap("l13");
    game.tap("Titlecontinue");
    game.level()->gameMc().goTo("cong");
    EXPECT_EQ(game.machine().network.busy(), withAddress);
    waitUntil([&] { return !game.machine().network.busy(); });

    QStringList heard;
    for (const Visit& visit : maker.visits) heard << QString(visit.method + ' ' + visit.body);
    return heard;
}

TEST(Analytics, SendsEventsInOrderAndNoneWithoutAnAddress) {
    EXPECT_EQ(heardWhilePlaying(true),
        QStringList({
            R"(POST {"event":"APP_OPEN","parameters":{"value":"Player Entry"}})",
            R"(POST {"event":"LEVEL_START","parameters":{"level":"1","type":"LEVEL_STARTED"}})",
            R"(POST {"event":"LANGUAGE","parameters":{"item":"danish","type":"LANGUAGE SELECTED"}})",
            R"(POST {"event":"COINS_SPENT","parameters":{"item":"0_in_L1"}})",
            R"(POST {"event":"LEVEL_END","parameters":{"level":"1","type":"LEVEL_ENDED"}})",
        }));
    EXPECT_EQ(heardWhilePlaying(false), QStringList());
}

/// Where the maker's server hears that a video for coins was watched.
TEST(Analytics, CountsVideosForTheHelpThatThePlayerWanted) {
    Server maker;
    maker.answers["/events"] = Server::answer("");
    Build build;
    build.analyticsServer = maker.address("/events");
    Game game(build);
    game.setVideos(TestAdverts::Next::left);
    game.startWith({{saved::TotalHintCount.key, 3}});
    game.toTitle();
    const auto watch = [&game](const char* button) {
        game.agree(button);
        game.player().settle();
    };
    game.tap("mcearn");
    watch("mcWatchVideo");
    game.tap("earncoin_mc.btnClose");
    game.toLevel(1);
    game.player().follow(0);
    game.tap("store");
    watch("mcWatchVideo");
    game.tap("earncoin_mc.btnClose");
    game.tap("hint_btn");
    watch("btnConfirm1");
    game.agree();
    watch("mcWatchVideo");

    QStringList places;
    for (const Visit& visit : maker.visits)
        if (visit.body.contains("REWARDED_AD_OPEN")) places << visit.body.split('"')[9];
    EXPECT_EQ(places, QStringList({"NoCoin_Shop", "NoCoinPop_Hint", "NoCoinPop_Hint"}));
}
