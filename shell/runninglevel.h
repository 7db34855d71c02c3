#pragma once
#include "shell/levelbuttons.h"
#include "shell/levelreward.h"

class LevelCompletion;

/// The level that the player is in, if any. It is loaded from a module, and knows the application only as
/// `LevelHost`.
class RunningLevel : private LevelHost {
public:
    RunningLevel(Shell& shell, Pause& pause);
    ~RunningLevel() override;

    explicit operator bool() const { return level_ != nullptr; }
    Level* operator->() const { return level_.get(); }
    int number() const { return number_; }
    CommonCode& commonCode() { return buttons_; }

    /// Whether the level can earn stars. It can't if the player skipped it and plays it again at once.
    enum class Stars { earned, none };
    void start(int number, Stars stars);  ///< starts a level through the loading screen
    void startAgain(Stars stars);         ///< restarts this level as a new game
    void startNext();                     ///< starts the next level that can be played
    Listeners noneLeft;                   ///< called by `startNext` if no later level can be played
    void skip();                          ///< ends the level at once: completed, but without stars

    /// Starts the level in the module. False if the module has no level.
    [[nodiscard]] bool FileAfterloaded(std::unique_ptr<Module> module, int number);

    enum class Menu { title, cases };
    void MainMenu(Menu menu);  ///< saves the player's progress and leaves the level for that menu

    void openLanguageScreen();
    void changeLanguage();  ///< call after a change of language: shows the level's title page in the new one

    void askToStartOver(Clip& holder, Granted answer) override;

private:
    Library& library() override { return shell_.machine.library; }
    Mixer& mixer() override { return shell_.machine.mixer; }
    Clip& stage() override { return shell_["MC1"]; }

    bool effctsound() const override { return shell_.configuration[saved::effctsound]; }
    bool bgsoundon() const override { return shell_.configuration[saved::bgsoundon]; }
    bool voicesound() const override { return shell_.configuration[saved::voicesound]; }

    Object record(int) override { return record_; }
    void storeData1(const Object& record) override;
    void recordChanged() override;

    ClipPointer getClass(const Name& name) override;
    void eneryadded() override { shell_.economy.updateCoins(); }

    int totalHintCount() const override { return shell_.economy.balance(); }
    void deductHintPuzzleCoins(Granted granted, int hint) override {
        shell_.shop.ask(PaidHelp::hint, hint, std::move(granted));
    }
    void deductnewHintPuzzleCoins(Granted granted) override {
        shell_.shop.ask(PaidHelp::overviewHint, 0, std::move(granted));
    }
    void deductSkipPuzzleCoins(Granted granted, int puzzle) override {
        shell_.shop.ask(PaidHelp::puzzleSkip, puzzle, std::move(granted));
    }
    void showPrices(Clip& toolbar, int hint) override { shell_.shop.showPrices(toolbar, hint); }

    void achievementrewards1() override { reward_.achievementrewards1(number_); }
    void shared_object(int level, Clip& panel) override;

    std::shared_ptr<Module> endTouchBeforeUnloading(std::unique_ptr<Module> module) const;
    void save();
    void keepProgress();
    void remove();

    Shell& shell_;
    LevelButtons buttons_;
    LevelReward reward_{shell_};
    std::shared_ptr<Module> module_;
    std::unique_ptr<Level> level_;
    std::unique_ptr<LevelCompletion> completion_;
    int number_ = 0;
    Object record_;
    int storing_ = 0;  ///< timer that saves the changed record
};
