#include "engine/caselevel.h"
#include "levels/level3/facts.h"

namespace level3 {

/// The light is on, and the player has found the brass spider and everything that Merriman sent to Ida.
static const Condition allCluesSeen = lightOn && brassSpiderSeen && spiderCardTaken && ringTaken && greetingCardTaken && greetingCardRead;

/// Case 3, "Nine o'clock, as always": Ida Toll, who runs the telephone exchange, falls silent in the middle of a call.
static Case nineOClock() {
    return {
        .number = 3,
        .start = {{!callFilmSeen, "zoom2"}},
        .rooms = rooms(),
        .views = views(),
        .scenes = scenes(),
        .lookedAt = {
            {.item = NumberSlip, .view = "iner1"},
            {.item = RingBox, .view = "iner2"},
            {.item = PaintedCard, .view = "iner3", .when = paintedCardRefused, .early = "doorFirst"},
            {.item = SmallClock, .view = "iner4"},
            {.item = GreetingBox, .view = "iner5"},
            {.item = GreetingCard, .view = "iner6"},
        },
        .spent = {{strongboxUnlocked, NumberSlip}, {never(), GreetingCard}},
        .follows = {{greatClockReachedNine, Mark(pendulumSteps, 2)}, {numberSlipTaken, numberSlipRead}},
        .stories = stories(),
        .objectives = {
            {.state = idaFound, .reached = heardAboutSleepingIda, .open = !bedroomOpen, .ticked = bedroomOpen},
            {.state = idasKnowledgeFound, .reached = allCluesSeen, .ticked = allCluesSeen, .remark = "alive"},
        },
        .objectivesKnown = heardAboutSilence,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .full = idaFound && idasKnowledgeFound},
        .volumes = {.elsewhere = 0.1},
        .closeDelay = 0,
    };
}

}   // namespace level3

extern "C" Level* createLevel() { return new CaseLevel(level3::nineOClock()); }
