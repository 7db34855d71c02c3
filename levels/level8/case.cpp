#include "engine/caselevel.h"
#include "levels/level8/facts.h"

namespace level8 {

/// Case 8, "Home by midnight": the prison is flooded, and the wrong man is in its third cell.
static Case homeByMidnight() {
    return {
        .number = 8,
        .start = {{highWaterSteps < 1, "zoom1"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = Coin, .view = "iner1", .when = fanSteps >= 1},
            {.item = AluminiumBox, .view = "iner2"},
            {.item = GumPacket, .view = "iner3"},
            {.item = CluePaper, .view = "iner4"},
            {.item = PrisonerCard, .view = "iner5"},
        },
        .spent = {
            {lockerSteps >= 2, Coin},
            {valveLockSteps >= 2, Hammer},
            {valveLockSteps >= 2, EquationPaper},
            {heardAboutHidingPlaces, CluePaper},
            {mothsCellFound, PrisonerCard},
        },
        .follows = {
            {vesselSteps >= 2 && fanSteps >= 2 && coinSeen, lockerSignsSeen},
            {prisonerCardTaken, prisonerCardSeen},
            {cupsSteps >= 2, cupsShown},   // once the cups are won, their close-up needn't open by itself
        },
        .onwards = {
            {heardAboutWrongMan && nineOClockSteps < 4, "zoom2"},
            {heardAboutHidingPlaces && !heardAboutWrongMan, "main3"},
        },
        .stories = stories(),
        .objectives = {
            {.state = waterStopped, .reached = drainSteps >= 2},
            {.state = prisonerIdentified, .reached = cellDoorSteps >= 3, .open = doorsBoxSteps < 2, .ticked = cluePaperLit},
            {.state = proofFound, .reached = nightBookSteps >= 8, .open = prisonerIdentified >= 2},
        },
        .objectivesKnown = highWaterSteps >= 6,
        .meter = {.points = [](int) { return 3; }, .puzzles = 0, .full = nightBookSteps >= 8},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level8

extern "C" Level* createLevel() { return new CaseLevel(level8::homeByMidnight()); }
