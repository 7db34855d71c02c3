#pragma once
#include "engine/puzzle.h"

namespace level8 {

/// A dial, a button and some lamps. Each lamp belongs to one position of the dial. The button lights the lamp
/// of the current position, and that lamp stays lit.
///
/// In the picture: the dial `q1` and the window `i1`, whose frames are the positions, the button `entr`,
/// whose frame 2 is pressed, and lamps `n1`, `n2`, …, whose frame 2 is lit.
class LampDial : public Puzzle {
public:
    struct Config {
        std::vector<int> lamps;  ///< the position that each lamp needs
        Name sound = "";
    };
    LampDial(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    Clip* next() override;

private:
    Clip& lamp(size_t index) const { return part("n", index); }
    Clip& dial() const { return board()["q1"]; }
    void turn();
    void enter();

    const Config config_;
    bool turned_ = false;  ///< the dial was turned; until then the button does nothing
};

}  // namespace level8
