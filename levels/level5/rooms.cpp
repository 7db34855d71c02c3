#include "engine/state.h"
#include "levels/level5/facts.h"

namespace level5 {

/// No music plays while somebody speaks.
static const Ducking silence{.music = 0};

// ---------------------------------------------------------------- Dr Pell's practice

static const StepClip entrance{.clip = "door11", .counts = entranceOpen, .steps = {{"a1", Wait{.sound = "dooropen"}}, {"a2"}}};

static const Room practice{
    .scene = "main1",
    .music = "MsoundBg5",
    .speech = silence,
    .spots = {1, {2, !safeOpen}, 3, {4, !metalBoxUnlocked}, 5, 6, {7, !metalBoxUnlocked}, 8},
    .shows = {
        {"mc1", "a2", deskDrawerOpen},
        {"mc1", "a3", fileTaken},
        {"mc2", "a2", medicineCabinetOpen},
        {"mc2", "a3", firstFlapOpen},
        {"mc2", "a4", secondFlapOpen},
        {"mc2", "a5", allCabinetFlapsOpen},
        {"mc3", "a2", cutterTaken},
        {"mc4", "a2", posterRaised},
        {"mc4", "a3", keypadUncovered},
        {"mc4", "a4", safeOpen},
        {"mc5", "a4", firstTissueOut},
        {"mc5", "a2", tissuesPulledOut},
        {"mc5", "a3", brassKeyTaken},
        {"mc6", "a2", medicalKitTaken},
        {"mc6a", "a2", xRayClipsTaken},
        {"mc7", "a2", xRayOnLightBox},
        {"mc7", "a3", clipsOnXRay},
        {"mc7", "a4", lightBoxOn},
        {"mc8", "a2", signsUncovered},
        {"mc8", "a3", metalBoxUnlocked},
        {"mc8", "a4", metalBoxOpen},
        {"mc8", "a5", sealCut},
        {"mc8", "a6", pouchOpen},
        {"mc8", "a7", mothPrintSeen},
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
    .clip = "tv1", .counts = televisionOn, .steps = {{"a1", tap("switch")}, {"a2"}}, .startsOver = true, .optional = true};

static const Room hideout{
    .scene = "main2",
    .music = "MsoundBg5a",
    .speech = silence,
    .spots = {9, {10, !lacquerBoxUnlocked}, 11, 12, 13, 14, 15, {16, always()}},
    .shows = {
        {"mc9", "a2", ridingBootTippedOver},
        {"mc9", "a3", ironKeyTaken},
        {"mc10", "a2", easelUncovered},
        {"mc11", "a2", makeupKitTaken},
        {"mc12", "a2", ironKeyBroken},
        {"mc12", "a3", brokenKeyOut},
        {"mc12", "a4", wardrobeOpen},
        {"mc13", "a4", lacquerBoxLidOpen},
        {"mc13", "a2", lacquerBoxUnlocked},
        {"mc13", "a3", lockPickerTaken},
        {"mc14", "a2", oilTaken},
        {"mc15", "a2", wallCupboardOpen},
        {"mc15", "a3", alcoholTaken},
        // A conversation with Dr Pell has a picture of him, so he is hidden in the room until it is over.
        {"man1", gone, !heardAboutFirstAid || (doctorBandaged && !heardAboutPellsPatient)},
        {"man1.aid", "a2", doctorBandaged},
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
