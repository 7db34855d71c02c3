#include "engine/puzzles/typedcode.h"

#include <algorithm>

static constexpr int lookTime = 100;  ///< milliseconds to see the last character

TypedCode::TypedCode(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t key = 0; key < numbers_.writes.size(); ++key)
        part(numbers_.key, key).on(Touch::press, "puzzle", whileHere([this, key] { tap(key); }));
    if (numbers_.check.isEmpty()) return;
    board()[numbers_.check].on(Touch::press, "puzzle", whileHere([this] {
                                   play(numbers_.sound);
                                   press(board()[numbers_.check]);
                                   checkSolved();
                               }));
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
    else
        written_.clear();
    show();
    if (numbers_.check.isEmpty() && solved())
        board().after(lookTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

void TypedCode::show() {
    if (!numbers_.display.isEmpty()) {
        QString text;
        for (const int character : written_) text += QChar(character);
        return board()[numbers_.display].setText(text);
    }
    for (size_t i = 0; i < numbers_.places; ++i) part("n", i).goTo(i < written_.size() ? written_[i] : 1);
}

/// What is wrong from the start can only be written to the end, and emptied.
Clip* TypedCode::next() {
    if (solved()) return numbers_.check.isEmpty() ? nullptr : &board()[numbers_.check];
    const bool right = written_.size() < numbers_.code.size() &&
                       std::equal(written_.begin(), written_.end(), numbers_.code.begin());
    const auto key =
        std::find(numbers_.writes.begin(), numbers_.writes.end(), numbers_.code[right ? written_.size() : 0]);
    return &part(numbers_.key, size_t(key - numbers_.writes.begin()));
}
