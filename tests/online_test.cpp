#include "tests/account.h"

TEST(SignIn, EndsAsTheServerSays) {
    const struct {
        const char* what;
        QByteArray verdict, codes, tokens;
        const char* face;
    } cases[]{
        {"approved", "", "", "", ""},
        {"not yet", "authorization_pending", "", "", "code"},
        {"not so fast", "slow_down", "", "", "code"},
        {"the server is down for a while", "", "", Server::answer("", "503 Busy"), "code"},
        {"refused", "access_denied", "", "", "late"},
        {"too late", "expired_token", "", "", "late"},
        {"success without a token", "", "", Server::answer("{}"), "late"},
        {"no codes today", "", Server::answer("", "500 Oh"), "", "late"},
        {"codes that are none", "", Server::answer("[1, 2]"), "", "late"},
        {"a page that isn't safe", "",
            Server::answer(
                R"({"device_code": "d", "user_code": "A", "verification_uri": "http://id.example/"})"),
            "", "late"},
    };
    for (const auto& each : cases) {
        AccountServer server;
        server.verdict = each.verdict;
        if (!each.codes.isEmpty()) server.faults["POST /codes"] = each.codes;
        if (!each.tokens.isEmpty()) server.faults["POST /tokens"] = each.tokens;
        Game game(server.build());
        askToSignIn(game);
        game.wait(5100);
        game.player().settle();
        const Clip& popup = game.machine().stage.root()["shell.loginpopup"];
        EXPECT_EQ(popup.shown() ? popup.label() : "", each.face) << each.what;
        EXPECT_EQ(game.phone().opened, QUrl(each.codes.isEmpty() ? "https://id.example/device" : ""))
            << each.what;
        if (!game.sees("loginpopup.code")) continue;
        EXPECT_EQ(game.text("loginpopup.code"), "WDJB-MJHT") << each.what;
        EXPECT_EQ(game.text("loginpopup.address"), "https://id.example/device") << each.what;
    }
}

TEST(SignIn, AsksNoFasterThanAllowedAndNotForEver) {
    AccountServer server;
    server.verdict = "slow_down";
    Game game(server.build());
    askToSignIn(game);
    const auto askedAfter = [&](int seconds) {
        game.wait(seconds * 1000);
        game.player().settle();
        return server.askedFor("/tokens");
    };
    EXPECT_EQ(askedAfter(4), 0);
    EXPECT_EQ(askedAfter(2), 1);
    server.verdict = "authorization_pending";
    EXPECT_EQ(askedAfter(8), 1) << "five seconds more than before";
    EXPECT_EQ(askedAfter(3), 2);

    for (int question = 0; question < 60; ++question) askedAfter(10);
    EXPECT_TRUE(game.sees("loginpopup.loginBtn")) << "the code is too old";
    const int asked = server.askedFor("/tokens");
    server.verdict.clear();
    game.tap("loginpopup.loginBtn");
    game.player().settle();
    game.tap("loginpopup.clbtn");
    EXPECT_EQ(askedAfter(30), asked) << "the player has given up";
}

TEST(SignIn, LastsUntilTheServerForgetsIt) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    EXPECT_EQ(server.score, "0");
    for (const QString& file : game.machine().storage.files("*"))
        EXPECT_FALSE(game.machine().storage.readBytes(file)->contains("s1")) << file.toStdString();

    game.killAndStart();
    game.goToTitle();
    EXPECT_TRUE(game.phone().opened.isEmpty());
    game.tap("showlead");
    EXPECT_EQ(game.phone().opened, QUrl("https://ranking.example/"));

    server.outdateTokens();
    solve(game, 1);
    EXPECT_EQ(server.score, "1") << "with a new token";

    leave(game);
    server.faults["POST /tokens"] = Server::answer("", "503 Busy");
    game.killAndStart();
    game.goToTitle();
    game.tap("showlead");
    game.tap("loginpopup.clbtn");
    server.faults.clear();
    solve(game, 2);
    EXPECT_EQ(server.score, "2") << "it tries again when there is a new score";

    server.forgetEverybody();
    leave(game);
    EXPECT_TRUE(game.sees("loginpopup.loginBtn"))
        << "nothing is saved any more, and only this tells the player";
    game.tap("loginpopup.loginBtn");
    waitForSignIn(game);
    server.forgetEverybody();
    game.killAndStart();
    game.goToTitle();
    EXPECT_TRUE(game.sees("loginpopup.loginBtn")) << "also at the start";
    EXPECT_EQ(MissingNames::take(), QStringList());
}

