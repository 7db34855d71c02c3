#pragma once
#include "engine/case.h"

// A case on one page: who ate the cake? Two rooms, a door that takes a key in the room itself, a lamp that comes
// back from its use, and a cook who speaks twice from the same panel.

namespace cake {

inline constexpr Variable drawer{"drawer"}, door{"door"}, corner{"corner"}, greeted{"greeted"}, told{"told"};
inline constexpr Variable keyFound{"tasvar1"}, cellarOpen{"tasvar2"}, thiefFound{"tasvar3"};
inline constexpr Item Lamp{1}, Key{2}, Crumbs{3};

inline Case theCake() {
    const StepClip drawerSteps{.clip = "n1.mc1.mc1a", .counts = drawer, .steps = {
        {"a1", tap()},
        {"a2", Take{{{"obj1", Lamp, Variable{"lamp"}}, {"obj2", Key, Variable{"key"}}}}},
    }};
    const StepClip cornerSteps{.clip = "n3.mc3.mc3a", .counts = corner, .steps = {
        {"a1", Drop{.item = Lamp, .otherwise = says(1), .comesBack = true}},
        {"a2", take("obj3", Crumbs)},
    }};
    const StepClip doorSteps{.clip = "mc2.mc2a", .counts = door, .steps = {
        {"a1", Drop{.item = Key, .otherwise = says(2)}},
        {"a2"},
    }};
    const Variable lamp{"lamp"}, key{"key"};
    return {
        .number = 2,
        .rooms = {
            {.scene = "main1", .music = "",
             .spots = {{.closeUp = 1, .done = lamp >= 1 && key >= 1, .shows = {{"a2", drawer >= 1}}}},
             .ways = {{"main2", door >= 1}},
             .pictures = {doorSteps},
             .hints = {{lamp < 1 || key < 1, closeUp(1)}, {door < 1, thisStep()}, {{}, wayTo("main2")}}},
            {.scene = "main2", .music = "",
             .spots = {{.closeUp = 3, .done = corner >= 2}},
             .ways = {{"main1", {}}},
             .hints = {{corner < 2, closeUp(3)}, {{}, wayTo("main1")}}},
        },
        .views = {{"a1", {drawerSteps}}, {"a3", {cornerSteps}}},
        .stories = {
            {.panel = "stxt", .read = greeted, .lines = {{"cook.1", "cook", ""}, {"cook.2", "cook", ""}}, .places = {"main1"}},
            {.panel = "stxt", .read = told, .lines = {{"cook.3", "cook", ""}}, .places = {"main2"}, .when = corner >= 2},
        },
        .objectives = {{keyFound, key >= 1, key < 1}, {cellarOpen, door >= 1, door < 1}, {thiefFound, told >= 1, told < 1}},
        .objectivesKnown = greeted >= 1,
        .hintIds = {0, 1, 2, 3},
        .progressStep = [](int) { return 20; },
    };
}

}   // namespace cake
