#include "engine/state.h"
#include "levels/level5/facts.h"

namespace level5 {

/// While somebody speaks, no music plays.
static const Hush silence{.music = 0};

// ---------------------------------------------------------------- Dr Pell's practice

static const StepClip entrance{.clip = "door11", .counts = panel7, .steps = {{"a1", Wait{.sound = "dooropen"}}, {"a2"}}};

static const Room practice{
    .scene = "main1",
    .music = "MsoundBg5",
    .speech = silence,
    .spots = {1, {2, puzzle4 < 3}, 3, {4, puzzle8 < 2}, 5, 6, {7, puzzle8 < 2}, 8},
    .shows = {
        {"mc1", "a2", puzzle1 >= 1},
        {"mc1", "a3", puzzle1 >= 2},
        {"mc2", "a2", puzzle2 >= 1},
        {"mc2", "a3", puzzle2 >= 2},
        {"mc2", "a4", puzzle2 >= 3},
        {"mc2", "a5", puzzle2 >= 4},
        {"mc3", "a2", puzzle3 >= 1},
        {"mc4", "a2", puzzle4 >= 1},
        {"mc4", "a3", puzzle4 >= 2},
        {"mc4", "a4", puzzle4 >= 3},
        {"mc5", "a2", puzzle5 >= 2},
        {"mc5", "a3", puzzle5 >= 3},
        {"mc6", "a2", puzzle6 >= 1},
        {"mc6a", "a2", puzzle6a >= 1},
        {"mc7", "a2", puzzle7 >= 1},
        {"mc7", "a3", puzzle7 >= 2},
        {"mc7", "a4", puzzle7 >= 3},
        {"mc8", "a2", puzzle8 >= 1},
        {"mc8", "a3", puzzle8 >= 2},
        {"mc8", "a4", puzzle8 >= 3},
        {"mc8", "a5", puzzle8 >= 4},
        {"mc8", "a6", puzzle8 >= 5},
        {"mc8", "a7", puzzle8 >= 6},
    },
    .pictures = {
        entrance,
        answering("doorway", says("van")),
        answering("cat", says("cat")),
        answering("microscope", says("microscope")),
        answering("drawing", says("drawing")),
        answering("note", says("note")),
        answering("spanner", says("spanner")),
    },
    .hints = {
        closeUp(3), closeUp(6), closeUp(1), closeUp(5), lookAt(File), lookAt(IdCard), lookAt(BrassKey), lookAt(MedicalKit), closeUp(2),
        closeUp(4), closeUp(7), closeUp(8),
    },
};

// ---------------------------------------------------------------- the house by the marsh

/// The doctor has said what he needs, and leans back.
static const StepClip doctor{.clip = "man1", .counts = puzzle14a, .steps = {{"a1", Wait{panel5 >= 1}}, {"a2"}}};

static const StepClip cupsOnScreen{.clip = "tv1", .counts = television, .steps = {{"a1", tap("switch")}, {"a2"}}, .anew = true, .toy = true};

static const Room hideout{
    .scene = "main2",
    .music = "MsoundBg5a",
    .speech = silence,
    .spots = {9, {10, puzzle13 < 2}, 11, 12, 13, 14, 15, {16, always()}},
    .shows = {
        {"mc9", "a2", puzzle9 >= 1},
        {"mc9", "a3", puzzle9 >= 2},
        {"mc10", "a2", puzzle10 >= 1},
        {"mc11", "a2", puzzle11 >= 1},
        {"mc12", "a2", puzzle12 >= 1},
        {"mc12", "a3", puzzle12 >= 2},
        {"mc12", "a4", puzzle12 >= 3},
        {"mc13", "a2", puzzle13 >= 2},
        {"mc13", "a3", puzzle13 >= 3},
        {"mc14", "a2", puzzle14 >= 1},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15", "a3", puzzle15 >= 2},
        {"man1", gone, panel5 < 1 || (puzzle16 >= 4 && panel4 < 1)},   // the speaker sits in his place
        {"man1.aid", "a2", puzzle16 >= 4},
    },
    .pictures = {
        doctor,
        cupsOnScreen,
        answering("cat", says("catAgain")),
        answering("gift", says("gift")),
        answering("beards", says("beards")),
        answering("mirror", says("mirror")),
        answering("window", says("window")),
        answering("gramophone", says("gramophone")),
        answering("spanner", says("spannerAgain")),
    },
    .hints = {
        closeUp(11), closeUp(14), closeUp(9), closeUp(10), lookAt(MakeupKit), closeUp(13), closeUp(12), closeUp(15), lookAt(FirstAidKit),
        closeUp(16),
    },
};

std::vector<Room> rooms() { return {practice, hideout}; }

}   // namespace level5
