#include "engine/caselevel.h"
#include "levels/level6/facts.h"

namespace level6 {

/// Case 6, "The inside of a glove": the inspector finds out where a telephone was and whose glove she has, and makes
/// the glove's owner confess.
static Case theInsideOfAGlove() {
    const Condition pocketWatchFilmDue = serumInTea && !pocketWatchFilmSeen;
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
            {lastMastFound, CallList},
            {phonesRouteTraced, Mobile},
            {phonesRouteTraced, GreenPaper},
            {heardAboutPhonesRoute, Map},
            {steelCabinetOpen, Poster},
        },
        .follows = {
            {gloveDusted, Mark(inkPowderSteps, 2)},
            // Old saved games lack `gloveDusted` and `planChestOpen`.
            {inkPowderUsed, gloveDusted},
            {posterTaken, planChestOpen},
        },
        .onwards = {
            {pocketWatchFilmDue, "zoom2"},
            {gloveWearerTicked && !pocketWatchFilmDue, "main3"},
            {phonesRouteTicked && !gloveWearerTicked, "main2"},
            {phoneLockSolved && !telephoneUnlocked, "iner5"},
            {phonesRouteTraced && !phonesRouteOnMap, "iner3"},
            {heardAboutOilyFingers && !cupPrintsCompared && !gloveWearerTicked, "a16"},
            {heardAboutSugarWater && !ottoUnmasked, "a25"},
        },
        .stories = stories(),
        .objectives = {
            {.state = phonesRouteFound, .reached = heardAboutPhonesRoute, .ticked = phonesRouteTraced},
            {.state = gloveWearerFound, .reached = heardAboutOttosCup, .ticked = cupPrintsCompared},
            {.state = truthFound, .reached = heardAboutMothsCell, .ticked = pocketWatchFilmSeen},
        },
        .objectivesKnown = heardAboutTelephone,
        .meter = {.points = [](int) { return 2; }, .puzzles = 0},
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace level6

extern "C" Level* createLevel() { return new CaseLevel(level6::theInsideOfAGlove()); }
