#pragma once
#include "engine/case.h"

namespace level1 {

// What the case remembers. puzzleN counts the steps of close-up N, ipuzzleN those of iner<N>.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle2{"puzzle2"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"},
    puzzle6{"puzzle6"}, puzzle7{"puzzle7"}, puzzle8{"puzzle8"}, puzzle9{"puzzle9"}, puzzle10{"puzzle10"},
    puzzle11{"puzzle11"}, puzzle12{"puzzle12"}, puzzle13{"puzzle13"}, puzzle14{"puzzle14"}, puzzle15{"puzzle15"};
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2{"ipuzzle2"}, ipuzzle3{"ipuzzle3"}, ipuzzle4{"ipuzzle4"};
inline constexpr Variable puzzle4a{"puzzle4a"}, puzzle4b{"puzzle4b"}, puzzle4c{"puzzle4c"};   ///< taken from the bag on the road
inline constexpr Variable puzzle6a{"puzzle6a"};     ///< the tools in the tool box lie in their places
inline constexpr Variable puzzle10a{"puzzle10a"};   ///< both halves of Otto's order were seen
inline constexpr Variable puzzle16{"puzzle16"};     ///< 1: the drive to the road is over; then the safe behind the engine
inline constexpr Variable puzzle17{"puzzle17"};     ///< pages of the night's beginning
inline constexpr Variable puzzle51{"puzzle51"};     ///< the engine's pistons
inline constexpr Variable ipuzzle5{"ipuzzle5"};     ///< the oil has spread
inline constexpr Variable ipuzzle6{"ipuzzle6"};     ///< the guide has explained the two dials
inline constexpr Variable slide1{"slide1"}, slide2{"slide2"};   ///< pictures that help, once they were paid for
inline constexpr Variable panel1{"panel1"}, panel2{"panel2"}, panel3{"panel3"}, panel4{"panel4"}, panel5{"panel5"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"};

// What the inspector can carry.
inline constexpr Item AirPurifier{1}, Box{2}, XrayGlass{4}, Solution{5}, ColourScale{6}, Spoon{8}, RollerBrush{9},
    Spanner{10}, Wrench{11}, WipingCloth{12}, Key{13}, ToolBox{14}, ShortStick{15}, Evidence{16}, LongStick{17}, Hammer{18};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level1
