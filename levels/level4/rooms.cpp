#include "engine/state.h"
#include "levels/level4/facts.h"

namespace level4 {

/// While somebody speaks, nothing else does.
static const Hush silence{.music = 0};

// ---------------------------------------------------------------- Mina's perfumery

/// Mina and Otto come up from behind the counter, and leave when all is said.
static const StepClip atTheCounter{.clip = "zm3", .counts = puzzle20, .steps = {
    {"a1", Wait{task1 >= 1}},
    {"a2", Wait{panel1 >= 1}},
    {"a3"},
}};

/// A pane breaks, and Mina is gone.
static const StepClip atTheWindow{.clip = "zm4", .counts = puzzle21, .steps = {
    {"a1", Wait{puzzle19 >= 1 && panel3 >= 1 && puzzle20 >= 2}},
    {"a2", {}, says("boat", puzzle8 < 4)},
}, .cues = {{"p1", "glassbreak"}, {"p2", "hold"}, {"p3", "scream"}, {"p4", "bodyfall"}}};

static const Room perfumery{
    .scene = "main1",
    .music = "MsoundBg4",
    .speech = silence,
    .spots = {1, 2, 3, 4, 5, {6, puzzle4 < 3}, 7, 8},
    .shows = {
        {"mc1", "a2", puzzle1 >= 1},
        {"mc1.oc1", gone, puzzle1 >= 2},
        {"mc2", "a2", puzzle2 >= 1},
        {"mc2.oc2", gone, puzzle2 >= 2},
        {"mc3", "a2", puzzle3 >= 1},
        {"mc3.oc3", gone, puzzle3 >= 2},
        {"mc4", "a2", puzzle4 >= 1},
        {"flap", "a2", puzzle4 >= 2},
        {"flap", gone, puzzle4 >= 3},
        {"mc4", "a3", puzzle4 >= 3},
        {"mc4.oc4", gone, puzzle4 >= 4},
        {"oc5", gone, puzzle5 >= 1},
        {"mc6", "a2", puzzle6 >= 1},
        {"mc7.oc7", gone, puzzle7 >= 1},
        {"mc8", "a2", puzzle8 >= 1},
        {"mc8", "a3", puzzle8 >= 2},
        {"mc8", "a4", puzzle8 >= 4},
    },
    .ways = {{"main2", puzzle8 >= 4}},
    .pictures = {
        atTheCounter,
        atTheWindow,
        answering("window", {says("bin", puzzle21 < 1), says("boat", puzzle8 < 4)}),
        answering("cat", says("cat")),
        answering("spanner", says("spanner", puzzle20 >= 2)),
        answering("dummy", says("dummy"), puzzle21 >= 1),
    },
    .hints = {
        closeUp(5), closeUp(7), closeUp(1), lookAt(Shoe), closeUp(2), lookAt(VanityBox), closeUp(3), closeUp(4), closeUp(6), closeUp(8),
        wayTo("main2"),
    },
    .welcome = "doorscene",
    .welcomes = puzzle8 >= 4,
};

// ---------------------------------------------------------------- Merriman's works

/// They flicker on, one after the other.
static const StepClip lamps{.clip = "light", .steps = {{"a1", Wait{puzzle15 >= 3}, {}, lit}, {"a2"}}};

static const StepClip grill{.clip = "grill", .counts = ipuzzle5, .steps = {
    {"a1", Wait{.until = puzzle16 >= 2, .sound = "grill", .otherwise = {says("bars", puzzle15 < 3), says("barsPowered")}}},
    {"a2"},
}};

static const Room works{
    .scene = "main2",
    .music = "MsoundBg4a",
    .speech = silence,
    .spots = {
        9, 10, 11, {12, puzzle12 < 4}, 13, 14,
        {15, puzzle16 < 2}, {16, puzzle16 < 2},
        {17, ipuzzle5 >= 1 && (puzzle17 < 4 || puzzle17a < 1)},
    },
    .shows = {
        {"oc9", gone, puzzle9 >= 1},
        {"oc10", gone, puzzle10 >= 1},
        {"mc11.oc11", gone, puzzle11 >= 1},
        {"mc12", "a2", puzzle12 >= 1},
        {"mc12", "a1", puzzle12 >= 2},
        {"fuel", "a2", puzzle12 >= 2},
        {"fuel", "a3", puzzle12 >= 3},
        {"fuel", gone, puzzle12 >= 4},
        {"mc12", "a3", puzzle12 >= 4},
        {"vibrate", "a2", puzzle12 >= 4},
        {"mc13", "a2", puzzle13 >= 1},
        {"mc13.oc13", gone, puzzle13 >= 2},
        {"screen", "a2", puzzle12 >= 4},
        {"screen", "a3", puzzle14 >= 2},
        {"screen", "a4", puzzle14 >= 3},
        {"mc14", "a2", puzzle14 >= 3},
        {"mc14.oc14", gone, puzzle14 >= 4},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15", "a3", puzzle15 >= 3},
        {"lid", "a2", puzzle16 >= 1},
        {"lid", "a3", puzzle16 >= 1 && puzzle15 >= 3},
        {"lid", gone, puzzle16 >= 2},
        {"mc16", "a2", puzzle16 >= 2},
        {"mc17", "a2", puzzle17 >= 1},
        {"mc17", "a3", puzzle17 >= 2},
        {"mc17", "a4", puzzle17 >= 3},
        {"mc17.oc16", gone, puzzle17 >= 4},
        {"mc17.oc1", gone, puzzle17a >= 1},
    },
    .ways = {{"main1"}},
    .pictures = {lamps, grill, answering("cat", says("catInside"))},
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), {lookAt(MachineBook), ipuzzle2a < 1}, closeUp(14), closeUp(15),
        closeUp(16), closeUp(17),
    },
};

std::vector<Room> rooms() { return {perfumery, works}; }

}   // namespace level4
