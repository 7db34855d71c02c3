#include "engine/puzzles/typedcode.h"

#include <algorithm>

static constexpr int lookTime = 100;  ///< milliseconds to see the last character, without a `check` key
static constexpr int tryTime = 200;   ///< milliseconds from the `check` key to the answer
static constexpr int blinkTime = 600;

TypedCode::TypedCode(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t key = 0; key < numbers_.writes.size(); ++key)
        part(numbers_.key, key).on(Touch::press, "puzzle", whileHere([this, key] { tap(key); }));
    const auto listen = [this](const Name& key, const Action& deed) {
        if (key.isEmpty()) return;
        board()[key].on(Touch::press, "puzzle", whileHere([this, key, deed] {
            play(numbers_.sound);
            press(board()[key]);
            deed();
        }));
    };
    listen(numbers_.check, [this] { check(); });
    listen(numbers_.undo, [this] { takeBack(); });
}

void TypedCode::deal() { wipe(); }

void TypedCode::tap(size_t key) {
    play(numbers_.sound);
    press(part(numbers_.key, key));
    if (refused_) wipe();
    if (written_.size() < numbers_.places)
        written_.push_back(numbers_.writes[key]);
    else if (numbers_.undo.isEmpty())
        written_.clear();
    show();
    if (numbers_.check.isEmpty() && written_.size() == numbers_.places) check();
}

void TypedCode::check() {
    if (refused_) return;
    board().after(numbers_.check.isEmpty() ? lookTime : tryTime,
        whileHere([this, lock = lockInput()] { solved() ? checkSolved() : dismiss(); }));
}

/// A code that is only too short can be continued, if there is no `undo` key.
void TypedCode::dismiss() {
    blink(display(), blinkTime);
    if (numbers_.undo.isEmpty() && written_.size() < numbers_.code.size()) return;
    refused_ = board().after(blinkTime, whileHere([this] { wipe(); }));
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
    if (!numbers_.display.isEmpty()) return {&board()[numbers_.display]};
    std::vector<Clip*> places;
    for (size_t i = 0; i < numbers_.places; ++i)
        places.push_back(&part(numbers_.window.isEmpty() ? "n" : numbers_.window, i));
    return places;
}

void TypedCode::show() {
    const std::vector<Clip*> places = display();
    if (!numbers_.display.isEmpty()) {
        QString text;
        for (const int character : written_) text += QChar(character);
        return places.front()->setText(text);
    }
    for (size_t i = 0; i < numbers_.places; ++i) {
        const bool there = i < written_.size();
        if (numbers_.window.isEmpty())
            places[i]->goTo(there ? written_[i] : 1);
        else
            places[i]->setText(there ? QString(QChar(written_[i])) : QString());
    }
}

/// A wrong code is erased with the `undo` key. Without that key, it has to be completed and tried.
Clip* TypedCode::next() {
    if (solved()) return numbers_.check.isEmpty() ? nullptr : &board()[numbers_.check];
    const bool full = written_.size() >= numbers_.code.size();
    const bool right = !full && std::equal(written_.begin(), written_.end(), numbers_.code.begin());
    if (!right && !numbers_.undo.isEmpty()) return &board()[numbers_.undo];
    if (full && !numbers_.check.isEmpty()) return &board()[numbers_.check];
    const auto key =
        std::find(numbers_.writes.begin(), numbers_.writes.end(), numbers_.code[right ? written_.size() : 0]);
    return &part(numbers_.key, size_t(key - numbers_.writes.begin()));
}
