#include "engine/state.h"
#include "levels/level8/facts.h"

namespace level8 {

// ---------------------------------------------------------------- the cellar, under water

/// One half of the cellar's doors. Its shutter slides aside first, then the gate behind the shutter.
static StepClip leaf(const Name& clip, Variable slid) {
    return {.clip = clip, .counts = slid, .steps = {
        {"a1", Wait{doorsLeverPulled, "doorslide"}},
        {"a2", Wait{waterStopTicked, "doorslide"}},
        {"a3"},
    }};
}
static const StepClip leftLeaf = leaf("door", leftLeafSteps), rightLeaf = leaf("door2", rightLeafSteps);

static const Room cellar{
    .scene = "main1",
    .music = "MsoundBg8",
    .spots = {
        1,
        {2, shuttersOpen && !valveFreed},
        {3, !hammerTaken && !valveFreed},   // 3 and 4 only help to free the valve, and close once it is free
        {4, !equationPaperTaken && !valveFreed},
        {5, !valveOpen},
        {6, !valveOpen},
        7,
        {8, !prisonerCardTaken && !mothsCellFound},
    },
    .shows = {
        {"door.clue", gone, !equationPaperOnDoor},
        {"mc1", "a2", doorsBoxOpen},
        {"mc1", "a3", doorsLeverPulled},
        {"mc3", "a2", toolLockerOpen},
        {"mc3.oc3", gone, hammerTaken},
        {"mc4", "a2", lampCrateOpen},
        {"mc4.oc4", gone, equationPaperTaken},
        {"mc5", "a1", valveLockLidOpen},
        {"mc5", "a2", valveFreed},
        {"mc6", "a2", valveQuarterTurned},
        {"mc6.lamps", gone, !valveOpen},   // the wheel turns back if the player leaves before the fourth turn
        {"mc7", "a2", drainOpen},
        {"mc7", "a3", waterGone},
        {"water", gone, waterGone},
        {"water1", gone, !waterGone},
        {"mc8.oc8", gone, prisonerCardTaken},
    },
    .ways = {{"main2", gatesOpen}},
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
        answering("alarm", {says("alarm", !waterGone), says("alarmOff")}),
    },
    .hints = {
        closeUp(8), closeUp(1), closeUp(3), closeUp(4), closeUp(2), closeUp(5), closeUp(6), closeUp(7),
        wayTo("main2"),
    },
};

// ---------------------------------------------------------------- the cells, by moonlight

static const StepClip grill{.clip = "grill", .counts = grillUp, .steps = {{"a1", Wait{grillUnlocked, "grill"}}, {"a2"}}};

/// The board with the cards of the four cells. Its close-up opens by itself after the first conversation here.
static const StepClip cardBoard{.clip = "mc9", .steps = {{"", Open{"a9"}, {}, cellCardsShown}}, .existsWhen = heardAboutFourCards};

static const Room cells{
    .scene = "main2",
    .music = "MsoundBg8a",
    .spots = {
        9, 10,
        {11, !grillUnlocked},
        12,
        {13, grillUp && !cellKeyTaken},
        {14, heardAboutThirdCell && !cluePaperTaken},
        {25, cellDoorOpen && !peaFound},
        {15, grillUp && !torchLightTaken},
    },
    .shows = {
        {"mc9", "a3", !mothsCellFound},
        {"mc9", "a1", mothsCellFound},
        {"oc1", gone, buttonTaken},
        {"mc12", "a1", grillLockLidOpen},
        {"mc12", "a2", grillUnlocked},
        {"mc13", "a2", drumMoved},
        {"mc13.oc13", gone, cellKeyTaken},
        {"mc14", gone, !heardAboutThirdCell},
        {"mc14", "a2", cellDoorOpen},
        {"mc14", "a3", cluePaperOffered},
        {"mc14.oc14", gone, cluePaperTaken},
        {"mc25", gone, !cellDoorOpen},
        {"mc25", "a2", cupsUncovered},
        {"mc15", "a2", blueCabinetOpen},
        {"mc15.oc15", gone, torchLightTaken},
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
        answering("mc13", {says("bareHand", !drumMoved), says("readyToTake")}, grillUp && !cellKeyTaken),
        answering("mc14", {says("keyLost", !drumMoved), says("keyWanted")}, heardAboutThirdCell && !cellDoorOpen),
        answering("chest", says("chest")),
    },
    .hints = {
        closeUp(10), {wayTo("main1"), !prisonerCardSeen}, closeUp(9), {closeUp(11), !visitorsBookRead}, closeUp(12), closeUp(13),
        closeUp(14), closeUp(25), closeUp(15), lookAt(CluePaper),
    },
};

// ---------------------------------------------------------------- the guards' room, at first light

static const StepClip atTheWindow{.clip = "merriman", .steps = {
    {"", Rest{.otherwise = {says("merriman", !allPiecesFound), says("merrimanWaits")}},
     says("morning", !knifeTaken && !vesselOpen && !loafHalved && !batonTaken)},
}, .optional = true};

static const Room guardsRoom{
    .scene = "main3",
    .music = "MsoundBg8b",
    .spots = {
        16,
        // 17 and 21 stay open until the locker is open: it needs the signs under the vessel and behind the fan.
        {17, !aluminiumBoxTaken || !lockerOpen},
        18, 19, 20,
        {21, !bowPieceTaken || !lockerOpen},
        22, 23, 24,
    },
    .shows = {
        {"oc16", gone, knifeTaken},
        {"mc17.lid", gone, vesselOpen},
        {"mc17.lidoff", gone, !vesselOpen},
        {"mc17", "a2", vesselTipped},
        {"mc17.oc17", gone, aluminiumBoxTaken},
        {"mc18", "a2", loafHalved},
        {"mc18.oc18", gone, coinTaken},
        {"mc19", "a2", lunchTinTapeCut},
        {"mc19.oc19", gone, towerPieceTaken},
        {"oc1", gone, batonTaken},
        {"oc2", gone, nightStickTaken},
        {"mc21", "a2", fanPanelUnscrewed},
        {"mc21", "a3", fanStopped},
        {"mc21.oc21", gone, bowPieceTaken},
        {"mc22", "a1", lockerDialUncovered},
        {"mc22", "a2", lockerOpen},
        {"mc22.oc2", gone, metalPieceTaken},
        {"mc22.oc3", gone, gumPacketTaken},
        {"mc23.q1", gone, !towerPieceOnNightBook},
        {"mc23.q2", gone, !bowPieceOnNightBook},
        {"mc23.q3", gone, !sternPieceOnNightBook},
        {"mc23.q4", gone, !lampPieceOnNightBook},
        {"mc23", "a2", nightBookCoverInOrder},
        {"mc23", "a3", nightBookSteps >= 3},   // steps 3 to 8 open a page each
        {"mc23", "a4", nightBookSteps >= 4},
        {"mc23", "a5", nightBookSteps >= 5},
        {"mc23", "a6", nightBookSteps >= 6},
        {"mc23", "a7", nightBookSteps >= 7},
        {"mc23", "a8", nightBookRead},
        {"mc24", "a2", floorboardLifted},
        {"mc24", "a3", nightStickReady},
        {"mc24", "a4", sternPieceFished},
        {"mc24.oc24", gone, sternPieceTaken},
        {"dobbs", gone, !nightBookRead},
    },
    .pictures = {
        atTheWindow,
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
