#pragma once
#include "platform/library.h"
#include "ui/commoncode.h"

/// Makes an element of the shared interface by its class name, and connects its buttons to the application.
ClipPointer createElement(Library& library, const Name& className, CommonCode& application);

/// A switch on a settings panel: the button's name in the picture, and what it switches.
struct SwitchButton {
    const char* name;
    CommonCode::Switch which;
};
void connectSwitches(Clip& settings, std::initializer_list<SwitchButton> switches, CommonCode& application);
