#pragma once
#include "engine/puzzlerunner.h"
#include "engine/steppicture.h"

/// The step at which a picture rests, until the player has done something there: with a finger, or with an
/// item from the bag. It tells players why they can't do that yet, and helps those who make no progress.
class OpenStep : public std::enable_shared_from_this<OpenStep> {
public:
    /// Called when the step is done, with the label to play on from. This object is then destroyed.
    using Done = std::function<void(const Name& from)>;
    OpenStep(Play& play, const StepClip& table, const StepPicture& picture, size_t number, Done done);

    void begin();
    bool isReady() const;                                       ///< true if the step can be done now
    bool hasChanged() const { return wasReady_ != isReady(); }  ///< `isReady` changed since the step began
    bool stays() const;  ///< true if the picture is only there to be looked at

    bool wants(Item item, QPointF at) const;       ///< true if the step needs the item at that point
    std::optional<Item> itemAt(QPointF at) const;  ///< the item that can be taken at that point
    /// Returns how many clips separate the picture from the one that a finger would touch at that point.
    int depthUnder(QPointF at) const;
    /// Tells the player why an item can't be used where it was dropped. Without a point, says what the
    /// picture needs. Returns false if there is nothing to say.
    bool rejectItem(std::optional<QPointF> dropped);
    void use(Item item);  ///< uses an item that the step needs

    void tick();  ///< called for every second that the player looks at the picture
    void showSpark();
    void hideSpark();  ///< called when the player makes progress

    // For hints
    bool asksPlayer() const;                 ///< true if the step waits for a tap or an item
    std::optional<Item> neededItem() const;  ///< an item that the step needs; if possible, one in the bag
    QPointF spot() const;                    ///< where the hint's hand points, on the canvas
    /// Returns the answer for sale here. Null if there is none: a glow or a hand then shows what to do.
    const Help* help() const;
    void helpWasRead();  ///< called when the player has read the help: keeps its picture visible
    /// Shows the help's picture if its text was read, or in the guide. Hides it once the step is done.
    void showHelp();

private:
    const Step& step() const { return table_.steps[number_]; }
    std::vector<Demand> open() const { return steps_.open(number_); }  ///< what is still to do
    Clip& part(const Name& name) const { return picture_.part(name); }
    Clip& clip() const { return picture_.clip(); }
    Clip& locked(const Name& on) const;
    Clip* shade() const;

    // StepPlayer handles deeds that need no player.
    void arm(const Rest& rest) {
        if (!rest.otherwise.empty()) answerTaps(rest.otherwise, "");
    }
    void arm(const PlayOn&) {}
    void arm(const Leave&) {}
    void arm(const Open&) {}
    void arm(const Wait& wait) { answerTaps(wait.otherwise, ""); }
    void arm(const Tap& tap);
    void arm(const Drop& drop) { answerTaps(drop.otherwise, drop.on); }
    void arm(const Collect& collect);
    void arm(const Take& take);
    void arm(const Solve& solve);
    void arm(const Page& page);
    void arm(const Stay&);
    void arm(const Enter& enter);
    void arm(const Lever& lever) { waitAt(steps_.isThere(number_) ? "a2" : "a1", lever); }

    void tapped(const Tap& tap);
    /// The deed that needs `item` at that point; without `item`, one that needs anything from the bag. Null
    /// if there is none.
    const Drop* wanting(QPointF at, std::optional<Item> item = {}) const;
    bool seeArrive(const Collect::Entry& entry, const Demand& demand);
    void waitAt(const Name& side, const Lever& lever);
    void swing(const Name& from, const Lever& lever);
    void done(const Demand& demand, const Name& sound, const Name& from = "");

    /// From now on, a tap on `on` shows the first answer that applies.
    void answerTaps(const Answers& answers, const Name& on);
    bool showAnswer(const Answers& answers);  ///< shows the first answer that applies; false if none does
    /// Tells the player why the puzzle can't be solved yet. Returns false if nothing prevents it.
    bool rejectPuzzle(const Solve& solve);
    void rattle(const Name& sound);

    /// Wraps a handler, so that it ignores touches after this object is destroyed. Not for actions that hold
    /// an input lock: they must run, and keep this object alive.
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
    const bool wasReady_;  ///< whether the step could be done when it began
    std::shared_ptr<PuzzleRunner> puzzleRunner_;
    ClipPointer spark_;
    int looked_ = 0;  ///< seconds without progress
};
