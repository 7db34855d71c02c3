#include "shell/cloudsave.h"

#include "shell/shell.h"
#include "shell/statustoast.h"

/// The number of solved cases; empty if `copy` isn't a copy of the game.
static std::optional<int> solvedCases(const Object& copy) {
    const int count = copy[saved::LearderValue.key].toInt(-1);
    const bool known = count >= saved::LearderValue.lowest && count <= saved::LearderValue.highest;
    return copy.has("tcoin") && known ? std::optional(count) : std::nullopt;
}

/// True if there is anything to lose; false for a game that was just installed.
static bool holdsSomething(const Object& game) {
    const double coins = game[saved::TotalHintCount.key].toReal(saved::TotalHintCount.fallback);
    return !game[saved::PlayingLevel.key].toList().isEmpty() || game[saved::LearderValue.key].toInt() > 0 ||
           coins != saved::TotalHintCount.fallback;
}

CloudSave::CloudSave(Shell& shell)
    : shell_(shell), service_(shell.account.service(), shell.configuration, shell.machine.build.savedCopy) {
    shell.account.changed.add([this] { signedInOrOut(); });
}

// ---------------------------------------------------------------- when to check the copy

/// A player who signs in by hand may want the very copy that this game would replace. So the copy is checked
/// first.
void CloudSave::signedInOrOut() {
    if (!exists() || !shell_.account.signedIn()) return;
    Configuration& configuration = shell_.configuration;
    if (shell_.account.service().signedInByHand()) {
        asked_.clear();
        configuration.set(saved::CloudCheck1, false);
        configuration.MainStorage();
    }
    const bool isDue = unsaved_ || !configuration[saved::CloudCheck1];
    if (isDue && !shell_.inCase()) begin(Reason::keepProgress);  // never interrupts a case
}

void CloudSave::CheckNetBeforeSave() {
    if (!exists()) return;
    unsaved_ = true;
    if (!shell_.inCase()) begunInCase_ = false;
    if (!shell_.account.signedIn()) return shell_.account.renew();
    if (!check_) begin(Reason::keepProgress);
}

void CloudSave::CheckSnapShots() {
    if (!shell_.account.signedIn()) return shell_.account.offerSignIn();
    asked_.clear();
    ShowRetrievePop();
    begin(Reason::load);
}

// ---------------------------------------------------------------- which side to keep

void CloudSave::begin(Reason reason) {
    check_ = std::make_shared<const Reason>(reason);
    if (!again_) begunInCase_ = shell_.inCase();
    if (reason == Reason::keepProgress) CheckTimeToSave();
    service_.load([this, check = std::weak_ptr(check_)](const std::optional<SavedCopy::Snapshot>& snapshot) {
        if (const auto current = check.lock()) decide(*current, snapshot);
    });
}

/// True if saving over this copy loses no game. A text that isn't a game may be replaced only if it has a
/// version tag: with the tag, the server replaces this text and no later one.
static bool holdsNoGame(const SavedCopy::Snapshot& snapshot) {
    return !snapshot.game || (!snapshot.game->has("tcoin") && !snapshot.version.isEmpty());
}

/// If the player has started a case since the check began, they aren't asked now: the copy is checked again
/// when that case is left.
void CloudSave::decide(Reason reason, const std::optional<SavedCopy::Snapshot>& snapshot) {
    const std::optional<int> solved =
        snapshot && snapshot->game ? solvedCases(*snapshot->game) : std::nullopt;
    if (!solved) {
        if (reason == Reason::load) showAnswer(snapshot ? "nothing" : "nobody");
        return snapshot && holdsNoGame(*snapshot) ? UpdateSavedGames(*snapshot) : end();
    }
    const bool isWanted = reason == Reason::load;
    if (!isWanted && (service_.isFollowed(*snapshot) || !holdsSomething(*snapshot->game)))
        return UpdateSavedGames(*snapshot);

    end();
    if (!isWanted && shell_.inCase() && !begunInCase_) return;
    const bool isFurther = *solved > shell_.configuration[saved::LearderValue];
    if (isWanted || holdsSomething(shell_.configuration.contents()))
        ShowSyncPop(isFurther && !isWanted ? 2 : 1, *snapshot);
    else if (!shell_.inCase())
        take(*snapshot);
}

void CloudSave::take(const SavedCopy::Snapshot& snapshot) {
    shell_.restore(*snapshot.game);
    service_.follow(snapshot);
}

void CloudSave::UpdateSavedGames(const SavedCopy::Snapshot& before) {
    check_ = std::make_shared<const Reason>(Reason::keepProgress);
    CheckTimeToSave();
    Configuration& configuration = shell_.configuration;
    configuration.set(saved::LearderValue,
        configuration[saved::LearderValue]);  // a new game lacks this value, but a copy needs it
    unsaved_ = false;
    service_.save(before, [this, check = std::weak_ptr(check_)](SavedCopy::Answer answer) {
        if (answer != SavedCopy::Answer::saved) unsaved_ = true;
        if (check.expired()) return;
        if (answer == SavedCopy::Answer::refused && !again_) return lookAgain();
        end();
        if (answer == SavedCopy::Answer::saved && unsaved_) CheckNetBeforeSave();
    });
}

