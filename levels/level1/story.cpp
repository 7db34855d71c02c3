#include "levels/level1/facts.h"
#include "levels/level1/puzzles.h"

namespace level1 {

// ---------------------------------------------------------------- how the night began

/// While somebody speaks in a film, the engine turns the music down by itself. These values only turn down the case's own sounds.
static const Ducking underFilm{.music = 1, .ambience = 1, .sounds = 0.3};

static const Scene crash{
    .scene = "zoom1",
    .picture = {
        .clip = "zm1",
        .counts = crashSteps,
        .steps = {
            {"a1", play("ambulance")},
            {"a2", Page{.line = {"zoom1.1", "wren", "text1"}, .button = "t1", .sound = "ambulance"}},
            {"a3", Page{.line = {"zoom1.2", "gloves", "text2", "amused"}, .button = "t2", .sound = "ambulance"}},
            {"a4", Page{.line = {"zoom1.3", "dobbs", "text3"}, .button = "t3"}},
        },
        .cues = {{"p1", "carclash"}, {"p2", "photoburn"}, {"p3", "jail"}, {"p4", "arrest"}, {"p5", "laugh"}, {"p6", "ambulance"}},
    },
    .next = "zoom2",
    .music = "MsoundBg1",
    .speech = underFilm,
};

static const Scene arrival{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = arrivalAndSafeSteps,
        .steps = {{"a1", play()}, {"a2"}},
        .cues = {{"p1", "cardoorslide"}, {"p2", "ribbonremove"}, {"p3", "cinematic"}, {"p4", "tape"}},
    },
    .next = "main1",
    .music = "MsoundBg1",
    .speech = underFilm,
};

// ---------------------------------------------------------------- the engine on the workshop's wall

static const Scene engineOnTheWall{
    .scene = "zoom51",
    .picture = {
        .clip = "zm51",
        .counts = pistonsInOrder,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<SlidingPieces>(enginePlate),
                .meterSteps = 0,
                .bar = Solve::Bar{.skip = 1, .explains = "pistons"},
            },
            .arrival = says("engine", !pistonsInOrder),
            .help = Help{"pistonsSolved", 20067},
        }},
    },
    .next = "main2",
    .opens = "a16",
    .back = "main2",
};

std::vector<Scene> scenes() { return {crash, arrival, engineOnTheWall}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = heardAboutCrash,
            .lines = {
                {"stxt.1", "dobbs", "text4", "amused"},
                {"stxt.2", "wren", "text5", "worried"},
                {"stxt.3", "dobbs", "text6", "worried"},
                {"stxt.4", "wren", "text7"},
            },
            .places = {"main1"},
            .when = arrivalFilmSeen,
            .skipSilences = true,
        },
        {
            .panel = "stxt1",
            .read = heardAboutPurifier,
            .lines = {
                {"stxt1.1", "wren", "text8", "worried", "findings"},
                {"stxt1.2", "wren", "text9", "amused", "findings"},
            },
            .places = {"main1", "main2"},
            .when = powderIdentified,
            .after = 300,
        },
        {.panel = "stxt2", .read = heardAboutLock, .lines = {{"stxt2.1", "wren", "text10", "amused"}}, .places = {"a8"}, .after = 800},
        {.panel = "stxt3", .read = heardAboutFuseBox, .lines = {{"stxt3.1", "wren", "text11", "amused"}}, .places = {"a15"}, .after = 500},
        {
            .panel = "stxt4",
            .read = heardAboutNegative,
            .lines = {
                {"stxt4.1", "wren", "text12", "worried", "negative"},
                {"stxt4.2", "wren", "text13", "calm", "negative"},
            },
            .places = {"main2", "main1"},
            .when = negativeTaken && heardAboutPurifier,   // comes after the talk about the purifier, even if the negative is found first
            .after = 250,
        },
    };
}

}   // namespace level1