TEST(SignIn, PromisesOnlyWhatTheServerOffers) {
    const AccountServer server;
    const struct {
        QString Build::* missing;
        const char *button, *promise, *other;
    } cases[]{{&Build::savedCopy, "S11.showlead", "txt2", "txt4"},
        {&Build::rankingPage, "S11.LoadcloudSave", "txt4", "txt2"}};
    for (const auto& [missing, button, promise, other] : cases) {
        Build build = server.build();
        (build.*missing).clear();
        Game game(build);
        game.goToTitle();
        game.tap("setting_mc1");
        game.player().settle();
        game.tap(button);
        EXPECT_TRUE(game.sees(QString("loginpopup.") + promise)) << button;
        EXPECT_FALSE(game.sees(QString("loginpopup.") + other)) << button;
    }
}

TEST(CloudSave, TakesTheGameFromPhoneToPhone) {
    AccountServer server;
    Game first(server.build()), second(server.build());
    signIn(first);
    first.openLevel(4);
    first.player().settle();
    first.level()->record()["puzzle1"] = 2;
    leave(first);
    for (const int level : {1, 2}) solve(first, level), leave(first);
    const Value stars = first.configuration()[saved::StarArray1];
    ASSERT_TRUE(server.copy);
    server.copy->replace("\"TotalHintCount\":999999999", "\"TotalHintCount\":1000000009");

    // On the second phone, a case is open when the player signs in.
    second.goToTitle();
    second.openLevel(3);
    second.player().settle();
    second.level().skip();
    second.player().settle();
    second.tap("loginpopup.loginBtn");
    second.player().waitUntil([&] { return !second.sees("loginpopup"); }, "the sign-in");
    second.player().settle();
    EXPECT_FALSE(second.sees("SYNC_POP")) << "the question waits until the case is left";
    leave(second);
    EXPECT_EQ(second.text("SYNC_POP.lvl_count"), "2");
    EXPECT_EQ(second.text("SYNC_POP.lvl_count_local"), "1");
    EXPECT_EQ(second.text("SYNC_POP.case"), "Case 3");
    EXPECT_EQ(second.text("SYNC_POP.case_local"), "Case 4");
    choose(second, "LoadcloudSave");
    const auto hasTheFirst = [&] {
        EXPECT_EQ(solved(second), 2);
        EXPECT_EQ(server.score, "2") << "the score of the copy, not of this phone's old game";
        EXPECT_EQ(Value(second.configuration()[saved::StarArray1]), stars);
        EXPECT_EQ(second.configuration()[saved::TotalHintCount], 1000000009);
        EXPECT_EQ(second.file("File1to10.conf").object("Game4")["puzzle1"], Value(2));
        EXPECT_EQ(second.text("start_mc.vTxt2"), "3");
    };
    hasTheFirst();
    second.killAndStart();
    second.goToTitle();
    hasTheFirst();
    solve(second, 3);
    leave(second);

    // On the first phone, the player is asked, and keeps the game that is there.
    first.openLevel(4);
    first.player().settle();
    leave(first);
    EXPECT_EQ(first.text("SYNC_POP.lvl_count"), "3");
    EXPECT_EQ(first.text("SYNC_POP.lvl_count_local"), "2");
    EXPECT_EQ(first.text("SYNC_POP.coin_count"), "1000000009");
    EXPECT_EQ(first.text("SYNC_POP.coin_count_local"), "999999999");
    first.tap("LoadcloudSave");
    first.tap("alert.no");
    choose(first, "LoadlocalSave");
    EXPECT_FALSE(first.sees("SYNC_POP"));
    EXPECT_EQ(solved(first), 2);
    EXPECT_TRUE(server.copy->contains("\"LearderValue\":2"));

    // The second phone saves its own game again. Now the first one loads it, while a case is open there.
    second.openLevel(4);
    second.player().settle();
    leave(second);
    choose(second, "LoadlocalSave");
    EXPECT_TRUE(server.copy->contains("\"LearderValue\":3"));
    first.setVideos(TestAdverts::Next::pays);
    first.killAndStart();
    first.goToTitle();
    first.openLevel(4);
    first.player().follow(0);
    first.level()->record()["puzzle1"] = 1;
    first.tap("store");
    first.tap("mcWatchVideo");
    first.player().settle();
    choose(first, "LoadcloudSave");
    EXPECT_FALSE(first.level());
    EXPECT_EQ(first.screen(), "selectionLevel");
    first.wait(5000);
    first.killAndStart();
    first.goToTitle();
    EXPECT_EQ(solved(first), 3);
    EXPECT_EQ(first.file("File1to10.conf").object("Game4")["puzzle1"], Value(2));
    EXPECT_EQ(MissingNames::take(), QStringList());
}

