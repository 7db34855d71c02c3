#include "engine/caselevel.h"
#include "levels/level6/facts.h"

namespace level6 {

/// Case 6: the inside of a glove. Where, who, and makes him say it.
static Case theInsideOfAGlove() {
    const Condition watchSwings = puzzle25h >= 1 && puzzle61 < 1;
    return {
        .number = 6,
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = PenStand, .view = "iner1", .room = "main1"},
            {.item = CallList, .view = "iner2", .room = "main1"},
            {.item = Map, .view = "iner3", .room = "main1"},
            {.item = PaperBundle, .view = "iner4", .room = "main1"},
            {.item = Mobile, .view = "iner5", .room = "main1"},
            {.item = WoodenBox, .view = "iner6", .room = "main2"},
            {.item = Poster, .view = "iner7", .room = "main2"},
            {.item = KeyBow, .view = "iner8", .room = "main2"},
            {.item = SyringeBox, .view = "iner9", .room = "main3"},
            {.item = SafeBox, .view = "iner10", .room = "main3"},
            {.item = TruthSerum, .view = "iner11", .room = "main3"},
            {.item = LieDetector, .view = "iner12", .room = "main3"},
            {.item = GreenPaper, .view = "iner13", .room = "main1"},
        },
        .spent = {
            {ipuzzle5e >= 1, CallList},
            {puzzle50 >= 1, Mobile},
            {puzzle50 >= 1, GreenPaper},
            {panel4 >= 1, Map},
            {puzzle14g >= 1, Poster},
        },
        .follows = {{dusted >= 1, Mark(puzzle60, 2)}},
        .onwards = {
            {watchSwings, "zoom2"},
            {tasvar2 >= 2 && !watchSwings, "main3"},
            {tasvar1 >= 2 && tasvar2 < 2, "main2"},
            {ipuzzle5c == 1, "iner5"},
            {puzzle50 == 1, "iner3"},
            {panel11 >= 1 && puzzle16 < 1, "a16"},
            {panel9 >= 1 && puzzle61a < 1, "a25"},
        },
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = panel4 >= 1, .ticked = puzzle50 >= 1},
            {.state = tasvar2, .reached = panel7 >= 1, .ticked = puzzle16 >= 1},
            {.state = tasvar3, .reached = panel10 >= 1, .ticked = puzzle61 >= 1},
        },
        .objectivesKnown = panel1 >= 1,
        .meter = {.points = [](int) { return 2; }, .puzzles = 0},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level6

extern "C" Level* createLevel() { return new CaseLevel(level6::theInsideOfAGlove()); }
