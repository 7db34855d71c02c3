#include "engine/caselevel.h"
#include "levels/level3/facts.h"

namespace level3 {

/// The light, what it shows, and all that Merriman sent to Ida.
static const Condition allCluesSeen =
    puzzle18 >= 1 && puzzle17 >= 1 && ipuzzle2c >= 1 && ipuzzle2d >= 1 && ipuzzle5 >= 3 && ipuzzle6 >= 1;

/// Case 3: nine o'clock, as always. Ida Toll hears everything, and has fallen silent in mid-sentence.
static Case nineOClock() {
    return {
        .number = 3,
        .start = {{puzzle31 < 5, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = ScenePaper, .view = "iner1"},
            {.item = RingBox, .view = "iner2"},
            {.item = PaintedCard, .view = "iner3", .when = puzzle8a >= 1, .early = "doorFirst"},
            {.item = AnalogClock, .view = "iner4"},
            {.item = GreetingBox, .view = "iner5"},
            {.item = GreetingCard, .view = "iner6"},
        },
        .spent = {{puzzle3c >= 1, ScenePaper}, {never(), GreetingCard}},
        .follows = {{struck >= 1, Mark(puzzle10, 2)}, {puzzle1 >= 1, ipuzzle1}},
        .stories = stories(),
        .objectives = {
            {.state = tasvar1, .reached = panel4 >= 1, .open = puzzle51 < 1, .ticked = puzzle51 >= 1},
            {.state = tasvar2, .reached = allCluesSeen, .ticked = allCluesSeen, .remark = "alive"},
        },
        .objectivesKnown = panel1 >= 1,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .full = tasvar1 >= 1 && tasvar2 >= 1},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level3

extern "C" Level* createLevel() { return new CaseLevel(level3::nineOClock()); }
