#include "levels/level1/facts.h"
#include "levels/level1/puzzles.h"

static const StepClip carTin{
    .clip = "mc",
    .counts = ipuzzle1,
    .steps = {
        {"a1", tap("fix")},
        {"a2", take("obj10", Spanner)},
    },
};

static const StepClip purifier{
    .clip = "mc",
    .counts = ipuzzle2,
    .steps = {
        {"a1", tap("fix")},
        {"a2", Drop{.item = Spanner, .otherwise = says("wrongTool"), .sound = "bottleremover"}},
        {"a3", Drop{.item = Spoon, .otherwise = says("wrongTool")}},
        {"a4", Drop{.item = Solution, .otherwise = says("wrongTool")}},
        {"a5", Drop{.item = ColourScale, .otherwise = says("wrongTool")}},
        {"a6"},
    },
    .cues = {{"p1", "waterdrop"}, {"p2", "bottleremover"}, {"p3", "glassremove"}, {"p4", "spoon"}, {"p5", "watershake"}},
};

static const StepClip telescopeStick{
    .clip = "mc",
    .counts = ipuzzle3,
    .steps = {
        {"a1", tap("metalslide")},
        {"a2", take("obj17", LongStick)},
    },
};

static const StepClip toolBox{
    .clip = "mc",
    .counts = ipuzzle4,
    .steps = {
        {"a1", tap("fix")},
        {"a2", Solve{
            .puzzle = puzzleOf<TurningTiles>(ottosPictures),
            .board = "puzz40",
            .sound = "woodenbox",
            .ready = puzzle10a >= 1,
            .otherwise = says("ottosOrder"),
            .bar = Solve::Bar{.clip = "mc.solvehint", .skip = 6, .hint = 4, .slide = "slide2", .slideShown = slide2},
        }},
        {"a3", tap("fix")},
        {"a4", Solve{
            .puzzle = puzzleOf<FittingPieces>(ottosTools),
            .board = "puzz5",
        }, says("toolBeds", puzzle6a < 1), puzzle6a},
        {"a4", take("puzz5.obj18", Hammer)},
    },
};

std::vector<View> thingsLookedAt() {
    return {
        {"iner1", {carTin}},
        {"iner2", {purifier}, {
            {ipuzzle2 == 1 && puzzle3 < 1, closeUp(3)},
            {ipuzzle2 == 1 && ipuzzle1 < 2, lookAt(Box)},
            {ipuzzle2 == 2 && puzzle5 < 1, closeUp(5)},
            {ipuzzle2 == 3 && puzzle4b < 1, closeUp(4)},
            {ipuzzle2 == 4 && puzzle4c < 1, closeUp(4)},
        }},
        {"iner3", {telescopeStick}},
        {"iner4", {toolBox}, {
            {ipuzzle4 == 1 && puzzle6 < 1, closeUp(6)},
            {ipuzzle4 == 1 && puzzle7 < 2, closeUp(7)},
            {ipuzzle4 == 1 && puzzle9 < 1, closeUp(9)},
            {ipuzzle4 == 1 && puzzle10 < 1, closeUp(10)},
            {ipuzzle4 == 1, readHint(2, 808)},
            {ipuzzle4 == 3 && puzzle6a < 1, readHint(5, 808)},
        }},
    };
}
