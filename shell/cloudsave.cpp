#include "shell/cloudsave.h"

#include "shell/shell.h"
#include "shell/statustoast.h"

/// Nothing, if it is no copy of the game.
static std::optional<int> solvedCases(const Object& copy) {
    const int count = copy[saved::LearderValue.key].toInt(-1);
    const bool known = count >= saved::LearderValue.lowest && count <= saved::LearderValue.highest;
    return copy.has("tcoin") && known ? std::optional(count) : std::nullopt;
}

CloudSave::CloudSave(Shell& shell)
    : shell_(shell), service_(shell.account.service(), shell.machine.build.savedCopy) {
    shell.account.changed.add([this] { signedInOrOut(); });
}

// ---------------------------------------------------------------- when

void CloudSave::signedInOrOut() {
    if (!exists() || !shell_.account.signedIn()) return;
    const bool lookedAtOnce = shell_.configuration[saved::CloudCheck1];
    startsWithIt_ = !(shell_.account.signedInByHand() ? CloudCheck1_.value_or(lookedAtOnce) : lookedAtOnce);
    if (startsWithIt_ && !shell_.inCase()) begin(Wish::startWithIt);
}

void CloudSave::CheckNetBeforeSave() {
    if (!exists()) return;
    if (!shell_.account.signedIn()) return shell_.account.renew();
    if (check_ || (startsWithIt_ && shell_.inCase())) return;
    begin(startsWithIt_ ? Wish::startWithIt : Wish::keepProgress);
}

void CloudSave::CheckSnapShots() {
    if (!shell_.account.signedIn()) return shell_.account.offerSignIn();
    sync_var_ = false;
    ShowRetrievePop();
    begin(Wish::load);
}

// ---------------------------------------------------------------- which side counts

void CloudSave::begin(Wish wish) {
    check_ = std::make_shared<const Wish>(wish);
    if (wish == Wish::keepProgress) CheckTimeToSave();
    service_.load([this, check = std::weak_ptr(check_)](const std::optional<SavedCopy::Kept>& kept) {
        if (const auto current = check.lock()) decide(*current, kept);
    });
}

/// Also a text that is no game, if the server sees to it that this one is replaced and no other.
static bool holdsNoGame(const SavedCopy::Kept& kept) {
    return !kept.game || (!kept.game->has("tcoin") && !kept.version.isEmpty());
}

void CloudSave::decide(Wish wish, const std::optional<SavedCopy::Kept>& kept) {
    const bool hasNone = kept && holdsNoGame(*kept);
    const std::optional<int> solved = kept && kept->game ? solvedCases(*kept->game) : std::nullopt;
    if (wish == Wish::load && !solved) tellWhoWaits(kept ? "nothing" : "nobody");
    if (!solved && !hasNone) return end();

    const bool further = solved && *solved > shell_.configuration[saved::LearderValue];
    if (wish == Wish::startWithIt && further) return startWith(*kept->game);
    if (further || (wish == Wish::load && solved)) {
        end();
        return ShowSyncPop(wish == Wish::load ? 1 : 2, *kept);
    }
    if (wish == Wish::startWithIt) lookedAt();
    UpdateSavedGames(*kept);
}

/// Without a word, but never under the hands of somebody who plays.
void CloudSave::startWith(const Object& copy) {
    end();
    if (shell_.inCase()) return;
    shell_.restore(copy);
    lookedAt();
}

void CloudSave::lookedAt() {
    startsWithIt_ = false;
    CloudCheck1_ = true;
    shell_.configuration.set(saved::CloudCheck1, true);
    shell_.configuration.MainStorage();
}

void CloudSave::UpdateSavedGames(const SavedCopy::Kept& before) {
    CheckTimeToSave();
    if (!check_) check_ = std::make_shared<const Wish>(Wish::keepProgress);
    Configuration& configuration = shell_.configuration;
    configuration.set(saved::LearderValue,
                      configuration[saved::LearderValue]);  // a new game has no count yet
    service_.save(configuration.contents(), before, [this, check = std::weak_ptr(check_)](bool saved) {
        if (check.expired()) return;
        if (!saved) sync_var_ = false;  // whoever has chosen this device may have to say so again
        end();
    });
}

void CloudSave::end() {
    check_.reset();
    CheckTimeToSaveEnd();
}

// ---------------------------------------------------------------- the player's choice

void CloudSave::ShowSyncPop(int face, const SavedCopy::Kept& kept) {
    if (std::exchange(sync_var_, true)) return;
    offered_ = kept;
    Clip& popup = shell_["SYNC_POP"];
    const auto fill = [&popup](const char* field, int number) {
        popup[field].setText(QString::number(std::max(0, number)));
    };
    fill("lvl_count", *solvedCases(*kept.game));
    fill("lvl_count_local", shell_.configuration[saved::LearderValue]);
    fill("coin_count", (*kept.game)[saved::TotalHintCount.key].toInt());
    fill("coin_count_local", shell_.economy.balance());
    popup["cloud_alert"].goTo(face);
    popup["alert"].hide();
    Shell::onPress(popup["LoadlocalSave"], [this] { choose(device); });
    Shell::onPress(popup["LoadcloudSave"], [this] { choose(cloud); });

    shell_.cancel(std::exchange(RetDrive_, 0));
    shell_["RT_POP"].hide();
    popup.show();
}

void CloudSave::choose(Side side) {
    CloudOrLocal_ = side;
    shell_.sounds.ClickSound();
    Clip& question = shell_["SYNC_POP.alert"];
    question["sure_txt"].goTo(side);
    shell_.ask(question, "yes", "no", [this] { proceed(); });
}

/// From now on the copy never takes this game's place unasked, even if it can't be replaced today.
void CloudSave::proceed() {
    shell_["SYNC_POP"].hide();
    if (CloudOrLocal_ == cloud) shell_.restore(*offered_.game);
    lookedAt();
    CloudOrLocal_ == cloud ? ShowNotiPop(shell_) : UpdateSavedGames(offered_);
}

// ---------------------------------------------------------------- what is seen of it

void CloudSave::ShowRetrievePop() {
    Clip& popup = shell_["RT_POP"];
    popup["btnClose"].hide();
    popup["txt1"].show();
    popup["txt2"].hide();
    popup["pros"].goTo(2);
    popup.show();
    shell_.cancel(RetDrive_);
    RetDrive_ = shell_.after(20'000, [this] {
        tellWhoWaits("nobody");
        end();
    });
}

void CloudSave::tellWhoWaits(const Name& answer) {
    shell_.cancel(std::exchange(RetDrive_, 0));
    Clip& popup = shell_["RT_POP"];
    popup["txt1"].hide();
    popup["txt2"].goTo(answer);
    popup["txt2"].show();
    popup["pros"].goTo(1);
    popup["btnClose"].show();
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
