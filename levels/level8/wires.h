#pragma once
#include <map>

#include "engine/puzzle.h"

namespace level8 {

/// Tiles with a bent wire each. A tap turns one by a quarter. The current comes in from the left at the last
/// row's first tile, runs as far as the wires meet, and lights one lamp after the other.
///
/// In the picture: tiles `r1`, `r2`, …, whose wire leads from the upper to the right edge and whose frame 2
/// is live, lamps `n1`, `n2`, … with marks `s1`, `s2`, …, and `power`, which runs with the last of them.
/// Their frame 2 is lit.
class Wires : public Puzzle {
public:
    struct Numbers {
        std::vector<std::vector<int>> cells;  ///< row by row: a tile; 0 is nothing, and -1 the first lamp
        std::vector<int> start;               ///< the quarter turns of each tile
        Name turns = "", lights = "";         ///< sounds
        Name outOfTurn = "";                  ///< said when another lamp is due first
    };
    Wires(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return lit_ == lamps_; }
    Clip* next() override;

private:
    /// A cell, and the edge by which the current comes there: 0 is the upper one, then clockwise.
    struct Entry {
        int row, column, edge;
        Entry leaving(int by) const;
    };
    using Way = std::map<int, int>;  ///< tiles, and how often each is turned
    Entry source() const { return {int(numbers_.cells.size()) - 1, 0, 3}; }
    int cell(const Entry& at) const;
    bool findWay(int lamp, const Entry& at, Way& way) const;

    Clip& tile(int number) const { return part("r", size_t(number) - 1); }
    void turn(int number);
    void flow();
    void light(int lamp);

    const Numbers numbers_;
    int lamps_ = 0;
    std::vector<int> turns_;  ///< of each tile, so far
    int lit_ = 0;
    int resting_ = 0;  ///< the timer that ends the last turn
};

}  // namespace level8
