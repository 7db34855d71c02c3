#include "levels/level8/facts.h"
#include "levels/level8/threecups.h"
#include "levels/level8/wires.h"

namespace level8 {

// ---------------------------------------------------------------- films

static const Scene highWater{
    .scene = "zoom1",
    .picture = {
        .clip = "zm1",
        .counts = highWaterSteps,
        .steps = {
            {"a1", play("whoosh")},
            {"a2", Page{.line = {"zoom1.1", "wren", "text1", "grim"}, .button = "t1"}},
            {"a3", Page{.line = {"zoom1.2", "dobbs", "text2"}, .button = "t2"}},
            {"a4", Page{.line = {"zoom1.3", "wren", "text3", "amused"}, .button = "t3"}},
            {"a5", Page{.line = {"zoom1.4", "dobbs", "text4", "worried"}, .button = "t4"}},
            {"a6", Page{.line = {"zoom1.5", "wren", "text5"}, .button = "t5"}},
            {"a7"},
        },
        .cues = {{"t1", "cutscenestart"}, {"h1", "alarm"}, {"w1", "waterwalk"}},
    },
    .next = "main1",
    .music = "",
};

/// The last film takes place some evenings later.
static const Scene nineOClock{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = nineOClockSteps,
        .steps = {
            {"a1", play()},
            {"a2", Page{.line = {"zoom2.1", "ida", "text19", "amused"}, .button = "t1"}},
            {"a3", Page{.line = {"zoom2.2", "wren", "text20", "amused"}, .button = "t2"}},
            {"a4", Page{.line = {"zoom2.3", "wren", "text21", "amused"}, .button = "t3"}},
            {"a5"},
        },
        .cues = {{"k1", "ring"}, {"k2", "hello"}, {"k3", "walk"}, {"k4", "file"}, {"k5", "hmm"}, {"m4", "lamps"}},
    },
    .next = "cong",
    .music = "",
};

// ---------------------------------------------------------------- the pump's wires

static const Scene pump{
    .scene = "zoom51",
    .picture = {
        .clip = "puz41",
        .counts = pumpWired,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<Wires>({
                    .cells = {
                        {-1, 1, 6, 2, 3, -2},
                        {4, 5, 0, 7, 8, 14},
                        {9, 10, 11, 12, 13, 19},
                        {15, 16, 17, 18, 0, -3},
                    },
                    .start = {0, 2, 1, 1, 3, 1, 1, 2, 2, 0, 3, 1, 3, 0, 3, 3, 3, 0, 2},
                    .turns = "fix",
                    .lights = "digital",
                    .outOfTurn = "lampsInOrder",
                }),
                .meterSteps = 1,
                .bar = Solve::Bar{.skip = 1, .explains = "wires"},
            },
            .help = Help{"wiresSolved", 20067},
        }},
    },
    .next = "main1",
    .opens = "a7",
    .back = "main1",
    .wide = true,
    .music = "",
};

// ---------------------------------------------------------------- a game of cups

static const Scene gameOfCups{
    .scene = "zoom52",
    .picture = {
        .clip = "puz42",
        .counts = gameOfCupsWon,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<ThreeCups>({
                    .rounds = {{2, 500}, {4, 300}, {6, 300}, {8, 300}},
                    .pressed = "fix",
                    .moves = "cupswap",
                }),
                .meterSteps = 1,
                .bar = Solve::Bar{.skip = 2, .explains = "cups"},
            },
            .help = Help{"cupsSolved", 20068},
        }},
    },
    .next = "main2",
    .opens = "a25",
    .back = "main2",
    .music = "",
};

std::vector<Scene> scenes() { return {highWater, nineOClock, pump, gameOfCups}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt7",
            .read = heardAboutPrisonerCard,
            .lines = {{"stxt7", "wren", "text7"}},
            .places = {"a8", "iner5"},
            .after = 1500,   // leaves time to look at the card
        },
        {.panel = "stxt4", .read = heardAboutFourCards, .lines = {{"stxt4", "wren", "text6"}}, .places = {"main2"}, .after = 250},
        {
            .panel = "stxt5",
            .read = heardAboutThirdCell,
            .lines = {{"stxt5", "wren", "text8", "amused"}},
            .places = {"main2"},
            .when = mothsCellFound,
            .after = 250,
        },
        {
            .panel = "stxt",
            .read = heardAboutMerriman,
            .lines = {
                {"stxt.1", "wren", "text9"},
                {"stxt.2", "prisoner", "text10", "worried", "hiscard"},
                {"stxt.3", "wren", "text11"},
                {"stxt.4", "prisoner", "text12", "calm", "lostcoat"},
                {"stxt.5", "wren", "text13", "amused"},
                {"stxt.6", "merriman", "text14", "amused", "countedfour"},
                {"stxt.7", "wren", "text15"},
            },
            .places = {"a14"},
            .when = !cellDoorOpen,
            .skipSilences = true,
        },
        {
            .panel = "stxt2",
            .read = heardAboutCluePaper,
            .lines = {{"stxt2", "merriman", "text16", "amused", "lostcoat"}},
            .places = {"a14"},
            .when = cluePaperOffered && !cluePaperTaken,
        },
        {
            .panel = "stxt3",
            .read = heardAboutHidingPlaces,
            .lines = {{"stxt3", "wren", "text17", "calm", "fourplaces"}},
            .places = {"main2"},
            .when = torchShoneOnCluePaper,
            .after = 1500,   // leaves time to look at the paper
        },
        {
            .panel = "stxt6",
            .read = heardAboutWrongMan,
            .lines = {{"stxt6", "wren", "text18", "worried", "capinhand"}},
            .places = {"main3"},
            .when = proofTicked,
        },
    };
}

}   // namespace level8
