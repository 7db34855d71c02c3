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

void LevelButtons::Nplayagnfn() {
    ask("MSharepop", "btnPlay", "btnContinue", [this] { running_.startAgain(); });
}

void LevelButtons::Mlevelskipfun() {
    const Action skip = [this] {
        shell_.economy.deductSkiplevelkeys([this](bool granted) {
            if (granted) running_->gameMc().goTo("cong");
        });
    };
    Clip& question = ask("levelskip_mc", "mcSkiplevel.btnConfirm", "mcSkiplevel.btnClose", skip);
    question["mcSkiplevel.txt1"].setTextKey("spend.levelFree");
}

/// What a slip of the thumb must not do to a case is asked first, in place of the settings.
Clip& LevelButtons::ask(const Name& panel, const Name& yes, const Name& no, const Action& action) {
    outMenuClose();
    Clip& question = running_->gameMc()["S_mc"].add(shell_.machine.library.create(panel));
    const auto answer = [this, &question](const Action& then) {
        return [this, &question, then] {
            shell_.sounds.ClickSound();
            question.remove();
            if (then) then();
        };
    };
    Shell::onPress(question[yes], answer(action));
    Shell::onPress(question[no], answer({}));
    return question;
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
