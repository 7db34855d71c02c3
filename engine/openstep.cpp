#include "engine/openstep.h"

#include <algorithm>

#include "engine/play.h"
#include "platform/stage.h"

static constexpr int pressed = 100;  ///< milliseconds that a button stays down

OpenStep::OpenStep(Play& play, const StepClip& table, const StepPicture& picture, size_t number, Done done)
    : play_(play),
      table_(table),
      picture_(picture),
      number_(number),
      done_(std::move(done)),
      steps_(table, play.state()),
      wasReady_(isReady()) {}

void OpenStep::begin() {
    showHelp();
    clip().setSecret(true);  // a step that needs a tap on the clip changes this
    const bool moves = std::holds_alternative<Lever>(step().deed);  // a lever can always be moved
    if (moves || !steps_.isDone(number_)) std::visit([this](const auto& deed) { arm(deed); }, step().deed);
}

bool OpenStep::isReady() const {
    const auto open = this->open();
    return std::any_of(open.begin(), open.end(),
        [this](const Demand& demand) { return demand.ready.isTrue(play_.state()); });
}

void OpenStep::done(const Demand& demand, const Name& sound, const Name& from) {
    play_.hinter.clear();
    play_.sounds.playLevel(sound);
    steps_.count(number_, demand);
    showHelp();
    done_(from.isEmpty() ? step().label : from);
}

// ---------------------------------------------------------------- steps that need only a finger

void OpenStep::arm(const Tap& tap) {
    if (Clip* shade = tap.otherwise.empty() ? nullptr : this->shade()) {
        shade->show(!isReady());
        answerTaps(tap.otherwise, "");
    }
    Clip& target = part(tap.on);
    if (!tap.on.isEmpty()) target.goTo(1);
    target.setSecret(!tap.ready.isTrue(play_.state()));
    target.on(Touch::press, "step", whileOpen([this, &tap] {
        if (!tap.ready.isTrue(play_.state())) return void(showAnswer(tap.otherwise));
        Clip& pushed = part(tap.on);
        pushed.off(Touch::press, "step");
        if (tap.on.isEmpty()) return tapped(tap);
        pushed.goTo(2);
        pushed.after(
            pressed, [self = shared_from_this(), &tap, lock = play_.lockInput()] { self->tapped(tap); });
    }));
}

void OpenStep::tapped(const Tap& tap) {
    const auto open = this->open();
    if (open.empty()) {  // the picture can be tapped any number of times
        play_.sounds.playLevel(tap.sound);
        return done_(tap.from.isEmpty() ? step().label : tap.from);
    }
    if (!table_.optional) play_.score(tap.meterSteps.value_or(play_.table().meter.taps));
    done(open.front(), tap.sound, tap.from);
}

void OpenStep::arm(const Solve& solve) {
    const bool ready = isReady();
    if (Clip* shade = this->shade()) shade->show(!ready);
    puzzleRunner_ = std::make_shared<PuzzleRunner>(play_, solve, picture_.pathOf(solve.board),
        picture_.around(), whileOpen([this, &solve](PuzzleRunner::By by) {
            const bool skipped = by == PuzzleRunner::By::skip;
            const MeterSteps meterSteps = solve.meterSteps.value_or(play_.table().meter.puzzles);
            play_.score(skipped ? meterSteps.skipped : meterSteps.solved);
            done(open().front(), skipped ? solve.skipSound.value_or(solve.sound) : solve.sound);
        }));
    puzzleRunner_->deal();
    if (ready) return;
    if (!solve.guessed) puzzleRunner_.reset();  // the puzzle shows its start position, but ignores touches
    Clip& touched = solve.guessed ? locked("") : clip();
    touched.setSecret(true);
    touched.on(Touch::press, "answer", whileOpen([this, &solve] { rejectPuzzle(solve); }));
}

