#include "economy/economy.h"

void Economy::add(int coins) {
    configuration_.set(saved::TotalHintCount, configuration_[saved::TotalHintCount] + coins);
    updateCoins();
}

void Economy::updateCoins() {
    configuration_.set(saved::TotalHintCount, configuration_[saved::TotalHintCount]);
    configuration_.set(saved::TotalEnergyCount, configuration_[saved::TotalEnergyCount]);
    configuration_.MainStorage();
    balanceChanged.tell();
}

void Economy::deductSkiplevelkeys(const Granted& granted) {
    configuration_.set(saved::levelSkipCount, configuration_[saved::levelSkipCount] + 1);
    configuration_.MainStorage();
    granted(true);
}
