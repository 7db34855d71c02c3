#include "engine/state.h"
#include "levels/level8/facts.h"

namespace level8 {

// ---------------------------------------------------------------- the cellar, under water

/// One half of the cellar's doors. Its shutter slides aside first, then the gate behind the shutter.
static StepClip leaf(const Name& clip, Variable slid) {
    return {.clip = clip, .counts = slid, .steps = {
        {"a1", Wait{doorsBoxSteps >= 2, "doorslide"}},
        {"a2", Wait{waterStopped >= 2, "doorslide"}},
        {"a3"},
    }};
}
static const StepClip leftLeaf = leaf("door", leftLeafSteps), rightLeaf = leaf("door2", rightLeafSteps);

static const Room cellar{
    .scene = "main1",
    .music = "MsoundBg8",
    .spots = {
        1,
        {2, leftLeafSteps >= 1 && rightLeafSteps >= 1 && valveLockSteps < 2},
        {3, toolLockerSteps < 2 && valveLockSteps < 2},   // not needed any more once the valve's lock is open
        {4, lampCrateSteps < 2 && valveLockSteps < 2},
        {5, valveSteps < 4},
        {6, valveSteps < 4},
        7,
        {8, !prisonerCardTaken && !mothsCellFound},
    },
    .shows = {
        {"door.clue", gone, !sumComplete},
        {"mc1", "a2", doorsBoxSteps >= 1},
        {"mc1", "a3", doorsBoxSteps >= 2},
        {"mc3", "a2", toolLockerSteps >= 1},
        {"mc3.oc3", gone, toolLockerSteps >= 2},
        {"mc4", "a2", lampCrateSteps >= 1},
        {"mc4.oc4", gone, lampCrateSteps >= 2},
        {"mc5", "a1", valveLockSteps >= 1},
        {"mc5", "a2", valveLockSteps >= 2},
        {"mc6", "a2", valveSteps >= 1},
        {"mc7", "a2", drainSteps >= 1},
        {"mc7", "a3", drainSteps >= 2},
        {"water", gone, drainSteps >= 2},
        {"water1", gone, drainSteps < 2},
        {"mc8.oc8", gone, prisonerCardTaken},
    },
    .ways = {{"main2", leftLeafSteps >= 2 && rightLeafSteps >= 2}},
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
        answering("alarm", {says("alarm", drainSteps < 2), says("alarmOff")}),
    },
    .hints = {
        closeUp(8), closeUp(1), closeUp(3), closeUp(4), closeUp(2), closeUp(5), closeUp(6), closeUp(7),
        wayTo("main2"),
    },
};

// ---------------------------------------------------------------- the cells, by moonlight

static const StepClip grill{.clip = "grill", .counts = grillUp, .steps = {{"a1", Wait{grillLockSteps >= 2, "grill"}}, {"a2"}}};

/// The board with the cards of the four cells. Its close-up opens by itself after the first conversation here.
static const StepClip cardBoard{.clip = "mc9", .steps = {{"", Open{"a9"}, {}, cellCardsShown}}, .there = heardAboutFourCards};

static const Room cells{
    .scene = "main2",
    .music = "MsoundBg8a",
    .spots = {
        9, 10,
        {11, grillLockSteps < 2},
        12,
        {13, grillUp && drumSteps < 2},
        {14, heardAboutThirdCell && cellDoorSteps < 3},
        {25, cellDoorSteps >= 1 && cupsSteps < 2},
        {15, grillUp && blueCabinetSteps < 2},
    },
    .shows = {
        {"mc9", "a3", !mothsCellFound},
        {"mc9", "a1", mothsCellFound},
        {"oc1", gone, buttonTaken},
        {"mc12", "a1", grillLockSteps >= 1},
        {"mc12", "a2", grillLockSteps >= 2},
        {"mc13", "a2", drumSteps >= 1},
        {"mc13.oc13", gone, drumSteps >= 2},
        {"mc14", gone, !heardAboutThirdCell},
        {"mc14", "a2", cellDoorSteps >= 1},
        {"mc14", "a3", cellDoorSteps >= 2},
        {"mc14.oc14", gone, cellDoorSteps >= 3},
        {"mc25", gone, cellDoorSteps < 1},
        {"mc25", "a2", cupsSteps >= 1},
        {"mc15", "a2", blueCabinetSteps >= 1},
        {"mc15.oc15", gone, blueCabinetSteps >= 2},
    },
    .ways = {{"main1", !prisonerCardTaken && !mothsCellFound}},
    .pictures = {
        grill,
        cardBoard,
        answering("cat", says("catInMoonlight")),
        answering("spanner", says("spannerAgain")),
        answering("blind", says("blind", !heardAboutThirdCell)),
        answering("telephone", says("telephone")),
        answering("window", says("window")),
        answering("darkcells", says("darkCells")),
        answering("darkcell", says("darkCells")),
        answering("mc13", {says("bareHand", drumSteps < 1), says("readyToTake")}, grillUp && drumSteps < 2),
        answering("mc14", {says("keyLost", drumSteps < 2), says("keyWanted")}, heardAboutThirdCell && cellDoorSteps < 1),
        answering("chest", says("chest")),
    },
    .hints = {
        closeUp(10), {wayTo("main1"), !prisonerCardSeen}, closeUp(9), {closeUp(11), !lastVisitorSeen}, closeUp(12), closeUp(13),
        closeUp(14), closeUp(25), closeUp(15), lookAt(CluePaper),
    },
};

