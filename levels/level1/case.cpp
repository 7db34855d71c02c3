#include "engine/caselevel.h"
#include "levels/level1/facts.h"

namespace level1 {

/// Case 1: the only lamp post. A car has hit it, and the man who mended the brakes sits in a cell.
static Case theOnlyLampPost() {
    return {
        .number = 1,
        .start = {{puzzle17 < 4, "zoom1"}, {puzzle16 < 1, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {{Box, "iner1"}, {AirPurifier, "iner2"}, {ShortStick, "iner3"}, {ToolBox, "iner4"}},
        .spent = {{panel2 >= 1, AirPurifier}},
        .follows = {
            {puzzle16 >= 1, {puzzle1, 2}},
            {puzzle7 >= 2 && puzzle10 >= 1, puzzle10a},
            {puzzle8 >= 3, ipuzzle6},
        },
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = panel2 >= 1, .open = ipuzzle2 < 5},
            {.state = tasvar2, .reached = panel5 >= 1, .open = puzzle15 < 5},
        },
        .objectivesKnown = panel1 >= 1 && toturial1 >= 1,
        .hintIds = {0, 0, 6, 1, 5, 2, 3, 7, 8, 9, 12, 10, 13, 11, 14, 15},
        .meter = {.points = [](int before) { return before < 59 ? 3 : 4; }},
        .closeDelay = 150,
        .tutorial = Tutorial{
            .offered = panel1 >= 1,
            .room = "main1",
            .lessonView = "a8",
            .lessonDue = puzzle8 == 2,
            .lesson = ipuzzle6,
            .learned = puzzle8 >= 3,
        },
    };
}

}   // namespace level1

extern "C" Level* createLevel() { return new CaseLevel(level1::theOnlyLampPost()); }
