#include "engine/caselevel.h"
#include "levels/level4/facts.h"

namespace level4 {

/// Case 4, "The driest shoe in the marsh": for six years, Mina Sorrel has kept the shoe of a man who is thought to have
/// drowned. Now somebody abducts her.
static Case theDriestShoe() {
    return {
        .number = 4,
        .start = {{!knockFilmSeen, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {{.item = VanityBox, .view = "iner1"}, {.item = MachineBook, .view = "iner2"}, {.item = Shoe, .view = "iner3"}},
        .spent = {{leverHandleMade, MachineBook}, {flowerBoxOpen, Shoe}},
        .follows = {{shoeFlowersSeen && mirrorSprayed, allFlowersSeen}, {minasSecretFound >= 2, minasSecretTicked}},
        .onwards = {{worksSecretTicked && !punchFilmSeen, "zoom3"}},
        .stories = stories(),
        .objectives = {
            {.state = minasSecretFound, .reached = heardAboutShoe},
            {.state = worksSecretFound, .reached = ropeTaken, .open = !vanityBoxOpen, .remark = "otherFace"},
        },
        .objectivesKnown = knockFilmSeen,
        .meter = {.points = [](int) { return 4; }, .puzzles = 0, .full = worksSecretTicked},
        .volumes = {.elsewhere = 0.3},
    };
}

}   // namespace level4

extern "C" Level* createLevel() { return new CaseLevel(level4::theDriestShoe()); }
