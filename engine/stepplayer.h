#pragma once
#include "engine/solver.h"
#include "engine/stepstate.h"

/// Brings one picture on: it settles on the first step that isn't done, waits there for the player, counts
/// what was done, and plays on to the next.
class StepPlayer : public std::enable_shared_from_this<StepPlayer> {
public:
    /// `around` is the path of the clip that the picture is named from; empty for the scene.
    StepPlayer(Play& play, const StepClip& table, QString around = {});

    void settle();
    bool wake();  ///< something has happened elsewhere; true: it had waited for that, and plays on
    const Step& step() const { return table_.steps[at_]; }  ///< what waits to be done
    bool finished() const;                                  ///< nothing does
    void whenFinished(Action action) { whenFinished_ = std::move(action); }
    void skip();  ///< as if all had been done

    bool wants(Item item, QPointF at) const;  ///< it was let go over the right spot at the right step
    bool refuse(QPointF at);  ///< something else was let go there: it says what a bare finger is told
    void use(Item item);      ///< one that it wants

    // For hints
    bool asksPlayer() const;            ///< a finger or a thing brings it on
    std::optional<Item> thing() const;  ///< that it wants; of several one that the player has
    QPointF spot() const;               ///< on the canvas: where the hand points
    Solver* solver() const { return solver_.get(); }

private:
    void listen();
    void speak(size_t from) const;
    void arm(const Rest&) {}
    void arm(const PlayOn& playOn);
    void arm(const Wait& wait);
    void arm(const Tap& tap);
    void arm(const Drop& drop);
    void arm(const Collect& collect);
    void arm(const Take& take);
    void arm(const Solve& solve);
    void arm(const Page& page);
    void arm(const Leave&);
    void arm(const Open& open);
    void answer(const Answers& answers, const Name& on);  ///< to a finger there
    void reply(const Answers& answers);
    void rattle(const Name& sound);

    void count(const std::optional<Variable>& own);  ///< or else the step
    void done(const Name& sound, const Name& from = "", const std::optional<Variable>& own = {});
    void moveOn(const Name& from);
    void arrived();
    void showThings();
    void showSpark();
    void showSolved();

    QString pathOf(const Name& part) const;  ///< from the scene on; an empty name is the picture itself
    Clip& part(const Name& name) const;
    Clip& clip() const { return part(""); }
    Clip& locked(const Name& on) const;

    Play& play_;
    const StepClip& table_;
    QString around_;
    StepState steps_;
    size_t at_ = 0;
    bool listening_ = false;
    bool moving_ = false;
    InputLock lock_;
    std::shared_ptr<Solver> solver_;
    ClipPointer spark_;
    Action whenFinished_;
};
