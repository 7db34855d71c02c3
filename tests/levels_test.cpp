#include <gtest/gtest.h>

#include "tests/fulldisk.h"
#include "tests/game.h"
#include "tests/maker.h"
#include "tests/print.h"

namespace {

/// A game whose maker has a server with one more case: number 24.
class FetchedLevel : public testing::Test {
protected:
    void SetUp() override {
        game.goToTitle();
        waitForServer();
    }

    void waitForServer() {
        waitUntil([this] { return !game.machine().network.busy(); });
        game.wait(10);
    }
    void play() {
        game.openLevel(24);
        begin();
    }
    void begin() {
        waitForServer();
        ASSERT_TRUE(game.level());
        game.tap("nxtbtn");
        game.wait(1000);
        ASSERT_EQ(game.level()->gameMc().label(), "main1");
        // Closes the greeting and the list of objectives.
        for (const char* button : {"nextbtn", "closetextbtn", "taskclosebtn"}) {
            if (game.sees(button)) game.tap(button);
            game.wait(3000);
        }
    }
    void skip() {
        game.tap("Menu");
        game.wait(1000);
        game.tap("gskip_btn");
        game.agree();
    }
    void finish(int seconds) {
        game.level()->record()["timeCount"] = seconds;
        game.level()->gameMc().goTo("cong");
    }
    Object savedRecord() { return game.file("File21to30.conf")["Game24"].toObject(); }
    bool isStored() { return game.machine().storage.exists("Qm_24.so"); }

    /// The same build without a sign-in and without news of another game, which would get in the way.
    static Build withoutInterruptions(Build build) {
        build.otherGames = {"https://store.example/1", "", "", "https://store.example/4"};
        build.accountCodes.clear();
        build.promotionServer.clear();
        return build;
    }

    MakersServer server;
    Game game{withoutInterruptions(server.build())};
};

/// A game without a server. It has only the modules that the test puts into its folder.
class PackagedLevels : public testing::Test {
protected:
    void SetUp() override {
        for (const char* module : {"VornelUI", "DesignPanel", "Qm_1"})
            put(Module::packaged(module), Module::fileName(module));
        game.goToTitle();
    }
    void put(const QString& file, const QString& name) {
        ASSERT_TRUE(QFile::copy(file, modules.filePath(name)));
    }
    void solveTheFirst() {
        game.tap("start_mc");
        game.wait(10);
        game.level()->gameMc().goTo("cong");
        game.wait(5000);
        game.tap("mcNext");
        game.wait(10);
    }
    QString said() {
        game.wait(600);
        return game.sees("remark") ? game.text("remark.txt") : QString();
    }

    QTemporaryDir modules;
    Game game{Build{.trust = {modules.path(), {}}}};
};

}  // namespace

TEST_F(FetchedLevel, OpensOrCanBeFetchedAgainAfterABadDownload) {
    QByteArray changed = server.module;
    changed[5000] = char(changed[5000] ^ 1);
    const struct {
        const char* what;
        QByteArray answer;
        bool opens;
    } cases[]{
        {"cut half-way", server.answer(server.module).left(server.module.size() / 2), false},
        {"not found", "HTTP/1.1 404 Not Found\r\nContent-Length: 5\r\n\r\nsorry", false},
        {"not the maker's", server.answer(changed), false},
        {"another case", server.answer(published(built("SmallCase"), "Qm_12", 1)), false},
        {"without a length", "HTTP/1.1 200 OK\r\n\r\n" + server.module, true},
        {"whole", server.answer(server.module), true},
    };
    for (const auto& each : cases) {
        server.answers[server.inEdition("Qm_24.so")] = each.answer;
        game.openLevel(24);
        waitForServer();
        EXPECT_EQ(bool(game.level()), each.opens) << each.what;
        EXPECT_EQ(isStored(), each.opens) << each.what;
        if (!each.opens) {
            server.answers[server.inEdition("Qm_24.so")] = server.answer(server.module);
            game.tap("refresBtn");
            waitForServer();
            EXPECT_TRUE(game.level()) << "when fetched again after: " << each.what;
        }
        game.level().MainMenu(RunningLevel::Menu::title);
        game.wait(10);
        ASSERT_TRUE(game.machine().storage.remove("Qm_24.so"));
    }
}

