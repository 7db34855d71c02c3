#pragma once
#include "engine/case.h"

namespace level4 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle2{"puzzle2"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"},
    puzzle6{"puzzle6"}, puzzle7{"puzzle7"}, puzzle8{"puzzle8"}, puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle11{"puzzle11"},
    puzzle12{"puzzle12"}, puzzle13{"puzzle13"}, puzzle14{"puzzle14"}, puzzle15{"puzzle15"}, puzzle16{"puzzle16"}, puzzle17{"puzzle17"};
inline constexpr Variable watched{"watched"};        ///< the engine has led the player to the cutting machine
inline constexpr Variable puzzle15a{"puzzle15a"};    ///< the lever box has been seen
inline constexpr Variable puzzle17a{"puzzle17a"};    ///< the rope is taken
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle3{"ipuzzle3"};
inline constexpr Variable page{"page"}, ipuzzle2a{"ipuzzle2a"};   ///< of the machine book; it was read to the end
inline constexpr Variable ipuzzle3a{"ipuzzle3a"}, ipuzzle3b{"ipuzzle3b"};   ///< two of the flowers are known, and all four
inline constexpr Variable puzzle18{"puzzle18"}, puzzle55{"puzzle55"};   ///< the films before and after
inline constexpr Variable puzzle19{"puzzle19"}, puzzle20{"puzzle20"}, puzzle21{"puzzle21"};   ///< what happens in the perfumery
inline constexpr Variable lit{"lit"};                ///< the works' lamps have come on
inline constexpr Variable ipuzzle5{"ipuzzle5"};      ///< the grill is open
inline constexpr Variable puzzle51{"puzzle51"};      ///< the engine's lamps
inline constexpr Variable slide1{"slide1"}, slide2{"slide2"}, slide3{"slide3"}, slide4{"slide4"};   ///< pictures that help, once they were paid for
inline constexpr Variable panel1{"panel1"}, panel3{"panel3"}, panel4{"panel4"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"};

// What the inspector can carry.
inline constexpr Item Shoe{1}, VanityBox{2}, Button{3}, DoorHandle{4}, Perfume{5}, Hammer{6}, Knife{7}, Shovel{8}, FuelCan{9},
    SteelPlate{10}, MachineBook{11}, Handle{12}, FaceMask{13}, Rope{15};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level4
