#include "engine/puzzles/slidingpieces.h"
#include "engine/puzzles/typedcode.h"
#include "levels/level8/cardstrip.h"
#include "levels/level8/facts.h"
#include "levels/level8/lampdial.h"

namespace level8 {

/// A keypad with ten digits, a key that deletes the last digit, and one that tries the code.
static MakePuzzle keypad(const std::vector<int>& code) {
    return puzzleOf<TypedCode>({
        .writes = characters("1234567890"),
        .code = code,
        .places = code.size(),
        .key = "q",
        .window = "Txt",
        .check = "enter",
        .undo = "clr",
        .sound = "digital",
    });
}

/// One picture in pieces, which lie in a row in the wrong order. Only neighbours can change places.
static MakePuzzle row(const std::vector<int>& start, const Name& chosen, const Name& slides) {
    std::vector<int> goal(start.size());
    std::vector<std::pair<int, int>> neighbours;
    for (size_t i = 0; i < goal.size(); ++i) {
        goal[i] = int(i) + 1;
        if (i) neighbours.push_back({int(i), int(i) + 1});
    }
    return puzzleOf<SlidingPieces>({
        .start = start,
        .goal = goal,
        .joined = neighbours,
        .chosen = chosen,
        .slides = slides,
        .rightGlow = 0x00ff00,
    });
}

// ---------------------------------------------------------------- in the cellar

static const StepClip doorsBox{.clip = "mc1.mc1a", .counts = doorsBoxSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", tap("plasticfall"), says("wetTape", !doorsLeverPulled)},
    {"a3", Leave{}},
}, .cues = {{"s1", "metalcupboard"}}};

/// The sum on the door gives the code of the valve's lock. At first half of the sum is missing.
static const StepClip sumOnTheDoor{.clip = "mc2.mc2a", .counts = equationPaperOnDoor, .steps = {
    {"a1", Drop{.item = EquationPaper, .otherwise = says("halfSum")}},
    {"a2"},
}, .cues = {{"s2", "paperattach"}}};

static const StepClip toolLocker{.clip = "mc3.mc3a", .counts = toolLockerSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc3", Hammer)},
}, .cues = {{"s3", "metal"}, {"s4", "water"}}};

static const StepClip goggles = answering("mc3.mc3a.goggles", says("goggles"), toolLockerOpen);

static const StepClip lampCrate{.clip = "mc4.mc4a", .counts = lampCrateSteps, .steps = {
    {"a1", Drop{.item = Hammer, .otherwise = says("nailed")}},
    {"a2", take("oc4", EquationPaper)},
}, .cues = {{"s5", "hammer"}}};

static const StepClip valveLock{.clip = "mc5.mc5a", .counts = valveLockSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = keypad(characters("0692")),
         .board = "puz1",
         .ready = equationPaperOnDoor,
         .otherwise = says("fourDigits"),
         .guessed = true,
         .bar = Solve::Bar{.skip = 7, .explains = "fourDigits", .clip = "solvehint"},
     },
     .help = Help{"fourDigitsSolved", 802, fourDigitsHelpBought}},
    {"a3"},
}, .cues = {{"s1", "barrise"}}};

static const StepClip freedWheel = answering("mc5.mc5a.wheel", says("freed"), valveFreed);

/// A quarter turn of the valve's wheel. The wheel turns back if the player leaves before the fourth turn.
static Step quarter(const Name& label) {
    return {
        .label = label,
        .deed = Tap{.sound = "valve", .on = "cap", .ready = valveFreed, .otherwise = says("barred")},
        .help = Help{"valve", 803, valveHelpBought},
    };
}
static const StepClip valve{.clip = "mc6.mc6a", .counts = valveSteps, .steps = {
    quarter("a1"), quarter("a2"), quarter("a3"), quarter("a4"),
    {"a5", Open{"a7"}, {}, drainShown},
}, .cues = {{"r1", "plasticrotate"}, {"r2", "plasticrotate"}, {"r3", "plasticrotate"}, {"r4", "plasticrotate"}}, .startsOver = true};