TEST_F(FetchedLevel, IsFetchedOnceAndAgainWhenANewerOneIsOut) {
    const auto fetchesWhenPlayed = [this] {
        const int before = server.asked;
        game.openLevel(24);
        waitForServer();
        EXPECT_TRUE(game.level());
        const int asked = server.asked - before;
        game.level().MainMenu(RunningLevel::Menu::title);
        game.wait(10);
        return asked;
    };
    EXPECT_EQ(fetchesWhenPlayed(), 1);
    EXPECT_EQ(fetchesWhenPlayed(), 0);

    server.answers[server.inEdition("LevelVersionCheck.xml")] =
        server.answer("<levels><L5>9</L5><L24>10</L24><L30>2</L30></levels>");
    game.killAndStart();
    game.wait(3000);
    waitForServer();
    game.goToTitle();
    EXPECT_EQ(fetchesWhenPlayed(), 1);
    EXPECT_EQ(fetchesWhenPlayed(), 1) << "the old one still runs, but doesn't count as the newest";
    server.answers[server.inEdition("Qm_24.so")] = server.answer(published(built("SmallCase"), "Qm_24", 10));
    EXPECT_EQ(fetchesWhenPlayed(), 1);
    EXPECT_EQ(fetchesWhenPlayed(), 0);
    EXPECT_EQ(game.file("quillmarsh.conf")["L24"], Value(10));
}

TEST_F(FetchedLevel, IsKeptUntilOneForTheNewEditionArrives) {
    play();
    game.level()->record()["drawer"] = 1;
    game.phone().wentToBackground();
    const QByteArray edition = Module::Trust::ofBuild().edition, next(edition.size(), '1');
    const auto startAs = [&](const QByteArray& running) {
        Build build = withoutInterruptions(server.build());
        build.trust.edition = running;
        game.update(build);
        game.goToTitle();
        game.tap("start_mc");
        waitForServer();
        return bool(game.level());
    };
    EXPECT_FALSE(startAs(next)) << "the maker has no case for this edition yet";
    EXPECT_TRUE(startAs(edition)) << "nothing was lost";

    server.answers["/" + next + "/Qm_24.so"] =
        server.answer(published(built("SmallCase").replace(edition, next), "Qm_24", 1));
    EXPECT_TRUE(startAs(edition)) << "a game that wasn't updated keeps its own";
    EXPECT_TRUE(startAs(next));
    EXPECT_EQ(game.level()->record()["drawer"], Value(1));
}

/// Makers can find their own mistakes in the log.
TEST_F(FetchedLevel, LogsWhyItIsRefused) {
    static QStringList log;
    const QByteArray module = built("SmallCase"), list = server.inEdition("LevelVersionCheck.xml"),
                     file = server.inEdition("Qm_24.so"),
                     product = "/quill_marsh/android_assets/quillmarsh.xml";
    const struct {
        QByteArray path, content;
        const char* reason;
    } cases[]{
        {list, "<l><L24>1</L24>", "damaged"},
        {list, "<!DOCTYPE a><l><L24>1</L24></l>", "document type"},
        {product, "<product", "damaged"},
        {product, "<!DOCTYPE a><product/>", "document type"},
        {file, module, "signed by the maker"},
        {file, published(module, "Qm_12", 1), "another name"},
        {file, published(QByteArray(module).replace(Module::Trust::ofBuild().edition, "0"), "Qm_24", 1),
            "another edition"},
    };
    for (const auto& each : cases) {
        const auto answers = server.answers;
        server.answers[each.path] = server.answer(each.content);
        ASSERT_TRUE(game.machine().storage.remove("Qm_24.so"));
        const QtMessageHandler before = qInstallMessageHandler(
            [](QtMsgType, const QMessageLogContext&, const QString& line) { log << line; });
        game.killAndStart();
        game.goToTitle();
        waitForServer();
        game.openLevel(24);
        waitForServer();
        qInstallMessageHandler(before);
        const QStringList lines = std::exchange(log, {}).filter(server.address(each.path));
        EXPECT_EQ(lines.size(), 1) << each.reason;
        EXPECT_TRUE(lines.join("").contains(each.reason)) << lines.join("").toStdString();
        server.answers = answers;
    }
}

