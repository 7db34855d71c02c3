#include "engine/puzzles/dials.h"
#include "engine/puzzles/slidingpieces.h"
#include "levels/level3/belt.h"
#include "levels/level3/facts.h"

namespace level3 {

// ---------------------------------------------------------------- on the ground floor

static const StepClip paperSpike{.clip = "mc1", .counts = puzzle1, .steps = {{"", take("pad", ScenePaper)}}};

/// The number can be read where the slip hangs, and again when it lies in the bag.
static const StepClip slip{.counts = ipuzzle1, .steps = {{"", Wait{}}}};

static const StepClip headset{.clip = "mc2", .counts = puzzle2, .steps = {{"", take("card", PaintedCard), says("varnish", puzzle2 < 1)}}};

static const StepClip cupboard{.clip = "mc3", .steps = {
    {"a1", tap("sound1"), {}, puzzle3a},
    {"a2", tap(), {}, puzzle3b},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({
             .start = {1, 1, 1, 1},
             .goal = {7, 3, 2, 6},
             .button = "a",
             .handle = "lock1",
             .sound = "sound2",
             .handleSound = "lock",
         }),
         .ready = ipuzzle1 >= 1,
         .otherwise = says("numberWanted"),
         .points = 0,
     },
     .own = puzzle3c,
     .help = Help{"slip", 803, slide1}},
    {"a4", tap(), {}, puzzle3d},
    {"a5", take("wire", ConnectingWire, 2), {}, puzzle3e},
}, .cues = {{"s1", "sound3"}}};

static const StepClip tray{.counts = puzzle4, .steps = {{"", take("ink", NailPolishRemover, 2)}}};
static const StepClip glassDome{.counts = puzzle5, .steps = {{"", take("box", RingBox, 2)}}};
static const StepClip washBasin{.clip = "mc6", .counts = puzzle6, .steps = {{"", take("cot", SpongeCloth, 2)}}};

/// Its last picture is the spider on the wall, in nine tiles.
static const StepClip doorCamera{.clip = "mc7", .counts = puzzle7, .steps = {
    {"a1", Drop{.item = ConnectingWire, .otherwise = says("noWire")}},
    {"a2", tap()},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<SlidingPieces>({
             .start = {6, 1, 3,
                       5, 2, 4,
                       7, 8, 9},
             .goal = {8, 5, 4,
                      7, 2, 6,
                      9, 1, 3},
             .chosen = "sound6",
             .slides = "sound7",
         }),
         .board = "swap59",
         .bar = Solve::Bar{.skip = 5, .explains = "tiles", .clip = "mc7.solvehint"},
     },
     .help = Help{"tilesSolved", 803, slide2}},
    {"a4", take("card1", MemoryCard, 2)},
}, .cues = {{"s1", "sound4"}, {"s2", "sound5"}, {"s3", "sound5"}}};

static const StepClip cardReader{.clip = "mc8", .steps = {
    {"a1", Drop{.item = PaintedCard, .comesBack = true}, {}, puzzle8a},
    {"a2", Drop{.item = CleanCard, .otherwise = says("otherSlot")}, {}, puzzle8b},
    {"a3"},
}, .cues = {{"s1", "", "unreadable"}, {"s2", "sound8"}, {"s3", "sound8"}, {"s4", "sound9"}}};

/// To have seen where all threads lead.
static const StepClip brassSpider{.counts = puzzle17, .steps = {{"", Wait{}}}};

/// Lies over each close-up here until somebody finds the light.
static const StepClip dark = following("dark", puzzle18);

// ---------------------------------------------------------------- in Ida's office

static const StepClip directory{.clip = "mc9", .counts = puzzle9, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = CluePaper, .otherwise = says("pageOfSigns")}},
    {"a3"},
}, .cues = {{"s1", "sound10"}, {"s2", "sound4"}}};

