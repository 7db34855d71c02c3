#include "engine/puzzles/dials.h"
#include "levels/level2/facts.h"
#include "levels/level2/turningarrow.h"

namespace level2 {

// ---------------------------------------------------------------- in the hall

static const StepClip crewsLocker{.clip = "mc1", .counts = puzzle1, .steps = {
    {"a1", tap()},
    {"a2", take("glove", SafetyGloves)},
}, .cues = {{"s1", "sound1"}}};
static const StepClip paperSmile = answering("smile", says("paperSmile"));
static const StepClip oar = answering("oar", says("oar"));

static const StepClip bestSeat{.clip = "mc2", .steps = {
    {"a1", tap(), {}, puzzle2a},
    {"a2", tap(), {}, puzzle2b},
    {"a3", take("spanner", Spanner), {}, puzzle2c},
}, .cues = {{"s1", "sound2"}}};

static const StepClip hook{.counts = puzzle3, .steps = {{"", take("fire", StuckExtinguisher)}}};

static const StepClip firstFire{.clip = "mc4.mc4a", .counts = puzzle4, .steps = {
    {"a1", Drop{.item = Extinguisher, .otherwise = says("tooHot"), .comesBack = true}},
    {"a2", tap()},
    {"a3", Leave{}},
}, .cues = {{"s1", "sound3"}, {"s2", "sound4"}}, .loops = {{.clip = "fire", .sound = "fire", .lasts = puzzle4 < 1}}};

/// Behind it hangs tonight's programme: five pictures, which open the gun case.
static const StepClip secondFire{.clip = "mc5", .counts = puzzle5, .steps = {
    {"a1", Drop{.item = Extinguisher, .otherwise = says("tooHot"), .comesBack = true}},
    {"a2"},
}, .cues = {{"s1", "sound3"}, {"s2", "sound3"}}, .loops = {{.clip = "fire", .sound = "fire", .lasts = puzzle5 < 1}}};

static const StepClip axeCabinet{.clip = "mc6", .counts = puzzle6, .steps = {
    {"a1", Drop{.item = SafetyGloves, .otherwise = says("glowingLatch")}},
    {"a2", take("axe", Axe)},
}, .cues = {{"s1", "sound26"}, {"s2", "sound6"}}};

/// A part that moves a little under a bare finger, and no more.
static StepClip stuck(Name clip, std::vector<Cue> rattle, Condition while_) {
    return {.clip = std::move(clip), .steps = {{"a2", Tap{.from = "a1", .again = true}}}, .cues = std::move(rattle), .there = std::move(while_), .toy = true};
}

static const StepClip propsCupboard{.clip = "mc7.mc7a", .counts = puzzle7, .steps = {
    {"a1", Drop{.item = Axe, .otherwise = says("boardedUp")}},
    {"a2", take("box", GunCase)},
}, .cues = {{"s1", "sound7"}, {"s2", "sound7"}, {"s3", "sound7"}, {"s4", "sound7"}, {"s5", "sound14"}}};

static const StepClip edgeOfTheStage{.clip = "mc8.mc8a", .counts = puzzle8, .steps = {
    {"a1", Wait{.until = panel3 >= 1 && arrowend >= 1, .otherwise = says("noFloor", arrowend < 1)}},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound19"}}};

// ---------------------------------------------------------------- in the loft

static const StepClip umbrellaStand{.counts = puzzle9, .steps = {{"", take("stick", HockeyBat)}}};

static const StepClip towerOfCans{.clip = "mc10", .counts = puzzle10, .steps = {
    {"a1", Drop{.item = HockeyBat, .otherwise = says("highTower")}},
    {"a2", take("box", WoodenBox)},
}, .cues = {{"s1", "sound29"}, {"p1", "fall"}, {"s2", "sound28"}}};

static const StepClip desk{.clip = "mc11", .steps = {
    {"", Take{{{"pad", NotePad, puzzle11a}, {"rope", Rope, puzzle11b}}}},
}};

static const StepClip wallHook{.counts = puzzle12, .steps = {{"", take("lever", CrowBar)}}};

static const StepClip brokenRail{.counts = puzzle13a, .steps = {{"", take("stick1", SteelRod)}}};

static const StepClip trunk{.clip = "mc14", .counts = puzzle14, .steps = {
    {"a1", take("cloth", Sheet)},
    {"a2", Drop{.item = CrowBar, .otherwise = says("nailedLid")}},
    {"a3", tap()},
    {"a4", Enter{"zoom51", "zoom51"}, {}, Mark(puzzle51, 2)},
    {"a5", Take{{{"net", Nail, puzzle14a}, {"lever", Lever, puzzle14b}}}},
}, .cues = {{"s1", "sound24"}, {"s2", "sound24"}, {"s3", "sound24"}, {"s4", "sound8"}, {"s5", "sound24"}}};

// The projector: two parts to repair, in any order, and then the lamp and the motor.
static const StepClip lampSide{.clip = "mc15.t1", .steps = {
    {"a1", Tap{.points = 0}, {}, puzzle15a},
    {"a2", Drop{.item = Capacitor, .otherwise = says("partMissing")}, {}, puzzle15b},
    {"a3"},
}, .cues = {{"s1", "sound6"}, {"s2", "sound9"}, {"s3", "sound6"}}};

static const StepClip crankSide{.clip = "mc15.t2", .steps = {
    {"a1", Tap{.points = 0}, {}, puzzle15c},
    {"a2", Drop{.item = Lever, .otherwise = says("partMissing")}, {}, puzzle15d},
    {"a3", Drop{.item = Nail, .otherwise = says("loosePin")}, {}, puzzle15e},
    {"a4"},
}, .cues = {{"s1", "sound32"}, {"s2", "sound9"}, {"s3", "sound10"}}};

static const StepClip projector{.clip = "mc15", .counts = puzzle15, .steps = {
    {"a1", Wait{puzzle15b >= 1 && puzzle15e >= 1}},
    {"a2", tap(), {}, puzzle15f},
    {"a3", tap(), says("readyToRun"), puzzle15g},
    {"a4", Leave{}},
}, .cues = {{"s1", "sound11"}, {"s2", "sound12"}}};

static const StepClip deadSwitch = answering(
    "mc15.switch", {says("loosePin", puzzle15b >= 1 && puzzle15d >= 1), says("partMissing")}, puzzle15b < 1 || puzzle15e < 1);

static const StepClip emptyFrame{.clip = "mc16", .counts = puzzle16, .steps = {
    {"a1", Drop{.item = Sheet, .otherwise = says("emptyFrame")}},
    {"a2", Wait{puzzle15g >= 1}, {}, puzzle16a},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound13"}}};

static const StepClip beam{.clip = "beam", .steps = {{"a2"}}, .there = puzzle15g >= 1, .toy = true};

// ---------------------------------------------------------------- things from the bag

static const StepClip stuckExtinguisher{.clip = "mc", .counts = ipuzzle1, .steps = {
    {"a1", Drop{.item = Spanner, .otherwise = says("stuckValve")}},
    {"a2", take("fire1", Extinguisher)},
}, .cues = {{"s1", "sound34"}, {"s2", "sound34"}, {"s3", "sound34"}}};

/// Tonight's programme, as it hangs behind the second fire. It opens when the lock itself is pressed.
static const StepClip gunCase{.clip = "mc", .counts = ipuzzle2, .steps = {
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
         .ready = puzzle5 >= 1,
         .otherwise = says("picturesWanted"),
     },
     .help = Help{"programme", 201, slide1}},
    {"a2", take("gun", RopeGun)},
}, .cues = {{"s1", "sound16"}}};

static const StepClip notePad{.clip = "mc", .steps = {
    {"a1", tap(), {}, ipuzzle3a},
    {"a2"},
}, .cues = {{"s1", "sound17"}, {"s2", "sound17"}}};

static const StepClip ottosBox{.clip = "mc", .counts = ipuzzle4, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<TurningArrow>(ottosBoard),
         .board = "puzz56",
         .ready = ipuzzle3a >= 1,
         .otherwise = says("numbersWanted"),
         .points = Points(2, 1),
         .bar = Solve::Bar{.skip = 5, .explains = "arrow", .clip = "mc.solvehint"},
     },
     .help = Help{"arrowSolved", 803, slide2}},
    {"a3", take("glass11", Capacitor)},
}, .cues = {{"s1", "sound16"}, {"s2", "sound2"}}};

