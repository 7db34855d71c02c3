#include "shell/linkconfirmation.h"

void LinkConfirmation::askFun(const QUrl& address) {
    Clip& panel = shell_["askpanel"];
    panel.show();
    Shell::onPress(panel["yes"], [this, &panel, address] {
        panel.hide();
        shell_.device.openLink(address);
        shell_.sounds.ClickSound();
    });
}
