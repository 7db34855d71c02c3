#include <gtest/gtest.h>

#include "tests/game.h"
#include "tests/print.h"

TEST(StartUp, FirstRunAsksForTheLanguageAndKeepsIt) {
    MissingNames::take();
    Game game;
    game.wait(3000);
    EXPECT_EQ(game.screen(), "declaration");
    for (const char* range :
        {"File1to10.conf", "File11to20.conf", "File21to30.conf", "File31to40.conf", "File41to50.conf"})
        EXPECT_EQ(game.machine().storage.readBytes(range), QByteArray()) << range;

    game.wait(4000);
    ASSERT_EQ(game.screen(), "LangBg");
    game.tap("l4");
    game.tap("l17");
    EXPECT_EQ(game.text("lang_btn"), "Español");
    game.tap("Titlecontinue");
    EXPECT_EQ(game.screen(), "Title");
    EXPECT_EQ(game.machine().library.texts().language(), "spanish");
    EXPECT_EQ(game.text("vTxt2"), "1");
    EXPECT_EQ(game.text("txtCoins"), "999999999");
    EXPECT_EQ(game.file("quillmarsh.conf")["SessionNumber"], Value(1));
    EXPECT_EQ(game.file("quillmarsh.conf")["StarArray1"].toList().size(), 26);

    game.killAndStart();
    game.wait(7000);
    EXPECT_EQ(game.screen(), "Title");
    EXPECT_EQ(game.machine().library.texts().language(), "spanish");
    EXPECT_EQ(MissingNames::take(), QStringList());
}

TEST(StartUp, SurvivesAKillAtAnyMoment) {
    Game game;
    for (int life = 0; life < 7000; life += 450) {
        game.wait(life);
        game.killAndStart();
    }
    game.goToTitle();
}

TEST(StartUp, ASecondGameOnTheSameFilesSaysSoAndEnds) {
    const QTemporaryDir files;
    PlayedGame first(files.path());
    first.toTitle("arabic");
    const auto saved = first.machine().storage.readBytes("quillmarsh.conf");
    {
        PlayedGame second(files.path());
        second.player().wait(10000);
        EXPECT_EQ(second.machine().library.texts().language(), "arabic");
        second.player().tap("alreadyOpen.leave");
        EXPECT_TRUE(second.phone().exited);
    }
    EXPECT_EQ(first.machine().storage.readBytes("quillmarsh.conf"), saved);
    first.kill();
    PlayedGame(files.path()).toTitle();
}

TEST(StartUp, AGameSentToTheBackgroundTooEarlyEnds) {
    Game game;
    game.wait(1000);
    game.phone().wentToBackground();
    EXPECT_TRUE(game.phone().exited);
    EXPECT_FALSE(game.machine().storage.exists("quillmarsh.conf"));
}

TEST(StartUp, OffersToTryAgainWithoutItsModules) {
    QTemporaryDir empty;
    Build build;
    const QString modules = build.trust.folder;
    build.trust.folder = empty.path();
    Game game(build);
    game.wait(7000);
    game.tap("retry");
    game.wait(1000);
    EXPECT_EQ(game.screen(), "purchase");
    for (const char* name : {"VornelUI", "DesignPanel"})
        ASSERT_TRUE(
            QFile::copy(modules + '/' + Module::fileName(name), empty.filePath(Module::fileName(name))));
    game.tap("retry");
    game.wait(1000);
    EXPECT_EQ(game.screen(), "LangBg");
}

TEST(StartUp, OnlyDevelopersCanEmptyThePurse) {
    Game players;
    players.goToTitle();
    EXPECT_FALSE(players.sees("developertools"));

    Build build;
    build.developerTools = true;
    Game developers(build);
    developers.goToTitle();
    developers.tap("btn");
    EXPECT_EQ(developers.text("txtCoins"), "0");
}

TEST(StartUp, BackKeyAsksBeforeTheGameEnds) {
    Game game;
    game.wait(1000);
    game.phone().backPressed();  // too early: there is nothing to leave yet
    game.goToTitle();
    game.phone().backPressed();
    EXPECT_TRUE(game.sees("exit_panel"));
    game.phone().backPressed();
    EXPECT_FALSE(game.sees("exit_panel"));
    game.phone().backPressed();
    game.tap("enter_inside1");
    EXPECT_FALSE(game.sees("exit_panel") || game.phone().exited);
    game.phone().backPressed();
    game.tap("exit_btn1");
    EXPECT_TRUE(game.phone().exited);
}

TEST(StartUp, BackKeyAsksEvenWhileTheGameWaitsForATap) {
    Game game;
    game.goToTitle();
    game.phone().wentToBackground();
    game.phone().backPressed();
    game.tap("enter_inside1");
    EXPECT_TRUE(game.sees("popupMc")) << "the game still waits for a tap";
    game.tap("popupMc");

    game.openLevel(1);
    game.tap("nxtbtn");
    game.phone().wentToBackground();
    game.phone().backPressed();
    game.tap("exit_btn1");
    EXPECT_EQ(game.screen(), "selectionLevel");
    EXPECT_FALSE(game.sees("popupMc") || game.machine().clock.held());
}

TEST(StartUp, NothingIsLostIfKilledWhileTheBackKeyAsks) {
    Game game;
    game.goToTitle();
    game.openLevel(1);
    game.tap("nxtbtn");
    const Object done = game.level()->record().copy();
    game.phone().backPressed();
    game.wait(2000);
    game.killAndStart();
    EXPECT_TRUE(game.file("File1to10.conf")["Game1"] == Value(done));
}

TEST(StartUp, ResumesFromTheBackgroundAtATap) {
    Game game;
    game.goToTitle();
    game.phone().wentToBackground();
    EXPECT_FALSE(game.phone().exited);
    game.tap("popupMc");
    EXPECT_FALSE(game.sees("popupMc"));
    game.tap("levelbtn");
    EXPECT_EQ(game.screen(), "selectionLevel");
}

TEST(StartUp, AsksOnceWhetherNotificationsMayBeShown) {
    struct Phone : Notifications {
        Permission permission() const override { return answer; }
        void askForPermission() override { ++asked; }
        void registerDevice() override { ++registered; }
        Permission answer = Permission::open;
        int asked = 0, registered = 0;
    } phone;
    Game game;
    const auto start = [&](Notifications::Permission answer) {
        phone.answer = answer;
        phone.asked = phone.registered = 0;
        game.killAndStart();
        game.phone().messages = &phone;
        game.goToTitle();
        return std::pair(phone.asked, phone.registered);
    };
    using enum Notifications::Permission;
    EXPECT_EQ(start(open), std::pair(1, 0));
    EXPECT_EQ(start(given), std::pair(0, 1));
    EXPECT_EQ(start(refused), std::pair(0, 0));
    EXPECT_EQ(start(open), std::pair(0, 0)) << "the phone has forgotten the refusal, the game hasn't";
}

TEST(StartUp, APhoneWithoutNotificationsIsAskedNothing) {
    Game game;
    game.wait(3000);
    ASSERT_EQ(game.screen(), "declaration");
    const auto saved = game.machine().storage.readBytes("quillmarsh.conf");
    game.wait(4000);
    ASSERT_EQ(game.screen(), "LangBg");
    EXPECT_EQ(game.machine().storage.readBytes("quillmarsh.conf"), saved) << "nothing was decided yet";
}
