#pragma once
#include <string_view>

#include "engine/puzzle.h"

/// Keys that write, each into the next free place. What is tried and wrong blinks, and goes; who presses on
/// at once begins anew.
///
/// In the picture: the keys, whose frame 2 is pressed, and either places `n1`, `n2`, …, whose frame is what
/// was written there and 1 if nothing was, or a text for all characters, or one for each.
class TypedCode : public Puzzle {
public:
    struct Numbers {
        std::vector<int> writes;  ///< each key: the frame of a place, or a character
        std::vector<int> code;
        size_t places;
        Name key = "a";     ///< `r` if the keys are `r1`, `r2`, …
        Name display = "";  ///< the text, if characters are written,
        Name window = "";   ///< or `Txt` if each has a text of its own, `Txt1`, `Txt2`, …
        Name check = "";    ///< the key that tries them; as a rule, every key does
        Name undo = "";  ///< takes the last one back; then a key too many does nothing, else it empties all
        Name sound = "";
    };
    TypedCode(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return written_ == numbers_.code; }
    Clip* next() override;

private:
    void tap(size_t key);
    void check();
    void takeBack();
    void dismiss();
    void wipe();
    void show();
    std::vector<Clip*> display() const;

    const Numbers numbers_;
    std::vector<int> written_;
    int refused_ = 0;  ///< the timer that ends a look at what is wrong
};

inline std::vector<int> characters(std::string_view text) { return {text.begin(), text.end()}; }
