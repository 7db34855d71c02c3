#include "shell/linkconfirmation.h"

void askFun(Shell& shell, const QUrl& address) {
    shell["askpanel"].show();
    Shell::onPress(shell["askpanel.yes"], [&shell, address] {
        shell["askpanel"].hide();
        shell.device.openLink(address);
        shell.sounds.ClickSound();
    });
}