TEST(CloudSave, UpdatesTheSwitchesInTheOpenSettings) {
    AccountServer server;
    server.copy = R"({"tcoin": 5, "LearderValue": 3, "voicesound": false})";
    Game game(server.build());
    game.goToTitle();
    game.tap("setting_mc1");
    game.player().settle();
    game.tap("gplayLogin");
    game.player().waitUntil([&] { return solved(game) == 3; }, "the copy");
    EXPECT_EQ(game.player().see("btnMute2").frame(), 2);
}

TEST(CloudSave, ABadAnswerChangesNothing) {
    const QByteArray endless(6'000'000, ' ');
    const struct {
        const char* what;
        const char* request;
        QByteArray answer;
        /// Label of the answer when the player asks for the copy; null if the player may choose.
        const char* told;
    } cases[]{
        {"no JSON", "GET /copy", Server::answer("<html>"), "nothing"},
        {"a list", "GET /copy", Server::answer("[5]"), "nothing"},
        {"without coins", "GET /copy", Server::answer(R"({"LearderValue": 9})"), "nothing"},
        {"without a count", "GET /copy", Server::answer(R"({"tcoin": 9})"), "nothing"},
        {"a list for a number", "GET /copy", Server::answer(R"({"tcoin": 5, "LearderValue": [9]})"),
            "nothing"},
        {"more cases than there are", "GET /copy", Server::answer(copyWith(1000)), "nothing"},
        {"too large", "GET /copy", Server::answer(copyWith(9) + endless), "nobody"},
        {"cut", "GET /copy", "HTTP/1.1 200 OK\r\nContent-Length: 900\r\n\r\n" + copyWith(9), "nobody"},
        {"broken", "GET /copy", Server::answer(copyWith(9), "500 Oh"), "nobody"},
        {"nowhere", "GET /copy", "", "nobody"},
        {"not saved", "PUT /copy", Server::answer("", "500 Oh"), nullptr},
        {"another was faster", "PUT /copy", Server::answer("", "412 Precondition Failed"), nullptr},
    };
    for (const auto& each : cases) {
        AccountServer server;
        Game game(server.build());
        signIn(game);
        solve(game, 1);
        leave(game);
        const QByteArray before = *server.copy;

        server.faults[each.request] = each.answer;
        solve(game, 2);
        leave(game);
        EXPECT_EQ(solved(game), 2) << each.what;
        EXPECT_EQ(*server.copy, before) << each.what;
        EXPECT_FALSE(game.sees("SYNC_POP")) << each.what;
        askForTheCopy(game);
        EXPECT_EQ(game.sees("SYNC_POP"), !each.told) << each.what;
        if (each.told) {
            EXPECT_EQ(game.player().see("RT_POP.txt2").label(), each.told) << each.what;
            game.tap("RT_POP.btnClose");
        } else {
            choose(game, "LoadlocalSave");
        }
        EXPECT_EQ(solved(game), 2) << each.what;
        game.tap("settingPanels.close_btn");

        server.faults.clear();
        game.openLevel(3);
        game.player().settle();
        leave(game);
        EXPECT_TRUE(server.copy->contains("\"LearderValue\":2")) << each.what;
    }
}

TEST(CloudSave, NeverTakesACopyThatThePlayerHasDeclined) {
    AccountServer server;
    server.copy = copyWith(3);
    server.faults["GET /copy"] = Server::answer("", "500 Oh");
    Game game(server.build());
    signIn(game);
    server.faults = {{"PUT /copy", Server::answer("", "500 Oh")}};
    askForTheCopy(game);
    choose(game, "LoadlocalSave");
    game.tap("settingPanels.close_btn");
    for (const bool savedNow : {false, true}) {
        game.killAndStart();
        game.goToTitle();
        play(game, 1, "drawer");
        EXPECT_EQ(solved(game), 0);
        EXPECT_FALSE(game.sees("SYNC_POP")) << "it doesn't ask about the declined copy again";
        EXPECT_EQ(server.copy->contains("drawer"), savedNow);
        server.faults.clear();
    }
}

