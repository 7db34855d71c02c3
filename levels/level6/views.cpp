#include "engine/puzzles/dials.h"
#include "engine/puzzles/keysinorder.h"
#include "engine/puzzles/slidingpieces.h"
#include "levels/level6/facts.h"
#include "levels/level6/hourmaze.h"
#include "levels/level6/picturerounds.h"

namespace level6 {

// ---------------------------------------------------------------- in the office

static const StepClip locker{.clip = "mc1", .steps = {
    {"a1", tap(), {}, lockerOpen},
    {"a2", tap(), {}, cartonOpen},
    {"a3", take("book", PaperBundle, 2), {}, paperBundleTaken},
}, .cues = {{"s1", "sound1"}, {"s2", "sound1"}}};

/// Beside the locker stands the evidence box, as the player left it.
static const StepClip boxBesideLocker = following("box", evidenceBoxOpen);

static const StepClip evidenceBox{.clip = "mc2", .steps = {
    {"a1", tap(), {}, evidenceTapeOff},
    {"a2", tap(), {}, evidenceBoxOpen},
    {"a3", take("phone", Mobile, 2), {}, telephoneTaken},
}, .cues = {{"s1", "sound2"}, {"s2", "sound2"}}};

static const StepClip pinBoard{.counts = mapTaken, .steps = {{"", take("chat", Map)}}};
static const StepClip desk{.counts = penStandTaken, .steps = {{"", take("stand", PenStand)}}};

static const StepClip printer{.clip = "mc5", .steps = {
    {"a1", Collect{{
        {{.item = InkCartridge, .otherwise = says("printer"), .sound = "sound4"}, inkInPrinter, "t1"},
        {{.item = WhitePaper, .otherwise = says("printer"), .sound = "sound5"}, paperInPrinter, "t2"},
    }}},
    {"a2", tap(), {}, callListPrinted},
    {"a3", take("paper1", CallList), {}, callListTaken},
}, .cues = {{"s1", "sound3"}}};

/// A drawer or a latch that one tap opens.
static StepClip opens(const Name& clip, Variable opened, const Name& sound) {
    return {.clip = clip, .steps = {{"a1", tap(), {}, opened}, {"a2"}}, .cues = {{"s1", sound}}};
}

/// The drawers of four witnesses. Each contains a sketch of one part of the telephone's route.
static const StepClip ofPell = opens("mc6.t1", pellsDrawerOpen, "sound6"), ofMina = opens("mc6.t2", minasDrawerOpen, "sound6"),
                      ofIda = opens("mc6.t3", idasDrawerOpen, "sound6"), ofLudo = opens("mc6.t4", ludosDrawerOpen, "sound6");
static const Condition allDrawersOpen = pellsDrawerOpen && minasDrawerOpen && idasDrawerOpen && ludosDrawerOpen;
static const StepClip witnesses{.steps = {{"", Rest{}, says("witnesses", !allDrawersOpen)}}, .optional = true};

static const StepClip letterTray{.steps = {{"", Take{{{"blade", Ruler, rulerTaken}, {"clue", GreenPaper, greenPaperTaken}}}}}};

/// Beside the tray stands the pen stand, until it is taken.
static const StepClip penStandBesideTray = following("stand", penStandTaken);

/// Only the fourth disc moves the bolt; the other three turn idly.
static const StepClip inkLocker{.clip = "mc8", .counts = inkLockerSteps, .steps = {
    {.label = "a1",
     .deed = Solve{.puzzle = puzzleOf<Dials>({.start = {1, 1, 1, 1}, .goal = {{}, {}, {}, 2}, .sound = "mds", .catches = true})},
     .help = Help{"discs", 8033}},
    {"a2", take("card", InkCartridge)},
}};

// ---------------------------------------------------------------- in the workshop

static const StepClip toolTin{.clip = "mc9", .counts = toolTinSteps, .steps = {
    {"a1", tap()},
    {"a2", take("glass", Magnifier)},
}, .cues = {{"s1", "sound8"}}};

static const StepClip tableCupboard{.clip = "mc10", .counts = tableCupboardSteps, .steps = {
    {"a1", tap()},
    {"a2", take("box", WoodenBox)},
}, .cues = {{"s1", "sound9"}}};

/// The close-ups of things that are side by side in the workshop show their neighbours as the player left them.
static const StepClip gunBesideTin = following("gun", laserMachineTaken);
static const StepClip tinBesideGun = following("tin", {Mark(toolTinSteps, 1), Mark(toolTinSteps, 2)});
static const StepClip posterOverGun = following("hatposter", Mark(goldenDoorSteps, 1));
static const StepClip posterBesideCabinet = following("mc14.hatposter", Mark(goldenDoorSteps, 1));
static const StepClip cabinetBesidePoster = following("cabinet", {laserOnStand, steelPlateLoose, steelPlateOff, steelCabinetOpen, keyBowTaken});

static const StepClip rayGun{.counts = laserMachineTaken, .steps = {{"", take("machine", LaserMachine)}}};

static const StepClip planChest{.clip = "mc12", .counts = planChestOpen, .steps = {
    {"a1", Wait{leftLatchOpen && rightLatchOpen}},
    {"a2", take("paper", Poster), {}, posterTaken},
}};
static const StepClip leftLatch = opens("mc12.t1", leftLatchOpen, "sound10"), rightLatch = opens("mc12.t2", rightLatchOpen, "sound10");
static const StepClip latchedFront = answering("mc12.front", says("latched", !leftLatchOpen || !rightLatchOpen));

/// Each lever lights one half of the sign.
static const StepClip leftLever{.clip = "mc13.t1", .steps = {{"a1", Lever{"mds2"}, {}, leftLeverRaised}}};
static const StepClip rightLever{.clip = "mc13.t2", .steps = {{"a1", Lever{"mds2"}, {}, rightLeverRaised}}};

/// The laser cuts the steel plate along one edge after another. On the board behind the plate, the pictures
/// must be arranged as on the poster.
static const StepClip steelCabinet{.clip = "mc14", .counts = laserOnStand, .steps = {
    {"a1", Drop{.item = LaserMachine, .otherwise = says("steel")}},
    {"a2", tap("lbutton"), {}, topEdgeCut},
    {"a3", tap("lbutton"), {}, rightEdgeCut},
    {"a4", tap("lbutton"), {}, bottomEdgeCut},
    {"a5", tap("lbutton"), {}, leftEdgeCut},
    {"a6", tap("lbutton"), {}, steelPlateLoose},
    {"a7", tap(), {}, steelPlateOff},
    {.label = "a8",
     .deed = Solve{
         .puzzle = puzzleOf<PictureRounds>({
             .start = {2, 5, 8, 1, 10, 3, 11, 6, 11, 7, 9, 4},
             .goal = {3, 10, 1, 8, 5, 2, 11, 7, 6, 9, 4, 11},
             .rounds = {{1, 2, 3}, {6, 5, 2, 4}, {5, 7}, {8, 9, 10}, {9, 11}, {10, 12}, {3, 2, 1}, {7, 5}, {11, 9}, {12, 10}},
             .pressed = "sound17",
             .moves = "sound19",
         }),
         .board = "puzz51",
         .ready = leftLeverRaised && rightLeverRaised && posterUnrolled,
         .otherwise = {says("lights", !leftLeverRaised || !rightLeverRaised), says("onPaper")},
         .bar = Solve::Bar{.skip = 7, .explains = "poster", .clip = "solvehint"},
     },
     .own = steelCabinetOpen,
     .help = Help{"posterSolved", 8088, posterHelpBought}},
    {"a9", take("key", KeyBow), {}, keyBowTaken},
}, .cues = {
    {"s1", "sound13"}, {"s2", "sound15"}, {"s3", "sound15"}, {"s4", "sound15"}, {"s5", "sound15"}, {"s6", "sound14"}, {"s7", "sound16"},
    {"s8", "sound18"},
}};

static const StepClip goldenDoor{.clip = "mc15", .counts = goldenDoorSteps, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Key, .otherwise = says("locked")}},
    {"a3", take("drug", InkPowder)},
}, .cues = {{"s1", "sound19"}, {"s2", "keytrun"}, {"s3", "sms"}}};

