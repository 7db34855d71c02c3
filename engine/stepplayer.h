#pragma once
#include "engine/solver.h"
#include "engine/stepstate.h"

/// Brings one picture on: it settles on the first step that isn't done, waits there for the player, counts
/// what was done, and plays on to the next.
class StepPlayer : public std::enable_shared_from_this<StepPlayer>, Presence {
public:
    /// `around` is the path of the view that the picture belongs to; empty for a room and a scene.
    StepPlayer(Play& play, const StepClip& table, QString around = {});

    void settle();
    bool wake();  ///< something has happened elsewhere; true: the picture plays on
    void skip();  ///< as if all had been done
    void tick();  ///< somebody has looked at it for another second
    void showSpark();
    bool stays() const;  ///< to be looked at
    const StepClip& table() const { return table_; }

    bool wants(Item item, QPointF at) const;        ///< it was let go over the right spot at the right step
    std::optional<Item> thingAt(QPointF at) const;  ///< that can be taken there
    bool refuse(QPointF at);  ///< something else was let go there: it says what a bare finger is told
    void use(Item item);      ///< one that it wants

    // For hints
    bool asksPlayer() const;            ///< a finger or a thing brings it on
    std::optional<Item> thing() const;  ///< that it wants; of several one that the player has
    QPointF spot() const;               ///< on the canvas: where the hand points
    const Help* help() const;           ///< for sale at this step; none: the hand shows what to do
    void helpWasRead();                 ///< it leaves a picture behind,
    void showHelp();                    ///< which the guide shows as well

private:
    const Step& step() const { return table_.steps[at_]; }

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
    void arm(const Stay&);
    void arm(const Leave&);
    void arm(const Open& open);
    void arm(const Enter& enter);
    void arm(const Lever& lever);
    void waitAt(const Name& side, const Lever& lever);
    void swing(const Name& from, const Lever& lever);
    void answer(const Answers& answers, const Name& on);  ///< to a finger there
    bool reply(const Answers& answers);                   ///< false: none holds
    bool turnDown(const Solve& solve);                    ///< whose clue hasn't been found; false: it has
    void rattle(const Name& sound);

    std::vector<Demand> open() const { return steps_.open(at_); }  ///< what is still to do here
    bool ready() const;
    void done(const Demand& demand, const Name& sound, const Name& from = "");
    bool playByItself(const Name& sound, bool playerIsFree = false);
    bool moveOn(const Name& from, bool playerIsFree = false);  ///< true: nothing to play, it is there
    void arrive();
    void beginAnew();

    void tapped(const Tap& tap);
    const Demand* wanting(const std::vector<Demand>& open, const Item* item, QPointF at) const;
    bool seeArrive(const Collect::Thing& thing, const Demand& demand);

    void showThings();
    void showBrought(const Collect::Thing& thing);
    void hideSpark();  ///< somebody gets on
    void showSolved();

    QString pathOf(const Name& part) const;  ///< from the scene on; an empty name is the picture itself
    Clip& part(const Name& name) const;
    Clip& clip() const { return part(""); }
    Clip& view() const;  ///< the picture around this one
    Clip& locked(const Name& on) const;
    Clip* shade() const;

    Play& play_;
    const StepClip& table_;
    QString around_;
    StepState steps_;
    size_t at_ = 0, target_ = 0;
    bool listening_ = false;
    bool moving_ = false;
    bool wasReady_ = false;
    std::optional<Demand> counts_;  ///< when it has arrived
    InputLock lock_;
    std::shared_ptr<Solver> solver_;
    ClipPointer spark_;
    int looked_ = 0;  ///< seconds since somebody got on
};
