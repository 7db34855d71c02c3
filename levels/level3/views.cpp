#include "engine/puzzles/dials.h"
#include "engine/puzzles/slidingpieces.h"
#include "levels/level3/belt.h"
#include "levels/level3/facts.h"

namespace level3 {

// ---------------------------------------------------------------- on the ground floor

static const StepClip paperSpike{.clip = "mc1", .counts = numberSlipTaken, .steps = {{"", take("pad", NumberSlip)}}};

/// The slip's number can be read in two places: on the spike, and later in the bag.
static const StepClip slip{.counts = numberSlipRead, .steps = {{"", Wait{}}}};

static const StepClip headset{.clip = "mc2", .counts = paintedCardTaken, .steps = {
    {"", take("card", PaintedCard), says("varnish", !paintedCardTaken)},
}};

static const StepClip cupboard{.clip = "mc3", .steps = {
    {"a1", tap("sound1"), {}, cupboardOpen},
    {"a2", tap(), {}, teaCosyLifted},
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
         .ready = numberSlipRead,
         .otherwise = says("numberWanted"),
         .meterSteps = 0,
     },
     .own = strongboxUnlocked,
     .help = Help{"slip", 803, slipHelpBought}},
    {"a4", tap(), {}, strongboxOpen},
    {"a5", take("wire", ConnectingWire, 2), {}, connectingWireTaken},
}, .cues = {{"s1", "sound3"}}};

static const StepClip tray{.counts = nailPolishRemoverTaken, .steps = {{"", take("ink", NailPolishRemover, 2)}}};
static const StepClip glassDome{.counts = ringBoxTaken, .steps = {{"", take("box", RingBox, 2)}}};
static const StepClip washBasin{.clip = "mc6", .counts = spongeClothTaken, .steps = {{"", take("cot", SpongeCloth, 2)}}};

/// The camera's last picture is the brass spider, cut into nine tiles that must be put in order.
static const StepClip doorCamera{.clip = "mc7", .counts = doorCameraSteps, .steps = {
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
     .help = Help{"tilesSolved", 803, tilesHelpBought}},
    {"a4", take("card1", MemoryCard, 2)},
}, .cues = {{"s1", "sound4"}, {"s2", "sound5"}, {"s3", "sound5"}}};

static const StepClip cardReader{.clip = "mc8", .steps = {
    {"a1", Drop{.item = PaintedCard, .otherwise = says("cardSlot"), .comesBack = true}, {}, paintedCardRefused},
    {"a2", Drop{.item = CleanCard, .otherwise = says("readableCard")}, {}, officeDoorOpen},
    {"a3"},
}, .cues = {{"s1", "", "unreadable"}, {"s2", "sound8"}, {"s3", "sound8"}, {"s4", "sound9"}}};

/// Done as soon as the player has opened the close-up of the spider.
static const StepClip brassSpider{.counts = brassSpiderSeen, .steps = {{"", Wait{}}}};

/// Darkens the close-ups of the ground floor until the light is on.
static const StepClip dark = following("dark", lightOn);

// ---------------------------------------------------------------- in Ida's office

static const StepClip directory{.clip = "mc9", .counts = directorySteps, .steps = {
    {"a1", tap()},
    {"a2", Drop{.item = PunchedCard, .otherwise = says("pageOfSigns")}},
    {"a3"},
}, .cues = {{"s1", "sound10"}, {"s2", "sound4"}}};

static const StepClip pendulum{.clip = "mc10", .counts = pendulumSteps, .steps = {
    {"a1", tap()},
    {"a2", Leave{}},
}, .cues = {{"s1", "sound2"}}};

static const StepClip porcelain{.counts = smallClockTaken, .steps = {{"", take("clock", SmallClock, 2)}}};

static const StepClip printer{.clip = "mc12", .counts = printerSteps, .steps = {
    {"a1", Drop{.item = MemoryCard, .otherwise = says("noMemory")}},
    {"a2", take("photo", PhotoCopy), says("visitor", !photoCopyTaken)},
}, .cues = {{"s1", "sound12"}, {"s2", "sound12"}, {"s3", "sound13"}}};

static const StepClip knitting{.counts = keyTaken, .steps = {{"", take("key", Key)}}};

/// The cabinet under the small clock and beside the bedroom door.
static const StepClip cabinetBelow = following("cabinet", Mark(cabinetSteps, 1));
static const StepClip cabinetBeside = following("mc16.cabinet", Mark(cabinetSteps, 1));

/// The foot of the bedroom door, behind the knitting.
static const StepClip doorBehind = following("door", bedroomOpen);

static const StepClip cabinet{.clip = "mc14", .counts = cabinetSteps, .steps = {
    {"a1", Drop{.item = Key, .otherwise = rattles("locks")}},
    {"a2", take("box", GreetingBox, 2)},
}, .cues = {{"s1", "sound14"}, {"s2", "sound15"}}};

static const StepClip fileDrawer{.clip = "mc15", .counts = fileDrawerSteps, .steps = {
    {"a1", tap()},
    {"a2", take("paper", PunchedCard)},
}, .cues = {{"s1", "sound16"}}};

