#include "shell/application.h"

Application::Application(Machine& machine, Device& device) : shell_(machine, device) {
    shell_.economy.balanceChanged = [this] { title_.showBalance(); };
}
