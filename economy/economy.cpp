#include "economy/economy.h"

void Economy::add(int coins) {
    configuration_.set(saved::TotalHintCount, purse() + coins);
    updateCoins();
}

bool Economy::take(int coins) {
    const double left = purse() - coins;
    if (left >= 0) configuration_.set(saved::TotalHintCount, left);
    return left >= 0;
}

void Economy::updateCoins() {
    configuration_.set(saved::TotalHintCount, purse());
    configuration_.set(saved::TotalEnergyCount, configuration_[saved::TotalEnergyCount]);
    configuration_.MainStorage();
    balanceChanged.notify();
}
