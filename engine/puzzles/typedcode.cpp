#include "engine/puzzles/typedcode.h"

#include <algorithm>

static constexpr int lookTime = 100;  ///< milliseconds to see the last character,
static constexpr int tryTime = 200;   ///< and to see what was wrong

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

void TypedCode::deal() {
    written_.clear();
    show();
}

void TypedCode::tap(size_t key) {
    play(numbers_.sound);
    press(part(numbers_.key, key));
    if (written_.size() < numbers_.places)
        written_.push_back(numbers_.writes[key]);
    else if (numbers_.undo.isEmpty())
        written_.clear();
    show();
    if (numbers_.check.isEmpty() && solved())
        board().after(lookTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

void TypedCode::check() {
    if (numbers_.undo.isEmpty()) return checkSolved();
    board().after(tryTime, whileHere([this, lock = lockInput()] { solved() ? checkSolved() : deal(); }));
}

void TypedCode::takeBack() {
    if (!written_.empty()) written_.pop_back();
    show();
}

void TypedCode::show() {
    if (!numbers_.window.isEmpty()) {
        for (size_t i = 0; i < numbers_.places; ++i)
            part(numbers_.window, i).setText(i < written_.size() ? QString(QChar(written_[i])) : QString());
        return;
    }
    if (!numbers_.display.isEmpty()) {
        QString text;
        for (const int character : written_) text += QChar(character);
        return board()[numbers_.display].setText(text);
    }
    for (size_t i = 0; i < numbers_.places; ++i) part("n", i).goTo(i < written_.size() ? written_[i] : 1);
}

/// What is wrong can be taken back, or only be written to the end, and emptied.
Clip* TypedCode::next() {
    if (solved()) return numbers_.check.isEmpty() ? nullptr : &board()[numbers_.check];
    const bool right = written_.size() < numbers_.code.size() &&
                       std::equal(written_.begin(), written_.end(), numbers_.code.begin());
    if (!right && !numbers_.undo.isEmpty()) return &board()[numbers_.undo];
    const auto key =
        std::find(numbers_.writes.begin(), numbers_.writes.end(), numbers_.code[right ? written_.size() : 0]);
    return &part(numbers_.key, size_t(key - numbers_.writes.begin()));
}
