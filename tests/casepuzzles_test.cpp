// Tests the kinds of puzzle that only one case has.
#include <algorithm>
#include <map>

#include "levels/level1/puzzles.h"
#include "levels/level2/movingtarget.h"
#include "levels/level2/turningarrow.h"
#include "tests/puzzles.h"

using namespace level1;
using level2::MovingTarget, level2::ottosBoard, level2::swingingHook;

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
    EXPECT_EQ(frames(all), Order({1, 3, 2, 2, 4})) << "back in their places, and able to swap again";
}

TEST_F(Puzzles, OttosPicturesCanBePutInOrder) {
    openPictures();
    tap("a3 a5 m2 a2 m1 a2 m2");
    EXPECT_EQ(timesSolved, 0);
    tap("m4");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, PicturesSeemToMoveWhenTheySwap) {
    openPictures();
    tap("a2");
    const auto look = [this](const QString& picture) {
        const Clip& clip = *board().findWithin(picture);
        return std::pair(clip.frame(), clip.transformOnCanvas());
    };
    const auto wheel = look("c1"), spark = look("c2");
    player.tap("m1");
    clock.advance(490);  // almost there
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

TEST_F(Puzzles, APieceThatCannotMoveShakesAndStays) {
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

// ---------------------------------------------------------------- clues in the pictures

static void visit(const Clip& clip, const std::function<void(const Clip&)>& look) {
    look(clip);
    for (const ClipPointer& child : clip.children()) visit(*child, look);
}

/// The emblems in a picture, from left to right.
static Order emblems(const Clip& clip) {
    std::map<int, int> found;  // by x, which sorts the emblems from left to right
    visit(clip, [&](const Clip& at) {
        if (at.part() && at.part()->id.startsWith("emblem"))
            found[qRound(at.boxOnCanvas().center().x())] = at.part()->id.back().digitValue();
    });
    Order order;
    for (const auto& [x, emblem] : found) order.push_back(emblem);
    return order;
}

TEST_F(Puzzles, SignAndPlateShowTheOrderOfOttosPictures) {
    Order seen = emblems(show("n7", "mc7.mc7a", "a3"));
    const Order plate = emblems(show("n10", "mc10.mc10a", "a2"));
    seen.insert(seen.end(), plate.begin(), plate.end());
    EXPECT_EQ(seen, ottosPictures.goal);
    EXPECT_EQ(emblems(show("iner4", "mc", "a2")["slide2"]), ottosPictures.goal) << "the paid help";
}

TEST_F(Puzzles, EachPlaceOfTheEngineShowsItsPistonsNumber) {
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
            {"a1 n1", ottosBoard.start, "n1"},                               // the wall is in the way
            {"a5 n1", {4, 1, 3, 6, 6, 6, 5, 6, 2}, "n2"},
            {"n2", {4, 1, 3, 6, 6, 6, 5, 6, 2}, "n2"},  // another tile is in the way
            {"a1 a7 n2", {4, 1, 3, 6, 6, 6, 6, 5, 2}, "n3"},
            {"a3 n3 n4 n1", {4, 1, 6, 6, 3, 6, 6, 5, 2}, "n1"}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4 a5 a6 a7 a8 a9"), cells) << taps.toStdString();
        EXPECT_EQ(arrow(), shown) << taps.toStdString();
    }
    EXPECT_EQ(sounds.count("refused"), 4);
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
        EXPECT_EQ(board()["miss"].playing(), !hits) << "a miss can be seen";
    }
}

TEST_F(Puzzles, ASlowReactionStillHitsTheTarget) {
    constexpr int slowHand = 400;  // milliseconds
    draw(range, puzzleOf<MovingTarget>(swingingHook));
    while (board()["target1"].frame() != swingingHook.from) clock.advance(1);
    clock.advance(slowHand);
    player.tap("shoot");
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, ATargetIsHeardEachRoundUnlessAViewCoversIt) {
    constexpr int round = 1400;  // milliseconds
    draw(range, puzzleOf<MovingTarget>(swingingHook));
    clock.advance(3 * round);
    EXPECT_EQ(sounds.count("scan"), 3);
    covered = true;
    clock.advance(3 * round);
    EXPECT_EQ(sounds.count("scan"), 3);
}

// ---------------------------------------------------------------- the belt

