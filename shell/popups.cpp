#include "shell/popups.h"

static constexpr struct {
    const char* panel;
    const char* closeButton;  ///< null if there is none, or if another file connects it
} popups[] = {
    {"popupMc", nullptr},
    {"popupMc1", nullptr},
    {"exit_panel", nullptr},
    {"askpanel", nullptr},
    {"updatePanel", "closeBtn"},
    {"rewardPanel", nullptr},
    {"levelrewards", nullptr},
    {"serverPanel", "btnClose"},
    {"Newspanel", "close_btn"},
    {"rateuspanel", nullptr},
    {"mailpop", "btnClose"},
    {"loginpopup", "clbtn"},
    {"RT_POP", "btnClose"},
    {"SYNC_POP", "btnClose"},
    {"saveMc", nullptr},
    {"RS_POP", nullptr},
};

void Popups::prepare() {
    for (const auto& [name, closeButton] : popups) {
        shell_[name].hide();
        if (!closeButton) continue;
        Shell::onPress(shell_[name][closeButton], [this, panel = name] {
            shell_.sounds.ClickSound();
            shell_[panel].hide();
        });
    }
}

void Popups::panelfalse() {
    for (const auto& popup : popups) shell_[popup.panel].hide();
}
