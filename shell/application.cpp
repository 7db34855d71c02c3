#include "shell/application.h"

Application::Application(Machine& machine, Device& device) : shell_(machine, device) {
    running_.commonCode = &levelButtons_;
    shell_.economy.balanceChanged = [this] {
        title_.showBalance();
        cases_.showBalance();
        if (running_) running_->updateCoins();
    };
}
