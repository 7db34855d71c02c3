#include "shell/pause.h"

Pause::Pause(Shell& shell, RunningLevel& running, const StartUp& startUp)
    : shell_(shell), running_(running), startUp_(startUp) {
    shell.device.wentToBackground = [this] { deActivate(); };
}

void Pause::deActivate() {
    if (!startUp_.hasJustBegun()) return stop("popupMc", "popupMc");
    shell_.sounds.stopAll();
    shell_.device.exit();
}

void Pause::pauseGame() { stop("popupMc1", "popupMc1.continu"); }

void Pause::stop(const Name& popup, const Name& goOn) {
    shell_["popupMc"].hide();
    shell_["popupMc1"].hide();
    shell_[popup].show();
    Shell::onPress(shell_[goOn], [this] { continueFun(); });
    running_.pause();
    shell_.configuration.storeSwitches();
    shell_.configuration.MainStorage();
    shell_.sounds.stopAll();
}

void Pause::continueFun() {
    shell_["popupMc"].hide();
    shell_["popupMc1"].hide();
    if (running_)
        running_.resume();
    else
        shell_.sounds.gamesound1();
    shell_.sounds.ClickSound();
}
