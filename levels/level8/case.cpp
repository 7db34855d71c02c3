#include "engine/caselevel.h"
#include "levels/level8/facts.h"

namespace level8 {

/// Case 8, "Home by midnight": the prison is flooded, and the wrong man is in its third cell.
static Case homeByMidnight() {
    return {
        .number = 8,
        .start = {{!cellarReached, "zoom1"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = Coin, .view = "iner1", .when = fanPanelUnscrewed},
            {.item = AluminiumBox, .view = "iner2"},
            {.item = GumPacket, .view = "iner3"},
            {.item = CluePaper, .view = "iner4"},
            {.item = PrisonerCard, .view = "iner5"},
        },
        .spent = {
            {lockerOpen, Coin},
            {valveFreed, Hammer},
            {valveFreed, EquationPaper},
            {heardAboutHidingPlaces, CluePaper},
            {mothsCellFound, PrisonerCard},
        },
        .follows = {
            {vesselTipped && fanStopped && coinSeen, lockerSignsSeen},
            {prisonerCardTaken, prisonerCardSeen},
            {mothsCellFound, cellCardsShown},   // once a close-up is solved, it needn't open by itself
            {peaFound, cupsShown},
        },
        .onwards = {
            {heardAboutWrongMan && !nineOClockFilmSeen, "zoom2"},
            {heardAboutHidingPlaces && !heardAboutWrongMan, "main3"},
        },
        .stories = stories(),
        .objectives = {
            {.state = waterStopped, .reached = waterGone},
            {.state = prisonerIdentified, .reached = cluePaperTaken, .open = !doorsLeverPulled, .ticked = torchShoneOnCluePaper},
            {.state = proofFound, .reached = nightBookRead, .open = prisonerTicked},
        },
        .objectivesKnown = highWaterFilmSeen,
        .meter = {.points = [](int) { return 3; }, .puzzles = 0, .full = nightBookRead},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level8

extern "C" Level* createLevel() { return new CaseLevel(level8::homeByMidnight()); }
