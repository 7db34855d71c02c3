#include "engine/puzzles/slidingpieces.h"
#include "engine/puzzles/typedcode.h"
#include "levels/level5/facts.h"

namespace level5 {

// Said at a puzzle as long as its answer isn't known.
static const Answers notYet = says("notYet");

// ---------------------------------------------------------------- in the practice

static const StepClip desk{.clip = "mc1.mc1a", .counts = deskSteps, .steps = {
    {"a1", tap("woodendraw")},
    {"a2", take("obj1", File)},
}};

/// The box of tissues is also visible in the desk's close-up. A tap on it there opens its own close-up.
static const StepClip tissuesOnTheDesk{
    .clip = "tissues",
    .counts = tissuesOnTheDeskSteps,
    .steps = {{"", tap()}, {"", Open{"a5"}}},
    .existsWhen = !brassKeyTaken,
    .startsOver = true,
    .optional = true,
};

/// Shows the box of tissues as it was left: full, with one tissue beside it, with the key in it, or empty.
static const StepClip boxOnTheDesk = following("box", {Mark(tissuesSteps, 1), Mark(tissuesSteps, 2), Mark(tissuesSteps, 3)});

static const StepClip hammer = answering("mc1.mc1a.hammer", says("hammer"), deskDrawerOpen);

/// The first half of the safe's code is behind three flaps.
static const StepClip medicineCabinet{.clip = "mc2.mc2a", .counts = medicineCabinetSteps, .steps = {
    {"a1", tap("wooddooropen")},
    {"a2", Tap{.sound = "fix", .on = "mc2aa"}},
    {"a3", Tap{.sound = "fix", .on = "mc2aa"}},
    {"a4", Tap{.sound = "fix", .on = "mc2aa"}},
    {"a5"},
}};

static const StepClip trolley{.counts = cutterTaken, .steps = {{"", take("obj2", Cutter)}}};

static const StepClip safe{.clip = "mc4.mc4a", .counts = safeSteps, .steps = {
    {"a1", Tap{.sound = "fix", .on = "mc4aa"}},
    {"a2", Tap{.sound = "fix", .on = "mc4aa"}},
    {.label = "a3",
     .deed = Solve{
         .puzzle = puzzleOf<TypedCode>({
             .writes = characters("1234567890CDJAEROBINYMFSHKTGLVX"),
             .code = characters("971299"),
             .places = 7,
             .key = "r",
             .display = "txt",
             .check = "crtbtn",
             .sound = "keyboardclick",
         }),
         .sound = "slide",
         .skipSound = "",
         .ready = safeCodeKnown,
         .otherwise = notYet,
         .bar = Solve::Bar{.skip = 7, .explains = "keypad", .clip = "solvehint"},
     },
     .help = Help{"keypadSolved", 803, keypadHelpBought}},
    {"a4"},
}};

static const StepClip tissues{.clip = "mc5.mc5a", .counts = tissuesSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Tap{.sound = "fix", .on = "mc5aa"}},
    {"a3", take("obj3", BrassKey)},
}, .cues = {{"p1", "tissuedip"}}};

static const StepClip shelf{.counts = medicalKitTaken, .steps = {{"", Take{{{"obj4", MedicalKit}, {"obj5", XRayClips, xRayClipsTaken}}}}}};

static const StepClip lightBox{.clip = "mc7.mc7a", .counts = lightBoxSteps, .steps = {
    {"a1", Drop{.item = XRay, .otherwise = says("lightBox"), .sound = "xray"}},
    {"a2", Drop{.item = XRayClips, .otherwise = says("slips")}},
    {"a3", Tap{.sound = "switch", .on = "mc7aa"}},
    {"a4", Rest{}, says("teeth", !metalBoxUnlocked)},
}, .cues = {{"p1", "attach"}}};

/// Holds an old plaster with the print of a tattoo, which shows only under UV light.
static const StepClip metalBox{.clip = "mc8.mc8a", .counts = metalBoxSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<TypedCode>({
             .writes = {2, 4, 6, 8, 10, 12, 3, 5, 7, 9, 11, 13},
             .code = {2, 3, 4, 5, 6},
             .places = 5,
             .sound = "digital",
         }),
         .sound = "matelopen",
         .skipSound = "",
         .ready = metalBoxCodeKnown,
         .otherwise = notYet,
         .meterSteps = MeterSteps(1, 0),
         .bar = Solve::Bar{.skip = 5, .explains = "signs", .clip = "solvehint"},
     },
     .help = Help{"signsSolved", 808, signsHelpBought}},
    {"a3", tap("fix")},
    {"a4", Drop{.item = Cutter, .otherwise = says("sealed")}},
    {"a5", Tap{.sound = "zip", .on = "mc8aa"}},
    {"a6", Drop{.item = UvLight, .otherwise = says("paleInk")}, says("plaster", !mothPrintSeen)},
    {"a7"},
}, .cues = {{"p1", "cutting"}, {"p2", "tattoo"}, {"p4", "flash"}}};