/// Compares the five fingerprints from the glove with those on every cup in the station.
static const StepClip monitor{.clip = "mc16", .counts = cupPrintsCompared, .steps = {{"a1", Wait{}}, {"a2"}},
                              .cues = {{"s1", "monitor"}, {"s2", "msz"}, {"s3", "msz"}}};

static const StepClip lampStand{.clip = "mc17", .counts = lampStandSteps, .steps = {
    {"a1", Drop{.item = Magnifier, .otherwise = says("tooSmall"), .sound = "fix"}},
    {.label = "a2",
     .deed = Solve{.puzzle = puzzleOf<Dials>({.start = {1}, .goal = {5}, .sound = "click", .catches = true})},
     .arrival = says("blurred", !blockPlacesSeen),
     .help = Help{"lens", 8086}},
    {"a3"},
}};

/// Over the lamp stand hangs the steel cabinet, as the player left it.
static const StepClip cabinetOverStand = following("mc17.cabinet", {steelPlateOff, steelCabinetOpen}, !magnifierOnStand);

// ---------------------------------------------------------------- in the kitchen

static const StepClip servingTray{.steps = {{"", Take{{
    {"paper1", FingerprintReport, fingerprintReportTaken},
    {"paper2", ArmReport, armReportTaken},
    {.clip = "paper3", .item = SpannerPhoto, .taken = spannerPhotoTaken, .meterSteps = 2},
}}}}};

