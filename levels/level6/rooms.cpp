#include "engine/state.h"
#include "levels/level6/facts.h"

namespace level6 {

// ---------------------------------------------------------------- the station office

static const Room office{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {1, 2, 3, 4, 5, {6, always()}, 7, 8},
    .shows = {
        {"mc1", "a2", puzzle1a >= 1},
        {"mc1", "a3", puzzle1b >= 1},
        {"mc1.book", gone, puzzle1c >= 1},
        {"mc2", "a2", puzzle2a >= 1},
        {"mc2", "a3", puzzle2b >= 1},
        {"mc2.phone", gone, puzzle2c >= 1},
        {"chat", gone, puzzle3 >= 1},
        {"stand", gone, puzzle4 >= 1},
        {"mc5.ink", "a2", puzzle5a >= 1},
        {"mc5.paper", "a2", puzzle5b >= 1},
        {"mc5", "a2", puzzle5a >= 1 && puzzle5b >= 1},
        {"mc5", "a3", puzzle5c >= 1},
        {"mc5.paper1", gone, puzzle5d >= 1},
        {"mc6.t1", "a2", puzzle6a >= 1},
        {"mc6.t2", "a2", puzzle6b >= 1},
        {"mc6.t3", "a2", puzzle6c >= 1},
        {"mc6.t4", "a2", puzzle6d >= 1},
        {"blade", gone, puzzle7a >= 1},
        {"clue", gone, puzzle7b >= 1},
        {"mc8", "a2", puzzle8 >= 1},
        {"mc8.card", gone, puzzle8 >= 2},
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
static const StepClip insideOut{.clip = "hand", .counts = puzzle50a, .steps = {{"a1", Wait{}}, {"a2"}}};

static const StepClip mina{.clip = "women", .counts = puzzle60, .steps = {
    {"a1", Drop{.item = InkPowder, .otherwise = says("powder")}},
    {"a2"},
}};

/// She dusts its lining, and five fingertips come out.
static const StepClip dusting{.clip = "hand1", .counts = dusted, .steps = {{"a1", Wait{puzzle60 >= 1}}, {"a2"}}};

static const Room workshop{
    .scene = "main2",
    .music = "MsoundBg1",
    .spots = {
        9, 10, 11, 12, {13, puzzle14g < 1}, 14, 15,
        {16, puzzle60 >= 2 && puzzle16 < 1},
        {17, ipuzzle6 < 2},
    },
    .shows = {
        {"mc9", "a2", puzzle9 >= 1},
        {"mc9.glass", gone, puzzle9 >= 2},
        {"mc10", "a2", puzzle10 >= 1},
        {"mc10.box", gone, puzzle10 >= 2},
        {"machine", gone, puzzle11 >= 1},
        {"mc12", "a2", puzzle12 >= 1},
        {"mc12.paper", gone, puzzle12c >= 1},
        {"mc13.t1", "a2", puzzle13a == 1},
        {"mc13.t2", "a2", puzzle13b == 1},
        {"mc14", "a2", puzzle14f >= 1},
        {"mc14", "a3", puzzle14g >= 1},
        {"mc14.key", gone, puzzle14h >= 1},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15", "a3", puzzle15 >= 2},
        {"mc15.drug", gone, puzzle15 >= 3},
        {"mc17", "a2", puzzle17 >= 1},
        {"hand", gone, panel5 >= 1},
        {"hand1", gone, panel11 >= 1},
    },
    .pictures = {
        insideOut,
        mina,
        dusting,
        answering("cat", says("catAgain")),
        answering("spanner", says("spannerAgain")),
        answering("press", says("press")),
        answering("poster", says("poster")),
        answering("monitor", says("monitor", puzzle60 < 2)),
    },
    .hints = {
        closeUp(9), closeUp(10), closeUp(11), closeUp(12), closeUp(13), lookAt(Poster), closeUp(14), closeUp(17), lookAt(WoodenBox),
        lookAt(KeyBow), closeUp(15),
    },
};

// ---------------------------------------------------------------- the station kitchen

static const StepClip atTheTable{.clip = "man", .steps = {{"", Rest{}, says("kitchen", puzzle25a < 1)}}, .toy = true};

static const Room kitchen{
    .scene = "main3",
    .music = "MsoundBg1",
    .spots = {18, 19, {20, puzzle21 < 2}, 21, {22, ipuzzle10c < 1}, 23, 24, {25, always()}},
    .shows = {
        {"paper1", gone, puzzle18a >= 1},
        {"paper2", gone, puzzle18b >= 1},
        {"paper3", gone, puzzle18c >= 1},
        {"spec", gone, puzzle19 >= 1},
        {"mc20", "a2", puzzle20a >= 1},
        {"mc20", "a3", puzzle20b >= 1},
        {"mc21", "a2", puzzle21 >= 1},
        {"mc21", "a3", puzzle21 >= 2},
        {"mc21.box", gone, puzzle21 >= 3},
        {"mc21.wire", gone, puzzle21a >= 1},
        {"mc23", "a2", puzzle23 >= 1},
        {"mc23", "a3", puzzle23 >= 2},
        {"mc23", "a4", puzzle51 >= 1},
        {"mc23.box", gone, puzzle23a >= 1},
        {"mc24", "a2", puzzle24 >= 1},
        {"mc24.ball", gone, puzzle24 >= 2},
        {"man.detector", gone, puzzle25a < 1},
        {"man.p1", gone, puzzle25b < 1},
        {"man.p2", gone, puzzle25c < 1},
        {"man.p3", gone, puzzle25d < 1},
        {"man.beard", "a2", puzzle61a >= 1},
        {"cat", "a2", puzzle61 >= 1},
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
