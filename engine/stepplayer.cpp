#include "engine/stepplayer.h"

#include <algorithm>

#include "engine/loops.h"
#include "engine/play.h"
#include "platform/stage.h"

static constexpr int pressed = 100;  ///< milliseconds that a button stays down

StepPlayer::StepPlayer(Play& play, const StepClip& table, QString around)
    : play_(play), table_(table), around_(std::move(around)), steps_(table, play.state()) {}

QString StepPlayer::pathOf(const Name& part) const {
    QStringList path{around_, table_.clip, part};
    path.removeAll({});
    return path.join('.');
}

Clip& StepPlayer::part(const Name& name) const {
    const QString path = pathOf(name);
    if (path.isEmpty()) return play_.scene();
    if (Clip* found = play_.scene().find(path)) return *found;
    return (name.isEmpty() ? view() : part(""))[name.isEmpty() ? table_.clip : name];  // reports who asked
}

Clip& StepPlayer::view() const { return around_.isEmpty() ? play_.scene() : play_.scene()[Name(around_)]; }

// ---------------------------------------------------------------- from step to step

void StepPlayer::settle() {
    const auto alive = shared_from_this();
    const bool opening = !std::exchange(listening_, true);
    if (opening) listen();
    moving_ = false;
    lock_.reset();
    solver_.reset();
    at_ = steps_.firstOpen();
    wasReady_ = ready();
    clip().stop();
    if (!step().label.isEmpty()) clip().goTo(step().label);
    showThings();
    if (!table_.anewBy.isEmpty()) view()[table_.anewBy].show(at_ > 0);
    hideSpark();
    showSolved();
    runLoops(play_, table_.loops, clip());
    speak(opening ? 0 : at_);
    const bool moves = std::holds_alternative<Lever>(step().deed);  // for ever
    if (moves || !steps_.isDone(at_)) std::visit([this](const auto& deed) { arm(deed); }, step().deed);
}

/// What is said on arrival is said again when the picture opens and passes there.
void StepPlayer::speak(size_t from) const {
    for (size_t step = from; step <= at_; ++step)
        if (const Answer& said = table_.steps[step].arrival;
            !said.message.isEmpty() && said.when.isTrue(play_.state()))
            play_.display.say(said.message);
}

void StepPlayer::listen() {
    for (const Step& row : table_.steps)
        if (!row.label.isEmpty())
            clip().onFrame(row.label, [self = shared_from_this(), &row] {
                if (!self->moving_ || row.label.text() != self->table_.steps[self->target_].label.text())
                    return;
                self->arrive();
                self->play_.goOn();
            });
    for (const Cue& cue : table_.cues)
        clip().onFrame(cue.at, [self = shared_from_this(), &cue] {
            if (!self->moving_ && !self->clip().playing()) return;  // a puzzle may play it on, too
            self->play_.sounds.playLevel(cue.sound);
            if (!cue.message.isEmpty()) self->play_.display.say(cue.message);
        });
    if (table_.anew) steps_.beginAnew();
    if (!table_.anewBy.isEmpty())
        view()[table_.anewBy].on(Touch::press, "anew", [self = shared_from_this()] { self->beginAnew(); });
}

void StepPlayer::beginAnew() {
    if (moving_) return;
    if (const auto* first = std::get_if<Tap>(&table_.steps.front().deed))
        play_.sounds.playLevel(first->sound);
    steps_.beginAnew();
    settle();
}

bool StepPlayer::ready() const {
    const auto open = this->open();
    return std::any_of(open.begin(), open.end(),
                       [this](const Demand& demand) { return demand.ready.isTrue(play_.state()); });
}

