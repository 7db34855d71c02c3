#include "shell/application.h"

Application::Application(Machine& machine, Device& device) : shell_(machine, device) {
    if (machine.build.developerTools) developerTools_.emplace(shell_, running_);
}