/// Tries a refused save once more, a second later. Another device may have saved first, or the server refuses
/// two saves within a second.
void CloudSave::lookAgain() {
    again_ = true;
    shell_.after(1000, [this, check = std::weak_ptr(check_)] {
        if (!check.expired()) begin(Reason::keepProgress);
    });
}

void CloudSave::end() {
    check_.reset();
    again_ = false;
    CheckTimeToSaveEnd();
}

// ---------------------------------------------------------------- the player's choice

/// Shows the current case and its progress: if both sides have solved equally many cases, this tells them
/// apart.
static void showCase(const Shell& shell, Clip& name, Clip& progress, const Object& game) {
    const int level = shell.levelFiles.nearest(game[saved::lastEntryNo.key].toInt());
    const int done = std::clamp(game[saved::PROGRESS_COUNT.key].toList()[level].toInt(), 0, 100);
    name.setText(shell.machine.library.texts().get("menu.case") + ' ' + QString::number(level));
    progress.setText(QString::number(done) + '%');
}

void CloudSave::ShowSyncPop(int face, const SavedCopy::Snapshot& snapshot) {
    if (std::exchange(asked_, snapshot.hash) == snapshot.hash) return;
    offered_ = snapshot;
    Clip& popup = shell_["SYNC_POP"];
    const auto fill = [&popup](const char* field, int number) {
        popup[field].setText(QString::number(std::max(0, number)));
    };
    fill("lvl_count", *solvedCases(*snapshot.game));
    fill("lvl_count_local", shell_.configuration[saved::LearderValue]);
    fill("coin_count", Economy::balanceOf((*snapshot.game)[saved::TotalHintCount.key].toReal()));
    fill("coin_count_local", shell_.economy.balance());
    showCase(shell_, popup["case"], popup["progress"], *snapshot.game);
    showCase(shell_, popup["case_local"], popup["progress_local"], shell_.configuration.contents());
    popup["cloud_alert"].goTo(face);
    popup["alert"].hide();
    Shell::onPress(popup["LoadlocalSave"], [this] { choose(device); });
    Shell::onPress(popup["LoadcloudSave"], [this] { choose(cloud); });

    shell_.cancel(std::exchange(RetDrive_, 0));
    shell_["RT_POP"].hide();
    popup.show();
}

void CloudSave::choose(Side side) {
    shell_.sounds.ClickSound();
    Clip& question = shell_["SYNC_POP.alert"];
    question["sure_txt"].goTo(side);
    shell_.ask(question, "yes", "no", [this, side] { proceed(side); });
}

void CloudSave::proceed(Side side) {
    shell_["SYNC_POP"].hide();
    if (side == device) return UpdateSavedGames(offered_);
    take(offered_);
    ShowNotiPop(shell_);
}

// ---------------------------------------------------------------- what the player sees

void CloudSave::ShowRetrievePop() {
    Clip& popup = shell_["RT_POP"];
    popup["btnClose"].on(Touch::press, "cloud", [this] { stopWaiting(); });
    popup["txt1"].show();
    popup["txt2"].hide();
    popup["pros"].goTo(2);
    popup.show();
    shell_.cancel(RetDrive_);
    RetDrive_ = shell_.after(20'000, [this] {
        showAnswer("nobody");
        stopWaiting();
    });
}

void CloudSave::stopWaiting() {
    shell_.cancel(std::exchange(RetDrive_, 0));
    if (check_ && *check_ == Reason::load) end();
}

/// Shows the answer to the waiting player. If the server has ended the sign-in, only hides the pop-up: the
/// player is then asked to sign in again.
void CloudSave::showAnswer(const Name& answer) {
    shell_.cancel(std::exchange(RetDrive_, 0));
    Clip& popup = shell_["RT_POP"];
    if (!shell_.account.signedIn()) return popup.hide();
    popup["txt1"].hide();
    popup["txt2"].goTo(answer);
    popup["txt2"].show();
    popup["pros"].goTo(1);
}

void CloudSave::CheckTimeToSave() {
    Clip& badge = shell_["saveMc"];
    badge.show();
    badge.tween({.x = 40}, 500);
    badge["mc"].goTo(2);
    shell_.cancel(SaveDrive_);
    SaveDrive_ = shell_.after(9000, [this] { CheckTimeToSaveEnd(); });
}

void CloudSave::CheckTimeToSaveEnd() {
    shell_.cancel(std::exchange(SaveDrive_, 0));
    shell_["saveMc.mc"].goTo(1);
    shell_["saveMc"].tween({.x = -100}, 500);
}
