#pragma once
#include "engine/case.h"

namespace level3 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle2{"puzzle2"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"}, puzzle6{"puzzle6"},
    puzzle7{"puzzle7"}, puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle11{"puzzle11"}, puzzle12{"puzzle12"}, puzzle13{"puzzle13"},
    puzzle14{"puzzle14"}, puzzle15{"puzzle15"}, puzzle17{"puzzle17"};
inline constexpr Variable puzzle3a{"puzzle3a"}, puzzle3b{"puzzle3b"}, puzzle3c{"puzzle3c"}, puzzle3d{"puzzle3d"},
    puzzle3e{"puzzle3e"};                                               ///< the cupboard in the counter
inline constexpr Variable puzzle8a{"puzzle8a"}, puzzle8b{"puzzle8b"};   ///< the door has refused a card, and taken one
inline constexpr Variable puzzle16a{"puzzle16a"}, puzzle16b{"puzzle16b"};
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2a{"ipuzzle2a"}, ipuzzle2b{"ipuzzle2b"}, ipuzzle2c{"ipuzzle2c"},
    ipuzzle2d{"ipuzzle2d"}, ipuzzle3a{"ipuzzle3a"}, ipuzzle3b{"ipuzzle3b"}, ipuzzle3c{"ipuzzle3c"}, ipuzzle4{"ipuzzle4"},
    ipuzzle5{"ipuzzle5"}, ipuzzle6{"ipuzzle6"};
inline constexpr Variable puzzle18{"puzzle18"};   ///< the light is on
inline constexpr Variable struck{"struck"};       ///< the great clock has run to nine, and stopped
inline constexpr Variable puzzle51{"puzzle51"};   ///< the pairs; 2 when the bedroom has opened for them
inline constexpr Variable puzzle6a{"puzzle6a"}, photo{"photo"};   ///< the torn photo is whole, and taken
inline constexpr Variable puzzle31{"puzzle31"};   ///< pages of the call
inline constexpr Variable slide1{"slide1"}, slide2{"slide2"}, slide3{"slide3"}, slide4{"slide4"};   ///< pictures that help, once they were paid for
inline constexpr Variable panel1{"panel1"}, panel2{"panel2"}, panel4{"panel4"}, panel5{"panel5"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"};

// What the inspector can carry.
inline constexpr Item ScenePaper{1}, PaintedCard{2}, ConnectingWire{3}, NailPolishRemover{4}, Ring{5}, SpongeCloth{6}, MemoryCard{7},
    RingBox{8}, SpiderCard{9}, CleanCard{10}, AnalogClock{11}, PhotoCopy{12}, Key{13}, GreetingBox{14}, CluePaper{15}, SecretKey{16},
    GreetingCard{17}, TornPhoto{18};

/// Said over Ida, once she is found: it sends to what was passed by, and to what still lies in a box.
inline const Answers letHerSleep{
    says("asleep", puzzle17 < 1),
    says("herRingBox", puzzle5 < 1),
    says("herBoxes", ipuzzle2c < 1 || ipuzzle2d < 1 || (puzzle14 >= 2 && ipuzzle5 < 3)),
    says("herCabinet", puzzle14 < 2),
    says("herCard", ipuzzle6 < 1),
};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level3
