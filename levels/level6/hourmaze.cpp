#include "levels/level6/hourmaze.h"

#include <QLineF>

#include "engine/puzzles/search.h"

namespace level6 {

static constexpr int hours = 11, degrees = 30;
static constexpr int turnTime = 800, lookTime = 100;  ///< milliseconds

HourMaze::HourMaze(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (int hour = 1; hour <= hours; ++hour)
        part("r", size_t(hour) - 1).on(Touch::click, "puzzle", whileAlive([this, hour] { turn(hour); }));
}

void HourMaze::deal() {
    board().cancel(restart_);
    rolling_.reset();
    board()["s"].restore();
    for (size_t i = 0; i < hours; ++i) part("r", i).glow({});
    ball_ = 1;
    hour_ = 0;
    lay();
}

void HourMaze::showSolved() {
    deal();
    ball_ = config_.cells;
    lay();
}

void HourMaze::lay() {
    for (int cell = 1; cell <= config_.cells; ++cell) part("q", size_t(cell) - 1).goTo(cell == ball_ ? 1 : 2);
    for (const auto& [way, to] : config_.ways) groove(way).goTo(1);
}

Clip& HourMaze::groove(const Way& way) const {
    return board()[Name("q" + QString::number(way.first) + "r" + QString::number(way.second))];
}

/// In a trap, this is a wrong hour: it takes the ball back to the start, the only way out.
Clip* HourMaze::next() {
    const auto hour = firstMove<int, int>(
        ball_, [this](int cell) { return cell == config_.cells; },
        [this](int from) {
            std::map<int, int> rolls;
            for (int hour = 1; hour <= hours; ++hour) {
                const auto way = config_.ways.find({from, hour});
                rolls[hour] = way == config_.ways.end() ? 1 : way->second;
            }
            return rolls;
        });
    return hour ? &part("r", size_t(*hour) - 1) : nullptr;
}

/// Drops a second press on the same hour: players make it because the pointer turns slowly. It would almost
/// always take the ball back to the start.
bool HourMaze::stillWants(QPointF at) const {
    if (!hour_) return true;
    const QRectF button = part("r", size_t(hour_) - 1).boxOnCanvas();
    return QLineF(at, button.center()).length() > button.width() / 2;
}

/// Turns the pointer to the hour, never past the twelve. The ball rolls afterwards, but its way is decided at
/// once: a right last hour locks the scene, so that nobody buys the solution while the pointer still turns.
void HourMaze::turn(int hour) {
    if (solved()) return;
    hour_ = hour;
    const Way way{ball_, hour};
    if (const auto found = config_.ways.find(way); found != config_.ways.end()) ball_ = found->second;
    play(config_.sound);
    for (int each = 1; each <= hours; ++each)
        part("r", size_t(each) - 1).glow(each == hour ? QColor(brassGlow) : QColor());
    board()["s"].tween(
        {.rotation = hour * degrees}, turnTime, whileAlive([this, way, lock = lockInput()] { roll(way); }));
}

void HourMaze::roll(const Way& way) {
    Clip& from = part("q", size_t(way.first) - 1);
    if (!config_.ways.contains(way)) {
        refuse({&from});
        restart_ = board().after(lookTime, whileAlive([this] { deal(); }));
        return;
    }
    Clip& rollingBall = groove(way);
    from.goTo(2);
    rolling_ = lockInput();
    rollingBall.onFrame(rollingBall.frames(), whileAlive([this] {
        lay();
        checkSolved();
        rolling_.reset();
    }));
    rollingBall.playFrom(2);
}

}  // namespace level6
