#include "engine/puzzles/pairs.h"
#include "levels/level2/facts.h"

namespace level2 {

// ---------------------------------------------------------------- films, with their own music

static const Scene telephone{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = telephoneSteps,
        .steps = {
            {"a1", play()},
            {"a2", Page{.line = {"zoom2.1", "gloves", "text1"}, .button = "t1"}},
            {"a3"},
        },
        .cues = {
            {"p1", "phonerings"}, {"p2", "hello"}, {"p3", "opendoor1"}, {"p4", "headpunch"}, {"s2", "pain"}, {"p5", "bodyfall"},
            {"p6", "fireburn"},
        },
    },
    .next = "main1",
    .music = "zoom2bg",
};

static const Scene shadows{
    .scene = "zoom3",
    .picture = {
        .clip = "zm3",
        .counts = shadowsSteps,
        .steps = {
            {"a1", play()},
            {"a2", Page{.line = {"zoom3.1", "ludo", "text5", "amused"}, .button = "t1"}},
            {"a3", Page{.line = {"zoom3.2", "wren", "text6"}, .button = "t1"}},
            {"a4"},
        },
        .cues = {{"p1", "headpunch"}, {"p2", "bodyfall"}, {"p3", "ouch"}},
    },
    .next = "cong",
    .music = "zoom2bg",
};

// ---------------------------------------------------------------- nine hats and their owners

static const Scene hatsAndOwners{
    .scene = "zoom51",
    .picture = {
        .clip = "puzz2",
        .counts = hatsMatched,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<Pairs>({.pairs = 9, .faceDown = true, .sound = "sound33"}),
                .meterSteps = 0,
                .bar = Solve::Bar{.skip = 1, .explains = "hats"},
            },
            .help = Help{"hatsSolved", 20067},
        }},
    },
    .next = "main2",
    .opens = "a14",
    .back = "main2",
};

std::vector<Scene> scenes() { return {telephone, shadows, hatsAndOwners}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = heardAboutFire,
            .lines = {{"stxt.1", "wren", "text2", "worried"}},
            .places = {"main1"},
            .when = telephoneFilmSeen,
        },
        {.panel = "stxt2", .read = heardAboutMissingFloor, .lines = {{"stxt2.1", "wren", "text3"}}, .places = {"a8"}},
        {.panel = "stxt4", .read = heardAboutLudo, .lines = {{"stxt4.1", "wren", "text4"}}, .places = {"main2"}},
    };
}

}   // namespace level2
