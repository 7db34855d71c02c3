#include "shell/linkconfirmation.h"

void askFun(Shell& shell, const QUrl& address) {
    shell.ask(shell["askpanel"], "yes", "no", [&shell, address] { shell.links.open(address); });
}
