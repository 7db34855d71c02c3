#include "levels/level2/facts.h"
#include "levels/level2/movingtarget.h"

namespace level2 {

// ---------------------------------------------------------------- the burning hall

/// Hides the props cupboard and the edge of the stage. Its switch is behind the first fire.
static const StepClip ironCurtain{.clip = "button", .steps = {
    {"a1", Wait{curtainSwitchOn}, {}, Mark(firstFireSteps, 3)},
    {"a2"},
}, .cues = {{"s1", "sound23"}}};

static const StepClip ropeRange{.clip = "shooting", .steps = {
    {"a1", Drop{.item = RopeGun, .otherwise = says("emptyBracket")}, {}, ropeGunInBracket},
    {.label = "a2", .deed = Solve{.puzzle = puzzleOf<MovingTarget>(swingingHook)}, .own = hookHit, .help = Help{"hook", 803}},
    {"a2", Wait{ropeHangsAcross}, {}, Mark(ropeHangsAcross, 2)},
    {"a3", Open{"a8"}, {}, stageEdgeShown},
    {"a3"},
}};

/// Lets players drop the rope gun on the hook, too: it then goes to its bracket.
static const StepClip hangingHook{.clip = "hangingHook", .steps = {
    {"", Drop{.item = RopeGun, .otherwise = says("hangingHook")}, {}, ropeGunInBracket},
}};

static const StepClip flyingRope{.clip = "shooting.hand1", .steps = {
    {"a1", Wait{hookHit}, {}, ropeHangsAcross},
    {"a3"},
}, .cues = {{"s1", "sound20"}, {"s2", "sound21"}}, .existsWhen = ropeGunInBracket && !ropeHangsAcross};

static const Room hall{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {
        3, 1, 2, 6, {5, !gunCaseOpen}, 4,
        // 7 and 8 are marked even while the iron curtain hides them.
        {7, ironCurtainUp && !gunCaseTaken, !gunCaseTaken},
        {8, ironCurtainUp && !wayAcrossOpen, !ropeHangsAcross},
    },
    .shows = {
        {"mc1", "a2", crewsLockerOpen},
        {"mc1.glove", gone, safetyGlovesTaken},
        {"mc2", "a2", seatFoldedUp},
        {"mc2.cushion", gone, cushionLifted},
        {"fire", gone, stuckExtinguisherTaken},
        {"mc4", "a2", firstFireOut},
        {"mc4", "a3", curtainSwitchOn},
        {"fire1", gone, firstFireOut},
        {"light1", gone, firstFireOut},
        {"mc5", "a2", secondFireOut},
        {"fire2", gone, secondFireOut},
        {"light2", gone, secondFireOut},
        {"cat", gone, secondFireOut},    // the water has frightened it away
        {"cat", "a2", firstFireOut && secondFireOut},
        {"cat", gone, heardAboutLudo},   // by then it sleeps in the loft
        {"mc3", "a2", axeCabinetOpen},
        {"mc3.axe", gone, axeTaken},
        {"box1", gone, ironCurtainUp},
        {"box2", gone, ironCurtainUp},
        {"mc6", "a2", propsCupboardOpen},
        {"mc6.box", gone, gunCaseTaken},
        {"hangingHook", gone, ropeGunInBracket},
    },
    .ways = {{"main2", wayAcrossOpen}},
    .pictures = {
        ironCurtain,
        ropeRange,   // its bracket stands in front of the curtain
        answering("box1", says("inTheWay", !curtainSwitchOn)),
        answering("box2", says("heavyCurtain", !curtainSwitchOn)),
        answering("guntext", says("emptyBracket", !ropeGunInBracket)),
        hangingHook,
        flyingRope,
    },
    .hints = {{closeUp(1), stuckExtinguisherTaken}, {wayTo("main2"), wayAcrossOpen}},
};

// ---------------------------------------------------------------- the loft above the hall

static const StepClip shelf{.clip = "ladder", .steps = {
    {"a1", Drop{.item = Ladder, .sound = "fix", .anyCorner = true, .meterSteps = 0}, {}, ladderAtShelf},
    {"a2"},
}};

/// Through the empty frame, the projector throws only a blur on the wall. The film runs as soon as a sheet hangs in the frame.
static const StepClip film{.clip = "mc10", .steps = {
    {"a1", Wait{projectorRunning}, {}, Mark(projectorRunning, 2)},
    {"a2", Wait{bedSheetInFrame}, {}, Mark(emptyFrameSteps, 2)},
    {"a3"},
}, .cues = {{"s1", "sound30"}, {"s2", "sound30"}}};

static const Room loft{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 11, 12, 13,
        {14, ladderAtShelf && (!nailTaken || !crankTaken)}, 10, {15, !projectorRunning}, {16, always(), projectorRunning},
    },
    .shows = {
        {"stick", gone, hockeyBatTaken},
        {"mc7", "a2", towerOfCansDown},
        {"mc7.box", gone, woodenBoxTaken},
        {"pad", gone, notePadTaken},
        {"rope", gone, ropeTaken},
        {"lever", gone, crowBarTaken},
        {"stick1", gone, steelRodTaken},
        {"mc8f", gone, ladderAtShelf},
        {"mc8", "a2", bedSheetTaken},
        {"mc8", "a3", trunkNailsPulled},
        {"mc8.shut", gone, trunkOpen},
        {"mc8.open", gone, !trunkOpen},
        {"mc9", "a2", capacitorFitted && nailFitted},
        {"mc9", "a3", projectorSwitchedOn},
        {"mc9", "a4", projectorRunning},
        {"mc9.t1", "a2", fuseBoxOpen},
        {"mc9.t1", "a3", capacitorFitted},
        {"mc9.t2", "a2", crankCoverOpen},
        {"mc9.t2", "a3", crankFitted},
        {"mc9.t2", "a4", nailFitted},
        {"mc10.sheet", gone, !bedSheetInFrame},
    },
    .ways = {{.to = "main1", .marked = never()}},   // nothing is left to do there
    .pictures = {answering("mc8f", says("outOfReach", !ladderAtShelf)), shelf, answering("ludo", says("ludo")), film},
    .hints = {  // first what lies about, the way up to the shelf and the trunk there; then the wooden box and the note pad
        closeUp(9), closeUp(11), closeUp(12), closeUp(13), lookAt(Rope), closeUp(14),
        {closeUp(10), ladderAtShelf}, {lookAt(NotePad), ladderAtShelf},
    },
};

std::vector<Room> rooms() { return {hall, loft}; }

}   // namespace level2
