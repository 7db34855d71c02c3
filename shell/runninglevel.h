#pragma once
#include "shell/levelbuttons.h"
#include "shell/levelreward.h"

class LevelCompletion;

/// The level that the player is in, if any. It comes as a module, and it asks of the application what stands
/// in LevelHost.
class RunningLevel : private LevelHost {
public:
    RunningLevel(Shell& shell, Pause& pause);
    ~RunningLevel() override;

    explicit operator bool() const { return level_ != nullptr; }
    Level* operator->() const { return level_.get(); }
    int number() const { return number_; }
    CommonCode& commonCode() { return buttons_; }

    /// Whether it will earn stars. Who has skipped a level and at once plays it again knows too much.
    enum class Stars { earned, none };
    void start(int number, Stars stars);  ///< by way of the loading screen
    void startAgain(Stars stars);         ///< as a new game
    void startNext();                     ///< the next one that can be had
    Listeners noneLeft;                   ///< there was none: the player is among the cases
    void skip();                          ///< it ends at once

    [[nodiscard]] bool FileAfterloaded(std::unique_ptr<Module> module,
        int number);  ///< it has arrived. False: no level in it

    enum class Menu { title, cases };
    void MainMenu(Menu menu);  ///< leaves it, with all that the player has done kept

    void makeWayForLanguages();
    void changeLanguage();  ///< it shows its title page again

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

    std::shared_ptr<Module> freeOfFingers(std::unique_ptr<Module> module) const;
    void keep();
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
    int storing_ = 0;  ///< the timer of the record's next way into its file
};
