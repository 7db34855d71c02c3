#include "shell/settingspanel.h"

#include <algorithm>

#include "shell/othergames.h"
#include "shell/privacypopup.h"
#include "ui/elements.h"
#include "ui/row.h"

using Switch = CommonCode::Switch;

static constexpr int pages = 4;

static constexpr LinkButton links[] = {
    {"S11.helpRow.rate_mc", Link::store},
    {"S11.helpRow.Contact_Us", Link::contact},
    {"S11.helpRow.reportbtn", Link::feedback},
    {"S11.accountRow.showlead", Link::ranking},
    {"S22.socialRow.C1", Link::facebook},
    {"S22.socialRow.C2", Link::instagram},
    {"S22.socialRow.C3", Link::twitter},
    {"S22.socialRow.C4", Link::whatsapp},
};

SettingsPanel::SettingsPanel(Shell& shell, RunningLevel& running) : shell_(shell), running_(running) {
    shell.links.add(Link::settings, [this] { onclicksetting(); }, [] { return true; });
    const auto refill = [this] {
        if (isOpen()) fill();
    };
    shell.account.changed.add(refill);
    shell.news.changed.add(refill);
    shell.restored.add(refill);
}

bool SettingsPanel::isOpen() { return shell_.shows("Title") && panel().shown(); }

void SettingsPanel::onclicksetting() {
    if (isOpen()) return;
    shell_.sounds.panelSoundFun();
    panel().show();
    Shell::onPress(panel()["close_btn"], [this] {
        shell_.sounds.ClickSound();
        panel().hide();
    });
    for (int number = 1; number <= pages; ++number) {
        page(number).goTo("away");
        page(number).onFrame("still", [this, number] { page(number).stop(); });
        Shell::onPress(panel()[QString("settingPanels12.tabsRow.S%1").arg(number)], [this, number] {
            shell_.sounds.ClickSound();
            if (number != page_) turnTo(number);
        });
    }
    fill();
    panel()["settingPanels12"].playFrom("in");
    page_ = player;
    turnTo(player);
}

void SettingsPanel::turnTo(int number) {
    if (number != page_) page(page_).playFrom("out");
    page_ = number;
    page(number).playFrom("in");
    showTabs();
}

// ---------------------------------------------------------------- what is on the pages

bool SettingsPanel::hasSomething(int number) const {
    const auto exists = [this](Link link) { return shell_.links.exists(link); };
    const QStringList cards = shell_.machine.build.otherGames.mid(0, 4);
    switch (number) {
        case friends:
            return exists(Link::facebook) || exists(Link::instagram) || exists(Link::twitter) ||
                   exists(Link::whatsapp);
        case news:
            return knowsVersion() || shell_.news.hasNewGame() || exists(Link::contact);
        case games:
            return std::ranges::any_of(cards, [](const QString& game) { return !game.isEmpty(); });
        default:
            return true;
    }
}

bool SettingsPanel::knowsVersion() const {
    return shell_.links.exists(Link::store) && !shell_.news.product().version1.isEmpty();
}

void SettingsPanel::fill() {
    shell_.links.connect(panel(), links);
    fillPlayerPage();
    shell_.news.showGame(page(news), shell_.news.hasUnopenedGame());
    shell_.news.showVersion(page(news));
    page(news)["newupdate"].show(knowsVersion());
    for (int game = 1; game <= 4; ++game)
        showOtherGame(shell_, page(games)[QString("gamesRow.btn%1").arg(game)], game);
    showTabs();
    closeGaps(panel());
}

void SettingsPanel::fillPlayerPage() {
    Clip& page = this->page(player);
    connectSwitches(page,
        {{"btnMute", Switch::music}, {"btnMute1", Switch::effects}, {"btnMute2", Switch::voices},
            {"chk_box", Switch::payWithoutAsking}},
        running_.commonCode());
    const int language = std::max(1, shell_.configuration[saved::Langstr]);
    page["helpRow.LangBtn.txt"].setTextKey(QString("language.%1").arg(language));
    Shell::onPress(page["helpRow.LangBtn"], [this] {
        shell_.sounds.ClickSound();
        shell_.goTo("LangBg");
    });
    Shell::onPress(page["helpRow.privacy"], [this] { ShowPrivacyPop(shell_); });
    page["server_Select"].show(shell_.machine.build.developerTools);
    Shell::onPress(page["server_Select"], [this] { serverSELECT(); });
    showAccount();
}

void SettingsPanel::showAccount() {
    PlayerAccount& account = shell_.account;
    Clip& row = page(player)["accountRow"];
    const struct {
        const char* button;
        bool there;
        void (*pressed)(Shell&);
    } buttons[] = {
        {"gplayLogin", account.exists() && !account.signedIn(), [](Shell& shell) { shell.account.login(); }},
        {"switchAcc", account.signedIn(), [](Shell& shell) { shell.account.SwitchBetweenAccounts(); }},
        {"LoadcloudSave", shell_.cloud.exists(), [](Shell& shell) { shell.cloud.CheckSnapShots(); }},
    };
    for (const auto& one : buttons) {
        row[one.button].show(one.there);
        Shell::onPress(row[one.button], [this, pressed = one.pressed] {
            shell_.sounds.ClickSound();
            pressed(shell_);
        });
    }
}

/// A single page needs no tab.
void SettingsPanel::showTabs() {
    int shown = 0;
    for (int number = 1; number <= pages; ++number) {
        Clip& tab = panel()[QString("settingPanels12.tabsRow.S%1").arg(number)];
        tab.show(hasSomething(number));
        tab[QString("S%1%1%1").arg(number)].show(number == page_);
        tab.setInput(number == page_ ? Input::none : Input::all);
        shown += tab.shown();
    }
    panel()["settingPanels12"].show(shown > 1);
    shell_.news.showBadge(panel()["settingPanels12.tabsRow.S3.exm"]);
}

/// Lets developers try cases that players don't have yet. The first press chooses the players' folder, which
/// is the default, and the second one the test folder. The next start fetches from the players' folder again.
void SettingsPanel::serverSELECT() {
    Clip& face = page(player)["server_Select"];
    const bool toMain = face.frame() == 1;
    face.goTo(toMain ? 2 : 1);
    shell_.configuration.set(saved::server, toMain ? "main" : "local_above70");
    shell_.levelFiles.fetchFrom(
        toMain ? shell_.machine.build.levelFolder : shell_.machine.build.testLevelFolder);
}
