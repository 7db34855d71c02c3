#pragma once
#include "shell/shell.h"

/// The panels that may lie over every screen. They start hidden; whoever shows one fills it first. Most carry
/// a button that does nothing but close them.
class Popups {
public:
    explicit Popups(Shell& shell) : shell_(shell) {}

    void prepare();     ///< once they stand on the timeline
    void panelfalse();  ///< hides them all

private:
    Shell& shell_;
};
