#pragma once
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>

/// Returns the first move of a shortest way from `here` to a state that is `sought`. Empty if `here` is such
/// a state, or if none can be reached.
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
