#pragma once
#include "shell/runninglevel.h"

/// The settings on the title, on four pages: switches, language, and whatever else this build has an address
/// for. An empty page has no tab.
class SettingsPanel {
public:
    SettingsPanel(Shell& shell, RunningLevel& running);

private:
    enum Page { player = 1, friends, news, games };

    void onclicksetting();  ///< opens the panel
    void turnTo(int page);
    bool isOpen();

    void fill();
    void fillPlayerPage();
    void showAccount();
    void showTabs();
    bool hasSomething(int page) const;
    bool knowsVersion() const;  ///< the newest version is known, and the store has a page
    void serverSELECT();        ///< for developers: changes the folder that cases come from

    Clip& panel() { return shell_["settingPanels"]; }
    Clip& page(int number) { return panel()[QString("S%1%1").arg(number)]; }

    Shell& shell_;
    RunningLevel& running_;
    int page_ = player;
};
