#include "levels/level1/facts.h"

namespace level1 {

static const Room road{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {3, 5, 6, 4, 2, {7, ipuzzle4 < 2}, 8},
    .shows = {
        {"mc1", "a2", puzzle1 >= 2},
        {"mc2", "a2", puzzle2 >= 1},
        {"mc2", "a3", puzzle2 >= 3},
        {"mc3", "a2", puzzle3 >= 1},
        {"mc4", "a2", puzzle4 >= 1},
        {"mc4.mc4a.obj4", gone, puzzle4a >= 1},
        {"mc4.mc4a.obj5", gone, puzzle4b >= 1},
        {"mc4.mc4a.obj6", gone, puzzle4c >= 1},
        {"mc5", "a2", puzzle5 >= 1},
        {"mc6", "a2", puzzle6 >= 1},
        {"mc7", "a2", puzzle7 >= 1},
        {"mc7", "a3", puzzle7 >= 2},
        {"mc8", "a2", puzzle8 >= 3},
    },
    .ways = {{"main2", puzzle8 >= 3}},
    .pictures = {answering("cat", says("cat")), answering("clock", says("clock"))},
    .hints = {closeUp(3), closeUp(5), closeUp(6)},
};

static const StepClip leak{
    .clip = "mc12.mc12a",
    .counts = ipuzzle5,
    .steps = {{"a1", play()}, {"a2"}},
    .there = puzzle12 < 1,
};

static const Room workshop{
    .scene = "main2",
    .music = "MsoundBg1a",
    .spots = {9, 11, 13, {10, ipuzzle4 < 2}, 12, 14, 15},
    .shows = {
        {"mc9", "a2", puzzle9 >= 1},
        {"mc10", "a2", puzzle10 >= 1},
        {"mc11", "a2", puzzle11 >= 1},
        {"mc12", "a2", puzzle12 >= 1},
        {"mc12", "a3", puzzle12 >= 2},
        {"mc13", "a2", puzzle13 >= 1},
        {"mc14", "a2", puzzle14 >= 1},
        {"mc14", "a3", puzzle14 >= 2},
        {"mc15", "a2", puzzle15 >= 1},
        {"mc15", "a3", puzzle15 >= 2},
        {"mc15", "a4", puzzle15 >= 3},
        {"mc15", "a5", puzzle15 >= 4},
        {"mc15.obj16", gone, puzzle15 >= 5},
        {"zoom51.safe", gone, puzzle51 < 1},
    },
    .ways = {{"main1"}, {"zoom51"}},
    .pictures = {leak},
};

std::vector<Room> rooms() { return {road, workshop}; }

}   // namespace level1
