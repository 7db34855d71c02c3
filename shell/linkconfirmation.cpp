#include "shell/linkconfirmation.h"

void askFun(Shell& shell, const QUrl& address) {
    Clip& panel = shell["askpanel"];
    panel.show();
    Shell::onPress(panel["yes"], [&shell, &panel, address] {
        panel.hide();
        shell.device.openLink(address);
        shell.sounds.ClickSound();
    });
}
