#include "economy/economy.h"

void Economy::add(int coins) {
    configuration_.set(saved::TotalHintCount, this->coins() + coins);
    updateCoins();
}

bool Economy::take(int coins) {
    const double left = this->coins() - coins;
    if (left >= 0) configuration_.set(saved::TotalHintCount, left);
    return left >= 0;
}

void Economy::updateCoins() {
    configuration_.set(saved::TotalHintCount, coins());
    configuration_.set(saved::TotalEnergyCount, configuration_[saved::TotalEnergyCount]);
    configuration_.MainStorage();
    balanceChanged.tell();
}
