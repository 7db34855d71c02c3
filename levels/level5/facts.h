#pragma once
#include "engine/case.h"

namespace level5 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN.
inline constexpr Variable puzzle1{"puzzle1"}, puzzle2{"puzzle2"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5{"puzzle5"},
    puzzle6{"puzzle6"}, puzzle7{"puzzle7"}, puzzle8{"puzzle8"}, puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle11{"puzzle11"},
    puzzle12{"puzzle12"}, puzzle13{"puzzle13"}, puzzle14{"puzzle14"}, puzzle15{"puzzle15"};
inline constexpr Variable puzzle6a{"puzzle6a"};      ///< the clips are taken
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2{"ipuzzle2"}, ipuzzle3{"ipuzzle3"}, ipuzzle4{"ipuzzle4"}, ipuzzle5{"ipuzzle5"},
    ipuzzle6{"ipuzzle6"};
inline constexpr Variable ipuzzle3a{"ipuzzle3a"};    ///< the UV light is taken,
inline constexpr Variable ipuzzle6a{"ipuzzle6a"};    ///< the bandage
inline constexpr Variable puzzle16{"puzzle16"};      ///< the film before; then what the doctor got
inline constexpr Variable puzzle18{"puzzle18"};      ///< the crash
inline constexpr Variable puzzle51{"puzzle51"}, puzzle17{"puzzle17"};   ///< the hidden things are found; the first-aid kit is taken
inline constexpr Variable panel7{"panel7"};          ///< the practice's door has opened
inline constexpr Variable puzzle14a{"puzzle14a"};    ///< the doctor has leant back
inline constexpr Variable television{"television"};
inline constexpr Variable atTissues{"atTissues"};    ///< from the desk, on which they stand

// Whoever knows both halves of an answer
inline constexpr Variable puzzle2c{"puzzle2c"};      ///< of the keypad's,
inline constexpr Variable ipuzzle2d{"ipuzzle2d"};    ///< of the signs',
inline constexpr Variable puzzle10a{"puzzle10a"};    ///< of the tiles'

inline constexpr Variable slide1{"slide1"}, slide2{"slide2"}, slide3{"slide3"}, slide4{"slide4"};   ///< pictures that help, once they were paid for
inline constexpr Variable panel1{"panel1"}, panel2{"panel2"}, panel4{"panel4"}, panel5{"panel5"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"};

// What the inspector can carry. The brass key is looked at, the iron one opens something.
inline constexpr Item File{1}, Cutter{2}, BrassKey{3}, MedicalKit{4}, Clips{5}, IdCard{6}, XRay{7}, UvLight{8}, IronKey{9}, MakeupKit{10},
    FirstAidKit{11}, LockPicker{12}, Oil{13}, Alcohol{14}, Cotton{15}, Bandage{16};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level5
