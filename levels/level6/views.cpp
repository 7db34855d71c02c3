#include "engine/puzzles/dials.h"
#include "engine/puzzles/keysinorder.h"
#include "engine/puzzles/slidingpieces.h"
#include "levels/level6/facts.h"
#include "levels/level6/hourmaze.h"
#include "levels/level6/picturerounds.h"

namespace level6 {

// ---------------------------------------------------------------- in the office

static const StepClip locker{.clip = "mc1", .steps = {
    {"a1", tap(), {}, puzzle1a},
    {"a2", tap(), {}, puzzle1b},
    {"a3", take("book", PaperBundle, 2), {}, puzzle1c},
}, .cues = {{"s1", "sound1"}, {"s2", "sound1"}}};

static const StepClip evidenceBox{.clip = "mc2", .steps = {
    {"a1", tap(), {}, puzzle2a},
    {"a2", tap(), {}, puzzle2b},
    {"a3", take("phone", Mobile, 2), {}, puzzle2c},
}, .cues = {{"s1", "sound2"}, {"s2", "sound2"}}};

static const StepClip pinBoard{.counts = puzzle3, .steps = {{"", take("chat", Map)}}};
static const StepClip desk{.counts = puzzle4, .steps = {{"", take("stand", PenStand)}}};

static const StepClip printer{.clip = "mc5", .steps = {
    {"a1", Collect{{
        {{.item = InkCartridge, .otherwise = says("printer"), .sound = "sound4"}, puzzle5a, "t1"},
        {{.item = WhitePaper, .otherwise = says("printer"), .sound = "sound5"}, puzzle5b, "t2"},
    }}},
    {"a2", tap(), {}, puzzle5c},
    {"a3", take("paper1", CallList), {}, puzzle5d},
}, .cues = {{"s1", "sound3"}}};

/// A drawer, or a latch.
static StepClip opens(const Name& clip, Variable opened, const Name& sound) {
    return {.clip = clip, .steps = {{"a1", tap(), {}, opened}, {"a2"}}, .cues = {{"s1", sound}}};
}

/// Each knows a part of the way that the telephone went.
static const StepClip ofPell = opens("mc6.t1", puzzle6a, "sound6"), ofMina = opens("mc6.t2", puzzle6b, "sound6"),
                      ofIda = opens("mc6.t3", puzzle6c, "sound6"), ofLudo = opens("mc6.t4", puzzle6d, "sound6");
static const Condition allOpen = puzzle6a >= 1 && puzzle6b >= 1 && puzzle6c >= 1 && puzzle6d >= 1;
static const StepClip witnesses{.steps = {{"", Rest{}, says("witnesses", !allOpen)}}, .toy = true};

static const StepClip letterTray{.steps = {{"", Take{{{"blade", Ruler, puzzle7a}, {"clue", GreenPaper, puzzle7b}}}}}};

/// Three of its discs turn idly: they haven't reached the bolt for years.
static const StepClip inkLocker{.clip = "mc8", .counts = puzzle8, .steps = {
    {.label = "a1",
     .deed = Solve{.puzzle = puzzleOf<Dials>({.start = {1, 1, 1, 1}, .goal = {{}, {}, {}, 2}, .sound = "mds", .catches = true})},
     .help = Help{"discs", 8033}},
    {"a2", take("card", InkCartridge)},
}};

// ---------------------------------------------------------------- in the workshop

static const StepClip toolTin{.clip = "mc9", .counts = puzzle9, .steps = {
    {"a1", tap()},
    {"a2", take("glass", Magnifier)},
}, .cues = {{"s1", "sound8"}}};

static const StepClip tableCupboard{.clip = "mc10", .counts = puzzle10, .steps = {
    {"a1", tap()},
    {"a2", take("box", WoodenBox)},
}, .cues = {{"s1", "sound9"}}};

static const StepClip rayGun{.counts = puzzle11, .steps = {{"", take("machine", LaserMachine)}}};

static const StepClip planChest{.clip = "mc12", .counts = puzzle12, .steps = {
    {"a1", Wait{puzzle12a >= 1 && puzzle12b >= 1}},
    {"a2", take("paper", Poster), {}, puzzle12c},
}};
static const StepClip leftLatch = opens("mc12.t1", puzzle12a, "sound10"), rightLatch = opens("mc12.t2", puzzle12b, "sound10");

/// Each lights its half of the sign.
static const StepClip leftLever{.clip = "mc13.t1", .steps = {{"a1", Lever{"mds2"}, {}, puzzle13a}}};
static const StepClip rightLever{.clip = "mc13.t2", .steps = {{"a1", Lever{"mds2"}, {}, puzzle13b}}};

/// The laser burns one edge of its plate after the other; behind it, the poster wants to be laid.
static const StepClip steelCabinet{.clip = "mc14", .counts = puzzle14, .steps = {
    {"a1", Drop{.item = LaserMachine, .otherwise = says("steel")}},
    {"a2", tap("lbutton"), {}, puzzle14a},
    {"a3", tap("lbutton"), {}, puzzle14b},
    {"a4", tap("lbutton"), {}, puzzle14c},
    {"a5", tap("lbutton"), {}, puzzle14d},
    {"a6", tap("lbutton"), {}, puzzle14e},
    {"a7", tap(), {}, puzzle14f},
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
         .ready = puzzle13a >= 1 && puzzle13b >= 1 && ipuzzle7 >= 1,
         .otherwise = {says("lights", puzzle13a < 1 || puzzle13b < 1), says("onPaper")},
         .bar = Solve::Bar{.skip = 7, .explains = "poster", .clip = "solvehint"},
     },
     .own = puzzle14g,
     .help = Help{"posterSolved", 8088, slide1}},
    {"a9", take("key", KeyBow), {}, puzzle14h},
}, .cues = {
    {"s1", "sound13"}, {"s2", "sound15"}, {"s3", "sound15"}, {"s4", "sound15"}, {"s5", "sound15"}, {"s6", "sound14"}, {"s7", "sound16"},
    {"s8", "sound18"},
}};