TEST_F(FetchedLevel, IsFetchedAgainIfTheStoredOneCannotRun) {
    const QByteArray module = built("SmallCase");
    QByteArray older = module;
    older.replace(Module::Trust::ofBuild().edition, QByteArray(64, '0'));
    const std::pair<const char*, QByteArray> cases[]{
        {"built for an older edition of the game", published(older, "Qm_24", 1)},
        {"another case", published(module, "Qm_12", 1)},
        {"not signed", module},
        {"empty", ""},
    };
    for (const auto& [what, file] : cases) {
        ASSERT_TRUE(game.machine().storage.writeBytes("Qm_24.so", file));
        const int before = server.asked;
        game.openLevel(24);
        waitForServer();
        EXPECT_TRUE(game.level()) << what;
        EXPECT_EQ(server.asked, before + 1) << what;
        game.level().MainMenu(RunningLevel::Menu::title);
        game.wait(10);
    }
}

TEST_F(FetchedLevel, IsKeptWhenThereIsNoRoomToOpenIt) {
    ASSERT_TRUE(game.machine().storage.writeBytes("Qm_24.so", server.module));
    server.answers.clear();
    {
        const FullDisk full(100'000);
        game.openLevel(24);
        waitForServer();
    }
    EXPECT_FALSE(game.level());
    game.tap("refresBtn");
    game.wait(10);
    EXPECT_TRUE(game.level());
}

TEST_F(FetchedLevel, LeavesNoCopiesOfItselfAfterAKill) {
    const Storage& storage = game.machine().storage;
    ASSERT_TRUE(storage.writeBytes("Qm_24.so", "") && storage.writeBytes("Qm_24.so.aKcPqZ", "half a case") &&
                storage.writeBytes("quillmarsh.conf.bLdQrA", "half a game"));
    game.killAndStart();
    game.goToTitle();
    EXPECT_EQ(game.machine().storage.files("Qm_*"), QStringList("Qm_24.so"));
    EXPECT_EQ(game.machine().storage.files("quillmarsh.conf*"), QStringList("quillmarsh.conf"));
}

/// Whatever the server's lists contain, the game must start and still save.
TEST_F(FetchedLevel, IsNotHarmedByBadLists) {
    const auto nested = [](int depth) -> QByteArray {
        return "<l>" + QByteArray("<L24>").repeated(depth) + QByteArray("</L24>").repeated(depth) + "</l>";
    };
    const auto product = [](const QByteArray& text) -> QByteArray {
        return "<product><cate2 id='" + text + "'/><Categorycount id1='2147483647'/></product>";
    };
    const std::pair<const char*, QByteArray> cases[]{
        {"nested", nested(7000)},
        {"nested and large", nested(80'000)},
        {"a long text", product(QByteArray(60'000, 'x'))},
        {"a text of many megabytes", product(QByteArray(3'000'000, 'x'))},
        {"a number out of range", "<l><L24>99999999999</L24><L2147483648>7</L2147483648></l>"},
        {"cut", "<l><L24>10</L24>"},
    };
    ASSERT_TRUE(game.machine().storage.writeBytes("Qm_24.so", server.module));
    for (const auto& [what, list] : cases) {
        server.answers[server.inEdition("LevelVersionCheck.xml")] = server.answer(list);
        server.answers["/quill_marsh/android_assets/quillmarsh.xml"] = server.answer(list);
        QElapsedTimer time;
        time.start();
        game.killAndStart();
        game.wait(8000);
        waitForServer();
        game.goToTitle();
        EXPECT_LT(time.elapsed(), 20'000) << what;
        EXPECT_TRUE(isStored()) << what;
        EXPECT_EQ(game.configuration()[saved::cate2], "YES") << what;
        const int visits = game.configuration()[saved::SessionNumber];
        EXPECT_EQ(game.file("quillmarsh.conf")["SessionNumber"], Value(visits)) << what;
    }
}

TEST_F(FetchedLevel, HomeLeadsBackIfItCannotBeOpened) {
    game.openLevel(25);  // the server has no case 25
    waitForServer();
    EXPECT_TRUE(game.sees("refresBtn"));
    game.tap("LHomebtn");
    game.wait(600);
    EXPECT_EQ(game.screen(), "selectionLevel");
}

TEST_F(FetchedLevel, DoesNotOpenOnceThePlayerHasGoneHome) {
    server.answering = false;
    game.openLevel(24);
    EXPECT_FALSE(game.sees("weak"));
    game.machine().clock.advance(30000);
    EXPECT_TRUE(game.sees("weak"));
    game.tap("LHomebtn");
    waitForServer();
    game.wait(600);
    EXPECT_EQ(game.screen(), "selectionLevel");
    EXPECT_FALSE(game.level());
}

TEST_F(FetchedLevel, DoesNotKeepAPlayerWhoLeavesTheGame) {
    server.late = 300;
    game.openLevel(24);
    game.phone().backPressed();
    waitForServer();
    ASSERT_TRUE(game.level()) << "it arrived while the back key asked";
    game.tap("exit_btn1");
    EXPECT_TRUE(game.phone().exited);
}

TEST_F(FetchedLevel, KeepsItsRecordThroughPauseAndKill) {
    play();
    game.level()->record()["drawer"] = 1;
    game.tap("pause_btn");
    EXPECT_EQ(savedRecord()["drawer"], Value(1));
    const int seconds = game.level()->timeCount();
    game.wait(5000);
    EXPECT_EQ(game.level()->timeCount(), seconds);
    game.tap("continu");
    game.wait(3500);
    EXPECT_EQ(game.level()->timeCount(), seconds + 3) << "one clock, not two";

    game.phone().wentToBackground();
    game.phone().wentToBackground();
    game.killAndStart();
    game.goToTitle();
    game.tap("start_mc");
    game.wait(10);
    ASSERT_TRUE(game.level());
    EXPECT_EQ(game.level()->gameMc().label(), "main1") << "the instructions aren't shown again";
    EXPECT_EQ(game.level()->record()["drawer"], Value(1));
}

TEST_F(FetchedLevel, SavesDeedsWithinASecondAndTimeWithinHalfAMinute) {
    play();
    game.wait(2000);
    const int before = savedRecord()["timeCount"].toInt();
    game.wait(5000);
    EXPECT_EQ(savedRecord()["timeCount"], Value(before)) << "time alone isn't saved every second";
    for (int second = 0; second < 60; ++second, game.wait(1000))
        EXPECT_GE(savedRecord()["timeCount"].toInt(), game.level()->timeCount() - 31);

    game.player().follow(2);
    game.wait(1000);
    EXPECT_EQ(savedRecord()["drawer"], Value(1));
    EXPECT_GE(savedRecord()["timeCount"].toInt(), game.level()->timeCount() - 1);
}

TEST(PackagedLevel, ShowsItsTitleOnItsFirstPage) {
    Game game;
    game.goToTitle();
    game.openLevel(2);
    EXPECT_EQ(game.text("instUI.Ttxt1"), "The warmest seat in the house");
}

TEST(PackagedLevel, ResumesAfterAPauseAsIfThereHadBeenNone) {
    const auto filmed = [](bool paused) {
        Game game;
        game.goToTitle();
        game.openLevel(1);
        game.tap("nxtbtn");
        game.wait(1500);  // in the middle of the first film
        EXPECT_FALSE(game.machine().mixer.silent());
        if (paused) game.phone().wentToBackground();
        game.picture();
        const QImage waiting = game.picture();  // the second picture is sharp where something was turning
        if (paused) {
            game.wait(60000);
            EXPECT_EQ(game.picture(), waiting);
            EXPECT_TRUE(game.machine().mixer.silent());
            game.tap("popupMc");
            EXPECT_FALSE(game.machine().mixer.silent());
        } else {
            // A tap does nothing in a film; it is here so that both runs take equally long.
            game.tap("MC1.gameMc");
        }
        game.wait(1000);
        return game.picture();
    };
    EXPECT_EQ(filmed(true), filmed(false));
}

TEST_F(FetchedLevel, StartsNoMusicAfterAPauseOnceItIsSolved) {
    play();
    finish(60);
    game.phone().wentToBackground();
    game.tap("popupMc");
    game.wait(20000);  // the fanfare ends, and no music may follow it
    EXPECT_TRUE(game.machine().mixer.silent());
}

TEST_F(FetchedLevel, CountsNoTimeWhileItAsksWhetherToStartOver) {
    play();
    game.tap("Menu");
    game.wait(1000);
    game.tap("setting_mc.reset");
    const int seconds = game.level()->timeCount();
    game.wait(5000);
    EXPECT_EQ(game.level()->timeCount(), seconds);
    game.tap("btnContinue");
    game.wait(5000);
    EXPECT_EQ(game.level()->timeCount(), seconds + 5);
}

TEST_F(FetchedLevel, ContinuesInAnotherLanguage) {
    play();
    game.tap("Menu");
    game.wait(1000);
    game.tap("gLang_btn");
    EXPECT_EQ(game.screen(), "LangBg");
    game.tap("l13");
    game.tap("Titlecontinue");
    EXPECT_EQ(game.level()->gameMc().label(), "start");
    game.tap("btncontinue");
    game.wait(1000);
    EXPECT_EQ(game.level()->gameMc().label(), "main1");
    EXPECT_EQ(game.configuration().language(), "danish");
}

TEST_F(FetchedLevel, KeepsItsProgressWhenLeftOnItsTitlePage) {
    play();
    game.player().follow(3);
    game.tap("Menu");
    game.wait(1000);
    game.tap("gLang_btn");
    game.tap("Titlecontinue");
    const Value progress = game.configuration()[saved::PROGRESS_COUNT][24];
    EXPECT_GT(progress.toInt(), 0);
    game.phone().backPressed();
    game.tap("exit_btn1");
    EXPECT_EQ(game.configuration()[saved::PROGRESS_COUNT][24], progress);
}

TEST_F(FetchedLevel, EarnsStarsByItsTime) {
    const struct {
        int seconds, stars;
        const char *score, *time;
    } cases[]{{900, 3, "5345", "0:15:00"}, {901, 2, "4339", "0:15:01"}, {1800, 2, "4339", "0:30:00"},
        {3725, 1, "4339", "1:02:05"}};
    play();
    for (const auto& each : cases) {
        finish(each.seconds);
        EXPECT_EQ(game.text("score1"), each.score);
        EXPECT_EQ(game.text("MfgameCong.timeText"), each.time);
        EXPECT_EQ(game.configuration()[saved::StarArray1][24], Value(each.stars));
        game.wait(5000);
        game.tap("playagnbtn1");
        waitForServer();
        game.tap("nxtbtn");
        game.wait(1000);
    }
}

TEST_F(FetchedLevel, LeadsToTheNextCaseWhenSolved) {
    play();
    finish(60);
    EXPECT_FALSE(isStored());
    EXPECT_EQ(savedRecord(), Object()) << "the next visit is a new game";
    EXPECT_EQ(game.configuration()[saved::LearderValue], 1);

    game.phone().backPressed();  // while the stars still appear
    game.tap("exit_btn1");
    EXPECT_EQ(game.screen(), "selectionLevel");
    game.wait(5000);
    game.tap("L25");  // the next case is offered, and the solved one no longer blocks the buttons
    EXPECT_EQ(game.configuration()[saved::ssst], 25);
}

TEST_F(FetchedLevel, EarnsNoStarsWhenSkippedButIsCompleted) {
    play();
    skip();
    EXPECT_EQ(game.text("score1"), "0");
    EXPECT_EQ(game.configuration()[saved::StarArray1][24], Value(0));
    EXPECT_TRUE(game.configuration().isCompleted(24));
    game.wait(400);
    game.tap("mcNext");
    EXPECT_EQ(game.configuration()[saved::ssst], 25);
    EXPECT_FALSE(game.configuration()[saved::levelComplete]) << "the next case counts again";
}

TEST_F(FetchedLevel, EarnsStarsAfterASkipIfChosenAgain) {
    play();
    skip();
    game.tap("playagnbtn1");
    begin();
    finish(60);
    EXPECT_EQ(game.text("score1"), "0") << "a replay earns nothing";
    game.tap("Home_btn");
    game.tap("L24");
    begin();
    finish(60);
    EXPECT_EQ(game.configuration()[saved::StarArray1][24], Value(3));
}

TEST_F(FetchedLevel, EarnsStarsAfterASkipIfStartedFromTheTitle) {
    play();
    skip();
    game.tap("playagnbtn1");
    begin();
    game.tap("Menu");
    game.wait(1000);
    game.tap("gHome_btn");
    game.tap("start_mc");
    waitForServer();  // the case resumes where it was left
    finish(60);
    EXPECT_EQ(game.text("score1"), "5345");
}

TEST_F(FetchedLevel, EarnsStarsAfterASkipIfStartedOver) {
    const std::pair<const char*, std::function<void()>> ways[]{
        {"in its settings", [this] { game.tap("setting_mc.reset"); }}, {"on its title page", [this] {
                                                                            game.tap("gLang_btn");
                                                                            game.tap("Titlecontinue");
                                                                            game.tap("btnplay");
                                                                        }}};
    play();
    for (const auto& [where, startOver] : ways) {
        skip();
        game.tap("playagnbtn1");
        begin();
        game.tap("Menu");
        game.wait(1000);
        startOver();
        game.tap("MSharepop.btnPlay");
        begin();
        finish(60);
        EXPECT_EQ(game.text("score1"), "5345") << where;
        game.wait(5000);
        game.tap("playagnbtn1");
        begin();
    }
}

TEST_F(FetchedLevel, CostsTheNextCaseNoStarsWhenSkipped) {
    play();
    skip();
    EXPECT_EQ(game.text("MfgameCong.title"), "Case skipped");
    EXPECT_FALSE(game.sees("MfgameCong.star"));
    game.tap("Home_btn");
    game.tap("home");
    game.tap("start_mc");
    EXPECT_EQ(game.configuration()[saved::ssst], 25);
    EXPECT_FALSE(game.configuration()[saved::levelComplete]);
}

TEST_F(FetchedLevel, ShowsAnotherGameAfterEachCase) {
    play();
    // Games 1 to 3 have small pictures on this screen instead, and game 5 has no page.
    for (const char* page : {"", "", "", "https://store.example/4", ""}) {
        finish(60);
        game.wait(5000);
        game.phone().opened.clear();
        if (game.sees("promo1")) game.tap("promo1");
        EXPECT_EQ(game.phone().opened, QUrl(page));
        game.tap("playagnbtn1");
        begin();
    }
}

TEST_F(FetchedLevel, BackKeyTellsHowMuchIsLeftFromThirtyPercentOn) {
    play();
    for (const auto& [solved, message] :
        {std::pair{0, 2}, {29, 2}, {30, 3}, {99, 3}, {100, 3}, {1'000'000'000, 3}}) {
        game.level()->record()["procount"] = solved;
        game.phone().backPressed();
        EXPECT_EQ(game.machine().stage.root()["shell.exit_panel.mv2.mc"].frame(), message) << solved;
        if (message == 3) {
            EXPECT_EQ(game.text("progress_text").toInt(), std::max(1, 100 - solved));
        }
        game.phone().backPressed();
    }
}

TEST_F(FetchedLevel, KeepsItsSwitches) {
    play();
    for (const auto& [button, key] :
        {std::pair{"gbtnMute", &saved::bgsoundon}, {"gbtnMute1", &saved::effctsound},
            {"gbtnMute2", &saved::voicesound}, {"chk_box", &saved::dontshow_hintvar2}}) {
        const bool before = game.configuration()[*key];
        game.tap("Menu");
        game.wait(1000);
        game.tap(button);
        EXPECT_EQ(game.file("quillmarsh.conf")[key->key], Value(!before)) << button;
        game.tap("cbtn");
    }
}

TEST_F(PackagedLevels, CannotBeOpenedIfMissing) {
    game.tap("levelbtn");
    game.tap("btn1");
    EXPECT_FALSE(game.sees("levels.txt")) << "\"Tap a file\", but this page has none";
    game.tap("btn2");
    EXPECT_TRUE(game.sees("levels.txt"));
    for (const char* none : {"L2", "L7", "L9"}) {
        EXPECT_TRUE(game.sees(QString(none) + ".missing")) << none;
        game.tap(none);
        EXPECT_EQ(game.screen(), "selectionLevel") << none;
        EXPECT_EQ(said(), "For now, the marsh is quiet.") << none;
    }
    EXPECT_TRUE(game.sees("L1.now"));
    put(Module::packaged("Qm_1"), Module::fileName("Qm_8"));
    game.tap("L7");  // case 7 is missing, but there is a later one
    EXPECT_EQ(said(), "That file was never found.");
}

TEST_F(PackagedLevels, LeadToTheNextExistingOneOrToTheBoard) {
    solveTheFirst();
    EXPECT_EQ(game.screen(), "selectionLevel");
    EXPECT_EQ(said(), "For now, the marsh is quiet.");
    EXPECT_TRUE(game.sees("L1.solved"));
    game.tap("home");
    EXPECT_EQ(game.text("vTxt2"), "1");

    put(SERVED "/Qm_24.so", Module::fileName("Qm_3"));  // an update may add a case like this
    game.tap("levelbtn");
    EXPECT_TRUE(game.sees("L3.now"));
    game.tap("home");
    EXPECT_EQ(game.text("vTxt2"), "3");
    game.tap("levelbtn");
    game.tap("L1");
    game.wait(10);
    game.level()->gameMc().goTo("cong");
    game.wait(5000);
    game.tap("mcNext");
    game.wait(10);
    EXPECT_EQ(game.level().number(), 3);

    put(SERVED "/Qm_24.so", Module::fileName("Qm_2"));
    game.level()->gameMc().goTo("cong");
    game.wait(5000);
    game.tap("mcNext");
    game.wait(10);
    EXPECT_EQ(game.screen(), "selectionLevel");
    EXPECT_EQ(said(), "") << "the marsh isn't quiet: case 2 hasn't been solved";
}

TEST_F(FetchedLevel, IsNotTheCurrentCaseBeforeItHasArrived) {
    game.openLevel(25);
    waitForServer();
    ASSERT_TRUE(game.sees("refresBtn"));
    game.tap("LHomebtn");
    game.wait(600);
    EXPECT_FALSE(game.sees("L25.now") || game.sees("L25.begun"));
    game.killAndStart();
    game.goToTitle();
    EXPECT_EQ(game.text("vTxt2"), "1");
}
