#include "engine/puzzles/slidingpieces.h"
#include "engine/puzzles/typedcode.h"
#include "levels/level8/cardstrip.h"
#include "levels/level8/facts.h"
#include "levels/level8/lampdial.h"

namespace level8 {

/// Two doors have the same kind of keys: ten digits, one that takes back, one that tries.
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

/// Pictures in a row that want to be one. Only neighbours change places.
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

static const StepClip doorsBox{.clip = "mc1.mc1a", .counts = puzzle1, .steps = {
    {"a1", tap("fix")},
    {"a2", tap("plasticfall"), says("wetTape", puzzle1 < 2)},
    {"a3", Leave{}},
}, .cues = {{"s1", "metalcupboard"}}};

/// The guards wrote their number down as a sum, and tore that in two.
static const StepClip sumOnTheDoor{.clip = "mc2.mc2a", .counts = puzzle2, .steps = {
    {"a1", Drop{.item = EquationPaper, .otherwise = says("halfSum")}},
    {"a2"},
}, .cues = {{"s2", "paperattach"}}};

static const StepClip toolLocker{.clip = "mc3.mc3a", .counts = puzzle3, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc3", Hammer)},
}, .cues = {{"s3", "metal"}, {"s4", "water"}}};

static const StepClip goggles = answering("goggles", says("goggles"), puzzle3 >= 1);

static const StepClip lampCrate{.clip = "mc4.mc4a", .counts = puzzle4, .steps = {
    {"a1", Drop{.item = Hammer, .otherwise = says("nailed")}},
    {"a2", take("oc4", EquationPaper)},
}, .cues = {{"s5", "hammer"}}};

static const StepClip valveLock{.clip = "mc5.mc5a", .counts = puzzle5, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = keypad(characters("0692")),
         .board = "puz1",
         .ready = puzzle2 >= 1,
         .otherwise = says("fourDigits"),
         .guessed = true,
         .bar = Solve::Bar{.skip = 7, .explains = "fourDigits", .clip = "solvehint"},
     },
     .help = Help{"fourDigitsSolved", 802, slide1}},
    {"a3"},
}, .cues = {{"s1", "barrise"}}};

static const StepClip freedWheel = answering("mc5.mc5a.wheel", says("freed"), puzzle5 >= 2);

/// One quarter of the wheel. It wants all four in one go: left alone, it turns back.
static Step quarter(const Name& label) {
    return {
        .label = label,
        .deed = Tap{.sound = "valve", .on = "cap", .ready = puzzle5 >= 2, .otherwise = says("barred")},
        .help = Help{"valve", 803, slide5},
    };
}
static const StepClip valve{.clip = "mc6.mc6a", .counts = puzzle6, .steps = {
    quarter("a1"), quarter("a2"), quarter("a3"), quarter("a4"),
    {"a5", Open{"a7"}, {}, puzzle6a},
}, .cues = {{"r1", "plasticrotate"}, {"r2", "plasticrotate"}, {"r3", "plasticrotate"}, {"r4", "plasticrotate"}}, .anew = true};

static const StepClip drain{.clip = "mc7.mc7a", .counts = puzzle7, .steps = {
    {"a1", Wait{.until = puzzle6 >= 4, .otherwise = says("pressure")}},
    {"a2", Enter{.scene = "zoom51", .on = "zoom51"}, says("pump", puzzle51 < 1)},
    {"a3", Leave{}},
}, .cues = {
    {"s1", "barrise"}, {"s2", "barrise"}, {"s3", "barrise"}, {"s4", "barrise"}, {"s5", "barrise"},
    {"s6", "metalcupboard"},
    {"s7", "barrise"},
}};

static const StepClip overflow{.clip = "mc8", .counts = puzzle8, .steps = {{"", take("oc8", PrisonerCard)}}};

/// The face and the sign can be seen where the card hangs, and again when it lies in the bag.
static const StepClip prisonerCard{.counts = ipuzzle5, .steps = {{"", Wait{}}}};
static const StepClip cardInHand = answering("mc", says("oldCard"));

// ---------------------------------------------------------------- in the cells

static const StepClip fourCards{.clip = "mc9.mc9aa", .counts = puzzle9, .steps = {
    {.label = "",
     .deed = Solve{
         .puzzle = puzzleOf<CardStrip>({
             .stops = {2780, 1920, 1060, 220},
             .right = 2,
             .slides = "slide",
             .chosen = "click",
             .wrong = "honest",
         }),
         .ready = ipuzzle5 >= 1,
         .otherwise = says("mothsCard"),
     },
     .arrival = says("whichCard", ipuzzle5 >= 1 && puzzle9 < 1),
     .help = Help{"cardSolved", 804}},
    {"", Leave{}},
}};

static const StepClip oldCoat{.clip = "mc10", .counts = puzzle10, .steps = {{"", take("oc1", Button)}}};

