#include "engine/puzzles/dials.h"
#include "levels/level2/facts.h"
#include "levels/level2/turningarrow.h"

namespace level2 {

// ---------------------------------------------------------------- in the hall

/// The light and the sparks of the first fire, in the close-ups beside it. They last until the fire is out.
static const StepClip firelight = following("firelight", Mark(firstFireSteps, 1)), sparks = following("sparks", Mark(firstFireSteps, 1));

static const StepClip crewsLocker{.clip = "mc1", .counts = crewsLockerSteps, .steps = {
    {"a1", tap()},
    {"a2", take("glove", SafetyGloves)},
}, .cues = {{"s1", "sound1"}}};
static const StepClip paperSmile = answering("smile", says("paperSmile"));
static const StepClip oar = answering("oar", says("oar"));

static const StepClip bestSeat{.clip = "mc2", .steps = {
    {"a1", tap(), {}, seatFoldedUp},
    {"a2", tap(), {}, cushionLifted},
    {"a3", take("spanner", Spanner), {}, spannerTaken},
}, .cues = {{"s1", "sound2"}}};

/// What stands and hangs beside a close-up: the locker, the board with the stuck extinguisher, and the iron curtain
static const StepClip lockerBeside = following("locker", {Mark(crewsLockerSteps, 1), Mark(crewsLockerSteps, 2)});
static const StepClip boardBeside = following("board", stuckExtinguisherTaken), ironCurtainBeside = following("curtain", Mark(firstFireSteps, 3));

static const StepClip hook{.counts = stuckExtinguisherTaken, .steps = {{"", take("fire", StuckExtinguisher)}}};

static const StepClip firstFire{.clip = "mc4.mc4a", .counts = firstFireSteps, .steps = {
    {"a1", Drop{.item = Extinguisher, .otherwise = says("tooHot"), .comesBack = true}},
    {"a2", tap()},
    {"a3", Leave{}},
}, .cues = {{"s1", "sound3"}, {"s2", "sound4"}}, .loops = {{.clip = "fire", .sound = "fire", .lasts = !firstFireOut}}};

/// Hides tonight's programme: the five pictures that open the gun case.
static const StepClip secondFire{.clip = "mc5", .counts = secondFireOut, .steps = {
    {"a1", Drop{.item = Extinguisher, .otherwise = says("tooHot"), .comesBack = true}},
    {"a2"},
}, .cues = {{"s1", "sound3"}, {"s2", "sound3"}}, .loops = {{.clip = "fire", .sound = "fire", .lasts = !secondFireOut}}};

static const StepClip axeCabinet{.clip = "mc6", .counts = axeCabinetSteps, .steps = {
    {"a1", Drop{.item = SafetyGloves, .otherwise = says("glowingLatch")}},
    {"a2", take("axe", Axe)},
}, .cues = {{"s1", "sound26"}, {"s2", "sound6"}}};

/// A stuck part: a tap only rattles it.
static StepClip stuck(Name clip, std::vector<Cue> rattle, Condition while_) {
    return {
        .clip = std::move(clip),
        .steps = {{"a2", Tap{.from = "a1", .again = true}}},
        .cues = std::move(rattle),
        .existsWhen = std::move(while_),
        .optional = true,
    };
}

static const StepClip propsCupboard{.clip = "mc7.mc7a", .counts = propsCupboardSteps, .steps = {
    {"a1", Drop{.item = Axe, .otherwise = says("boardedUp")}},
    {"a2", take("box", GunCase)},
}, .cues = {{"s1", "sound7"}, {"s2", "sound7"}, {"s3", "sound7"}, {"s4", "sound7"}, {"s5", "sound14"}}};

/// The light of the second fire, on the wall behind the missing floor
static const StepClip secondFirelight = following("firelight", secondFireOut);

static const StepClip edgeOfTheStage{.clip = "mc8.mc8a", .counts = wayAcrossOpen, .steps = {
    {"a1", Wait{.until = ropeHangsAcross, .otherwise = says("noFloor")}, {}, ropeHangsAcross},
    {"rope", Wait{heardAboutMissingFloor}},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound19"}}};

// ---------------------------------------------------------------- in the loft

static const StepClip umbrellaStand{.counts = hockeyBatTaken, .steps = {{"", take("stick", HockeyBat)}}};

static const StepClip towerOfCans{.clip = "mc10", .counts = towerOfCansSteps, .steps = {
    {"a1", Drop{.item = HockeyBat, .otherwise = says("highTower")}},
    {"a2", take("box", WoodenBox)},
}, .cues = {{"s1", "sound29"}, {"p1", "fall"}, {"s2", "sound28"}}};

/// The projector stands beside the cans, with its covers as the player has left them.
static const StepClip fuseBoxBehind = following("projector.t1", fuseBoxOpen), crankCoverBehind = following("projector.t2", crankCoverOpen);

/// Hangs from the shelf, in front of the wall behind the desk and beside the crow bar.
static const StepClip hungLadder = following("ladder", ladderAtShelf);

static const StepClip desk{.clip = "mc11", .steps = {
    {"", Take{{{"pad", NotePad, notePadTaken}, {"rope", Rope, ropeTaken}}}},
}};

static const StepClip wallHook{.counts = crowBarTaken, .steps = {{"", take("lever", CrowBar)}}};

/// Lies beside the rail when the tower has fallen.
static const StepClip fallenCan = following("can", Mark(towerOfCansSteps, 1));

static const StepClip brokenRail{.counts = steelRodTaken, .steps = {{"", take("stick1", SteelRod)}}};

static const StepClip trunk{.clip = "mc14", .counts = trunkSteps, .steps = {
    {"a1", take("cloth", BedSheet)},
    {"a2", Drop{.item = CrowBar, .otherwise = says("nailedLid")}},
    {"a3", tap()},
    {"a4", Enter{"zoom51", "zoom51"}, {}, Mark(hatsMatched, 2)},
    {"a5", Take{{{"net", Nail, nailTaken}, {"lever", Crank, crankTaken}}}},
}, .cues = {{"s1", "sound24"}, {"s2", "sound24"}, {"s3", "sound24"}, {"s4", "sound8"}, {"s5", "sound24"}}};

// What is wrong behind the projector's covers that are open
static const Condition partMissing = (fuseBoxOpen && !capacitorFitted) || (crankCoverOpen && !crankFitted), pinLoose = crankFitted && !nailFitted;

/// Nothing is left to do on a repaired side of the projector, but a tap says what is wrong on the other.
static const Rest repaired{.otherwise = {says("partMissing", partMissing), says("loosePin", pinLoose)}};

// The projector has two sides to repair, in any order. After that, one tap switches it on, and the next turns its crank.
static const StepClip lampSide{.clip = "mc15.t1", .steps = {
    {"a1", Tap{.meterSteps = 0}, {}, fuseBoxOpen},
    {"a2", Drop{.item = Capacitor, .otherwise = says("partMissing")}, {}, capacitorFitted},
    {"a3", repaired},
}, .cues = {{"s1", "sound6"}, {"s2", "sound9"}, {"s3", "sound6"}}};

static const StepClip crankSide{.clip = "mc15.t2", .steps = {
    {"a1", Tap{.meterSteps = 0}, {}, crankCoverOpen},
    {"a2", Drop{.item = Crank, .otherwise = says("partMissing")}, {}, crankFitted},
    {"a3", Drop{.item = Nail, .otherwise = says("loosePin")}, {}, nailFitted},
    {"a4", repaired},
}, .cues = {{"s1", "sound32"}, {"s2", "sound9"}, {"s3", "sound10"}}};

static const StepClip projector{.clip = "mc15", .counts = projectorRepaired, .steps = {
    {"a1", Wait{capacitorFitted && nailFitted}},
    {"a2", tap(), {}, projectorSwitchedOn},
    {"a3", tap(), says("readyToRun"), projectorRunning},
    {"a4", Leave{}},
}, .cues = {{"s1", "sound11"}, {"s2", "sound12"}}};

/// Until the projector is repaired, a tap on its switch says what is wrong behind the covers that are open.
static const StepClip deadSwitch = answering("mc15.switch", {
    says("partMissing", partMissing),
    says("loosePin", pinLoose),
    says("deadSwitch"),
}, !capacitorFitted || !nailFitted);

static const StepClip emptyFrame{.clip = "mc16", .counts = emptyFrameSteps, .steps = {
    {"a1", Drop{.item = BedSheet, .otherwise = says("emptyFrame")}},
    {"a2", Wait{projectorRunning}, {}, lightOnSheet},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound13"}}};

static const StepClip beam{.clip = "beam", .steps = {{"a2"}}, .existsWhen = projectorRunning, .optional = true};

// ---------------------------------------------------------------- items from the bag

static const StepClip stuckExtinguisher{.clip = "mc", .counts = stuckExtinguisherSteps, .steps = {
    {"a1", Drop{.item = Spanner, .otherwise = says("stuckValve")}},
    {"a2", take("fire1", Extinguisher)},
}, .cues = {{"s1", "sound34"}, {"s2", "sound34"}, {"s3", "sound34"}}};

/// The dials must show tonight's programme, which hangs behind the second fire. A press on the lock then opens the gun case.
static const StepClip gunCase{.clip = "mc", .counts = gunCaseSteps, .steps = {
    {.label = "a1",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({
             .start = {8, 6, 1, 5, 3},
             .goal = {1, 7, 5, 2, 8},
             .button = "a",
             .handle = "lock1",
             .sound = "sound15",
             .handleSound = "lock",
         }),
         .board = "s1",
         .ready = secondFireOut,
         .otherwise = says("picturesWanted"),
     },
     .help = Help{"programme", 201, programmeHelpBought}},
    {"a2", take("gun", RopeGun)},
}, .cues = {{"s1", "sound16"}}};

static const StepClip notePad{.clip = "mc", .steps = {
    {"a1", tap(), {}, notePadRead},
    {"a2"},
}, .cues = {{"s1", "sound17"}, {"s2", "sound17"}}};

static const StepClip ottosBox{.clip = "mc", .counts = ottosBoxSteps, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<TurningArrow>(ottosBoard),
         .board = "puzz56",
         .ready = notePadRead,
         .otherwise = says("numbersWanted"),
         .meterSteps = MeterSteps(2, 1),
         .bar = Solve::Bar{.skip = 5, .explains = "arrow", .clip = "mc.solvehint"},
     },
     .help = Help{"arrowSolved", 803, arrowHelpBought}},
    {"a3", take("glass11", Capacitor)},
}, .cues = {{"s1", "sound16"}, {"s2", "sound2"}}};

static const StepClip ropeAndRungs{.clip = "mc", .steps = {
    {"a1", Drop{.item = SteelRod, .otherwise = says("bareRope")}, {}, rungsTied},
    {"a2", take("ladder", Ladder), {}, ladderTaken},
}, .cues = {{"s1", "sound35"}, {"s2", "sound35"}}};

std::vector<View> views() {
    return {
        {"a1", {crewsLocker, paperSmile, oar, boardBeside, firelight, sparks}}, {"a2", {bestSeat}}, {"a3", {hook, lockerBeside}}, {"a4", {firstFire, boardBeside}}, {"a5", {secondFire}},
        {"a6", {axeCabinet, stuck("mc6.t1", {{"s1", "sound5", "glowingLatch"}}, !axeCabinetOpen), ironCurtainBeside, firelight, sparks}},
        {"a7", {propsCupboard, oar}}, {"a8", {edgeOfTheStage, secondFirelight}},
        {"a9", {umbrellaStand}}, {"a10", {towerOfCans, fuseBoxBehind, crankCoverBehind}}, {"a11", {desk, hungLadder}}, {"a12", {wallHook, hungLadder}}, {"a13", {brokenRail, fallenCan}}, {"a14", {trunk}},
        {"a15", {projector, lampSide, crankSide, deadSwitch}}, {"a16", {emptyFrame, beam}},
        {"iner1", {stuckExtinguisher, stuck("mc.t1", {{"s1", "sound31", "stuckValve"}, {"s2", "sound31"}}, !extinguisherMended)}},
        {"iner2", {gunCase}}, {"iner3", {notePad}}, {"iner4", {ottosBox}}, {"iner5", {ropeAndRungs}},
    };
}

}   // namespace level2
