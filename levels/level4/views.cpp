#include "engine/puzzles/dials.h"
#include "engine/puzzles/keysinorder.h"
#include "levels/level4/choosingcrank.h"
#include "levels/level4/facts.h"

namespace level4 {

// ---------------------------------------------------------------- in the perfumery

static const StepClip shoeBox{.clip = "mc1.mc1a", .counts = shoeBoxSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc1", Shoe), says("shoe", !shoeTaken)},
}, .cues = {{"s1", "shoebox"}}};

static const StepClip drawer{.clip = "mc2.mc2a", .counts = drawerSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc2", VanityBox)},
    {"a2", Rest{}, says("gloves")},
}, .cues = {{"s2", "woodendraw"}}};
static const StepClip underTheBox = answering("mc2.mc2a.gloves", says("gloves"), vanityBoxTaken);

static const StepClip cushion{.clip = "mc3.mc3a", .counts = cushionSteps, .steps = {
    {"a1", Drop{.item = Knife, .otherwise = says("seam")}},
    {"a2", take("oc3", Button)},
}, .cues = {{"s3", "pillow"}}};

/// Opens when its four dials show the four flowers of one scent.
static const StepClip flowerBox{.clip = "mc4.mc4a", .counts = flowerBoxSteps, .steps = {
    {"a1", Drop{.item = Button, .otherwise = {says("axle", !buttonTaken), says("thinAxle")}}, says("axle", !buttonTaken)},
    {"a2", tap("fix")},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<ChoosingCrank>(flowerDials),
         .board = "puz4",
         .skipSound = "scanning",
         .ready = allFlowersSeen,
         .otherwise = says("fourFlowers"),
         .bar = Solve::Bar{.skip = 5, .explains = "dials", .clip = "solvehint"},
     },
     .help = Help{"dialsSolved", 803, dialsHelpBought}},
    {"a4", take("oc4", DoorHandle), says("scent", !doorHandleTaken)},
}, .cues = {{"s4", "woodattach"}, {"s5", "woodenbox"}}};

static const StepClip perfumeStand{.counts = perfumeTaken, .steps = {{"", take("oc5", Perfume)}}};

static const StepClip mirror{.clip = "mc6.mc6a", .counts = mirrorSprayed, .steps = {
    {"a1", Drop{.item = Perfume, .otherwise = says("mirror")}},
    {"a2"},
}, .cues = {{"k1", "canopen"}, {"w1", "spray"}, {"w2", "spray"}, {"w3", "spray"}, {"w4", "spray"}}};

static const StepClip crateOfNails{.clip = "mc7.mc7a", .counts = hammerTaken, .steps = {{"", take("oc7", Hammer)}}};

/// The lock is a ball inside three rings. The ball rolls out when the grooves of all rings point down.
static const StepClip nailedDoor{.clip = "mc8.mc8a", .counts = nailedDoorSteps, .steps = {
    {"a1", Drop{.item = Hammer, .otherwise = says("nails"), .on = "objtext"}},
    {"a2", Drop{.item = DoorHandle, .otherwise = {says("noDoorHandle", !doorHandleTaken), says("bareDoor")}, .on = "objtext"}},
    {"a3", tap("fix")},
    {.label = "a4",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({
             .start = {2, 2, 2},
             .goal = {5, 5, 5},
             .dial = "r",
             .button = "n",
             .sound = "rotate",
             .time = 800,
             .catches = true,
         }),
         .board = "puz47",
         .skipSound = "scanning",
         .bar = Solve::Bar{.skip = 6, .explains = "rings", .clip = "mc8.mc8a.solvehint"},
     },
     .help = Help{"ringsSolved", 803, ringsHelpBought}},
    {"a5", Leave{}},
}, .cues = {
    {"p1", "nail"}, {"p2", "nail"}, {"p3", "nail"}, {"p4", "nail"}, {"p5", "nail"}, {"p6", "nail"}, {"p7", "nail"}, {"p8", "nail"},
    {"p9", "nail"}, {"p10", "nail"}, {"w1", "woodfall"}, {"w2", "woodfall"}, {"w3", "woodfall"}, {"w4", "woodfall"}, {"w5", "woodfall"},
    {"s6", "metalbutton"}, {"s7", "wooddooropen"},
}};

// ---------------------------------------------------------------- in the works

static const StepClip sandBucket{.counts = shovelTaken, .steps = {{"", take("oc9", Shovel)}}};
static const StepClip grillBesideIt = following("bars", grillOpen);
static const StepClip lightOnTheWall = following("light", worksLampsLit);
static const StepClip wallShelf{.counts = fuelCanTaken, .steps = {{"", take("oc10", FuelCan)}}};
static const StepClip rack{.counts = steelPlateTaken, .steps = {{"", take("oc11", SteelPlate)}}};

static const StepClip engine{.clip = "mc12.mc12a", .counts = engineSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Drop{.item = FuelCan, .otherwise = says("dryTank")}},
    {"a3", Enter{"zoom51", "zoom51"}},
    {"a4", tap("fix"), says("ready")},
    {"a5", Open{"a14"}, {}, cuttingMachineShown},
}, .cues = {{"s8", "capopen"}, {"s9", "petrol"}, {"s10", "capopen"}}};

static const StepClip toolBag{.clip = "mc13.mc13a", .counts = toolBagSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc13", MachineBook)},
}, .cues = {{"s11", "bagopen"}}};

