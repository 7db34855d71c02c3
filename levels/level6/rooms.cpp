#include "engine/state.h"
#include "levels/level6/facts.h"

namespace level6 {

// ---------------------------------------------------------------- the station office

static const Room office{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {1, 2, 3, 4, 5, {6, always()}, 7, 8},
    .shows = {
        {"mc1", "a2", lockerOpen},
        {"mc1", "a3", cartonOpen},
        {"mc1.book", gone, paperBundleTaken},
        {"mc2", "a2", evidenceTapeOff},
        {"mc2", "a3", evidenceBoxOpen},
        {"mc2.phone", gone, telephoneTaken},
        {"chat", gone, mapTaken},
        {"stand", gone, penStandTaken},
        {"mc5.ink", "a2", inkInPrinter},
        {"mc5.paper", "a2", paperInPrinter},
        {"mc5", "a2", inkInPrinter && paperInPrinter},
        {"mc5", "a3", callListPrinted},
        {"mc5.paper1", gone, callListTaken},
        {"mc6.t1", "a2", pellsDrawerOpen},
        {"mc6.t2", "a2", minasDrawerOpen},
        {"mc6.t3", "a2", idasDrawerOpen},
        {"mc6.t4", "a2", ludosDrawerOpen},
        {"blade", gone, rulerTaken},
        {"clue", gone, greenPaperTaken},
        {"mc8", "a2", inkLockerOpen},
        {"mc8.card", gone, inkCartridgeTaken},
    },
    .pictures = {
        answering("cat", says("cat")),
        answering("spanner", says("spanner")),
        answering("window", says("window")),
        answering("coat", says("coat")),
        answering("board", says("board", mapTaken)),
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
static const StepClip dusting{.clip = "hand1", .counts = gloveDusted, .steps = {{"a1", Wait{minaHasInkPowder}}, {"a2"}}};

static const Room workshop{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 10, 11, 12, {13, !steelCabinetOpen}, 14, 15,
        {16, inkPowderUsed && !cupPrintsCompared},
        {17, !woodenBoxSolved},
    },
    .shows = {
        {"mc9", "a2", toolTinOpen},
        {"mc9.glass", gone, magnifierTaken},
        {"mc10", "a2", tableCupboardOpen},
        {"mc10.box", gone, woodenBoxTaken},
        {"machine", gone, laserMachineTaken},
        {"mc12", "a2", planChestOpen},
        {"mc12.paper", gone, posterTaken},
        {"mc13.t1", "a2", leftLeverUp},
        {"mc13.t2", "a2", rightLeverUp},
        {"mc14.laser", gone, !laserOnStand},
        {"mc14", "a2", steelPlateLoose},
        {"mc14", "a3", steelPlateOff},
        {"mc14", "a4", steelCabinetOpen},
        {"mc14.key", gone, keyBowTaken},
        {"mc15", "a2", goldenDoorUncovered},
        {"mc15", "a3", goldenDoorOpen},
        {"mc15.drug", gone, inkPowderTaken},
        {"mc17", "a2", magnifierOnStand},
        {"hand", gone, heardAboutInkPowder},
        {"hand1", gone, heardAboutOilyFingers},
    },
    .pictures = {
        insideOut,
        mina,
        dusting,
        answering("cat", says("catAgain")),
        answering("spanner", says("spannerAgain")),
        answering("press", says("press")),
        answering("poster", says("poster")),
        answering("monitor", says("monitor", !inkPowderUsed)),
    },
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), lookAt(Poster), closeUp(14), closeUp(17), lookAt(WoodenBox),
        lookAt(KeyBow), closeUp(15),
    },
};

// ---------------------------------------------------------------- the station kitchen

static const StepClip atTheTable{.clip = "man", .steps = {{"", Rest{}, says("kitchen", !detectorOnWrist)}}, .optional = true};

static const Room kitchen{
    .scene = "main3",
    .music = "MsoundBg1",
    .spots = {18, 19, {20, !lampBoardSolved}, 21, {22, !safeBoxOpen}, 23, 24, {25, always()}},
    .shows = {
        {"paper1", gone, fingerprintReportTaken},
        {"paper2", gone, armReportTaken},
        {"paper3", gone, spannerPhotoTaken},
        {"spec", gone, syringeBoxTaken},
        {"mc20", "a2", larderOpen},
        {"mc20", "a3", larderSignUncovered},
        {"mc21", "a2", stageTrunkOpen},
        {"mc21", "a3", lampBoardSolved},
        {"mc21.box", gone, lieDetectorTaken},
        {"mc21.wire", gone, wireTaken},
        {"mc23", "a2", stageCabinetOpen},
        {"mc23", "a3", ballInMaze},
        {"mc23", "a4", hourMazeSolved},
        {"mc23.box", gone, safeBoxTaken},
        {"mc24", "a2", ovenOpen},
        {"mc24.ball", gone, ballTaken},
        {"man.detector", gone, !detectorOnWrist},
        {"man.p1", gone, !fingerprintReportShown},
        {"man.p2", gone, !spannerPhotoShown},
        {"man.p3", gone, !armReportShown},
        {"man.beard", "a2", ottoUnmasked},
        {"cat", "a2", pocketWatchFilmSeen},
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
