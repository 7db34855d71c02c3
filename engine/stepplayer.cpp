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
    if (Clip* found = play_.scene().find(pathOf(name))) return *found;
    return play_.scene()[pathOf("")][name.isEmpty() ? table_.clip : name];  // reports who asked
}

bool StepPlayer::finished() const {
    const auto* tap = std::get_if<Tap>(&step().deed);
    return std::holds_alternative<Rest>(step().deed) || (tap && tap->again) || steps_.isDone(at_);
}

void StepPlayer::skip() {
    steps_.countAll();
    if (const Action next = std::exchange(whenFinished_, {})) next();
}

// ---------------------------------------------------------------- from step to step

void StepPlayer::settle() {
    const auto alive = shared_from_this();
    const bool opening = !std::exchange(listening_, true);
    if (opening) listen();
    moving_ = false;
    lock_.reset();
    solver_.reset();
    at_ = steps_.firstOpen();
    clip().stop();
    if (!step().label.isEmpty()) clip().goTo(step().label);
    showThings();
    showSpark();
    showSolved();
    runLoops(play_, table_.loops, clip());
    if (!steps_.isDone(at_)) std::visit([this](const auto& deed) { arm(deed); }, step().deed);
    speak(opening ? 0 : at_);
    if (!finished()) return;
    if (const Action next = std::exchange(whenFinished_, {})) next();
}

/// What is said on arrival is said again when the picture opens and passes there.
void StepPlayer::speak(size_t from) const {
    for (size_t step = from; step <= at_; ++step)
        if (const Answer& said = table_.steps[step].arrival; !said.message.isEmpty() && said.when.isTrue(play_.state()))
            play_.display.say(said.message);
}

void StepPlayer::listen() {
    for (const Step& row : table_.steps)
        if (!row.label.isEmpty()) clip().onFrame(row.label, [self = shared_from_this()] { self->arrived(); });
    for (const Cue& cue : table_.cues)
        clip().onFrame(cue.at, [self = shared_from_this(), &cue] {
            if (!self->moving_) return;
            self->play_.sounds.playLevel(cue.sound);
            if (!cue.message.isEmpty()) self->play_.display.say(cue.message);
        });
}

bool StepPlayer::wake() {
    const auto* wait = std::get_if<Wait>(&step().deed);
    if (!wait || moving_ || steps_.isDone(at_) || !wait->until.isTrue(play_.state())) return false;
    done(wait->sound);
    return true;
}

void StepPlayer::count(const std::optional<Variable>& own) {
    if (own)
        play_.state().set(*own, 1);
    else
        steps_.count(at_);
}

void StepPlayer::done(const Name& sound, const Name& from, const std::optional<Variable>& own) {
    const auto alive = shared_from_this();
    play_.hinter.clear();
    play_.sounds.playLevel(sound);
    count(own);
    moveOn(from.isEmpty() ? step().label : from);
}

void StepPlayer::moveOn(const Name& from) {
    const Step& next = table_.steps[steps_.firstOpen()];
    const bool again = !from.isEmpty() && from.text() != step().label.text();
    if (next.label.text() == step().label.text() && !again) {
        settle();
        play_.goOn();
        return;
    }
    moving_ = true;
    if (spark_) std::exchange(spark_, {})->remove();
    if (!whenFinished_) lock_ = play_.lockInput();  // a film can be skipped at any time
    clip().playFrom(from);
}

void StepPlayer::arrived() {
    if (!moving_) return;
    const auto alive = shared_from_this();
    if (std::holds_alternative<PlayOn>(step().deed)) steps_.count(at_);
    settle();
    play_.goOn();
}

// ---------------------------------------------------------------- what is seen

