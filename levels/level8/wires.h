#pragma once
#include <map>

#include "engine/puzzle.h"

namespace level8 {

/// Tiles with one bent wire each, which a tap turns by a quarter. The current enters the last row's first
/// tile from the left, and runs as far as the wires connect. It must light all lamps, in their order.
///
/// In the picture: tiles `r1`, `r2`, …, whose wire leads from the upper to the right edge and whose frame 2
/// is live, lamps `n1`, `n2`, … with marks `s1`, `s2`, …, and `power`, which lights up with the last lamp.
/// Lamps, marks and `power` are lit at frame 2.
class Wires : public Puzzle {
public:
    struct Config {
        std::vector<std::vector<int>> cells;  ///< row by row: tile numbers; 0: empty; -1, -2, …: lamps
        std::vector<int> start;               ///< quarter turns of each tile at the start
        Name turns = "", lights = "";         ///< sounds
        Name outOfTurn = "";                  ///< said when the current reaches a lamp too early
    };
    Wires(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return lit_ == lamps_; }
    Clip* next() override;

private:
    /// A cell, and the edge where the current enters it: 0 is the upper edge, then clockwise.
    struct Entry {
        int row, column, edge;
        Entry leaving(int by) const;
    };
    using Way = std::map<int, int>;  ///< from a tile's number to its quarter turns
    Entry source() const { return {int(config_.cells.size()) - 1, 0, 3}; }
    int cell(const Entry& at) const;
    bool findWay(int lamp, const Entry& at, Way& way) const;

    Clip& tile(int number) const { return part("r", size_t(number) - 1); }
    void turn(int number);
    void flow();
    void light(int lamp);

    const Config config_;
    int lamps_ = 0;
    std::vector<int> turns_;  ///< quarter turns of each tile now
    int lit_ = 0;
    int resting_ = 0;  ///< the timer that ends the last turn; 0: none runs
};

}  // namespace level8
