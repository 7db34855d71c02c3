#pragma once
#include <string_view>

#include "engine/puzzle.h"

/// Keys that write characters, each into the next free place. A wrong code blinks and is erased. A key that
/// is pressed while the code blinks begins a new one.
///
/// In the picture: the keys, which are pressed at frame 2, and one of three displays: places `n1`, `n2`, …,
/// whose frame is what was written there, or 1 for nothing; a text for all characters; or a text for each.
class TypedCode : public Puzzle {
public:
    struct Config {
        std::vector<int> writes;  ///< for each key: the frame of a place, or a character
        std::vector<int> code;
        size_t places;
        Name key = "a";     ///< `r` if the keys are `r1`, `r2`, …
        Name display = "";  ///< the text for all characters, if there is one
        Name window = "";   ///< `Txt` if each character has its own text, `Txt1`, `Txt2`, …
        Name check = "";    ///< the key that tries the code; default: it is tried when all places are full
        Name undo = "";     ///< erases one character; without this key, a press after a full code erases all
        Name sound = "";
    };
    TypedCode(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return written_ == config_.code; }
    void showSolved() override;
    Clip* next() override;

private:
    void tap(size_t key);
    void check();
    void takeBack();
    void dismiss();
    void wipe();
    void show();
    std::vector<Clip*> display() const;

    const Config config_;
    std::vector<int> written_;
    int refused_ = 0;  ///< the timer that erases a wrong code
};

inline std::vector<int> characters(std::string_view text) { return {text.begin(), text.end()}; }
