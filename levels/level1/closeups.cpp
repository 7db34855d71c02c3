#include "levels/level1/facts.h"
#include "levels/level1/puzzles.h"

// ---------------------------------------------------------------- on the road

static const StepClip carDoor{
    .clip = "n2.mc2.mc2a",
    .counts = puzzle2,
    .steps = {
        {"a1", tap("cardooropen")},
        {"a2", tap("fix")},
        {"a3", take("obj1", AirPurifier)},
    },
    .cues = {{"p1", "brush"}, {"p2", "bottleremover"}},
};

static const StepClip boot{.clip = "n3", .counts = puzzle3, .steps = {{"", take("obj2", Box)}}};

static const StepClip doctorsBag{
    .clip = "n4.mc4.mc4a",
    .counts = puzzle4,
    .steps = {
        {"a1", tap("zip")},
        {"a2", Take{{{"mc4aa.obj4", XrayGlass, puzzle4a},
                     {"mc4aa.obj5", Solution, puzzle4b},
                     {"mc4aa.obj6", ColourScale, puzzle4c}}}},
    },
};

static const StepClip teaTable{.clip = "n5", .counts = puzzle5, .steps = {{"", take("obj8", Spoon)}}};

static const StepClip paintTins{.clip = "n6", .counts = puzzle6, .steps = {{"", take("obj9", RollerBrush)}}};

static const StepClip sign{
    .clip = "n7.mc7.mc7a",
    .counts = puzzle7,
    .steps = {
        {"a1", Drop{.item = RollerBrush, .otherwise = says("dustySign")}},
        {"a2", Tap{.sound = "fix", .on = "button1", .from = "s1"}, says("switch")},
        {"a3", Tap{.sound = "fix", .on = "button1", .from = "s1", .again = true}},
    },
    .cues = {{"p1", "dustclean"}, {"p2", "lightglow"}},
};

/// The left dial turns back and takes the right one on; the right one turns alone. Frame 2 is twelve o'clock.
static const StepClip workshopDoor{
    .clip = "n8.mc8.mc8a",
    .counts = puzzle8,
    .steps = {
        {"a1", tap("fix")},
        {"a2", Drop{.item = XrayGlass, .otherwise = says("solidSteel"), .on = "objtext"}},
        {"a3", Solve{
            .puzzle = puzzleOf<Dials>(doorLock),
            .sound = "scanning",
            .bar = Solve::Bar{.clip = "n8.solvehint", .skip = 5, .hint = 3, .slide = "n8.slide1", .slideShown = slide1},
        }},
        {"a4", Leave{}},
    },
    .cues = {{"p1", "wooddooropen"}, {"p2", "digital"}},
};

// ---------------------------------------------------------------- in the workshop

static const StepClip nail{.clip = "n9", .counts = puzzle9, .steps = {{"", take("obj11", Wrench)}}};

static const StepClip generator{
    .clip = "n10.mc10.mc10a",
    .counts = puzzle10,
    .steps = {
        {"a1", Drop{.item = Wrench, .otherwise = says("boltedShut")}},
        {"a2"},
    },
    .cues = {{"p1", "nutopen"}, {"p3", "metalslide"}},
    .loops = {{.clip = "smoke", .sound = "smoke", .at = "s1", .lasts = puzzle10 < 1}},
};

static const StepClip benchRail{.clip = "n11", .counts = puzzle11, .steps = {{"", take("obj12", WipingCloth)}}};

static const StepClip puddle{
    .clip = "n12.mc12.mc12a",
    .counts = puzzle12,
    .steps = {
        {"a1", Drop{.item = WipingCloth, .otherwise = says("shineInOil")}},
        {"a2", take("obj13", Key)},
    },
    .cues = {{"p1", "tissuedip"}},
};

static const StepClip drippingTap{
    .clip = "n12.mc12.mc12a.mc12aa",
    .counts = ipuzzle5,
    .steps = {{"a1", play()}, {"a2"}},
    .loops = {{.clip = "drop", .sound = "oil", .lasts = puzzle12 < 1}},
    .there = puzzle12 < 1,
};

