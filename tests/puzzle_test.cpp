#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>
#include <algorithm>
#include <map>

#include "engine/puzzles/keysinorder.h"
#include "engine/puzzles/pairs.h"
#include "engine/puzzles/typedcode.h"
#include "levels/level1/puzzles.h"
#include "levels/level2/movingtarget.h"
#include "levels/level2/turningarrow.h"
#include "levels/level3/belt.h"
#include "levels/level4/choosingcrank.h"
#include "levels/level6/drawnway.h"
#include "levels/level6/hourmaze.h"
#include "levels/level6/picturerounds.h"
#include "levels/level8/cardstrip.h"
#include "levels/level8/lampdial.h"
#include "levels/level8/threecups.h"
#include "levels/level8/wires.h"
#include "tests/play/player.h"
#include "tests/print.h"

using namespace level1;
using level2::MovingTarget, level2::ottosBoard, level2::swingingHook, level2::TurningArrow;
using level3::Belt, level3::greetingBelt;
using level4::ChoosingCrank, level4::flowerDials;
using level6::DrawnWay, level6::HourMaze, level6::PictureRounds;
using level8::CardStrip, level8::LampDial, level8::ThreeCups, level8::Wires;

/// A row of clips for a board: `n1`, `n2`, … with so many frames each.
static QByteArray row(const QString& kind, int count, int frames, int y) {
    QString row;
    for (int i = 1; i <= count; ++i)
        row += QString(
                   "<g data-clip='%1%2' data-frames='%3' transform='translate(%4 %5)'>"
                   "<rect width='30' height='60' fill='#fff'/></g>")
                   .arg(kind)
                   .arg(i)
                   .arg(frames)
                   .arg(i * 40)
                   .arg(y);
    return row.toUtf8();
}

/// The pictures of the first case with their puzzles, boards drawn for a test, and a player.
class Puzzles : public testing::Test, public PuzzlePlace {
public:
    Puzzles() {
        MissingNames::take();  // those of other tests
        library.add(SOURCE "/ui");
        library.add(SOURCE "/levels/level1");
        library.add(folder.path());
    }