static const StepClip drain{.clip = "mc7.mc7a", .counts = drainSteps, .steps = {
    {"a1", Wait{.until = valveOpen, .otherwise = says("pressure")}},
    {"a2", Enter{.scene = "zoom51", .on = "zoom51"}, says("pump", !pumpWired)},
    {"a3", Leave{}},
}, .cues = {
    {"s1", "barrise"}, {"s2", "barrise"}, {"s3", "barrise"}, {"s4", "barrise"}, {"s5", "barrise"},
    {"s6", "metalcupboard"},
    {"s7", "barrise"},
}};

static const StepClip overflow{.clip = "mc8", .counts = prisonerCardTaken, .steps = {{"", take("oc8", PrisonerCard)}}};

/// The prisoner's card counts as seen where it hangs, and also when it is looked at in the bag.
static const StepClip prisonerCard{.counts = prisonerCardSeen, .steps = {{"", Wait{}}}};
static const StepClip cardInHand = answering("mc", says("oldCard"));

// ---------------------------------------------------------------- in the cells

static const StepClip fourCards{.clip = "mc9.mc9aa", .counts = mothsCellFound, .steps = {
    {.label = "",
     .deed = Solve{
         .puzzle = puzzleOf<CardStrip>({
             .stops = {2780, 1920, 1060, 220},
             .right = 2,
             .slides = "slide",
             .chosen = "click",
             .wrong = "honest",
         }),
         .ready = prisonerCardSeen,
         .otherwise = says("mothsCard"),
     },
     .arrival = says("whichCard", prisonerCardSeen && !mothsCellFound),
     .help = Help{"cardSolved", 804}},
    {"", Leave{}},
}};

static const StepClip oldCoat{.clip = "mc10", .counts = buttonTaken, .steps = {{"", take("oc1", Button)}}};

static const StepClip visitorsBook{.clip = "mc11.mc11a", .counts = visitorsBookSteps, .steps = {
    {"a1", tap("paperturn")},
    {"a2", tap("paperturn")},
    {"a3", Wait{}, says("neverOut"), visitorsBookRead},
}, .startsOver = true, .startOverButton = "resetzz"};

static const StepClip grillLock{.clip = "mc12.mc12a", .counts = grillLockSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = keypad(characters("050518")),
         .board = "puz1",
         .ready = visitorsBookRead,
         .otherwise = says("sixDigits"),
         .guessed = true,
         .bar = Solve::Bar{.skip = 5, .explains = "sixDigits", .clip = "solvehint"},
     },
     .help = Help{"sixDigitsSolved", 805, sixDigitsHelpBought}},
    {"a3", Leave{}},
}};

static const StepClip drum{.clip = "mc13.mc13a", .counts = drumSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc13", Key)},
}, .cues = {{"s7", "drumslide"}}};

static const StepClip cellDoor{.clip = "mc14.mc14a", .counts = cellDoorSteps, .steps = {
    {"a1", Drop{.item = Key, .otherwise = {says("keyLost", !drumMoved), says("keyWanted")}}},
    {"a2", Open{"a25"}, {}, cupsShown},
    {"a2", Wait{.until = peaFound, .otherwise = says("cupsFirst")}},
    {"a3", take("oc14", CluePaper)},
}, .cues = {{"s8", "keyinsert"}}};

static const StepClip cups{.clip = "mc25.mc25a", .counts = cupsSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Enter{.scene = "zoom52", .on = "zoom52"}},
    {"a3", Open{"a14"}, {}, cellShownAgain},
}};

static const StepClip blueCabinet{.clip = "mc15.mc15a", .counts = blueCabinetSteps, .steps = {
    {"a1", Drop{.item = Button, .otherwise = says("noButton")}},
    {"a2", take("oc15", TorchLight)},
}, .cues = {{"s9", "metalblueattach"}, {"s10", "metalcupboard"}}};

// ---------------------------------------------------------------- in the guards' room

static const StepClip breadBoard{.clip = "mc16.mc16a", .counts = knifeTaken, .steps = {{"", take("oc16", Knife)}}};

