#include "engine/caselevel.h"
#include "levels/level4/facts.h"

namespace level4 {

/// Case 4: the driest shoe in the marsh. Mina Sorrel has kept it for six years, and somebody wants neither to be found.
static Case theDriestShoe() {
    return {
        .number = 4,
        .start = {{puzzle18 < 1, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {{.item = VanityBox, .view = "iner1"}, {.item = MachineBook, .view = "iner2"}, {.item = Shoe, .view = "iner3"}},
        .spent = {{puzzle14 >= 3, MachineBook}, {puzzle4 >= 3, Shoe}},
        .follows = {{ipuzzle3a >= 1 && puzzle6 >= 1, ipuzzle3b}, {tasvar1 >= 2, puzzle19}},
        .onwards = {{tasvar2 >= 2 && puzzle55 < 1, "zoom3"}},
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = panel3 >= 1},
            {.state = tasvar2, .reached = puzzle17a >= 1, .open = ipuzzle1 < 1, .remark = "otherFace"},
        },
        .objectivesKnown = puzzle18 >= 1,
        .meter = {.points = [](int) { return 4; }, .puzzles = 0, .full = tasvar2 >= 2},
        .volumes = {.elsewhere = 0.3},
    };
}

}   // namespace level4

extern "C" Level* createLevel() { return new CaseLevel(level4::theDriestShoe()); }
