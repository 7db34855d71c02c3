#include "shell/levelbuttons.h"

void LevelButtons::pauseGame() {
    shell_.sounds.ClickSound();
    pause_.pauseGame();
}

void LevelButtons::outMenuClose() {
    shell_.sounds.ClickSound();
    running_->gameMc()["S_mc.setting_mc"].hide();
}

void LevelButtons::GotoLevels() {
    running_.MainMenu(RunningLevel::Menu::title);
    shell_.sounds.ClickSound();
}

void LevelButtons::GotoHome() {
    running_.MainMenu(RunningLevel::Menu::cases);
    shell_.sounds.ClickSound();
}

void LevelButtons::Nplayagnfn() { running_.startAgain(); }

void LevelButtons::Mlevelskipfun() {
    shell_.economy.deductSkiplevelkeys([this](bool granted) {
        if (!granted) return;
        outMenuClose();
        running_->gameMc().goTo("cong");
    });
}

void LevelButtons::langbtnfun() {
    shell_.sounds.stopAll();
    running_.pause();
    shell_["MC1"].hide();
    shell_.goTo("LangBg");
    shell_.sounds.ClickSound();
}

static const Saved<bool>& keyOf(CommonCode::Switch which) {
    switch (which) {
        case CommonCode::Switch::music:
            return saved::bgsoundon;
        case CommonCode::Switch::effects:
            return saved::effctsound;
        case CommonCode::Switch::voices:
            return saved::voicesound;
        default:
            return saved::dontshow_hintvar2;
    }
}

bool LevelButtons::isOn(Switch which) const { return shell_.configuration[keyOf(which)]; }

/// One click, whether the effects go on or off.
void LevelButtons::flip(Switch which) {
    const bool on = !isOn(which), clicks = isOn(Switch::effects) || which == Switch::effects;
    if (clicks && !on) shell_.sounds.ClickSound();
    shell_.configuration.set(keyOf(which), on);
    shell_.configuration.MainStorage();
    if (clicks && on) shell_.sounds.ClickSound();
    if (which != Switch::music) return;
    if (on) return running_->gamesound();
    shell_.sounds.stopAll();
    running_->resume();  // whoever waited for a spoken line waits no longer
}
