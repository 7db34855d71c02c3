#include "engine/stepstate.h"

#include <algorithm>

// Each deed is described twice: here for everything that needs no picture, and in OpenStep::arm for the
// screen. If one is missing, the code doesn't compile.

using Demands = std::vector<Demand>;

static Demands demands(const Rest&, const Step&) { return {}; }
static Demands demands(const Stay&, const Step&) { return {}; }
static Demands demands(const Leave&, const Step&) { return {}; }
static Demands demands(const PlayOn&, const Step& step) { return {{.by = Demand::itself, .mark = step.own}}; }
static Demands demands(const Open&, const Step& step) { return {{.by = Demand::itself, .mark = step.own}}; }
static Demands demands(const Wait& wait, const Step& step) {
    return {{.by = Demand::itself, .mark = step.own, .ready = wait.until}};
}
static Demands demands(const Tap& tap, const Step& step) {
    if (tap.again) return {};
    return {{.mark = step.own, .ready = tap.ready, .on = tap.on}};
}
static Demands demands(const Solve& solve, const Step& step) {
    return {{.mark = step.own, .ready = solve.ready}};
}
static Demands demands(const Page& page, const Step& step) { return {{.mark = step.own, .on = page.button}}; }
static Demands demands(const Enter& enter, const Step& step) {
    const auto by = enter.on.isEmpty() ? Demand::itself : Demand::player;
    return {{.by = by, .mark = step.own, .ready = enter.ready, .on = enter.on}};
}
static Demands demands(const Lever&, const Step& step) { return {{.mark = step.own, .on = "a1"}}; }
static Demands demands(const Drop& drop, const Step& step) {
    return {{.mark = step.own, .ready = drop.ready, .on = drop.on, .drop = &drop}};
}
static Demands demands(const Collect& collect, const Step&) {
    Demands result;
    for (const Collect::Entry& entry : collect.entries)
        result.push_back(
            {.mark = entry.given, .ready = entry.drop.ready, .on = entry.drop.on, .drop = &entry.drop});
    return result;
}
static Demands demands(const Take& take, const Step& step) {
    Demands result;
    for (const Take::Pickup& pickup : take.pickups)
        result.push_back(
            {.mark = pickup.taken ? pickup.taken : step.own, .on = pickup.clip, .pickup = &pickup});
    return result;
}

Demands demandsOf(const Step& step) {
    return std::visit([&step](const auto& deed) { return demands(deed, step); }, step.deed);
}

// ---------------------------------------------------------------- what is done

int StepState::number(size_t step) const {
    const auto counted = [](const Step& row) {
        const Demands all = demandsOf(row);
        return std::any_of(all.begin(), all.end(), [](const Demand& demand) { return !demand.mark; });
    };
    return int(std::count_if(table_.steps.begin(), table_.steps.begin() + std::ptrdiff_t(step) + 1, counted));
}

Mark StepState::mark(size_t step, const Demand& demand) const {
    return demand.mark.value_or(Mark(table_.counts, number(step)));
}

bool StepState::isDone(size_t step, const Demand& demand) const {
    const Mark mark = this->mark(step, demand);
    return state_[mark.variable] >= mark.value;
}

Demands StepState::open(size_t step) const {
    Demands result = demandsOf(table_.steps[step]);
    std::erase_if(result, [&](const Demand& demand) { return isDone(step, demand); });
    return result;
}

bool StepState::isDone(size_t step) const {
    return !demandsOf(table_.steps[step]).empty() && open(step).empty();
}

size_t StepState::next(size_t from) const {
    while (from + 1 < table_.steps.size() && isDone(from)) ++from;
    return from;
}

bool StepState::isFinished() const { return open().empty(); }

void StepState::count(size_t step, const Demand& demand) {
    const Mark mark = this->mark(step, demand);
    if (state_[mark.variable] < mark.value) state_.set(mark.variable, mark.value);
}

void StepState::countAll() {
    for (size_t step = 0; step < table_.steps.size(); ++step)
        for (const Demand& demand : open(step)) count(step, demand);
}

void StepState::startOver() { state_.set(table_.counts, 0); }

// ---------------------------------------------------------------- levers

bool StepState::isThere(size_t lever) const {
    const Mark there = mark(lever, demandsOf(table_.steps[lever]).front());
    return state_[there.variable] == there.value;
}

void StepState::move(size_t lever) {
    const Mark there = mark(lever, demandsOf(table_.steps[lever]).front());
    state_.set(there.variable, isThere(lever) ? there.value + 1 : there.value);
}
