#pragma once
#include "engine/state.h"
#include "engine/steps.h"

/// One thing that is done at a step, and counted by itself: a tap, a puzzle, each of several things to take.
/// It is all that hints, the bag and the record need to know of a deed.
struct Demand {
    enum By { player, itself } by = player;
    std::optional<Mark> mark = {};         ///< none: the picture's variable counts it
    Condition ready = {};                  ///< before, it can't be done
    Name on = "";                          ///< where a finger does it
    const Drop* drop = nullptr;            ///< or the thing that it wants
    const Take::Object* object = nullptr;  ///< that it gives
};

/// What is done at a step; nothing where the picture rests for good.
std::vector<Demand> demandsOf(const Step& step);

/// How far a picture has been brought on, and what it wants next. All of that follows from the record.
class StepState {
public:
    StepState(const StepClip& table, State& state) : table_(table), state_(state) {}

    bool isDone(size_t step) const;
    size_t firstOpen() const { return next(0); }
    size_t next(size_t from) const;  ///< the first from there on that isn't done; the last one, when all are
    bool isFinished() const;         ///< nothing is left to do

    std::vector<Demand> open(size_t step) const;  ///< what isn't done there yet
    std::vector<Demand> open() const { return open(firstOpen()); }
    void count(size_t step, const Demand& demand);
    void countAll();
    void beginAnew();

    bool isThere(size_t lever) const;  ///< else it stands as at first
    void move(size_t lever);

private:
    bool isDone(size_t step, const Demand& demand) const;
    int number(size_t step) const;  ///< of the steps that the picture's variable counts, up to this one
    Mark mark(size_t step, const Demand& demand) const;

    const StepClip& table_;
    State& state_;
};