// ---------------------------------------------------------------- in the house by the marsh

static const StepClip ridingBoot{.clip = "mc9.mc9a", .counts = ridingBootSteps, .steps = {
    {"a1", Tap{.sound = "fix", .on = "mc9aa"}},
    {"a2", take("obj9", IronKey)},
}};

static const StepClip dungarees = answering("mc9.mc9a.dungarees", says("dungarees"));

static const StepClip easel{.clip = "mc10.mc10a", .counts = easelUncovered, .steps = {
    {"a1", tap("clothmove")},
    {"a2", Rest{}, says("bareFace", !lacquerBoxUnlocked)},
}};

static const StepClip dressingTable{.counts = makeupKitTaken, .steps = {{"", take("obj10", MakeupKit)}}};

/// Before the mirror stands the lacquer box, as the player left it.
static const StepClip boxBeforeMirror = following("box", Mark(lacquerBoxSteps, 1));

/// The key breaks in the lock, which then needs the lock picker and oil. The open wardrobe leads to the hidden things.
static const StepClip wardrobe{.clip = "mc12.mc12a", .counts = wardrobeSteps, .steps = {
    {"a1", Drop{.item = IronKey, .otherwise = says("locked"), .sound = "key"}},
    {"a2", Drop{.item = LockPicker, .otherwise = says("brokenKey")}},
    {"a3", Drop{.item = Oil, .otherwise = says("dry")}, says("dry", !wardrobeOpen)},
    {"a4", Enter{"zoom51", "zoom51"}, says("hats", !hiddenThingsFound)},
}, .cues = {{"p1", "keybreak"}, {"p2", "keyrotate"}, {"p3", "oildrop"}, {"p4", "cutting"}}};

/// The box's five tiles show a man dressing up, and must be put in order: from the bare head to the paper smile.
static const StepClip lacquerBox{.clip = "mc13.mc13a", .counts = lacquerBoxSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<SlidingPieces>({
             .start = {3, 5, 4, 2, 1},
             .goal = {1, 2, 3, 4, 5},
             .joined = {{1, 2}, {2, 3}, {3, 4}, {4, 5}},
             .place = "q",
             .mirror = "s",
             .chosen = "fix",
             .slides = "swap",
         }),
         .board = "puz412",
         .sound = "matelopen",
         .skipSound = "woodenbox",
         .ready = lacquerBoxOrderKnown,
         .otherwise = says("wholePlan"),
         .bar = Solve::Bar{.skip = 8, .explains = "tiles", .clip = "solvehint"},
     },
     .help = Help{"tilesSolved", 812, tilesHelpBought}},
    {"a3", take("obj12", LockPicker)},
}};

static const StepClip musicBox{.counts = oilTaken, .steps = {{"", take("obj13", Oil)}}};

static const StepClip wallCupboard{.clip = "mc15.mc15a", .counts = wallCupboardSteps, .steps = {
    {"a1", tap("wooddooropen")},
    {"a2", take("obj14", Alcohol)},
}};

/// Dr Pell has a bump on his forehead and a scratched arm. He needs alcohol, cotton and a bandage, in this order. The
/// film of the arrival has already counted step "a1".
static const StepClip firstAid{.clip = "man1", .counts = firstAidSteps, .steps = {
    {"a1", Wait{}},
    {"a2", Drop{.item = Alcohol, .otherwise = says("inThatOrder"), .on = "man11", .sound = "fix"}},
    {"a3", Drop{.item = Cotton, .otherwise = says("inThatOrder"), .on = "man11"}},
    {"a4", Drop{.item = Bandage, .otherwise = says("inThatOrder"), .on = "man11"}},
    {"a5", Leave{}},
}, .cues = {{"p1", "bandage"}, {"p4", "flash"}, {"p5", "lidopen"}, {"p6", "drop"}}};

/// The first-aid kit, which stands among the hats. It can be reached once the hidden things are found.
static const StepClip amongTheHats{.counts = firstAidKitTaken, .steps = {{"", take("obj111", FirstAidKit)}, {"", Leave{}}}};

// ---------------------------------------------------------------- items from the bag

static const StepClip file{.clip = "mc", .counts = fileSteps, .steps = {
    {"a1", tap("fileopen")},
    {"a2", take("obj6", IdCard)},
}};