static const StepClip ropeAndRungs{.clip = "mc", .steps = {
    {"a1", Drop{.item = SteelRod, .otherwise = says("bareRope")}, {}, ipuzzle5a},
    {"a2", take("ladder", Ladder), {}, ipuzzle5b},
}, .cues = {{"s1", "sound35"}, {"s2", "sound35"}}};

std::vector<View> views() {
    return {
        {"a1", {crewsLocker, paperSmile, oar}}, {"a2", {bestSeat}}, {"a3", {hook}}, {"a4", {firstFire}}, {"a5", {secondFire}},
        {"a6", {axeCabinet, stuck("mc6.t1", {{"s1", "sound5", "glowingLatch"}}, puzzle6 < 1)}},
        {"a7", {propsCupboard, oar}}, {"a8", {edgeOfTheStage}},
        {"a9", {umbrellaStand}}, {"a10", {towerOfCans}}, {"a11", {desk}}, {"a12", {wallHook}}, {"a13", {brokenRail}}, {"a14", {trunk}},
        {"a15", {projector, lampSide, crankSide, deadSwitch}}, {"a16", {emptyFrame, beam}},
        {"iner1", {stuckExtinguisher, stuck("mc.t1", {{"s1", "sound31", "stuckValve"}, {"s2", "sound31"}}, ipuzzle1 < 1)}},
        {"iner2", {gunCase}}, {"iner3", {notePad}}, {"iner4", {ottosBox}}, {"iner5", {ropeAndRungs}},
    };
}

}   // namespace level2
