#pragma once
#include "services/savedcopy.h"

class Shell;

/// Keeps the copy of the game that goes with the player's account in step with the device. The side with more
/// solved cases is the newer one; where the player may think otherwise, they are asked.
class CloudSave {
public:
    explicit CloudSave(Shell& shell);

    bool exists() const { return service_.exists(); }

    void CheckNetBeforeSave();  ///< the player has got on. In vain, it tries again the next time
    void CheckSnapShots();      ///< the player wants the copy

    void titleOpened() { CloudCheck1_ = false; }  ///< the next sign-in looks for a copy again

private:
    enum class Wish { startWithIt, keepProgress, load };  ///< why the copy is looked at
    enum Side { device = 1, cloud = 2 };

    void signedInOrOut();
    void begin(Wish wish);
    void decide(Wish wish, const std::optional<SavedCopy::Kept>& kept);
    void startWith(const Object& copy);
    void lookedAt();
    void UpdateSavedGames(const SavedCopy::Kept& before);
    void end();

    void ShowSyncPop(int face, const SavedCopy::Kept& kept);
    void choose(Side side);
    void proceed();
    void ShowRetrievePop();
    void tellWhoWaits(const Name& answer);
    void CheckTimeToSave();
    void CheckTimeToSaveEnd();

    Shell& shell_;
    SavedCopy service_;
    std::shared_ptr<const Wish> check_;  ///< the one under way; who answers another one is too late
    bool startsWithIt_ = false;          ///< the copy of who has signed in hasn't been looked at yet
    std::optional<bool> CloudCheck1_;
    bool sync_var_ = false;  ///< the player was asked: once a run is enough

    SavedCopy::Kept offered_;
    Side CloudOrLocal_ = device;
    int RetDrive_ = 0, SaveDrive_ = 0;  ///< the timers of the longest wait
};
