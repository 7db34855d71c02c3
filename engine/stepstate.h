#pragma once
#include "engine/state.h"
#include "engine/steps.h"

/// One thing to do at a step, which is counted separately: a tap, a puzzle, each of several items to take.
/// This is all that hints, the bag and the record need to know about a deed.
struct Demand {
    enum By { player, itself } by = player;
    std::optional<Mark> mark = {};         ///< set when it is done; empty: the picture's variable counts it
    Condition ready = {};                  ///< until this is true, it can't be done
    Name on = "";                          ///< the part to touch, or to drop an item on
    const Drop* drop = nullptr;            ///< the item to drop there, if any
    const Take::Pickup* pickup = nullptr;  ///< the item that can be taken there, if any
};

/// All that has to be done at a step. Empty: the picture rests there for good.
std::vector<Demand> demandsOf(const Step& step);

/// How far a picture has come, and what it needs next. Both depend only on the record.
class StepState {
public:
    StepState(const StepClip& table, State& state) : table_(table), state_(state) {}

    bool isDone(size_t step) const;
    bool isDone(size_t step, const Demand& demand) const;
    size_t firstOpen() const { return next(0); }
    size_t next(size_t from) const;  ///< the first unfinished step from `from` on; if none, the last step
    bool isFinished() const;         ///< nothing is left to do

    std::vector<Demand> open(size_t step) const;  ///< what isn't done at the step yet
    std::vector<Demand> open() const { return open(firstOpen()); }
    void count(size_t step, const Demand& demand);
    void countAll();
    void startOver();

    bool isThere(size_t lever) const;  ///< true if the lever is at "a2"
    void move(size_t lever);

private:
    int number(size_t step) const;  ///< the value of the picture's variable after this step
    Mark mark(size_t step, const Demand& demand) const;

    const StepClip& table_;
    State& state_;
};
