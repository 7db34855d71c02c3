#pragma once
#include "economy/videos.h"
#include "platform/machine.h"
#include "ui/menusounds.h"

/// Shows the player's coins, and offers a video that earns more.
class EarnPanel {
public:
    EarnPanel(Machine& machine, Clip& layer, MenuSounds& sounds, Economy& economy, Videos& videos);

    enum class Over { menus, level };  ///< `level`: the case is silent while the panel is open
    /// `videoPlace` says where a video would be watched, for the statistics.
    void open(Over what, const QString& videoPlace);
    void close();

    Action earned;  ///< called when a video has paid coins
    Action closed;  ///< called when the player presses the close button

private:
    void watch();
    void showBalance();

    Machine& machine_;
    Clip& layer_;
    MenuSounds& sounds_;
    Economy& economy_;
    Videos& videos_;
    QString videoPlace_;
    Hold silence_;
};
