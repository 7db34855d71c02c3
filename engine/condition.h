#pragma once
#include <vector>

class State;

/// A number that a case remembers, at first 0. `name` is its key in the saved record.
struct Variable {
    const char* name;
};

/// Something that the player can carry. Its picture is `item<id>`, its name the text `item.<id>`.
struct Item {
    int id;
    friend bool operator==(Item, Item) = default;
};

/// What a condition still needs: a value that a variable must reach, or an item that the player must have.
struct Need {
    Variable variable{""};
    int value = 0;
    Item item{0};
};

constexpr int any_number = 1 << 30;

/// A condition as a value, so that tables can contain it and tests can read it.
///
///     inline const Condition safeOpen = safeSteps >= 3;
///     letterRead && !safeOpen && !holds(Spanner)
class Condition {
public:
    Condition() = default;                                        ///< always true
    Condition(Variable fact) : Condition(fact, 1, any_number) {}  ///< true if the fact is 1 or more
    Condition(Variable variable, int from, int to)
        : kind_(between), variable_(variable), from_(from), to_(to) {}

    bool isTrue(const State& state) const;
    std::vector<Variable> variables() const;  ///< all variables that the condition depends on

    /// What would help to make it true. Most numbers only grow, so a value that was already passed isn't
    /// included.
    std::vector<Need> needs(const State& state) const;

private:
    enum Kind { always, between, held, all, any, no };
    Condition(Kind kind, std::vector<Condition> parts) : kind_(kind), parts_(std::move(parts)) {}
    friend Condition holds(Item item);
    friend Condition operator&&(Condition one, Condition other);
    friend Condition operator||(Condition one, Condition other);
    friend Condition operator!(Condition condition);

    Kind kind_ = always;
    Variable variable_{""};
    int from_ = 0, to_ = 0;  ///< the range for `between`, with both ends
    Item item_{0};
    std::vector<Condition> parts_;
};

inline Condition operator&&(Condition one, Condition other) {
    return {Condition::all, {std::move(one), std::move(other)}};
}
inline Condition operator||(Condition one, Condition other) {
    return {Condition::any, {std::move(one), std::move(other)}};
}
inline Condition operator!(Condition condition) { return {Condition::no, {std::move(condition)}}; }
inline Condition operator>=(Variable variable, int value) { return {variable, value, any_number}; }
inline Condition operator<(Variable variable, int value) { return {variable, -any_number, value - 1}; }
inline Condition operator==(Variable variable, int value) { return {variable, value, value}; }
inline Condition operator!(Variable fact) { return fact < 1; }
Condition holds(Item item);
inline Condition always() { return {}; }
inline Condition never() { return !always(); }
