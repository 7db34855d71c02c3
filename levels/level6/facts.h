#pragma once
#include "engine/case.h"

namespace level6 {

// What the case remembers. Close-up N counts in puzzleN, the thing that opens in iner<N> in ipuzzleN; where several things can be done in
// any order, each has a letter.
inline constexpr Variable puzzle1a{"puzzle1a"}, puzzle1b{"puzzle1b"}, puzzle1c{"puzzle1c"}, puzzle2a{"puzzle2a"}, puzzle2b{"puzzle2b"},
    puzzle2c{"puzzle2c"}, puzzle3{"puzzle3"}, puzzle4{"puzzle4"}, puzzle5a{"puzzle5a"}, puzzle5b{"puzzle5b"}, puzzle5c{"puzzle5c"},
    puzzle5d{"puzzle5d"}, puzzle6a{"puzzle6a"}, puzzle6b{"puzzle6b"}, puzzle6c{"puzzle6c"}, puzzle6d{"puzzle6d"}, puzzle7a{"puzzle7a"},
    puzzle7b{"puzzle7b"}, puzzle8{"puzzle8"};
inline constexpr Variable puzzle9{"puzzle9"}, puzzle10{"puzzle10"}, puzzle11{"puzzle11"}, puzzle12{"puzzle12"}, puzzle12a{"puzzle12a"},
    puzzle12b{"puzzle12b"}, puzzle12c{"puzzle12c"}, puzzle13a{"puzzle13a"}, puzzle13b{"puzzle13b"}, puzzle14{"puzzle14"},
    puzzle14a{"puzzle14a"}, puzzle14b{"puzzle14b"}, puzzle14c{"puzzle14c"}, puzzle14d{"puzzle14d"}, puzzle14e{"puzzle14e"},
    puzzle14f{"puzzle14f"}, puzzle14g{"puzzle14g"}, puzzle14h{"puzzle14h"}, puzzle15{"puzzle15"}, puzzle16{"puzzle16"},
    puzzle17{"puzzle17"};
inline constexpr Variable puzzle18a{"puzzle18a"}, puzzle18b{"puzzle18b"}, puzzle18c{"puzzle18c"}, puzzle19{"puzzle19"},
    puzzle20a{"puzzle20a"}, puzzle20b{"puzzle20b"}, puzzle21{"puzzle21"}, puzzle21a{"puzzle21a"}, puzzle22{"puzzle22"},
    puzzle23{"puzzle23"}, puzzle23a{"puzzle23a"}, puzzle51{"puzzle51"}, puzzle24{"puzzle24"}, puzzle25a{"puzzle25a"},
    puzzle25b{"puzzle25b"}, puzzle25c{"puzzle25c"}, puzzle25d{"puzzle25d"}, puzzle25h{"puzzle25h"}, puzzle61a{"puzzle61a"};
inline constexpr Variable ipuzzle1{"ipuzzle1"}, ipuzzle2{"ipuzzle2"}, ipuzzle3{"ipuzzle3"}, ipuzzle3a{"ipuzzle3a"}, ipuzzle4{"ipuzzle4"},
    ipuzzle5a{"ipuzzle5a"}, ipuzzle5b{"ipuzzle5b"}, ipuzzle5d{"ipuzzle5d"}, ipuzzle5e{"ipuzzle5e"}, ipuzzle6{"ipuzzle6"},
    ipuzzle7{"ipuzzle7"}, ipuzzle8{"ipuzzle8"}, ipuzzle9{"ipuzzle9"}, ipuzzle10a{"ipuzzle10a"}, ipuzzle10b{"ipuzzle10b"},
    ipuzzle10c{"ipuzzle10c"}, ipuzzle10d{"ipuzzle10d"}, ipuzzle11{"ipuzzle11"}, ipuzzle12{"ipuzzle12"}, ipuzzle13{"ipuzzle13"};
inline constexpr Variable ipuzzle5c{"ipuzzle5c"};    ///< the phone's lock: 1 solved, 2 seen to open
inline constexpr Variable puzzle50{"puzzle50"};      ///< the way on the map: 1 found, 2 seen to be marked
inline constexpr Variable puzzle50a{"puzzle50a"};    ///< Mina has turned the glove inside out
inline constexpr Variable puzzle60{"puzzle60"};      ///< she has the powder: 1, and has used it: 2
inline constexpr Variable dusted{"dusted"};          ///< the dusting was seen
inline constexpr Variable puzzle61{"puzzle61"};      ///< the film with the watch

inline constexpr Variable slide1{"slide1"}, slide2{"slide2"}, slide3{"slide3"}, slide4{"slide4"}, slide5{"slide5"},
    slide6{"slide6"};   ///< help pictures that were bought

// What has been said in the office, in the workshop, and in the kitchen
inline constexpr Variable panel1{"panel1"}, panel2{"panel2"}, panel3{"panel3"}, panel4{"panel4"};
inline constexpr Variable panel5{"panel5"}, panel11{"panel11"}, panel7{"panel7"};
inline constexpr Variable panel12{"panel12"}, panel13{"panel13"}, panel14{"panel14"}, panel8{"panel8"}, panel9{"panel9"}, panel10{"panel10"};
inline constexpr Variable tasvar1{"tasvar1"}, tasvar2{"tasvar2"}, tasvar3{"tasvar3"};

// What the inspector can carry.
inline constexpr Item PaperBundle{1}, Mobile{2}, Map{3}, PenStand{4}, CallList{5}, Ruler{6}, GreenPaper{7}, InkCartridge{8}, Magnifier{9},
    WoodenBox{10}, LaserMachine{11}, Poster{12}, KeyBow{13}, InkPowder{14}, KeyBit{15}, Key{16}, Marker{17}, WhitePaper{18},
    Fingerprints{19}, ArmReport{20}, SpannerPhoto{21}, SyringeBox{22}, LieDetector{23}, Syringe{24}, TruthSerum{25}, FullSyringe{26},
    SafeBox{27}, Ball{28}, Wire{29}, WiredDetector{30};

// The case's chapters, each in a file of its own
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level6
