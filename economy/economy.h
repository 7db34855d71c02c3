#pragma once
#include "platform/listeners.h"
#include "records/configuration.h"

/// The player's coins.
class Economy {
public:
    explicit Economy(Configuration& configuration) : configuration_(configuration) {}

    int balance() const { return balanceOf(purse()); }
    static int balanceOf(double savedCoins) { return int(std::min(std::max(0.0, savedCoins), 2e9)); }
    void add(int coins);                 ///< adds coins, saves the balance and updates it on the screen
    [[nodiscard]] bool take(int coins);  ///< false if there are too few coins. Call `updateCoins` to save
    void updateCoins();                  ///< saves the balance and updates it on the screen
    Listeners balanceChanged;

private:
    /// The saved balance, at least 0: a file may hold a negative one.
    double purse() const { return std::max(0.0, configuration_[saved::TotalHintCount]); }

    Configuration& configuration_;
};
