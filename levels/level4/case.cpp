#include "engine/caselevel.h"
#include "levels/level4/facts.h"

namespace level4 {

/// Case 4, "The driest shoe in the marsh": Mina Sorrel has kept a drowned man's shoe for six years. Now somebody abducts her.
static Case theDriestShoe() {
    return {
        .number = 4,
        .start = {{knockFilmSeen < 1, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {{.item = VanityBox, .view = "iner1"}, {.item = MachineBook, .view = "iner2"}, {.item = Shoe, .view = "iner3"}},
        .spent = {{cuttingMachineSteps >= 3, MachineBook}, {flowerBoxSteps >= 3, Shoe}},
        .follows = {{shoeFlowersSeen >= 1 && mirrorSprayed >= 1, allFlowersSeen}, {minasSecretFound >= 2, shoeObjectiveTicked}},
        .onwards = {{worksSecretFound >= 2 && punchFilmSeen < 1, "zoom3"}},
        .stories = stories(),
        .objectives = {
            {.state = minasSecretFound, .reached = heardAboutShoe >= 1},
            {.state = worksSecretFound, .reached = ropeTaken >= 1, .open = vanityBoxSteps < 1, .remark = "otherFace"},
        },
        .objectivesKnown = knockFilmSeen >= 1,
        .meter = {.points = [](int) { return 4; }, .puzzles = 0, .full = worksSecretFound >= 2},
        .volumes = {.elsewhere = 0.3},
    };
}

}   // namespace level4

extern "C" Level* createLevel() { return new CaseLevel(level4::theDriestShoe()); }