    Clip& show(const QString& picture, const QString& clip, const QString& label) {
        stage.root().clear();
        Clip& view = stage.root().add(library.create(picture));
        view[clip].goTo(label);
        return view;
    }
    void begin(const QString& board, const MakePuzzle& make) {
        path = board;
        puzzle = make(*this);
        puzzle->deal();
        EXPECT_EQ(MissingNames::take(), QStringList());
        EXPECT_FALSE(puzzle->solved());
    }
    void draw(const QByteArray& drawn, const MakePuzzle& make, const QByteArray& labels = "a1") {
        QDir(folder.path()).mkpath("art");
        const QString name = "board" + QString::number(++boards);
        QFile file(folder.filePath("art/" + name + ".svg"));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720' data-labels='" + labels +
                   "'>" + drawn + "</svg>");
        file.close();
        stage.root().clear();
        stage.root().add(library.create(name));
        timesSolved = 0;
        sounds.clear();
        begin(name, make);
    }
    void openLock() {
        show("n8", "mc8.mc8a", "a3");
        begin("n8.mc8.mc8a", puzzleOf<Dials>(doorLock));
    }
    void openPictures() {
        show("iner4", "mc", "a2")["mc.objtext"].hide();
        begin("iner4.mc.puzz40", puzzleOf<TurningTiles>(ottosPictures));
    }
    void openTools() {
        show("iner4", "mc", "a4");
        begin("iner4.mc.puzz5", puzzleOf<FittingPieces>(ottosTools));
    }
    void openEngine() {
        show("zoom51", "zm51", "loose");
        begin("zoom51.zm51", puzzleOf<SlidingPieces>(enginePlate));
    }
    void openRow() {
        draw(row("q", 5, 5, 100) + row("s", 5, 5, 200),
             puzzleOf<SlidingPieces>({.start = {3, 5, 4, 2, 1},
                                      .goal = {1, 2, 3, 4, 5},
                                      .joined = {{1, 2}, {2, 3}, {3, 4}, {4, 5}},
                                      .place = "q",
                                      .mirror = "s",
                                      .slides = "swap",
                                      .rightGlow = 0x00ff00}));
    }

    void openCards() {
        draw(row("s", 3, 3, 100) + row("n", 3, 3, 200), puzzleOf<Pairs>({.pairs = 3, .faceDown = true}));
    }
    /// A belt of eight places, with corners after the first, the third and the fifth.
    void openBelt() {
        QByteArray way;
        for (int i : {2, 3, 4, 6, 7, 8, 10, 11, 12, 14, 16})
            way += QString("<g data-clip='a%1' transform='translate(%2 %3)'/>")
                       .arg(i)
                       .arg(i * 40)
                       .arg(i % 2 ? 400 : 300)
                       .toUtf8();
        draw(row("q", 10, 2, 100) + row("s", 8, 10, 200) + way, puzzleOf<Belt>(greetingBelt));
    }
    void openKeys(bool stay) {
        draw(row("a", 4, 2, 100) + row("n", 4, 2, 200) + row("meter", 1, 4, 300),
             puzzleOf<KeysInOrder>(
                 {.keys = 4, .order = {2, 3, 1}, .sound = "tick", .stay = stay, .mark = "n", .meter = "meter1"}));
    }
    void openLamps() { openKeys(true); }
    void openLegs() {
        draw(row("n", 4, 2, 100) + row("meter", 1, 4, 200),
             puzzleOf<KeysInOrder>({.keys = 4,
                                    .order = {2, 2, 3, 4},
                                    .sound = "tick",
                                    .meter = "meter1",
                                    .key = "n",
                                    .legs = {3, 1}}),
             "a1 a2:40 a3:80");
    }
    void openWindows() {
        draw(row("n", 2, 3, 100) + row("a", 2, 4, 200), puzzleOf<Dials>({.start = {1, 1},
                                                                         .goal = {4, 2},
                                                                         .catches = true,
                                                                         .windows = {{4, 1, 4}, {1, 3, 2}}}));
    }
    void openRounds() {
        draw(row("n", 5, 5, 100) + row("a", 3, 2, 200),
             puzzleOf<PictureRounds>(
                 {.start = {2, 3, 1, 5, 4}, .goal = {1, 2, 3, 4, 5}, .rounds = {{1, 2, 3}, {2, 3}, {4, 5}}}));
    }
    void openMaze() {
        draw(row("q", 4, 2, 100) + row("r", 11, 1, 200) +
                 "<g data-clip='s'><rect width='9' height='60' fill='#fff'/></g>",
             puzzleOf<HourMaze>(
                 {.cells = 4, .ways = {{{1, 3}, 2}, {{2, 7}, 3}, {{3, 7}, 3}, {{3, 11}, 4}}, .sound = "cs"}));
    }
    void openDots() {
        draw("<g data-clip='base'><rect width='900' height='400' fill='#111'/></g>" + row("b", 5, 2, 100) +
                 "<g data-clip='clue' data-labels='a1 a2:60'/>",
             puzzleOf<DrawnWay>({.dots = 5, .way = {1, 2, 3}}));
    }
    /// Each axle has a seat, and a point above it.
    void openCrank() {
        QByteArray way;
        for (const auto& [point, axle, y] : {std::tuple{1, 1, 200}, {2, 1, 150}, {3, 2, 150}, {4, 2, 200},
                                             {5, 3, 150}, {6, 3, 200}, {7, 4, 150}, {8, 4, 200}})
            way += QString("<g data-clip='d%1' transform='translate(%2 %3)'/>")
                       .arg(point)
                       .arg(axle * 40)
                       .arg(y)
                       .toUtf8();
        draw(row("a", 4, 3, 100) + row("n", 4, 2, 200) + row("s", 2, 2, 300) + way,
             puzzleOf<ChoosingCrank>(flowerDials));
    }
    void openSigns() {
        draw(row("a", 3, 2, 100) + row("n", 2, 4, 200),
             puzzleOf<TypedCode>({.writes = {2, 4, 3}, .code = {2, 3}, .places = 2, .sound = "digital"}));
    }
    void openKeypad() {
        draw(row("r", 3, 2, 100) + row("enter", 1, 2, 200) +
                 "<text data-clip='txt' data-box='0 300 200 40' font-size='24'>0</text>",
             puzzleOf<TypedCode>({.writes = characters("9A1"),
                                  .code = characters("99"),
                                  .places = 3,
                                  .key = "r",
                                  .display = "txt",
                                  .check = "enter1"}));
    }
    void openDoorKeys() {
        QByteArray windows;
        for (int i = 1; i <= 3; ++i)
            windows += QString("<text data-clip='Txt%1' data-box='%2 300 30 40' font-size='24'></text>")
                           .arg(i)
                           .arg(i * 40)
                           .toUtf8();
        draw(row("q", 3, 2, 100) + row("enter", 1, 2, 200) + row("clr", 1, 2, 400) + windows,
             puzzleOf<TypedCode>({.writes = characters("120"),
                                  .code = characters("012"),
                                  .places = 3,
                                  .key = "q",
                                  .window = "Txt",
                                  .check = "enter1",
                                  .undo = "clr1"}));
    }
    void openStrip() {
        draw(
            "<g data-clip='mc9a'><g data-clip='mc9aaa' transform='translate(900 100)'>"
            "<rect width='30' height='60' fill='#fff'/></g></g>"
            "<g data-clip='previz' transform='translate(100 300)'><rect width='30' height='60' "
            "fill='#fff'/></g>"
            "<g data-clip='nextz' transform='translate(200 300)'><rect width='30' height='60' "
            "fill='#fff'/></g>"
            "<g data-clip='select' transform='translate(300 300)'><rect width='30' height='60' "
            "fill='#fff'/></g>"
            "<g data-clip='glow'/><g data-clip='glow2'/>",
            puzzleOf<CardStrip>({.stops = {900, 600, 300, 0}, .right = 2, .slides = "slide"}));
    }
    void openDial() {
        draw(row("q", 1, 7, 100) + row("i", 1, 7, 200) + row("n", 3, 2, 300) +
                 "<g data-clip='entr' data-frames='2' transform='translate(300 100)'>"
                 "<rect width='30' height='60' fill='#fff'/></g>",
             puzzleOf<LampDial>({.lamps = {4, 2, 3}}));
    }
    /// The way forks at the second tile: up to the first lamp, down and on to the other.
    void openWires() {
        draw(row("r", 4, 2, 100) + row("n", 2, 2, 200) + row("s", 2, 2, 300) +
                 "<g data-clip='power' data-frames='2'/>",
             puzzleOf<Wires>(
                 {.cells = {{0, -1, 0}, {1, 2, 0}, {3, 4, -2}}, .start = {1, 0, 0, 0}, .lights = "digital", .outOfTurn = "inTurn"}));
    }
    void openCups() {
        QByteArray ring;
        for (const auto& [piece, x] :
             {std::pair{"a1", 100}, {"b1", 200}, {"a2", 300}, {"b2", 400}, {"a3", 500}, {"b3", 600}})
            ring += QString(
                        "<g data-clip='%1' transform='translate(%2 100)'><g data-clip='n1' data-frames='2'>"
                        "<rect width='30' height='60' fill='#fff'/></g></g>")
                        .arg(piece)
                        .arg(x)
                        .toUtf8();
        draw(ring + row("w", 2, 2, 300) +
                 "<g data-clip='btn' data-frames='2' transform='translate(300 200)'><rect width='30' "
                 "height='60' fill='#fff'/></g>"
                 "<g data-clip='clickpuzz'/>",
             puzzleOf<ThreeCups>({.rounds = {{2, 500}, {4, 300}}, .moves = "cupswap"}));
    }
    /// A tap beside the three things falls on what lies below them.
    void openHidden() {
        draw("<g data-clip='clickcount'><rect width='1280' height='720' fill='#000' fill-opacity='0'/></g>" +
                 row("g", 3, 1, 100) + row("t", 3, 2, 200) + row("reward", 1, 1, 300) +
                 "<g data-clip='cent78' transform='translate(600 300)'/>"
                 "<text data-clip='textprint' data-box='0 400 200 40' font-size='24'>0</text>"
                 "<g data-clip='popupwrong'><rect width='1280' height='720' fill='#111'/>"
                 "<g data-clip='playbtn'><rect width='90' height='90' fill='#fff'/></g></g>",
             puzzleOf<FittingPieces>({.pieces = 3, .reward = "reward1", .sound = "fix", .tries = 3}));
    }
    void openArrow() { draw(row("a", 9, 6, 100) + row("n", 4, 2, 200), puzzleOf<TurningArrow>(ottosBoard)); }

    /// Presses only what the puzzle names.
    void follow() {
        constexpr int presses = 200;
        for (int i = 0; i < presses && !timesSolved; ++i) {
            const Clip* next = puzzle->next();
            ASSERT_TRUE(next) << "after " << i << " presses";
            tap(next->name());
        }
        EXPECT_EQ(timesSolved, 1);
    }

    /// Each word is a part of the board. The player waits for what a tap sets off.
    void tap(const QString& parts) {
        for (const QString& part : parts.split(' ')) {
            player.tap(part);
            player.settle();
        }
    }
    std::vector<int> frames(const QString& parts) {
        std::vector<int> frames;
        for (const QString& part : parts.split(' ')) frames.push_back(board().findWithin(part)->frame());
        return frames;
    }

    Clip& board() override { return stage.root()[Name(path)]; }
    bool inSight() const override { return !covered; }
    void playLevelSound(const Name& key) override { sounds << key.text(); }
    void say(const Name& message) override { sounds << "says " + message.text(); }
    void playRefusal() override { sounds << "refused"; }
    InputLock lockInput() override { return stage.root().lockInput(); }
    void solved() override { ++timesSolved; }

    QTemporaryDir folder;
    int boards = 0;
    Clock clock;
    Library library{clock};
    Stage stage{library};
    Player player{clock, stage};
    QString path;
    std::unique_ptr<Puzzle> puzzle;
    QStringList sounds;
    bool covered = false;  ///< by a view
    int timesSolved = 0;
};
using Order = std::vector<int>;

