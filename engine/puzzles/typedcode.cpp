#include "engine/puzzles/typedcode.h"

#include <algorithm>

static constexpr int lookTime = 100;  ///< milliseconds until the answer, if there is no `check` key
static constexpr int tryTime = 200;   ///< milliseconds from the `check` key to the answer
static constexpr int blinkTime = 600;

TypedCode::TypedCode(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t key = 0; key < config_.writes.size(); ++key)
        part(config_.key, key).on(Touch::press, "puzzle", whileAlive([this, key] { tap(key); }));
    const auto listen = [this](const Name& key, const Action& deed) {
        if (key.isEmpty()) return;
        board()[key].on(Touch::press, "puzzle", whileAlive([this, key, deed] {
            play(config_.sound);
            press(board()[key]);
            deed();
        }));
    };
    listen(config_.check, [this] { check(); });
    listen(config_.undo, [this] { takeBack(); });
}

void TypedCode::deal() { wipe(); }

void TypedCode::showSolved() {
    wipe();
    written_ = config_.code;
    show();
}

void TypedCode::tap(size_t key) {
    play(config_.sound);
    press(part(config_.key, key));
    if (refused_) wipe();
    if (written_.size() < config_.places)
        written_.push_back(config_.writes[key]);
    else if (config_.undo.isEmpty())
        written_.clear();
    show();
    if (config_.check.isEmpty() && written_.size() == config_.places) check();
}

void TypedCode::check() {
    if (refused_) return;
    board().after(config_.check.isEmpty() ? lookTime : tryTime,
        whileAlive([this, lock = lockInput()] { solved() ? checkSolved() : dismiss(); }));
}

/// A code that is only too short can be continued, if there is no `undo` key.
void TypedCode::dismiss() {
    blink(display(), blinkTime);
    if (config_.undo.isEmpty() && written_.size() < config_.code.size()) return;
    refused_ = board().after(blinkTime, whileAlive([this] { wipe(); }));
}

void TypedCode::wipe() {
    board().cancel(std::exchange(refused_, 0));
    for (Clip* place : display()) place->restore();
    written_.clear();
    show();
}

void TypedCode::takeBack() {
    if (refused_) return wipe();
    if (!written_.empty()) written_.pop_back();
    show();
}

std::vector<Clip*> TypedCode::display() const {
    if (!config_.display.isEmpty()) return {&board()[config_.display]};
    std::vector<Clip*> places;
    for (size_t i = 0; i < config_.places; ++i)
        places.push_back(&part(config_.window.isEmpty() ? "n" : config_.window, i));
    return places;
}

void TypedCode::show() {
    const std::vector<Clip*> places = display();
    if (!config_.display.isEmpty()) {
        QString text;
        for (const int character : written_) text += QChar(character);
        return places.front()->setText(text);
    }
    for (size_t i = 0; i < config_.places; ++i) {
        const bool there = i < written_.size();
        if (config_.window.isEmpty())
            places[i]->goTo(there ? written_[i] : 1);
        else
            places[i]->setText(there ? QString(QChar(written_[i])) : QString());
    }
}

/// A wrong code is erased with the `undo` key. Without that key, it has to be completed and tried.
Clip* TypedCode::next() {
    if (solved()) return config_.check.isEmpty() ? nullptr : &board()[config_.check];
    const bool full = written_.size() >= config_.code.size();
    const bool right = !full && std::equal(written_.begin(), written_.end(), config_.code.begin());
    if (!right && !config_.undo.isEmpty()) return &board()[config_.undo];
    if (full && !config_.check.isEmpty()) return &board()[config_.check];
    const auto key =
        std::find(config_.writes.begin(), config_.writes.end(), config_.code[right ? written_.size() : 0]);
    return &part(config_.key, size_t(key - config_.writes.begin()));
}
