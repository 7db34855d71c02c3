#include "engine/caselevel.h"
#include "levels/level5/facts.h"

namespace level5 {

/// Case 5: the other lamp post. The doctor has set every arm in town, and now somebody has to bandage his.
static Case theOtherLampPost() {
    return {
        .number = 5,
        .start = {{puzzle16 < 1, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = File, .view = "iner1", .room = "main1"},
            {.item = IdCard, .view = "iner2", .room = "main1"},
            {.item = MedicalKit, .view = "iner3", .room = "main1"},
            {.item = BrassKey, .view = "iner4", .room = "main1"},
            {.item = MakeupKit, .view = "iner5", .room = "main2"},
            {.item = FirstAidKit, .view = "iner6", .room = "main2"},
        },
        .spent = {{puzzle4 >= 3, IdCard}, {ipuzzle3 >= 2, BrassKey}, {puzzle13 >= 2, MakeupKit}},
        .follows = {
            {puzzle2 >= 4 && ipuzzle2 >= 1, puzzle2c},
            {puzzle4 >= 3 && puzzle7 >= 3, ipuzzle2d},
            {puzzle10 >= 1 && ipuzzle5 >= 1, puzzle10a},
            {puzzle17 >= 1, Mark(puzzle12, 4)},
        },
        .onwards = {{tasvar1 >= 2 && puzzle18 < 3, "zoom1"}},
        .stories = stories(),
        .objectives = {{.state = tasvar1, .reached = panel2 >= 1}, {.state = tasvar2, .reached = panel4 >= 1}},
        .objectivesKnown = panel1 >= 1,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .puzzles = 0, .full = puzzle16 >= 4},
    };
}

}   // namespace level5

extern "C" Level* createLevel() { return new CaseLevel(level5::theOtherLampPost()); }
