#include "engine/overlay.h"

#include "engine/play.h"

static constexpr int growing = 300;             ///< milliseconds
static constexpr QSizeF pictureSize{920, 576};  ///< with a frame or without

Clip& Overlay::clip() const { return play_.scene()["panell"]; }

QString Overlay::label() const { return view_ ? view_->label.text() : QString(); }

Clip& Overlay::closeButton() const {
    return clip()[label().startsWith('a') ? Name("but") : Name("closeBtn")];
}

Look Overlay::atSpot() const {
    const Clip& spot = play_.scene()[spotOf(closeUp_)];
    return window().lookWithin(spot.boxOnCanvas());
}

// ---------------------------------------------------------------- opening

void Overlay::openCloseUp(int number) {
    if (isOpen() || !play_.rules().view(closeUpLabel(number))) return;
    play_.sounds.play("panel");
    show(Name(closeUpLabel(number)));
    closeUp_ = number;
    window().set(atSpot());
    window().tween(
        {.x = 0, .y = 0, .scaleX = 1, .scaleY = 1}, growing, [this, lock = play_.lockInput()]() mutable {
            lock.reset();
            opened();
        });
}

void Overlay::open(const Name& label) {
    if (!play_.rules().view(label)) return MissingNames::report(label, "view " + label.text());
    closeSilently();
    show(label);
    window().restore();
    opened();
}

void Overlay::show(const Name& label) {
    play_.hinter.clear();
    view_ = play_.rules().view(label);
    closeUp_ = 0;
    clip().show();
    window().goTo(view_->framed ? "framed" : "bare");
    Clip& holder = window()["view"];
    holder.clear();
    Clip& picture = holder.add(play_.host().library().create(pictureOf(label)));
    if (picture.symbol())
        picture.set({.scaleX = pictureSize.width() / picture.symbol()->viewBox.width(),
            .scaleY = pictureSize.height() / picture.symbol()->viewBox.height()});
    window()["frame"].clear();
    window()["frame"].add(play_.host().getClass("zoomUI"))["edge"].show(view_->framed);
    for (const char* button : {"but", "closeBtn"}) clip()[button].hide();
    refresh();
    play_.display.showSearch();
    play_.sounds.balance();
}

void Overlay::refresh() {
    if (!isOpen()) return;
    pictures_.open(
        play_, play_.rules().pictures(play_.place()), "panell.window.view." + pictureOf(view_->label).text());
}

void Overlay::opened() {
    fullyOpen_ = true;
    closeButton().show();
    closeButton().on(Touch::press, "close", [this] { closeByButton(); });
    if (const auto step = pictures_.withHelp()) step->showHelp();
    play_.goOn();
}

// ---------------------------------------------------------------- closing

void Overlay::closeByButton() {
    if (!isOpen() || !play_.guide.mayLeave()) return;
    play_.sounds.play("Mclosebtn");
    play_.hinter.clear();
    if (!closeUp_) return closeAndContinue();
    fullyOpen_ = false;
    play_.sounds.stopLevel();
    closeButton().hide();
    if (Clip* pressed = window().findWithin("closefun")) pressed->set({.alpha = 0.6});
    window().after(play_.table().closeDelay, [this, lock = play_.lockInput()]() mutable {
        window().tween(atSpot(), growing, [this, lock = std::move(lock)]() mutable {
            lock.reset();
            closeAndContinue();
        });
    });
}

void Overlay::closeAndContinue() {
    closeSilently();
    play_.roomPicture.welcome();
    play_.goOn();
}

bool Overlay::hadCloseButtonAt(QPointF at) const {
    constexpr int impatience = 600;  // milliseconds
    return play_.clock().now() < shutAt_ + impatience && closeButtonBox_.contains(at);
}

void Overlay::closeSilently() {
    if (!isOpen()) return;
    closeButtonBox_ = closeButton().boxOnCanvas();
    shutAt_ = play_.clock().now();
    play_.sounds.stopLevel();
    fullyOpen_ = false;
    view_ = nullptr;
    pictures_.close();
    clip().hide();
    window()["view"].clear();
    play_.display.showSearch();
    play_.sounds.balance();
}