/// The door needs a key, the photo of the last visitor, and the six pairs of `zoom51`.
static const StepClip bedroomDoor{.clip = "mc16", .steps = {
    {"a1", Drop{.item = SecretKey, .otherwise = Answer{.message = "lockFirst", .rattle = "locks"}}, {}, bedroomUnlocked},
    {"a2", Drop{.item = PhotoCopy, .otherwise = says("holder")}, says("holder", !photoInHolder), photoInHolder},
    {"a3", Enter{"zoom51", "zoom51"}, {}, Mark(bedroomOpen, 2)},
    {"a4"},
}, .cues = {{"s1", "sound14"}, {"s2", "sound18"}, {"s3", "sound4"}}};

// ---------------------------------------------------------------- items from the bag

static const StepClip ringBox{.clip = "mc", .steps = {
    {"a1", tap("sound19"), {}, claspOpen},
    {"a2", tap(), {}, ringBoxOpen},
    {"a3", Take{{{"card2", SpiderCard, spiderCardTaken}, {"ring", Ring, ringTaken, 2}}}, says("spider", !spiderCardTaken)},
}, .cues = {{"s1", "sound15"}}};

static const StepClip paintedCard{.clip = "mc", .steps = {
    {"a1", Drop{.item = NailPolishRemover, .otherwise = says("coats"), .sound = "sound4"}, {}, varnishSoft},
    {"a2", Drop{.item = SpongeCloth, .otherwise = says("softened"), .sound = "sound4"}, {}, varnishWipedOff},
    {"a3", take("card1", CleanCard, 2), {}, cleanCardTaken},
}, .cues = {
    {"s1", "sound20"}, {"s2", "sound21"}, {"s3", "sound21"}, {"s4", "sound21"}, {"s5", "sound21"}, {"s6", "sound21"},
    {"s7", "sound20"}, {"s8", "sound22"}, {"s9", "sound22"},
}};

/// The small clock opens when it shows nine o'clock, the hour at which the great clock stops.
static const StepClip smallClock{.clip = "mc", .counts = smallClockSteps, .steps = {
    {.label = "a1",
     .deed = Solve{
         .puzzle = puzzleOf<Dials>({.start = {1, 2}, .goal = {9, 12}, .button = "a", .sound = "sound6", .catches = true}),
         .ready = hourKnown,
         .otherwise = says("goesByTheOther", !pendulumFree),
     },
     .help = Help{"nine", 808, nineHelpBought}},
    {"a2", take("key1", SecretKey)},
}, .cues = {{"s1", "sound23"}}};

static const StepClip greetingBox{.clip = "mc", .counts = greetingBoxSteps, .steps = {
    {"a1", tap()},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<Belt>(greetingBelt),
         .board = "puz41",
         .ready = signsKnown,
         .otherwise = says("signsWanted"),
         .bar = Solve::Bar{.skip = 5, .explains = "belt", .clip = "mc.solvehint"},
     },
     .help = Help{"beltSolved", 808, beltHelpBought}},
    {"a3", take("card", GreetingCard)},
}, .cues = {{"s1", "sound15"}}};

/// The lid over the greeting box's buttons, while the ribbon is still on. It opens once the directory shows what to press.
static const StepClip lid = following("mc.lid", Mark(directorySteps, 2), !ribbonOff);

static const StepClip greetingCard{.clip = "mc", .counts = greetingCardRead, .steps = {{"", Wait{}, says("question")}, {"", Stay{}}}};

std::vector<View> views() {
    return {
        {"a1", {paperSpike, slip, dark}}, {"a2", {headset, dark}}, {"a3", {cupboard, dark}}, {"a4", {tray, dark}},
        {"a5", {glassDome, dark}}, {"a6", {washBasin, answering("tap", says("tap")), dark}},
        {"a7", {doorCamera, dark}, {closeUp(1), lookAt(NumberSlip)}},
        {"a8", {cardReader, dark}, since(paintedCardRefused, {closeUp(4), closeUp(6)})},
        {"a17", {brassSpider}},
        {"a9", {directory}, {{closeUp(13), signsKnown}, {closeUp(14), signsKnown}, {lookAt(GreetingBox), signsKnown && !greetingBoxOpen}}},
        {"a10", {pendulum}}, {"a11", {porcelain, cabinetBelow}},
        {"a12", {printer}, {{wayTo("main1"), !memoryCardTaken}}},
        {"a13", {knitting, doorBehind}}, {"a14", {cabinet}}, {"a15", {fileDrawer}},
        {
            "a16",
            {
                bedroomDoor,
                cabinetBeside,
                answering("plug", says("plug"), !bedroomOpen),
                answering("mc16.bedroom", letHerSleep, heardAboutSleepingIda),
            },
            {closeUp(10), {wayTo("main1"), bedroomUnlocked && !memoryCardTaken}},
        },
        {"iner1", {slip}, {{closeUp(3), !strongboxUnlocked}}},
        {"iner2", {ringBox}}, {"iner3", {paintedCard}}, {"iner4", {smallClock}},
        {"iner5", {greetingBox, lid}, {{closeUp(15), ribbonOff}}},
        {"iner6", {greetingCard}},
    };
}

}   // namespace level3