static const StepClip pendulum{.clip = "mc10", .counts = puzzle10, .steps = {
    {"a1", tap()},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound2"}}};

static const StepClip porcelain{.counts = puzzle11, .steps = {{"", take("clock", AnalogClock, 2)}}};

static const StepClip printer{.clip = "mc12", .counts = puzzle12, .steps = {
    {"a1", Drop{.item = MemoryCard, .otherwise = says("noMemory")}},
    {"a2", take("photo", PhotoCopy), says("visitor", puzzle12 < 2)},
}, .cues = {{"s1", "sound12"}, {"s2", "sound12"}, {"s3", "sound13"}}};

static const StepClip knitting{.counts = puzzle13, .steps = {{"", take("key", Key)}}};

static const StepClip cabinet{.clip = "mc14", .counts = puzzle14, .steps = {
    {"a1", Drop{.item = Key, .otherwise = rattles("locks")}},
    {"a2", take("box", GreetingBox, 2)},
}, .cues = {{"s1", "sound14"}, {"s2", "sound15"}}};

static const StepClip fileDrawer{.clip = "mc15", .counts = puzzle15, .steps = {
    {"a1", tap()},
    {"a2", take("paper", CluePaper)},
}, .cues = {{"s1", "sound16"}}};

/// A key, the last visitor's photo, and six pairs: Ida lets nobody in who doesn't know the town.
static const StepClip bedroomDoor{.clip = "mc16", .steps = {
    {"a1", Drop{.item = SecretKey, .otherwise = Answer{.message = "lockFirst", .rattle = "locks"}}, {}, puzzle16a},
    {"a2", Drop{.item = PhotoCopy, .otherwise = says("holder")}, says("holder", puzzle16b < 1), puzzle16b},
    {"a3", Enter{"zoom51", "zoom51"}, {}, Mark(puzzle51, 2)},
    {"a4"},
}, .cues = {{"s1", "sound14"}, {"s2", "sound18"}, {"s3", "sound4"}}};

// ---------------------------------------------------------------- things from the bag

static const StepClip ringBox{.clip = "mc", .steps = {
    {"a1", tap("sound19"), {}, ipuzzle2a},
    {"a2", tap(), {}, ipuzzle2b},
    {"a3", Take{{{"card2", SpiderCard, ipuzzle2c}, {"ring", Ring, ipuzzle2d, 2}}}, says("spider", ipuzzle2c < 1)},
}, .cues = {{"s1", "sound15"}}};

static const StepClip paintedCard{.clip = "mc", .steps = {
    {"a1", Drop{.item = NailPolishRemover, .otherwise = says("coats"), .sound = "sound4"}, {}, ipuzzle3a},
    {"a2", Drop{.item = SpongeCloth, .otherwise = says("softened"), .sound = "sound4"}, {}, ipuzzle3b},
    {"a3", take("card1", CleanCard, 2), {}, ipuzzle3c},
}, .cues = {
    {"s1", "sound20"}, {"s2", "sound21"}, {"s3", "sound21"}, {"s4", "sound21"}, {"s5", "sound21"}, {"s6", "sound21"},
    {"s7", "sound20"}, {"s8", "sound22"}, {"s9", "sound22"},
}};

/// It opens at the hour at which the great clock stops.
static const StepClip smallClock{.clip = "mc", .counts = ipuzzle4, .steps = {
    {.label = "a1",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({.start = {1, 2}, .goal = {9, 12}, .button = "a", .sound = "sound6", .catches = true}),
         .ready = puzzle10 >= 2,
         .otherwise = says("goesByTheOther", puzzle10 < 1),
     },
     .help = Help{"nine", 808, slide3}},
    {"a2", take("key1", SecretKey)},
}, .cues = {{"s1", "sound23"}}};

static const StepClip greetingBox{.clip = "mc", .counts = ipuzzle5, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<Belt>(greetingBelt),
         .board = "puz41",
         .ready = puzzle9 >= 2,
         .otherwise = says("signsWanted"),
         .bar = Solve::Bar{.skip = 5, .explains = "belt", .clip = "mc.solvehint"},
     },
     .help = Help{"beltSolved", 808, slide4}},
    {"a3", take("card", GreetingCard)},
}, .cues = {{"s1", "sound15"}}};

/// The lid over its buttons, under the ribbon: shut until the directory tells what to press.
static const StepClip lid = following("mc.lid", Mark(puzzle9, 2), ipuzzle5 < 1);

static const StepClip greetingCard{.clip = "mc", .counts = ipuzzle6, .steps = {{"", Wait{}, says("question")}, {"", Stay{}}}};

std::vector<View> views() {
    return {
        {"a1", {paperSpike, slip, dark}}, {"a2", {headset, dark}}, {"a3", {cupboard, dark}}, {"a4", {tray, dark}}, {"a5", {glassDome, dark}},
        {"a6", {washBasin, answering("tap", says("tap")), dark}},
        {"a7", {doorCamera, dark}, {closeUp(1), lookAt(ScenePaper)}},
        {"a8", {cardReader, dark}, since(puzzle8a >= 1, {closeUp(4), closeUp(6)})},
        {"a17", {brassSpider}},
        {
            "a9",
            {directory},
            {{closeUp(13), puzzle9 >= 2}, {closeUp(14), puzzle9 >= 2}, {lookAt(GreetingBox), puzzle9 >= 2 && ipuzzle5 < 2}},
        },
        {"a10", {pendulum}}, {"a11", {porcelain}},
        {"a12", {printer}, {{wayTo("main1"), puzzle7 < 4}}},
        {"a13", {knitting}}, {"a14", {cabinet}}, {"a15", {fileDrawer}},
        {
            "a16",
            {bedroomDoor, answering("plug", says("plug"), puzzle51 < 1), answering("mc16.bedroom", letHerSleep, panel4 >= 1)},
            {closeUp(10), {wayTo("main1"), puzzle16a >= 1 && puzzle7 < 4}},
        },
        {"iner1", {slip}, {{closeUp(3), puzzle3c < 1}}},
        {"iner2", {ringBox}}, {"iner3", {paintedCard}}, {"iner4", {smallClock}},
        {"iner5", {greetingBox, lid}, {{closeUp(15), ipuzzle5 >= 1}}},
        {"iner6", {greetingCard}},
    };
}

}   // namespace level3
