#include "engine/state.h"
#include "levels/level4/facts.h"

namespace level4 {

/// Mutes the music while somebody speaks.
static const Hush silence{.music = 0};

// ---------------------------------------------------------------- Mina's perfumery

/// Mina and Otto come up from behind the counter, and leave after their conversation with the inspector.
static const StepClip atTheCounter{.clip = "zm3", .counts = atTheCounterSteps, .steps = {
    {"a1", Wait{task1}},
    {"a2", Wait{heardAboutFootman}},
    {"a3"},
}};

/// A window pane breaks, and Mina is taken away.
static const StepClip atTheWindow{.clip = "zm4", .counts = minaGone, .steps = {
    {"a1", Wait{shoeObjectiveTicked && heardAboutShoe && atTheCounterSteps >= 2}},
    {"a2", {}, says("boat", nailedDoorSteps < 4)},
}, .cues = {{"p1", "glassbreak"}, {"p2", "hold"}, {"p3", "scream"}, {"p4", "bodyfall"}}};

static const Room perfumery{
    .scene = "main1",
    .music = "MsoundBg4",
    .speech = silence,
    .spots = {1, 2, 3, 4, 5, {6, flowerBoxSteps < 3}, 7, 8},
    .shows = {
        {"mc1", "a2", shoeBoxSteps >= 1},
        {"mc1.oc1", gone, shoeBoxSteps >= 2},
        {"mc2", "a2", drawerSteps >= 1},
        {"mc2.oc2", gone, drawerSteps >= 2},
        {"mc3", "a2", cushionSteps >= 1},
        {"mc3.oc3", gone, cushionSteps >= 2},
        {"mc4", "a2", flowerBoxSteps >= 1},
        {"flap", "a2", flowerBoxSteps >= 2},
        {"flap", gone, flowerBoxSteps >= 3},
        {"mc4", "a3", flowerBoxSteps >= 3},
        {"mc4.oc4", gone, flowerBoxSteps >= 4},
        {"oc5", gone, perfumeTaken},
        {"mc6", "a2", mirrorSprayed},
        {"mc7.oc7", gone, hammerTaken},
        {"mc8", "a2", nailedDoorSteps >= 1},
        {"mc8", "a3", nailedDoorSteps >= 2},
        {"mc8", "a4", nailedDoorSteps >= 4},
    },
    .ways = {{"main2", nailedDoorSteps >= 4}},
    .pictures = {
        atTheCounter,
        atTheWindow,
        answering("window", {says("bin", !minaGone), says("boat", nailedDoorSteps < 4)}),
        answering("cat", says("cat")),
        answering("spanner", says("spanner", atTheCounterSteps >= 2)),
        answering("dummy", says("dummy"), minaGone),
    },
    .hints = {
        closeUp(5), closeUp(7), closeUp(1), lookAt(Shoe), closeUp(2), lookAt(VanityBox), closeUp(3), closeUp(4), closeUp(6), closeUp(8),
        wayTo("main2"),
    },
    .welcome = "doorscene",
    .welcomes = nailedDoorSteps >= 4,
};

// ---------------------------------------------------------------- Merriman's works

/// The lamps flicker on one after the other.
static const StepClip lamps{.clip = "light", .steps = {{"a1", Wait{leverBoxSteps >= 3}, {}, worksLampsLit}, {"a2"}}};

static const StepClip grill{.clip = "grill", .counts = grillOpen, .steps = {
    {"a1", Wait{.until = grillLockSteps >= 2, .sound = "grill", .otherwise = {says("bars", leverBoxSteps < 3), says("barsPowered")}}},
    {"a2"},
}};

static const Room works{
    .scene = "main2",
    .music = "MsoundBg4a",
    .speech = silence,
    .spots = {
        9, 10, 11, {12, engineSteps < 4}, 13, 14,
        {15, grillLockSteps < 2}, {16, grillLockSteps < 2},
        {17, grillOpen && (sandSteps < 4 || !ropeTaken)},
    },
    .shows = {
        {"oc9", gone, shovelTaken},
        {"oc10", gone, fuelCanTaken},
        {"mc11.oc11", gone, steelPlateTaken},
        {"mc12", "a2", engineSteps >= 1},
        {"mc12", "a1", engineSteps >= 2},
        {"fuel", "a2", engineSteps >= 2},
        {"fuel", "a3", engineSteps >= 3},
        {"fuel", gone, engineSteps >= 4},
        {"mc12", "a3", engineSteps >= 4},
        {"vibrate", "a2", engineSteps >= 4},
        {"mc13", "a2", toolBagSteps >= 1},
        {"mc13.oc13", gone, toolBagSteps >= 2},
        {"screen", "a2", engineSteps >= 4},
        {"screen", "a3", cuttingMachineSteps >= 2},
        {"screen", "a4", cuttingMachineSteps >= 3},
        {"mc14", "a2", cuttingMachineSteps >= 3},
        {"mc14.oc14", gone, cuttingMachineSteps >= 4},
        {"mc15", "a2", leverBoxSteps >= 1},
        {"mc15", "a3", leverBoxSteps >= 3},
        {"lid", "a2", grillLockSteps >= 1},
        {"lid", "a3", grillLockSteps >= 1 && leverBoxSteps >= 3},
        {"lid", gone, grillLockSteps >= 2},
        {"mc16", "a2", grillLockSteps >= 2},
        {"mc17", "a2", sandSteps >= 1},
        {"mc17", "a3", sandSteps >= 2},
        {"mc17", "a4", sandSteps >= 3},
        {"mc17.oc16", gone, sandSteps >= 4},
        {"mc17.oc1", gone, ropeTaken},
    },
    .ways = {{"main1"}},
    .pictures = {lamps, grill, answering("cat", says("catInside"))},
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), {lookAt(MachineBook), !machineBookRead},
        closeUp(14), closeUp(15), closeUp(16), closeUp(17),
    },
};

std::vector<Room> rooms() { return {perfumery, works}; }

}   // namespace level4
