#pragma once
#include "platform/listeners.h"
#include "records/configuration.h"

/// The player's coins.
class Economy {
public:
    explicit Economy(Configuration& configuration) : configuration_(configuration) {}

    int balance() const { return int(std::min(purse(), 2e9)); }
    void add(int coins);                 ///< saved, and shown wherever the balance stands
    [[nodiscard]] bool take(int coins);  ///< unless there are fewer. In the file with the next `updateCoins`
    void updateCoins();                  ///< saves the balance, and shows it
    Listeners balanceChanged;

private:
    /// An older file may hold less than nothing.
    double purse() const { return std::max(0.0, configuration_[saved::TotalHintCount]); }

    Configuration& configuration_;
};
