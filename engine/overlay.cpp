#include "engine/overlay.h"

#include "engine/play.h"

static constexpr int growing = 300;  ///< milliseconds

static Look lookOf(const Clip& clip) {
    return {.x = clip.x(), .y = clip.y(), .scaleX = clip.scaleX(), .scaleY = clip.scaleY()};
}

Clip& Overlay::clip() const { return play_.scene()["panell"]; }

QString Overlay::label() const { return view_ ? view_->label.text() : QString(); }

Clip& Overlay::picture() const { return clip()[Name("n" + label().mid(1))]; }

Look Overlay::atSpot() const {
    const Clip& spot = play_.scene()[Name("mov" + QString::number(closeUp_))];
    return picture().lookWithin(spot.boxOnCanvas());
}

// ---------------------------------------------------------------- opening

void Overlay::openCloseUp(int number) {
    if (isOpen()) return;
    play_.sounds.play("panel");
    show(Name('a' + QString::number(number)));
    closeUp_ = number;
    const Look own = lookOf(picture());
    picture().set(atSpot());
    clip()["but"].hide();
    picture().tween(own, growing, [this, lock = play_.lockInput()]() mutable {
        lock.reset();
        opened();
    });
}

void Overlay::open(const Name& label) {
    shut();
    show(label);
    opened();
}

void Overlay::show(const Name& label) {
    play_.hinter.clear();
    const auto& views = play_.table().views;
    const auto found = std::find_if(views.begin(), views.end(),
                                    [&](const View& view) { return view.label.text() == label.text(); });
    Q_ASSERT(found != views.end());
    view_ = &*found;
    closeUp_ = 0;
    clip().goTo(label);
    clip().show();
    if (Clip* frame = clip().findWithin("zoomUI2")) frame->add(play_.host().getClass("zoomUI"));
    pictures_.open(play_, view_->pictures, "panell");
    play_.display.showSearch();
    play_.sounds.balance();
}

void Overlay::opened() {
    fullyOpen_ = true;
    for (const char* button : {"but", "closeBtn"})
        if (Clip* found = clip().find(button)) {
            found->show();
            found->on(Touch::press, "close", [this] { close(); });
        }
    play_.goOn();
}

// ---------------------------------------------------------------- closing

void Overlay::close() {
    if (!isOpen() || !play_.guide.mayLeave()) return;
    play_.sounds.play("Mclosebtn");
    play_.hinter.clear();
    if (!closeUp_) {
        shut();
        return play_.goOn();
    }
    fullyOpen_ = false;
    play_.sounds.stopLevel();
    clip()["but"].hide();
    if (Clip* pressed = clip().findWithin("closefun")) pressed->set({.alpha = 0.6});
    picture().after(play_.table().closeDelay, [this, lock = play_.lockInput()]() mutable {
        picture().tween(atSpot(), growing, [this, lock = std::move(lock)]() mutable {
            lock.reset();
            shut();
            play_.goOn();
        });
    });
}

void Overlay::shut() {
    if (!isOpen()) return;
    play_.sounds.stopLevel();
    fullyOpen_ = false;
    view_ = nullptr;
    pictures_.close();
    clip().hide();
    clip().goTo(1);
    play_.display.showSearch();
    play_.sounds.balance();
}