static const StepClip vessel{.clip = "mc17.mc17a", .counts = vesselSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", tap("vessel")},
    {"a3", take("oc17", AluminiumBox)},
}, .cues = {{"h1", "vessel"}, {"h2", "vessel"}, {"w1", "waterdrop"}, {"w2", "waterdrop"}}};

static const StepClip loaf{.clip = "mc18.mc18a", .counts = loafSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc18", Coin)},
}, .cues = {{"s11", "coin"}, {"f1", "bread"}}};

static const StepClip jam = answering("jam", says("jam"));

static const StepClip lunchTin{.clip = "mc19.mc19a", .counts = lunchTinSteps, .steps = {
    {"a1", Drop{.item = Knife, .otherwise = says("taped")}},
    {"a2", tap()},
    {"a3", take("oc2", TowerPiece), {}, towerPieceTaken},
}, .cues = {{"s12", "knife"}, {"u1", "knife"}, {"u2", "knife"}, {"u3", "knife"}, {"u4", "knife"}, {"s13", "plasticfall"}}};

static const StepClip tapedKnife = answering("mc19.mc19a.knife", says("tapedKnife", lunchTinOpen));

static const StepClip coatRack{.clip = "mc20.mc20a", .counts = batonTaken, .steps = {
    {"", Take{{{"oc1", Baton}, {"oc2", NightStick, nightStickTaken}}}},
}};

static const StepClip fan{.clip = "mc21.mc21a", .counts = fanSteps, .steps = {
    {"a1", Drop{.item = Coin, .otherwise = says("screws"), .sound = "metalfan", .comesBack = true}, says("fanRuns", !fanPanelUnscrewed)},
    {"a2", Drop{.item = Baton, .otherwise = says("blades"), .sound = "metalfan"}, says("fanRuns", fanPanelUnscrewed && !fanStopped)},
    {"a3", take("oc21", BowPiece)},
}, .cues = {
    {"k1", "screw"}, {"k2", "screw"}, {"k3", "screw"}, {"k4", "screw"}, {"k5", "metalpaneldrop"},
    {"c1", "coinspin"}, {"c2", "coinspin"}, {"c3", "coinspin"}, {"c4", "coinspin"},
    {"c5", "coinspin"}, {"c6", "coinspin"}, {"c7", "coinspin"}, {"c8", "coinspin"},
    {"f1", "metalfan"}, {"f2", "metalfan"}, {"f3", "metalfan"}, {"f4", "metalfan"},
}, .loops = {{.clip = "fan", .sound = "metalfan", .lasts = !fanStopped}}};

static const StepClip locker{.clip = "mc22.mc22a", .counts = lockerSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<LampDial>({.lamps = {4, 2, 3}, .sound = "fix"}),
         .board = "graph",
         .ready = lockerSignsSeen,
         .otherwise = {says("coinUnread", vesselTipped && fanStopped), says("threeLamps")},
         .bar = Solve::Bar{.skip = 8, .explains = "signs", .clip = "solvehint"},
     },
     .help = Help{"signsSolved", 806, signsHelpBought}},
    {"a3", Take{{{"oc2", MetalPiece, metalPieceTaken}, {"oc3", GumPacket, gumPacketTaken}}}},
}, .cues = {{"s15", "metalcupboard"}}};

