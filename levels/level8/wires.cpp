#include "levels/level8/wires.h"

#include <algorithm>

namespace level8 {

static constexpr int turnTime = 800, runTime = 1000;  ///< milliseconds
static constexpr int edges = 4;

Wires::Wires(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (const auto& row : config_.cells)
        lamps_ = std::max(lamps_, -*std::min_element(row.begin(), row.end()));
    for (int number = 1; number <= int(config_.start.size()); ++number)
        tile(number).on(Touch::click, "puzzle", whileAlive([this, number] { turn(number); }));
}

void Wires::deal() {
    board().cancel(std::exchange(resting_, 0));
    turns_ = config_.start;
    for (int number = 1; number <= int(turns_.size()); ++number) {
        tile(number).restore();
        tile(number).glow({});
        tile(number).set({.rotation = 90.0 * turns_[size_t(number) - 1]});
    }
    lit_ = 0;
    for (int lamp = 1; lamp <= lamps_; ++lamp)
        for (const Name kind : {"n", "s"}) part(kind.text(), size_t(lamp) - 1).goTo(1);
    board()["power"].goTo(1);
    flow();
}

// ---------------------------------------------------------------- the current

Wires::Entry Wires::Entry::leaving(int by) const {
    static constexpr int down[] = {-1, 0, 1, 0}, right[] = {0, 1, 0, -1};
    return {row + down[by], column + right[by], (by + 2) % edges};
}

int Wires::cell(const Entry& at) const {
    const auto inside = [](int index, const auto& list) { return index >= 0 && index < int(list.size()); };
    if (!inside(at.row, config_.cells) || !inside(at.column, config_.cells[size_t(at.row)])) return 0;
    return config_.cells[size_t(at.row)][size_t(at.column)];
}

/// Lets the current run. After n quarter turns, a wire connects edge n with the next one, clockwise.
void Wires::flow() {
    for (int number = 1; number <= int(turns_.size()); ++number) tile(number).goTo(1);
    Entry at = source();
    while (cell(at) > 0) {
        const int first = turns_[size_t(cell(at)) - 1] % edges, second = (first + 1) % edges;
        if (at.edge != first && at.edge != second) return;
        tile(cell(at)).goTo(2);
        at = at.leaving(at.edge == first ? second : first);
    }
    if (cell(at) < 0) light(-cell(at));
}

void Wires::light(int lamp) {
    if (lamp <= lit_) return;
    if (lamp > lit_ + 1) return say(config_.outOfTurn);
    lit_ = lamp;
    play(config_.lights);
    for (const Name kind : {"n", "s"}) part(kind.text(), size_t(lamp) - 1).goTo(2);
    if (!solved()) return;
    board()["power"].goTo(2);
    board().after(runTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

// ---------------------------------------------------------------- turning tiles

/// If a tile is still turning, the current for that turn runs first: quick taps must not miss a lamp.
void Wires::turn(int number) {
    if (resting_) flow();
    if (solved()) return;
    play(config_.turns);
    for (int each = 1; each <= int(turns_.size()); ++each)
        tile(each).glow(each == number ? QColor(brassGlow) : QColor());
    tile(number).toFront();
    tile(number).tween({.rotation = 90.0 * ++turns_[size_t(number) - 1]}, turnTime);
    board().cancel(resting_);
    resting_ = board().after(turnTime, whileAlive([this] {
        resting_ = 0;
        flow();
    }));
}

Clip* Wires::next() {
    Way way;
    if (solved() || !findWay(lit_ + 1, source(), way)) return nullptr;
    const auto wrong = std::find_if(way.begin(), way.end(),
        [this](const auto& tile) { return turns_[size_t(tile.first) - 1] % edges != tile.second; });
    return wrong == way.end() ? nullptr : &tile(wrong->first);
}

bool Wires::findWay(int lamp, const Entry& at, Way& way) const {
    const int there = cell(at);
    if (there <= 0 || way.contains(there)) return there == -lamp;
    for (const int turns : {at.edge, (at.edge + edges - 1) % edges}) {
        way[there] = turns;
        if (findWay(lamp, at.leaving(turns == at.edge ? (turns + 1) % edges : turns), way)) return true;
    }
    way.erase(there);
    return false;
}

}  // namespace level8
