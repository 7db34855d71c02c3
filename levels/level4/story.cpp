#include "engine/puzzles/keysinorder.h"
#include "levels/level4/facts.h"

namespace level4 {

// ---------------------------------------------------------------- films

static const Scene knock{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = knockFilmSeen,
        .steps = {{"a1", play()}, {"a2"}},
        .cues = {{"p1", "doorknock"}, {"p2", "doorscene"}},
    },
    .next = "main1",
    .music = "",
};

static const Scene punch{
    .scene = "zoom3",
    .picture = {
        .clip = "zm5",
        .counts = punchFilmSeen,
        .steps = {{"a1", play()}, {"a2"}},
        .cues = {{"p1", "punch"}, {"p2", "policesound"}},
    },
    .next = "cong",
    .music = "cutscenebg",
};

// ---------------------------------------------------------------- the engine's lamps

/// The plan beside the lamps shows a lamp drawn in one line. The lamps must be lit in the order of that line.
static const Scene twelveLamps{
    .scene = "zoom51",
    .picture = {
        .clip = "puz41",
        .counts = engineLampsLit,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<KeysInOrder>({
                    .keys = 12,
                    .order = {5, 8, 1, 9, 2, 11, 12, 3, 10, 4, 6, 7},
                    .sound = "puzzle",
                    .stay = true,
                    .mark = "n",
                }),
                .meterSteps = MeterSteps(1, 1),
                .bar = Solve::Bar{.skip = 1, .explains = "lamps"},
            },
            .help = Help{"lampsSolved", 20067},
        }},
    },
    .next = "main2",
    .opens = "a12",
    .back = "main2",
};

std::vector<Scene> scenes() { return {knock, punch, twelveLamps}; }

// ---------------------------------------------------------------- conversations

std::vector<Story> stories() {
    return {
        {
            .panel = "stxt",
            .read = heardAboutFootman,
            .lines = {
                {"stxt.1", "mina", "text1", "amused", "binasleep"},
                {"stxt.2", "otto", "text2", "plaster", "forgotten"},
                {"stxt.3", "mina", "text3", "calm", "footman"},
                {"stxt.4", "otto", "text4", "plaster", "tofetch"},
            },
            .places = {"main1"},
            .when = minaAndOttoAppeared,
            .skipSilences = true,
        },
        {
            .panel = "stxt2",
            .read = heardAboutShoe,
            .lines = {{"stxt2.1", "wren", "text5"}},
            .places = {"iner3", "main1", "main2"},
            .when = shoeFlowersSeen,
            .after = 300,
        },
        {.panel = "stxt3", .read = heardAboutBoat, .lines = {{"stxt3.1", "wren", "text6", "worried"}}, .places = {"main2"}},
    };
}

}   // namespace level4
