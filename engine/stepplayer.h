#pragma once
#include "engine/solver.h"
#include "engine/state.h"

/// Brings one picture on: it settles on the first step that isn't done, waits there for the player, counts
/// what was done, and plays on to the next.
class StepPlayer : public std::enable_shared_from_this<StepPlayer> {
public:
    /// `around` is the path of the clip that the picture is named from; empty for the scene.
    StepPlayer(Play& play, const StepClip& table, QString around = {})
        : play_(play), table_(table), around_(std::move(around)) {}

    void settle();
    const Step& step() const { return table_.steps[at_]; }  ///< what waits to be done
    bool finished() const;                                  ///< nothing does
    void whenFinished(Action action) { whenFinished_ = std::move(action); }
    void skip();  ///< as if all had been done

    bool wants(Item item,
               const QRectF& marker) const;  ///< it was let go over the right spot at the right step
    void use();                              ///< the thing that it wants

    QPointF spot() const;  ///< on the canvas: where a hint's hand points
    Solver* solver() const { return solver_.get(); }

private:
    bool counts(size_t step) const;
    bool isDone(size_t step) const;
    size_t firstOpen() const;

    void listen();
    void arm(const Rest&) {}
    void arm(const PlayOn& playOn);
    void arm(const Tap& tap);
    void arm(const Drop& drop);
    void arm(const Take& take);
    void arm(const Solve& solve);
    void arm(const Page& page);
    void arm(const Leave&);
    void answer(const Answer& answer, const Name& on);

    void count();
    void done(const Name& sound, const Name& from = "");
    void moveOn(const Name& from);
    void arrived();
    void showThings();
    void showSolved();
    void runLoops();

    QString pathOf(const Name& part) const;  ///< from the scene on; an empty name is the picture itself
    Clip& part(const Name& name) const;
    Clip& clip() const { return part(""); }
    Clip& locked(const Name& on) const;

    Play& play_;
    const StepClip& table_;
    QString around_;
    size_t at_ = 0;
    bool listening_ = false;
    bool moving_ = false;
    InputLock lock_;
    std::shared_ptr<Solver> solver_;
    Action whenFinished_;
};
