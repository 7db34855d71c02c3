#include "shell/developertools.h"

DeveloperTools::DeveloperTools(Shell& shell, RunningLevel& running) {
    Clip& tools = shell.timeline->add(shell.machine.library.create("developertools"));
    Shell::onPress(tools["btn"], [&shell] { shell.economy.add(-shell.economy.balance()); });
    const auto stepping = [&](const Name& button, std::function<void(Clip&)> step) {
        Shell::onPress(tools[button], [&running, step] {
            if (running) step(running->gameMc());
        });
    };
    stepping("nextbtn", [](Clip& scene) { scene.goTo(scene.frame() + 1); });
    stepping("prevbtn", [](Clip& scene) { scene.goTo(scene.frame() - 1); });
    stepping("prevbtn1", [](Clip& scene) { scene.goTo("zoom51"); });
}
