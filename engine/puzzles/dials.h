#pragma once
#include "engine/puzzle.h"

/// A lock with dials. A tap turns a dial, and others with it if they are coupled. The lock opens by itself as
/// soon as all dials are right, or when its handle is pulled.
///
/// In the picture: dials `n1`, `n2`, …, whose frames are the positions. A dial may have a `hand` that turns
/// visibly, and a window `a1`, `a2`, … that shows a picture for each position. A button is pressed at frame
/// 2, and the handle is open at frame 2.
class Dials : public Puzzle {
public:
    /// The positions at which a dial is right. Empty: every position is right.
    struct Right : std::vector<int> {
        using vector::vector;
        Right(int only) : vector{only} {}
    };
    struct Config {
        std::vector<int> start;
        std::vector<Right> goal;
        std::vector<std::vector<int>> turns = {};  ///< for each dial, how far a tap on it turns every dial;
                                                   ///< empty: a tap turns only its own dial, by one position
        Name dial = "n";
        Name button = "";  ///< `a` if dials are turned by buttons `a1`, `a2`, …
        Name handle = "";
        Name sound = "", handleSound = "";
        int time = 160;        ///< milliseconds of a turn
        bool catches = false;  ///< locks input once all dials are right, so that another tap does no harm
        int first = 1;  ///< frame of the first position; earlier frames show a dial that was never turned
        QColor rightGlow = {};                       ///< the glow of every dial that is right
        std::vector<std::vector<int>> windows = {};  ///< what each window shows at each position; `goal` then
                                                     ///< names these pictures
    };
    Dials(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    void showSolved() override;
    Clip* next() override;

private:
    using Positions = std::vector<int>;
    Clip& dial(size_t index) const { return part(config_.dial, index); }
    Clip& control(size_t index) const {
        return part(config_.button.isEmpty() ? config_.dial : config_.button, index);
    }
    Positions positions() const;
    Positions turned(Positions positions, size_t tapped) const;
    bool isRight(size_t dial, int position) const;
    bool areRight(const Positions& positions) const;

    void tap(size_t tapped);
    void pull();
    void turn(size_t dial, int to);
    void showRight();
    void showWindows();
    std::vector<int> inWindows() const;

    const Config config_;
    int resting_ = 0;  ///< the timer that ends a turn
};