/// What was taken is gone, and what was brought lies there.
void StepPlayer::showThings() {
    const State& state = play_.state();
    const auto show = [this](const Name& thing, bool there) {
        if (Clip* clip = thing.isEmpty() ? nullptr : this->clip().find(thing)) clip->show(there);
    };
    for (size_t i = 0; i < table_.steps.size(); ++i) {
        if (const auto* take = std::get_if<Take>(&table_.steps[i].deed))
            for (const Take::Object& object : take->objects)
                show(object.clip, !(object.taken ? state[*object.taken] >= 1 : steps_.isDone(i)));
        if (const auto* collect = std::get_if<Collect>(&table_.steps[i].deed))
            for (const Collect::Thing& thing : collect->things) show(thing.lies, state[thing.given] >= 1);
    }
    for (const Step& row : table_.steps)  // help for a puzzle comes with the puzzle
        if (const auto* solve = std::get_if<Solve>(&row.deed); solve && solve->bar)
            for (const Name& help : {solve->bar->clip, solve->bar->slide})
                if (Clip* early = help.isEmpty() ? nullptr : play_.overlay.clip().find(help)) early->hide();
}

/// It sparkles where a tap or a thing brings the picture on: just where a hint would point.
void StepPlayer::showSpark() {
    if (spark_) std::exchange(spark_, {})->remove();
    const auto* tap = std::get_if<Tap>(&step().deed);
    if (steps_.isDone(at_) || (steps_.wanted(at_).empty() && (!tap || tap->again))) return;
    const QPointF at = clip().placeOnCanvas().inverted().map(spot());
    spark_ = play_.host().getClass("hitspark");
    clip().add(spark_).set({.x = at.x(), .y = at.y()});
}

/// A puzzle that was solved at this very label is still in sight.
void StepPlayer::showSolved() {
    for (size_t i = 0; i < at_; ++i)
        if (const auto* solve = std::get_if<Solve>(&table_.steps[i].deed);
            solve && table_.steps[i].label.text() == step().label.text())
            Solver(play_, *solve, pathOf(solve->board), {}).showSolved();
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
    const Deed& deed = step().deed;
    return !finished() && (std::holds_alternative<Tap>(deed) || std::holds_alternative<Take>(deed) ||
                           std::holds_alternative<Page>(deed) || !steps_.wanted(at_).empty());
}

QPointF StepPlayer::spot() const {
    if (const auto* take = std::get_if<Take>(&step().deed)) {
        for (const Take::Object& object : take->objects)
            if (part(object.clip).shown()) return touchable(part(object.clip));
    }
    if (const auto* tap = std::get_if<Tap>(&step().deed); tap && !tap->on.isEmpty())
        return touchable(part(tap->on));
    if (const auto* page = std::get_if<Page>(&step().deed)) return touchable(part(page->button));
    const Clip* marked = clip().find("spark");  // the art may say where
    return marked ? marked->placeOnCanvas().map(QPointF()) : touchable(clip());
}

// ---------------------------------------------------------------- what the player does

void StepPlayer::arm(const PlayOn& playOn) {
    play_.sounds.playLevel(playOn.sound);
    moving_ = true;
    clip().playFrom(step().label);
}

void StepPlayer::arm(const Tap& tap) {
    Clip& target = part(tap.on);
    if (!tap.on.isEmpty()) target.goTo(1);
    target.on(Touch::press, "step", [self = shared_from_this(), &tap, at = at_] {
        Clip& pushed = self->part(tap.on);
        pushed.off(Touch::press, "step");
        if (self->at_ != at || self->moving_) return;
        if (self->play_.table().tapsScore && !tap.again) self->play_.score();
        if (tap.on.isEmpty()) return self->done(tap.sound, tap.from);
        pushed.goTo(2);
        pushed.after(pressed,
                     [self, &tap, lock = self->play_.lockInput()] { self->done(tap.sound, tap.from); });
    });
}

/// The art may mark the spot that asks for a thing.
Clip& StepPlayer::locked(const Name& on) const {
    if (!on.isEmpty()) return part(on);
    Clip* marked = clip().find("objtext");
    return marked ? *marked : clip();
}

void StepPlayer::answer(const Answers& answers, const Name& on) {
    locked(on).on(Touch::press, "answer", [self = shared_from_this(), &answers, at = at_] {
        if (self->at_ == at) self->reply(answers);
    });
}

