#include "engine/state.h"
#include "levels/level5/facts.h"

namespace level5 {

/// No music plays while somebody speaks.
static const Hush silence{.music = 0};

// ---------------------------------------------------------------- Dr Pell's practice

static const StepClip entrance{.clip = "door11", .counts = entranceOpen, .steps = {{"a1", Wait{.sound = "dooropen"}}, {"a2"}}};

static const Room practice{
    .scene = "main1",
    .music = "MsoundBg5",
    .speech = silence,
    .spots = {1, {2, safeSteps < 3}, 3, {4, metalBoxSteps < 2}, 5, 6, {7, metalBoxSteps < 2}, 8},
    .shows = {
        {"mc1", "a2", deskSteps >= 1},
        {"mc1", "a3", deskSteps >= 2},
        {"mc2", "a2", medicineCabinetSteps >= 1},
        {"mc2", "a3", medicineCabinetSteps >= 2},
        {"mc2", "a4", medicineCabinetSteps >= 3},
        {"mc2", "a5", medicineCabinetSteps >= 4},
        {"mc3", "a2", cutterTaken},
        {"mc4", "a2", safeSteps >= 1},
        {"mc4", "a3", safeSteps >= 2},
        {"mc4", "a4", safeSteps >= 3},
        {"mc5", "a2", tissuesSteps >= 2},
        {"mc5", "a3", tissuesSteps >= 3},
        {"mc6", "a2", medicalKitTaken},
        {"mc6a", "a2", clipsTaken},
        {"mc7", "a2", lightBoxSteps >= 1},
        {"mc7", "a3", lightBoxSteps >= 2},
        {"mc7", "a4", lightBoxSteps >= 3},
        {"mc8", "a2", metalBoxSteps >= 1},
        {"mc8", "a3", metalBoxSteps >= 2},
        {"mc8", "a4", metalBoxSteps >= 3},
        {"mc8", "a5", metalBoxSteps >= 4},
        {"mc8", "a6", metalBoxSteps >= 5},
        {"mc8", "a7", metalBoxSteps >= 6},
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

/// Dr Pell leans back once he has said what he needs.
static const StepClip doctor{.clip = "man1", .counts = doctorLeantBack, .steps = {{"a1", Wait{heardAboutFirstAid}}, {"a2"}}};

static const StepClip cupsOnScreen{
    .clip = "tv1", .counts = televisionOn, .steps = {{"a1", tap("switch")}, {"a2"}}, .anew = true, .toy = true};

static const Room hideout{
    .scene = "main2",
    .music = "MsoundBg5a",
    .speech = silence,
    .spots = {9, {10, lacquerBoxSteps < 2}, 11, 12, 13, 14, 15, {16, always()}},
    .shows = {
        {"mc9", "a2", ridingBootSteps >= 1},
        {"mc9", "a3", ridingBootSteps >= 2},
        {"mc10", "a2", easelUncovered},
        {"mc11", "a2", makeupKitTaken},
        {"mc12", "a2", wardrobeSteps >= 1},
        {"mc12", "a3", wardrobeSteps >= 2},
        {"mc12", "a4", wardrobeSteps >= 3},
        {"mc13", "a2", lacquerBoxSteps >= 2},
        {"mc13", "a3", lacquerBoxSteps >= 3},
        {"mc14", "a2", oilTaken},
        {"mc15", "a2", wallCupboardSteps >= 1},
        {"mc15", "a3", wallCupboardSteps >= 2},
        {"man1", gone, !heardAboutFirstAid || (firstAidSteps >= 4 && !heardAboutPellsPatient)},   // the conversation shows him
        {"man1.aid", "a2", firstAidSteps >= 4},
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