/// Beside the tray stands the stage cabinet, as the player left it.
static const StepClip cabinetBesideTray = following("cabinet", {Mark(stageCabinetSteps, 1), hourMazeSolved, safeBoxTaken});

static const StepClip bakingShelf{.counts = syringeBoxTaken, .steps = {{"", take("spec", SyringeBox)}}};

static const StepClip larder{.clip = "mc20", .steps = {
    {"a1", tap(), {}, larderOpen},
    {"a2", tap(), {}, larderSignUncovered},
    {"a3"},
}, .cues = {{"s1", "sound14"}, {"s2", "sound14"}}};

/// Returns the solution for the stage trunk's 42 lamps: the lit lamps draw an eye.
static std::vector<Dials::Right> eye() {
    std::vector<Dials::Right> lamps(42, 1);
    for (const size_t lit : {4, 10, 12, 16, 17, 18, 20, 23, 24, 25, 27, 31, 33, 39}) lamps[lit - 1] = 2;
    return lamps;
}

static const StepClip stageTrunk{.clip = "mc21", .counts = stageTrunkSteps, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({.start = std::vector<int>(42, 1), .goal = eye(), .sound = "click", .catches = true}),
         .board = "puzz.zm2",
         .ready = larderSignUncovered,
         .otherwise = says("whichLamps"),
         .bar = Solve::Bar{.skip = 5, .explains = "lamps", .clip = "solvehint"},
     },
     .help = Help{"lampsSolved", 8089, lampsHelpBought}},
    {"a3", Take{{{"box", LieDetector}, {"wire", Wire, wireTaken}}}},
}, .cues = {{"s1", "metalboxopen"}}};

static const StepClip playbill{.counts = playbillSeen, .steps = {{"", Wait{}}}};