static const StepClip idCard{.counts = idCardSeen, .steps = {{"", Wait{}, says("card", !safeOpen)}}};
static const StepClip brassKey{.counts = brassKeySeen, .steps = {{"", Wait{}}}};

static const StepClip medicalKit{.clip = "mc", .counts = medicalKitSteps, .steps = {
    {"a1", tap("fix")},
    {.label = "a2",
     .deed = Solve{
         .puzzle = puzzleOf<SlidingPieces>({
             .start = {1, 2, 3, 4, 5, 6, 7, 8},
             .goal = {2, 8, 4, 6},
             .joined = {{1, 3}, {1, 8}, {2, 4}, {2, 5}, {3, 8}, {4, 6}, {5, 7}, {6, 7}, {7, 8}},
             .place = "q",
             .chosen = "fix",
             .slides = "swap",
         }),
         .board = "puz41",
         .sound = "matelopen",
         .skipSound = "woodenbox",
         .ready = brassKeySeen,
         .otherwise = notYet,
         .bar = Solve::Bar{.skip = 6, .explains = "pieces", .clip = "solvehint"},
     },
     .help = Help{"piecesSolved", 809, piecesHelpBought}},
    {"a3", Take{{{"obj7", XRay}, {"obj8", UvLight, uvLightTaken}}}},
}};

static const StepClip makeupKit{.clip = "mc", .counts = makeupKitOpen, .steps = {{"a1", tap("fix")}, {"a2"}}};

static const StepClip firstAidKit{.clip = "mc", .counts = firstAidKitSteps, .steps = {
    {"a1", tap("fix")},
    {"a2", Take{{{"obj15", Cotton}, {"obj16", Bandage, bandageTaken}}}},
}};

std::vector<View> views() {
    const Condition xRayNotFound = !xRayOnLightBox && !xRayTaken;
    return {
        {"a1", {desk, boxOnTheDesk, tissuesOnTheDesk, hammer}},
        {"a2", {medicineCabinet}, since(allCabinetFlapsOpen, {closeUp(1), lookAt(File), lookAt(IdCard), closeUp(4)})},
        {"a3", {trolley}},
        {"a4", {safe, answering("mc4.mc4a.cake", says("cake"), safeOpen)},
         both(since(keypadUncovered, {closeUp(1), lookAt(File), lookAt(IdCard), closeUp(2)}),
              since(safeOpen, {closeUp(5), closeUp(6), lookAt(BrassKey), lookAt(MedicalKit), closeUp(7)}))},
        {"a5", {tissues}},
        {"a6", {shelf}},
        {"a7", {lightBox},
         both({{closeUp(5), xRayNotFound}, {closeUp(6), xRayNotFound && !medicalKitTaken}, {lookAt(BrassKey), xRayNotFound},
               {lookAt(MedicalKit), xRayNotFound}},
              since(lightBoxOn, {closeUp(1), lookAt(File), lookAt(IdCard), closeUp(2), closeUp(4), closeUp(8)}))},
        {"a8", {metalBox},
         since(signsUncovered && !metalBoxUnlocked, {closeUp(1), lookAt(File), lookAt(IdCard), closeUp(2), closeUp(4), closeUp(5),
                                                     closeUp(6), lookAt(BrassKey), lookAt(MedicalKit)})},
        {"a9", {ridingBoot, dungarees}},
        {"a10", {easel}, since(easelUncovered, {closeUp(11), lookAt(MakeupKit), closeUp(13)})},
        {"a11", {dressingTable, boxBeforeMirror}},
        {"a12", {wardrobe}, since(ironKeyBroken && !brokenKeyOut, {closeUp(10), closeUp(11), lookAt(MakeupKit)})},
        {"a13", {lacquerBox}},
        {"a14", {musicBox, answering("gramophone", says("gramophone"))}},
        {"a15", {wallCupboard}},
        {.label = "a16",
         .pictures = {firstAid},
         .hints = since(alcoholApplied, {closeUp(9), closeUp(10), closeUp(11), lookAt(MakeupKit), closeUp(13), closeUp(14)}),
         .framed = false},
        {"hiddenobjpanel", {amongTheHats}},
        {"iner1", {file}},
        {"iner2", {idCard}, {closeUp(2), closeUp(4)}},
        {"iner3", {medicalKit}},
        {"iner4", {brassKey}, {{closeUp(6), !medicalKitTaken}, lookAt(MedicalKit)}},
        {"iner5", {makeupKit}, since(makeupKitOpen, {closeUp(10), closeUp(13)})},
        {"iner6", {firstAidKit}},
    };
}

}   // namespace level5
