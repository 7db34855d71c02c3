#include "engine/puzzles/pairs.h"
#include "levels/level3/facts.h"

namespace level3 {

// ---------------------------------------------------------------- Ida calls

static const Scene call{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = callSteps,
        .steps = {
            {"a1", play()},
            {"a2", Page{.line = {"zoom2.1", "ida", "text1", "amused"}, .button = "t1", .sound = "fix"}},
            {"a3", Page{.line = {"zoom2.2", "ida", "text2"}, .button = "t1", .sound = "fix"}},
            {"a4", Page{.line = {"zoom2.3", "ida", "text3"}, .button = "t1", .sound = "fix"}},
            {"a5", Page{.line = {"zoom2.4", "ida", "text4", "worried"}, .button = "t1", .sound = "fix"}},
            {"a6"},
        },
        .cues = {{"p1", "rings"}, {"p2", "hello"}},
    },
    .next = "main1",
    .music = "MsoundBg3b",
    .speech = {.music = 0},
};

// ---------------------------------------------------------------- six people and the things they always need

static const Scene townsfolk{
    .scene = "zoom51",
    .picture = {
        .clip = "puzz2",
        .counts = bedroomOpen,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<Pairs>({.pairs = 6, .sound = "sound17"}),
                .meterSteps = 0,
                .bar = Solve::Bar{.skip = 1, .explains = "pairs"},
            },
            .help = Help{"pairsSolved", 20067},
        }},
    },
    .next = "main2",
    .opens = "a16",
    .back = "main2",
};

std::vector<Scene> scenes() { return {call, townsfolk}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = heardAboutSilence,
            .lines = {{"stxt.1", "wren", "text5", "worried"}},
            .places = {"main1"},
            .when = callFilmSeen,
            .after = 0,
        },
        {
            .panel = "stxt2",
            .read = heardAboutNightlyCall,
            .lines = {{"stxt2.1", "dobbs", "text8"}},
            .places = {"main1"},
            .when = officeDoorOpen,
            .after = 250,
        },
        {
            .panel = "stxt4",
            .read = heardAboutSpider,
            .lines = {{"stxt4.1", "dobbs", "text6"}, {"stxt4.2", "wren", "text7"}},
            .places = {"a17"},
            .after = 250,
        },
        {
            .panel = "stxt1",
            .read = heardAboutSleepingIda,
            .lines = {{"stxt1.1", "wren", "text9"}},
            .places = {"main2"},
            .when = bedroomOpen,
            .after = 250,
        },
    };
}

}   // namespace level3