TEST(CloudSave, AsksAtTheSignInIfDeviceAndServerBothHoldAGame) {
    const struct {
        const char* what;
        bool begun;
        int solved;  ///< cases solved on this device
        std::optional<QByteArray> copy;
        bool asked;
        int then;  ///< cases solved on this device after the sign-in
    } cases[]{
        {"a new device", false, 0, copyWith(3), false, 3},
        {"a case under way here", true, 0, copyWith(3), true, 0},
        {"fewer cases there", false, 2, copyWith(1), true, 2},
        {"as many", false, 1, copyWith(1), true, 1},
        {"only coins there", true, 0, copyWith(0), true, 0},
        {"nothing there", true, 1, {}, false, 1},
        {"a new game there", true, 1, R"({"tcoin": 5, "LearderValue": 0})", false, 1},
    };
    for (const auto& each : cases) {
        AccountServer server;
        server.copy = each.copy;
        Game game(server.build());
        game.goToTitle();
        if (each.begun) play(game, 4, "drawer");
        for (int level = 1; level <= each.solved; ++level) solve(game, level), leave(game);
        signIn(game);
        EXPECT_EQ(game.sees("SYNC_POP"), each.asked) << each.what;
        EXPECT_EQ(solved(game), each.then) << each.what;
        if (each.asked) {
            EXPECT_EQ(server.copy, each.copy) << each.what;
            choose(game, "LoadlocalSave");
        }
        EXPECT_EQ(server.copy->contains("drawer"), each.begun) << each.what;
        play(game, 5, "lamp");
        EXPECT_FALSE(game.sees("SYNC_POP")) << each.what << ", later";
        EXPECT_TRUE(server.copy->contains("lamp")) << each.what << ", later";

        game.tap("setting_mc1");
        game.player().settle();
        game.tap("switchAcc");
        game.player().waitUntil([&] { return game.sees("loginpopup"); }, "the sign-in to another account");
        waitForSignIn(game);
        EXPECT_TRUE(game.sees("SYNC_POP")) << each.what << ", in another account";
    }
}

TEST(CloudSave, AsksAtTheNextStartIfTheSignInBroughtNoCopy) {
    AccountServer server;
    server.copy = copyWith(1);
    server.faults["GET /copy"] = Server::answer("", "503 Busy");
    Game game(server.build());
    game.goToTitle();
    play(game, 4, "drawer");
    signIn(game);
    EXPECT_FALSE(game.sees("SYNC_POP"));
    server.faults.clear();
    game.killAndStart();
    game.goToTitle();
    choose(game, "LoadcloudSave");
    EXPECT_EQ(solved(game), 1);
    EXPECT_EQ(game.screen(), "Title");
}

TEST(CloudSave, NeverReplacesAnotherPhonesCopyUnasked) {
    AccountServer server;
    Game first(server.build()), second(server.build());
    signIn(first);
    signIn(second);
    solve(first, 1);
    leave(first);
    solve(second, 2);
    second.phone().backPressed();  // at once, while the stars appear
    second.tap("exit_btn1");
    second.player().settle();
    EXPECT_TRUE(server.copy->contains("\"Game1\":true"));
    second.killAndStart();
    second.goToTitle();
    play(second, 4, "drawer");
    ASSERT_TRUE(second.sees("SYNC_POP"));

    // While the second phone still asks, the first one saves again and replaces the copy in question.
    play(first, 5, "lamp");
    choose(second, "LoadlocalSave");
    EXPECT_TRUE(server.copy->contains("lamp"));
    ASSERT_TRUE(second.sees("SYNC_POP")) << "the player is asked about the new copy";
    choose(second, "LoadlocalSave");
    EXPECT_TRUE(server.copy->contains("drawer"));

    // A phone may run for weeks, so each must ask again whenever the other one has saved.
    for (Game* phone : {&first, &second}) {
        play(*phone, 6, "candle");
        ASSERT_TRUE(phone->sees("SYNC_POP"));
        choose(*phone, "LoadlocalSave");
    }
}

