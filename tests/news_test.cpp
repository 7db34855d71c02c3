#include <gtest/gtest.h>

#include <QBuffer>

#include "tests/game.h"
#include "tests/maker.h"
#include "tests/print.h"

namespace {

QByteArray png(int width, int height) {
    QImage image(width, height, QImage::Format_RGB32);
    image.fill(Qt::magenta);
    QBuffer file;
    image.save(&file, "PNG");
    return file.data();
}

/// A maker who announces another game, and a player who isn't new.
class Announcements : public testing::Test {
protected:
    Announcements() {
        build.promotionServer = maker.address("/");
        build.facebookPage = "https://friends.example/maker";
        announce("1");
        show(png(640, 360));
        tellProduct("1", "YES");
    }

    void announce(const QByteArray& id, const QByteArray& link = "https://store.example/other",
        const QByteArray& launch = "YES", const QByteArray& promoId = "air.other") {
        maker.answers["/externaloffers/multipleoffers/newGamePromotion.xml"] = Server::answer(
            "<list><NewGameLaunch id='" + launch + "'/><NewGamelink id='" + link + "'/><ChangeId id='" + id +
            "'/><NewGameName id='other'/><PromoID id='" + promoId + "'/></list>");
    }
    void show(const QByteArray& picture) {
        maker.answers["/externaloffers/multipleoffers/newGamePromotion.png"] = Server::answer(picture);
    }
    void tellProduct(const QByteArray& version, const QByteArray& available) {
        maker.answers["/quill_marsh/android_assets/quillmarsh.xml"] =
            Server::answer("<product><Vessarinev7 id='" + version + "'/><NewGame var1='Game7' available='" +
                           available + "'/></product>");
    }

    PlayedGame& start(const Object& saved) {
        Object file{{"tcoin", 0}, {"LangPanelSaw", true}, {"LearderValue", 3}};
        for (const auto& [key, value] : saved) file[key] = value;
        game.reset();
        folder = std::make_unique<QTemporaryDir>();
        EXPECT_TRUE(Storage(folder->path()).write("quillmarsh.conf", file));
        game = std::make_unique<PlayedGame>(folder->path(), build);
        game->toTitle();
        return *game;
    }
    bool isAnnounced() { return game->player().sees("newgamepopup"); }
    void leaveALevel() {
        game->level().MainMenu(RunningLevel::Menu::cases);
        game->player().settle();
    }

    MakersServer maker;
    Build build = maker.build();
    std::unique_ptr<QTemporaryDir> folder;
    std::unique_ptr<PlayedGame> game;
};

}  // namespace

TEST_F(Announcements, OfANewGameComeWhenThePlayersAnswersAllowIt) {
    // Solved cases; the last announcement; whether it was refused; how often it was put off; visits since
    // then; whether a new announcement comes at the start, or after a level
    const struct {
        int solved;
        const char* last;
        bool refused;
        int putOff, visits;
        bool atStart, afterLevel;
    } players[] = {
        {2, "", false, 0, 0, false, false}, {3, "", false, 0, 0, true, false},
        {3, "10", false, 1, 3, false, false}, {3, "10", false, 1, 4, true, false},
        {3, "10", false, 3, 3, false, false},
        {3, "10", false, 3, 4, false, true},  // starting the game counts as the fifth visit
        {3, "10", true, 0, 9, false, false}, {3, "0", true, 7, 0, true, false},  // a newer id asks again
        {3, "9", true, 0, 9, false, false},  // ids are compared as texts, so "10" isn't newer than "9"
    };
    announce("10");
    for (const auto& [solved, last, refused, putOff, visits, atStart, afterLevel] : players) {
        start({{"LearderValue", solved}, {"ChangeIdNewCheck", last}, {"dont_showN", refused},
            {"remind_me", putOff}, {"remindLater", putOff > 0}, {"SessionCheckFull", 12},
            {"SessionNumber", 12 + visits}});
        EXPECT_EQ(isAnnounced(), atStart) << solved << last << refused << putOff << visits;
        if (isAnnounced()) continue;
        leaveALevel();
        EXPECT_EQ(isAnnounced(), afterLevel) << last << refused << putOff << visits;
    }
}