static const StepClip stageCabinet{.clip = "mc23", .counts = stageCabinetSteps, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Ball, .otherwise = says("hollow"), .sound = "fix"}},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<HourMaze>({
             .cells = 33,
             .ways = {
                 {{1, 3}, 2}, {{2, 2}, 4}, {{4, 4}, 6}, {{6, 2}, 8}, {{8, 7}, 11}, {{11, 10}, 20}, {{20, 3}, 22}, {{22, 2}, 24},
                 {{24, 3}, 29}, {{29, 2}, 31}, {{31, 5}, 33},
                 // a detour, which also leads back, and into a trap
                 {{11, 11}, 21}, {{21, 1}, 20}, {{21, 11}, 11}, {{21, 8}, 14},
                 // the trap: no way leads out of it
                 {{14, 2}, 15}, {{14, 3}, 16}, {{15, 7}, 19}, {{16, 3}, 14}, {{17, 2}, 18}, {{18, 2}, 17}, {{19, 1}, 17}, {{19, 7}, 15},
             },
             .sound = "cs",
         }),
         .board = "puzz58",
         .bar = Solve::Bar{.skip = 11, .explains = "hours", .clip = "solvehint"},
     },
     .own = hourMazeSolved,
     .help = Help{"hoursSolved", 80335, hoursHelpBought}},
    {"a4", take("box", SafeBox), {}, safeBoxTaken},
}, .cues = {{"s1", "metalboxopen"}}};

/// Beside the oven stands the larder, as the player left it.
static const StepClip larderBesideOven = following("mc24.larder", {larderOpen, larderSignUncovered});

static const StepClip oven{.clip = "mc24", .counts = ovenSteps, .steps = {
    {"a1", tap()},
    {"a2", take("ball", Ball)},
}, .cues = {{"s1", "metalboxopen"}}};

/// Otto gets the lie detector on his wrist, then three papers to look at, then "truth serum" in his tea.
static const StepClip otto{.clip = "mc25", .steps = {
    {"a1", Drop{.item = WiredDetector, .otherwise = says("wrist"), .sound = "fix"}, says("talk", !detectorOnWrist), detectorOnWrist},
    {"a2", Collect{{
        {{.item = FingerprintReport, .otherwise = says("papers"), .sound = "sound6"}, fingerprintReportShown, "p1"},
        {{.item = SpannerPhoto, .otherwise = says("papers"), .sound = "sound6"}, spannerPhotoShown, "p2"},
        {{.item = ArmReport, .otherwise = says("papers"), .sound = "sound6"}, armReportShown, "p3"},
    }}},
    {"a3",
     Drop{
         .item = FullSyringe,
         .otherwise = says("tea"),
         .ready = heardAboutFingerprints && heardAboutSpanners && heardAboutArm,
     },
     {}, serumInTea},
    {"a4", Wait{heardAboutSugarWater}, {}, ottoUnmasked},
    {"a5", Stay{}},
}, .cues = {{"s3", "torch"}}};

/// After the last conversation, a sparkle on Otto invites a tap, which closes the view and ends the case.
static const StepClip glint = following("glint", heardAboutMothsCell);

// ---------------------------------------------------------------- items from the office

static const StepClip penStand{.clip = "mc", .counts = penStandSteps, .steps = {
    {"a1", tap()},
    {"a2", take("pen", Marker)},
}, .cues = {{"s1", "object"}}};

/// Once the conversation about the list is over, the inspector says what the list is for whenever it is opened.
static const StepClip callList{.counts = callListSeen, .steps = {{"", Wait{}, says("lastMast", heardAboutMasts)}}};

/// The telephone lies beside the list in its bag, once it was taken from the evidence box and until it is unpacked.
static const StepClip phoneBesideList = following("phone", {telephoneTaken, telephoneUnpacked});

static const StepClip map{.clip = "mc", .counts = mapSteps, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Ruler, .otherwise = says("ruler")}},
    {"a3", Drop{.item = Marker, .otherwise = says("marker")}, {}, markerOnMap},
    {"a4",
     Enter{
         .scene = "zoom51",
         .on = "zoom51",
         .ready = lastMastFound && greenPaperSeen && allDrawersOpen,
         .otherwise = {says("lastMast", callListSeen && !lastMastFound), says("begins", !lastMastFound),
                       says("folded", allDrawersOpen), says("legs")},
     },
     {}, Mark(phonesRouteSteps, 2)},
    {"a5"},
}, .cues = {
    {"s1", "papers"}, {"s2", "fix"}, {"s3", "fix"}, {"s4", "fix"}, {"s5", "fix"}, {"s6", "sound14"}, {"s7", "flash"}, {"s8", "pc"},
}};

