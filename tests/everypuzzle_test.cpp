// Tests that every kind of puzzle must pass.
#include "engine/puzzles/dials.h"
#include "engine/puzzles/slidingpieces.h"
#include "tests/puzzles.h"

/// The solved puzzle is shown for a moment. A hasty press must not spoil it.
TEST_F(Puzzles, NothingCanBePressedAfterTheSolvingPress) {
    for (const auto& [open, before, last] : {std::tuple{&Puzzles::openLamps, "a2 a3", "a1"},
             {&Puzzles::openSigns, "a1", "a3"}, {&Puzzles::openCrank, "n1 n1 s2 n2 n2 s2 n3 n3 s2 n4", "n4"},
             {&Puzzles::openMaze, "r3 r7", "r11"}}) {
        timesSolved = 0;
        (this->*open)();
        tap(before);
        player.tap(last);
        EXPECT_TRUE(stage.root().inputLocked()) << last;
        player.settle();
        EXPECT_EQ(timesSolved, 1) << last;
    }
}

TEST_F(Puzzles, PressingWhatNextNamesSolvesIt) {
    const auto solves = [this](const char* what, const QByteArray& drawn, const MakePuzzle& make) {
        SCOPED_TRACE(what);
        draw(drawn, make);
        follow();
    };
    solves("dials with a handle", row("n", 3, 8, 100) + row("lock", 1, 2, 300),
        puzzleOf<Dials>({.start = {8, 6, 3}, .goal = {{3, 4}, 5, {}}, .handle = "lock1"}));
    solves("nine pictures, any two of which change places", row("a", 9, 9, 100),
        puzzleOf<SlidingPieces>({.start = {6, 1, 3, 5, 2, 4, 7, 8, 9}, .goal = {8, 5, 4, 7, 2, 6, 9, 1, 3}}));
    solves("eight pieces on a net, four of which count", row("a", 8, 8, 100),
        puzzleOf<SlidingPieces>({.start = {1, 2, 3, 4, 5, 6, 7, 8},
            .goal = {2, 8, 4, 6},
            .joined = {{1, 3}, {1, 8}, {2, 4}, {2, 5}, {3, 8}, {4, 6}, {5, 7}, {6, 7}, {7, 8}}}));
    for (const auto open : {&Puzzles::openLock, &Puzzles::openCards, &Puzzles::openArrow, &Puzzles::openBelt,
             &Puzzles::openLamps, &Puzzles::openCrank, &Puzzles::openSigns, &Puzzles::openKeypad,
             &Puzzles::openHidden, &Puzzles::openDoorKeys, &Puzzles::openStrip, &Puzzles::openDial,
             &Puzzles::openCups}) {
        timesSolved = 0;
        (this->*open)();
        follow();
    }
}

/// A picture may go on showing its puzzle, while its lid opens, for example.
TEST_F(Puzzles, ASkippedPuzzleShowsItsSolution) {
    for (const auto& [open, before, part, solution] : {std::tuple{&Puzzles::openPictures, "a2", "n3.c3", 1},
             {&Puzzles::openArrow, "a5", "a1", 1}, {&Puzzles::openMaze, "r5", "q4", 1}}) {
        (this->*open)();
        player.tap(before);
        puzzle->showSolved();
        player.settle();
        EXPECT_TRUE(puzzle->solved()) << part;
        EXPECT_EQ(board()[part].frame(), solution) << part;
    }
}

/// Presses these parts one after another, three a second. Presses where they are at the start, even if they
/// move meanwhile.
static void type(Puzzles& on, const QString& parts) {
    std::vector<QPointF> points;
    for (const QString& part : parts.split(' '))
        points.push_back(on.board()[Name(part)].boxOnCanvas().center());
    for (const QPointF at : points) {
        on.player.tap(at);
        on.player.wait(270);
    }
}

TEST_F(Puzzles, TheRightPressesSolveItAtAnySpeed) {
    for (const auto& [open, presses] :
        {std::pair{&Puzzles::openLegs, "n2 n2 n3 n4"}, {&Puzzles::openMaze, "r3 r7 r11"},
            {&Puzzles::openRounds, "a1 a3"}, {&Puzzles::openTools, "g5 g4 g3 g2 g1"},
            {&Puzzles::openHidden, "g3 g2 g1"}, {&Puzzles::openPictures, "a3 a5 m2 a2 m1 a2 m2 m4"},
            {&Puzzles::openCrank, "n1 n1 s2 n2 n2 s2 n3 n3 s2 n4 n4"},
            {&Puzzles::openRow, "q4 q5 q3 q4 q2 q3 q1 q2 q4 q5 q3 q4 q2 q3 q4 q5"},
            {&Puzzles::openEngine,
                "a5 a6 a4 a5 a3 a4 a1 a2 a2 a3 a10 a2 a2 a1 a11 a10 a10 a2 a5 a11 a6 a5 a7 a6 a8 a7 a9 a8 a1 "
                "a9 "
                "a2 a1 a11 a10 a10 a2"}}) {
        timesSolved = 0;
        (this->*open)();
        type(*this, presses);
        player.settle();
        EXPECT_EQ(timesSolved, 1) << presses;
    }
}

