#pragma once
#include <optional>

#include "engine/puzzle.h"

namespace level2 {

/// Tiles on a board of three by three cells, and one arrow. A tap on a tile chooses it. A tap on the arrow
/// moves the chosen tile one cell in the arrow's direction, if that cell is free; then the arrow makes a
/// quarter turn clockwise.
///
/// In the picture: cells `a1` to `a9`, row by row, whose frame is the tile there (6: none); and the arrows
/// `n1` up, `n2` right, `n3` down and `n4` left, drawn around the same point, whose frame 2 is pressed.
class TurningArrow : public Puzzle {
public:
    struct Config {
        std::vector<int> start, goal;
        Name chosen = "", moves = "";  ///< sounds
    };
    TurningArrow(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return lies_.cells == config_.goal; }
    void showSolved() override;
    Clip* next() override;

private:
    struct Board {
        std::vector<int> cells;
        size_t arrow = 0;
        auto operator<=>(const Board&) const = default;
    };
    static std::optional<size_t> target(const Board& board, size_t tile);
    static Board moved(Board board, size_t tile);

    void choose(size_t cell);
    void push(size_t arrow);
    void turnArrow();
    void lay();

    const Config config_;
    Board lies_;
    std::optional<size_t> chosen_;
};

/// The lid of Otto's box. The first page of his note pad shows the solution.
inline const TurningArrow::Config ottosBoard{
    .start = {4, 6, 3, 6, 1, 6, 5, 6, 2},
    .goal = {1, 6, 2, 6, 3, 6, 4, 6, 5},
    .chosen = "sound15",
    .moves = "sound18",
};

}  // namespace level2
