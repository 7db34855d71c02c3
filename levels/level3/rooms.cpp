#include "engine/puzzles/fittingpieces.h"
#include "levels/level3/facts.h"

namespace level3 {

/// While somebody speaks in Ida's house, nothing else does.
static const Hush silence{.music = 0};

// ---------------------------------------------------------------- the ground floor, dark and lit

static const StepClip light{.clip = "light", .steps = {
    {"a1", tap(), {}, puzzle18},
    {"a2", {}, says("threads", puzzle17 < 1)},
}, .cues = {{"s1", "sound24"}}};

static const Room groundFloor{
    .scene = "main1",
    .music = "MsoundBg3",
    .speech = silence,
    .spots = {{1, puzzle1 < 1 && puzzle3c < 1}, 2, 3, 4, 5, 6, 7, 8, {17, puzzle18 >= 1}},
    .shows = {
        {"pad", gone, puzzle1 >= 1 || puzzle3c >= 1},
        {"card", gone, puzzle2 >= 1},
        {"mc3", "a2", puzzle3a >= 1},
        {"mc3.cosy", gone, puzzle3b >= 1},
        {"mc3", "a3", puzzle3c >= 1},
        {"mc3.wire", gone, puzzle3e >= 1},
        {"ink", gone, puzzle4 >= 1},
        {"box", gone, puzzle5 >= 1},
        {"cot", gone, puzzle6 >= 1},
        {"mc7", "a2", puzzle7 >= 1},
        {"mc7", "a3", puzzle7 >= 3},
        {"mc7.card1", gone, puzzle7 >= 4},
        {"mc8", "a2", puzzle8b >= 1},
    },
    .ways = {{"main2", puzzle8b >= 1}},
    .pictures = {
        light,
        answering("spanner", says("spanner", puzzle18 >= 1)),
        answering("telephone", says("telephone", puzzle18 >= 1)),
        answering("cat", says("cat")),
    },
    .hints = {  // through the dark to the door, before somebody finds the light
        closeUp(1), closeUp(2), closeUp(4), closeUp(5), closeUp(6), lookAt(ScenePaper), closeUp(3), closeUp(7), closeUp(8), lookAt(PaintedCard),
        closeUp(17), {lookAt(RingBox), puzzle18 >= 1},
        {wayTo("main2"), puzzle18 >= 1 && (puzzle9 < 2 || ipuzzle4 < 2 || puzzle15 < 1 || puzzle14 < 2 || puzzle12 < 2)},
    },
};

// ---------------------------------------------------------------- Ida's office

/// It runs to nine, as always, and stops there for her call.
static const StepClip greatClock{.clip = "time", .steps = {
    {"a1", Wait{.until = puzzle10 >= 1, .otherwise = says("stopped", puzzle10 < 1)}, {}, struck},
    {"a2"},
}, .cues = {{"s1", "sound25"}}};

static const StepClip sleepingIda{.clip = "mc16", .steps = {
    {"", Tap{.again = true, .ready = never(), .otherwise = letHerSleep}, says("asleep", puzzle17 < 1)},
}, .there = panel4 >= 1, .toy = true};

static const Room office{
    .scene = "main2",
    .music = "MsoundBg3a",
    .speech = silence,
    .spots = {{9, ipuzzle5 < 2}, 10, 11, 12, 13, 14, 15, {16, puzzle51 < 1}},
    .shows = {
        {"exchange", "a2", puzzle18 >= 1},
        {"mc9", "a2", puzzle9 >= 1},
        {"mc9", "a3", puzzle9 >= 2},
        {"mc10", "a2", puzzle10 >= 1},
        {"clock", gone, puzzle11 >= 1},
        {"mc12", "a2", puzzle12 >= 1},
        {"mc12.photo", gone, puzzle12 >= 2},
        {"key", gone, puzzle13 >= 1},
        {"mc14", "a2", puzzle14 >= 1},
        {"mc14.box", gone, puzzle14 >= 2},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15.paper", gone, puzzle15 >= 2},
        {"mc16", "a3", puzzle16a >= 1},
        {"mc16.photo", gone, puzzle16b < 1},
        {"mc16", "a4", puzzle51 >= 1},
        {"torn", "a2", puzzle6a >= 1},
        {"torn", "a3", photo >= 1},
    },
    .ways = {{"main1"}, {"zoom1"}},
    .pictures = {
        greatClock,
        sleepingIda,
        answering("spanner", says("spanner")),
        answering("telephone", says("telephone")),
        answering("lampPicture", says("lampPicture")),
        answering("cat", says("cat")),
    },
    .hints = {
        closeUp(11), closeUp(13), closeUp(15), closeUp(10), lookAt(AnalogClock), closeUp(9), {wayTo("main1"), puzzle7 < 4},
        closeUp(12), closeUp(14), lookAt(GreetingBox), closeUp(16), lookAt(GreetingCard),
        {wayTo("main1"), puzzle18 < 1 || puzzle17 < 1},
    },
};

// ---------------------------------------------------------------- a torn photo, on a table of its own

static const StepClip tornPhoto{.clip = "puzz5", .steps = {
    {.label = "",
     .deed = Solve{.puzzle = puzzleOf<FittingPieces>({.pieces = 5, .cover = "cover", .reward = "obj18", .sound = "fix"}), .points = 0},
     .own = puzzle6a},
    {"", take("obj18", TornPhoto, 0), says("gap", photo < 1), photo},
}, .toy = true};

static const Room roundTable{
    .scene = "zoom1",
    .music = "MsoundBg3a",
    .speech = silence,
    .ways = {{"main2"}},
    .pictures = {tornPhoto},
    .hints = {wayTo("main2")},
};

std::vector<Room> rooms() { return {groundFloor, office, roundTable}; }

}   // namespace level3
