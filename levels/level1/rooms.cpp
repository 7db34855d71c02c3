#include "levels/level1/facts.h"

static const Room road{
    .scene = "main1",
    .music = "MsoundBg1",
    .spots = {
        {1, always(), {{"a2", puzzle1 >= 2}}},
        {2, puzzle2 >= 3, {{"a2", puzzle2 >= 1}, {"a3", puzzle2 >= 3}}},
        {3, puzzle3 >= 1, {{"a2", puzzle3 >= 1}}},
        {4, puzzle4 >= 1 && puzzle4a >= 1 && puzzle4b >= 1 && puzzle4c >= 1, {{"a2", puzzle4 >= 1}}},
        {5, puzzle5 >= 1, {{"a2", puzzle5 >= 1}}},
        {6, puzzle6 >= 1, {{"a2", puzzle6 >= 1}}},
        {7, ipuzzle4 >= 2, {{"a2", puzzle7 >= 1}, {"a3", puzzle7 >= 2}}},
        {8, puzzle8 >= 3, {{"a2", puzzle8 >= 3}}},
    },
    .taken = {
        {"mc4.mc4a.obj4", puzzle4a >= 1},
        {"mc4.mc4a.obj5", puzzle4b >= 1},
        {"mc4.mc4a.obj6", puzzle4c >= 1},
    },
    .ways = {{"main2", puzzle8 >= 3}},
    .hints = {
        {puzzle3 < 1, closeUp(3)},
        {puzzle5 < 1, closeUp(5)},
        {puzzle6 < 1, closeUp(6)},
        {ipuzzle1 < 2, lookAt(Box)},
        {puzzle4 < 1 || puzzle4a < 1 || puzzle4b < 1 || puzzle4c < 1, closeUp(4)},
        {puzzle2 < 3, closeUp(2)},
        {ipuzzle2 < 5, lookAt(AirPurifier)},
        {puzzle7 < 1, closeUp(7)},
        {puzzle8 < 3, closeUp(8)},
        {always(), wayTo("main2")},
    },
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
    .spots = {
        {9, puzzle9 >= 1, {{"a2", puzzle9 >= 1}}},
        {10, ipuzzle4 >= 2, {{"a2", puzzle10 >= 1}}},
        {11, puzzle11 >= 1, {{"a2", puzzle11 >= 1}}},
        {12, puzzle12 >= 2, {{"a2", puzzle12 >= 1}, {"a3", puzzle12 >= 2}}},
        {13, puzzle13 >= 1, {{"a2", puzzle13 >= 1}}},
        {14, puzzle14 >= 2, {{"a2", puzzle14 >= 1}, {"a3", puzzle14 >= 2}}},
        {15, puzzle15 >= 5, {{"a2", puzzle15 >= 1}, {"a3", puzzle15 >= 2}}},
    },
    .taken = {{"zoom51.safe", puzzle51 < 1}},
    .ways = {{"main1", always()}, {"zoom51", always()}},
    .pictures = {leak},
    .hints = {
        {puzzle9 < 1, closeUp(9)},
        {puzzle11 < 1, closeUp(11)},
        {puzzle13 < 1, closeUp(13)},
        {puzzle10 < 1, closeUp(10)},
        {ipuzzle4 < 4, lookAt(ToolBox)},
        {puzzle12 < 2, closeUp(12)},
        {puzzle14 < 2, closeUp(14)},
        {ipuzzle3 < 2, lookAt(ShortStick)},
        {puzzle15 < 5, closeUp(15)},
        {always(), wayTo("main1")},
    },
};

std::vector<Room> rooms() { return {road, workshop}; }
