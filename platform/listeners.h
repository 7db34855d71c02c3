#pragma once
#include <vector>

#include "platform/clock.h"

/// Those who want to know when something happens. They live as long as what they listen to.
class Listeners {
public:
    void add(Action listener) { listeners_.push_back(std::move(listener)); }
    void tell() const {
        for (const Action& listener : listeners_) listener();
    }

private:
    std::vector<Action> listeners_;
};