/// A piece of the night book's cover. The pieces can be laid in any order.
static Collect::Entry piece(Item item, Variable laid, const Name& patch) {
    return {{.item = item, .otherwise = says("cover"), .sound = "paperattach", .anyCorner = true, .meterSteps = 0}, laid, patch};
}
static const StepClip nightBook{.clip = "mc23.mc23a", .counts = nightBookSteps, .steps = {
    {"a1", Collect{{
        piece(TowerPiece, towerPieceOnNightBook, "q1"),
        piece(BowPiece, bowPieceOnNightBook, "q2"),
        piece(SternPiece, sternPieceOnNightBook, "q3"),
        piece(LampPiece, lampPieceOnNightBook, "q4"),
    }}},
    {"a1", Wait{towerPieceOnNightBook && bowPieceOnNightBook && sternPieceOnNightBook && lampPieceOnNightBook}},
    {.label = "a2",
     .deed = Solve{
         .puzzle = row({4, 1, 2, 3}, "fix", "paperturn"),
         .board = "swap3",
         .bar = Solve::Bar{.skip = 6, .explains = "row", .clip = "solvehint"},
     },
     .arrival = says("neighbours", !nightBookCoverInOrder),
     .help = Help{"rowSolved", 807, rowHelpBought}},
    {"a3", tap("paperturn")},
    {"a4", tap("paperturn")},
    {"a5", tap("paperturn")},
    {"a6", tap("paperturn")},
    {"a7", tap("paperturn")},
    {"a8", tap("paperturn")},
    {"a9", Rest{}, says("proof")},
}};

static const StepClip floorHole{.clip = "mc24.mc24a", .counts = floorHoleSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Drop{.item = NightStick, .otherwise = says("deep")}},
    {"a3", Drop{.item = ChewedGum, .otherwise = says("longEnough")}},
    {"a4", take("oc24", SternPiece)},
}, .cues = {{"g1", "gumattach"}, {"g2", "gumattach"}}};

// ---------------------------------------------------------------- items looked at closely

static const StepClip coin{.counts = coinSeen, .steps = {{"", Wait{}}}};

static const StepClip aluminiumBox{.clip = "mc", .counts = aluminiumBoxSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Drop{.item = MetalPiece, .otherwise = says("slots"), .sound = "fix"}},
    {.label = "a3",
     .deed = Solve{.puzzle = row({5, 1, 4, 2, 3}, "click", "buttonswap"), .board = "swap4"},
     .arrival = says("neighbours", !rowersInOrder),
     .help = Help{"rowersSolved", 801}},
    {"a4", take("oc1", LampPiece)},
}, .cues = {{"i1", "metalattach"}, {"i2", "metalboxopen"}}};

static const StepClip gumPacket{.clip = "mc", .counts = gumPacketSteps, .steps = {
    {"a1", tap("cover")},
    {"a2", take("oc1", ChewedGum)},
}};

/// The clue on the paper is visible only by torchlight.
static const StepClip cluePaper{.clip = "mc", .counts = torchShoneOnCluePaper, .steps = {
    {"a1", Drop{.item = TorchLight, .otherwise = says("dark"), .sound = "fix"}},
    {"a2"},
}, .cues = {{"i3", "torchlight"}}};

std::vector<View> views() {
    return {
        {"a1", {doorsBox, following("alarm", Mark(drainSteps, 2)), following("keypad", valveLockSteps)}},
        {"a2", {sumOnTheDoor}}, {"a3", {toolLocker, goggles}},
        {"a4", {lampCrate}}, {"a5", {valveLock, freedWheel}},
        {"a6", {valve}}, {"a7", {drain}},
        {"a8", {overflow, prisonerCard, following("mc8.flood", Mark(drainSteps, 2)), following("mc8.flood.locker", toolLockerSteps)}},
        {"a9", {fourCards}}, {"a10", {oldCoat}}, {"a11", {visitorsBook}}, {"a12", {grillLock}}, {"a13", {drum}}, {"a14", {cellDoor}},
        {"a25", {cups}}, {"a15", {blueCabinet}},
        {"a16", {breadBoard}}, {"a17", {vessel}}, {"a18", {loaf, jam}}, {"a19", {lunchTin, tapedKnife}},
        {"a20", {coatRack}}, {"a21", {fan, following("mc21.mc21a.locker", Mark(lockerSteps, 2))}},
        {"a22", {locker}}, {"a23", {nightBook}}, {"a24", {floorHole}},
        {"iner1", {coin}}, {"iner2", {aluminiumBox}}, {"iner3", {gumPacket}}, {"iner4", {cluePaper}},
        {"iner5", {prisonerCard, cardInHand}},
    };
}

}   // namespace level8