void OpenStep::arm(const Page& page) {
    part(page.button).hide();
    play_.speech.say(clip(), page.line, whileOpen([this, &page] { part(page.button).show(); }));
    for (const Name& wayOn : {Name("talk"), page.button})
        part(wayOn).on(Touch::click, "page", whileOpen([this, &page] {
            play_.sounds.play("Marrowsnd");
            play_.sounds.stopLine();
            done(open().front(), page.sound);
        }));
}

bool OpenStep::stays() const { return std::holds_alternative<Stay>(step().deed); }

void OpenStep::arm(const Stay&) {
    picture_.view().on(Touch::press, "leave", [&play = play_] { play.overlay.closeByButton(); });
}

void OpenStep::arm(const Enter& enter) {
    if (!isReady()) return answerTaps(enter.otherwise, "");
    if (enter.on.isEmpty()) return;
    part(enter.on).on(Touch::press, "enter", whileOpen([this, &enter] {
        play_.sounds.play("Marrowsnd");
        play_.goTo(enter.scene);
    }));
}

void OpenStep::waitAt(const Name& side, const Lever& lever) {
    clip().goTo(side);
    part(side).on(Touch::press, "step", whileOpen([this, side, &lever] {
        play_.hinter.clear();
        play_.sounds.playLevel(lever.sound);
        if (!open().empty() && !table_.optional) play_.score(play_.table().meter.taps);
        steps_.move(number_);
        hideSpark();
        swing(side, lever);
    }));
}

void OpenStep::swing(const Name& from, const Lever& lever) {
    const bool there = from.text() == "a1";
    play_.playLocked(clip(), from, there ? "a2" : "a3", [self = shared_from_this(), there, &lever] {
        self->waitAt(there ? "a2" : "a1", lever);
        self->play_.goOn();
    });
}

// ---------------------------------------------------------------- steps with items to drop or to take

void OpenStep::arm(const Collect& collect) {
    for (const Collect::Entry& entry : collect.entries)
        if (!entry.drop.otherwise.empty()) answerTaps(entry.drop.otherwise, entry.drop.on);
}

void OpenStep::arm(const Take&) {
    for (const Demand& demand : open())
        part(demand.on).on(
            Touch::press, "take", Clip::Listener(whileOpen([this, demand](const Finger& finger) {
                play_.bag.pickUp(
                    part(demand.on), demand.pickup->item, finger.at, [self = shared_from_this(), demand] {
                        self->play_.score(demand.pickup->meterSteps);
                        self->done(demand, "");
                    });
            })));
}

const Drop* OpenStep::wanting(QPointF at, std::optional<Item> item) const {
    for (const Demand& demand : open()) {
        if (!demand.drop || !demand.ready.isTrue(play_.state())) continue;
        if (item && demand.drop->item != *item) continue;
        const Clip& target = item ? part(demand.on) : locked(demand.on);
        if (target.boxOnCanvas().intersects(Bag::reach(at, demand.drop->anyCorner))) return demand.drop;
    }
    return nullptr;
}

bool OpenStep::wants(Item item, QPointF at) const { return wanting(at, item); }

std::optional<Item> OpenStep::itemAt(QPointF at) const {
    for (const Demand& demand : open())
        if (demand.pickup && part(demand.on).boxOnCanvas().contains(at)) return demand.pickup->item;
    return {};
}

int OpenStep::depthUnder(QPointF at) const {
    const Clip* touched = Stage(picture_.view()).under(at);
    for (int depth = 0; touched; ++depth, touched = touched->parent())
        if (touched == &clip()) return depth;
    return std::numeric_limits<int>::max();
}

void OpenStep::use(Item item) {
    for (const Demand& demand : open()) {
        if (!demand.drop || demand.drop->item != item) continue;
        if (demand.drop->comesBack)
            play_.bag.lend(item);
        else
            play_.state().remove(item);
        if (!table_.optional) play_.score(demand.drop->meterSteps);
        if (const auto* collect = std::get_if<Collect>(&step().deed))
            for (const Collect::Entry& entry : collect->entries)
                if (&entry.drop == demand.drop && seeArrive(entry, demand)) return;
        return done(demand, demand.drop->sound);
    }
}