// ---------------------------------------------------------------- the guards' room, at first light

static const StepClip atTheWindow{.clip = "merriman", .steps = {
    {"", Rest{}, says("morning", !knifeTaken && vesselSteps < 1 && loafSteps < 1 && !batonTaken)},
}, .toy = true};

static const Room guardsRoom{
    .scene = "main3",
    .music = "MsoundBg8b",
    .spots = {
        16,
        {17, vesselSteps < 3 || lockerSteps < 2},   // signs under the vessel and behind the fan are needed for the locker
        18, 19, 20,
        {21, fanSteps < 3 || lockerSteps < 2},
        22, 23, 24,
    },
    .shows = {
        {"oc16", gone, knifeTaken},
        {"mc17", "a2", vesselSteps >= 2},
        {"mc17.oc17", gone, vesselSteps >= 3},
        {"mc18", "a2", loafSteps >= 1},
        {"mc18.oc18", gone, loafSteps >= 2},
        {"mc19", "a2", lunchTinSteps >= 1},
        {"oc1", gone, batonTaken},
        {"oc2", gone, nightStickTaken},
        {"mc21", "a2", fanSteps >= 1},
        {"mc21", "a3", fanSteps >= 2},
        {"mc21.oc21", gone, fanSteps >= 3},
        {"mc22", "a1", lockerSteps >= 1},
        {"mc22", "a2", lockerSteps >= 2},
        {"mc22.oc2", gone, metalPieceTaken},
        {"mc22.oc3", gone, gumPacketTaken},
        {"mc23.q1", gone, !towerPieceLaid},
        {"mc23.q2", gone, !bowPieceLaid},
        {"mc23.q3", gone, !sternPieceLaid},
        {"mc23.q4", gone, !lampPieceLaid},
        {"mc23", "a2", nightBookSteps >= 2},
        {"mc23", "a3", nightBookSteps >= 3},
        {"mc23", "a4", nightBookSteps >= 4},
        {"mc23", "a5", nightBookSteps >= 5},
        {"mc23", "a6", nightBookSteps >= 6},
        {"mc23", "a7", nightBookSteps >= 7},
        {"mc23", "a8", nightBookSteps >= 8},
        {"mc24", "a2", floorHoleSteps >= 1},
        {"dobbs", gone, nightBookSteps < 8},
    },
    .pictures = {
        atTheWindow,
        answering("merriman", {says("merriman", nightBookSteps < 1), says("merrimanWaits")}),
        answering("cat", says("catAtDawn")),
        answering("spanner", says("spannerAtDawn")),
        answering("kettle", says("spannerAtDawn")),
        answering("broom", says("broom")),
    },
    .hints = {
        closeUp(16), closeUp(20), closeUp(17), closeUp(18), closeUp(21), {closeUp(22), !metalPieceTaken}, lookAt(AluminiumBox),
        lookAt(Coin), closeUp(19), closeUp(22), lookAt(GumPacket), closeUp(24), closeUp(23),
    },
};

std::vector<Room> rooms() { return {cellar, cells, guardsRoom}; }

}   // namespace level8
