#include "engine/condition.h"

#include <algorithm>

#include "engine/state.h"

Condition holds(Item item) {
    Condition condition;
    condition.kind_ = Condition::held;
    condition.item_ = item;
    return condition;
}

bool Condition::isTrue(const State& state) const {
    const auto part = [&](const Condition& condition) { return condition.isTrue(state); };
    switch (kind_) {
        case always:
            return true;
        case between:
            return state[variable_] >= from_ && state[variable_] <= to_;
        case held:
            return state.holds(item_);
        case all:
            return std::all_of(parts_.begin(), parts_.end(), part);
        case any:
            return std::any_of(parts_.begin(), parts_.end(), part);
        case no:
            return !parts_.front().isTrue(state);
    }
    return false;
}

std::vector<Need> Condition::needs(const State& state) const {
    if (isTrue(state)) return {};
    if (kind_ == between && state[variable_] < from_) return {{variable_, from_, {0}}};
    if (kind_ == held) return {{{""}, 0, item_}};
    std::vector<Need> result;
    if (kind_ == all || kind_ == any)
        for (const Condition& part : parts_)
            for (const Need& need : part.needs(state)) result.push_back(need);
    return result;
}

std::vector<Variable> Condition::variables() const {
    std::vector<Variable> result;
    if (kind_ == between) result.push_back(variable_);
    for (const Condition& part : parts_)
        for (const Variable variable : part.variables()) result.push_back(variable);
    return result;
}