/// Its step was done elsewhere, or what it waited for has happened.
bool StepPlayer::wake() {
    if (moving_) return false;
    hideSpark();
    const auto alive = shared_from_this();
    const auto* wait = std::get_if<Wait>(&step().deed);
    const auto* enter = std::get_if<Enter>(&step().deed);
    bool arrived = false;
    if (steps_.isDone(at_)) {
        if (at_ == steps_.firstOpen()) return false;
        arrived = moveOn(step().label);
    } else if (wait && wait->until.isTrue(play_.state())) {
        arrived = playByItself(wait->sound);
    } else if (enter && play_.isDone(enter->scene)) {
        arrived = playByItself("");
    } else if (enter && enter->on.isEmpty() && ready()) {  // when the other pictures here have woken
        play_.after(1, [&play = play_, enter] { play.goTo(enter->scene); });
    } else {
        if (wasReady_ != ready()) settle();
        return false;
    }
    if (arrived) play_.goOn();
    return true;
}

void StepPlayer::done(const Demand& demand, const Name& sound, const Name& from) {
    const auto alive = shared_from_this();
    play_.hinter.clear();
    play_.sounds.playLevel(sound);
    steps_.count(at_, demand);
    if (moveOn(from.isEmpty() ? step().label : from)) play_.goOn();
}

/// Such a step counts when it has arrived: who is interrupted on the way sees it again.
bool StepPlayer::playByItself(const Name& sound, bool playerIsFree) {
    play_.sounds.playLevel(sound);
    counts_ = open().front();
    return moveOn(step().label, playerIsFree);
}

bool StepPlayer::moveOn(const Name& from, bool playerIsFree) {
    target_ = counts_ ? steps_.next(std::min(at_ + 1, table_.steps.size() - 1)) : steps_.firstOpen();
    hideSpark();
    const auto frame = [this](const Name& label) {
        return label.isEmpty() || !clip().symbol() ? 0 : clip().symbol()->frameOf(label);
    };
    if (frame(from) >= frame(table_.steps[target_].label)) return arrive(), true;
    moving_ = true;
    if (!playerIsFree && !play_.canSkip()) lock_ = play_.lockInput();
    clip().playFrom(from);
    return false;
}

void StepPlayer::arrive() {
    if (counts_) steps_.count(at_, *std::exchange(counts_, {}));
    settle();
}

void StepPlayer::skip() {
    steps_.countAll();
    play_.goOn();
}

// ---------------------------------------------------------------- what is seen

/// What was taken is gone, and what was brought lies there. What belongs to one step alone waits for it.
void StepPlayer::showThings() {
    const auto show = [](Clip& around, const Name& thing, bool there) {
        if (Clip* clip = thing.isEmpty() ? nullptr : around.find(thing)) clip->show(there);
    };
    for (size_t i = 0; i < table_.steps.size(); ++i) {
        const auto open = steps_.open(i);
        const auto isOpen = [&open](const Name& on) {
            return std::any_of(open.begin(), open.end(),
                               [&](const Demand& demand) { return demand.on.text() == on.text(); });
        };
        const Deed& deed = table_.steps[i].deed;
        if (const auto* take = std::get_if<Take>(&deed))
            for (const Take::Object& object : take->objects) show(clip(), object.clip, isOpen(object.clip));
        if (const auto* collect = std::get_if<Collect>(&deed))
            for (const Collect::Thing& thing : collect->things) showBrought(thing);
        if (const auto* enter = std::get_if<Enter>(&deed))
            show(clip(), enter->on, i == at_ && !open.empty() && enter->ready.isTrue(play_.state()));
        if (const auto* solve = std::get_if<Solve>(&deed); solve && solve->bar)
            show(view(), solve->bar->clip, false);
        if (const auto& help = table_.steps[i].help; help && help->picture)
            show(view(), help->picture->name, false);
    }
    showHelp();
}

/// A part without frames of its own knows the labels of the picture around it, and shows nothing by them.
static bool isSeenToArrive(const Clip& lies) { return lies.hasLabel("a2") && !lies.symbol()->follows; }

