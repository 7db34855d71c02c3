#pragma once
#include "services/savedcopy.h"

class Shell;

/// Keeps the copy of the game that goes with the player's account in step with the device. Where both hold
/// something that the other lacks, the player is asked.
class CloudSave {
public:
    explicit CloudSave(Shell& shell);

    bool exists() const { return service_.exists(); }

    void CheckNetBeforeSave();  ///< the player has got on. In vain, it tries again the next time
    void CheckSnapShots();      ///< loads the copy, as asked

private:
    enum class Wish { keepProgress, load };  ///< why the copy is looked at
    enum Side { device = 1, cloud = 2 };

    void signedInOrOut();
    void begin(Wish wish);
    void decide(Wish wish, const std::optional<SavedCopy::Kept>& kept);
    void take(const SavedCopy::Kept& kept);
    void UpdateSavedGames(const SavedCopy::Kept& before);
    void lookAgain();
    void end();

    void ShowSyncPop(int face, const SavedCopy::Kept& kept);
    void choose(Side side);
    void proceed();
    void ShowRetrievePop();
    void tellWhoWaits(const Name& answer);
    void stopWaiting();
    void CheckTimeToSave();
    void CheckTimeToSaveEnd();

    Shell& shell_;
    SavedCopy service_;
    std::shared_ptr<const Wish> check_;  ///< the one under way; who answers another one is too late
    bool unsaved_ = false;               ///< the player has got on since the copy was made
    bool again_ = false;                 ///< a save was refused, and this is the second look
    QString asked_;                      ///< about this copy, the player was asked: once is enough

    SavedCopy::Kept offered_;
    Side CloudOrLocal_ = device;
    int RetDrive_ = 0, SaveDrive_ = 0;  ///< the timers of the longest wait
};
