#include "levels/level2/turningarrow.h"

#include <array>

#include "engine/puzzles/search.h"

namespace level2 {

static constexpr size_t side = 3, arrows = 4;
static constexpr int nothing = 6;
static constexpr int moveTime = 200, turnTime = 250;  ///< milliseconds

TurningArrow::TurningArrow(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.start.size(); ++i)
        part("a", i).on(Touch::press, "puzzle", whileAlive([this, i] { choose(i); }));
    for (size_t i = 0; i < arrows; ++i)
        part("n", i).on(Touch::click, "puzzle", whileAlive([this, i] { push(i); }));
}

void TurningArrow::deal() {
    lies_ = {config_.start};
    chosen_.reset();
    lay();
}

void TurningArrow::showSolved() {
    lies_.cells = config_.goal;
    chosen_.reset();
    lay();
}

/// Returns the free cell that the arrow would move a tile to; empty if the tile can't move.
std::optional<size_t> TurningArrow::target(const Board& board, size_t tile) {
    const size_t row = tile / side, column = tile % side;
    const bool atWall = std::array{row == 0, column == side - 1, row == side - 1, column == 0}[board.arrow];
    if (atWall || board.cells[tile] == nothing) return {};
    const size_t cell = std::array{tile - side, tile + 1, tile + side, tile - 1}[board.arrow];
    return board.cells[cell] == nothing ? std::optional(cell) : std::nullopt;
}

TurningArrow::Board TurningArrow::moved(Board board, size_t tile) {
    std::swap(board.cells[tile], board.cells[*target(board, tile)]);
    board.arrow = (board.arrow + 1) % arrows;
    return board;
}

Clip* TurningArrow::next() {
    const auto tile = firstMove<size_t, Board>(
        lies_, [this](const Board& board) { return board.cells == config_.goal; },
        [](const Board& board) {
            std::map<size_t, Board> moves;
            for (size_t i = 0; i < board.cells.size(); ++i)
                if (target(board, i)) moves[i] = moved(board, i);
            return moves;
        });
    if (!tile) return nullptr;
    return chosen_ == tile ? &part("n", lies_.arrow) : &part("a", *tile);
}

void TurningArrow::choose(size_t cell) {
    if (lies_.cells[cell] == nothing) return refuse({&part("a", cell)});
    play(config_.chosen);
    chosen_ = cell;
    lay();
    beckon(part("n", lies_.arrow));
}

void TurningArrow::push(size_t arrow) {
    press(part("n", arrow));
    const auto to = chosen_ ? target(lies_, *chosen_) : std::nullopt;
    if (!to) return refuse({&part(chosen_ ? "a" : "n", chosen_.value_or(arrow))});
    play(config_.moves);
    Clip& tile = part("a", *chosen_);
    Clip& gap = part("a", *to);
    tile.toFront();
    tile.tween({.x = gap.x(), .y = gap.y()}, moveTime, whileAlive([this, to, lock = lockInput()] {
        lies_ = moved(lies_, *chosen_);
        chosen_ = to;
        lay();
        turnArrow();
        checkSolved();
    }));
}

/// Shows the arrow turning from its last direction to the new one.
void TurningArrow::turnArrow() {
    Clip& arrow = part("n", lies_.arrow);
    arrow.set({.rotation = arrow.rotation() - 90});
    arrow.tween({.rotation = arrow.rotation() + 90}, turnTime, {}, QEasingCurve::OutBack);
}

/// Shows everything at rest; cancels any movement under way.
void TurningArrow::lay() {
    for (size_t i = 0; i < lies_.cells.size(); ++i) {
        Clip& cell = part("a", i);
        cell.restore();
        cell.goTo(lies_.cells[i]);
        cell.glow({});
        if (chosen_ == i) lift(cell);
    }
    for (size_t i = 0; i < arrows; ++i) {
        Clip& arrow = part("n", i);
        arrow.restore();
        arrow.goTo(1);
        arrow.show(i == lies_.arrow);
        arrow.glow(chosen_ ? QColor(brassGlow) : QColor());  // the arrow is to be pressed next
    }
}

}  // namespace level2