void StepPlayer::showBrought(const Collect::Thing& thing) {
    Clip* lies = thing.lies.isEmpty() ? nullptr : clip().find(thing.lies);
    if (!lies) return;
    const bool given = play_.state()[thing.given.variable] >= thing.given.value;
    if (!isSeenToArrive(*lies)) return lies->show(given);
    lies->goTo(given ? "a2" : "a1");
}

/// A puzzle that lies right wants only to be tried: that is shown for nothing.
const Help* StepPlayer::help() const {
    const bool wanted = step().help && !steps_.isDone(at_) && ready() && !(solver_ && solver_->isRight());
    return wanted ? &*step().help : nullptr;
}

void StepPlayer::helpWasRead() {
    if (!help() || !help()->picture) return;
    play_.state().set(*help()->picture, 1);
    showHelp();
}

void StepPlayer::showHelp() {
    if (!help() || !help()->picture) return;
    const Variable picture = *help()->picture;
    const bool growing = play_.overlay.isOpen() && !play_.overlay.isFullyOpen();
    view()[picture.name].show(!growing && (play_.state()[picture] >= 1 || play_.guide.guiding()));
}

/// Who looks and looks is helped a little.
void StepPlayer::tick() {
    constexpr int patience = 8;  // seconds
    if (++looked_ == patience) showSpark();
}

/// It sparkles where a tap or a thing brings the picture on: just where a hint would point. So does what can
/// be taken, if it took some work to get there. A puzzle knows best itself.
void StepPlayer::showSpark() {
    if (solver_ && ready()) solver_->encourage();
    const auto open = this->open();
    const Deed& deed = step().deed;
    const bool tapped = std::holds_alternative<Tap>(deed) || std::holds_alternative<Enter>(deed) ||
                        std::holds_alternative<Lever>(deed) ||
                        (std::holds_alternative<Take>(deed) && at_ > 0);
    const bool wanted = !open.empty() && !table_.toy && ready() && (tapped || open.front().drop);
    if ((!wanted && !stays()) || moving_ || spark_) return;
    const QPointF at = clip().placeOnCanvas().inverted().map(spot());
    spark_ = play_.host().getClass("hitspark");
    clip().add(spark_).set({.x = at.x(), .y = at.y()});
}

void StepPlayer::hideSpark() {
    looked_ = 0;
    if (spark_) std::exchange(spark_, {})->remove();
}

/// A puzzle that was solved at this very label is still in sight.
void StepPlayer::showSolved() {
    for (size_t i = 0; i <= at_; ++i)
        if (const auto* solve = std::get_if<Solve>(&table_.steps[i].deed);
            solve && steps_.isDone(i) && table_.steps[i].label.text() == step().label.text())
            Solver(play_, *solve, pathOf(solve->board), around_, {}).showSolved();
}

/// The point nearest to the middle of what is seen of a clip that a finger really touches: a stick that lies
/// across its box has nothing in the middle of a corner.
static QPointF touchable(Clip& clip) {
    const QRectF box = clip.boxOnCanvas(), seen = clip.seenOnCanvas();
    const QPointF middle = (seen.isEmpty() ? box : seen).center();
    for (int radius = 0; radius < 500; radius += 20)
        for (int angle = 0; angle < 360; angle += 45) {
            const QPointF at = middle + QLineF::fromPolar(radius, angle).p2();
            if (box.contains(at) && Stage::touches(clip, at)) return at;
        }
    return middle;
}

bool StepPlayer::asksPlayer() const {
    const auto open = this->open();
    return !open.empty() && open.front().by == Demand::player && !table_.toy;
}

QPointF StepPlayer::spot() const {
    if (Clip* next = solver_ ? solver_->next() : nullptr) return touchable(*next);
    const Clip* marked = clip().find("spark");  // the art may say where to tap, or to bring a thing
    if (!marked || !std::holds_alternative<Tap>(step().deed))
        for (const Demand& demand : open())
            if (!demand.on.isEmpty() && !demand.drop) return touchable(part(demand.on));
    return marked ? marked->placeOnCanvas().map(QPointF()) : touchable(clip());
}

