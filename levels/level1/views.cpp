#include "levels/level1/facts.h"
#include "levels/level1/puzzles.h"

namespace level1 {

// ---------------------------------------------------------------- on the road

static const StepClip carDoor{
    .clip = "mc2.mc2a",
    .counts = carDoorSteps,
    .steps = {
        {"a1", tap("cardooropen")},
        {"a2", Tap{.sound = "fix", .on = "holder"}},
        {"a3", take("obj1", AirPurifier)},
    },
    .cues = {{"p1", "brush"}, {"p2", "bottleremover"}},
};

static const StepClip photoFrame = answering("mc2.mc2a.frame", says("photoFrame", carDoorOpen));

static const StepClip boot{.counts = carTinTaken, .steps = {{"", take("obj2", CarTin)}}};

static const StepClip doctorsBag{
    .clip = "mc4.mc4a",
    .counts = doctorsBagOpen,
    .steps = {
        {"a1", tap("zip")},
        {"a2", Take{{{"mc4aa.obj4", XrayGlass, xrayGlassTaken},
                     {"mc4aa.obj5", Solution, solutionTaken},
                     {"mc4aa.obj6", ColourScale, colourScaleTaken}}}},
    },
};

static const StepClip teaTable{.counts = spoonTaken, .steps = {{"", take("obj8", Spoon)}}};
static const StepClip ottosTea = answering("tea", says("tea"));

static const StepClip paintTins{.counts = rollerBrushTaken, .steps = {{"", take("obj9", RollerBrush)}}};

static const StepClip sign{
    .clip = "mc7.mc7a",
    .counts = signSteps,
    .steps = {
        {"a1", Drop{.item = RollerBrush, .otherwise = says("dustySign")}},
        {"a2", Tap{.sound = "fix", .on = "button1", .from = "s1"}, says("switch")},
        {"a3", Tap{.sound = "fix", .on = "button1", .from = "s1", .again = true}},
    },
    .cues = {{"p1", "dustclean"}, {"p2", "lightglow"}},
};

static const StepClip workshopDoor{
    .clip = "mc8.mc8a",
    .counts = workshopDoorSteps,
    .steps = {
        {"a1", tap("fix")},
        {"a2", Drop{.item = XrayGlass, .otherwise = says("solidSteel"), .on = "objtext"}},
        {.label = "a3",
         .deed = Solve{
             .puzzle = puzzleOf<Dials>(doorLock),
             .sound = "scanning",
             .bar = Solve::Bar{.skip = 5, .explains = "dials", .clip = "solvehint"},
         },
         .help = Help{"dialsSolved", 803, dialsHelpBought}},
        {"a4", Leave{}},
    },
    .cues = {{"p1", "wooddooropen"}, {"p2", "digital"}},
};

// ---------------------------------------------------------------- in the workshop

static const StepClip nail{.counts = wrenchTaken, .steps = {{"", take("obj11", Wrench)}}};

static const StepClip generator{
    .clip = "mc10.mc10a",
    .counts = generatorOpen,
    .steps = {
        {"a1", Drop{.item = Wrench, .otherwise = says("boltedShut")}},
        {"a2"},
    },
    .cues = {{"p1", "nutopen"}, {"p3", "metalslide"}},
    .loops = {{.clip = "smoke", .sound = "smoke", .at = "s1", .lasts = !generatorOpen}},
};

static const StepClip benchRail{.counts = wipingClothTaken, .steps = {{"", take("obj12", WipingCloth)}}};

static const StepClip puddle{
    .clip = "mc12.mc12a",
    .counts = puddleSteps,
    .steps = {
        {"a1", Drop{.item = WipingCloth, .otherwise = says("shineInOil")}},
        {"a2", take("obj13", Key)},
    },
    .cues = {{"p1", "tissuedip"}},
};

static const StepClip drippingTap{
    .clip = "mc12.mc12a.mc12aa",
    .counts = oilHasSpread,
    .steps = {{"a1", play()}, {"a2"}},
    .loops = {{.clip = "drop", .sound = "oil", .lasts = !puddleWiped}},
    .existsWhen = !puddleWiped,
};

/// The tool box and the strongbox on the bench, in the close-ups beside them
static const StepClip toolBoxBeside = following("toolbox", toolBoxTaken), strongboxBeside = following("strongbox", Mark(strongboxSteps, 1));

static const StepClip benchTop{.counts = toolBoxTaken, .steps = {{"", take("obj14", ToolBox)}}};

static const StepClip strongbox{
    .clip = "mc14.mc14a",
    .counts = strongboxSteps,
    .steps = {
        {"a1", Drop{.item = Key, .otherwise = rattles("locksound"), .sound = "key"}},
        {"a2", take("obj15", ShortStick)},
    },
    .cues = {{"p1", "metalboxopen"}},
};

static const StepClip fuseCabinet{
    .clip = "mc15.mc15a",
    .counts = fuseCabinetSteps,
    .steps = {
        {"a1", Drop{.item = LongStick, .otherwise = says("liveWire"), .sound = "electric"}},
        {"a2", tap("matelopen")},
        {"a3", tap("fix")},
        {"a4", Drop{.item = Hammer, .otherwise = says("newBoards")}},
        {"a5", take("obj16", Negative)},
        {"a5", Rest{}, says("negative", !heardAboutPurifier)},
    },
    .cues = {{"p1", "woodenhammer"}},
    .loops = {{.clip = "wire", .sound = "ele", .lasts = !liveWireAside}},
};

// ---------------------------------------------------------------- items from the bag

static const StepClip carTin{
    .clip = "mc",
    .counts = carTinSteps,
    .steps = {
        {"a1", tap("fix")},
        {"a2", take("obj10", Spanner)},
    },
};

static const StepClip purifier{
    .clip = "mc",
    .counts = purifierSteps,
    .steps = {
        {"a1", tap("fix")},
        {"a2", Drop{.item = Spanner, .otherwise = says("tightCap"), .sound = "bottleremover"}},
        {"a3", Drop{.item = Spoon, .otherwise = says("deepPowder")}},
        {"a4", Drop{.item = Solution, .otherwise = says("dryPowder")}},
        {"a5", Drop{.item = ColourScale, .otherwise = says("nameless")}},
        {"a6"},
    },
    .cues = {{"p1", "waterdrop"}, {"p2", "bottleremover"}, {"p3", "glassremove"}, {"p4", "spoon"}, {"p5", "watershake"}},
};

static const StepClip telescopeStick{
    .clip = "mc",
    .counts = telescopeStickSteps,
    .steps = {
        {"a1", tap("metalslide")},
        {"a2", take("obj17", LongStick)},
    },
};

static const StepClip toolBox{
    .clip = "mc",
    .counts = toolBoxSteps,
    .steps = {
        {"a1", tap("fix")},
        {.label = "a2",
         .deed = Solve{
             .puzzle = puzzleOf<TurningTiles>(ottosPictures),
             .board = "puzz40",
             .sound = "woodenbox",
             .ready = pictureOrderSeen,
             .otherwise = says("ottosOrder"),
             .bar = Solve::Bar{.skip = 6, .explains = "tiles", .clip = "mc.solvehint"},
         },
         .help = Help{"tilesSolved", 808, tilesHelpBought}},
        {"a3", tap("fix")},
        {.label = "a4",
         .deed = Solve{.puzzle = puzzleOf<FittingPieces>(ottosTools), .board = "puzz5"},
         .arrival = says("toolBeds", !toolsInPlace),
         .own = toolsInPlace,
         .help = Help{"tools", 808}},
        {"a4", take("puzz5.obj18", Hammer)},
    },
};

// ---------------------------------------------------------------- the safe behind the engine

/// Holds Otto's spare spanner. The player can do without it, so it is worth no points. The first step is already
/// done: the arrival film has counted it in the same variable.
static const StepClip wallSafe{
    .clip = "mc16.mc16a",
    .counts = arrivalAndSafeSteps,
    .steps = {
        {"a1", play()},
        {"a2", play("sound26")},
        {"a3", take("book", Spanner, 0), says("spareSpanner", purifierOpen && !spareSpannerTaken)},
    },
};

std::vector<View> views() {
    return {
        {"a2", {carDoor, photoFrame}}, {"a3", {boot}}, {"a4", {doctorsBag}}, {"a5", {teaTable, ottosTea}}, {"a6", {paintTins}},
        {"a7", {sign}}, {"a8", {workshopDoor}},
        {"a9", {nail}}, {"a10", {generator}}, {"a11", {benchRail, toolBoxBeside}}, {"a12", {puddle, drippingTap}}, {"a13", {benchTop, strongboxBeside}},
        {"a14", {strongbox}}, {"a15", {fuseCabinet}},
        {"iner1", {carTin}}, {"iner2", {purifier}}, {"iner3", {telescopeStick}}, {"iner4", {toolBox}},
        {"a16", {wallSafe}},
    };
}

}   // namespace level1