static const StepClip goldenDoor{.clip = "mc15", .counts = puzzle15, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Key, .otherwise = says("locked")}},
    {"a3", take("drug", InkPowder)},
}, .cues = {{"s1", "sound19"}, {"s2", "keytrun"}, {"s3", "sms"}}};

/// Five prints from a glove, and every cup in the station.
static const StepClip monitor{.clip = "mc16", .counts = puzzle16, .steps = {{"a1", Wait{}}, {"a2"}},
                              .cues = {{"s1", "monitor"}, {"s2", "msz"}, {"s3", "msz"}}};

static const StepClip lampStand{.clip = "mc17", .counts = puzzle17, .steps = {
    {"a1", Drop{.item = Magnifier, .otherwise = says("tooSmall"), .sound = "fix"}},
    {.label = "a2",
     .deed = Solve{.puzzle = puzzleOf<Dials>({.start = {1}, .goal = {5}, .sound = "click", .catches = true})},
     .arrival = says("blurred", puzzle17 < 2),
     .help = Help{"lens", 8086}},
    {"a3"},
}};

// ---------------------------------------------------------------- in the kitchen

static const StepClip servingTray{.steps = {{"", Take{{
    {"paper1", Fingerprints, puzzle18a},
    {"paper2", ArmReport, puzzle18b},
    {.clip = "paper3", .item = SpannerPhoto, .taken = puzzle18c, .points = 2},
}}}}};

static const StepClip bakingShelf{.counts = puzzle19, .steps = {{"", take("spec", SyringeBox)}}};

static const StepClip larder{.clip = "mc20", .steps = {
    {"a1", tap(), {}, puzzle20a},
    {"a2", tap(), {}, puzzle20b},
    {"a3"},
}, .cues = {{"s1", "sound14"}, {"s2", "sound14"}}};

/// Forty-two lamps, dark at first; these make an eye.
static std::vector<Dials::Right> eye() {
    std::vector<Dials::Right> lamps(42, 1);
    for (const size_t lit : {4, 10, 12, 16, 17, 18, 20, 23, 24, 25, 27, 31, 33, 39}) lamps[lit - 1] = 2;
    return lamps;
}

static const StepClip showTrunk{.clip = "mc21", .counts = puzzle21, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({.start = std::vector<int>(42, 1), .goal = eye(), .sound = "click", .catches = true}),
         .board = "puzz.zm2",
         .ready = puzzle20b >= 1,
         .otherwise = says("whichLamps"),
         .bar = Solve::Bar{.skip = 5, .explains = "lamps", .clip = "solvehint"},
     },
     .help = Help{"lampsSolved", 8089, slide2}},
    {"a3", Take{{{"box", LieDetector}, {"wire", Wire, puzzle21a}}}},
}, .cues = {{"s1", "metalboxopen"}}};

static const StepClip showBill{.counts = puzzle22, .steps = {{"", Wait{}}}};

