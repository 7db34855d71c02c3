#pragma once
#include <vector>

class State;

/// A number that a case remembers. Its name is its key in the saved record; it starts at 0.
struct Variable {
    const char* name;
};

/// A thing that the player can carry. Its picture is `item<id>`, its name the text `item.<id>`.
struct Item {
    int id;
    friend bool operator==(Item, Item) = default;
};

/// A number that a variable must reach, or a thing that must be held.
struct Need {
    Variable variable{""};
    int value = 0;
    Item item{0};
};

/// What must be true, as a value: the rows of a case are written with it, and tests can read it.
///
///     puzzle8 >= 3 && !holds(Spanner)
class Condition {
public:
    Condition() = default;  ///< always true
    Condition(Variable variable, int from, int to)
        : kind_(between), variable_(variable), from_(from), to_(to) {}

    bool isTrue(const State& state) const;
    std::vector<Variable> variables() const;  ///< all that it asks for

    /// What would help to make it true. Numbers only grow, so what a variable has passed can't be helped.
    std::vector<Need> needs(const State& state) const;

private:
    enum Kind { always, between, held, all, any, no };
    Condition(Kind kind, std::vector<Condition> parts) : kind_(kind), parts_(std::move(parts)) {}
    friend Condition holds(Item item);
    friend Condition operator&&(Condition one, Condition other) {
        return {all, {std::move(one), std::move(other)}};
    }
    friend Condition operator||(Condition one, Condition other) {
        return {any, {std::move(one), std::move(other)}};
    }
    friend Condition operator!(Condition condition) { return {no, {std::move(condition)}}; }

    Kind kind_ = always;
    Variable variable_{""};
    int from_ = 0, to_ = 0;  ///< both included
    Item item_{0};
    std::vector<Condition> parts_;
};

constexpr int any_number = 1 << 30;
inline Condition operator>=(Variable variable, int value) { return {variable, value, any_number}; }
inline Condition operator<(Variable variable, int value) { return {variable, -any_number, value - 1}; }
inline Condition operator==(Variable variable, int value) { return {variable, value, value}; }
Condition holds(Item item);
inline Condition always() { return {}; }
inline Condition never() { return !always(); }
