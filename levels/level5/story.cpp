#include "engine/puzzles/fittingpieces.h"
#include "levels/level5/facts.h"

namespace level5 {

// ---------------------------------------------------------------- films

static const Scene arrival{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = firstAidSteps,
        .steps = {{"a1", play("carentry")}, {"a2"}},
        .cues = {{"p1", "bootswalk"}},
    },
    .next = "main1",
    .music = "MsoundBg5",
};

static const Scene crash{
    .scene = "zoom1",
    .picture = {
        .clip = "zm1",
        .counts = crashSteps,
        .steps = {
            {"a1", play("carcrash")},
            {"a2", Page{.line = {"zoom1.1", "wren", "text5", "worried"}, .button = "nextbtn"}},
            {"a3", Page{.line = {"zoom1.2", "wren", "text6"}, .button = "nextbtn"}},
        },
        .cues = {{"p2", "cardooropen"}},
    },
    .next = "main2",
    .music = "MsoundBg5",
    .speech = {.music = 1},   // the engine turns the music down by itself in a film
};

// ---------------------------------------------------------------- the great wardrobe

static const Scene hiddenThings{
    .scene = "zoom51",
    .picture = {
        .clip = "puzz512",
        .counts = hiddenThingsFound,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<FittingPieces>({.pieces = 15, .reward = "obj11", .sound = "fix", .tries = 10}),
                .board = "puzz51",
                .bar = Solve::Bar{.skip = 1, .explains = "hidden"},
            },
            .help = Help{"hiddenSolved", 20067},
        }},
    },
    .next = "main2",
    .opens = "hiddenobjpanel",
    .back = "main2",
    .wide = true,
};

std::vector<Scene> scenes() { return {arrival, crash, hiddenThings}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = heardAboutClickingArm,
            .lines = {{"stxt.1", "wren", "text1"}, {"stxt.2", "wren", "text2", "worried"}},
            .places = {"main1"},
            .when = entranceOpen,
        },
        {
            .panel = "stxt",
            .read = heardAboutMothTattoo,
            .lines = {{"stxt.3", "wren", "text3", "amused"}, {"stxt.4", "wren", "text4", "worried"}},
            .places = {"main1"},
            .when = mothPrintSeen,
            .after = 150,
        },
        {
            .panel = "stxt4",
            .read = heardAboutFirstAid,
            .lines = {{"stxt4.1", "pell", "text7", "hurt"}, {"stxt4.2", "wren", "text8", "amused"}, {"stxt4.3", "pell", "text9", "hurt"}},
            .places = {"main2"},
            .after = 0,
        },
        {
            .panel = "stxt4",
            .read = heardAboutPellsPatient,
            .lines = {
                {"stxt4.4", "pell", "text10", "bandaged"},
                {"stxt4.5", "wren", "text11", "worried", "breakfast"},
                {"stxt4.6", "wren", "text12", "grim", "thirdhook"},
            },
            .places = {"main2"},
            .when = doctorBandaged,
            .after = 0,
        },
    };
}

}   // namespace level5