TEST_F(Announcements, OfANewGameAreShownOnlyIfValid) {
    const QByteArray good = png(1280, 720), link = "https://store.example/other";
    const struct {
        const char* fault;
        QByteArray picture, link, launch, game;
    } cases[] = {
        {"", good, link, "YES", "air.other"},
        {"no longer announced", good, link, "NO", "air.other"},
        {"this very game", good, link, "YES", build.applicationId.toUtf8()},
        {"a page without encryption", good, "http://store.example/other", "YES", "air.other"},
        {"a program", good, "file:///bin/sh", "YES", "air.other"},
        {"no picture", "<svg xmlns='http://www.w3.org/2000/svg'/>", link, "YES", "air.other"},
        {"half a picture", good.left(good.size() / 2), link, "YES", "air.other"},
        {"too large a picture", png(1281, 10), link, "YES", "air.other"},
        {"too many bytes", good + QByteArray(1'000'000, ' '), link, "YES", "air.other"},
    };
    for (const auto& [fault, picture, page, launch, id] : cases) {
        announce("1", page, launch, id);
        show(picture);
        start({});
        const bool sound = !*fault;
        EXPECT_EQ(isAnnounced(), sound) << fault;
        EXPECT_EQ(game->configuration()[saved::ChangeIdNewCheck], sound ? "1" : "") << fault;
        if (sound) game->player().tap("remind_mc");
        game->player().tap("newsbtn");
        EXPECT_EQ(game->player().sees("gamebar"), sound) << fault;
        EXPECT_EQ(game->player().sees("reach"), !sound) << fault;
    }
}

TEST_F(Announcements, OfANewGameRememberTheAnswer) {
    Player& later = start({{"remind_me", 2}, {"SessionNumber", 20}, {"ChangeIdNewCheck", "1"}}).player();
    EXPECT_EQ(game->picture().pixelColor(640, 320), QColor(Qt::magenta))
        << "the frame shows the game's picture";
    later.tap("remind_mc");
    EXPECT_TRUE(later.sees("glitter") && !isAnnounced());
    later.wait(2000);
    EXPECT_FALSE(later.sees("glitter"));
    EXPECT_EQ(game->configuration()[saved::SessionCheckFull], 21);
    for (int visit = 0; visit < 5; ++visit) {
        leaveALevel();
        EXPECT_FALSE(isAnnounced()) << visit;
        later.tap("home");
    }
    leaveALevel();
    EXPECT_FALSE(later.sees("remind_mc")) << "after three delays there is only a close button";
    later.tap("close_mc");
    EXPECT_EQ(game->configuration()[saved::remind_me], 4);

    start({}).player().tap("dont_mc");
    game->killAndStart();
    game->toTitle();
    EXPECT_FALSE(isAnnounced());

    EXPECT_TRUE(start({}).player().sees("exm")) << "there is news";
    game->player().tap("newReleaseButton");
    EXPECT_EQ(game->phone().opened, QUrl("https://store.example/other"));
    EXPECT_FALSE(isAnnounced() || game->player().sees("exm"));
}

/// The server calls the new game `Game7`. That must not mark case 7 as solved.
TEST_F(Announcements, LeadToTheNewGame) {
    Player& player = start({{"LearderValue", 0}}).player();
    EXPECT_TRUE(player.sees("exm"));
    player.tap("newsbtn");
    player.tap("gamebar.N1");
    EXPECT_EQ(game->phone().opened, QUrl("https://store.example/other"));
    EXPECT_FALSE(game->configuration().isCompleted(7));
    player.tap("Newspanel.close_btn");
    EXPECT_FALSE(player.sees("exm"));
    player.tap("levelbtn");
    EXPECT_FALSE(player.sees("exm"));
}

TEST_F(Announcements, ContinueWithTheNextGameUntilNoneIsLeft) {
    tellProduct("1", "NO");
    for (QString* way : {&build.feedbackMail, &build.facebookPage, &build.instagramPage, &build.twitterPage,
             &build.whatsappChat})
        way->clear();
    build.newsGames1 = {{"https://store.example/a", "a"}, {}, {"https://store.example/c", "c"}};
    build.newsGames2 = {{"https://store.example/d", "d"}, {"https://store.example/e", "e"}, {}};
    const auto tap = [this](const QString& bar, const char* page) {
        EXPECT_EQ(game->player().sees("newupdate"), !game->player().sees("gamebar1"));
        game->player().tap(bar + ".N1");
        EXPECT_EQ(game->phone().opened, QUrl(QString("https://store.example/") + page));
    };
    start({{"LearderValue", 0}});
    EXPECT_FALSE(game->player().sees("exm"));
    game->player().tap("newsbtn");
    for (const char* page : {"a", "c"}) tap("gamebar1", page);
    for (const char* page : {"d", "e", "e"}) tap("gamebar2", page);  // this bar keeps its last game

    build.newsGames2.clear();
    start({{"LearderValue", 0}, {"fpromonews1", 2}}).player().tap("newsbtn");
    tap("gamebar1", "c");
    EXPECT_FALSE(game->player().sees("Newspanel") || game->player().sees("newsbtn")) << "nothing is left";

    tellProduct("2", "NO");
    game->killAndStart();
    game->toTitle();
    EXPECT_TRUE(game->player().sees("exm"));
}

TEST_F(Announcements, AreHiddenWithoutAddresses) {
    build = {};
    EXPECT_FALSE(start({}).player().sees("newsbtn"));
    EXPECT_FALSE(game->player().sees("exm"));
    EXPECT_EQ(maker.asked, 0);
}
