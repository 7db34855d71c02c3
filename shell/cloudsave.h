#pragma once
#include "services/savedcopy.h"

class Shell;

/// Keeps the copy of the game in the player's account up to date with this device. If each side has progress
/// that the other lacks, the player is asked which one to keep.
class CloudSave {
public:
    explicit CloudSave(Shell& shell);

    bool exists() const { return service_.exists(); }

    void CheckNetBeforeSave();  ///< saves new progress online; if that fails, the next call tries again
    void CheckSnapShots();      ///< loads the copy, because the player asked for it

private:
    enum class Reason { keepProgress, load };  ///< why the copy is checked
    enum Side { device = 1, cloud = 2 };

    void signedInOrOut();
    void begin(Reason reason);
    void decide(Reason reason, const std::optional<SavedCopy::Snapshot>& snapshot);
    void take(const SavedCopy::Snapshot& snapshot);
    void UpdateSavedGames(const SavedCopy::Snapshot& before);  ///< replaces the copy by this game
    void lookAgain();
    void end();

    void ShowSyncPop(int face, const SavedCopy::Snapshot& snapshot);  ///< asks which side to keep
    void choose(Side side);
    void proceed(Side side);
    void ShowRetrievePop();  ///< shows that the copy is being loaded
    void showAnswer(const Name& answer);
    void stopWaiting();
    void CheckTimeToSave();     ///< shows the saving badge
    void CheckTimeToSaveEnd();  ///< hides the saving badge

    Shell& shell_;
    SavedCopy service_;
    std::shared_ptr<const Reason> check_;  ///< the check under way; answers to an older one are ignored
    bool unsaved_ = false;                 ///< there is progress that the copy lacks
    bool begunInCase_ = false;             ///< the check began in a case that hasn't been left since
    bool again_ = false;                   ///< the save was refused once, and this is the second try
    QString asked_;                        ///< hash of the copy last asked about, to ask only once

    SavedCopy::Snapshot offered_;
    int RetDrive_ = 0, SaveDrive_ = 0;  ///< timeouts of the waiting pop-up and the saving badge
};
