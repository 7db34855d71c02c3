#pragma once
#include "engine/case.h"

// A case on one page: who ate the cake? In the kitchen a drawer, a door that takes its key in the room itself, and
// the cook, who speaks twice from one panel. In the cellar a dark corner, and a cupboard that opens when he has spoken.

namespace cake {

inline constexpr Variable drawer{"drawer"}, lamp{"lamp"}, key{"key"}, door{"door"}, corner{"corner"}, seen{"seen"};
inline constexpr Variable cupboard{"cupboard"}, lit{"lit"}, proven{"proven"}, lastPiece{"lastPiece"}, film{"film"};
inline constexpr Variable greeted{"greeted"}, told{"told"};
inline constexpr Variable keyFound{"tasvar1"}, cellarOpen{"tasvar2"}, thiefFound{"tasvar3"};
inline constexpr Item Lamp{1}, Key{2}, Crumbs{3};

inline const StepClip kitchenDrawer{.clip = "n1.mc1.mc1a", .counts = drawer, .steps = {
    {"a1", tap()},
    {"a2", Take{{{"obj1", Lamp, lamp}, {"obj2", Key, key}}}},
}};
inline const StepClip cellarDoor{.clip = "mc2.mc2a", .counts = door, .steps = {
    {"a1", Drop{.item = Key, .otherwise = {says("noKey", !holds(Key)), says("locked")}, .anyCorner = true}},
    {"a2"},
}};
inline const StepClip darkCorner{.clip = "n3.mc3.mc3a", .counts = corner, .steps = {
    {"a1", Drop{.item = Lamp, .otherwise = says("dark"), .comesBack = true, .scores = false}},
    {"a2", take("obj3", Crumbs)},
}};
inline const StepClip crumbs{.clip = "mc", .counts = seen, .steps = {{"a1", tap()}, {"a2", Leave{}}}};
inline const StepClip cakeCupboard{.clip = "mc4.mc4a", .counts = cupboard, .steps = {
    {"a1", Collect{{{{.item = Lamp}, lit, "lamp"}, {{.item = Crumbs, .ready = seen >= 1}, proven, "crumbs"}}}},
    {"a1", Wait{.until = told >= 1, .otherwise = says("locked")}},
    {"a2", Open{"a4"}},
    {"a2"},
}, .cues = {{.at = "m1", .message = "cupboard"}}};
inline const StepClip pieceOfCake{.clip = "n4", .counts = lastPiece, .steps = {{"", tap()}, {""}}};
inline const StepClip confession{.clip = "zm1", .counts = film, .steps = {
    {"a1", Page{.line = {"cook.4", "cook", ""}, .button = "t1"}},
}};

inline Case theCake() {
    return {
        .number = 2,
        .rooms = {
            {.scene = "main1", .music = "clock",
             .spots = {{.closeUp = 1, .done = lamp >= 1 && key >= 1, .shows = {{"a2", drawer >= 1}}}},
             .ways = {{"main2", door >= 1}},
             .pictures = {cellarDoor},
             .hints = {{lamp < 1 || key < 1, closeUp(1)}, {door < 1, thisStep()}, {{}, wayTo("main2")}}},
            {.scene = "main2", .music = "clock", .ambience = "draught", .speech = {.music = 0},
             .spots = {{.closeUp = 3, .done = corner >= 2, .marked = corner == 1},
                       {.closeUp = 4, .done = cupboard < 2 || lastPiece >= 1}},
             .ways = {{"main1", {}}},
             .pictures = {cakeCupboard},
             .hints = {{lamp < 1, closeUp(1)}, {corner < 2, closeUp(3)}, {seen < 1, lookAt(Crumbs)}, {{}, thisStep()}, {{}, closeUp(4)}}},
        },
        .views = {{"a1", {kitchenDrawer}}, {"a3", {darkCorner}}, {"a4", {pieceOfCake}}, {"iner1", {crumbs}}},
        .cutScenes = {{.scene = "zoom1", .film = confession, .next = "main1", .music = "clock", .ambience = "draught"}},
        .lookedAt = {{.item = Crumbs, .view = "iner1", .when = seen < 1, .room = "main2"}},
        .onwards = {{lastPiece >= 1 && film < 1, "zoom1"}},
        .stories = {
            {.panel = "stxt", .read = greeted, .lines = {{"cook.1", "cook", ""}, {"cook.2", "cook", ""}}, .places = {"main1"}},
            {.panel = "stxt", .read = told, .lines = {{"cook.3", "cook", ""}}, .places = {"main2"}, .when = lit >= 1 && proven >= 1},
        },
        .objectives = {
            {keyFound, key >= 1, key < 1},
            {cellarOpen, door >= 1, door < 1},
            {.state = thiefFound, .reached = film >= 1, .open = film < 1, .card = "task.card", .ticked = told >= 1},
        },
        .objectivesKnown = greeted >= 1,
        .hintIds = {0, 1, 2, 3, 4},
        .progressStep = [](int) { return 10; },
        .meterFull = told >= 1,
        .tapsScore = true,
        .touchScores = true,
        .achievement = lastPiece >= 1,
        .volumes = {.room = {}, .elsewhere = 0.1},
        .closeDelay = 0,
    };
}

}   // namespace cake