static const StepClip showCabinet{.clip = "mc23", .counts = puzzle23, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Ball, .otherwise = says("hollow"), .sound = "fix"}},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<HourMaze>({
             .cells = 33,
             .ways = {
                 {{1, 3}, 2}, {{2, 2}, 4}, {{4, 4}, 6}, {{6, 2}, 8}, {{8, 7}, 11}, {{11, 10}, 20}, {{20, 3}, 22}, {{22, 2}, 24},
                 {{24, 3}, 29}, {{29, 2}, 31}, {{31, 5}, 33},
             },
             .sound = "cs",
         }),
         .board = "puzz58",
         .bar = Solve::Bar{.skip = 11, .explains = "hours", .clip = "solvehint"},
     },
     .own = puzzle51,
     .help = Help{"hoursSolved", 80335, slide6}},
    {"a4", take("box", SafeBox), {}, puzzle23a},
}, .cues = {{"s1", "metalboxopen"}}};

static const StepClip oven{.clip = "mc24", .counts = puzzle24, .steps = {
    {"a1", tap()},
    {"a2", take("ball", Ball)},
}, .cues = {{"s1", "metalboxopen"}}};

/// He has an answer to everything.
static const StepClip otto{.clip = "mc25", .steps = {
    {"a1", Drop{.item = WiredDetector, .otherwise = says("wrist"), .sound = "fix"}, says("talk", puzzle25a < 1), puzzle25a},
    {"a2", Collect{{
        {{.item = Fingerprints, .otherwise = says("papers"), .sound = "sound6"}, puzzle25b, "p1"},
        {{.item = SpannerPhoto, .otherwise = says("papers"), .sound = "sound6"}, puzzle25c, "p2"},
        {{.item = ArmReport, .otherwise = says("papers"), .sound = "sound6"}, puzzle25d, "p3"},
    }}},
    {"a3", Drop{.item = FullSyringe, .otherwise = says("tea"), .ready = panel12 >= 1 && panel13 >= 1 && panel14 >= 1}, {}, puzzle25h},
    {"a4", Wait{panel9 >= 1}, {}, puzzle61a},
    {"a5", Stay{}},
}, .cues = {{"s3", "torch"}}};

// ---------------------------------------------------------------- things from the office

static const StepClip penStand{.clip = "mc", .counts = ipuzzle1, .steps = {
    {"a1", tap()},
    {"a2", take("pen", Marker)},
}, .cues = {{"s1", "object"}}};

/// Opened again after the talk about it, it says what it is for.
static const StepClip callList{.counts = ipuzzle2, .steps = {{"", Wait{}, says("lastMast", panel2 >= 1)}}};

static const StepClip map{.clip = "mc", .counts = ipuzzle3, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Ruler, .otherwise = says("ruler")}},
    {"a3", Drop{.item = Marker, .otherwise = says("marker")}, {}, ipuzzle3a},
    {"a4",
     Enter{
         .scene = "zoom51",
         .on = "zoom51",
         .ready = ipuzzle5e >= 1 && ipuzzle13 >= 1 && allOpen,
         .otherwise = {says("lastMast", ipuzzle2 >= 1 && ipuzzle5e < 1), says("begins", ipuzzle5e < 1), says("legs")},
     },
     {}, Mark(puzzle50, 2)},
    {"a5"},
}, .cues = {
    {"s1", "papers"}, {"s2", "fix"}, {"s3", "fix"}, {"s4", "fix"}, {"s5", "fix"}, {"s6", "sound14"}, {"s7", "flash"}, {"s8", "pc"},
}};

/// Where the telephone says that it was.
static const StepClip placeOnMap = following("mc.location", ipuzzle5e, ipuzzle3 >= 1);

static const StepClip paperBundle{.clip = "mc", .counts = ipuzzle4, .steps = {
    {"a1", tap()},
    {"a2", take("paper", WhitePaper)},
}, .cues = {{"s1", "sound5"}}};

/// Six masts heard it, one after the other; the list of calls tells which was the last.
static const StepClip telephone{.clip = "mc", .steps = {
    {"a1", tap(), {}, ipuzzle5a},
    {"a2", tap(), {}, ipuzzle5b},
    {"a3", Enter{"zoom5"}, {}, Mark(ipuzzle5c, 2)},
    {"a4", tap(), {}, ipuzzle5d},
    {"a5",
     Solve{
         .puzzle = puzzleOf<KeysInOrder>({.keys = 6, .order = {1}, .sound = "click", .key = "t", .wrong = "earlierMast"}),
         .ready = ipuzzle2 >= 1,
         .otherwise = says("listFirst"),
     },
     says("whichMast", ipuzzle2 < 1), ipuzzle5e},
    {"a6"},
}, .cues = {{"s1", "phone"}, {"s2", "phonet"}, {"s3", "sound14"}}};

static const StepClip greenPaper{.counts = ipuzzle13, .steps = {{"", Wait{}}}};
static const StepClip sketch = answering("sketch", says("sketch", puzzle5b < 1));   // who wants to print on it

// ---------------------------------------------------------------- things from the workshop

