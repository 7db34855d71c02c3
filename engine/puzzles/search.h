#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>

/// The first of the fewest moves that lead from here to what is sought; none if it is here, or out of reach.
template <class Move, class State>
std::optional<Move> firstMove(const State& here, const std::function<bool(const State&)>& sought,
    const std::function<std::map<Move, State>(const State&)>& moves) {
    struct Way {
        State end;
        std::optional<Move> first;
    };
    std::set<State> seen{here};
    for (std::deque<Way> ways{{here, {}}}; !ways.empty(); ways.pop_front()) {
        const Way way = ways.front();
        if (sought(way.end)) return way.first;
        for (const auto& [move, end] : moves(way.end))
            if (seen.insert(end).second) ways.push_back({end, way.first ? way.first : move});
    }
    return {};
}
