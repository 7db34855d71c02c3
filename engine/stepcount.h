#pragma once
#include "engine/state.h"
#include "engine/steps.h"

/// How far a picture has been brought on. That follows from the state alone.
class StepCount {
public:
    StepCount(const StepClip& table, State& state) : table_(table), state_(state) {}

    bool isDone(size_t step) const;
    size_t firstOpen() const;  ///< the last one, when all are done

    void count(size_t step);
    void countAll();

private:
    bool isNumbered(size_t step) const;

    const StepClip& table_;
    State& state_;
};