// ---------------------------------------------------------------- what the player does

void StepPlayer::arm(const PlayOn& playOn) { playByItself(playOn.sound, true); }

void StepPlayer::arm(const Tap& tap) {
    if (Clip* shade = tap.otherwise.empty() ? nullptr : this->shade()) {
        shade->show(!ready());
        answer(tap.otherwise, "");
    }
    Clip& target = part(tap.on);
    if (!tap.on.isEmpty()) target.goTo(1);
    target.on(Touch::press, "step", [self = shared_from_this(), &tap, at = at_] {
        if (self->at_ != at || self->moving_) return;
        if (!tap.ready.isTrue(self->play_.state())) return void(self->reply(tap.otherwise));
        Clip& pushed = self->part(tap.on);
        pushed.off(Touch::press, "step");
        if (tap.on.isEmpty()) return self->tapped(tap);
        pushed.goTo(2);
        pushed.after(pressed, [self, &tap, lock = self->play_.lockInput()] { self->tapped(tap); });
    });
}

void StepPlayer::tapped(const Tap& tap) {
    const auto open = this->open();
    if (open.empty()) {  // it can be tapped for ever
        play_.sounds.playLevel(tap.sound);
        moveOn(tap.from.isEmpty() ? step().label : tap.from);
        return;
    }
    if (!table_.toy) play_.score(tap.points.value_or(play_.table().meter.taps));
    done(open.front(), tap.sound, tap.from);
}

/// The art may mark the spot that asks for a thing.
Clip& StepPlayer::locked(const Name& on) const {
    if (!on.isEmpty()) return part(on);
    Clip* marked = shade();
    return marked ? *marked : clip();
}

/// Over what can't be used yet: a part of the picture, or of the board in it.
Clip* StepPlayer::shade() const {
    if (const auto* solve = std::get_if<Solve>(&step().deed))
        if (Clip* onBoard = part(solve->board).find("objtext")) return onBoard;
    return clip().find("objtext");
}

void StepPlayer::answer(const Answers& answers, const Name& on) {
    locked(on).on(Touch::press, "answer", [self = shared_from_this(), &answers, at = at_] {
        if (self->at_ == at) self->reply(answers);
    });
}

bool StepPlayer::reply(const Answers& answers) {
    const auto holds = [this](const Answer& row) { return row.when.isTrue(play_.state()); };
    const auto answer = std::find_if(answers.begin(), answers.end(), holds);
    if (moving_ || answer == answers.end()) return false;
    if (!answer->message.isEmpty()) play_.display.say(answer->message);
    if (!answer->rattle.isEmpty()) rattle(answer->rattle);
    showSpark();
    return true;
}

/// The picture's own lock gives way to one that shakes.
void StepPlayer::rattle(const Name& sound) {
    play_.sounds.playLevel(sound);
    const auto shake = [self = shared_from_this()](bool shaking) {
        self->part("objtext1").clear();
        if (shaking) self->part("objtext1").add(self->play_.host().getClass("lockani"));
        if (Clip* still = self->clip().find("padlock")) still->show(!shaking);
    };
    shake(true);
    part("objtext1").after(500, [shake] { shake(false); });
}

void StepPlayer::arm(const Wait& wait) { answer(wait.otherwise, ""); }

// ---------------------------------------------------------------- things from the bag, and into it

void StepPlayer::arm(const Drop& drop) { answer(drop.otherwise, drop.on); }

void StepPlayer::arm(const Collect& collect) {
    for (const Collect::Thing& thing : collect.things)
        if (!thing.drop.otherwise.empty()) answer(thing.drop.otherwise, thing.drop.on);
}

std::optional<Item> StepPlayer::thing() const {
    std::optional<Item> missing;
    for (const Demand& demand : open()) {
        if (!demand.drop || !demand.ready.isTrue(play_.state())) continue;
        if (play_.state().holds(demand.drop->item)) return demand.drop->item;
        if (!missing) missing = demand.drop->item;
    }
    return missing;
}