// ---------------------------------------------------------------- the lock

TEST_F(Puzzles, TheLeftDialTakesTheRightOneAlong) {
    openLock();
    tap("n1");
    EXPECT_EQ(frames("n1 n2"), Order({13, 3}));
    for (int i = 0; i < 7; ++i) tap("n1");
    EXPECT_EQ(frames("n1 n2"), Order({6, 10}));
    for (int i = 0; i < 8; ++i) tap("n2");
    EXPECT_EQ(frames("n1 n2"), Order({6, 6}));
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AHastyFingerOpensTheLockOnceAndOnlyIfItStops) {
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

TEST_F(Puzzles, AFingerThatStaysTurnsTheDialOnUntilTheLockOpens) {
    draw(row("n", 1, 8, 100), puzzleOf<Dials>({.start = {1}, .goal = {5}}));
    player.tap("n1", [this] { clock.advance(800); });
    EXPECT_EQ(frames("n1"), Order({4}));
    player.tap("n1", [this] { clock.advance(2000); });
    EXPECT_EQ(frames("n1"), Order({5}));
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, ALockThatCatchesCanNotBeTurnedPastItsGoal) {
    draw(row("n", 2, 12, 100) + row("a", 2, 2, 200),
         puzzleOf<Dials>({.start = {1, 2}, .goal = {3, 2}, .button = "a", .catches = true}));
    for (int i = 0; i < 4; ++i) player.tap(board()["a1"].boxOnCanvas().center());
    player.settle();
    EXPECT_EQ(frames("n1 n2"), Order({3, 2}));
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, OnlyItsHandleTriesALockThatHasOne) {
    draw(row("n", 3, 8, 100) + row("a", 3, 2, 200) + row("lock", 1, 2, 300),
         puzzleOf<Dials>({.start = {8, 6, 3}, .goal = {1, {6, 7}, {}}, .button = "a", .handle = "lock1"}));
    tap("lock1");
    EXPECT_EQ(sounds.count("refused"), 1);
    tap("n1 a1 a3");
    EXPECT_EQ(frames("n1 n2 n3"), Order({1, 6, 4}));
    EXPECT_TRUE(puzzle->solved()) << "one of two is right, and any of the third";
    EXPECT_EQ(timesSolved, 0);
    tap("lock1");
    EXPECT_EQ(timesSolved, 1);
    EXPECT_EQ(frames("lock1"), Order({2}));
}

TEST_F(Puzzles, ADialThatIsRightGlowsOnceItRests) {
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

TEST_F(Puzzles, WhatCountsIsWhatTheWindowsShow) {
    openWindows();
    EXPECT_EQ(frames("a1 a2"), Order({4, 1}));
    tap("n1");
    EXPECT_EQ(frames("a1 a2"), Order({1, 1}));
    tap("n2 n2");
    EXPECT_EQ(timesSolved, 0);
    tap("n1");
    EXPECT_EQ(timesSolved, 1) << "two positions show the same";
}

// ---------------------------------------------------------------- pictures that are sent round

TEST_F(Puzzles, EachHalfOfThePosterIsPutRightByItself) {
    openRounds();
    tap("a1");
    EXPECT_EQ(frames("n1 n2 n3 n4 n5"), Order({1, 2, 3, 5, 4}));
    tap("a1 a2");
    EXPECT_EQ(frames("n1 n2 n3 n4 n5"), Order({3, 2, 1, 5, 4}));
    player.tap("a3");
    EXPECT_THROW(player.tap("a1"), Refusal) << "one after the other";
    player.settle();
    follow();
}

// ---------------------------------------------------------------- a ball and a clock

TEST_F(Puzzles, TheBallRollsAtTheRightHourOnly) {
    openMaze();
    const auto ball = [this] { return frames("q1 q2 q3 q4"); };
    tap("r3 r7");
    EXPECT_EQ(ball(), Order({2, 2, 1, 2}));
    EXPECT_EQ(board()["s"].rotation(), 210);
    tap("r5");
    EXPECT_EQ(ball(), Order({1, 2, 2, 2}));
    EXPECT_EQ(board()["s"].rotation(), 0);
    player.tap("r3");
    EXPECT_THROW(player.tap("r7"), Refusal) << "while the pointer turns";
    player.settle();
    follow();
}

// ---------------------------------------------------------------- dots that are joined

TEST_F(Puzzles, OneStrokeJoinsTheDotsInOrder) {
    openDots();
    EXPECT_THROW(player.draw({"b1", "b2"}), Refusal) << "the clue is still being shown";
    player.settle();
    for (const QStringList& stroke : {QStringList{"b1", "b2"}, {"b2", "b3", "b4"}, {"b3", "b2", "b1"}}) {
        player.draw(stroke);
        player.settle();
        EXPECT_EQ(frames("b1 b2 b3 b4"), Order({1, 1, 1, 1})) << stroke.join(' ').toStdString();
    }
    EXPECT_EQ(timesSolved, 0);
    player.draw({"b1", "b5"});
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "what follows the beginning doesn't matter, nor that it went over others";
}

TEST_F(Puzzles, AFingerThatIsFasterThanTheFramesMissesNoDot) {
    openDots();
    player.settle();
    const auto middle = [this](const Name& dot) { return board()[dot].boxOnCanvas().center(); };
    stage.press(middle("b1"));
    stage.moveTo(middle("b2"));
    player.wait(20);
    stage.release(middle("b4"));
    player.settle();
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- Otto's pictures

TEST_F(Puzzles, PicturesChangePlacesOnlyWhereTheHooksMeet) {
    openPictures();
    const QString all = "c1 c2 c3 c4 c5";
    tap("m1");
    EXPECT_EQ(frames(all), Order({1, 3, 2, 2, 4})) << "both upright";
    tap("a1 a2 m1");
    EXPECT_EQ(frames(all), Order({1, 3, 2, 2, 4})) << "both upside down";
    tap("a1 m1");
    EXPECT_EQ(frames(all), Order({3, 1, 2, 2, 4}));
    tap("m1");
    EXPECT_EQ(frames(all), Order({1, 3, 2, 2, 4})) << "they stand as before, and can change again";
}

TEST_F(Puzzles, OttosPicturesCanBePutInOrder) {
    openPictures();
    tap("a3 a5 m2 a2 m1 a2 m2");
    EXPECT_EQ(timesSolved, 0);
    tap("m4");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AnExchangeLooksAsIfThePicturesHadMoved) {
    openPictures();
    tap("a2");
    const auto look = [this](const QString& picture) {
        const Clip& clip = *board().findWithin(picture);
        return std::pair(clip.frame(), clip.placeOnCanvas());
    };
    const auto wheel = look("c1"), spark = look("c2");
    player.tap("m1");
    clock.advance(490);  // all but there
    const auto near = [](const QTransform& one, const QTransform& other) {
        return QLineF(one.map(QPointF()), other.map(QPointF())).length() < 5 &&
               std::abs(one.m11() - other.m11()) < 0.05;
    };
    EXPECT_TRUE(near(look("c1").second, spark.second));
    EXPECT_TRUE(near(look("c2").second, wheel.second));
    player.settle();
    EXPECT_EQ(look("c1"), std::pair(spark.first, wheel.second));
    EXPECT_EQ(look("c2"), std::pair(wheel.first, spark.second));
}

TEST_F(Puzzles, WhatCannotBeDoneShakesAndStays) {
    for (const auto& [taps, times] : {std::pair{"a1", 0}, {"m1", 1}, {"n3", 1}}) {
        openPictures();
        sounds.clear();
        tap(taps);
        EXPECT_EQ(sounds.count("refused"), times) << taps;
    }
    for (const auto& [taps, times] : {std::pair{"a10 a10", 0}, {"a2", 1}, {"a1 a6", 1}}) {
        openEngine();
        sounds.clear();
        tap(taps);
        EXPECT_EQ(sounds.count("refused"), times) << taps;
    }
    openPictures();
    const double home = board()["n3"].x();
    player.tap("n3");
    EXPECT_NE(board()["n3"].x(), home);
    player.settle();
    EXPECT_EQ(board()["n3"].x(), home);
}

// ---------------------------------------------------------------- Otto's tools

TEST_F(Puzzles, EveryToolFindsItsHoleInAnyOrder) {
    openTools();
    EXPECT_FALSE(player.sees("alpha11"));
    player.tap("g3");
    EXPECT_THROW(player.tap("g1"), Refusal) << "one at a time";
    player.settle();
    EXPECT_EQ(frames("t1 t2 t3 t4 t5"), Order({1, 1, 2, 1, 1}));
    EXPECT_FALSE(player.sees("g3"));
    tap("g5 g1 g4");
    EXPECT_EQ(timesSolved, 0);
    tap("g2");
    EXPECT_EQ(timesSolved, 1);
    EXPECT_TRUE(player.sees("alpha11"));
}

TEST_F(Puzzles, ToolsThatWerePutAwayAreStillThereLater) {
    openTools();
    puzzle->showSolved();
    EXPECT_TRUE(puzzle->solved());
    EXPECT_EQ(frames("t1 t2 t3 t4 t5"), Order({2, 2, 2, 2, 2}));
    EXPECT_FALSE(player.sees("g1"));
}

// ---------------------------------------------------------------- the engine

TEST_F(Puzzles, AChosenPistonMarksWhereItCanSlide) {
    openEngine();
    const int hole = 10, goal = 11;
    for (const auto& [taps, free] : {std::pair<QString, Order>{"a10", {goal, hole, goal}},
                                     {"a10 a10", {hole, hole, hole}},  // the second tap lets go
                                     {"a1", {goal, hole, hole}},
                                     {"a4", {hole, hole, hole}},      // nowhere to go,
                                     {"a4 a10", {hole, hole, hole}},  // and the next tap only lets go
                                     {"a1 a6", {hole, hole, hole}},   // too far
                                     {"a2", {hole, hole, hole}}}) {   // nothing there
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

TEST_F(Puzzles, NeighboursAreExchangedAndTheSecondRowFollows) {
    openRow();
    for (const auto& [taps, order] : {std::pair<QString, Order>{"q1 q3", {3, 5, 4, 2, 1}},
                                      {"q1 q1 q2", {3, 5, 4, 2, 1}},  // let go, and another chosen
                                      {"q3", {3, 4, 5, 2, 1}},
                                      {"q3 q4 q4 q5", {3, 4, 2, 1, 5}}}) {
        tap(taps);
        EXPECT_EQ(frames("q1 q2 q3 q4 q5"), order) << taps.toStdString();
        EXPECT_EQ(frames("s1 s2 s3 s4 s5"), order) << taps.toStdString();
    }
    EXPECT_EQ(sounds.count("refused"), 1);
    EXPECT_EQ(sounds.count("swap"), 3);
    EXPECT_TRUE(board()["q5"].glow().isValid()) << "in its place";
    EXPECT_FALSE(board()["q4"].glow().isValid());
}

TEST_F(Puzzles, WithoutGroovesAPieceReachesEveryGap) {
    draw(row("a", 6, 3, 100),
         puzzleOf<SlidingPieces>({.start = {1, 3, 3, 3, 3, 2}, .goal = {3, 2, 1}, .gap = 3}));
    tap("a1 a6");
    EXPECT_EQ(frames("a1 a6"), Order({1, 2})) << "no gap";
    tap("a1 a3");
    player.draw({"a6", "a4", "a2"});
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "dragged there, too";
}

// ---------------------------------------------------------------- cards in pairs

TEST_F(Puzzles, APairStaysAndTakesNoTap) {
    openCards();
    const QString all = "s1 s2 s3 n1 n2 n3";
    for (const auto& [taps, order] : {std::pair<QString, Order>{"s1", {2, 1, 1, 1, 1, 1}},
                                      {"s1", {1, 1, 1, 1, 1, 1}},
                                      {"s1 n2", {1, 1, 1, 1, 1, 1}},
                                      {"s1 n1", {3, 1, 1, 3, 1, 1}},
                                      {"s1 n1 s1 n1 s2", {3, 2, 1, 3, 1, 1}}}) {
        tap(taps);
        EXPECT_EQ(frames(all), order) << taps.toStdString();
    }
    tap("n2 n3");
    EXPECT_EQ(timesSolved, 0);
    tap("s3");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, TwoCardsThatDifferLieOpenForAMomentOrUntilAThirdIsPressed) {
    openCards();
    for (const char* card : {"s1", "n2"}) player.tap(card);
    player.wait(1100);
    EXPECT_EQ(frames("s1 n2 s3"), Order({2, 2, 1}));
    player.wait(100);
    EXPECT_EQ(frames("s1 n2 s3"), Order({1, 1, 1}));
    for (const char* card : {"s1", "n2", "s3", "n3"}) player.tap(card);
    player.settle();
    EXPECT_EQ(frames("s1 n2 s3 n3"), Order({1, 1, 3, 3})) << "the third was the first of its pair";
}

TEST_F(Puzzles, CardsThatLieFaceUpSayWhenTheyDoNotMatch) {
    draw(row("s", 2, 2, 100) + row("n", 2, 2, 200), puzzleOf<Pairs>({.pairs = 2}));
    tap("s1 n2 s1 n1");
    EXPECT_EQ(frames("s1 n1 s2 n2"), Order({2, 2, 1, 1}));
    EXPECT_EQ(sounds.count("refused"), 1);
}

// ---------------------------------------------------------------- the turning arrow

TEST_F(Puzzles, TheArrowTurnsOnlyWhenATileHasMoved) {
    openArrow();
    const auto arrow = [this] {
        for (const char* name : {"n1", "n2", "n3", "n4"})
            if (player.sees(name)) return QString(name);
        return QString();
    };
    for (const auto& [taps, cells, shown] :
         {std::tuple<QString, Order, QString>{"n1", ottosBoard.start, "n1"},  // no tile chosen
          {"a1 n1", ottosBoard.start, "n1"},                                  // the wall
          {"a5 n1", {4, 1, 3, 6, 6, 6, 5, 6, 2}, "n2"},
          {"n2", {4, 1, 3, 6, 6, 6, 5, 6, 2}, "n2"},  // another tile
          {"a1 a7 n2", {4, 1, 3, 6, 6, 6, 6, 5, 2}, "n3"},
          {"a3 n3 n4 n1", {4, 1, 6, 6, 3, 6, 6, 5, 2}, "n1"}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4 a5 a6 a7 a8 a9"), cells) << taps.toStdString();
        EXPECT_EQ(arrow(), shown) << taps.toStdString();
    }
    EXPECT_EQ(sounds.count("refused"), 4);
}

// ---------------------------------------------------------------- the belt

TEST_F(Puzzles, ASignPushesTheOthersOnAndRoundTheCorners) {
    const auto places = [this] {
        std::vector<double> places;
        for (const char* piece : {"s1", "s2", "s3"}) places.push_back(board()[piece].x() / 40);
        return places;
    };
    openBelt();
    tap("q4 q5");
    player.tap("q6");
    clock.advance(500);
    EXPECT_GT(board()["s2"].y(), 350) << "round the corner";
    EXPECT_EQ(board()["s1"].y(), 300) << "straight on";
    player.settle();
    EXPECT_EQ(places(), (std::vector<double>{6, 4, 2}));
    EXPECT_EQ(frames("s1 s2 s3"), Order({4, 5, 6}));
}

TEST_F(Puzzles, AFullBeltIsRightOrEmptiedByTheNextPress) {
    openBelt();
    tap("q4 q1 q1 q3 q1 q2 q7 q1");
    EXPECT_TRUE(board()["s8"].shown());
    tap("q4");
    EXPECT_FALSE(board()["s1"].shown());
    for (const char* sign : {"q4", "q1", "q1", "q3", "q1", "q2", "q7"}) player.tap(sign);  // faster than the belt
    player.settle();
    EXPECT_EQ(timesSolved, 0);
    tap("q2");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- keys in one order

TEST_F(Puzzles, AWrongKeyPutsAllBackAndBeginsNothing) {
    openLamps();
    for (const auto& [taps, lit, right] : {std::tuple<QString, Order, int>{"a2", {1, 2, 1, 1}, 1},
                                           {"a3", {1, 2, 2, 1}, 2},
                                           {"a2", {1, 1, 1, 1}, 0},  // lit already, and the first of the order
                                           {"a3", {1, 1, 1, 1}, 0},
                                           {"a2 a4", {1, 1, 1, 1}, 0}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4"), lit) << taps.toStdString();
        EXPECT_EQ(frames("n1 n2 n3 n4"), lit) << taps.toStdString();
        EXPECT_EQ(board()["meter1"].frame(), right + 1) << taps.toStdString();
    }
    tap("a2 a3 a1");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AKeyThatDoesNotStayComesUpAgain) {
    openKeys(false);
    player.tap("a2");
    EXPECT_EQ(frames("a2"), Order({2}));
    player.settle();
    EXPECT_EQ(frames("a2"), Order({1}));
    EXPECT_EQ(board()["meter1"].frame(), 2);
}

TEST_F(Puzzles, AfterEachLegOfAnOrderTheBoardPlaysOn) {
    openLegs();
    tap("n2 n2");
    EXPECT_EQ(frames("meter1"), Order({3}));
    tap("n3");
    EXPECT_EQ(board().label(), "a2");
    EXPECT_EQ(frames("meter1"), Order({1})) << "the next leg is counted anew";
    tap("n2");
    EXPECT_EQ(board().label(), "a1") << "a wrong key leads back to the beginning";
    tap("n2 n2 n3 n4");
    EXPECT_EQ(board().label(), "a3");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- codes

TEST_F(Puzzles, AFullRowIsOnlyEmptiedByTheNextKey) {
    openSigns();
    for (const auto& [taps, places] : {std::pair<QString, Order>{"a1", {2, 1}},
                                       {"a2", {2, 4}},
                                       {"a3", {1, 1}},  // wipes them, and writes nothing
                                       {"a3 a1", {3, 2}}}) {
        tap(taps);
        EXPECT_EQ(frames("n1 n2"), places) << taps.toStdString();
    }
    tap("a1 a1");
    EXPECT_EQ(timesSolved, 0);
    tap("a3");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AKeypadIsTriedByItsOwnKeyAlone) {
    openKeypad();
    for (const auto& [taps, shown, times] : {std::tuple{"r1 r1 r2", "99A", 0},
                                             {"enter1", "99A", 0},  // no answer: that is one
                                             {"r3", "", 0},
                                             {"r1 r1", "99", 0},
                                             {"enter1", "99", 1}}) {
        tap(taps);
        EXPECT_EQ(board()["txt"].text(), shown) << taps;
        EXPECT_EQ(timesSolved, times) << taps;
    }
}

TEST_F(Puzzles, ADigitCanBeTakenBackAndWhatIsWrongGoesWhenItIsTried) {
    openDoorKeys();
    const auto shown = [this]() -> QString {
        return board()["Txt1"].text() + board()["Txt2"].text() + board()["Txt3"].text();
    };
    for (const auto& [taps, digits, times] : {std::tuple{"clr1 q1 q2 q3", "120", 0},
                                              {"q1", "120", 0},  // one too many
                                              {"enter1", "", 0},
                                              {"q3 q1 q1 clr1", "01", 0},
                                              {"q2", "012", 0},
                                              {"enter1", "012", 1}}) {
        tap(taps);
        EXPECT_EQ(shown(), digits) << taps;
        EXPECT_EQ(timesSolved, times) << taps;
    }
}

// ---------------------------------------------------------------- cards on a strip

TEST_F(Puzzles, TheStripCanBePushedOnTheWay) {
    openStrip();
    const auto strip = [this] { return board()["mc9a.mc9aaa"].x(); };
    const auto push = [this](const QString& buttons) {
        for (const QString& button : buttons.split(' ')) player.tap(button);
        player.settle();
    };
    push("previz");
    EXPECT_EQ(strip(), 900) << "the first card";
    push("nextz select");
    EXPECT_TRUE(board()["glow2"].shown());
    push("nextz nextz nextz previz");
    EXPECT_EQ(strip(), 300);
    EXPECT_FALSE(board()["glow2"].shown()) << "it belongs to the wrong card";
    push("previz");
    EXPECT_TRUE(board()["glow2"].shown());
    EXPECT_EQ(timesSolved, 0);
    push("nextz select");
    EXPECT_EQ(timesSolved, 1) << "it is on its way there";
}

// ---------------------------------------------------------------- a dial that lights lamps

TEST_F(Puzzles, WhatTheDialHasLitStaysLit) {
    openDial();
    tap("entr");
    EXPECT_EQ(frames("n1 n2 n3"), Order({1, 1, 1})) << "not before it was turned";
    tap("q1 entr q1 q1 entr");
    EXPECT_EQ(frames("q1 i1 n1 n2 n3"), Order({4, 4, 2, 2, 1}));
    tap("q1 entr q1 q1 q1 entr");
    EXPECT_EQ(frames("q1 n1 n2 n3"), Order({1, 2, 2, 1}));
    tap("q1 q1 entr");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- wires

TEST_F(Puzzles, TheCurrentLightsItsLampsInTurn) {
    openWires();
    for (const char* tile : {"r3", "r3", "r3"}) player.tap(tile);  // faster than it turns
    player.settle();
    EXPECT_EQ(frames("r1 r2 r3 r4"), Order({2, 1, 2, 1})) << "live as far as the wires meet";
    tap("r2 r2");
    EXPECT_EQ(frames("r1 r2 r3 r4 n1 n2"), Order({2, 2, 2, 2, 1, 1}))
        << "the second lamp waits for the first";
    EXPECT_EQ(sounds.back(), "says inTurn");
    follow();
    EXPECT_EQ(frames("n1 n2 s1 s2 power"), Order({2, 2, 2, 2, 2}));
    EXPECT_EQ(sounds.count("digital"), 2);
}

// ---------------------------------------------------------------- three cups

TEST_F(Puzzles, AWrongCupPutsALampOut) {
    openCups();
    EXPECT_EQ(board()["a1.n1"].frame(), 2) << "it is shown";
    tap("a1");
    EXPECT_EQ(frames("w1 w2"), Order({1, 1})) << "nobody has asked yet";
    player.tap("btn");
    EXPECT_THROW(player.tap("a1"), Refusal) << "while they move";
    player.settle();
    EXPECT_EQ(board()["a1"].x(), 300) << "where the next cup stood";
    tap("a1");
    EXPECT_EQ(frames("w1 w2"), Order({2, 1}));
    tap("btn a2");
    EXPECT_EQ(frames("w1 w2"), Order({1, 1}));
    EXPECT_EQ(sounds.count("cupswap"), 6);
    tap("btn a1 btn a1");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- hidden things

TEST_F(Puzzles, AfterTheLastTapBesideThemAllThingsHideAgain) {
    openHidden();
    const auto miss = [this] {
        player.tap(QPointF(1000, 600));
        player.settle();
    };
    tap("g2");
    EXPECT_FALSE(player.sees("g2"));
    EXPECT_EQ(frames("t1 t2 t3"), Order({1, 2, 1}));
    miss();
    miss();
    EXPECT_EQ(board()["textprint"].text(), "1");
    EXPECT_FALSE(player.sees("popupwrong"));
    miss();
    EXPECT_TRUE(player.sees("popupwrong"));
    miss();  // the panel takes the finger
    EXPECT_EQ(board()["textprint"].text(), "0");
    tap("playbtn");
    EXPECT_EQ(frames("t1 t2 t3"), Order({1, 1, 1}));
    EXPECT_EQ(board()["textprint"].text(), "3");
    tap("g3 g2 g1");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- the crank

TEST_F(Puzzles, TheCrankTurnsTheDialUnderIt) {
    openCrank();
    for (const auto& [taps, dials, axles] :
         {std::tuple<QString, Order, Order>{"n2", {1, 1, 1, 1}, {1, 2, 2, 2}},  // only a cap
          {"s1", {1, 1, 1, 1}, {1, 2, 2, 2}},                                   // no axle further left
          {"n1 n1 n1 n1", {2, 1, 1, 1}, {1, 2, 2, 2}},
          {"s2 s2 n3", {2, 1, 2, 1}, {2, 2, 1, 2}},
          {"s2 s2 n4", {2, 1, 2, 2}, {2, 2, 2, 1}},  // nor right
          {"s1 s1 n2", {2, 2, 2, 2}, {2, 1, 2, 2}}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4"), dials) << taps.toStdString();
        EXPECT_EQ(frames("n1 n2 n3 n4"), axles) << taps.toStdString();
    }
}

TEST_F(Puzzles, TheCrankIsLiftedOverAndTheCapSlidesBelow) {
    openCrank();
    player.tap("s2");
    clock.advance(750);
    EXPECT_LT(board()["n1"].y(), 160);
    EXPECT_EQ(board()["n2"].y(), 200);
    EXPECT_TRUE(stage.root().inputLocked()) << "in the air it turns nothing";
    player.settle();
    EXPECT_EQ(board()["n1"].x(), 40) << "at home again";
    EXPECT_EQ(sounds.count("buttonmove"), 3);
}

/// What solves it is seen for a moment, in which a hasty finger could spoil it.
TEST_F(Puzzles, TheLastPressIsTheLast) {
    for (const auto& [open, before, last] : {std::tuple{&Puzzles::openLamps, "a2 a3", "a1"},
                                             {&Puzzles::openSigns, "a1", "a3"},
                                             {&Puzzles::openCrank, "n1 n1 s2 n2 n2 s2 n3 n3 s2 n4", "n4"}}) {
        timesSolved = 0;
        (this->*open)();
        tap(before);
        player.tap(last);
        EXPECT_TRUE(stage.root().inputLocked()) << last;
        player.settle();
        EXPECT_EQ(timesSolved, 1) << last;
    }
}

// ---------------------------------------------------------------- the moving target

static const QByteArray range =
    "<g data-clip='target1' data-labels='a1 p1:20' data-frames='60'/>"
    "<g data-clip='miss' data-frames='30'/>"
    "<g data-clip='shoot' data-frames='2'><rect width='90' height='90' fill='#fff'/></g>";

TEST_F(Puzzles, AShotHitsWhileTheTargetIsInTheSight) {
    for (const auto& [frame, hits] : {std::pair{34, 0}, {35, 1}, {45, 1}, {46, 0}}) {
        draw(range, puzzleOf<MovingTarget>(swingingHook));
        while (board()["target1"].frame() != frame) clock.advance(1);
        player.tap("shoot");
        EXPECT_EQ(timesSolved, hits) << "on frame " << frame;
        EXPECT_EQ(board()["miss"].playing(), !hits) << "one sees it go past";
    }
}

TEST_F(Puzzles, ATargetIsHeardRoundAfterRoundUnlessAViewLiesOverIt) {
    constexpr int round = 1000;  // milliseconds
    draw(range, puzzleOf<MovingTarget>(swingingHook));
    clock.advance(3 * round);
    EXPECT_EQ(sounds.count("scan"), 3);
    covered = true;
    clock.advance(3 * round);
    EXPECT_EQ(sounds.count("scan"), 3);
}

// ---------------------------------------------------------------- all of them

TEST_F(Puzzles, WhoPressesWhatComesNextSolvesIt) {
    const auto solves = [this](const char* what, const QByteArray& drawn, const MakePuzzle& make) {
        SCOPED_TRACE(what);
        draw(drawn, make);
        follow();
    };
    solves("dials with a handle", row("n", 3, 8, 100) + row("lock", 1, 2, 300),
           puzzleOf<Dials>({.start = {8, 6, 3}, .goal = {{3, 4}, 5, {}}, .handle = "lock1"}));
    solves(
        "nine pictures, any two of which change places", row("a", 9, 9, 100),
        puzzleOf<SlidingPieces>({.start = {6, 1, 3, 5, 2, 4, 7, 8, 9}, .goal = {8, 5, 4, 7, 2, 6, 9, 1, 3}}));
    solves("eight pieces on a net, four of which count", row("a", 8, 8, 100),
           puzzleOf<SlidingPieces>(
               {.start = {1, 2, 3, 4, 5, 6, 7, 8},
                .goal = {2, 8, 4, 6},
                .joined = {{1, 3}, {1, 8}, {2, 4}, {2, 5}, {3, 8}, {4, 6}, {5, 7}, {6, 7}, {7, 8}}}));
    for (const auto open : {&Puzzles::openLock, &Puzzles::openCards, &Puzzles::openArrow, &Puzzles::openBelt,
                            &Puzzles::openLamps, &Puzzles::openCrank, &Puzzles::openSigns,
                            &Puzzles::openKeypad, &Puzzles::openHidden, &Puzzles::openDoorKeys,
                            &Puzzles::openStrip, &Puzzles::openDial, &Puzzles::openCups}) {
        timesSolved = 0;
        (this->*open)();
        follow();
    }
}

static QStringList looks(const Clip& clip) {
    const QTransform place = clip.placeOnCanvas();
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

TEST_F(Puzzles, StartingOverEndsWhateverMoves) {
    struct Case {
        void (Puzzles::*open)();
        QString before, moves;
    };
    for (const Case& row : {Case{&Puzzles::openLock, "n2", "n1"},
                            {&Puzzles::openPictures, "a2 a4", "a1"},
                            {&Puzzles::openPictures, "a2", "m1"},
                            {&Puzzles::openTools, "g4", "g2"},
                            {&Puzzles::openEngine, "a10", "a2"},
                            {&Puzzles::openEngine, "a3 a2", "a10"},
                            {&Puzzles::openRow, "q2 q3 q1", "q2"},
                            {&Puzzles::openCards, "s1 n1 s2", "n3"},
                            {&Puzzles::openArrow, "a5", "n1"},
                            {&Puzzles::openBelt, "q4 q1", "q1"},
                            {&Puzzles::openLamps, "a2 a3", "a1"},
                            {&Puzzles::openSigns, "a1", "a3"},
                            {&Puzzles::openHidden, "g2", "g1"},
                            {&Puzzles::openLegs, "n2 n2", "n3"},
                            {&Puzzles::openWindows, "n1 n2", "n1"},
                            {&Puzzles::openRounds, "a3", "a1"},
                            {&Puzzles::openMaze, "r3", "r7"},
                            {&Puzzles::openMaze, "r3", "r5"},
                            {&Puzzles::openStrip, "nextz select", "nextz"},
                            {&Puzzles::openStrip, "nextz", "select"},
                            {&Puzzles::openDial, "q1 entr", "q1"},
                            {&Puzzles::openWires, "r1", "r2"},
                            {&Puzzles::openCups, "btn a1", "btn"},
                            {&Puzzles::openCrank, "n1", "s2"}})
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

// ---------------------------------------------------------------- what the player can know

static void visit(const Clip& clip, const std::function<void(const Clip&)>& look) {
    look(clip);
    for (const ClipPointer& child : clip.children()) visit(*child, look);
}

/// The emblems in a picture, from left to right.
static Order emblems(const Clip& clip) {
    std::map<int, int> found;  // one a place: lamps glow in layers
    visit(clip, [&](const Clip& at) {
        if (at.part() && at.part()->id.startsWith("emblem"))
            found[qRound(at.boxOnCanvas().center().x())] = at.part()->id.back().digitValue();
    });
    Order order;
    for (const auto& [x, emblem] : found) order.push_back(emblem);
    return order;
}

TEST_F(Puzzles, SignAndPlateTellTheOrderOfOttosPictures) {
    Order seen = emblems(show("n7", "mc7.mc7a", "a3"));
    const Order plate = emblems(show("n10", "mc10.mc10a", "a2"));
    seen.insert(seen.end(), plate.begin(), plate.end());
    EXPECT_EQ(seen, ottosPictures.goal);
    EXPECT_EQ(emblems(show("iner4", "mc", "a2")["slide2"]), ottosPictures.goal) << "the paid help";
}

TEST_F(Puzzles, EachPlaceOfTheEngineBearsItsPistonsNumber) {
    openEngine();
    std::vector<std::pair<QPointF, int>> engraved;
    visit(stage.root(), [&](const Clip& at) {
        if (at.part() && at.part()->kind == Part::text && !at.parent()->name().startsWith('a'))
            engraved.push_back({at.boxOnCanvas().center(), at.text().toInt()});
    });
    ASSERT_FALSE(engraved.empty());
    for (int i = 0; i < 9; ++i) {
        const QPointF place = board()[Name("a" + QString::number(i + 1))].boxOnCanvas().center();
        const auto nearer = [place](const auto& one, const auto& other) {
            return QLineF(place, one.first).length() < QLineF(place, other.first).length();
        };
        const auto nearest = std::min_element(engraved.begin(), engraved.end(), nearer);
        EXPECT_EQ(nearest->second, enginePlate.goal[size_t(i)]) << "place " << i + 1;
    }
}