static const StepClip visitorsBook{.clip = "mc11.mc11a", .counts = puzzle11a, .steps = {
    {"a1", tap("paperturn")},
    {"a2", tap("paperturn")},
    {"a3", Wait{}, says("neverOut"), puzzle11},
}, .anew = true, .anewBy = "resetzz"};

static const StepClip grillLock{.clip = "mc12.mc12a", .counts = puzzle12, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = keypad(characters("050518")),
         .board = "puz1",
         .ready = puzzle11 >= 1,
         .otherwise = says("sixDigits"),
         .guessed = true,
         .bar = Solve::Bar{.skip = 5, .explains = "sixDigits", .clip = "solvehint"},
     },
     .help = Help{"sixDigitsSolved", 805, slide2}},
    {"a3", Leave{}},
}};

static const StepClip drum{.clip = "mc13.mc13a", .counts = puzzle13, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc13", Key)},
}, .cues = {{"s7", "drumslide"}}};

static const StepClip cellDoor{.clip = "mc14.mc14a", .counts = puzzle14, .steps = {
    {"a1", Drop{.item = Key, .otherwise = says("keyLost")}},
    {"a2", Open{"a25"}, {}, puzzle14a},
    {"a2", Wait{.until = puzzle25 >= 2, .otherwise = says("cupsFirst")}},
    {"a3", take("oc14", CluePaper)},
}, .cues = {{"s8", "keyinsert"}}};

static const StepClip cups{.clip = "mc25.mc25a", .counts = puzzle25, .steps = {
    {"a1", tap("fix")},
    {"a2", Enter{.scene = "zoom52", .on = "zoom52"}},
    {"a3", Open{"a14"}, {}, puzzle25a},
}};

static const StepClip blueCabinet{.clip = "mc15.mc15a", .counts = puzzle15, .steps = {
    {"a1", Drop{.item = Button, .otherwise = says("noButton")}},
    {"a2", take("oc15", TorchLight)},
}, .cues = {{"s9", "metalblueattach"}, {"s10", "metalcupboard"}}};

// ---------------------------------------------------------------- in the guards' room

static const StepClip breadBoard{.clip = "mc16.mc16a", .counts = puzzle16, .steps = {{"", take("oc16", Knife)}}};

static const StepClip vessel{.clip = "mc17.mc17a", .counts = puzzle17, .steps = {
    {"a1", tap("fix")},
    {"a2", tap("vessel")},
    {"a3", take("oc17", AluminiumBox)},
}, .cues = {{"h1", "vessel"}, {"h2", "vessel"}, {"w1", "waterdrop"}, {"w2", "waterdrop"}}};

static const StepClip loaf{.clip = "mc18.mc18a", .counts = puzzle18, .steps = {
    {"a1", tap("fix")},
    {"a2", take("oc18", Coin)},
}, .cues = {{"s11", "coin"}, {"f1", "bread"}}};

static const StepClip jam = answering("jam", says("jam"));

static const StepClip lunchTin{.clip = "mc19.mc19a", .counts = puzzle19, .steps = {
    {"a1", Drop{.item = Knife, .otherwise = says("taped")}},
    {"a2", tap()},
    {"a3", take("oc2", TowerPiece), {}, puzzle19a},
}, .cues = {{"s12", "knife"}, {"u1", "knife"}, {"u2", "knife"}, {"u3", "knife"}, {"u4", "knife"}, {"s13", "plasticfall"}}};

static const StepClip tapedKnife = answering("mc19.mc19a.knife", says("tapedKnife", puzzle19 >= 2));

static const StepClip coatRack{.clip = "mc20.mc20a", .counts = puzzle20, .steps = {
    {"", Take{{{"oc1", Baton}, {"oc2", NightStick, puzzle20a}}}},
}};

static const StepClip fan{.clip = "mc21.mc21a", .counts = puzzle21, .steps = {
    {"a1", Drop{.item = Coin, .otherwise = says("screws"), .sound = "metalfan", .comesBack = true}, says("fanRuns", puzzle21 < 1)},
    {"a2", Drop{.item = Baton, .otherwise = says("blades"), .sound = "metalfan"}, says("fanRuns", puzzle21 == 1)},
    {"a3", take("oc21", BowPiece)},
}, .cues = {
    {"k1", "screw"}, {"k2", "screw"}, {"k3", "screw"}, {"k4", "screw"}, {"k5", "metalpaneldrop"},
    {"c1", "coinspin"}, {"c2", "coinspin"}, {"c3", "coinspin"}, {"c4", "coinspin"},
    {"c5", "coinspin"}, {"c6", "coinspin"}, {"c7", "coinspin"}, {"c8", "coinspin"},
    {"f1", "metalfan"}, {"f2", "metalfan"}, {"f3", "metalfan"}, {"f4", "metalfan"},
}, .loops = {{.clip = "fan", .sound = "metalfan", .lasts = puzzle21 < 2}}};

