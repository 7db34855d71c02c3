#pragma once
#include "engine/puzzles/dials.h"
#include "engine/puzzles/fittingpieces.h"
#include "engine/puzzles/slidingpieces.h"
#include "levels/level1/turningtiles.h"

namespace level1 {

// The configuration of the four puzzles. The case's pictures show players each solution: if you change a goal
// here, change the pictures as well.

/// The lock of the workshop door. Both hands must point to four o'clock, as on the clock above the door
/// and on the chalkboard beside the tea. A tap on the left dial turns both dials, in opposite directions.
inline const Dials::Config doorLock{
    .start = {2, 2},
    .goal = {6, 6},
    .turns = {{-1, +1}, {0, +1}},
    .sound = "fix",
    .first = 2,
};

/// Otto's pictures on the tool box: 1 wheel, 2 drop, 3 spark, 4 gear. The sign above the garage shows the
/// first three pictures of the solution, the plate on the generator the last two.
inline const TurningTiles::Config ottosPictures{
    .start = {1, 3, 2, 2, 4},
    .goal = {2, 3, 1, 4, 2},
    .sound = "fix",
};

/// The tools in the tool box. Each has a hole of its own shape.
inline const FittingPieces::Config ottosTools{
    .pieces = 5,
    .cover = "alpha11",
    .reward = "obj18",
    .sound = "fix",
};

/// The engine on the workshop's wall. Nine pistons must stand around a ring in the engraved order. The
/// triangle of places inside the ring gives room to move them past each other.
inline const SlidingPieces::Config enginePlate{
    .start = {3, 10, 4, 2, 5, 10, 6, 7, 8, 9, 1, 10},
    .goal = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10},
    .joined = {{1, 2}, {2, 3}, {3, 4}, {4, 5}, {5, 6}, {6, 7}, {7, 8}, {8, 9}, {9, 1}, {2, 10}, {5, 11},
        {8, 12}, {10, 11}, {11, 12}, {12, 10}},
    .gap = 10,
    .chosen = "dclk",
    .slides = "sound38",
};

}  // namespace level1
