#include "engine/stepstate.h"

#include <algorithm>

/// Those that a step keeps for itself. A step without any is one of those that the picture's variable counts.
static std::vector<Variable> ownVariables(const Step& step) {
    if (step.own) return {*step.own};
    std::vector<Variable> own;
    if (const auto* take = std::get_if<Take>(&step.deed))
        for (const Take::Object& object : take->objects)
            if (object.taken) own.push_back(*object.taken);
    if (const auto* collect = std::get_if<Collect>(&step.deed))
        for (const Collect::Thing& thing : collect->things) own.push_back(thing.given);
    return own;
}

static bool neverEnds(const Deed& deed) {
    const auto* tap = std::get_if<Tap>(&deed);
    return std::holds_alternative<Rest>(deed) || std::holds_alternative<Leave>(deed) || (tap && tap->again);
}

bool StepState::isNumbered(size_t step) const {
    return ownVariables(table_.steps[step]).empty() && !neverEnds(table_.steps[step].deed);
}

bool StepState::isDone(size_t step) const {
    const std::vector<Variable> own = ownVariables(table_.steps[step]);
    if (!own.empty())
        return std::all_of(own.begin(), own.end(), [this](Variable one) { return state_[one] >= 1; });
    if (!isNumbered(step)) return false;
    int upToHere = 0;
    for (size_t i = 0; i <= step; ++i) upToHere += isNumbered(i);
    return state_[table_.counts] >= upToHere;
}

size_t StepState::firstOpen() const {
    size_t step = 0;
    while (step + 1 < table_.steps.size() && isDone(step)) ++step;
    return step;
}

void StepState::count(size_t step) {
    if (const auto own = table_.steps[step].own)
        state_.set(*own, 1);
    else if (isNumbered(step))
        state_.add(table_.counts);
}

void StepState::countAll() {
    int all = 0;
    for (size_t i = 0; i < table_.steps.size(); ++i) all += isNumbered(i);
    state_.set(table_.counts, all);
}

std::vector<StepState::Wanted> StepState::wanted(size_t step) const {
    std::vector<Wanted> wanted;
    const auto add = [&](const Wanted& one) {
        if (one.drop.ready.isTrue(state_)) wanted.push_back(one);
    };
    const Deed& deed = table_.steps[step].deed;
    if (const auto* drop = std::get_if<Drop>(&deed); drop && !isDone(step)) add({*drop});
    if (const auto* collect = std::get_if<Collect>(&deed))
        for (const Collect::Thing& thing : collect->things)
            if (!state_[thing.given]) add({thing.drop, thing.given});
    return wanted;
}
