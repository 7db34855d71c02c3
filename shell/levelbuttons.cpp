#include "shell/levelbuttons.h"

#include "shell/runninglevel.h"

int LevelButtons::level() const { return running_.number(); }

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

// A slip of the thumb must not restart or skip a case: a question takes the place of the settings first.

void LevelButtons::Nplayagnfn() {
    outMenuClose();
    running_.askToStartOver(running_->gameMc()["S_mc"], [this](bool yes) {
        if (yes) running_.startAgain(RunningLevel::Stars::earned);
    });
}

void LevelButtons::Mlevelskipfun() {
    outMenuClose();
    shell_.shop.ask(PaidHelp::caseSkip, 0, [this](bool granted) {
        if (granted) running_.skip();
    });
}

void LevelButtons::langbtnfun() {
    shell_.sounds.ClickSound();
    running_.openLanguageScreen();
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

/// `payWithoutAsking` is one box in the settings for the boxes in all pop-ups: on if any of them is ticked.
bool LevelButtons::isOn(Switch which) const {
    const Configuration& saved = shell_.configuration;
    if (which != Switch::payWithoutAsking) return saved[keyOf(which)];
    return std::any_of(offers().begin(), offers().end(),
        [&](const Offer& offer) { return offer.withoutAsking && saved[*offer.withoutAsking]; });
}

/// Makes all pop-ups ask again. Once the box in a pop-up is ticked, the pop-up no longer appears, so the box
/// can't be unticked there.
void LevelButtons::askAgain() {
    for (const Offer& offer : offers())
        if (offer.withoutAsking) shell_.configuration.set(*offer.withoutAsking, false);
}

/// Clicks once, even if this switches the sound effects on or off.
void LevelButtons::flip(Switch which) {
    const bool on = !isOn(which), clicks = isOn(Switch::effects) || which == Switch::effects;
    if (clicks && !on) shell_.sounds.ClickSound();
    shell_.configuration.set(keyOf(which), on);
    if (which == Switch::payWithoutAsking && !on) askAgain();
    shell_.configuration.MainStorage();
    if (clicks && on) shell_.sounds.ClickSound();
    if (which == Switch::music) running_ ? running_->gamesound() : shell_.sounds.gamesound1();
}
