#include "engine/caselevel.h"
#include "levels/level1/facts.h"

namespace level1 {

/// Case 1, "The only lamp post": a car has hit the lamp post, and the mechanic who mended its brakes is in a cell.
static Case theOnlyLampPost() {
    return {
        .number = 1,
        .start = {{!crashFilmSeen, "zoom1"}, {!arrivalFilmSeen, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {{CarTin, "iner1"}, {AirPurifier, "iner2"}, {ShortStick, "iner3"}, {ToolBox, "iner4"}},
        .spent = {{heardAboutPurifier, AirPurifier}},
        .follows = {
            {arrivalFilmSeen, {barrierTapeSteps, 2}},
            {signLit && generatorOpen, pictureOrderSeen},
            {workshopDoorOpen, dialsExplained},
        },
        .stories = stories(),
        .objectives = {
            {.state = causeOfSleepFound, .reached = heardAboutPurifier, .open = !powderIdentified},
            {.state = ottosSecretFound, .reached = heardAboutNegative, .open = !negativeTaken},
        },
        .objectivesKnown = heardAboutCrash && toturial1,
        .hintIds = {0, 0, 6, 1, 5, 2, 3, 7, 8, 9, 12, 10, 13, 11, 14, 15},
        .meter = {.points = [](int before) { return before < 59 ? 3 : 4; }},
        .tutorial = Tutorial{
            .offered = heardAboutCrash,
            .room = "main1",
            .lessonView = "a8",
            .lessonDue = xrayGlassOnDoor && !workshopDoorOpen,
            .lesson = dialsExplained,
            .learned = workshopDoorOpen,
        },
    };
}

}   // namespace level1

extern "C" Level* createLevel() { return new CaseLevel(level1::theOnlyLampPost()); }