TEST_F(Puzzles, WaitingPressesAreDroppedWhenTheyNoLongerApply) {
    openLegs();
    type(*this, "n2 n2 n3 n1 n4");
    player.settle();
    EXPECT_EQ(sounds.count("tick"), 4) << "the fourth press was wrong, so the fifth is dropped";
    openMaze();
    type(*this, "r7 r3");
    puzzle->startOver();
    player.settle();
    EXPECT_EQ(frames("q1"), Order({1})) << "starting over drops the second press";
    type(*this, "r3 r3 r7");
    player.settle();
    EXPECT_EQ(frames("q3"), Order({1})) << "the pointer was already on its way to the three";
    openCups();
    type(*this, "btn a1.n1");
    player.settle();
    EXPECT_FALSE(sounds.contains("refused")) << "the cups have moved";
    EXPECT_EQ(frames("w1"), Order({1}));
}

static QStringList looks(const Clip& clip) {
    const QTransform place = clip.transformOnCanvas();
    QStringList all{QString("%1 %2 at %3,%4 turned %5 %6 %7")
            .arg(clip.path())
            .arg(clip.frame())
            .arg(place.dx(), 0, 'f', 1)
            .arg(place.dy(), 0, 'f', 1)
            .arg(place.m11(), 0, 'f', 2)
            .arg(clip.shown())
            .arg(clip.glow().isValid())};
    for (const ClipPointer& child : clip.children()) all << looks(*child);
    return all;
}

TEST_F(Puzzles, StartingOverEndsAllMovements) {
    struct Case {
        void (Puzzles::*open)();
        QString before, moves;
    };
    for (const Case& row : {Case{&Puzzles::openLock, "n2", "n1"}, {&Puzzles::openPictures, "a2 a4", "a1"},
             {&Puzzles::openPictures, "a2", "m1"}, {&Puzzles::openTools, "g4", "g2"},
             {&Puzzles::openEngine, "a10", "a2"}, {&Puzzles::openEngine, "a3 a2", "a10"},
             {&Puzzles::openRow, "q2 q3 q1", "q2"}, {&Puzzles::openCards, "s1 n1 s2", "n3"},
             {&Puzzles::openArrow, "a5", "n1"}, {&Puzzles::openBelt, "q4 q1", "q1"},
             {&Puzzles::openLamps, "a2 a3", "a1"}, {&Puzzles::openSigns, "a1", "a3"},
             {&Puzzles::openHidden, "g2", "g1"}, {&Puzzles::openLegs, "n2 n2", "n3"},
             {&Puzzles::openWindows, "n1 n2", "n1"}, {&Puzzles::openRounds, "a3", "a1"},
             {&Puzzles::openMaze, "r3", "r7"}, {&Puzzles::openMaze, "r3", "r5"},
             {&Puzzles::openStrip, "nextz select", "nextz"}, {&Puzzles::openStrip, "nextz", "select"},
             {&Puzzles::openDial, "q1 entr", "q1"}, {&Puzzles::openWires, "r1", "r2"},
             {&Puzzles::openCups, "btn a1", "btn"}, {&Puzzles::openCrank, "n1", "s2"}})
        for (const int later : {1, 40, 250, 550, 650}) {
            (this->*row.open)();
            const QStringList start = looks(board());
            tap(row.before);
            player.tap(row.moves);
            clock.advance(later);
            puzzle->deal();
            player.settle();
            QStringList changed = looks(board());
            for (const QString& look : start) changed.removeOne(look);
            EXPECT_EQ(changed, QStringList()) << row.moves.toStdString() << " after " << later << " ms";
            EXPECT_FALSE(stage.root().inputLocked());
        }
}

TEST_F(Puzzles, APictureMayOutliveItsPuzzle) {
    openPictures();
    tap("a2");
    player.tap("m1");
    puzzle.reset();
    player.settle();
    EXPECT_FALSE(stage.root().inputLocked());
    sounds.clear();
    tap("a1");
    EXPECT_EQ(sounds, QStringList());
}
