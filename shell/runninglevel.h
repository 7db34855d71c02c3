#pragma once
#include "shell/levelreward.h"
#include "ui/commoncode.h"

class LevelCompletion;

/// The level that the player is in, if any. It comes as a module, and it asks of the application what stands
/// in LevelHost.
class RunningLevel : private LevelHost {
public:
    explicit RunningLevel(Shell& shell);
    ~RunningLevel() override;

    explicit operator bool() const { return level_ != nullptr; }
    Level* operator->() const { return level_.get(); }
    int number() const { return number_; }
    int solvedPercent() const;  ///< as the player sees it

    [[nodiscard]] bool FileAfterloaded(std::unique_ptr<Module> module,
                                       int number);  ///< false: no level in it
    void changeLanguage();                           ///< it shows its title page again

    enum class Menu { title, cases };
    void MainMenu(Menu menu);  ///< leaves it, with all that the player has done kept
    void startAgain();         ///< as a new game
    void startNext();

    void pause();
    void resume();

    CommonCode* commonCode = nullptr;  ///< what the interface's buttons do; set by the application

private:
    Library& library() override { return shell_.machine.library; }
    Mixer& mixer() override { return shell_.machine.mixer; }
    Clip& stage() override { return shell_["MC1"]; }

    bool effctsound() const override { return isAudible(saved::effctsound); }
    bool bgsoundon() const override { return isAudible(saved::bgsoundon); }
    bool voicesound() const override { return isAudible(saved::voicesound); }
    bool isAudible(const Saved<bool>& sounds) const { return !paused_ && shell_.configuration[sounds]; }

    Object record(int) override { return record_; }
    void storeData1(const Object& record) override;
    void recordChanged() override;

    ClipPointer getClass(const Name& name) override;
    void eneryadded() override { shell_.economy.updateCoins(); }

    int totalHintCount() const override { return shell_.economy.balance(); }
    bool isHintPaid(const QString& key) const override {
        return shell_.economy.isPaid(saved::ZSarrShownHint, key);
    }
    bool isOverviewHintPaid(const QString& key) const override {
        return shell_.economy.isPaid(saved::ZnewSarrShownHint, key);
    }
    bool isSkipPaid(const QString& key) const override {
        return shell_.economy.isPaid(saved::SSKarrShownHint, key);
    }
    void deductHintPuzzleCoins(Granted granted, int, int, int) override {
        shell_.economy.deductHintPuzzleCoins(granted);
    }
    void deductnewHintPuzzleCoins(Granted granted, int, int) override {
        shell_.economy.deductnewHintPuzzleCoins(granted);
    }
    void deductSkipPuzzleCoins(Granted granted, int, int) override {
        shell_.economy.deductSkipPuzzleCoins(granted);
    }
    void reduceSkip(Granted granted, int, int) override { shell_.economy.reduceSkip(granted); }
    void EarnPanelFun() override {}

    void achievementrewards1() override { reward_.achievementrewards1(number_); }
    void shared_object(int level, Clip& panel) override;

    std::shared_ptr<Module> freeOfFingers(std::unique_ptr<Module> module) const;
    void keepProgress();
    void remove();

    Shell& shell_;
    LevelReward reward_{shell_};
    std::shared_ptr<Module> module_;
    std::unique_ptr<Level> level_;
    std::unique_ptr<LevelCompletion> completion_;
    int number_ = 0;
    bool paused_ = false;  ///< its pictures go on behind the pause, but nobody hears them
    Object record_;
    int storing_ = 0;  ///< the timer of the record's next way into its file
};
