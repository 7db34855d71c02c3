#include "levels/level2/facts.h"
#include "levels/level2/movingtarget.h"

namespace level2 {

// ---------------------------------------------------------------- the hall, which burns

/// Behind it lie the props, and the edge of the stage. The switch stands behind the first fire.
static const StepClip ironCurtain{.clip = "button", .steps = {
    {"a1", Wait{puzzle4 >= 2}, {}, Mark(puzzle4, 3)},
    {"a2"},
}, .cues = {{"s1", "sound23"}}};

static const StepClip ropeRange{.clip = "shooting", .steps = {
    {"a1", Drop{.item = RopeGun, .otherwise = says("emptyBracket")}, {}, puzzle17},
    {.label = "a2", .deed = Solve{.puzzle = puzzleOf<MovingTarget>(swingingHook)}, .own = shootingvar, .help = Help{"hook", 803}},
    {"a2", Wait{arrowend >= 1}, {}, Mark(arrowend, 2)},
    {"a3", Open{"a8"}, {}, puzzle20},
    {"a3"},
}};

/// Who brings the line thrower straight to the hook means its bracket.
static const StepClip hangingHook{.clip = "hangingHook", .steps = {{"", Drop{.item = RopeGun, .otherwise = says("hangingHook")}, {}, puzzle17}}};

static const StepClip flyingRope{.clip = "shooting.hand1", .steps = {
    {"a1", Wait{shootingvar >= 1}, {}, arrowend},
    {"a3"},
}, .cues = {{"s1", "sound20"}, {"s2", "sound21"}}, .there = puzzle17 >= 1 && arrowend < 1};

static const Room hall{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {
        3, 1, 2, 6, {5, ipuzzle2 < 1}, 4,
        {7, puzzle4 >= 3 && puzzle7 < 2, puzzle7 < 2},
        {8, puzzle4 >= 3 && puzzle8 < 1, arrowend < 1},
    },
    .shows = {
        {"mc1", "a2", puzzle1 >= 1},
        {"mc1.glove", gone, puzzle1 >= 2},
        {"mc2", "a2", puzzle2a >= 1},
        {"fire", gone, puzzle3 >= 1},
        {"mc4", "a2", puzzle4 >= 1},
        {"mc4", "a3", puzzle4 >= 2},
        {"fire1", gone, puzzle4 >= 1},
        {"light1", gone, puzzle4 >= 1},
        {"mc5", "a2", puzzle5 >= 1},
        {"fire2", gone, puzzle5 >= 1},
        {"light2", gone, puzzle5 >= 1},
        {"cat", "a2", puzzle5 >= 1},
        {"mc3", "a2", puzzle6 >= 1},
        {"mc3.axe", gone, puzzle6 >= 2},
        {"box1", gone, puzzle4 >= 3},
        {"box2", gone, puzzle4 >= 3},
        {"mc6", "a2", puzzle7 >= 1},
        {"mc6.box", gone, puzzle7 >= 2},
        {"hangingHook", gone, puzzle17 >= 1},
    },
    .ways = {{"main2", puzzle8 >= 1}},
    .pictures = {
        ironCurtain,
        answering("box1", says("inTheWay", puzzle4 < 2)),
        answering("box2", says("heavyCurtain", puzzle4 < 2)),
        answering("guntext", says("emptyBracket", puzzle17 < 1)),
        ropeRange,
        hangingHook,
        flyingRope,
    },
    .hints = {{closeUp(1), puzzle3 >= 1}, {wayTo("main2"), puzzle8 >= 1}},
};

// ---------------------------------------------------------------- the loft above it

static const StepClip shelf{.clip = "ladder", .steps = {
    {"a1", Drop{.item = Ladder, .sound = "fix", .anyCorner = true, .points = 0}, {}, puzzle30},
    {"a2"},
}};

/// It runs once into an empty frame, and once more when there is something to see it on.
static const StepClip film{.clip = "mc10", .steps = {
    {"a1", Wait{puzzle15g >= 1}, {}, Mark(puzzle15g, 2)},
    {"a2", Wait{puzzle16 >= 1}, {}, Mark(puzzle16, 2)},
    {"a3"},
}, .cues = {{"s1", "sound30"}, {"s2", "sound30"}}};

static const Room loft{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 11, 12, 13,
        {14, puzzle30 >= 1 && (puzzle14a < 1 || puzzle14b < 1), puzzle14a < 1 || puzzle14b < 1},
        10, {15, puzzle15g < 1}, {16, always(), puzzle15g >= 1},
    },
    .shows = {
        {"stick", gone, puzzle9 >= 1},
        {"mc7", "a2", puzzle10 >= 1},
        {"mc7.box", gone, puzzle10 >= 2},
        {"pad", gone, puzzle11a >= 1},
        {"rope", gone, puzzle11b >= 1},
        {"lever", gone, puzzle12 >= 1},
        {"stick1", gone, puzzle13a >= 1},
        {"mc8f", gone, puzzle30 >= 1},
        {"mc8", "a2", puzzle14 >= 1},
        {"mc8", "a3", puzzle14 >= 2},
        {"mc9", "a2", puzzle15b >= 1 && puzzle15e >= 1},
        {"mc9", "a3", puzzle15f >= 1},
        {"mc9", "a4", puzzle15g >= 1},
        {"mc9.t1", "a2", puzzle15a >= 1},
        {"mc9.t1", "a3", puzzle15b >= 1},
        {"mc9.t2", "a2", puzzle15c >= 1},
        {"mc9.t2", "a3", puzzle15d >= 1},
        {"mc9.t2", "a4", puzzle15e >= 1},
        {"mc10.sheet", gone, puzzle16 < 1},
    },
    .ways = {{"main1"}},
    .pictures = {shelf, answering("mc8f", says("outOfReach", puzzle30 < 1)), answering("ludo", says("ludo")), film},
    .hints = {  // up to the shelf first, and to the box when all else is done
        closeUp(9), closeUp(11), closeUp(12), closeUp(13), lookAt(Rope), closeUp(14), {closeUp(10), puzzle30 >= 1}, {lookAt(NotePad), puzzle30 >= 1},
    },
};

std::vector<Room> rooms() { return {hall, loft}; }

}   // namespace level2
