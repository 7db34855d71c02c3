#include "engine/puzzles/keysinorder.h"
#include "levels/level6/drawnway.h"
#include "levels/level6/facts.h"

namespace level6 {

// ---------------------------------------------------------------- the phone's lock

/// The telephone unlocks when its dots are joined in the right order. A smear on the glass shows the way.
static const Scene phoneLock{
    .scene = "zoom5",
    .picture = {
        .clip = "board1",
        .counts = phoneLockSteps,
        .steps = {{
            .label = "",
            .deed = Solve{.puzzle = puzzleOf<DrawnWay>({.dots = 9, .way = {1, 2, 3, 6, 9, 5, 8}})},
            .arrival = says("phone", !phoneLockSolved),
            .help = Help{"phoneSolved", 808, phoneHelpBought},
        }},
    },
    .next = "main1",
    .opens = "iner5",
    .back = "main1",
    .hands = true,
};

// ---------------------------------------------------------------- the way on the map

/// The player leads a marker from the marsh house back to the station. Keys 1 to 4 are up, right, down and left.
static const Scene phonesRoute{
    .scene = "zoom51",
    .picture = {
        .clip = "puz1",
        .counts = phonesRouteSteps,
        .steps = {{
            .label = "",
            .deed = Solve{
                .puzzle = puzzleOf<KeysInOrder>({
                    .keys = 4,
                    .order = {3, 2, 3, 2, 2, 2, 2, 1, 2, 1, 1, 4, 4, 4, 3, 4},
                    .sound = "bc",
                    .meter = "lbar",
                    .key = "n",
                    .legs = {4, 3, 4, 3, 2},
                    .wrong = "wrongTurn",
                }),
                .bar = Solve::Bar{.skip = 1, .explains = "way"},
            },
            .help = Help{"waySolved", 20067},
        }},
        .cues = {
            {"c1", "cap"},
            {"m1", "marker"}, {"m2", "marker"}, {"m3", "mss"}, {"m4", "marker"},
            {"m5", "marker"}, {"m6", "marker"}, {"m7", "marker"},
            {"m8", "mss"}, {"m9", "marker"}, {"m10", "mss"}, {"m11", "marker"},
            {"m12", "marker"}, {"m13", "marker"}, {"m14", "marker"},
            {"m15", "mss"}, {"m16", "marker"},
        },
    },
    .next = "main1",
    .opens = "iner3",
    .back = "main1",
    .wide = true,
};

// ---------------------------------------------------------------- the watch swings

static const Scene watch{
    .scene = "zoom2",
    .picture = {
        .clip = "zm2",
        .counts = pocketWatchFilmSeen,
        .steps = {{"a1", play()}, {"a2"}},
        .cues = {{"p1", "objectdrop"}, {"p2", "pendulum"}, {"p3", "eyeglow"}},
    },
    .next = "main3",
};

std::vector<Scene> scenes() { return {phoneLock, phonesRoute, watch}; }

// ---------------------------------------------------------------- conversations

/// A conversation about a paper that was laid before Otto: a question, and his answer.
static Story shown(const Name& panel, Variable read, Variable laid, const Line& question, const Line& answer) {
    return {.panel = panel, .read = read, .lines = {question, answer}, .places = {"main3"}, .when = laid, .after = 0};
}

std::vector<Story> stories() {
    return {
        {.panel = "stxt", .read = heardAboutTelephone, .lines = {{"stxt.1", "dobbs", "text1"}}, .places = {"main1"}},
        {
            .panel = "stxt",
            .read = heardAboutMasts,
            .lines = {{"stxt.2", "wren", "text2"}},
            .places = {"main1"},
            .when = callListSeen,
            .after = 400,
        },
        {
            .panel = "stxt",
            .read = heardAboutMarshHouse,
            .lines = {{"stxt.3", "dobbs", "text3", "amused"}},
            .places = {"main1"},
            .when = lastMastFound,
            .after = 400,
        },
        {
            .panel = "stxt",
            .read = heardAboutPhonesRoute,
            .lines = {{"stxt.4", "wren", "text4", "grim"}},
            .places = {"main1"},
            .when = phonesRouteOnMap,
        },
        {
            .panel = "stxt4",
            .read = heardAboutInkPowder,
            .lines = {
                {"stxt4.1", "wren", "text5"},
                {"stxt4.2", "wren", "text6", "amused"},
                {"stxt4.3", "mina", "text7"},
                {"stxt4.4", "dobbs", "text8"},
            },
            .places = {"main2"},
            .when = gloveInsideOut,
            .after = 0,
        },
        {
            .panel = "stxt3",
            .read = heardAboutOilyFingers,
            .lines = {{"stxt3.1", "wren", "text9"}, {"stxt3.2", "mina", "text10", "grim"}, {"stxt3.3", "wren", "text11", "grim"}},
            .places = {"main2"},
            .when = inkPowderUsed,
            .after = 0,
        },
        {
            .panel = "stxt3",
            .read = heardAboutOttosCup,
            .lines = {{"stxt3.4", "dobbs", "text12", "worried"}},
            .places = {"main2"},
            .when = cupPrintsCompared,
            .after = 250,
        },
        shown("stxt5", heardAboutFingerprints, fingerprintReportShown,
              {"stxt5.1", "wren", "text15", "calm", "heldprints"}, {"stxt5.2", "otto", "text16", "plasters", "needle"}),
        shown("stxt6", heardAboutSpanners, spannerPhotoShown,
              {"stxt6.1", "wren", "text17", "calm", "heldspanners"}, {"stxt6.2", "otto", "text18", "plasters", "needle"}),
        shown("stxt7", heardAboutArm, armReportShown,
              {"stxt7.1", "wren", "text13", "calm", "heldarm"}, {"stxt7.2", "otto", "text14", "plasters", "needle"}),
        {
            .panel = "stxt1",
            .read = heardAboutTruthSerum,
            .lines = {{"stxt1.1", "dobbs", "text19", "worried"}},
            .places = {"main3"},
            .when = heardAboutFingerprints && heardAboutSpanners && heardAboutArm && fullSyringeTaken,
            .after = 0,
        },
        {
            .panel = "stxt1",
            .read = heardAboutSugarWater,
            .lines = {{"stxt1.2", "wren", "text20"}, {"stxt1.3", "wren", "text21", "amused"}},
            .places = {"main3"},
            .when = pocketWatchFilmSeen,
            .after = 250,
        },
        {
            .panel = "stxt1",
            .read = heardAboutMothsCell,
            .lines = {
                {"stxt1.4", "wren", "text22", "worried", "truth"},
                {"stxt1.5", "wren", "text23", "grim", "truth"},
                {"stxt1.6", "wren", "text24", "grim", "tentonine"},
            },
            .places = {"main3"},
            .when = ottoUnmasked,
            .after = 1500,   // leaves time to look at Otto's face
        },
    };
}

}   // namespace level6
