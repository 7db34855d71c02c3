#include "levels/level1/facts.h"

namespace level1 {

static const Room road{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {3, 5, 6, 4, 2, {7, !toolBoxUnlocked}, 8},
    .shows = {
        {"mc1", "a2", barrierTapeOff},
        {"mc2", "a2", carDoorOpen},
        {"mc2", "a3", airPurifierTaken},
        {"mc3", "a2", carTinTaken},
        {"mc4", "a2", doctorsBagOpen},
        {"mc4.mc4a.obj4", gone, xrayGlassTaken},
        {"mc4.mc4a.obj5", gone, solutionTaken},
        {"mc4.mc4a.obj6", gone, colourScaleTaken},
        {"mc5", "a2", spoonTaken},
        {"mc6", "a2", rollerBrushTaken},
        {"mc7", "a2", signClean},
        {"mc7", "a3", signLit},
        {"mc8", "a3", doorHatchOpen},
        {"mc8", "a4", xrayGlassOnDoor},
        {"mc8", "a2", workshopDoorOpen},
    },
    .ways = {{"main2", workshopDoorOpen}},
    .pictures = {answering("cat", says("cat")), answering("clock", says("clock"))},
    .hints = {closeUp(3), closeUp(5), closeUp(6)},
};

static const StepClip leak{
    .clip = "mc12.mc12a",
    .counts = oilHasSpread,
    .steps = {{"a1", play()}, {"a2"}},
    .existsWhen = !puddleWiped,
};

/// Nothing is left to do on the road.
static const Condition roadDone = carTinTaken && powderIdentified && toolBoxUnlocked;

static const Room workshop{
    .scene = "main2",
    .music = "MsoundBg1a",
    .spots = {9, 11, 13, {10, !toolBoxUnlocked}, 12, 14, 15},
    .shows = {
        {"mc9", "a2", wrenchTaken},
        {"mc10", "a2", generatorOpen},
        {"mc11", "a2", wipingClothTaken},
        {"mc12", "a2", puddleWiped},
        {"mc12", "a3", keyTaken},
        {"mc13", "a2", toolBoxTaken},
        {"mc14", "a2", strongboxOpen},
        {"mc14", "a3", shortStickTaken},
        {"mc15", "a2", liveWireAside},
        {"mc15", "a3", fuseCabinetOpen},
        {"mc15", "a4", fusePanelFoldedDown},
        {"mc15", "a5", boardsBroken},
        {"mc15.obj16", gone, negativeTaken},
        {"zoom51.safe", gone, !pistonsInOrder},
    },
    .ways = {{.to = "main1", .marked = !roadDone}, {"zoom51"}},
    .pictures = {leak},
};

std::vector<Room> rooms() { return {road, workshop}; }

}   // namespace level1