static const StepClip woodenBox{.clip = "mc", .counts = ipuzzle6, .steps = {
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
         .ready = puzzle17 >= 2,
         .otherwise = says("whichPlaces"),
         .bar = Solve::Bar{.skip = 9, .explains = "blocks", .clip = "solvehint"},
     },
     .arrival = says("whichPlaces", puzzle17 < 2),
     .help = Help{"blocksSolved", 80845, slide4}},
    {"a3", take("key3", KeyBit)},
}, .cues = {{"s1", "metalboxopen"}}};

static const StepClip poster{.clip = "mc", .counts = ipuzzle7, .steps = {{"a1", tap()}, {"a2"}}, .cues = {{"s1", "sound11"}}};

static const StepClip keyBow{.clip = "mc", .counts = ipuzzle8, .steps = {
    {"a1", Drop{.item = KeyBit, .otherwise = says("halfKey")}},
    {"a2", take("key1", Key)},
}, .cues = {{"s1", "fix"}, {"s2", "lever"}}};

// ---------------------------------------------------------------- things from the kitchen

static const StepClip syringeBox{.clip = "mc", .counts = ipuzzle9, .steps = {
    {"a1", tap()},
    {"a2", take("inject", Syringe)},
}, .cues = {{"s1", "plastic"}}};

static const StepClip safeBox{.clip = "mc", .steps = {
    {"a1", tap(), {}, ipuzzle10a},
    {"a2", tap(), {}, ipuzzle10b},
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
         .ready = puzzle22 >= 1,
         .otherwise = says("bill"),
         .bar = Solve::Bar{.skip = 10, .explains = "safe", .clip = "solvehint"},
     },
     .arrival = says("bill", puzzle22 < 1),
     .own = ipuzzle10c,
     .help = Help{"safeSolved", 80856, slide5}},
    {"a4", take("glass", TruthSerum), {}, ipuzzle10d},
}, .cues = {{"s1", "sms"}, {"s3", "metalboxopen"}}};

static const StepClip truthSerum{.clip = "mc", .counts = ipuzzle11, .steps = {
    {"a1", Drop{.item = Syringe, .otherwise = says("bottle")}},
    {"a2", take("usi", FullSyringe)},
}, .cues = {{"s1", "shake"}, {"s2", "shake"}, {"s3", "syringe"}, {"s4", "injection"}}};

static const StepClip lieDetector{.clip = "mc", .counts = ipuzzle12, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = Wire, .otherwise = says("socket")}},
    {"a3", take("tbox", WiredDetector)},
}, .cues = {{"s1", "metalboxopen"}, {"s2", "fix"}}};

std::vector<View> views() {
    return {
        {"a1", {locker, answering("spanner", says("spanner")), answering("whistle", says("whistle", puzzle1a >= 1))}}, {"a2", {evidenceBox}},
        {"a3", {
            pinBoard,
            answering("reel", says("reel")),
            answering("telephone", says("telephone")),
            answering("bottle", says("scent")),
            answering("capsule", says("capsule")),
            answering("photo", says("photo")),
            answering("glove", says("glove")),
            answering("lamp", says("lamp")),
            answering("cup", says("cup")),
            answering("spanner", says("spanner")),
        }},
        {"a4", {desk}}, {"a5", {printer}},
        {"a6", {ofPell, ofMina, ofIda, ofLudo, witnesses}}, {"a7", {letterTray}}, {"a8", {inkLocker}},
        {"a9", {toolTin}}, {"a10", {tableCupboard}}, {"a11", {rayGun}}, {"a12", {planChest, leftLatch, rightLatch}},
        {"a13", {leftLever, rightLever}}, {"a14", {steelCabinet}}, {"a15", {goldenDoor}},
        {.label = "a16", .pictures = {monitor}, .framed = false},
        {"a17", {lampStand}},
        {"a18", {servingTray}}, {"a19", {bakingShelf}}, {"a20", {larder}}, {"a21", {showTrunk}}, {"a22", {showBill}},
        {"a23", {showCabinet}}, {"a24", {oven}}, {"a25", {otto}},
        {"iner1", {penStand}}, {"iner2", {callList}}, {"iner3", {map, placeOnMap}}, {"iner4", {paperBundle}}, {"iner5", {telephone}},
        {"iner6", {woodenBox}}, {"iner7", {poster}}, {"iner8", {keyBow, answering("mc.lever", says("readyToTake", ipuzzle8 == 1))}}, {"iner9", {syringeBox}}, {"iner10", {safeBox}},
        {"iner11", {truthSerum}}, {"iner12", {lieDetector}}, {"iner13", {greenPaper, sketch}},
    };
}

}   // namespace level6
