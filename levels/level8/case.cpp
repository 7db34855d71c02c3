#include "engine/caselevel.h"
#include "levels/level8/facts.h"

namespace level8 {

/// Case 8: home by midnight. The prison is under water, and the wrong man sits in its third cell.
static Case homeByMidnight() {
    return {
        .number = 8,
        .start = {{zm1 < 1, "zoom1"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = Coin, .view = "iner1", .when = puzzle21 >= 1},
            {.item = AluminiumBox, .view = "iner2"},
            {.item = GumPacket, .view = "iner3"},
            {.item = CluePaper, .view = "iner4"},
            {.item = PrisonerCard, .view = "iner5"},
        },
        .spent = {
            {puzzle22 >= 2, Coin},
            {puzzle5 >= 2, Hammer},
            {puzzle5 >= 2, EquationPaper},
            {panel4 >= 1, CluePaper},
            {puzzle9 >= 1, PrisonerCard},
        },
        .follows = {
            {puzzle17 >= 2 && puzzle21 >= 2 && ipuzzle1 >= 1, ipuzzle2a},
            {puzzle8 >= 1, ipuzzle5},
            {puzzle25 >= 2, puzzle14a},   // who came to the cups by themselves needn't be sent there
        },
        .onwards = {
            {panel7 >= 1 && zm2 < 4, "zoom2"},
            {panel4 >= 1 && panel7 < 1, "main3"},
        },
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = puzzle7 >= 2},
            {.state = tasvar2, .reached = puzzle14 >= 3, .open = puzzle1 < 2, .ticked = ipuzzle4 >= 1},
            {.state = tasvar3, .reached = puzzle23 >= 8, .open = tasvar2 >= 2},
        },
        .objectivesKnown = zm1 >= 6,
        .meter = {.points = [](int) { return 3; }, .puzzles = 0, .full = puzzle23 >= 8},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level8

extern "C" Level* createLevel() { return new CaseLevel(level8::homeByMidnight()); }
