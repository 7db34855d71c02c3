#include "shell/titlescreen.h"

#include "shell/linkconfirmation.h"
#include "ui/row.h"

static constexpr LinkButton links[] = {
    {"setting_mc1", Link::settings},
    {"mcearn", Link::earnCoins},
    {"earnbtn2", Link::earnCoins},

    {"linksRowLeft.newsbtn", Link::news},
    {"linksRowLeft.showlead", Link::ranking},
    {"linksRowLeft.sharebtn", Link::share},
};

TitleScreen::TitleScreen(Shell& shell, RunningLevel& running) : shell_(shell), running_(running) {
    shell.timeline->onFrame("Title", [this] { enter(); });
    shell.economy.balanceChanged.add([this] { showBalance(); });
    shell.restored.add([this] {
        if (shell_.shows("Title")) showOfferedLevel();
        showLinks();
    });
    shell.news.changed.add([this] { showLinks(); });
}

void TitleScreen::enter() {
    for (const char* gift : {"bonus", "GiftTimer"}) shell_[gift].hide();  // this game gives no gifts
    for (const char* panel : {"creditpage", "settingPanels", "privacy"}) shell_[panel].hide();
    Shell::onPress(shell_["start_mc"], [this] { onclickstartFun(); });
    Shell::onPress(shell_["levelbtn"], [this] { levelbtnFun(); });
    Shell::onPress(shell_["credit_btn"], [this] { credit_btnFun(); });
    const QString makerPage = shell_.machine.build.makerPage;
    shell_["linksRowLeft.promotion"].show(!makerPage.isEmpty());
    Shell::onPress(shell_["linksRowLeft.promotion"], [this, makerPage] { askFun(shell_, makerPage); });
    showLinks();
    showOfferedLevel();

    Configuration& configuration = shell_.configuration;
    configuration.set(saved::SessionNumber, configuration[saved::SessionNumber] + 1);
    if (List stars = configuration[saved::StarArray1]; stars.isEmpty()) {
        for (int level = 0; level <= saved::levels; ++level) stars.append(0);
        configuration.set(saved::StarArray1, stars);
    }
    if (configuration[saved::nameStr].isEmpty()) configuration.set(saved::nameStr, "Player0001");
    shell_.economy.updateCoins();
}

void TitleScreen::showOfferedLevel() {
    shell_["start_mc.ltxt.vTxt2"].setText(QString::number(offeredLevel()));
}

void TitleScreen::showBalance() {
    if (shell_.shows("Title")) shell_["coins_mc.txtCoins"].setText(QString::number(shell_.economy.balance()));
}

void TitleScreen::showLinks() {
    if (!shell_.shows("Title")) return;
    shell_.links.connect(*shell_.timeline, links);
    shell_.news.showBadge(shell_["linksRowLeft.newsbtn.exm"]);
    closeGaps(shell_["linksRowLeft"]);
}

int TitleScreen::offeredLevel() const {
    return shell_.levelFiles.nearest(shell_.configuration[saved::lastEntryNo]);
}

void TitleScreen::onclickstartFun() {
    shell_.sounds.soundStop();
    shell_.sounds.ClickSound();
    running_.start(offeredLevel(), RunningLevel::Stars::earned);
}

void TitleScreen::levelbtnFun() {
    shell_.sounds.soundStop();
    shell_.sounds.ClickSound();
    shell_.goTo("selectionLevel");
}

/// Rolls the credits until they are closed. A finger on them pauses them.
void TitleScreen::credit_btnFun() {
    shell_.sounds.ClickSound();
    Clip& credits = shell_["creditpage"];
    credits.show();
    credits.onFrame(credits.frames(), [&credits] { credits.playFrom(2); });
    credits.playFrom(2);
    credits["hold11"].on(Touch::press, "hold", [&credits] { credits.stop(); });
    for (const Touch end : {Touch::release, Touch::out})
        credits["hold11"].on(end, "hold", [&credits] { credits.play(); });
    credits["clbtn"].on(Touch::click, "close", [this, &credits] {
        shell_.sounds.ClickSound();
        credits.hide();
        credits.stop();
    });
}
