#pragma once
#include "engine/case.h"

namespace level8 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle2{"puzzle2"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"},
    puzzle6{"puzzle6"}, puzzle7{"puzzle7"}, puzzle8{"puzzle8"};
inline constexpr Variable puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle11{"puzzle11"}, puzzle12{"puzzle12"}, puzzle13{"puzzle13"},
    puzzle14{"puzzle14"}, puzzle15{"puzzle15"}, puzzle25{"puzzle25"};
inline constexpr Variable puzzle16{"puzzle16"}, puzzle17{"puzzle17"}, puzzle18{"puzzle18"}, puzzle19{"puzzle19"}, puzzle19a{"puzzle19a"},
    puzzle20{"puzzle20"}, puzzle20a{"puzzle20a"}, puzzle21{"puzzle21"}, puzzle22{"puzzle22"}, puzzle22a{"puzzle22a"},
    puzzle22b{"puzzle22b"}, puzzle23{"puzzle23"}, puzzle24{"puzzle24"};
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2{"ipuzzle2"}, ipuzzle3{"ipuzzle3"}, ipuzzle4{"ipuzzle4"}, ipuzzle5{"ipuzzle5"};
inline constexpr Variable ipuzzle2a{"ipuzzle2a"};                            ///< all three signs for the locker were seen
inline constexpr Variable puzzle2a{"puzzle2a"}, puzzle2b{"puzzle2b"};        ///< how far each leaf of the cellar's doors has slid
inline constexpr Variable puzzle11a{"puzzle11a"};                            ///< the visitors' book's pages, this time
inline constexpr Variable puzzle12a{"puzzle12a"};                            ///< the grill in the cells has gone up
inline constexpr Variable puzzle23a{"puzzle23a"}, puzzle23b{"puzzle23b"}, puzzle23c{"puzzle23c"},
    puzzle23d{"puzzle23d"};                                                  ///< the pieces of the night book's cover
inline constexpr Variable puzzle51{"puzzle51"};                              ///< the pump's wires
inline constexpr Variable puzzle52{"puzzle52"};                              ///< the game of cups
inline constexpr Variable zm1{"zm1"}, zm2{"zm2"};                            ///< the films' pages

// What has opened by itself, once: the drain after the valve, the cards, the cups, and the cell again
inline constexpr Variable puzzle6a{"puzzle6a"}, puzzle9a{"puzzle9a"}, puzzle14a{"puzzle14a"}, puzzle25a{"puzzle25a"};

inline constexpr Variable slide1{"slide1"}, slide2{"slide2"}, slide3{"slide3"}, slide4{"slide4"},
    slide5{"slide5"};   ///< pictures that help, once they were paid for

// What has been said
inline constexpr Variable panel1{"panel1"}, panel3{"panel3"}, panel4{"panel4"}, panel5{"panel5"};
inline constexpr Variable panel6{"panel6"}, panel7{"panel7"}, panel8{"panel8"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"}, tasvar3{"tasvar3"};

// What the inspector can carry. The four pieces of paper were one cover, from left to right: a tower, a boat's bow and its stern, a lamp.
inline constexpr Item Hammer{1}, EquationPaper{2}, PrisonerCard{3}, Button{4}, CluePaper{5}, Key{6}, TorchLight{7}, Knife{8},
    AluminiumBox{9}, Coin{10}, TowerPiece{12}, Baton{13}, NightStick{14}, BowPiece{15}, MetalPiece{17}, GumPacket{18}, SternPiece{19},
    LampPiece{20}, ChewedGum{21};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level8
