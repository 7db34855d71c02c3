#pragma once
#include "platform/library.h"
#include "ui/commoncode.h"

/// An element of the shared interface by its class name, with its buttons connected to the application.
ClipPointer createElement(Library& library, const Name& className, CommonCode& application);

/// The player's switches on a settings panel, each under the name that its picture gives it.
struct SwitchButton {
    const char* name;
    CommonCode::Switch which;
};
void connectSwitches(Clip& settings, std::initializer_list<SwitchButton> switches, CommonCode& application);
