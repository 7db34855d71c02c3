#include "tests/puzzles.h"

#include <QDir>

#include "engine/puzzles/keysinorder.h"
#include "engine/puzzles/pairs.h"
#include "engine/puzzles/typedcode.h"
#include "levels/level1/puzzles.h"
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

using namespace level1;
using level2::ottosBoard, level2::TurningArrow;
using level3::Belt, level3::greetingBelt;
using level4::ChoosingCrank, level4::flowerDials;
using level6::DrawnWay, level6::HourMaze, level6::PictureRounds;
using level8::CardStrip, level8::LampDial, level8::ThreeCups, level8::Wires;

QByteArray row(const QString& kind, int count, int frames, int y) {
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

Clip& Puzzles::show(const QString& picture, const QString& clip, const QString& label) {
    stage.root().clear();
    Clip& view = stage.root().add(library.create(picture));
    view[clip].goTo(label);
    return view;
}

void Puzzles::begin(const QString& board, const MakePuzzle& make) {
    path = board;
    puzzle = make(*this);
    puzzle->deal();
    EXPECT_EQ(MissingNames::take(), QStringList());
    EXPECT_FALSE(puzzle->solved());
}

void Puzzles::draw(const QByteArray& drawn, const MakePuzzle& make, const QByteArray& labels) {
    QDir(folder.path()).mkpath("art");
    const QString name = "board" + QString::number(++boards);
    QFile file(folder.filePath("art/" + name + ".svg"));
    EXPECT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720' data-labels='" + labels +
               "'>" + drawn + "</svg>");
    file.close();
    clock.advance(1000);  // otherwise a press could count as the second of a double tap on the previous board
    stage.root().clear();
    stage.root().add(library.create(name));
    timesSolved = 0;
    sounds.clear();
    begin(name, make);
}

void Puzzles::openLock() {
    show("n8", "mc8.mc8a", "a3");
    begin("n8.mc8.mc8a", puzzleOf<Dials>(doorLock));
}

void Puzzles::openPictures() {
    show("iner4", "mc", "a2")["mc.objtext"].hide();
    begin("iner4.mc.puzz40", puzzleOf<TurningTiles>(ottosPictures));
}

void Puzzles::openTools() {
    show("iner4", "mc", "a4");
    begin("iner4.mc.puzz5", puzzleOf<FittingPieces>(ottosTools));
}

void Puzzles::openEngine() {
    show("zoom51", "zm51", "loose");
    begin("zoom51.zm51", puzzleOf<SlidingPieces>(enginePlate));
}

void Puzzles::openRow() {
    draw(row("q", 5, 5, 100) + row("s", 5, 5, 200), puzzleOf<SlidingPieces>({.start = {3, 5, 4, 2, 1},
                                                        .goal = {1, 2, 3, 4, 5},
                                                        .joined = {{1, 2}, {2, 3}, {3, 4}, {4, 5}},
                                                        .place = "q",
                                                        .mirror = "s",
                                                        .slides = "swap",
                                                        .rightGlow = 0x00ff00}));
}

void Puzzles::openCards() {
    draw(row("s", 3, 3, 100) + row("n", 3, 3, 200), puzzleOf<Pairs>({.pairs = 3, .faceDown = true}));
}

/// A belt of eight places, with corners after the first, the third and the fifth.
void Puzzles::openBelt() {
    QByteArray way;
    for (int i : {2, 3, 4, 6, 7, 8, 10, 11, 12, 14, 16})
        way += QString("<g data-clip='a%1' transform='translate(%2 %3)'/>")
                   .arg(i)
                   .arg(i * 40)
                   .arg(i % 2 ? 400 : 300)
                   .toUtf8();
    draw(row("q", 10, 2, 100) + row("s", 8, 10, 200) + way, puzzleOf<Belt>(greetingBelt));
}

void Puzzles::openKeys(bool stay) {
    draw(row("a", 4, 2, 100) + row("n", 4, 2, 200) + row("meter", 1, 4, 300),
        puzzleOf<KeysInOrder>(
            {.keys = 4, .order = {2, 3, 1}, .sound = "tick", .stay = stay, .mark = "n", .meter = "meter1"}));
}

void Puzzles::openLegs() {
    draw(row("n", 4, 2, 100) + row("meter", 1, 4, 200),
        puzzleOf<KeysInOrder>({.keys = 4,
            .order = {2, 2, 3, 4},
            .sound = "tick",
            .meter = "meter1",
            .key = "n",
            .legs = {3, 1}}),
        "a1 a2:40 a3:80");
}

void Puzzles::openWindows() {
    draw(row("n", 2, 3, 100) + row("a", 2, 4, 200),
        puzzleOf<Dials>(
            {.start = {1, 1}, .goal = {4, 2}, .catches = true, .windows = {{4, 1, 4}, {1, 3, 2}}}));
}

