// Tests the kinds of puzzle that all cases can use.
#include "engine/puzzles/dials.h"
#include "engine/puzzles/pairs.h"
#include "engine/puzzles/slidingpieces.h"
#include "tests/puzzles.h"

// ---------------------------------------------------------------- the lock

TEST_F(Puzzles, TheLeftDialTurnsTheRightOneToo) {
    openLock();
    tap("n1");
    EXPECT_EQ(frames("n1 n2"), Order({13, 3}));
    for (int i = 0; i < 7; ++i) tap("n1");
    EXPECT_EQ(frames("n1 n2"), Order({6, 10}));
    for (int i = 0; i < 8; ++i) tap("n2");
    EXPECT_EQ(frames("n1 n2"), Order({6, 6}));
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, QuickTapsOpenTheLockOnlyIfTheyStopAtTheGoal) {
    openLock();
    const auto tapFast = [this](const QString& dial, int times) {
        for (int i = 0; i < times; ++i) player.tap(dial);
    };
    tapFast("n1", 8);
    tapFast("n2", 9);
    player.settle();
    EXPECT_EQ(timesSolved, 0) << "past the goal";
    tapFast("n2", 11);
    player.settle();
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- other locks with dials

TEST_F(Puzzles, ALongPressTurnsADialOnlyOnce) {
    draw(row("n", 1, 8, 100), puzzleOf<Dials>({.start = {1}, .goal = {5}}));
    player.tap("n1", [this] { clock.advance(800); });
    EXPECT_EQ(frames("n1"), Order({2}));
}

TEST_F(Puzzles, ALockThatCatchesCannotBeTurnedPastItsGoal) {
    draw(row("n", 2, 12, 100) + row("a", 2, 2, 200),
        puzzleOf<Dials>({.start = {1, 2}, .goal = {3, 2}, .button = "a", .catches = true}));
    for (int i = 0; i < 4; ++i) player.tap(board()["a1"].boxOnCanvas().center());
    player.settle();
    EXPECT_EQ(frames("n1 n2"), Order({3, 2}));
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, ALockWithAHandleIsTriedOnlyByTheHandle) {
    draw(row("n", 3, 8, 100) + row("a", 3, 2, 200) + row("lock", 1, 2, 300),
        puzzleOf<Dials>({.start = {8, 6, 3}, .goal = {1, {6, 7}, {}}, .button = "a", .handle = "lock1"}));
    tap("lock1");
    EXPECT_EQ(sounds.count("refused"), 1);
    tap("n1 a1 a3");
    EXPECT_EQ(frames("n1 n2 n3"), Order({1, 6, 4}));
    EXPECT_TRUE(puzzle->solved()) << "the second dial has two right positions, and the third is always right";
    EXPECT_EQ(timesSolved, 0);
    tap("lock1");
    EXPECT_EQ(timesSolved, 1);
    EXPECT_EQ(frames("lock1"), Order({2}));
}

TEST_F(Puzzles, ARightDialGlowsOnceItStops) {
    draw(row("a", 2, 10, 100),
        puzzleOf<Dials>({.start = {1, 10}, .goal = {2, 1}, .dial = "a", .rightGlow = 0x33ff00}));
    const auto glowing = [this](const Name& dial) { return board()[dial].glow() == QColor(0x33ff00); };
    tap("a1");
    EXPECT_TRUE(glowing("a1"));
    EXPECT_FALSE(glowing("a2"));
    tap("a1 a2");
    EXPECT_FALSE(glowing("a1"));
    EXPECT_TRUE(glowing("a2"));
}

TEST_F(Puzzles, OnlyWhatTheWindowsShowCounts) {
    openWindows();
    EXPECT_EQ(frames("a1 a2"), Order({4, 1}));
    tap("n1");
    EXPECT_EQ(frames("a1 a2"), Order({1, 1}));
    tap("n2 n2");
    EXPECT_EQ(timesSolved, 0);
    tap("n1");
    EXPECT_EQ(timesSolved, 1) << "two positions show the same";
}

TEST_F(Puzzles, ASkippedLockShowsItsSolution) {
    openWindows();
    tap("n1");
    puzzle->showSolved();
    EXPECT_EQ(frames("n1 n2 a1 a2"), Order({1, 3, 4, 2}));
}

// ---------------------------------------------------------------- Otto's tools

TEST_F(Puzzles, ToolsCanBePutInTheirHolesInAnyOrder) {
    openTools();
    EXPECT_FALSE(player.sees("alpha11"));
    player.tap("g3");
    player.tap("g1");  // the first tool is still flying
    player.settle();
    EXPECT_EQ(frames("t1 t2 t3 t4 t5"), Order({2, 1, 2, 1, 1}));
    EXPECT_FALSE(player.sees("g3"));
    tap("g5 g4");
    EXPECT_EQ(timesSolved, 0);
    tap("g2");
    EXPECT_EQ(timesSolved, 1);
    EXPECT_TRUE(player.sees("alpha11"));
}

TEST_F(Puzzles, ASolvedBoardShowsAllToolsInTheirHoles) {
    openTools();
    puzzle->showSolved();
    EXPECT_TRUE(puzzle->solved());
    EXPECT_EQ(frames("t1 t2 t3 t4 t5"), Order({2, 2, 2, 2, 2}));
    EXPECT_FALSE(player.sees("g1"));
}

// ---------------------------------------------------------------- hidden things

TEST_F(Puzzles, AfterTooManyMissesAllThingsHideAgain) {
    openHidden();
    const auto miss = [this] {
        player.tap(QPointF(1000, 600));
        player.settle();
    };
    const QPointF found = board()["g2"].boxOnCanvas().center();
    player.tap(found);
    player.wait(200);
    player.tap(found);  // the thing has just left this place
    player.settle();
    EXPECT_FALSE(player.sees("g2"));
    EXPECT_EQ(frames("t1 t2 t3"), Order({1, 2, 1}));
    miss();
    miss();
    EXPECT_EQ(board()["textprint"].text(), "1");
    EXPECT_FALSE(player.sees("popupwrong"));
    miss();
    EXPECT_TRUE(player.sees("popupwrong"));
    miss();  // the panel blocks this press
    EXPECT_EQ(board()["textprint"].text(), "0");
    tap("playbtn");
    EXPECT_EQ(frames("t1 t2 t3"), Order({1, 1, 1}));
    EXPECT_EQ(board()["textprint"].text(), "3");
    tap("g3 g2 g1");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- the engine

TEST_F(Puzzles, AChosenPistonMarksWhereItCanSlide) {
    openEngine();
    const int hole = 10, goal = 11;
    for (const auto& [taps, free] : {std::pair<QString, Order>{"a10", {goal, hole, goal}},
             {"a10 a10", {hole, hole, hole}},                         // the second tap lets go
             {"a1", {goal, hole, hole}}, {"a4", {hole, hole, hole}},  // this piston has nowhere to go
             {"a4 a10", {hole, hole, hole}},                          // the second tap only lets go of a4
             {"a1 a6", {hole, hole, hole}},                           // the hole is too far away
             {"a2", {hole, hole, hole}}}) {                           // a hole can't be chosen
        puzzle->deal();
        tap(taps);
        EXPECT_EQ(frames("a2 a6 a12"), free) << taps.toStdString();
    }
    EXPECT_FALSE(sounds.contains("sound38"));
}

TEST_F(Puzzles, ThePistonsCanBePutInOrder) {
    openEngine();
    tap("a5 a6 a4 a5 a3 a4 a1 a2 a2 a3 a10 a2 a2 a1 a11 a10 a10 a2 a5 a11 a6 a5 a7 a6 a8 a7 a9 a8 a1 a9 a2 "
        "a1 a11 a10");
    EXPECT_EQ(timesSolved, 0);
    tap("a10 a2");
    EXPECT_EQ(timesSolved, 1);
    EXPECT_EQ(board().label(), "set");
}

// ---------------------------------------------------------------- pieces that are exchanged

TEST_F(Puzzles, NeighboursSwapAndTheSecondRowFollows) {
    openRow();
    for (const auto& [taps, order] : {std::pair<QString, Order>{"q1 q3", {3, 5, 4, 2, 1}},
             {"q1 q1 q2", {3, 5, 4, 2, 1}},  // the second tap lets go, the third chooses another piece
             {"q3", {3, 4, 5, 2, 1}}, {"q3 q4 q4 q5", {3, 4, 2, 1, 5}}}) {
        tap(taps);
        EXPECT_EQ(frames("q1 q2 q3 q4 q5"), order) << taps.toStdString();
        EXPECT_EQ(frames("s1 s2 s3 s4 s5"), order) << taps.toStdString();
    }
    EXPECT_EQ(sounds.count("refused"), 1);
    EXPECT_EQ(sounds.count("swap"), 3);
    EXPECT_TRUE(board()["q5"].glow().isValid()) << "in its place";
    EXPECT_FALSE(board()["q4"].glow().isValid());
}

TEST_F(Puzzles, PiecesThatAreNotNeighboursBothShake) {
    openRow();
    const auto places = [this] { return std::pair(board()["q1"].x(), board()["q3"].x()); };
    const auto [one, other] = places();
    tap("q1");
    player.tap("q3");
    player.wait(30);
    EXPECT_NE(places().first, one);
    EXPECT_NE(places().second, other);
    player.settle();
    EXPECT_EQ(places(), std::pair(one, other));
}

TEST_F(Puzzles, WithoutGroovesAPieceReachesEveryGap) {
    draw(row("a", 6, 3, 100),
        puzzleOf<SlidingPieces>({.start = {1, 3, 3, 3, 3, 2}, .goal = {3, 2, 1}, .gap = 3}));
    tap("a1 a6");
    EXPECT_EQ(frames("a1 a6"), Order({1, 2})) << "no gap";
    tap("a1 a3");
    player.draw({"a6", "a4", "a2"});
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "a piece can also be dragged there";
}

TEST_F(Puzzles, ASolvedBoardShowsEachPieceOnce) {
    draw(row("a", 4, 4, 100), puzzleOf<SlidingPieces>({.start = {1, 2, 3, 4}, .goal = {4, 2}}));
    tap("a1");
    puzzle->showSolved();
    EXPECT_EQ(frames("a1 a2 a3 a4"), Order({4, 2, 1, 3}));
    player.wait(200);
    EXPECT_EQ(board()["a1"].scaleX(), 1) << "no piece is chosen any more";
    openEngine();
    puzzle->showSolved();
    EXPECT_EQ(board().label(), "set");
}

// ---------------------------------------------------------------- cards in pairs

TEST_F(Puzzles, APairStaysAndIgnoresTaps) {
    openCards();
    const QString all = "s1 s2 s3 n1 n2 n3";
    for (const auto& [taps, order] : {std::pair<QString, Order>{"s1", {2, 1, 1, 1, 1, 1}},
             {"s1", {1, 1, 1, 1, 1, 1}}, {"s1 n2", {1, 1, 1, 1, 1, 1}}, {"s1 n1", {3, 1, 1, 3, 1, 1}},
             {"s1 n1 s1 n1 s2", {3, 2, 1, 3, 1, 1}}}) {
        tap(taps);
        EXPECT_EQ(frames(all), order) << taps.toStdString();
    }
    tap("n2 n3");
    EXPECT_EQ(timesSolved, 0);
    tap("s3");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, CardsThatDifferTurnBackSoonOrAtTheNextPress) {
    openCards();
    for (const char* card : {"s1", "n2"}) player.tap(card);
    player.wait(1100);
    EXPECT_EQ(frames("s1 n2 s3"), Order({2, 2, 1}));
    player.wait(100);
    EXPECT_EQ(frames("s1 n2 s3"), Order({1, 1, 1}));
    for (const char* card : {"s1", "n2", "s3", "n3"}) player.tap(card);
    player.settle();
    EXPECT_EQ(frames("s1 n2 s3 n3"), Order({1, 1, 3, 3})) << "the third card has found its own partner";
}

TEST_F(Puzzles, FaceUpCardsRefuseAWrongPair) {
    draw(row("s", 2, 2, 100) + row("n", 2, 2, 200), puzzleOf<Pairs>({.pairs = 2, .sound = "card"}));
    tap("s1 n2 s1 n1 s1");
    EXPECT_EQ(frames("s1 n1 s2 n2"), Order({2, 2, 1, 1}));
    EXPECT_EQ(sounds.count("refused"), 1);
    EXPECT_EQ(sounds.count("card"), 5) << "a matched card does nothing, but is heard";
}

TEST_F(Puzzles, ACardOfAWrongPairCanBePressedAgainAtAnyMoment) {
    for (const int later : {400, 1100, 1250}) {  // also while the wrong pair shakes
        draw(row("s", 2, 2, 100) + row("n", 2, 2, 200), puzzleOf<Pairs>({.pairs = 2}));
        for (const char* card : {"s1", "n2"}) player.tap(card);
        player.wait(later);
        for (const char* card : {"s1", "n1"}) {
            player.tap(board()[card].boxOnCanvas().center());
            player.wait(200);
        }
        player.settle();
        EXPECT_EQ(frames("s1 n1 s2 n2"), Order({2, 2, 1, 1})) << "after " << later << " ms";
    }
}

// ---------------------------------------------------------------- keys in the right order

TEST_F(Puzzles, AWrongKeyResetsAllAndDoesNotStartANewTry) {
    openLamps();
    for (const auto& [taps, lit, right] : {std::tuple<QString, Order, int>{"a2", {1, 2, 1, 1}, 1},
             {"a3", {1, 2, 2, 1}, 2}, {"a2", {1, 1, 1, 1}, 0},  // wrong now, though it is first in order
             {"a3", {1, 1, 1, 1}, 0}, {"a2 a4", {1, 1, 1, 1}, 0}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4"), lit) << taps.toStdString();
        EXPECT_EQ(frames("n1 n2 n3 n4"), lit) << taps.toStdString();
        EXPECT_EQ(board()["meter1"].frame(), right + 1) << taps.toStdString();
    }
    tap("a2 a3 a1");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AKeyThatDoesNotStayDownComesUpAgain) {
    openKeys(false);
    player.tap("a2");
    EXPECT_EQ(frames("a2"), Order({2}));
    player.settle();
    EXPECT_EQ(frames("a2"), Order({1}));
    EXPECT_EQ(board()["meter1"].frame(), 2);
}

TEST_F(Puzzles, TheBoardPlaysOnAfterEachLegOfTheOrder) {
    openLegs();
    tap("n2 n2");
    EXPECT_EQ(frames("meter1"), Order({3}));
    tap("n3");
    EXPECT_EQ(board().label(), "a2");
    EXPECT_EQ(frames("meter1"), Order({1})) << "the next leg counts from the beginning";
    tap("n2");
    EXPECT_EQ(board().label(), "a1") << "a wrong key leads back to the beginning";
    tap("n2 n2 n3 n4");
    EXPECT_EQ(board().label(), "a3");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AKeyPressedWhileTheBoardMovesGoesDownAtOnce) {
    openLegs();
    tap("n2 n2");
    player.tap("n3");
    clock.advance(200);
    const QPointF lastKey = board()["n4"].boxOnCanvas().center();
    stage.press(lastKey);
    stage.release(lastKey);
    EXPECT_EQ(frames("n4"), Order({2}));
    EXPECT_EQ(timesSolved, 0);
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "it counts when the board has stopped";
}

TEST_F(Puzzles, AKeyCannotOvertakeThoseThatWait) {
    openLegs();
    InputLock moving = board().lockInput();
    for (const char* key : {"n2", "n2", "n3"}) player.tap(board()[key].boxOnCanvas().center());
    moving.reset();
    clock.advance(1);  // replays only the first of the three keys; the others still wait
    const QPointF lastKey = board()["n4"].boxOnCanvas().center();
    player.tap(lastKey);
    player.settle();
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- codes

TEST_F(Puzzles, AWrongCodeBlinksUntilItClearsOrAKeyIsPressed) {
    openSigns();
    tap("a1");
    EXPECT_EQ(frames("n1 n2"), Order({2, 1}));
    player.tap("a2");
    player.wait(200);
    EXPECT_EQ(sounds.back(), "refused");
    EXPECT_EQ(frames("n1 n2"), Order({2, 4})) << "the wrong code can be seen for a moment";
    player.settle();
    EXPECT_EQ(frames("n1 n2"), Order({1, 1}));
    EXPECT_EQ(board()["n1"].alpha(), 1);
    tap("a3");
    player.tap("a1");
    player.wait(200);
    tap("a1");
    EXPECT_EQ(frames("n1 n2"), Order({2, 1}));
    EXPECT_EQ(timesSolved, 0);
    tap("a3");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AKeypadChecksItsCodeOnlyOnEnter) {
    openKeypad();
    for (const auto& [taps, shown, times] : {std::tuple{"r1 r1 r2", "99A", 0}, {"r3", "", 0},  // one too many
             {"r1", "9", 0}, {"enter1", "9", 0},  // a code that is too short isn't wrong yet
             {"r2", "9A", 0}, {"enter1", "", 0}, {"r1 r1", "99", 0}, {"enter1", "99", 1}}) {
        tap(taps);
        EXPECT_EQ(board()["txt"].text(), shown) << taps;
        EXPECT_EQ(timesSolved, times) << taps;
    }
}

TEST_F(Puzzles, ASkippedCodeReplacesWhatWasTyped) {
    openKeypad();
    tap("r3 r2 r1");
    player.tap("enter1");
    player.wait(300);  // the wrong code blinks, and is about to be erased
    puzzle->showSolved();
    player.settle();
    EXPECT_EQ(board()["txt"].text(), "99");
}

TEST_F(Puzzles, DigitsCanBeDeletedAndAWrongCodeClearsWhenTried) {
    openDoorKeys();
    const auto shown = [this]() -> QString {
        return board()["Txt1"].text() + board()["Txt2"].text() + board()["Txt3"].text();
    };
    for (const auto& [taps, digits, times] :
        {std::tuple{"clr1 q1 q2 q3", "120", 0}, {"q1", "120", 0},  // a digit too many
            {"enter1", "", 0}, {"q3 q1 q1 clr1", "01", 0}, {"q2", "012", 0}, {"enter1", "012", 1}}) {
        tap(taps);
        EXPECT_EQ(shown(), digits) << taps;
        EXPECT_EQ(timesSolved, times) << taps;
    }
}
