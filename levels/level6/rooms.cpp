#include "engine/state.h"
#include "levels/level6/facts.h"

namespace level6 {

// ---------------------------------------------------------------- the station office

static const Room office{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {1, 2, 3, 4, 5, {6, always()}, 7, 8},
    .shows = {
        {"mc1", "a2", lockerOpen >= 1},
        {"mc1", "a3", cartonOpen >= 1},
        {"mc1.book", gone, paperBundleTaken >= 1},
        {"mc2", "a2", evidenceTapeOff >= 1},
        {"mc2", "a3", evidenceBoxOpen >= 1},
        {"mc2.phone", gone, telephoneTaken >= 1},
        {"chat", gone, mapTaken >= 1},
        {"stand", gone, penStandTaken >= 1},
        {"mc5.ink", "a2", inkInPrinter >= 1},
        {"mc5.paper", "a2", paperInPrinter >= 1},
        {"mc5", "a2", inkInPrinter >= 1 && paperInPrinter >= 1},
        {"mc5", "a3", callListPrinted >= 1},
        {"mc5.paper1", gone, callListTaken >= 1},
        {"mc6.t1", "a2", pellsDrawerOpen >= 1},
        {"mc6.t2", "a2", minasDrawerOpen >= 1},
        {"mc6.t3", "a2", idasDrawerOpen >= 1},
        {"mc6.t4", "a2", ludosDrawerOpen >= 1},
        {"blade", gone, rulerTaken >= 1},
        {"clue", gone, greenPaperTaken >= 1},
        {"mc8", "a2", inkLockerSteps >= 1},
        {"mc8.card", gone, inkLockerSteps >= 2},
    },
    .pictures = {
        answering("cat", says("cat")),
        answering("spanner", says("spanner")),
        answering("window", says("window")),
        answering("coat", says("coat")),
        answering("board", says("board")),
        answering("basket", says("basket")),
        answering("tape", says("tape")),
    },
    .hints = {
        closeUp(1), closeUp(2), closeUp(3), closeUp(4), closeUp(7), lookAt(PaperBundle), closeUp(8), closeUp(5), closeUp(6),
        lookAt(GreenPaper), lookAt(CallList), lookAt(Mobile), lookAt(PenStand), lookAt(Map),
    },
};

// ---------------------------------------------------------------- Ludo's poster workshop

/// Mina turns the glove inside out.
static const StepClip insideOut{.clip = "hand", .counts = gloveInsideOut, .steps = {{"a1", Wait{}}, {"a2"}}};

static const StepClip mina{.clip = "women", .counts = inkPowderSteps, .steps = {
    {"a1", Drop{.item = InkPowder, .otherwise = says("powder")}},
    {"a2"},
}};

/// Mina dusts the glove's lining, and five fingerprints appear.
static const StepClip dusting{.clip = "hand1", .counts = gloveDusted, .steps = {{"a1", Wait{inkPowderSteps >= 1}}, {"a2"}}};

static const Room workshop{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 10, 11, 12, {13, steelCabinetOpen < 1}, 14, 15,
        {16, inkPowderSteps >= 2 && cupMatched < 1},
        {17, woodenBoxSteps < 2},
    },
    .shows = {
        {"mc9", "a2", toolTinSteps >= 1},
        {"mc9.glass", gone, toolTinSteps >= 2},
        {"mc10", "a2", tableCupboardSteps >= 1},
        {"mc10.box", gone, tableCupboardSteps >= 2},
        {"machine", gone, laserMachineTaken >= 1},
        {"mc12", "a2", planChestOpen >= 1},
        {"mc12.paper", gone, posterTaken >= 1},
        {"mc13.t1", "a2", leftLeverRaised == 1},
        {"mc13.t2", "a2", rightLeverRaised == 1},
        {"mc14", "a2", steelPlateOff >= 1},
        {"mc14", "a3", steelCabinetOpen >= 1},
        {"mc14.key", gone, keyBowTaken >= 1},
        {"mc15", "a2", goldenDoorSteps >= 1},
        {"mc15", "a3", goldenDoorSteps >= 2},
        {"mc15.drug", gone, goldenDoorSteps >= 3},
        {"mc17", "a2", lampStandSteps >= 1},
        {"hand", gone, heardAboutInkPowder >= 1},
        {"hand1", gone, heardAboutOilyFingers >= 1},
    },
    .pictures = {
        insideOut,
        mina,
        dusting,
        answering("cat", says("catAgain")),
        answering("spanner", says("spannerAgain")),
        answering("press", says("press")),
        answering("poster", says("poster")),
        answering("monitor", says("monitor", inkPowderSteps < 2)),
    },
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), lookAt(Poster), closeUp(14), closeUp(17), lookAt(WoodenBox),
        lookAt(KeyBow), closeUp(15),
    },
};

// ---------------------------------------------------------------- the station kitchen

static const StepClip atTheTable{.clip = "man", .steps = {{"", Rest{}, says("kitchen", detectorOnWrist < 1)}}, .toy = true};

static const Room kitchen{
    .scene = "main3",
    .music = "MsoundBg1",
    .spots = {18, 19, {20, showTrunkSteps < 2}, 21, {22, safeBoxOpen < 1}, 23, 24, {25, always()}},
    .shows = {
        {"paper1", gone, fingerprintsTaken >= 1},
        {"paper2", gone, armReportTaken >= 1},
        {"paper3", gone, spannerPhotoTaken >= 1},
        {"spec", gone, syringeBoxTaken >= 1},
        {"mc20", "a2", larderOpen >= 1},
        {"mc20", "a3", larderSignUncovered >= 1},
        {"mc21", "a2", showTrunkSteps >= 1},
        {"mc21", "a3", showTrunkSteps >= 2},
        {"mc21.box", gone, showTrunkSteps >= 3},
        {"mc21.wire", gone, wireTaken >= 1},
        {"mc23", "a2", showCabinetSteps >= 1},
        {"mc23", "a3", showCabinetSteps >= 2},
        {"mc23", "a4", hourMazeSolved >= 1},
        {"mc23.box", gone, safeBoxTaken >= 1},
        {"mc24", "a2", ovenSteps >= 1},
        {"mc24.ball", gone, ovenSteps >= 2},
        {"man.detector", gone, detectorOnWrist < 1},
        {"man.p1", gone, fingerprintsShown < 1},
        {"man.p2", gone, spannerPhotoShown < 1},
        {"man.p3", gone, armReportShown < 1},
        {"man.beard", "a2", ottoUnmasked >= 1},
        {"cat", "a2", watchHasSwung >= 1},
    },
    .pictures = {
        atTheTable,
        answering("cat", says("catInside")),
        answering("spanner", says("spannerInside")),
        answering("clock", says("clock")),
        answering("kettle", says("kettle")),
        answering("shoes", says("shoes")),
    },
    .hints = {
        closeUp(18), closeUp(19), closeUp(20), closeUp(21), closeUp(24), closeUp(23), closeUp(22), lookAt(SafeBox), lookAt(SyringeBox),
        lookAt(TruthSerum), lookAt(LieDetector), closeUp(25),
    },
};

std::vector<Room> rooms() { return {office, workshop, kitchen}; }

}   // namespace level6