/// The server answers when the next case is already open.
TEST(CloudSave, AsksAPlayerWhoGoesOnOnlyAfterTheNextCase) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    solve(game, 1);
    server.copy = copyWith(3);  // by another phone
    game.tap("mcNext");
    game.player().settle();
    EXPECT_FALSE(game.sees("SYNC_POP"));
    leave(game);
    EXPECT_TRUE(game.sees("SYNC_POP"));
}

/// The check begins at the end of a case, and the server answers when a new game is already open.
TEST(CloudSave, DoesNotInterruptTheGameAfterTheOneThatItSaves) {
    for (const char* button : {"mcNext", "playagnbtn1"}) {
        AccountServer server;
        Game game(server.build());
        signIn(game);
        game.openLevel(1);
        game.player().settle();
        server.copy = copyWith(3);  // by another phone
        server.late = 500;
        game.level().skip();
        game.tap(button);
        game.player().settle();
        EXPECT_FALSE(game.sees("SYNC_POP")) << button;
        leave(game);
        EXPECT_TRUE(game.sees("SYNC_POP")) << button;
    }
}

TEST(CloudSave, NamesTheCaseThatTheTitleOffers) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    solve(game, 6);  // there is no case 7
    leave(game);
    askForTheCopy(game);
    EXPECT_EQ(game.text("SYNC_POP.case"), "Case 8");
    EXPECT_EQ(game.text("SYNC_POP.case_local"), "Case " + game.text("start_mc.vTxt2"));
}

TEST(CloudSave, ContinuesOnAnotherPhoneFromTheLastSave) {
    AccountServer server;
    Game first(server.build()), second(server.build());
    signIn(first);
    play(first, 4, "drawer");
    first.openLevel(4);
    first.player().settle();
    first.level()->record()["lamp"] = 1;
    first.phone().wentToBackground();
    first.kill();

    signIn(second);
    EXPECT_EQ(second.file("File1to10.conf").object("Game4")["drawer"], Value(1));
    play(second, 4, "cellar");

    first.start();
    first.goToTitle();
    EXPECT_EQ(first.file("File1to10.conf").object("Game4")["lamp"], Value(1));
    play(first, 4, "garden");
    EXPECT_TRUE(first.sees("SYNC_POP"));
    EXPECT_TRUE(server.copy->contains("cellar")) << "neither has lost anything";
}

/// Some servers can't distinguish two saves within one second, and any answer may get lost.
TEST(CloudSave, RetriesARefusedSaveASecondLater) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    server.tellsSecondsOnly = true;
    for (const char* deed : {"drawer", "lamp"}) {
        play(game, 4, deed);
        EXPECT_TRUE(server.copy->contains(deed));
    }
    server.losesAnswers = true;
    play(game, 4, "cellar");
    server.losesAnswers = false;
    play(game, 4, "garden");
    EXPECT_TRUE(server.copy->contains("garden"));
    EXPECT_FALSE(game.sees("SYNC_POP")) << "the other save was this phone's own";
}

TEST(CloudSave, SaysWhenThereIsNoCopy) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    for (const std::optional<QByteArray>& none :
        {std::optional<QByteArray>(), {""}, {"[5]"}, {copyWith(9).chopped(5)}}) {
        server.copy = none;
        askForTheCopy(game);
        EXPECT_EQ(game.player().see("RT_POP.txt2").label(), "nothing");
        EXPECT_TRUE(server.copy && server.copy->contains("LearderValue")) << "now there is one";
        game.tap("RT_POP.btnClose");
    }

    server.answering = false;
    game.tap("LoadcloudSave");
    game.machine().clock.advance(21'000);
    EXPECT_EQ(game.player().see("RT_POP.txt2").label(), "nobody");
}

TEST(CloudSave, LetsThePlayerStopWaitingForTheCopy) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    server.late = 300;
    game.tap("setting_mc1");
    game.player().settle();
    game.tap("LoadcloudSave");
    game.tap("RT_POP.btnClose");
    game.player().settle();
    EXPECT_FALSE(game.sees("SYNC_POP") || game.sees("RT_POP"));
}

TEST(CloudSave, AsksToSignInAgainIfTheServerForgotThePlayer) {
    AccountServer server;
    Game game(server.build());
    signIn(game);
    server.forgetEverybody();
    askForTheCopy(game);
    EXPECT_FALSE(game.sees("RT_POP"));
    game.tap("loginpopup.loginBtn");
    waitForSignIn(game);
    EXPECT_TRUE(game.configuration()[saved::CloudCheck1]);
}
