#include "tests/playedcase.h"

/// The first case as players get it.
class FirstCase : public PlayedCase {
protected:
    FirstCase() : PlayedCase(Module::packaged("Qm_1")) {}
};

TEST_F(FirstCase, GivesPointsForFollowedHintsButNotForSkippedPuzzles) {
    player.follow();
    EXPECT_EQ(host.points, 100 - 2 * 4);
}

TEST_F(FirstCase, IsSolvedWithTheGuide) {
    player.learns = true;
    player.follow();
}

TEST_F(FirstCase, ALongRemarkStaysUntilItCanBeRead) {
    const Object carOpened{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"toturial1", 1},
        {"panel1", 1}, {"puzzle17", 4}, {"puzzle16", 1}, {"puzzle1", 2}, {"puzzle2", 2}};
    for (const char* language : {"english", "japanese"}) {
        host.library().texts().setLanguage(language);
        open(carOpened);
        tap("mov2");
        player.tap("mc2a.frame");
        player.wait(5000);
        EXPECT_TRUE(player.sees("Mtxt")) << language;
        player.wait(1500);
        EXPECT_FALSE(player.sees("Mtxt")) << language;
    }
}

TEST_F(FirstCase, AnswersForWhatAnItemWasDroppedOn) {
    Object record{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"toturial1", 1},
        {"toturial2", 1}, {"panel1", 1}, {"puzzle17", 4}, {"puzzle16", 1}, {"puzzle2", 1}};
    record.list("invFrameHint").append(9);
    open(record);
    for (const auto& [spot, part, answer] :
        {std::tuple{"mov2", "mc2a.frame", "photograph"}, {"mov5", "panell.tea", "tea"}}) {
        tap(spot);
        player.dragItem(9, part);
        player.wait(600);
        EXPECT_TRUE(player.see("Mtxt.txt").text().contains(answer)) << part;
        tap("but");
    }
}

/// A card ticks the first objective, and then shows the next one. It must not cut off what the player asked
/// for in the meantime.
TEST_F(FirstCase, TheNextObjectiveWaitsUntilARemarkWasRead) {
    open({{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"toturial1", 1}, {"toturial2", 1},
        {"panel1", 1}, {"panel2", 1}, {"puzzle17", 4}, {"puzzle16", 1}, {"ipuzzle2", 5}});
    player.tap("cat");
    player.wait(3500);
    EXPECT_TRUE(player.sees("Mtxt"));
    const auto next = [this] { return !player.sees("Mtxt") && !player.sees("taskcompl.taskpan.a1"); };
    player.waitUntil(next, "the next objective");
    EXPECT_TRUE(player.sees("taskcompl"));
}

/// Tested in a film, and then in a conversation.
TEST_F(FirstCase, MouthsMoveUntilTheLineEndsOrATapTurnsThePage) {
    host.audible = true;
    player.tap("nxtbtn");
    const auto seenOf = [&](const char* part) {
        QStringList seen;
        for (int look = 0; look < 100; ++look, player.wait(50))
            if (const QString label = player.see("person")[part].label(); !seen.contains(label))
                seen << label;
        return seen;
    };
    for (const char* wayOn : {"zm1.t1", "stxt.nextbtn"}) {
        player.waitUntil([&] { return player.sees("person"); }, "somebody to speak");
        EXPECT_EQ(seenOf("mouth").size(), 3) << "closed, small and open";
        EXPECT_FALSE(player.sees(wayOn));
        player.waitUntil([&] { return player.sees(wayOn); }, "the end of the line");
        player.wait(150);
        EXPECT_FALSE(host.clock.awaited()) << "a moving face doesn't hold up the game";
        EXPECT_EQ(seenOf("mouth"), QStringList("closed"));
        EXPECT_TRUE(seenOf("eyes").contains("shut")) << "a blink";
        for (int page = 0; page < 2; ++page) {  // turns the second page in mid-sentence
            const QString line = player.see("talk.txt").text();
            player.waitUntil([&] { return player.reachable("talk"); }, "a page that can be tapped");
            player.tap("talk");
            const auto turned = [&] { return player.sees("talk") && player.see("talk.txt").text() != line; };
            player.waitUntil(turned, "the next page");
        }
        for (int film = 0; film < 2 && player.sees("skipbtn"); ++film) {
            player.waitUntil([&] { return player.reachable("skipbtn"); }, "the skip button");
            player.tap("skipbtn");
            player.wait(100);
        }
    }
}