const Demand* StepPlayer::wanting(const std::vector<Demand>& open, const Item* item, QPointF at) const {
    const auto found = std::find_if(open.begin(), open.end(), [&](const Demand& demand) {
        if (!demand.drop || !demand.ready.isTrue(play_.state())) return false;
        const Clip& target = item ? part(demand.on) : locked(demand.on);
        return (!item || demand.drop->item == *item) &&
               target.boxOnCanvas().intersects(Bag::reach(at, demand.drop->anyCorner));
    });
    return moving_ || found == open.end() ? nullptr : &*found;
}

bool StepPlayer::wants(Item item, QPointF at) const { return wanting(open(), &item, at); }

/// What a finger is told until it can do something.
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

/// What answers every finger answers a thing, too. In a view it also tells who is a step ahead with one: a
/// room has more to touch than things belong to.
bool StepPlayer::refuse(QPointF at) {
    const auto open = this->open();
    if (const Demand* demand = wanting(open, nullptr, at)) return reply(demand->drop->otherwise), true;
    if (!clip().boxOnCanvas().contains(at)) return false;
    if (const auto* solve = std::get_if<Solve>(&step().deed); solve && turnDown(*solve)) return true;
    if (const auto* tap = std::get_if<Tap>(&step().deed);
        tap && tap->again && !tap->ready.isTrue(play_.state()))
        return reply(tap->otherwise);
    if (moving_ || open.empty() || table_.toy || around_.isEmpty()) return false;
    if (!ready()) return reply(otherwise(step().deed));
    if (open.front().drop || open.front().by == Demand::itself) return false;
    return play_.display.say(open.front().object ? "readyToTake" : "bareHand"), true;
}

std::optional<Item> StepPlayer::thingAt(QPointF at) const {
    for (const Demand& demand : open())
        if (demand.object && part(demand.on).boxOnCanvas().contains(at)) return demand.object->item;
    return {};
}

void StepPlayer::use(Item item) {
    for (const Demand& demand : open()) {
        if (!demand.drop || demand.drop->item != item) continue;
        if (demand.drop->comesBack)
            play_.bag.lend(item);
        else
            play_.state().drop(item);
        if (!table_.toy) play_.score(demand.drop->points);
        if (const auto* collect = std::get_if<Collect>(&step().deed))
            for (const Collect::Thing& thing : collect->things)
                if (&thing.drop == demand.drop && seeArrive(thing, demand)) return;
        return done(demand, demand.drop->sound);
    }
}

/// False: the picture doesn't show how the thing gets there.
bool StepPlayer::seeArrive(const Collect::Thing& thing, const Demand& demand) {
    Clip* lies = thing.lies.isEmpty() ? nullptr : clip().find(thing.lies);
    if (!lies || !isSeenToArrive(*lies)) return false;
    play_.hinter.clear();
    play_.sounds.playLevel(thing.drop.sound);
    steps_.count(at_, demand);
    lies->onFrame("a2", [self = shared_from_this(), lock = play_.lockInput()]() mutable {
        if (!std::exchange(lock, {})) return;
        if (self->moveOn(self->step().label)) self->play_.goOn();
    });
    lies->playFrom("a1");
    return true;
}

void StepPlayer::arm(const Take&) {
    for (const Demand& demand : open())
        part(demand.on).on(Touch::press, "take", [self = shared_from_this(), demand](const Finger& finger) {
            self->play_.bag.pickUp(self->part(demand.on), demand.object->item, finger.at, [self, demand] {
                self->play_.score(demand.object->points);
                self->done(demand, "");
            });
        });
}

// ---------------------------------------------------------------- what fills the picture, or the screen

