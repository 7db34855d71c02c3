#pragma once
#include "engine/case.h"

// A small but complete case, with every kind of row there is. The player finds out who ate the cake. The kitchen has a
// drawer, a cookbook, a cat, a blind with the garden behind it, and a door that takes its key in the room itself. The
// cellar has a dark corner with a mouse hole in it, candles that light by themselves, and a cupboard with a tin in it.
// The cook speaks twice, and confesses in a film.

namespace cake {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// In the kitchen
inline constexpr Variable drawerSteps{"drawer"}, keyTaken{"key"};
inline const Condition drawerOpen = drawerSteps >= 1, lampTaken = drawerSteps >= 2;
inline constexpr Variable cookbookSteps{"page"}, recipeRead{"recipe"}, cookbookHelpBought{"slide"};
inline constexpr Variable cellarDoorOpen{"door"}, catStroked{"cat"};
inline constexpr Variable blindRaised{"blind"};   ///< 2: it was up, and is down again
inline constexpr Variable gardenSeen{"looked"}, footprintsSeen{"footprints"};

// In the cellar
inline constexpr Variable cornerSteps{"corner"}, crumbsSeen{"seen"}, mouseFed{"mouse"};
inline const Condition cornerLit = cornerSteps >= 1, crumbsTaken = cornerSteps >= 2;
inline constexpr Variable firstCandleLit{"candle"}, otherCandleLit{"candle2"};   ///< the other candle: 2 once it is lit
inline constexpr Variable cupboardSteps{"cupboard"}, cupboardLit{"lit"}, crumbsShown{"proven"}, cupboardOpen{"opened"};
inline constexpr Variable tinSteps{"tin"}, wiringSolved{"wires"};
inline const Condition cakeTinOpen = tinSteps >= 3;

// What the cook says
inline constexpr Variable heardGreeting{"greeted"}, heardAboutApron{"told"}, confessionSteps{"film"};
inline const Condition heardConfession = confessionSteps >= 2;

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable keyFound{"tasvar1"}, cellarOpen{"tasvar2"}, thiefFound{"tasvar3"};

inline constexpr Item Lamp{1}, Key{2}, Crumbs{3};

/// A lock with one button. It opens at the second press; the first only shows a message.
class Knob : public Puzzle {
public:
    struct Config { Name button, says; };
    Knob(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
        board()[config_.button].on(Touch::click, "puzzle", whileAlive([this] { press(); }));
    }
    void deal() override { presses_ = 0; }
    bool solved() const override { return presses_ >= 2; }
    Clip* next() override { return &board()[config_.button]; }

private:
    void press() {
        if (++presses_ == 1) say(config_.says);
        checkSolved();
    }
    const Config config_;
    int presses_ = 0;
};

// ---------------------------------------------------------------- the kitchen

inline const StepClip kitchenDrawer{.clip = "mc1", .counts = drawerSteps, .steps = {
    {"a1", tap()},
    {"a2", Take{{{"obj1", Lamp}, {"obj2", Key, keyTaken, 2}}}},
}};
inline const StepClip cookbook{.clip = "mc2", .counts = cookbookSteps, .steps = {
    {.label = "a1", .deed = Tap{.meterSteps = 0}, .help = Help{"book", 7, cookbookHelpBought}},
    {"a2", Tap{.meterSteps = 0}},
    {"a3", play(), {}, recipeRead},
}, .startsOver = true, .startOverButton = "first"};
inline const StepClip cellarDoor{.clip = "mc2.mc2a", .counts = cellarDoorOpen, .steps = {
    {"a1", Drop{.item = Key, .otherwise = {says("noKey", !holds(Key)), says("locked")}, .anyCorner = true}},
    {"a2"},
}};
inline const StepClip cord{.clip = "cord", .steps = {{"a1", Lever{}, {}, blindRaised}}};
inline const StepClip window{.clip = "window", .counts = gardenSeen, .steps = {
    {"a1", Enter{.scene = "zoom2", .ready = blindRaised, .otherwise = says("dark")}},
    {"a2"},
}};
inline const StepClip garden{.clip = "zm2", .counts = footprintsSeen, .steps = {{"a1", tap()}, {"a2"}}};
inline const StepClip sleepingCat{.clip = "cat", .counts = catStroked, .steps = {{"a1", tap()}, {"a2"}}, .startsOver = true, .optional = true};

// ---------------------------------------------------------------- the cellar

inline const StepClip mouseHole{.clip = "hole", .counts = mouseFed, .steps = {
    {"a1", Drop{.item = Crumbs, .comesBack = true, .meterSteps = 0}},
    {"a2"},
}};
inline const StepClip darkCorner{.clip = "mc3", .counts = cornerSteps, .steps = {
    {"a1", Drop{.item = Lamp, .otherwise = says("dark"), .comesBack = true, .meterSteps = 0}},
    {"a2", take("obj3", Crumbs)},
}};
inline const StepClip web{.clip = "web", .counts = cornerSteps, .steps = {{"a1", Wait{never()}}, {"a2"}}};
inline const StepClip firstCandle{.clip = "candle1", .counts = firstCandleLit, .steps = {{"a1", Wait{cornerLit}}, {"a2"}}};
inline const StepClip otherCandle{.clip = "candle2", .counts = otherCandleLit, .steps = {
    {"a1", Wait{cornerLit}, {}, Mark(otherCandleLit, 2)},
    {"a2"},
}};
inline const StepClip crumbs{.clip = "mc", .counts = crumbsSeen, .steps = {{"a1", tap()}, {"a2", Leave{}}}};
inline const StepClip cakeCupboard{.clip = "mc4.mc4a", .counts = cupboardSteps, .steps = {
    {"a1", Collect{{
        {{.item = Lamp, .ready = crumbsTaken}, cupboardLit, "lamp"},
        {{.item = Crumbs, .ready = crumbsSeen && mouseFed}, crumbsShown, "crumbs"},
    }}},
    {"a1", Wait{.until = heardAboutApron, .otherwise = says("locked")}},
    {"a2", Open{"a4"}, {}, cupboardOpen},
    {"a2"},
}, .cues = {{.at = "m1", .message = "cupboard"}}};
inline const StepClip cakeTin{.clip = "mc4", .counts = tinSteps, .steps = {
    {"a1", Solve{.puzzle = puzzleOf<Knob>({"knob", "again"}), .skipSound = "", .meterSteps = MeterSteps(2, 1)}},
    {"a1", Enter{"zoom51", "slot"}},
    {"a2", Tap{.ready = recipeRead, .otherwise = says("noRecipe")}},
    {"a3"},
}};
inline const StepClip wiring{.clip = "zm51", .counts = wiringSolved, .steps = {{
    .label = "",
    .deed = Solve{.puzzle = puzzleOf<Knob>({"knob", "again"}), .meterSteps = 0, .bar = Solve::Bar{.skip = 1, .explains = "wires"}},
    .help = Help{"wiresSolved", 8},
}}};
inline const StepClip confession{.clip = "zm1", .counts = confessionSteps, .steps = {
    {"a1", Page{.line = {"cook.4", "cook", ""}, .button = "t1"}},
    {"a2", Page{.line = {"cook.5", "cook", ""}, .button = "t1"}},
}};

inline Case theCake() {
    return {
        .number = 24,
        .rooms = {
            {.scene = "main1", .music = "clock",
             .spots = {1, {2, always(), !recipeRead}, 5},
             .shows = {{"mc1", "a2", drawerOpen}, {"mc1.lamp", gone, lampTaken}},
             .ways = {{"main2", cellarDoorOpen}},
             .pictures = {cellarDoor, sleepingCat},
             .hints = {closeUp(3)},
             .welcome = "purr", .welcomes = cellarDoorOpen},
            {.scene = "main2", .music = "clock", .ambience = "draught", .speech = {.music = 0},
             .spots = {3, {4, cupboardOpen && !cakeTinOpen, !cakeTinOpen}},
             .ways = {{.to = "main1", .marked = !recipeRead}},
             .pictures = {web, firstCandle, otherCandle, cakeCupboard}},
        },
        .views = {{"a1", {kitchenDrawer}}, {"a2", {cookbook}}, {"a3", {mouseHole, darkCorner}}, {"a4", {cakeTin}},
                  {"a5", {window, cord}}, {"iner1", {crumbs}}},
        .scenes = {
            {.scene = "zoom51", .picture = wiring, .next = "main2", .opens = "a4", .back = "main2", .wide = true, .music = ""},
            {.scene = "zoom2", .picture = garden, .next = "main1", .opens = "a5", .back = "main1"},
            {.scene = "zoom1", .picture = confession, .next = "main1"},
        },
        .lookedAt = {{.item = Crumbs, .view = "iner1", .when = !crumbsSeen, .room = "main2"}},
        .onwards = {{cakeTinOpen && !heardConfession, "zoom1"}, {heardConfession, "main1"}},
        .stories = {
            {.panel = "stxt", .read = heardGreeting, .lines = {{"cook.1", "cook", ""}, {"cook.2", "cook", "", "worried", "item3"}},
             .places = {"main1"}},
            {.panel = "stxt", .read = heardAboutApron, .lines = {{"cook.3", "cook", ""}}, .places = {"main2"},
             .when = cupboardLit && crumbsShown},
        },
        .objectives = {
            {keyFound, keyTaken},
            {cellarOpen, cellarDoorOpen},
            {.state = thiefFound, .reached = cakeTinOpen, .card = "task.card", .ticked = heardAboutApron},
        },
        .objectivesKnown = heardGreeting,
        .meter = {.points = [](int) { return 5; }, .taps = 1, .full = heardAboutApron},
        .achievement = cakeTinOpen,
        .volumes = {.elsewhere = 0.1},
    };
}

}   // namespace cake
