#pragma once
#include <vector>

#include "platform/clock.h"

/// Callbacks for one event. They can't be removed, so all that they use must live as long as this list.
class Listeners {
public:
    void add(Action listener) { listeners_.push_back(std::move(listener)); }
    void notify() const {
        for (const Action& listener : listeners_) listener();
    }

private:
    std::vector<Action> listeners_;
};
