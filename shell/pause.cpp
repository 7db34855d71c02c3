#include "shell/pause.h"

Pause::Pause(Shell& shell, const StartUp& startUp) : shell_(shell), startUp_(startUp) {
    shell.device.wentToBackground = [this] { deActivate(); };
    shell.videos.begins = [this] { deActivate(); };
    shell.videos.ends = [this] { end(); };
}

void Pause::deActivate() {
    if (!startUp_.hasJustBegun()) return stop("popupMc", "popupMc");
    shell_.sounds.stopAll();
    shell_.device.exit();
}

void Pause::pauseGame() { stop("popupMc1", "popupMc1.continu"); }

Hold Pause::hold() {
    shell_.machine.stage.leave();
    begins.notify();
    return shell_.machine.hold();
}

void Pause::stop(const Name& popup, const Name& goOn) {
    hold_ = hold();
    shell_.configuration.storeSwitches();
    shell_.configuration.MainStorage();

    shell_["popupMc"].hide();
    shell_["popupMc1"].hide();
    shell_[popup].show();
    Shell::onPress(shell_[goOn], [this] {
        shell_.sounds.ClickSound();
        end();
    });
}

void Pause::end() {
    shell_["popupMc"].hide();
    shell_["popupMc1"].hide();
    hold_.reset();
}
