#include "levels/level1/turningtiles.h"

namespace level1 {

// Milliseconds
static constexpr int moveTime = 500;
static constexpr int restTime = 300;  ///< to see the result of an exchange

TurningTiles::TurningTiles(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.start.size(); ++i) {
        part("a", i).on(Touch::click, "puzzle", whileAlive([this, i] { turn(i); }));
        part("n", i).on(Touch::press, "puzzle", whileAlive([this, i] { refuse({&part("n", i)}); }));
    }
    for (size_t i = 0; i + 1 < config_.start.size(); ++i)
        part("m", i).on(Touch::click, "puzzle", whileAlive([this, i] { exchangeWithNext(i); }));
}

void TurningTiles::deal() {
    pictures_ = config_.start;
    upsideDown_.assign(pictures_.size(), false);
    lay();
}

void TurningTiles::showSolved() {
    pictures_ = config_.goal;
    lay();
}

/// Shows everything at rest; cancels any movement under way.
void TurningTiles::lay() {
    for (size_t i = 0; i < pictures_.size(); ++i) {
        Clip& holder = part("n", i);
        holder.restore();
        holder.set({.rotation = upsideDown_[i] ? 180. : 0.});
        holder.glow({});
        holder[Name("c" + QString::number(i + 1))].goTo(pictures_[i]);
    }
}

void TurningTiles::turn(size_t index) {
    press(part("a", index));
    play(config_.sound);
    upsideDown_[index] = !upsideDown_[index];
    Clip& holder = part("n", index);
    holder.toFront();
    const auto arrived = whileAlive([this, lock = lockInput()] {
        lay();
        checkSolved();
    });
    holder.tween({.rotation = holder.rotation() + 180}, moveTime, arrived, QEasingCurve::InOutQuad);
}

/// Swings a holder, with its picture, half a turn around a point.
static void swing(Clip& holder, QPointF centre, Action done) {
    const QPointF arm = QPointF(holder.x(), holder.y()) - centre;
    const auto follow = [&holder, centre, arm, rotation = holder.rotation()](double part) {
        const QPointF at = centre + QTransform().rotate(180 * part).map(arm);
        holder.set({.x = at.x(), .y = at.y(), .rotation = rotation + 180 * part});
        return true;
    };
    holder.toFront();
    holder.move(moveTime, QEasingCurve::InOutQuad, follow, std::move(done));
}

/// After the swing, each holder is in the other's place, the other way up. That looks as if only the pictures
/// had changed places, so that is what `pictures_` records.
void TurningTiles::exchangeWithNext(size_t left) {
    press(part("m", left));
    Clip& one = part("n", left);
    Clip& other = part("n", left + 1);
    if (upsideDown_[left] || !upsideDown_[left + 1]) return refuse({&one, &other});
    play(config_.sound);
    std::swap(pictures_[left], pictures_[left + 1]);
    const QPointF hooks((one.x() + other.x()) / 2, (one.y() + other.y()) / 2);
    for (Clip* holder : {&one, &other}) holder->glow(brassGlow);
    swing(other, hooks, {});
    swing(one, hooks, whileAlive([this, left, lock = lockInput()] {
        lay();
        part("n", left).after(restTime, whileAlive([this, lock] { checkSolved(); }));
    }));
}

}  // namespace level1