/// Marks on the map where the telephone was last.
static const StepClip placeOnMap = following("mc.location", lastMastFound, mapUnfolded);

static const StepClip paperBundle{.clip = "mc", .counts = paperBundleSteps, .steps = {
    {"a1", tap()},
    {"a2", take("paper", WhitePaper)},
}, .cues = {{"s1", "sound5"}}};

/// Six masts have heard the telephone, one after another. The call list tells which was the last.
static const StepClip telephone{.clip = "mc", .steps = {
    {"a1", tap(), {}, telephoneUnpacked},
    {"a2", tap(), {}, telephoneOn},
    {"a3", Enter{"zoom5"}, {}, Mark(phoneLockSteps, 2)},
    {"a4", tap(), {}, telephoneMapOpen},
    {"a5",
     Solve{
         .puzzle = puzzleOf<KeysInOrder>({.keys = 6, .order = {1}, .sound = "click", .key = "t", .wrong = "earlierMast"}),
         .ready = callListSeen,
         .otherwise = says("listFirst"),
     },
     says("whichMast", !callListSeen), lastMastFound},
    {"a6"},
}, .cues = {{"s1", "phone"}, {"s2", "phonet"}, {"s3", "sound14"}}};

static const StepClip greenPaper{.counts = greenPaperSeen, .steps = {{"", Wait{}}}};
static const StepClip sketch = answering("sketch", says("sketch", !paperInPrinter));   // says that this sheet isn't for the printer

// ---------------------------------------------------------------- items from the workshop

static const StepClip woodenBox{.clip = "mc", .counts = woodenBoxSteps, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<SlidingPieces>({
             .start = {1, 7, 7, 7, 7, 7, 2, 7, 7, 7, 3, 7, 7, 7, 7, 7, 7, 5, 7, 7, 7, 7, 7, 7, 4, 7, 7, 7, 7, 6},
             .goal = {3, 7, 7, 2, 7, 7, 7, 7, 7, 7, 7, 6, 7, 5, 7, 7, 7, 7, 7, 7, 7, 7, 1, 7, 7, 7, 4, 7, 7, 7},
             .gap = 7,
             .chosen = "colorb",
             .slides = "sound19",
             .time = 300,
         }),
         .board = "puz6",
         .ready = blockPlacesSeen,
         .otherwise = says("whichPlaces"),
         .bar = Solve::Bar{.skip = 9, .explains = "blocks", .clip = "solvehint"},
     },
     .arrival = says("whichPlaces", !blockPlacesSeen),
     .help = Help{"blocksSolved", 80845, blocksHelpBought}},
    {"a3", take("key3", KeyBit)},
}, .cues = {{"s1", "metalboxopen"}}};

static const StepClip poster{.clip = "mc", .counts = posterUnrolled, .steps = {{"a1", tap()}, {"a2"}}, .cues = {{"s1", "sound11"}}};

static const StepClip keyBow{.clip = "mc", .counts = keyBowSteps, .steps = {
    {"a1", Drop{.item = KeyBit, .otherwise = says("halfKey")}},
    {"a2", take("key1", Key)},
}, .cues = {{"s1", "fix"}, {"s2", "lever"}}};

// ---------------------------------------------------------------- items from the kitchen

static const StepClip syringeBox{.clip = "mc", .counts = syringeBoxSteps, .steps = {
    {"a1", tap()},
    {"a2", take("inject", Syringe)},
}, .cues = {{"s1", "plastic"}}};

