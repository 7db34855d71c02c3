#include "engine/caselevel.h"
#include "levels/level3/facts.h"

namespace level3 {

/// The light is on, and the player has found the brass spider and everything that Merriman sent to Ida.
static const Condition allCluesSeen =
    lightOn >= 1 && brassSpiderSeen >= 1 && spiderCardTaken >= 1 && ringTaken >= 1 && greetingBoxSteps >= 3 && greetingCardRead >= 1;

/// Case 3, "Nine o'clock, as always": Ida Toll, who runs the telephone exchange, falls silent in the middle of a call.
static Case nineOClock() {
    return {
        .number = 3,
        .start = {{callSteps < 5, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = ScenePaper, .view = "iner1"},
            {.item = RingBox, .view = "iner2"},
            {.item = PaintedCard, .view = "iner3", .when = paintedCardRefused >= 1, .early = "doorFirst"},
            {.item = AnalogClock, .view = "iner4"},
            {.item = GreetingBox, .view = "iner5"},
            {.item = GreetingCard, .view = "iner6"},
        },
        .spent = {{strongboxUnlocked >= 1, ScenePaper}, {never(), GreetingCard}},
        .follows = {{greatClockAtNine >= 1, Mark(pendulumSteps, 2)}, {scenePaperTaken >= 1, scenePaperRead}},
        .stories = stories(),
        .objectives = {
            {.state = idaFound, .reached = heardAboutSleepingIda >= 1, .open = pairsFound < 1, .ticked = pairsFound >= 1},
            {.state = idasKnowledgeFound, .reached = allCluesSeen, .ticked = allCluesSeen, .remark = "alive"},
        },
        .objectivesKnown = heardAboutSilence >= 1,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .full = idaFound >= 1 && idasKnowledgeFound >= 1},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level3

extern "C" Level* createLevel() { return new CaseLevel(level3::nineOClock()); }
