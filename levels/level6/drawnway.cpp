#include "levels/level6/drawnway.h"

#include <QLineF>
#include <algorithm>

#include "platform/library.h"

namespace level6 {

static constexpr double lineLength = 100, stepLength = 20;
static constexpr int lookTime = 200;  ///< milliseconds

DrawnWay::DrawnWay(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (int number = 1; number <= config_.dots; ++number)
        dot(number).on(Touch::press, "puzzle", whileAlive([this, number] { begin(number); }));
    for (const Touch end : {Touch::release, Touch::leave})
        board().on(end, "puzzle", whileAlive([this] {
            if (finger_) follow();
            lift();
        }));
}

void DrawnWay::deal() {
    lift();
    clue().goTo("a1");
    clue().onFrame("a2", whileAlive([this] { clue().stop(); }));
    clue().playFrom("a1");
}

/// Plays the clue again. The player needn't wait for its end to begin a stroke.
void DrawnWay::encourage() {
    if (!finger_ && !solved()) clue().playFrom("a1");
}

bool DrawnWay::solved() const {
    return joined_.size() >= config_.way.size() &&
           std::equal(config_.way.begin(), config_.way.end(), joined_.begin());
}

Clip* DrawnWay::next() {
    if (solved()) return nullptr;
    const auto [reached, there] =
        std::mismatch(joined_.begin(), joined_.end(), config_.way.begin(), config_.way.end());
    return &dot(reached == joined_.end() ? *there : config_.way.front());  // a wrong stroke starts over
}

void DrawnWay::begin(int number) {
    if (finger_ || solved()) return;
    clue().goTo("a1");
    finger_ = std::make_shared<Clip>(board().library());
    board().add(finger_).set({.x = dot(number).x(), .y = dot(number).y()});
    followedTo_ = dot(number).transformOnCanvas().map(QPointF());
    finger_->startDrag(followedTo_);
    finger_->everyFrame(whileAlive([this] { follow(); }));
    follow();
}

/// Joins all dots on the finger's way since the last frame: a quick finger passes some between two frames.
void DrawnWay::follow() {
    const QPointF at = finger_->transformOnCanvas().map(QPointF());
    if (!board()["base"].boxOnCanvas().contains(at)) return lift();
    const QLineF way(std::exchange(followedTo_, at), at);
    const int steps = int(way.length() / stepLength) + 1;
    for (int step = 1; step <= steps; ++step) touch(way.pointAt(double(step) / steps));
    drawTo({finger_->x(), finger_->y()});
}

void DrawnWay::touch(QPointF at) {
    for (int number = 1; number <= config_.dots; ++number)
        if (dot(number).boxOnCanvas().contains(at) &&
            std::find(joined_.begin(), joined_.end(), number) == joined_.end())
            join(number);
}

void DrawnWay::join(int number) {
    Clip& next = dot(number);
    if (!lines_.empty()) drawTo({next.x(), next.y()});
    next.goTo(2);
    joined_.push_back(number);
    lines_.push_back(board().library().create("stroke"));
    board().add(lines_.back()).set({.x = next.x(), .y = next.y(), .scaleX = 0});
    lines_.back()->setInput(Input::none);
    if (joined_.size() == config_.way.size() && solved())
        board().after(lookTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

void DrawnWay::drawTo(QPointF end) {
    if (lines_.empty()) return;
    const QLineF line({lines_.back()->x(), lines_.back()->y()}, end);
    lines_.back()->set({.scaleX = line.length() / lineLength, .rotation = -line.angle()});
}

/// Ends the stroke. A wrong one disappears; a right one stays visible until the picture closes.
void DrawnWay::lift() {
    if (finger_) {
        finger_->stopDrag();
        finger_->remove();
        finger_.reset();
    }
    if (solved()) return;
    const bool wasDrawn = joined_.size() > 1;
    for (const ClipPointer& line : lines_) line->remove();
    lines_.clear();
    joined_.clear();
    for (int number = 1; number <= config_.dots; ++number) dot(number).goTo(1);
    if (wasDrawn) encourage();
}

}  // namespace level6