static const StepClip locker{.clip = "mc22.mc22a", .counts = puzzle22, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<LampDial>({.lamps = {4, 2, 3}, .sound = "fix"}),
         .board = "graph",
         .ready = ipuzzle2a >= 1,
         .otherwise = {says("coinUnread", puzzle17 >= 2 && puzzle21 >= 2), says("threeLamps")},
         .bar = Solve::Bar{.skip = 8, .explains = "signs", .clip = "solvehint"},
     },
     .help = Help{"signsSolved", 806, slide3}},
    {"a3", Take{{{"oc2", MetalPiece, puzzle22a}, {"oc3", GumPacket, puzzle22b}}}},
}, .cues = {{"s15", "metalcupboard"}}};

/// Pieces of its cover, in whatever order they were found.
static Collect::Thing piece(Item item, Variable laid, const Name& patch) {
    return {{.item = item, .otherwise = says("cover"), .sound = "paperattach", .anyCorner = true, .points = 0}, laid, patch};
}
static const StepClip nightBook{.clip = "mc23.mc23a", .counts = puzzle23, .steps = {
    {"a1", Collect{{
        piece(TowerPiece, puzzle23a, "q1"),
        piece(BowPiece, puzzle23b, "q2"),
        piece(SternPiece, puzzle23c, "q3"),
        piece(LampPiece, puzzle23d, "q4"),
    }}},
    {"a1", Wait{puzzle23a >= 1 && puzzle23b >= 1 && puzzle23c >= 1 && puzzle23d >= 1}},
    {.label = "a2",
     .deed = Solve{
         .puzzle = row({4, 1, 2, 3}, "fix", "paperturn"),
         .board = "swap3",
         .bar = Solve::Bar{.skip = 6, .explains = "row", .clip = "solvehint"},
     },
     .arrival = says("neighbours", puzzle23 < 2),
     .help = Help{"rowSolved", 807, slide4}},
    {"a3", tap("paperturn")},
    {"a4", tap("paperturn")},
    {"a5", tap("paperturn")},
    {"a6", tap("paperturn")},
    {"a7", tap("paperturn")},
    {"a8", tap("paperturn")},
    {"a9", Rest{}, says("proof")},
}};

static const StepClip floorHole{.clip = "mc24.mc24a", .counts = puzzle24, .steps = {
    {"a1", tap("fix")},
    {"a2", Drop{.item = NightStick, .otherwise = says("deep")}},
    {"a3", Drop{.item = ChewedGum, .otherwise = says("longEnough")}},
    {"a4", take("oc24", SternPiece)},
}, .cues = {{"g1", "gumattach"}, {"g2", "gumattach"}}};

// ---------------------------------------------------------------- things looked at closely

static const StepClip coin{.counts = ipuzzle1, .steps = {{"", Wait{}}}};

static const StepClip aluminiumBox{.clip = "mc", .counts = ipuzzle2, .steps = {
    {"a1", tap("fix")},
    {"a2", Drop{.item = MetalPiece, .otherwise = says("slots"), .sound = "fix"}},
    {.label = "a3",
     .deed = Solve{.puzzle = row({5, 1, 4, 2, 3}, "click", "buttonswap"), .board = "swap4"},
     .arrival = says("neighbours", ipuzzle2 < 3),
     .help = Help{"rowersSolved", 801}},
    {"a4", take("oc1", LampPiece)},
}, .cues = {{"i1", "metalattach"}, {"i2", "metalboxopen"}}};

static const StepClip gumPacket{.clip = "mc", .counts = ipuzzle3, .steps = {
    {"a1", tap("cover")},
    {"a2", take("oc1", ChewedGum)},
}};

/// What is on it shows by torchlight only.
static const StepClip cluePaper{.clip = "mc", .counts = ipuzzle4, .steps = {
    {"a1", Drop{.item = TorchLight, .otherwise = says("dark"), .sound = "fix"}},
    {"a2"},
}, .cues = {{"i3", "torchlight"}}};

std::vector<View> views() {
    return {
        {"a1", {doorsBox}}, {"a2", {sumOnTheDoor}}, {"a3", {toolLocker, goggles}}, {"a4", {lampCrate}}, {"a5", {valveLock, freedWheel}},
        {"a6", {valve}}, {"a7", {drain}}, {"a8", {overflow, prisonerCard, following("mc8.flood", Mark(puzzle7, 2))}},
        {"a9", {fourCards}}, {"a10", {oldCoat}}, {"a11", {visitorsBook}}, {"a12", {grillLock}}, {"a13", {drum}}, {"a14", {cellDoor}},
        {"a25", {cups}}, {"a15", {blueCabinet}},
        {"a16", {breadBoard}}, {"a17", {vessel}}, {"a18", {loaf, jam}}, {"a19", {lunchTin, tapedKnife}},
        {"a20", {coatRack}}, {"a21", {fan}}, {"a22", {locker}}, {"a23", {nightBook}}, {"a24", {floorHole}},
        {"iner1", {coin}}, {"iner2", {aluminiumBox}}, {"iner3", {gumPacket}}, {"iner4", {cluePaper}},
        {"iner5", {prisonerCard, cardInHand}},
    };
}

}   // namespace level8