static const StepClip safeBox{.clip = "mc", .steps = {
    {"a1", tap(), {}, safeBoxUncovered},
    {"a2", tap(), {}, safeFlapOpen},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({
             .start = {1, 1, 1, 1},
             .goal = {1, 2, 4, 6},
             .sound = "click",
             .catches = true,
             .windows = {{1, 2, 1, 3, 4, 3, 2, 5, 4}, {3, 2, 5, 6, 5, 4, 3, 1, 6}, {2, 1, 3, 4, 5, 6, 1, 2, 3}, {6, 2, 3, 4, 6, 5, 4, 3, 2}},
         }),
         .board = "puzz3",
         .ready = playbillSeen,
         .otherwise = says("bill"),
         .bar = Solve::Bar{.skip = 10, .explains = "safe", .clip = "solvehint"},
     },
     .arrival = says("bill", !playbillSeen),
     .own = safeBoxOpen,
     .help = Help{"safeSolved", 80856, safeHelpBought}},
    {"a4", take("glass", TruthSerum), {}, truthSerumTaken},
}, .cues = {{"s1", "sms"}, {"s2", "metalboxopen"}, {"s3", "metalboxopen"}}};

static const StepClip truthSerum{.clip = "mc", .counts = truthSerumSteps, .steps = {
    {"a1", Drop{.item = Syringe, .otherwise = says("bottle")}},
    {"a2", take("usi", FullSyringe)},
}, .cues = {{"s1", "shake"}, {"s2", "shake"}, {"s3", "syringe"}, {"s4", "injection"}}};

static const StepClip lieDetector{.clip = "mc", .counts = lieDetectorSteps, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Wire, .otherwise = says("socket")}},
    {"a3", take("tbox", WiredDetector)},
}, .cues = {{"s1", "metalboxopen"}, {"s2", "fix"}}};

std::vector<View> views() {
    return {
        {"a1", {locker, boxBesideLocker, answering("spanner", says("spanner")), answering("whistle", says("whistle", lockerOpen))}},
        {"a2", {evidenceBox}},
        {"a3", {
            answering("reel", says("reel")),
            answering("telephone", says("telephone")),
            answering("bottle", says("scent")),
            answering("capsule", says("capsule")),
            answering("photo", says("photo")),
            answering("glove", says("glove")),
            answering("lamp", says("lamp")),
            answering("cup", says("cup")),
            answering("spanner", says("spanner")),
            pinBoard,   // answers for an item that wasn't dropped on one of the cards
        }},
        {"a4", {desk}}, {"a5", {printer}},
        {"a6", {ofPell, ofMina, ofIda, ofLudo, witnesses}}, {"a7", {letterTray, penStandBesideTray}}, {"a8", {inkLocker}},
        {"a9", {toolTin, gunBesideTin}}, {"a10", {tableCupboard}}, {"a11", {rayGun, tinBesideGun, posterOverGun}},
        {"a12", {planChest, leftLatch, rightLatch, latchedFront}}, {"a13", {leftLever, rightLever}},
        {"a14", {steelCabinet, posterBesideCabinet}}, {"a15", {goldenDoor, cabinetBesidePoster}},
        {.label = "a16", .pictures = {monitor}, .framed = false},
        {"a17", {lampStand, cabinetOverStand}},
        {"a18", {servingTray, cabinetBesideTray}}, {"a19", {bakingShelf}}, {"a20", {larder}}, {"a21", {stageTrunk}}, {"a22", {playbill}},
        {"a23", {stageCabinet}}, {"a24", {oven, larderBesideOven}}, {"a25", {otto, glint}},
        {"iner1", {penStand}}, {"iner2", {callList, phoneBesideList}}, {"iner3", {map, placeOnMap}}, {"iner4", {paperBundle}}, {"iner5", {telephone}},
        {"iner6", {woodenBox}}, {"iner7", {poster}},
        {"iner8", {keyBow, answering("mc.lever", says("readyToTake", goldenKeyJoined && !goldenKeyTaken))}},
        {"iner9", {syringeBox}}, {"iner10", {safeBox}}, {"iner11", {truthSerum}}, {"iner12", {lieDetector}},
        {"iner13", {greenPaper, sketch}},
    };
}

}   // namespace level6
