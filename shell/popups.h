#pragma once
#include "shell/shell.h"

/// The panels that can open over any screen. They start hidden, and are filled before they are shown. Some
/// have a button that only closes them.
class Popups {
public:
    explicit Popups(Shell& shell) : shell_(shell) {}

    void prepare();     ///< call once the panels are on the timeline
    void panelfalse();  ///< hides all panels

private:
    Shell& shell_;
};
