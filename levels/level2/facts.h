#pragma once
#include "engine/case.h"

namespace level2 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"}, puzzle6{"puzzle6"},
    puzzle7{"puzzle7"}, puzzle8{"puzzle8"}, puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle12{"puzzle12"}, puzzle14{"puzzle14"},
    puzzle15{"puzzle15"}, puzzle16{"puzzle16"}, puzzle16a{"puzzle16a"};
inline constexpr Variable puzzle2a{"puzzle2a"}, puzzle2b{"puzzle2b"}, puzzle2c{"puzzle2c"};   ///< the best seat
inline constexpr Variable puzzle11a{"puzzle11a"}, puzzle11b{"puzzle11b"}, puzzle13a{"puzzle13a"};
inline constexpr Variable puzzle14a{"puzzle14a"}, puzzle14b{"puzzle14b"};
inline constexpr Variable puzzle15a{"puzzle15a"}, puzzle15b{"puzzle15b"}, puzzle15c{"puzzle15c"}, puzzle15d{"puzzle15d"},
    puzzle15e{"puzzle15e"}, puzzle15f{"puzzle15f"}, puzzle15g{"puzzle15g"};   ///< the projector; g is 2 when it has run
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2{"ipuzzle2"}, ipuzzle3a{"ipuzzle3a"}, ipuzzle4{"ipuzzle4"},
    ipuzzle5a{"ipuzzle5a"}, ipuzzle5b{"ipuzzle5b"};
inline constexpr Variable puzzle17{"puzzle17"};          ///< the rope gun stands at the edge of the stage
inline constexpr Variable shootingvar{"shootingvar"};    ///< it has hit the hook,
inline constexpr Variable arrowend{"arrowend"};          ///< and the rope hangs across
inline constexpr Variable puzzle20{"puzzle20"};          ///< the edge has been looked at from there
inline constexpr Variable puzzle30{"puzzle30"};          ///< the ladder hangs at the shelf
inline constexpr Variable puzzle51{"puzzle51"};          ///< the cards; 2 when the trunk has opened for them
inline constexpr Variable puzzle18{"puzzle18"}, puzzle19{"puzzle19"};   ///< pages of the first and the last film
inline constexpr Variable slide1{"slide1"}, slide2{"slide2"};   ///< pictures that help, once they were paid for
inline constexpr Variable panel1{"panel1"}, panel3{"panel3"}, panel5{"panel5"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"};

// What the inspector can carry.
inline constexpr Item SafetyGloves{1}, Spanner{2}, StuckExtinguisher{3}, Extinguisher{4}, Axe{5}, RopeGun{6}, GunCase{7}, HockeyBat{8},
    WoodenBox{9}, NotePad{10}, Rope{11}, CrowBar{12}, Capacitor{13}, SteelRod{14}, Ladder{16}, Sheet{17}, Nail{18}, Lever{19};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level2
