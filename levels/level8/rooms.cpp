#include "engine/state.h"
#include "levels/level8/facts.h"

namespace level8 {

// ---------------------------------------------------------------- the cellar, under water

/// First its shutter slides aside, then the gate behind that.
static StepClip leaf(const Name& clip, Variable slid) {
    return {.clip = clip, .counts = slid, .steps = {
        {"a1", Wait{puzzle1 >= 2, "doorslide"}},
        {"a2", Wait{tasvar1 >= 2, "doorslide"}},
        {"a3"},
    }};
}
static const StepClip leftLeaf = leaf("door", puzzle2a), rightLeaf = leaf("door2", puzzle2b);

static const Room cellar{
    .scene = "main1",
    .music = "MsoundBg8",
    .spots = {
        1,
        {2, puzzle2a >= 1 && puzzle2b >= 1 && puzzle5 < 2},
        {3, puzzle3 < 2 && puzzle5 < 2},   // who knows the number needn't look for it
        {4, puzzle4 < 2 && puzzle5 < 2},
        {5, puzzle6 < 4},
        {6, puzzle6 < 4},
        7,
        {8, puzzle8 < 1 && puzzle9 < 1},
    },
    .shows = {
        {"door.clue", gone, puzzle2 < 1},
        {"mc1", "a2", puzzle1 >= 1},
        {"mc1", "a3", puzzle1 >= 2},
        {"mc3", "a2", puzzle3 >= 1},
        {"mc3.oc3", gone, puzzle3 >= 2},
        {"mc4", "a2", puzzle4 >= 1},
        {"mc4.oc4", gone, puzzle4 >= 2},
        {"mc5", "a1", puzzle5 >= 1},
        {"mc5", "a2", puzzle5 >= 2},
        {"mc6", "a2", puzzle6 >= 1},
        {"mc7", "a2", puzzle7 >= 1},
        {"mc7", "a3", puzzle7 >= 2},
        {"water", gone, puzzle7 >= 2},
        {"water1", gone, puzzle7 < 2},
        {"mc8.oc8", gone, puzzle8 >= 1},
    },
    .ways = {{"main2", puzzle2a >= 2 && puzzle2b >= 2}},
    .pictures = {
        leftLeaf,
        rightLeaf,
        answering("cat", says("cat")),
        answering("spanner", says("spanner")),
        answering("clockwork", says("clockwork")),
        answering("crates", says("crates")),
        answering("duck", says("duck")),
        answering("lifering", says("lifeRing")),
        answering("pipe", says("pipe")),
        answering("alarm", {says("alarm", puzzle7 < 2), says("alarmOff")}),
    },
    .hints = {
        closeUp(8), closeUp(1), closeUp(3), closeUp(4), closeUp(2), closeUp(5), closeUp(6), closeUp(7),
        wayTo("main2"),
    },
};

// ---------------------------------------------------------------- the cells, by moonlight

static const StepClip grill{.clip = "grill", .counts = puzzle12a, .steps = {{"a1", Wait{puzzle12 >= 2, "grill"}}, {"a2"}}};

/// Four cards at four doors: she looks at them as soon as she has seen the room.
static const StepClip cardBoard{.clip = "mc9", .steps = {{"", Open{"a9"}, {}, puzzle9a}}, .there = panel5 >= 1};

static const Room cells{
    .scene = "main2",
    .music = "MsoundBg8a",
    .spots = {
        9, 10,
        {11, puzzle12 < 2},
        12,
        {13, puzzle12a >= 1 && puzzle13 < 2},
        {14, panel6 >= 1 && puzzle14 < 3},
        {25, puzzle14 >= 1 && puzzle25 < 2},
        {15, puzzle12a >= 1 && puzzle15 < 2},
    },
    .shows = {
        {"mc9", "a3", puzzle9 < 1},
        {"mc9", "a1", puzzle9 >= 1},
        {"oc1", gone, puzzle10 >= 1},
        {"mc12", "a1", puzzle12 >= 1},
        {"mc12", "a2", puzzle12 >= 2},
        {"mc13", "a2", puzzle13 >= 1},
        {"mc13.oc13", gone, puzzle13 >= 2},
        {"mc14", gone, panel6 < 1},
        {"mc14", "a2", puzzle14 >= 1},
        {"mc14", "a3", puzzle14 >= 2},
        {"mc14.oc14", gone, puzzle14 >= 3},
        {"mc25", gone, puzzle14 < 1},
        {"mc25", "a2", puzzle25 >= 1},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15.oc15", gone, puzzle15 >= 2},
    },
    .ways = {{"main1", puzzle8 < 1 && puzzle9 < 1}},
    .pictures = {
        grill,
        cardBoard,
        answering("cat", says("catInMoonlight")),
        answering("spanner", says("spannerAgain")),
        answering("blind", says("blind", panel6 < 1)),
        answering("telephone", says("telephone")),
        answering("window", says("window")),
        answering("darkcells", says("darkCells")),
        answering("darkcell", says("darkCells")),
        answering("mc13", {says("bareHand", puzzle13 < 1), says("readyToTake")}, puzzle12a >= 1 && puzzle13 < 2),
        answering("mc14", {says("keyLost", puzzle13 < 2), says("keyWanted")}, panel6 >= 1 && puzzle14 < 1),
        answering("chest", says("chest")),
    },
    .hints = {
        closeUp(10), {wayTo("main1"), ipuzzle5 < 1}, closeUp(9), {closeUp(11), puzzle11 < 1}, closeUp(12), closeUp(13),
        closeUp(14), closeUp(25), closeUp(15), lookAt(CluePaper),
    },
};

// ---------------------------------------------------------------- the guards' room, at first light

static const StepClip atTheWindow{.clip = "merriman", .steps = {
    {"", Rest{}, says("morning", puzzle16 < 1 && puzzle17 < 1 && puzzle18 < 1 && puzzle20 < 1)},
}, .toy = true};

static const Room guardsRoom{
    .scene = "main3",
    .music = "MsoundBg8b",
    .spots = {
        16,
        {17, puzzle17 < 3 || puzzle22 < 2},   // what is painted under the vessel and behind the fan helps with the locker
        18, 19, 20,
        {21, puzzle21 < 3 || puzzle22 < 2},
        22, 23, 24,
    },
    .shows = {
        {"oc16", gone, puzzle16 >= 1},
        {"mc17", "a2", puzzle17 >= 2},
        {"mc17.oc17", gone, puzzle17 >= 3},
        {"mc18", "a2", puzzle18 >= 1},
        {"mc18.oc18", gone, puzzle18 >= 2},
        {"mc19", "a2", puzzle19 >= 1},
        {"oc1", gone, puzzle20 >= 1},
        {"oc2", gone, puzzle20a >= 1},
        {"mc21", "a2", puzzle21 >= 1},
        {"mc21", "a3", puzzle21 >= 2},
        {"mc21.oc21", gone, puzzle21 >= 3},
        {"mc22", "a1", puzzle22 >= 1},
        {"mc22", "a2", puzzle22 >= 2},
        {"mc22.oc2", gone, puzzle22a >= 1},
        {"mc22.oc3", gone, puzzle22b >= 1},
        {"mc23.q1", gone, puzzle23a < 1},
        {"mc23.q2", gone, puzzle23b < 1},
        {"mc23.q3", gone, puzzle23c < 1},
        {"mc23.q4", gone, puzzle23d < 1},
        {"mc23", "a2", puzzle23 >= 2},
        {"mc23", "a3", puzzle23 >= 3},
        {"mc23", "a4", puzzle23 >= 4},
        {"mc23", "a5", puzzle23 >= 5},
        {"mc23", "a6", puzzle23 >= 6},
        {"mc23", "a7", puzzle23 >= 7},
        {"mc23", "a8", puzzle23 >= 8},
        {"mc24", "a2", puzzle24 >= 1},
        {"dobbs", gone, puzzle23 < 8},
    },
    .pictures = {
        atTheWindow,
        answering("merriman", {says("merriman", puzzle23 < 1), says("merrimanWaits")}),
        answering("cat", says("catAtDawn")),
        answering("spanner", says("spannerAtDawn")),
        answering("kettle", says("spannerAtDawn")),
        answering("broom", says("broom")),
    },
    .hints = {
        closeUp(16), closeUp(20), closeUp(17), closeUp(18), closeUp(21), {closeUp(22), puzzle22a < 1}, lookAt(AluminiumBox),
        lookAt(Coin), closeUp(19), closeUp(22), lookAt(GumPacket), closeUp(24), closeUp(23),
    },
};

std::vector<Room> rooms() { return {cellar, cells, guardsRoom}; }

}   // namespace level8
