#include "levels/level2/facts.h"
#include "levels/level2/movingtarget.h"

namespace level2 {

// ---------------------------------------------------------------- the burning hall

/// Hides the props cupboard and the edge of the stage. Its switch is behind the first fire.
static const StepClip ironCurtain{.clip = "button", .steps = {
    {"a1", Wait{firstFireSteps >= 2}, {}, Mark(firstFireSteps, 3)},
    {"a2"},
}, .cues = {{"s1", "sound23"}}};

static const StepClip ropeRange{.clip = "shooting", .steps = {
    {"a1", Drop{.item = RopeGun, .otherwise = says("emptyBracket")}, {}, ropeGunInBracket},
    {.label = "a2", .deed = Solve{.puzzle = puzzleOf<MovingTarget>(swingingHook)}, .own = hookHit, .help = Help{"hook", 803}},
    {"a2", Wait{ropeHangsAcross >= 1}, {}, Mark(ropeHangsAcross, 2)},
    {"a3", Open{"a8"}, {}, stageEdgeShown},
    {"a3"},
}};

/// Lets players drop the rope gun on the hook, too: it then goes to its bracket.
static const StepClip hangingHook{.clip = "hangingHook", .steps = {
    {"", Drop{.item = RopeGun, .otherwise = says("hangingHook")}, {}, ropeGunInBracket},
}};

static const StepClip flyingRope{.clip = "shooting.hand1", .steps = {
    {"a1", Wait{hookHit >= 1}, {}, ropeHangsAcross},
    {"a3"},
}, .cues = {{"s1", "sound20"}, {"s2", "sound21"}}, .there = ropeGunInBracket >= 1 && ropeHangsAcross < 1};

static const Room hall{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {
        3, 1, 2, 6, {5, gunCaseSteps < 1}, 4,
        {7, firstFireSteps >= 3 && propsCupboardSteps < 2, propsCupboardSteps < 2},
        {8, firstFireSteps >= 3 && wayAcrossOpen < 1, ropeHangsAcross < 1},
    },
    .shows = {
        {"mc1", "a2", crewsLockerSteps >= 1},
        {"mc1.glove", gone, crewsLockerSteps >= 2},
        {"mc2", "a2", seatFoldedUp >= 1},
        {"fire", gone, stuckExtinguisherTaken >= 1},
        {"mc4", "a2", firstFireSteps >= 1},
        {"mc4", "a3", firstFireSteps >= 2},
        {"fire1", gone, firstFireSteps >= 1},
        {"light1", gone, firstFireSteps >= 1},
        {"mc5", "a2", secondFireOut >= 1},
        {"fire2", gone, secondFireOut >= 1},
        {"light2", gone, secondFireOut >= 1},
        {"cat", "a2", secondFireOut >= 1},
        {"mc3", "a2", axeCabinetSteps >= 1},
        {"mc3.axe", gone, axeCabinetSteps >= 2},
        {"box1", gone, firstFireSteps >= 3},
        {"box2", gone, firstFireSteps >= 3},
        {"mc6", "a2", propsCupboardSteps >= 1},
        {"mc6.box", gone, propsCupboardSteps >= 2},
        {"hangingHook", gone, ropeGunInBracket >= 1},
    },
    .ways = {{"main2", wayAcrossOpen >= 1}},
    .pictures = {
        ironCurtain,
        answering("box1", says("inTheWay", firstFireSteps < 2)),
        answering("box2", says("heavyCurtain", firstFireSteps < 2)),
        answering("guntext", says("emptyBracket", ropeGunInBracket < 1)),
        ropeRange,
        hangingHook,
        flyingRope,
    },
    .hints = {{closeUp(1), stuckExtinguisherTaken >= 1}, {wayTo("main2"), wayAcrossOpen >= 1}},
};

// ---------------------------------------------------------------- the loft above the hall

static const StepClip shelf{.clip = "ladder", .steps = {
    {"a1", Drop{.item = Ladder, .sound = "fix", .anyCorner = true, .points = 0}, {}, ladderAtShelf},
    {"a2"},
}};

/// The film runs once into the empty frame, and once more when a sheet hangs there.
static const StepClip film{.clip = "mc10", .steps = {
    {"a1", Wait{projectorRunning >= 1}, {}, Mark(projectorRunning, 2)},
    {"a2", Wait{emptyFrameSteps >= 1}, {}, Mark(emptyFrameSteps, 2)},
    {"a3"},
}, .cues = {{"s1", "sound30"}, {"s2", "sound30"}}};

static const Room loft{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 11, 12, 13,
        {14, ladderAtShelf >= 1 && (nailTaken < 1 || leverTaken < 1), nailTaken < 1 || leverTaken < 1},
        10, {15, projectorRunning < 1}, {16, always(), projectorRunning >= 1},
    },
    .shows = {
        {"stick", gone, hockeyBatTaken >= 1},
        {"mc7", "a2", towerOfCansSteps >= 1},
        {"mc7.box", gone, towerOfCansSteps >= 2},
        {"pad", gone, notePadTaken >= 1},
        {"rope", gone, ropeTaken >= 1},
        {"lever", gone, crowBarTaken >= 1},
        {"stick1", gone, steelRodTaken >= 1},
        {"mc8f", gone, ladderAtShelf >= 1},
        {"mc8", "a2", trunkSteps >= 1},
        {"mc8", "a3", trunkSteps >= 2},
        {"mc9", "a2", capacitorFitted >= 1 && nailFitted >= 1},
        {"mc9", "a3", projectorSwitchedOn >= 1},
        {"mc9", "a4", projectorRunning >= 1},
        {"mc9.t1", "a2", fuseBoxOpen >= 1},
        {"mc9.t1", "a3", capacitorFitted >= 1},
        {"mc9.t2", "a2", crankCoverOpen >= 1},
        {"mc9.t2", "a3", leverFitted >= 1},
        {"mc9.t2", "a4", nailFitted >= 1},
        {"mc10.sheet", gone, emptyFrameSteps < 1},
    },
    .ways = {{"main1"}},
    .pictures = {shelf, answering("mc8f", says("outOfReach", ladderAtShelf < 1)), answering("ludo", says("ludo")), film},
    .hints = {  // first the way up to the shelf, then the wooden box and the note pad
        closeUp(9), closeUp(11), closeUp(12), closeUp(13), lookAt(Rope), closeUp(14),
        {closeUp(10), ladderAtShelf >= 1}, {lookAt(NotePad), ladderAtShelf >= 1},
    },
};

std::vector<Room> rooms() { return {hall, loft}; }

}   // namespace level2
