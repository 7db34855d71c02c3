#include "engine/caselevel.h"
#include "levels/level2/facts.h"

namespace level2 {

/// Case 2, "The warmest seat in the house": the inspector is locked in a burning cinema.
static Case theWarmestSeat() {
    return {
        .number = 2,
        .start = {
            {!telephoneFilmSeen, "zoom2"},
            {stageEdgeShown && !wayAcrossOpen, "a8"},   // the player left the game at the edge of the stage
        },
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = StuckExtinguisher, .view = "iner1", .room = "main1"},
            {.item = GunCase, .view = "iner2", .room = "main1"},
            {.item = NotePad, .view = "iner3", .room = "main2"},
            {.item = WoodenBox, .view = "iner4", .room = "main2"},
            {.item = Rope, .view = "iner5", .room = "main2"},
        },
        .spent = {{firstFireOut && secondFireOut, Extinguisher}, {ottosBoardSolved, NotePad}},
        .onwards = {{reasonForFireTicked && !shadowsFilmSeen, "zoom3"}},
        .stories = stories(),
        .objectives = {
            {.state = wayToLudoFound, .reached = wayAcrossOpen, .ticked = wayAcrossOpen},
            {.state = reasonForFireFound, .reached = filmShownOnSheet, .ticked = filmShownOnSheet},
        },
        .objectivesKnown = heardAboutFire,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .full = reasonForFireFound},
        .volumes = {.elsewhere = 0.1},
        .closeDelay = 0,
    };
}

}   // namespace level2

extern "C" Level* createLevel() { return new CaseLevel(level2::theWarmestSeat()); }
