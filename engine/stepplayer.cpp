#include "engine/stepplayer.h"

#include "engine/loops.h"
#include "engine/play.h"

StepPlayer::StepPlayer(Play& play, const StepClip& table, const QString& around)
    : play_(play), table_(table), picture_(play, table, around), steps_(table, play.state()) {}

// ---------------------------------------------------------------- at rest

void StepPlayer::settle() {
    const auto alive = shared_from_this();
    const bool opening = !std::exchange(listening_, true);
    if (opening) listen();
    moving_ = false;
    lock_.reset();
    endStep();
    at_ = steps_.firstOpen();
    picture_.show(at_);
    runLoops(play_, table_.loops, picture_.clip());
    speak(opening ? 0 : at_);
    const auto done = [this](const Name& from) {
        if (moveOn(from)) play_.goOn();
    };
    const auto step = step_ = std::make_shared<OpenStep>(play_, table_, picture_, at_, whileAlive(done));
    step->begin();
    if (!steps_.isDone(at_)) goOnByItself();
}

void StepPlayer::endStep() {
    if (const auto step = std::exchange(step_, {})) step->hideSpark();
}

/// When a picture opens, it repeats its latest message, even one from an earlier step.
void StepPlayer::speak(size_t from) const {
    for (size_t step = from; step <= at_; ++step)
        if (const Answer& said = table_.steps[step].arrival;
            !said.message.isEmpty() && said.when.isTrue(play_.state()))
            play_.display.say(said.message);
}

void StepPlayer::listen() {
    Clip& clip = picture_.clip();
    for (const Step& row : table_.steps)
        if (!row.label.isEmpty())
            clip.onFrame(row.label, [self = shared_from_this(), &row] {
                if (!self->moving_ || row.label.text() != self->table_.steps[self->target_].label.text())
                    return;
                self->arrive();
                self->play_.goOn();
            });
    for (const Cue& cue : table_.cues)
        clip.onFrame(cue.at, [self = shared_from_this(), &cue] {
            // A puzzle may be playing the clip: `moving_` is false then.
            if (!self->moving_ && !self->picture_.clip().playing()) return;
            self->play_.sounds.playLevel(cue.sound);
            if (!cue.message.isEmpty()) self->play_.display.say(cue.message);
        });
    if (table_.startsOver) steps_.startOver();
    if (!table_.startOverButton.isEmpty())
        picture_.view()[table_.startOverButton].on(
            Touch::press, "anew", [self = shared_from_this()] { self->startOver(); });
}

void StepPlayer::startOver() {
    if (moving_) return;
    if (const auto* first = std::get_if<Tap>(&table_.steps.front().deed))
        play_.sounds.playLevel(first->sound);
    steps_.startOver();
    settle();
}

// ---------------------------------------------------------------- on to the next step

/// Starts deeds that need neither the player nor a condition.
void StepPlayer::goOnByItself() {
    const Deed& deed = table_.steps[at_].deed;
    if (const auto* playOn = std::get_if<PlayOn>(&deed)) playByItself(playOn->sound, true);
    if (std::holds_alternative<Leave>(deed))
        play_.after(1, [&play = play_] {
            play.inputQueue.forget();
            play.overlay.closeAndContinue();
        });
    if (const auto* open = std::get_if<Open>(&deed))
        play_.after(1, whileAlive([this, open, at = at_] {
            if (at_ != at || steps_.isDone(at)) return;
            steps_.count(at, steps_.open(at).front());
            settle();
            play_.goTo(open->place);
        }));
}

/// Plays on if the step was done elsewhere, or if what it waits for has happened.
bool StepPlayer::wake() {
    if (!step_) return false;
    const auto alive = shared_from_this();
    step_->hideSpark();
    const Step& row = table_.steps[at_];
    const auto* wait = std::get_if<Wait>(&row.deed);
    const auto* enter = std::get_if<Enter>(&row.deed);
    bool arrived = false;
    if (steps_.isDone(at_)) {
        if (at_ == steps_.firstOpen()) return false;
        arrived = moveOn(row.label);
    } else if (wait && wait->until.isTrue(play_.state())) {
        arrived = playByItself(wait->sound);
    } else if (enter && play_.isDone(enter->scene)) {
        arrived = playByItself("");
    } else if (enter && enter->on.isEmpty() && step_->isReady()) {  // lets the other pictures wake first
        play_.after(1, [&play = play_, enter] { play.goTo(enter->scene); });
    } else {
        if (step_->hasChanged()) settle();
        return false;
    }
    if (arrived) play_.goOn();
    return true;
}

/// The step counts only when the picture has arrived. A movement that was interrupted is played again.
bool StepPlayer::playByItself(const Name& sound, bool playerIsFree) {
    play_.sounds.playLevel(sound);
    pendingDemand_ = steps_.open(at_).front();
    return moveOn(table_.steps[at_].label, playerIsFree);
}

bool StepPlayer::moveOn(const Name& from, bool playerIsFree) {
    const auto alive = shared_from_this();
    endStep();
    target_ = pendingDemand_ ? steps_.next(std::min(at_ + 1, table_.steps.size() - 1)) : steps_.firstOpen();
    Clip& clip = picture_.clip();
    const auto frame = [&clip](const Name& label) {
        return label.isEmpty() || !clip.symbol() ? 0 : clip.symbol()->frameOf(label);
    };
    if (frame(from) >= frame(table_.steps[target_].label)) return arrive(), true;
    moving_ = true;
    if (!playerIsFree && !play_.canSkip()) lock_ = play_.lockInput();
    clip.playFrom(from);
    return false;
}

void StepPlayer::arrive() {
    if (pendingDemand_) steps_.count(at_, *std::exchange(pendingDemand_, {}));
    settle();
}

void StepPlayer::skip() {
    steps_.countAll();
    play_.goOn();
}