TEST_F(Puzzles, ANewSignPushesTheOthersRoundTheCorners) {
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

TEST_F(Puzzles, AWrongFullBeltIsEmptiedByTheNextPress) {
    openBelt();
    tap("q4 q1 q1 q3 q1 q2 q7 q1");
    EXPECT_TRUE(board()["s8"].shown());
    EXPECT_EQ(sounds.back(), "refused");
    tap("q4");
    EXPECT_FALSE(board()["s1"].shown());
    for (const char* sign : {"q4", "q1", "q1", "q3", "q1", "q2", "q7"})
        player.tap(sign);  // faster than the belt
    player.settle();
    EXPECT_EQ(timesSolved, 0);
    tap("q2");
    EXPECT_EQ(timesSolved, 1);
}

// ---------------------------------------------------------------- the crank

TEST_F(Puzzles, TheCrankTurnsTheDialUnderIt) {
    openCrank();
    for (const auto& [taps, dials, axles] :
        {std::tuple<QString, Order, Order>{"n2", {1, 1, 1, 1}, {1, 2, 2, 2}},  // a cap can't be turned
            {"s1", {1, 1, 1, 1}, {1, 2, 2, 2}},                                // no axle further left
            {"n1 n1 n1 n1", {2, 1, 1, 1}, {1, 2, 2, 2}}, {"s2 s2 n3", {2, 1, 2, 1}, {2, 2, 1, 2}},
            {"s2 s2 n4", {2, 1, 2, 2}, {2, 2, 2, 1}},  // no axle further right
            {"s1 s1 n2", {2, 2, 2, 2}, {2, 1, 2, 2}}}) {
        tap(taps);
        EXPECT_EQ(frames("a1 a2 a3 a4"), dials) << taps.toStdString();
        EXPECT_EQ(frames("n1 n2 n3 n4"), axles) << taps.toStdString();
    }
}

TEST_F(Puzzles, TheCrankIsLiftedWhileTheCapSlidesUnderIt) {
    openCrank();
    player.tap("s2");
    clock.advance(750);
    EXPECT_LT(board()["n1"].y(), 160);
    EXPECT_EQ(board()["n2"].y(), 200);
    EXPECT_TRUE(board().inputLocked()) << "a crank in the air turns no dial";
    player.settle();
    EXPECT_EQ(board()["n1"].x(), 40) << "back in its place";
    EXPECT_EQ(sounds.count("buttonmove"), 3);
}

// ---------------------------------------------------------------- pictures that change places in rounds

TEST_F(Puzzles, EachHalfOfThePosterIsSolvedOnItsOwn) {
    openRounds();
    tap("a1");
    EXPECT_EQ(frames("n1 n2 n3 n4 n5"), Order({1, 2, 3, 5, 4}));
    tap("a1 a2");
    EXPECT_EQ(frames("n1 n2 n3 n4 n5"), Order({3, 2, 1, 5, 4}));
    player.tap("a3");
    EXPECT_THROW(player.tap("a1"), Refusal) << "only one button works at a time";
    player.settle();
    follow();
    openRounds();
    puzzle->showSolved();
    EXPECT_EQ(frames("n1 n2 n3 n4 n5"), Order({1, 2, 3, 4, 5}));
}

// ---------------------------------------------------------------- a ball and a clock

TEST_F(Puzzles, TheBallRollsOnlyAtTheRightHour) {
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

// ---------------------------------------------------------------- dots to join

TEST_F(Puzzles, OneStrokeJoinsTheDotsInOrder) {
    openDots();
    for (const QStringList& stroke : {QStringList{"b1", "b2"}, {"b2", "b3", "b4"}, {"b3", "b2", "b1"}}) {
        player.draw(stroke);
        player.settle();
        EXPECT_EQ(frames("b1 b2 b3 b4"), Order({1, 1, 1, 1})) << stroke.join(' ').toStdString();
    }
    EXPECT_EQ(timesSolved, 0);
    player.draw({"b1", "b5"});
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "only the beginning of the stroke counts, with the dots that it passes";
}

/// The clue shows the way when the puzzle opens, and again after a wrong stroke or a long wait. The next
/// stroke may begin while it plays.
TEST_F(Puzzles, AWrongStrokeOrALongWaitBringsTheClueBack) {
    openDots();
    const auto isSeen = [this] { return board()["clue"].playing(); };
    EXPECT_TRUE(isSeen());
    player.tap("b1");
    EXPECT_FALSE(isSeen());
    puzzle->encourage();
    EXPECT_TRUE(isSeen());
    player.draw({"b2", "b3"});
    EXPECT_TRUE(isSeen());
    player.draw({"b1", "b4"});
    player.settle();
    EXPECT_EQ(timesSolved, 1);
}

TEST_F(Puzzles, AFastStrokeMissesNoDot) {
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

// ---------------------------------------------------------------- cards on a strip

TEST_F(Puzzles, TheCardStripCanBePushedWhileItSlides) {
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
    EXPECT_EQ(timesSolved, 1) << "it counts while the strip is still on its way there";
}

// ---------------------------------------------------------------- a dial that lights lamps

TEST_F(Puzzles, LampsLitByTheDialStayLit) {
    openDial();
    tap("entr");
    EXPECT_EQ(frames("n1 n2 n3"), Order({1, 1, 1})) << "the dial must be turned first";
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
    for (const char* tile : {"r3", "r3", "r3"}) player.tap(tile);  // faster than the tile turns
    player.settle();
    EXPECT_EQ(frames("r1 r2 r3 r4"), Order({2, 1, 2, 1})) << "live as far as the wires meet";
    tap("r2 r2");
    EXPECT_EQ(frames("r1 r2 r3 r4 n1 n2"), Order({2, 2, 2, 2, 1, 1}))
        << "the second lamp waits for the first";
    EXPECT_EQ(sounds.back(), "says inTurn");
    follow();
    EXPECT_EQ(frames("n1 n2 s1 s2 power"), Order({2, 2, 2, 2, 2}));
    EXPECT_EQ(sounds.count("digital"), 2);
    timesSolved = 0;
    openWires();
    for (const char* tile : {"r2", "r2", "r2", "r3", "r3", "r3", "r2", "r2", "r2"}) player.tap(tile);
    player.settle();
    EXPECT_EQ(timesSolved, 1) << "the first lamp was lit in passing";
}

// ---------------------------------------------------------------- three cups

TEST_F(Puzzles, AWrongCupPutsALampOut) {
    openCups();
    EXPECT_EQ(board()["a1.n1"].frame(), 2) << "the thing under the cup is shown";
    tap("a1");
    EXPECT_EQ(frames("w1 w2"), Order({1, 1})) << "no question was asked yet";
    player.tap("btn");
    EXPECT_THROW(player.tap("a1"), Refusal) << "while they move";
    player.settle();
    EXPECT_EQ(board()["a1"].x(), 300) << "where the next cup was";
    tap("a1");
    EXPECT_EQ(frames("w1 w2"), Order({2, 1}));
    tap("btn a2");
    EXPECT_EQ(frames("w1 w2"), Order({1, 1}));
    EXPECT_EQ(sounds.count("cupswap"), 6);
    tap("btn a1 btn a1");
    EXPECT_EQ(timesSolved, 1);
}
