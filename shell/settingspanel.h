#pragma once
#include "shell/runninglevel.h"

/// The settings on the title: the player's switches and language, and whatever else this build has an address
/// for, on four pages. A page with nothing on it has no tab.
class SettingsPanel {
public:
    SettingsPanel(Shell& shell, RunningLevel& running);

private:
    enum Page { player = 1, friends, news, games };

    void onclicksetting();
    void turnTo(int page);
    bool isOpen();

    void fill();
    void fillPlayerPage();
    void showAccount();
    void showTabs();
    bool hasSomething(int page) const;
    bool knowsVersion() const;  ///< and where a newer one can be had
    void serverSELECT();

    Clip& panel() { return shell_["settingPanels"]; }
    Clip& page(int number) { return panel()[QString("S%1%1").arg(number)]; }

    Shell& shell_;
    RunningLevel& running_;
    int page_ = player;
};