TEST_F(FirstCase, MusicIsQuieterWhileSomebodySpeaks) {
    host.audible = true;
    player.tap("nxtbtn");
    player.wait(100);
    EXPECT_EQ(level->musicVolume(), 0.5);
    player.waitUntil([this] { return player.sees("person"); }, "the first line");
    EXPECT_EQ(level->musicVolume(), 0.25);
    while (player.sees("zm1") || player.sees("zm2")) {
        player.waitUntil([this] { return player.reachable("skipbtn"); }, "the film's skip button");
        player.tap("skipbtn");
        player.wait(100);
    }
    player.waitUntil([this] { return player.sees("stxt"); }, "somebody to speak");
    EXPECT_EQ(level->musicVolume(), 0.1);
    player.waitUntil([this] { return player.reachable("skipbtn"); }, "the skip button");
    player.tap("skipbtn");
    EXPECT_EQ(level->musicVolume(), 1);
}

/// The fuse cabinet and the engine are left in the workshop. While the tool box is locked, its code is worth
/// a look, too: half of it is on the generator, and half on the road.
TEST_F(FirstCase, TheSearchButtonDoesNotMarkTheWayToAFinishedRoad) {
    for (const auto& [toolBox, marks] : {std::pair{4, 2}, {1, 4}}) {
        open({{"saved", "saved"}, {"labelname", "main2"}, {"task1", 1}, {"toturial1", 1}, {"toturial2", 1},
            {"panel1", 1}, {"panel2", 1}, {"panel4", 1}, {"tasvar1", 2}, {"puzzle17", 4}, {"puzzle16", 1},
            {"puzzle2", 3}, {"puzzle3", 1}, {"puzzle4", 1}, {"puzzle4a", 1}, {"puzzle4b", 1}, {"puzzle4c", 1},
            {"puzzle5", 1}, {"puzzle6", 1}, {"puzzle7", 2}, {"puzzle8", 3}, {"puzzle9", 1}, {"puzzle10", 1},
            {"puzzle11", 1}, {"puzzle12", 2}, {"puzzle13", 1}, {"puzzle14", 2}, {"ipuzzle2", 5},
            {"ipuzzle4", toolBox}, {"ipuzzle6", 1}});
        player.tap("s_hint");
        EXPECT_EQ(player.see("BGHintpath_mc").children().size(), size_t(marks)) << toolBox;
    }
}

/// If the evidence is found first, the last conversation waits until the one about the air purifier is over.
TEST_F(FirstCase, TheLastWordsAreSaidLast) {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"toturial1", 1}, {"toturial2", 1},
        {"toturial4", 1}, {"puzzle17", 4}, {"puzzle16", 1}, {"panel1", 1}, {"panel3", 1}, {"panel4", 1},
        {"task1", 1}, {"puzzle8", 3}, {"puzzle15", 4}, {"ipuzzle2", 4}};
    for (const int item : {1, 6}) record.list("invFrameHint").append(item);
    open(record);
    tap("mov15 panell.obj16");
    EXPECT_EQ(remembered("puzzle15"), 5);
    EXPECT_FALSE(player.sees("stxt4"));
    tap("but item:1");
    player.dragItem(6, "panell.mc");
    player.settle();
    EXPECT_TRUE(player.sees("stxt1"));
    tap("nextbtn closetextbtn");
    EXPECT_TRUE(player.sees("stxt4"));
    EXPECT_EQ(remembered("tasvar2"), 0);
    tap("nextbtn closetextbtn");
    EXPECT_EQ(scene(), "cong");
}

/// The first case just before the door's lock, with the tool box in the bag.
class PuzzlesOfTheFirstCase : public FirstCase {
protected:
    PuzzlesOfTheFirstCase() {
        Object record{{"saved", "saved"}, {"labelname", "main1"}, {"toturial1", 1}, {"toturial2", 1},
            {"puzzle17", 4}, {"puzzle16", 1}, {"panel1", 1}, {"panel3", 1}, {"task1", 1}, {"ipuzzle6", 1},
            {"puzzle8", 2}, {"ipuzzle4", 1}, {"puzzle10a", 1}};
        record.list("invFrameHint").append(14);
        open(record);
        player.settle();
    }
};

TEST_F(PuzzlesOfTheFirstCase, CanBeSolvedByHand) {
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
}

TEST_F(PuzzlesOfTheFirstCase, CountOnceWhenSkippedDuringTheLastMove) {
    tap("item:14 puzz40.a3 puzz40.a5 puzz40.m2 puzz40.a2 puzz40.m1 puzz40.a2 puzz40.m2");
    player.tap("skipbutton");
    player.tap("puzz40.m4");
    player.settle();
    EXPECT_EQ(remembered("ipuzzle4"), 2);
}

TEST_F(PuzzlesOfTheFirstCase, AreNotSkippedForCoinsOnceSolved) {
    tap("mov8 n1 n1 n1 n1 n1 n1 n1 n1 n2 n2 n2 n2 n2 n2 n2");
    player.tap("n2");
    player.tap("skipbutton");
    player.settle();
    EXPECT_EQ(remembered("puzzle8"), 3);
    EXPECT_EQ(host.skips, 0);
}
