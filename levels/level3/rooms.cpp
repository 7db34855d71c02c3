#include "engine/puzzles/fittingpieces.h"
#include "levels/level3/facts.h"

namespace level3 {

// True once nothing is left to do in the room. The search button then no longer marks the way there.
static const Condition groundFloorDone = memoryCardTaken && ringBoxTaken && lightOn && brassSpiderSeen;
static const Condition officeDone = bedroomOpen && greetingBoxOpen && tornPhotoTaken;

/// Mutes the music while somebody speaks.
static const Ducking silence{.music = 0};

// ---------------------------------------------------------------- the ground floor, dark at first

static const StepClip light{.clip = "light", .steps = {
    {"a1", tap(), {}, lightOn},
    {"a2", Rest{}, says("threads", !brassSpiderSeen)},
}, .cues = {{"s1", "sound24"}}};

static const Room groundFloor{
    .scene = "main1",
    .music = "MsoundBg3",
    .speech = silence,
    .spots = {{1, !numberSlipTaken && !strongboxUnlocked}, 2, 3, 4, 5, 6, 7, 8, {17, lightOn}},
    .shows = {
        {"pad", gone, numberSlipTaken || strongboxUnlocked},
        {"card", gone, paintedCardTaken},
        {"mc3", "a2", cupboardOpen},
        {"mc3.cosy", gone, teaCosyLifted},
        {"mc3", "a3", strongboxOpen},
        {"mc3.wire", gone, connectingWireTaken},
        {"ink", gone, nailPolishRemoverTaken},
        {"box", gone, ringBoxTaken},
        {"cot", gone, spongeClothTaken},
        {"mc7", "a2", doorCameraWired},
        {"mc7.tiles", gone, !doorCameraOn},
        {"mc7", "a3", cameraPuzzleSolved},
        {"mc7.card1", gone, memoryCardTaken},
        {"mc8", "a2", officeDoorOpen},
    },
    .ways = {{.to = "main2", .open = officeDoorOpen, .marked = !officeDone}},
    .pictures = {
        light,
        answering("spanner", says("spanner", lightOn)),
        answering("telephone", says("telephone", lightOn)),
        answering("cat", says("cat")),
    },
    .hints = {  // first everything up to the office door: none of it needs the light
        closeUp(1), closeUp(2), closeUp(4), closeUp(5), closeUp(6), lookAt(NumberSlip), closeUp(3), closeUp(7), closeUp(8),
        lookAt(PaintedCard), closeUp(17), {lookAt(RingBox), lightOn},
        {wayTo("main2"), lightOn && (!signsKnown || !secretKeyTaken || !fileDrawerOpen || !greetingBoxTaken || !photoCopyTaken)},
    },
};

// ---------------------------------------------------------------- Ida's office

/// As soon as its pendulum is free, the great clock runs to nine o'clock and stops there.
static const StepClip greatClock{.clip = "time", .steps = {
    {"a1", Wait{.until = pendulumFree, .otherwise = says("stopped", !pendulumFree)}, {}, greatClockReachedNine},
    {"a2"},
}, .cues = {{"s1", "sound25"}}};

static const StepClip sleepingIda{.clip = "mc16", .steps = {
    {"", Rest{.otherwise = letHerSleep}, says("asleep", !brassSpiderSeen)},
}, .existsWhen = heardAboutSleepingIda, .optional = true};

static const Room office{
    .scene = "main2",
    .music = "MsoundBg3a",
    .speech = silence,
    .spots = {{9, !greetingBoxOpen}, 10, 11, 12, 13, 14, 15, {16, !bedroomOpen}},
    .shows = {
        {"exchange", "a2", lightOn},
        {"mc9", "a2", directoryOpen},
        {"mc9", "a3", signsKnown},
        {"mc10", "a2", pendulumFree},
        {"clock", gone, smallClockTaken},
        {"mc12", "a2", photoPrinted},
        {"mc12.photo", gone, photoCopyTaken},
        {"key", gone, keyTaken},
        {"mc14", "a2", cabinetOpen},
        {"mc14.box", gone, greetingBoxTaken},
        {"mc15", "a2", fileDrawerOpen},
        {"mc15.paper", gone, punchedCardTaken},
        {"mc16", "a3", bedroomUnlocked},
        {"mc16.photo", gone, !photoInHolder},
        {"mc16", "a4", bedroomOpen},
        {"torn", "a2", tornPhotoWhole},
        {"torn", "a3", tornPhotoTaken},
    },
    .ways = {{.to = "main1", .marked = !groundFloorDone}, {.to = "zoom1", .marked = !tornPhotoTaken}},
    .pictures = {
        greatClock,
        sleepingIda,
        answering("spanner", says("spanner")),
        answering("telephone", says("telephone")),
        answering("lampPicture", says("lampPicture")),
        answering("cat", says("cat")),
    },
    .hints = {
        closeUp(11), closeUp(13), closeUp(15), closeUp(10), lookAt(SmallClock), closeUp(9), {wayTo("main1"), !memoryCardTaken},
        closeUp(12), closeUp(14), lookAt(GreetingBox), closeUp(16), lookAt(GreetingCard),
        {wayTo("main1"), !lightOn || !brassSpiderSeen},
    },
};

// ---------------------------------------------------------------- the torn photo on the round table

static const StepClip tornPhoto{.clip = "puzz5", .steps = {
    {.label = "",
     .deed = Solve{.puzzle = puzzleOf<FittingPieces>({.pieces = 5, .cover = "cover", .reward = "obj18", .sound = "fix"}), .meterSteps = 0},
     .own = tornPhotoWhole},
    {"", take("obj18", TornPhoto, 0), says("gap", !tornPhotoTaken), tornPhotoTaken},
}, .optional = true};

static const Room roundTable{
    .scene = "zoom1",
    .music = "MsoundBg3a",
    .speech = silence,
    .ways = {{"main2"}},
    .pictures = {tornPhoto},
    .hints = {wayTo("main2")},
};

std::vector<Room> rooms() { return {groundFloor, office, roundTable}; }

}   // namespace level3