static const StepClip benchTop{.clip = "n13", .counts = puzzle13, .steps = {{"", take("obj14", ToolBox)}}};

static const StepClip strongbox{
    .clip = "n14.mc14.mc14a",
    .counts = puzzle14,
    .steps = {
        {"a1", Drop{.item = Key, .otherwise = rattles("locksound"), .sound = "key"}},
        {"a2", take("obj15", ShortStick)},
    },
    .cues = {{"p1", "metalboxopen"}},
};

static const StepClip fuseCabinet{
    .clip = "n15.mc15.mc15a",
    .counts = puzzle15,
    .steps = {
        {"a1", Drop{.item = LongStick, .otherwise = says("liveWire"), .sound = "electric"}},
        {"a2", tap("matelopen")},
        {"a3", tap("fix")},
        {"a4", Drop{.item = Hammer, .otherwise = says("wrongTool")}},
        {"a5", take("obj16", Evidence)},
    },
    .cues = {{"p1", "woodenhammer"}},
    .loops = {{.clip = "wire", .sound = "ele", .lasts = puzzle15 < 1}},
};

/// Behind the engine on the wall: Otto's spare spanner. Nobody needs it but Otto.
static const StepClip wallSafe{
    .clip = "n16.mc16.mc16a",
    .counts = puzzle16,
    .steps = {
        {"a1", play()},
        {"a2", play("sound26")},
        {"a3", take("book", Spanner)},
    },
};

// ---------------------------------------------------------------- and what a hint says in them

/// What stands before these views' own next step, or after it.
std::vector<View> closeUps() {
    return {
        {"a2", {carDoor}},
        {"a3", {boot}},
        {"a4", {doctorsBag}},
        {"a5", {teaTable}},
        {"a6", {paintTins}},
        {"a7", {sign}, {
            {puzzle6 < 1, closeUp(6)},
            {puzzle7 < 2, thisStep()},
            {puzzle4a < 1, closeUp(4)},
            {puzzle8 < 3, closeUp(8)},
            {puzzle9 < 1, closeUp(9)},
            {puzzle10 < 1, closeUp(10)},
            {puzzle13 < 1, closeUp(13)},
            {ipuzzle4 < 4, lookAt(ToolBox)},
        }},
        {"a8", {workshopDoor}, {
            {puzzle8 == 1 && puzzle4a < 1, closeUp(4)},
            {puzzle8 == 2, readHint(1, 803)},
        }},
        {"a9", {nail}},
        {"a10", {generator}, {
            {puzzle9 < 1, closeUp(9)},
            {puzzle10 < 1, thisStep()},
            {puzzle6 < 1, closeUp(6)},
            {puzzle7 < 2, closeUp(7)},
            {puzzle13 < 1, closeUp(13)},
            {ipuzzle4 < 4, lookAt(ToolBox)},
        }},
        {"a11", {benchRail}},
        {"a12", {puddle, drippingTap}, {{puzzle11 < 1, closeUp(11)}}},
        {"a13", {benchTop}},
        {"a14", {strongbox}, {{puzzle11 < 1, closeUp(11)}, {puzzle12 < 2, closeUp(12)}}},
        {"a15", {fuseCabinet}, {
            {puzzle11 < 1, closeUp(11)},
            {puzzle12 < 2, closeUp(12)},
            {puzzle14 < 2, closeUp(14)},
            {ipuzzle3 < 2, lookAt(ShortStick)},
            {puzzle15 < 3, thisStep()},
            {puzzle6 < 1, closeUp(6)},
            {puzzle7 < 2, closeUp(7)},
            {puzzle9 < 1, closeUp(9)},
            {puzzle10 < 1, closeUp(10)},
            {puzzle13 < 1, closeUp(13)},
            {ipuzzle4 < 4, lookAt(ToolBox)},
        }},
        {"a16", {wallSafe}},
    };
}