void Puzzles::openRounds() {
    draw(row("n", 5, 5, 100) + row("a", 3, 2, 200),
        puzzleOf<PictureRounds>(
            {.start = {2, 3, 1, 5, 4}, .goal = {1, 2, 3, 4, 5}, .rounds = {{1, 2, 3}, {2, 3}, {4, 5}}}));
}

void Puzzles::openMaze() {
    QByteArray grooves;
    for (const char* way : {"q1r3", "q2r7", "q3r7", "q3r11"})
        grooves += QByteArray("<g data-clip='") + way + "' data-frames='6'/>";
    draw(row("q", 4, 2, 100) + row("r", 11, 1, 200) + grooves +
             "<g data-clip='s'><rect width='9' height='60' fill='#fff'/></g>",
        puzzleOf<HourMaze>(
            {.cells = 4, .ways = {{{1, 3}, 2}, {{2, 7}, 3}, {{3, 7}, 3}, {{3, 11}, 4}}, .sound = "cs"}));
}

void Puzzles::openDots() {
    draw("<g data-clip='base'><rect width='900' height='400' fill='#111'/></g>" + row("b", 5, 2, 100) +
             "<g data-clip='clue' data-labels='a1 a2:60'/>",
        puzzleOf<DrawnWay>({.dots = 5, .way = {1, 2, 3}}));
}

/// Each axle has a seat for the crank, and a point above it.
void Puzzles::openCrank() {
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

void Puzzles::openSigns() {
    draw(row("a", 3, 2, 100) + row("n", 2, 4, 200),
        puzzleOf<TypedCode>({.writes = {2, 4, 3}, .code = {2, 3}, .places = 2, .sound = "digital"}));
}

void Puzzles::openKeypad() {
    draw(row("r", 3, 2, 100) + row("enter", 1, 2, 200) +
             "<text data-clip='txt' data-box='0 300 200 40' font-size='24'>0</text>",
        puzzleOf<TypedCode>({.writes = characters("9A1"),
            .code = characters("99"),
            .places = 3,
            .key = "r",
            .display = "txt",
            .check = "enter1"}));
}

void Puzzles::openDoorKeys() {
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

void Puzzles::openStrip() {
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

void Puzzles::openDial() {
    draw(row("q", 1, 7, 100) + row("i", 1, 7, 200) + row("n", 3, 2, 300) +
             "<g data-clip='entr' data-frames='2' transform='translate(300 100)'>"
             "<rect width='30' height='60' fill='#fff'/></g>",
        puzzleOf<LampDial>({.lamps = {4, 2, 3}}));
}

/// The wires fork at the second tile: up to the first lamp, or down and on to the second.
void Puzzles::openWires() {
    draw(row("r", 4, 2, 100) + row("n", 2, 2, 200) + row("s", 2, 2, 300) +
             "<g data-clip='power' data-frames='2'/>",
        puzzleOf<Wires>({.cells = {{0, -1, 0}, {1, 2, 0}, {3, 4, -2}},
            .start = {1, 0, 0, 0},
            .lights = "digital",
            .outOfTurn = "inTurn"}));
}

void Puzzles::openCups() {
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

/// A tap beside the three things hits the background, `clickcount`.
void Puzzles::openHidden() {
    draw("<g data-clip='clickcount'><rect width='1280' height='720' fill='#000' fill-opacity='0'/></g>" +
             row("g", 3, 1, 100) + row("t", 3, 2, 200) + row("reward", 1, 1, 300) +
             "<g data-clip='cent78' transform='translate(600 300)'/>"
             "<text data-clip='textprint' data-box='0 400 200 40' font-size='24'>0</text>"
             "<g data-clip='popupwrong'><rect width='1280' height='720' fill='#111'/>"
             "<g data-clip='playbtn'><rect width='90' height='90' fill='#fff'/></g></g>",
        puzzleOf<FittingPieces>({.pieces = 3, .reward = "reward1", .sound = "fix", .tries = 3}));
}

void Puzzles::follow() {
    constexpr int presses = 200;
    for (int i = 0; i < presses && !timesSolved; ++i) {
        const Clip* next = puzzle->next();
        ASSERT_TRUE(next) << "after " << i << " presses";
        tap(next->name());
    }
    EXPECT_EQ(timesSolved, 1);
}

void Puzzles::tap(const QString& parts) {
    for (const QString& part : parts.split(' ')) {
        player.tap(part);
        player.settle();
    }
}

std::vector<int> Puzzles::frames(const QString& parts) {
    std::vector<int> frames;
    for (const QString& part : parts.split(' ')) frames.push_back(board().findWithin(part)->frame());
    return frames;
}

void Puzzles::openArrow() {
    draw(row("a", 9, 6, 100) + row("n", 4, 2, 200), puzzleOf<TurningArrow>(ottosBoard));
}
