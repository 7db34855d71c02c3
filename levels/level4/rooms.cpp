#include "engine/state.h"
#include "levels/level4/facts.h"

namespace level4 {

/// Mutes the music while somebody speaks.
static const Ducking silence{.music = 0};

// ---------------------------------------------------------------- Mina's perfumery

/// Mina and Otto come up from behind the counter, and leave after their conversation with the inspector.
static const StepClip atTheCounter{.clip = "zm3", .counts = atTheCounterSteps, .steps = {
    {"a1", Wait{task1}},
    {"a2", Wait{heardAboutFootman}},
    {"a3"},
}};

/// A window pane breaks, and Mina is taken away.
static const StepClip atTheWindow{.clip = "zm4", .counts = minaAbducted, .steps = {
    {"a1", Wait{minasSecretTicked && heardAboutShoe && minaAndOttoGone}},
    {"a2", Rest{}, says("boat", !nailedDoorOpen)},
}, .cues = {{"p1", "glassbreak"}, {"p2", "hold"}, {"p3", "scream"}, {"p4", "bodyfall"}}};

static const Room perfumery{
    .scene = "main1",
    .music = "MsoundBg4",
    .speech = silence,
    .spots = {1, 2, 3, 4, 5, {6, !flowerBoxOpen}, 7, 8},
    .shows = {
        {"mc1", "a2", shoeBoxOpen},
        {"mc1.oc1", gone, shoeTaken},
        {"mc2", "a2", drawerOpen},
        {"mc2.oc2", gone, vanityBoxTaken},
        {"mc3", "a2", cushionCutOpen},
        {"mc3.oc3", gone, buttonTaken},
        {"mc4", "a2", buttonFitted},
        {"flap", "a2", flapOpen},
        {"flap", gone, flowerBoxOpen},
        {"mc4", "a3", flowerBoxOpen},
        {"mc4.oc4", gone, doorHandleTaken},
        {"oc5", gone, perfumeTaken},
        {"cat", gone, heardAboutBoat},   // by then it sits in the works
        {"mc6", "a2", mirrorSprayed},
        {"mc7.oc7", gone, hammerTaken},
        {"mc8", "a2", planksRemoved},
        {"mc8", "a3", doorHandleFitted},
        {"mc8.lock", "a2", doorLockLidOpen},
        {"mc8", "a4", nailedDoorOpen},
        {"mc8.lamps", "a2", worksLampsLit},   // seen through the door
    },
    .ways = {{"main2", nailedDoorOpen}},
    .pictures = {
        atTheCounter,
        atTheWindow,
        answering("window", {says("bin", !minaAbducted), says("boat", !nailedDoorOpen)}),
        answering("cat", says("cat")),
        answering("spanner", says("spanner", minaAndOttoGone)),
        answering("dummy", says("dummy"), minaAbducted),
        answering("gloves", says("gloves"), vanityBoxTaken),
    },
    .hints = {
        closeUp(5), closeUp(7), closeUp(1), lookAt(Shoe), closeUp(2), lookAt(VanityBox), closeUp(3), closeUp(4), closeUp(6), closeUp(8),
        wayTo("main2"),
    },
    .welcome = "doorscene",
    .welcomes = nailedDoorOpen,
};

// ---------------------------------------------------------------- Merriman's works

/// The lamps flicker on one after the other.
static const StepClip lamps{.clip = "light", .steps = {{"a1", Wait{leverPulled}, {}, worksLampsLit}, {"a2"}}};

static const StepClip grill{.clip = "grill", .counts = grillOpen, .steps = {
    {"a1", Wait{.until = grillUnlocked, .sound = "grill", .otherwise = {says("bars", !leverPulled), says("barsPowered")}}},
    {"a2"},
}};

static const Room works{
    .scene = "main2",
    .music = "MsoundBg4a",
    .speech = silence,
    .spots = {
        9, 10, 11, {12, !engineRunning}, 13, 14, {15, !grillUnlocked}, {16, !grillUnlocked},
        {17, grillOpen && (!faceMaskTaken || !ropeTaken)},
    },
    .shows = {
        {"oc9", gone, shovelTaken},
        {"oc10", gone, fuelCanTaken},
        {"mc11.oc11", gone, steelPlateTaken},
        {"mc12", "a2", tankOpened},
        {"mc12", "a1", tankFull},
        {"fuel", "a2", tankFull},
        {"fuel", "a3", engineReady},
        {"fuel", gone, engineRunning},
        {"mc12", "a3", engineRunning},
        {"vibrate", "a2", engineRunning},
        {"mc13", "a2", toolBagOpen},
        {"mc13.oc13", gone, machineBookTaken},
        {"screen", "a2", engineRunning},
        {"screen", "a3", steelPlateInVice},
        {"screen.keys", gone, steelPlateInVice && machineBookRead},   // a shade over them
        {"screen", "a4", leverHandleMade},
        {"mc14", "a2", leverHandleMade},
        {"mc14.oc14", gone, leverHandleTaken},
        {"mc15", "a2", leverHandleFitted},
        {"mc15", "open", leverCoverOpen},
        {"mc15", "a3", leverPulled},
        {"lid", "a2", grillLockLidOpen},
        {"lid", "a3", grillLockLidOpen && leverPulled},
        {"lid", gone, grillUnlocked},
        {"mc16", "a2", grillUnlocked},
        {"mc17", "a2", sandDug},
        {"mc17", "a3", coverLaidBare},
        {"mc17", "a4", coverRemoved},
        {"mc17.oc16", gone, faceMaskTaken},
        {"mc17.oc1", gone, ropeTaken},
    },
    .ways = {{.to = "main1", .marked = never()}},   // nothing is left to do there
    .pictures = {lamps, grill, answering("cat", says("catInside"))},
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), {lookAt(MachineBook), !machineBookRead},
        closeUp(14), closeUp(15), closeUp(16), closeUp(17),
    },
};

std::vector<Room> rooms() { return {perfumery, works}; }

}   // namespace level4
