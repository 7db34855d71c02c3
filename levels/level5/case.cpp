#include "engine/caselevel.h"
#include "levels/level5/facts.h"

namespace level5 {

/// Case 5, "The other lamp post": the inspector looks for a man whose arm clicks, and finds Dr Pell hurt.
static Case theOtherLampPost() {
    return {
        .number = 5,
        .start = {{!arrivalFilmSeen, "zoom2"}, {crashFilmSeen, "main2"}},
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
        .spent = {{safeOpen, IdCard}, {medicalKitUnlocked, BrassKey}, {lacquerBoxUnlocked, MakeupKit}},
        .follows = {
            {allCabinetFlapsOpen && idCardSeen, safeCodeKnown},
            {safeOpen && lightBoxOn, metalBoxCodeKnown},
            {easelUncovered && makeupKitOpen, lacquerBoxOrderKnown},
            {firstAidKitTaken, Mark(wardrobeSteps, 4)},   // nothing is left to do at the wardrobe
        },
        .onwards = {{clickingArmTicked && !crashFilmSeen, "zoom1"}},
        .stories = stories(),
        .objectives = {
            {.state = clickingArmFound, .reached = heardAboutMothTattoo},
            {.state = doctorsKnowledgeFound, .reached = heardAboutPellsPatient},
        },
        .objectivesKnown = heardAboutClickingArm,
        .meter = {.points = [](int) { return 2; }, .taps = 1, .puzzles = 0, .full = doctorBandaged},
    };
}

}   // namespace level5

extern "C" Level* createLevel() { return new CaseLevel(level5::theOtherLampPost()); }