/// Plays how the item arrives in the picture. Returns false if the picture has no such movement.
bool OpenStep::seeArrive(const Collect::Entry& entry, const Demand& demand) {
    Clip* lies = picture_.arrivalOf(entry);
    if (!lies) return false;
    play_.hinter.clear();
    play_.sounds.playLevel(entry.drop.sound);
    steps_.count(number_, demand);
    play_.playLocked(*lies, "a1", "a2", [self = shared_from_this()] { self->done_(self->step().label); });
    return true;
}

// ---------------------------------------------------------------- when nothing can be done yet

/// The part on which a tap shows an answer: `on` if it is set, else the shade if there is one, else the whole
/// picture.
Clip& OpenStep::locked(const Name& on) const {
    if (!on.isEmpty()) return part(on);
    Clip* marked = shade();
    return marked ? *marked : clip();
}

/// The shade `objtext` over something that can't be used yet: on the puzzle's board, or in the picture. Null
/// if there is none.
Clip* OpenStep::shade() const {
    if (const auto* solve = std::get_if<Solve>(&step().deed))
        if (Clip* onBoard = part(solve->board).find("objtext")) return onBoard;
    return clip().find("objtext");
}

void OpenStep::answerTaps(const Answers& answers, const Name& on) {
    locked(on).setSecret(true);
    locked(on).on(Touch::press, "answer", whileOpen([this, &answers] { showAnswer(answers); }));
}

bool OpenStep::showAnswer(const Answers& answers) {
    const auto holds = [this](const Answer& row) { return row.when.isTrue(play_.state()); };
    const auto answer = std::find_if(answers.begin(), answers.end(), holds);
    if (answer == answers.end()) return false;
    if (!answer->message.isEmpty()) play_.display.say(answer->message);
    if (!answer->rattle.isEmpty()) rattle(answer->rattle);
    showSpark();
    return true;
}

/// Replaces the picture's own padlock with a shaking one for a moment.
void OpenStep::rattle(const Name& sound) {
    play_.sounds.playLevel(sound);
    const auto shake = [self = shared_from_this()](bool shaking) {
        self->part("objtext1").clear();
        if (shaking) self->part("objtext1").add(self->play_.host().getClass("lockani"));
        if (Clip* still = self->clip().find("padlock")) still->show(!shaking);
    };
    shake(true);
    part("objtext1").after(500, [shake] { shake(false); });
}

bool OpenStep::rejectPuzzle(const Solve& solve) {
    if (open().empty() || isReady()) return false;
    showAnswer(solve.otherwise);
    play_.sounds.play("Mrefused");
    if (Clip* shade = this->shade()) shake(*shade, play_.lockInput());
    if (!solve.board.isEmpty()) shake(part(solve.board), play_.lockInput());
    return true;
}

/// The answers to a tap while nothing can be done.
static Answers otherwise(const Deed& deed) {
    return std::visit(
        [](const auto& each) {
            if constexpr (requires { each.otherwise; })
                return each.otherwise;
            else
                return Answers();
        },
        deed);
}

/// For an item that can't be used, the player sees the same answer as for a tap. In a view, the player is
/// also told if the step needs no item at all. In a room this would be wrong: many of its parts have nothing
/// to do with items.
bool OpenStep::rejectItem(std::optional<QPointF> dropped) {
    const auto open = this->open();
    const QPointF at = dropped ? *dropped : spot();
    if (const Drop* drop = wanting(at)) return showAnswer(drop->otherwise), true;
    if (!clip().boxOnCanvas().contains(at)) return false;
    if (const auto* solve = std::get_if<Solve>(&step().deed); solve && rejectPuzzle(*solve)) return true;
    const bool inRoom = picture_.around().isEmpty();
    const bool touched = !dropped || Stage(clip()).under(at);  // the clip's box may cover more
    if (const auto* rest = std::get_if<Rest>(&step().deed)) return touched && showAnswer(rest->otherwise);
    if (open.empty() || table_.optional) return false;
    if (!isReady()) return (touched || !inRoom) && showAnswer(otherwise(step().deed));
    if (inRoom || open.front().drop || open.front().by == Demand::itself) return false;
    return play_.display.say(open.front().pickup ? "readyToTake" : "bareHand"), true;
}

