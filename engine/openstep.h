#pragma once
#include "engine/solver.h"
#include "engine/steppicture.h"

/// The step at which a picture rests, while the player is to do something there: with a finger, or a thing
/// from the bag. Whoever can't do it yet is answered, and whoever doesn't get on is helped.
class OpenStep : public std::enable_shared_from_this<OpenStep> {
public:
    /// `done`: the picture plays on from that label, and this is over.
    using Done = std::function<void(const Name& from)>;
    OpenStep(Play& play, const StepClip& table, const StepPicture& picture, size_t number, Done done);

    void begin();
    bool isReady() const;                                       ///< something can be done
    bool hasChanged() const { return wasReady_ != isReady(); }  ///< since it began
    bool stays() const;                                         ///< it is there to be looked at

    bool wants(Item item, QPointF at) const;        ///< it was let go over the right spot
    std::optional<Item> thingAt(QPointF at) const;  ///< that can be taken there
    bool refuse(QPointF at);  ///< something else was let go there: it says what a bare finger is told
    void use(Item item);      ///< one that it wants

    void tick();  ///< somebody has looked at it for another second
    void showSpark();
    void hideSpark();  ///< somebody gets on

    // For hints
    bool asksPlayer() const;            ///< a finger or a thing brings it on
    std::optional<Item> thing() const;  ///< that it wants; of several one that the player has
    QPointF spot() const;               ///< on the canvas: where the hand points
    const Help* help() const;           ///< for sale here; none: the hand shows what to do
    void helpWasRead();                 ///< it leaves a picture behind,
    void showHelp();                    ///< which the guide shows as well

private:
    const Step& step() const { return table_.steps[number_]; }
    std::vector<Demand> open() const { return steps_.open(number_); }  ///< what is still to do
    Clip& part(const Name& name) const { return picture_.part(name); }
    Clip& clip() const { return picture_.clip(); }
    Clip& locked(const Name& on) const;
    Clip* shade() const;

    // What goes on by itself is the StepPlayer's business
    void arm(const Rest&) {}
    void arm(const PlayOn&) {}
    void arm(const Leave&) {}
    void arm(const Open&) {}
    void arm(const Wait& wait) { answer(wait.otherwise, ""); }
    void arm(const Tap& tap);
    void arm(const Drop& drop) { answer(drop.otherwise, drop.on); }
    void arm(const Collect& collect);
    void arm(const Take& take);
    void arm(const Solve& solve);
    void arm(const Page& page);
    void arm(const Stay&);
    void arm(const Enter& enter);
    void arm(const Lever& lever) { waitAt(steps_.isThere(number_) ? "a2" : "a1", lever); }

    void tapped(const Tap& tap);
    const Demand* wanting(const std::vector<Demand>& open, const Item* item, QPointF at) const;
    bool seeArrive(const Collect::Thing& thing, const Demand& demand);
    void waitAt(const Name& side, const Lever& lever);
    void swing(const Name& from, const Lever& lever);
    void done(const Demand& demand, const Name& sound, const Name& from = "");

    void answer(const Answers& answers, const Name& on);  ///< answers a tap there
    bool reply(const Answers& answers);                   ///< false: none holds
    bool turnDown(const Solve& solve);                    ///< whose clue hasn't been found; false: it has
    void rattle(const Name& sound);

    /// Drops touches that come too late. Not for what a lock waits for: that must run, and keeps this alive.
    template <class Handler>
    auto whileOpen(Handler handler) {
        return [step = weak_from_this(), handler = std::move(handler)](auto... values) mutable -> void {
            if (const auto open = step.lock()) handler(values...);
        };
    }

    Play& play_;
    const StepClip& table_;
    const StepPicture picture_;
    const size_t number_;
    const Done done_;
    StepState steps_;
    const bool wasReady_;  ///< when it began
    std::shared_ptr<Solver> solver_;
    ClipPointer spark_;
    int looked_ = 0;  ///< seconds without progress
};
