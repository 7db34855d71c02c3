#include "engine/caselevel.h"
#include "levels/level2/facts.h"

namespace level2 {

/// Case 2: the warmest seat in the house. A cinema burns, and the inspector sits in its best seat.
static Case theWarmestSeat() {
    return {
        .number = 2,
        .start = {{puzzle18 < 2, "zoom2"}},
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
        .spent = {{puzzle4 >= 1 && puzzle5 >= 1, Extinguisher}, {ipuzzle4 >= 2, NotePad}},
        .onwards = {{tasvar2 >= 2 && puzzle19 < 3, "zoom3"}},
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = puzzle8 >= 1, .ticked = puzzle8 >= 1},
            {.state = tasvar2, .reached = puzzle16 >= 2, .ticked = puzzle16 >= 2},
        },
        .objectivesKnown = panel1 >= 1,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .full = tasvar2 >= 1},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level2

extern "C" Level* createLevel() { return new CaseLevel(level2::theWarmestSeat()); }
