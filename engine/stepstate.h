#pragma once
#include "engine/state.h"
#include "engine/steps.h"

/// How far a picture has been brought on, and which things it wants next. All of that follows from the
/// record.
class StepState {
public:
    StepState(const StepClip& table, State& state) : table_(table), state_(state) {}

    bool isDone(size_t step) const;
    size_t firstOpen() const;  ///< the last one, when all are done
    void count(size_t step);
    void countAll();

    struct Wanted {
        const Drop& drop;
        std::optional<Variable> given = {};  ///< counts this thing alone
    };
    std::vector<Wanted> wanted(size_t step) const;  ///< from the bag, now

private:
    bool isNumbered(size_t step) const;

    const StepClip& table_;
    State& state_;
};
