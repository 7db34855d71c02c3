#include "levels/level1/facts.h"
#include "levels/level1/puzzles.h"

// ---------------------------------------------------------------- how the night began

static const CutScene crash{
    .scene = "zoom1",
    .film = {
        .clip = "zm1",
        .counts = puzzle17,
        .steps = {
            {"a1", play("ambulance")},
            {"a2", Page{.line = {"zoom1.1", "wren", "text1"}, .button = "t1", .sound = "ambulance"}},
            {"a3", Page{.line = {"zoom1.2", "gloves", "text2"}, .button = "t2", .sound = "ambulance"}},
            {"a4", Page{.line = {"zoom1.3", "dobbs", "text3"}, .button = "t3"}},
        },
        .cues = {{"p1", "carclash"}, {"p2", "photoburn"}, {"p3", "jail"}, {"p4", "arrest"}, {"p5", "laugh"}, {"p6", "ambulance"}},
    },
    .next = "zoom2",
};

static const CutScene arrival{
    .scene = "zoom2",
    .film = {
        .clip = "zm2",
        .counts = puzzle16,
        .steps = {{"a1", play()}, {"a2"}},
        .cues = {{"p1", "cardoorslide"}, {"p2", "ribbonremove"}, {"p3", "cinematic"}, {"p4", "tape"}},
    },
    .next = "main1",
};

std::vector<CutScene> films() { return {crash, arrival}; }

// ---------------------------------------------------------------- who says what, and when

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = panel1,
            .lines = {
                {"stxt.1", "dobbs", "text4"},
                {"stxt.2", "wren", "text5"},
                {"stxt.3", "dobbs", "text6"},
                {"stxt.4", "wren", "text7"},
            },
            .places = {"main1"},
            .when = puzzle16 >= 1,
            .skipSilences = true,
        },
        {
            .panel = "stxt1",
            .read = panel2,
            .lines = {{"stxt1.1", "wren", "text8"}, {"stxt1.2", "wren", "text9"}},
            .places = {"main1", "main2"},
            .when = ipuzzle2 >= 5,
            .after = 300,
        },
        {.panel = "stxt2", .read = panel3, .lines = {{"stxt2.1", "wren", "text10"}}, .places = {"a8"}, .after = 800},
        {.panel = "stxt3", .read = panel4, .lines = {{"stxt3.1", "wren", "text11"}}, .places = {"a15"}, .after = 500},
        {
            .panel = "stxt4",
            .read = panel5,
            .lines = {{"stxt4.1", "wren", "text12"}, {"stxt4.2", "wren", "text13"}},
            .places = {"main2"},
            .when = puzzle15 >= 5,
            .after = 250,
        },
    };
}

// ---------------------------------------------------------------- a joke of Otto's

PuzzleScreen engineOnTheWall() {
    return {
        .scene = "zoom51",
        .puzzle = {.puzzle = puzzleOf<SlidingPieces>(enginePlate), .board = "zm51"},
        .solved = puzzle51,
        .skip = 1,
        .hint = 8,
        .paidId = 20067,
        .instructions = 9,
        .back = "main2",
        .opens = "a16",
    };
}
