#include "shell/application.h"

Application::Application(Machine& machine, Device& device) : shell_(machine, device) {
    running_.commonCode = &levelButtons_;
    if (machine.build.developerTools) developerTools_.emplace(shell_, running_);
    shell_.economy.balanceChanged = [this] {
        title_.showBalance();
        cases_.showBalance();
        if (running_) running_->updateCoins();
    };
}
