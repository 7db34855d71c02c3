#include "shell/shell.h"

#include "platform/bundle.h"

extern "C" const uchar shell_bundle_start[];

Shell::Shell(Machine& ground, Device& phone) : Scope(ground.clock), machine(ground), device(phone) {
    static const Bundle pictures{shell_bundle_start};
    machine.library.add(":/shell");
    timeline = machine.library.create("shell");
    machine.stage.root().add(timeline);
}

Shell::~Shell() {
    device.backPressed = device.wentToBackground = {};
    timeline->remove();
    machine.mixer.stopAll();
}