void StepPlayer::arm(const Solve& solve) {
    const bool ready = this->ready();
    if (Clip* shade = this->shade()) shade->show(!ready);
    solver_ = std::make_shared<Solver>(
        play_, solve, pathOf(solve.board), around_, whileHere([this, &solve](Solver::By by) {
            const bool skipped = by == Solver::By::skip;
            const Points points = solve.points.value_or(play_.table().meter.puzzles);
            play_.score(skipped ? points.skipped : points.solved);
            done(open().front(), skipped ? solve.skipSound.value_or(solve.sound) : solve.sound);
        }));
    solver_->deal();
    if (ready) return;
    if (!solve.guessed) solver_.reset();  // it is seen as it begins, but hears nothing yet
    (solve.guessed ? locked("") : clip())
        .on(Touch::press, "answer", [self = shared_from_this(), &solve, at = at_] {
            if (self->at_ == at) self->turnDown(solve);
        });
}

bool StepPlayer::turnDown(const Solve& solve) {
    if (moving_ || open().empty() || ready()) return false;
    reply(solve.otherwise);
    play_.sounds.play("Mrefused");
    if (Clip* shade = this->shade()) shake(*shade, play_.lockInput());
    if (!solve.board.isEmpty()) shake(part(solve.board), play_.lockInput());
    return true;
}

void StepPlayer::arm(const Page& page) {
    part(page.button).hide();
    play_.speech.say(clip(), page.line,
                     [self = shared_from_this(), &page] { self->part(page.button).show(); });
    for (const Name& wayOn : {Name("talk"), page.button})
        part(wayOn).on(Touch::click, "page", [self = shared_from_this(), &page, at = at_] {
            if (self->at_ != at || self->moving_) return;
            self->play_.sounds.play("Marrowsnd");
            self->play_.sounds.stopLine();
            self->done(self->open().front(), page.sound);
        });
}

bool StepPlayer::stays() const { return !moving_ && std::holds_alternative<Stay>(step().deed); }

void StepPlayer::arm(const Stay&) {
    view().on(Touch::press, "leave", [&play = play_] { play.overlay.close(); });
}

void StepPlayer::arm(const Leave&) {
    play_.after(1, [&play = play_] { play.overlay.leave(); });
}

void StepPlayer::arm(const Open& open) {
    play_.after(1, whileHere([this, &open, at = at_] {
                    if (at_ != at || this->open().empty()) return;
                    steps_.count(at_, this->open().front());
                    settle();
                    play_.goTo(open.place);
                }));
}

void StepPlayer::arm(const Enter& enter) {
    if (!ready()) return answer(enter.otherwise, "");
    locked("").off(Touch::press, "answer");
    if (enter.on.isEmpty()) return;
    part(enter.on).on(Touch::press, "enter", [self = shared_from_this(), &enter] {
        self->play_.sounds.play("Marrowsnd");
        self->play_.goTo(enter.scene);
    });
}

void StepPlayer::arm(const Lever& lever) {
    const Name side = steps_.isThere(at_) ? "a2" : "a1";
    clip().goTo(side);
    waitAt(side, lever);
}

void StepPlayer::waitAt(const Name& side, const Lever& lever) {
    part(side).on(Touch::press, "step", [self = shared_from_this(), side, &lever] {
        self->play_.hinter.clear();
        self->play_.sounds.playLevel(lever.sound);
        if (!self->open().empty() && !self->table_.toy) self->play_.score(self->play_.table().meter.taps);
        self->steps_.move(self->at_);
        self->hideSpark();
        self->swing(side, lever);
    });
}

void StepPlayer::swing(const Name& from, const Lever& lever) {
    const bool there = from.text() == "a1";
    const Name to = there ? "a2" : "a3";
    clip().onFrame(to, [self = shared_from_this(), there, &lever, lock = play_.lockInput()]() mutable {
        if (!std::exchange(lock, {})) return;
        self->clip().stop();
        if (!there) self->clip().goTo("a1");
        self->waitAt(there ? "a2" : "a1", lever);
        self->play_.goOn();
    });
    clip().playFrom(from);
}