// ---------------------------------------------------------------- when the player makes no progress

/// Lets the picture sparkle if the player has looked at it for a while without progress.
void OpenStep::tick() {
    constexpr int secondsUntilSparkle = 8;
    if (++looked_ == secondsUntilSparkle) showSpark();
}

/// Sparkles where the picture needs a tap or an item, just where a hint would point. Items that can be taken
/// don't sparkle at the picture's first step. A puzzle has its own way to help.
void OpenStep::showSpark() {
    if (puzzleRunner_ && isReady()) puzzleRunner_->encourage();
    const auto open = this->open();
    const Deed& deed = step().deed;
    const bool tapped = std::holds_alternative<Tap>(deed) || std::holds_alternative<Enter>(deed) ||
                        std::holds_alternative<Lever>(deed) ||
                        (std::holds_alternative<Take>(deed) && number_ > 0);
    const bool wanted = !open.empty() && !table_.optional && isReady() && (tapped || open.front().drop);
    if ((!wanted && !stays()) || spark_) return;
    const QPointF at = clip().transformOnCanvas().inverted().map(spot());
    spark_ = play_.host().getClass("hitspark");
    clip().add(spark_).set({.x = at.x(), .y = at.y()});
}

void OpenStep::hideSpark() {
    looked_ = 0;
    if (spark_) std::exchange(spark_, {})->remove();
}

bool OpenStep::asksPlayer() const {
    const auto open = this->open();
    return !open.empty() && open.front().by == Demand::player && !table_.optional;
}

std::optional<Item> OpenStep::neededItem() const {
    std::optional<Item> missing;
    for (const Demand& demand : open()) {
        if (!demand.drop || !demand.ready.isTrue(play_.state())) continue;
        if (play_.state().holds(demand.drop->item)) return demand.drop->item;
        if (!missing) missing = demand.drop->item;
    }
    return missing;
}

QPointF OpenStep::spot() const {
    if (Clip* next = puzzleRunner_ ? puzzleRunner_->next() : nullptr) return Stage::touchable(*next);
    const Clip* marked = clip().find("spark");  // the art may mark where to tap, or to drop an item
    if (!marked || !std::holds_alternative<Tap>(step().deed))
        for (const Demand& demand : open())
            if (!demand.on.isEmpty() && !demand.drop) return Stage::touchable(part(demand.on));
    return marked ? marked->transformOnCanvas().map(QPointF()) : Stage::touchable(clip());
}

/// No answer is for sale if the puzzle is already right, and only its handle or key has to be pressed. That
/// hint is free.
const Help* OpenStep::help() const {
    const bool wanted =
        step().help && !steps_.isDone(number_) && isReady() && !(puzzleRunner_ && puzzleRunner_->isRight());
    return wanted ? &*step().help : nullptr;
}

void OpenStep::helpWasRead() {
    if (!help() || !help()->picture) return;
    play_.state().set(*help()->picture, 1);
    showHelp();
}

void OpenStep::showHelp() {
    if (!step().help || !step().help->picture) return;
    const Variable picture = *step().help->picture;
    const bool growing = play_.overlay.isOpen() && !play_.overlay.isFullyOpen();
    const bool known = play_.state()[picture] >= 1 || play_.guide.guiding();
    picture_.view()[picture.name].show(help() && !growing && known);
}
