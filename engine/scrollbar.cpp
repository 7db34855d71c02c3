#include "engine/scrollbar.h"

#include <cmath>

#include "engine/play.h"

Clip& Scrollbar::strip() const { return play_.scene()["mcContent.mcContainer"]; }
Clip& Scrollbar::bar() const { return play_.scene()["_mcScrollbar"]; }
double Scrollbar::windowHeight() const { return play_.scene()["mcContent.window"].boxOnCanvas().height(); }
double Scrollbar::range() const { return std::max(0.0, length_ - windowHeight()); }
double Scrollbar::handleWay() const { return bar()["track"].box().height() - bar()["handle"].box().height(); }

void Scrollbar::build(double cell) {
    cell_ = cell;
    top_ = strip().y();
    bar()["mcUpLeft"].on(Touch::press, "scroll", [this] { step(-3); });
    bar()["mcDownRight"].on(Touch::press, "scroll", [this] { step(3); });
    bar()["handle"].on(Touch::press, "scroll", [this](const Finger& finger) { grip(finger); });
    for (const Touch end : {Touch::release, Touch::leave})
        play_.scene().on(end, "scroll", [this] { letGo(); });
}

void Scrollbar::fit(size_t cells) {
    length_ = cell_ * double(cells);
    if (scrolled_ > range()) moveTo(scrolled_, 500);  // the strip has become shorter
    show();
}

void Scrollbar::toTop() { moveTo(0, 0); }

void Scrollbar::step(int cells) {
    const double before = scrolled_;
    play_.hinter.scrolling();
    moveTo(scrolled_ + cells * cell_, 500);
    play_.sounds.play(scrolled_ == before ? "Mrefused" : "Marrowsnd");
}

void Scrollbar::moveTo(double pixels, int milliseconds) {
    scrolled_ = std::clamp(pixels, 0.0, range());
    const Look look{.y = top_ - std::round(scrolled_)};
    if (milliseconds)
        strip().tween(look, milliseconds, [this] { play_.hinter.scrolled(); }, QEasingCurve::OutExpo);
    else
        strip().set(look);
    show();
}

/// An arrow is lit while the strip can move in its direction.
void Scrollbar::show() {
    const double range = this->range();
    bar()["mcUpLeft"].goTo(Name(scrolled_ > 0 ? "lit" : "dark"));
    bar()["mcDownRight"].goTo(Name(scrolled_ < range ? "lit" : "dark"));
    bar()["handle"].show(range > 0);
    if (range > 0)
        bar()["handle"].set(
            {.x = bar()["track"].x(), .y = bar()["track"].y() + handleWay() * scrolled_ / range});
}

// ---------------------------------------------------------------- the handle

void Scrollbar::grip(const Finger& finger) {
    finger.target.startDrag(finger);
    play_.cancel(gripped_);
    gripped_ = play_.everyFrame(
        [this] { moveTo((bar()["handle"].y() - bar()["track"].y()) / handleWay() * range(), 0); });
}

void Scrollbar::letGo() {
    if (!gripped_) return;
    play_.cancel(std::exchange(gripped_, 0));
    bar()["handle"].stopDrag();
    play_.hinter.scrolled();
}
