#pragma once
#include "economy/videos.h"
#include "platform/machine.h"
#include "ui/menusounds.h"

/// Shows what is in the purse, and offers a video that adds to it.
class EarnPanel {
public:
    EarnPanel(Machine& machine, Clip& layer, MenuSounds& sounds, Economy& economy, Videos& videos);

    enum class Over { menus, level };  ///< a case falls silent beneath it
    void open(Over what);
    void close();

    Action earned;  ///< coins have come
    Action closed;  ///< by its button

private:
    void watch();
    void showBalance();

    Machine& machine_;
    Clip& layer_;
    MenuSounds& sounds_;
    Economy& economy_;
    Videos& videos_;
    Hold silence_;
};
