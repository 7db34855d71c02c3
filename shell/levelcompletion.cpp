#include "shell/levelcompletion.h"

#include "shell/linkconfirmation.h"
#include "shell/othergames.h"
#include "ui/row.h"

static int starcountfun(int seconds) { return seconds <= 900 ? 3 : seconds <= 1800 ? 2 : 1; }

static QString timeText(int seconds) {
    const auto twoDigits = [](int number) { return QString::number(number).rightJustified(2, '0'); };
    if (seconds <= 0) return "00 : 00 : 00";
    return QString::number(seconds / 3600) + ':' + twoDigits(seconds / 60 % 60) + ':' +
           twoDigits(seconds % 60);
}

LevelCompletion::LevelCompletion(
    Shell& shell, RunningLevel& running, int level, Clip& panel, RunningLevel::Stars stars)
    : shell_(shell),
      running_(running),
      level_(level),
      skipped_(stars == RunningLevel::Stars::none),
      stars_(starcountfun(running->timeCount())),
      panel_(panel) {
    record();
    fill();
    showOtherGames();
    Nxtadd();
    shell_.sounds.stopAll();
    shell_.sounds.Playsound("congg_1");
    if (skipped_)
        congpanelvisible();
    else
        showStars();
}

// ---------------------------------------------------------------- saving the result

void LevelCompletion::record() {
    Configuration& configuration = shell_.configuration;
    const QString number = QString::number(level_);
    configuration.set("Game" + number, Object());
    Object completed = configuration.completed();
    completed["Game" + number] = true;
    if (!skipped_) completed["SGame" + number] = true;
    configuration.set("completed", completed);

    int count = 0;
    for (int level = 1; level <= saved::levels; ++level) count += configuration.isCompleted(level);
    configuration.set(saved::LearderValue, count);
    if (!skipped_) configuration.setElement(saved::StarArray1, level_, stars_);
    configuration.setElement(saved::PROGRESS_COUNT, level_, 100);
    configuration.set(saved::LastEntryLevel, level_);
    configuration.addOnce(saved::LevelOpenedArr, level_ + 1);
    configuration.set(saved::lastEntryNo, std::min(level_ + 1, saved::levels));

    shell_.analytics.logSpendCoinsEvent(configuration[saved::SpentCount][level_].toInt(), level_);
    configuration.setElement(saved::SpentCount, level_, 0);

    configuration.addOnce(saved::DeleteCheckArray, level_);
    shell_.levelFiles.DeleteFile(level_);  // only this one: other solved levels may be in play again
    configuration.MainStorage();

    shell_.analytics.logLevelEndEvent(level_);
    shell_.account.submitScore();
    shell_.cloud.CheckNetBeforeSave();
}

// ---------------------------------------------------------------- the panel

void LevelCompletion::fill() {
    panel_["scorepan.score1"].setText(skipped_ ? "0" : stars_ == 3 ? "5345" : "4339");
    panel_["timeText"].setText(timeText(running_->timeCount()));
    showBalance();
    panel_["reward"].hide();
    if (!skipped_) return;
    panel_["title"].setTextKey("closed.skipped");
    panel_["star"].hide();
}

void LevelCompletion::showBalance() { panel_["starText"].setText(QString::number(shell_.economy.balance())); }

/// Shows other games by the maker. `promo1` shows another one after each case.
void LevelCompletion::showOtherGames() {
    for (int number = 1; number <= 3; ++number)
        showOtherGame(shell_, panel_[QString("btn%1").arg(number)], number);
    Configuration& configuration = shell_.configuration;
    const int turn = configuration[saved::fpromo1];
    panel_["promo1"].goTo(turn);
    showOtherGame(shell_, panel_["promo1"], turn);
    const bool shownSmall = turn <= 3;
    if (level_ == 1 || shownSmall) panel_["promo1"].hide();
    configuration.set(saved::fpromo1, turn % 12 + 1);
    configuration.set(saved::fpromo2, configuration[saved::fpromo2] % 10 + 1);
}

void LevelCompletion::showStars() {
    nextstop_ = shell_["MC1"].lockInput();
    Clip& star = panel_["star"];
    for (int shown = 1; shown <= 3; ++shown)
        star.onFrame(QString("s%1").arg(shown + 1), [this, shown] { nextStar(shown); });
    star.playFrom("s1");
    shell_.sounds.Playsound("starfix");
}

void LevelCompletion::nextStar(int shown) {
    if (shown < stars_) return shell_.sounds.Playsound("starfix");
    Clip& star = panel_["star"];
    star.goTo("s5");
    for (int number = 1; number <= 3; ++number)
        star[QString("s%1").arg(number)].goTo(number <= stars_ ? 2 : 1);
    nextstop_.reset();
}

void LevelCompletion::congpanelvisible() {
    static const QList<int> signInLevels{3, 9, 13, 17, 21, 24};
    if (!shell_.configuration[saved::ULrateusstar] && level_ % 5 == 0) shell_.rating.rateuspanell();
    if (signInLevels.contains(level_)) shell_.account.offerSignIn();
}

/// The buttons may outlive this object while a press is handled, so their handlers don't use `this`.
void LevelCompletion::Nxtadd() {
    Clip& buttons = panel_["moveX"];
    RunningLevel& running = running_;
    Shell& shell = shell_;
    buttons["mcNext"].show(level_ < saved::levels);
    const QString makerPage = shell.machine.build.makerPage;
    buttons["linksRow.nmoreg"].show(!makerPage.isEmpty());
    closeGaps(buttons);
    Shell::onPress(buttons["linksRow.nmoreg"], [&shell, makerPage] { askFun(shell, makerPage); });
    Shell::onPress(buttons["mcNext"], [&running] { running.startNext(); });
    Shell::onPress(buttons["playagnbtn1"], [&running, skipped = skipped_] {
        running.startAgain(skipped ? RunningLevel::Stars::none : RunningLevel::Stars::earned);
    });
    Shell::onPress(buttons["Home_btn"], [&running, &shell] {
        shell.sounds.ClickSound();
        running.MainMenu(RunningLevel::Menu::cases);
    });
}
