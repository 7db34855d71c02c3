#include "platform/clock.h"

#include <algorithm>
#include <limits>

static constexpr qint64 never = std::numeric_limits<qint64>::max();

static qint64 timeOfFrame(qint64 frame) { return frame * 1000 / Clock::framesPerSecond; }

void Clock::advance(qint64 milliseconds) {
    const qint64 until = now_ + milliseconds;
    while (!held()) {
        qint64 frameTime = never;
        qint64 next = timers_.empty() ? never : timers_.begin()->first.time;
        if (!movements_.empty()) {
            frame_ = std::max(frame_, now_ * framesPerSecond / 1000);
            while (timeOfFrame(frame_) <= now_) ++frame_;
            frameTime = timeOfFrame(frame_);
            next = std::min(next, frameTime);
            for (const auto& movement : movements_)
                if (movement->end >= movement->start) next = std::min(next, movement->end);
        }
        if (next > until) {
            now_ = until;
            break;
        }
        now_ = std::max(now_, next);
        move();
        ring();
    }
}

Hold Clock::hold() {
    if (const Hold shared = hold_.lock()) return shared;
    const auto hold = std::make_shared<const int>();
    hold_ = hold;
    return hold;
}

void Clock::ring() {
    while (!held() && !timers_.empty() && timers_.begin()->first.time <= now_) {
        auto node = timers_.extract(timers_.begin());
        const std::shared_ptr<Action> action = node.mapped().action;
        if (node.mapped().period > 0) {
            node.key() = {node.key().time + node.mapped().period, ++order_};
            timers_.insert(std::move(node));
        }
        (*action)();
    }
}

void Clock::move() {
    const bool isFrame = now_ == timeOfFrame(frame_);  // if not, only a timer or a movement's end is due
    const auto movements = movements_;                 // a copy: new movements begin with the next frame
    for (const auto& movement : movements) {
        if (!movement->owner) continue;  // cancelled by an earlier movement
        const bool endless = movement->end < movement->start;
        if (endless && !isFrame) continue;
        const bool over = !endless && now_ >= movement->end;
        const double part =
            over || endless ? 1.0 : double(now_ - movement->start) / double(movement->end - movement->start);
        const bool alive = movement->apply(over ? 1.0 : movement->ease.valueForProgress(part));
        if (!movement->owner || (alive && !over)) continue;
        movement->owner = nullptr;
        std::erase(movements_, movement);
        if (alive && movement->done) movement->done();
    }
}

/// Deleting an action also deletes what it captured, which may cancel other timers in turn. So the actions
/// are deleted last, when the lists are consistent again.
void Clock::forget(const std::function<bool(const Scope* owner, int id)>& ends) {
    std::vector<std::shared_ptr<const void>> gone;
    std::erase_if(timers_, [&](const auto& entry) {
        const Timer& timer = entry.second;
        if (!ends(timer.owner, timer.id)) return false;
        gone.push_back(timer.action);
        return true;
    });
    std::erase_if(movements_, [&](const std::shared_ptr<Movement>& movement) {
        if (!ends(movement->owner, movement->id)) return false;
        movement->owner = nullptr;
        gone.push_back(movement);
        return true;
    });
}

bool Clock::moving() const { return !held() && !movements_.empty(); }

std::optional<qint64> Clock::nextTimer() const {
    if (held() || timers_.empty()) return {};
    return timers_.begin()->first.time;
}

bool Clock::awaited() const {
    if (held()) return false;
    return std::any_of(
               timers_.begin(), timers_.end(), [](const auto& timer) { return timer.second.period == 0; }) ||
           std::any_of(
               movements_.begin(), movements_.end(), [](const auto& movement) { return movement->awaited; });
}

int Scope::add(int milliseconds, int period, Action action) {
    const Clock::Due due{clock_.now_ + std::max(1, milliseconds), ++clock_.order_};
    clock_.timers_[due] = {this, ++clock_.lastId_, period, std::make_shared<Action>(std::move(action))};
    return clock_.lastId_;
}

int Scope::after(int milliseconds, Action action) { return add(milliseconds, 0, std::move(action)); }

int Scope::every(int milliseconds, Action action) {
    return add(milliseconds, std::max(1, milliseconds), std::move(action));
}

int Scope::everyFrame(Action action, Ends ends) {
    clock_.movements_.push_back(
        std::make_shared<Clock::Movement>(Clock::Movement{this, clock_.now_, clock_.now_ - 1, {},
            [action](double) { return action(), true; }, {}, ++clock_.lastId_, ends == Ends::byItself}));
    return clock_.lastId_;
}

int Scope::move(int milliseconds, QEasingCurve ease, std::function<bool(double)> apply, Action done) {
    clock_.movements_.push_back(std::make_shared<Clock::Movement>(
        Clock::Movement{this, clock_.now_, clock_.now_ + std::max(1, milliseconds), std::move(ease),
            std::move(apply), std::move(done), ++clock_.lastId_, true}));
    return clock_.lastId_;
}

void Scope::cancel(int id) {
    clock_.forget([id](const Scope*, int known) { return known == id; });
}

void Scope::end() {
    clock_.forget([this](const Scope* owner, int) { return owner == this; });
}