/// The machine can cut several handles. The machine book shows which keys to press for each.
static const StepClip cuttingMachine{.clip = "mc14.mc14a", .counts = cuttingMachineSteps, .steps = {
    {"a1", Wait{.until = engineRunning, .otherwise = says("noPower")}, says("noPower", !engineRunning)},
    {"a2", Drop{.item = SteelPlate, .otherwise = says("emptyVice")}},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<KeysInOrder>({.keys = 8, .order = {1, 2, 4, 5, 6, 7}, .sound = "fix", .meter = "loadbar"}),
         .board = "zm17",
         .sound = "woodfall",
         .ready = machineBookRead,
         .otherwise = says("eightKeys"),
     },
     .help = Help{"keys", 808, keysHelpBought}},
    {"a4", take("oc14", LeverHandle)},
}, .cues = {
    {"s18", "on"}, {"s12", "metalplate"}, {"s13", "cncmachine"}, {"s14", "drop"}, {"s15", "cncloading"}, {"s22", "cncmachine"},
    {"s23", "drop"},
}};

/// Done as soon as the player has opened the close-up: the empty socket shows which handle is missing.
static const StepClip leverBoxSeen{.counts = leverSocketSeen, .steps = {{"", Wait{}}}};
static const StepClip leverBox{.clip = "mc15.mc15a", .counts = leverBoxSteps, .steps = {
    {"a1", Drop{.item = LeverHandle, .otherwise = says("noHandle"), .sound = "electric"}},
    {"a2", tap()},
    {"a3", Tap{.sound = "level", .on = "power"}, says("pull", !leverPulled)},
    {"a4"},
}, .cues = {{"s16", "metalattach"}, {"s17", "woodenbox"}}};

static const StepClip grillLock{.clip = "mc16.mc16a", .counts = grillLockSteps, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({
             .start = {1, 1, 1, 1},
             .goal = {10, 8, 4, 9},
             .dial = "a",
             .sound = "clocktic",
             .catches = true,
             .rightGlow = 0x33FF00,
         }),
         .ready = leverPulled,
         .otherwise = says("darkLock"),
         .meterSteps = 1,
     },
     .help = Help{"glow", 201, glowHelpBought}},
    {"a3", Leave{}},
}};
/// The lamp over the lock is lit once the lever is pulled.
static const StepClip lockLamp = following("light", Mark(leverBoxSteps, 3));

static const StepClip sand{.clip = "mc17.mc17a", .counts = sandSteps, .steps = {
    {"a1", Drop{.item = Shovel, .otherwise = says("sand")}},
    {"a2", tap()},
    {"a3", tap()},
    {"a4", Take{{{"oc16", FaceMask}, {"oc1", Rope, ropeTaken}}}, says("buried", !ropeTaken)},
}, .cues = {{"s19", "shovel"}, {"s20", "shovel"}, {"a22", "shovel"}, {"a23", "shovel"}, {"s21", "cover"}}};

// ---------------------------------------------------------------- items from the bag

static const StepClip vanityBox{.clip = "mc", .counts = vanityBoxSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc1", Knife)},
}, .cues = {{"i1", "metalbox"}}};

static const StepClip machineBook{.clip = "mc", .counts = machineBookSteps, .steps = {
    {"a1", tap("bookopen")},
    {"a2", tap("paperflip")},
    {"a3", tap("paperflip")},
    {"a4", Wait{}, {}, machineBookRead},
}, .startsOver = true};

/// Its bookmark answers a player who drags the book onto the machine.
static const StepClip bookmark = answering("mc.bookmark", says("bookForMe"));

static const StepClip shoe{.clip = "mc", .counts = insoleLifted, .steps = {
    {"a1", tap("fix")},
    {"a2", Wait{}, {}, shoeFlowersSeen},
    {"a2", Rest{.otherwise = says("fourFlowers", !allFlowersSeen)}},
}, .cues = {{"i5", "shoe"}}};

/// Hints to all that the lever's new handle needs: fuel, the engine, a steel plate, the machine book, a look at the
/// empty socket, and the cutting machine.
static std::vector<HintRow> alongTheChain(const Condition& from) {
    return {
        {closeUp(10), from}, {closeUp(12), from}, {closeUp(11), from}, {closeUp(13), from}, {closeUp(15), from && !leverSocketSeen},
        {lookAt(MachineBook), from && !machineBookRead}, {closeUp(14), from},
    };
}

std::vector<View> views() {
    return {
        {"a1", {shoeBox}}, {"a2", {drawer, underTheBox}}, {"a3", {cushion}}, {"a4", {flowerBox}}, {"a5", {perfumeStand}},
        {"a6", {mirror}, since(mirrorSprayed, {closeUp(1), lookAt(Shoe), closeUp(2), lookAt(VanityBox), closeUp(3), closeUp(4)})},
        {"a7", {crateOfNails}},
        {"a8", {nailedDoor}, since(planksRemoved && buttonTaken, {closeUp(5), closeUp(6)})},
        {"a9", {sandBucket, grillBesideIt, lightOnTheWall}}, {"a10", {wallShelf}}, {"a11", {rack}}, {"a12", {engine}}, {"a13", {toolBag}},
        {"a14", {cuttingMachine}, {closeUp(10), {closeUp(15), machineBookRead && steelPlateInVice && !leverHandleMade}}},
        {"a15", {leverBox, leverBoxSeen}, both(alongTheChain(!leverHandleFitted), since(leverPulled, {closeUp(16)}))},
        {"a16", {grillLock, lockLamp}, alongTheChain(grillLockLidOpen)},
        {"a17", {sand}},
        {"iner1", {vanityBox}}, {"iner2", {bookmark, machineBook}, alongTheChain(lastPageOpen)},
        {"iner3", {shoe}, since(insoleLifted, {closeUp(5), closeUp(6), closeUp(2), lookAt(VanityBox), closeUp(3), closeUp(4)})},
    };
}

}   // namespace level4
