#include "shell/playeraccount.h"

#include "shell/shell.h"
#include "shell/statustoast.h"

PlayerAccount::PlayerAccount(Shell& shell)
    : shell_(shell), service_(shell.machine, shell.device), ranking_(service_, shell.machine.build) {
    service_.invited = [this](const DeviceGrant::Invitation& invitation) { showInvitation(invitation); };
    service_.failed = [this] { showForm("late"); };
    service_.changed = [this] { signedInOrOut(); };
    service_.ended = [this] {
        isForgotten_ = true;
        renew();
    };
    shell.links.add(Link::ranking, [this] { showLeaderBoard(); }, [this] { return ranking_.exists(); });
    shell.restored.add([this] { submitScore(); });  // the ranking may have the old game's count
}

void PlayerAccount::CheckPlayGamesServices() {
    popup()["clbtn"].on(Touch::press, "account", [this] { service_.giveUp(); });
    renew();
}

/// Signs in silently, but only after the player has seen the title once. If the server has ended the sign-in,
/// asks the player to sign in again: otherwise they would believe that their progress is still being saved.
void PlayerAccount::renew() {
    if (isForgotten_ && !shell_.inCase()) {
        isForgotten_ = false;
        offerSignIn();
    } else if (shell_.configuration[saved::SessionNumber] > 0) {
        service_.renew();
    }
}

// ---------------------------------------------------------------- the pop-up

Clip& PlayerAccount::popup() { return shell_["loginpopup"]; }

void PlayerAccount::showForm(const Name& face) {
    popup().goTo(face);
    Shell::onPress(popup()["loginBtn"], [this] {
        shell_.sounds.ClickSound();
        login();
    });
}

void PlayerAccount::showWaiting(const Name& face) {
    popup().goTo(face);
    popup()["pros"].goTo(2);
}

void PlayerAccount::offerSignIn() {
    if (!exists() || signedIn()) return;
    service_.giveUp();
    showForm("ask");
    popup()["txt2"].show(ranking_.exists());  // mentions only what this build has
    popup()["txt4"].show(shell_.cloud.exists());
    popup().show();
    shell_.sounds.panelSoundFun();
}

void PlayerAccount::login() {
    showWaiting("wait");
    popup().show();
    service_.signIn();
}

void PlayerAccount::showInvitation(const DeviceGrant::Invitation& invitation) {
    showWaiting("code");
    popup()["code"].setText(invitation.code);
    popup()["address"].setText(invitation.address);
    const auto openPage = [this, page = invitation.page] { shell_.links.open(page); };
    Shell::onPress(popup()["again"], openPage);
    openPage();
}

// ---------------------------------------------------------------- signing in and out

void PlayerAccount::signedInOrOut() {
    if (signedIn()) {
        popup().hide();
        ShowNotiPop(shell_);
        if (!std::exchange(logcheck_, true)) submitScore();
    }
    changed.notify();
}

void PlayerAccount::SwitchBetweenAccounts() {
    if (!signedIn()) return offerSignIn();
    service_.signOut();
    ShowNotiPop(shell_);
    shell_.after(250, [this] { login(); });
}

// ---------------------------------------------------------------- the ranking

void PlayerAccount::submitScore() {
    if (signedIn()) ranking_.submit(shell_.configuration[saved::LearderValue]);
}

void PlayerAccount::showLeaderBoard() { signedIn() ? shell_.links.open(ranking_.page()) : offerSignIn(); }
