#pragma once
#include "engine/openstep.h"

/// Plays one picture from step to step. The picture rests at the first unfinished step. When that step is
/// done, by the player, by itself or elsewhere, the picture plays on to the next one.
class StepPlayer : public std::enable_shared_from_this<StepPlayer>, LifetimeGuard {
public:
    /// `around` is the path of the view that the picture belongs to; empty for a room and a scene.
    StepPlayer(Play& play, const StepClip& table, const QString& around = {});

    void settle();
    bool wake();  ///< called when something has happened elsewhere; true: the picture plays on
    void skip();  ///< counts all steps as done

    const StepClip& table() const { return table_; }
    std::shared_ptr<OpenStep> step() const { return step_; }  ///< where the picture rests; null: it moves

private:
    void listen();
    void speak(size_t from) const;
    void startOver();
    void endStep();

    void goOnByItself();
    bool playByItself(const Name& sound, bool playerIsFree = false);
    bool moveOn(const Name& from, bool playerIsFree = false);  ///< true: nothing had to be played
    void arrive();

    Play& play_;
    const StepClip& table_;
    const StepPicture picture_;
    StepState steps_;
    size_t at_ = 0, target_ = 0;
    bool listening_ = false;
    bool moving_ = false;
    std::shared_ptr<OpenStep> step_;
    std::optional<Demand> pendingDemand_;  ///< counted when the picture has arrived
    InputLock lock_;
};