void StepPlayer::reply(const Answers& answers) {
    const auto holds = [this](const Answer& row) { return row.when.isTrue(play_.state()); };
    const auto answer = std::find_if(answers.begin(), answers.end(), holds);
    if (moving_ || answer == answers.end()) return;
    if (!answer->message.isEmpty()) play_.display.say(answer->message);
    if (!answer->rattle.isEmpty()) rattle(answer->rattle);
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

// ---------------------------------------------------------------- things from the bag

void StepPlayer::arm(const Drop& drop) { answer(drop.otherwise, drop.on); }

void StepPlayer::arm(const Collect& collect) {
    for (const Collect::Thing& thing : collect.things)
        if (!thing.drop.otherwise.empty()) answer(thing.drop.otherwise, thing.drop.on);
}

std::optional<Item> StepPlayer::thing() const {
    const auto wanted = steps_.wanted(at_);
    for (const auto& one : wanted)
        if (play_.state().holds(one.drop.item)) return one.drop.item;
    return wanted.empty() ? std::nullopt : std::optional(wanted.front().drop.item);
}

bool StepPlayer::wants(Item item, QPointF at) const {
    const auto wanted = steps_.wanted(at_);
    return !moving_ && std::any_of(wanted.begin(), wanted.end(), [&](const auto& one) {
        return one.drop.item == item &&
               part(one.drop.on).boxOnCanvas().intersects(Bag::reach(at, one.drop.anyCorner));
    });
}

bool StepPlayer::refuse(QPointF at) {
    for (const auto& [drop, given] : steps_.wanted(at_)) {
        if (!locked(drop.on).boxOnCanvas().intersects(Bag::reach(at, drop.anyCorner))) continue;
        reply(drop.otherwise);
        return true;
    }
    return false;
}

void StepPlayer::use(Item item) {
    for (const auto& [drop, given] : steps_.wanted(at_)) {
        if (drop.item != item) continue;
        if (drop.comesBack)
            play_.bag.lend(item);
        else
            play_.state().drop(item);
        if (drop.scores) play_.score();
        return done(drop.sound, "", given);
    }
}

void StepPlayer::arm(const Take& take) {
    for (const Take::Object& object : take.objects)
        part(object.clip).on(Touch::press, "take", [self = shared_from_this(), &object] {
            self->play_.bag.pickUp(self->part(object.clip), object.item, [self, &object] {
                self->count(object.taken);
                self->moveOn(self->step().label);
            });
        });
}

void StepPlayer::arm(const Solve& solve) {
    const bool ready = solve.ready.isTrue(play_.state());
    if (solve.bar) play_.overlay.clip()[solve.bar->clip].hide();
    if (Clip* shade = clip().find("objtext")) shade->show(!ready);
    if (!ready) answer(solve.otherwise, "");
    solver_ = std::make_shared<Solver>(
        play_, solve, pathOf(solve.board), [mine = weak_from_this(), &solve](Solver::By by) {
            const auto self = mine.lock();  // a view that closes takes its puzzle along
            if (!self) return;
            if (by == Solver::By::player) self->play_.score();
            self->done(solve.sound);
        });
    solver_->deal();
}

void StepPlayer::arm(const Page& page) {
    part("txt").setTextKey(page.line.text);
    part("txt1").setTextKey(page.line.speaker.in("who."));
    part(page.button).hide();
    play_.sounds.speak(page.line.voice,
                       [self = shared_from_this(), &page] { self->part(page.button).show(); });
    part(page.button).on(Touch::click, "page", [self = shared_from_this(), &page] {
        self->play_.sounds.play("Marrowsnd");
        self->done(page.sound);
    });
}

void StepPlayer::arm(const Leave&) {
    play_.after(1, [this_ = &play_] {
        this_->overlay.shut();
        this_->goOn();
    });
}

void StepPlayer::arm(const Open& open) {
    play_.after(1, [mine = weak_from_this(), &open] {
        const auto self = mine.lock();
        if (!self) return;  // the view around it was left
        self->steps_.count(self->at_);
        self->settle();
        self->play_.overlay.open(open.view);
    });
}
