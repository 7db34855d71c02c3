#include "engine/stepplayer.h"

#include <algorithm>

#include "engine/play.h"
#include "platform/stage.h"

static constexpr int pressed = 100;  ///< milliseconds that a button stays down

QString StepPlayer::pathOf(const Name& part) const {
    QStringList path{around_, table_.clip, part};
    path.removeAll({});
    return path.join('.');
}

Clip& StepPlayer::part(const Name& name) const {
    if (Clip* found = play_.scene().find(pathOf(name))) return *found;
    return play_.scene()[pathOf("")][name.isEmpty() ? table_.clip : name];  // reports who asked
}

// ---------------------------------------------------------------- what is done

/// Steps with a variable of their own, and those that never end, are not in the clip's own count.
bool StepPlayer::counts(size_t step) const {
    const Step& row = table_.steps[step];
    if (row.own || std::holds_alternative<Rest>(row.deed) || std::holds_alternative<Leave>(row.deed))
        return false;
    if (const auto* tap = std::get_if<Tap>(&row.deed)) return !tap->again;
    if (const auto* take = std::get_if<Take>(&row.deed)) return !take->objects.front().taken;
    return true;
}

bool StepPlayer::isDone(size_t step) const {
    const Step& row = table_.steps[step];
    if (row.own) return play_.state()[*row.own] >= 1;
    if (const auto* take = std::get_if<Take>(&row.deed); take && take->objects.front().taken)
        return std::all_of(take->objects.begin(), take->objects.end(),
                           [&](const Take::Object& object) { return play_.state()[*object.taken] >= 1; });
    if (!counts(step)) return false;
    int upToHere = 0;
    for (size_t i = 0; i <= step; ++i) upToHere += counts(i);
    return play_.state()[table_.counts] >= upToHere;
}

size_t StepPlayer::firstOpen() const {
    size_t step = 0;
    while (step + 1 < table_.steps.size() && isDone(step)) ++step;
    return step;
}

bool StepPlayer::finished() const {
    const auto* tap = std::get_if<Tap>(&step().deed);
    return std::holds_alternative<Rest>(step().deed) || (tap && tap->again) || isDone(at_);
}

void StepPlayer::skip() {
    int all = 0;
    for (size_t i = 0; i < table_.steps.size(); ++i) all += counts(i);
    play_.state().set(table_.counts, all);
    if (const Action next = std::exchange(whenFinished_, {})) next();
}

// ---------------------------------------------------------------- from step to step

void StepPlayer::settle() {
    const auto alive = shared_from_this();
    if (!std::exchange(listening_, true)) listen();
    moving_ = false;
    lock_.reset();
    solver_.reset();
    at_ = firstOpen();
    clip().stop();
    if (!step().label.isEmpty()) clip().goTo(step().label);
    showThings();
    showSolved();
    runLoops();
    if (!isDone(at_)) std::visit([this](const auto& deed) { arm(deed); }, step().deed);
    if (step().arrival.message) play_.display.say(step().arrival.message);
    if (!finished()) return;
    if (const Action next = std::exchange(whenFinished_, {})) next();
}

void StepPlayer::listen() {
    for (const Step& row : table_.steps)
        if (!row.label.isEmpty()) clip().onFrame(row.label, [self = shared_from_this()] { self->arrived(); });
    for (const auto& [label, sound] : table_.cues)
        clip().onFrame(label, [self = shared_from_this(), sound = sound] {
            if (self->moving_) self->play_.sounds.playLevel(sound);
        });
}

void StepPlayer::count() {
    if (const auto own = step().own)
        play_.state().set(*own, 1);
    else if (counts(at_))
        play_.state().add(table_.counts);
}

void StepPlayer::done(const Name& sound, const Name& from) {
    const auto alive = shared_from_this();
    play_.hinter.clear();
    play_.sounds.playLevel(sound);
    count();
    moveOn(from.isEmpty() ? step().label : from);
}

void StepPlayer::moveOn(const Name& from) {
    const Step& next = table_.steps[firstOpen()];
    const bool again = !from.isEmpty() && from.text() != step().label.text();
    if (next.label.text() == step().label.text() && !again) {
        settle();
        play_.goOn();
        return;
    }
    moving_ = true;
    if (!whenFinished_) lock_ = play_.lockInput();  // a film can be skipped at any time
    clip().playFrom(from);
}

void StepPlayer::arrived() {
    if (!moving_) return;
    const auto alive = shared_from_this();
    if (std::holds_alternative<PlayOn>(step().deed)) count();
    settle();
    play_.goOn();
}

// ---------------------------------------------------------------- what is seen

/// What was taken is gone, and what is wanted is marked.
void StepPlayer::showThings() {
    for (size_t i = 0; i < table_.steps.size(); ++i)
        if (const auto* take = std::get_if<Take>(&table_.steps[i].deed))
            for (const Take::Object& object : take->objects)
                if (Clip* thing = clip().find(object.clip))
                    thing->show(!(object.taken ? play_.state()[*object.taken] >= 1 : isDone(i)));
    if (Clip* spark = clip().find("spark")) {
        spark->clear();
        if (std::holds_alternative<Drop>(step().deed)) spark->add(play_.host().getClass("hitspark"));
    }
    for (const Step& row : table_.steps)  // help for a puzzle comes with the puzzle
        if (const auto* solve = std::get_if<Solve>(&row.deed); solve && solve->bar)
            for (const Name& help : {solve->bar->clip, solve->bar->slide})
                if (Clip* early = help.isEmpty() ? nullptr : play_.overlay.clip().find(help)) early->hide();
}

/// A puzzle that was solved at this very label is still in sight.
void StepPlayer::showSolved() {
    for (size_t i = 0; i < at_; ++i)
        if (const auto* solve = std::get_if<Solve>(&table_.steps[i].deed);
            solve && table_.steps[i].label.text() == step().label.text())
            Solver(play_, *solve, pathOf(solve->board), {}).showSolved();
}

void StepPlayer::runLoops() {
    for (const Loop& loop : table_.loops) {
        Clip* clip = this->clip().find(loop.clip);
        if (!clip || clip->playing() || !loop.lasts.isTrue(play_.state())) continue;
        clip->onFrame(loop.at, [self = shared_from_this(), &loop] {
            if (self->play_.overlay.isFullyOpen() && loop.lasts.isTrue(self->play_.state()))
                self->play_.sounds.playLevel(loop.sound);
        });
        clip->onFrame("a2", [self = shared_from_this(), &loop, clip] {
            if (loop.lasts.isTrue(self->play_.state()))
                clip->playFrom("a1");
            else
                clip->goTo("a1");
        });
        clip->play(Clip::Ends::neverByItself);
        clip->playFrom("a1");
    }
}

/// The point nearest to the middle of what is seen of a clip that a finger really touches: a stick that lies
/// across its box has nothing in the middle of a corner.
static QPointF touchable(Clip& clip) {
    const QRectF box = clip.boxOnCanvas(), seen = box & Overlay::window();
    const QPointF middle = (seen.isEmpty() ? box : seen).center();
    for (int radius = 0; radius < 500; radius += 20)
        for (int angle = 0; angle < 360; angle += 45) {
            const QPointF at = middle + QLineF::fromPolar(radius, angle).p2();
            if (box.contains(at) && Stage::touches(clip, at)) return at;
        }
    return middle;
}

QPointF StepPlayer::spot() const {
    if (const auto* take = std::get_if<Take>(&step().deed)) {
        for (const Take::Object& object : take->objects)
            if (part(object.clip).shown()) return touchable(part(object.clip));
    }
    if (const auto* tap = std::get_if<Tap>(&step().deed)) return touchable(part(tap->on));
    if (const auto* page = std::get_if<Page>(&step().deed)) return touchable(part(page->button));
    if (const Clip* spark = clip().find("spark")) return spark->placeOnCanvas().map(QPointF());
    return touchable(clip());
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

void StepPlayer::answer(const Answer& answer, const Name& on) {
    if (!answer.rattle.isEmpty()) {
        part("objtext1").clear();
        part("objtext1").add(play_.host().getClass("lockani")).hide();
    }
    locked(on).on(Touch::press, "answer", [self = shared_from_this(), answer, at = at_] {
        if (self->at_ != at || self->moving_) return;
        if (answer.message) self->play_.display.say(answer.message);
        if (answer.rattle.isEmpty()) return;
        self->play_.sounds.playLevel(answer.rattle);
        const auto shake = [self](bool shaking) {  // the picture's own lock gives way to the one that shakes
            self->part("objtext1").children().back()->show(shaking);
            if (Clip* still = self->clip().find("padlock")) still->show(!shaking);
        };
        shake(true);
        self->part("objtext1").after(500, [shake] { shake(false); });
    });
}

void StepPlayer::arm(const Drop& drop) { answer(drop.otherwise, drop.on); }

bool StepPlayer::wants(Item item, const QRectF& marker) const {
    const auto* drop = std::get_if<Drop>(&step().deed);
    return drop && !moving_ && drop->item == item && part(drop->on).boxOnCanvas().intersects(marker);
}

void StepPlayer::use() {
    const auto& drop = std::get<Drop>(step().deed);
    if (drop.comesBack)
        play_.bag.lend(drop.item);
    else
        play_.state().drop(drop.item);
    play_.score();
    done(drop.sound);
}

void StepPlayer::arm(const Take& take) {
    for (const Take::Object& object : take.objects)
        part(object.clip).on(Touch::press, "take", [self = shared_from_this(), &object] {
            self->play_.bag.pickUp(self->part(object.clip), object.item, [self, &object] {
                if (object.taken)
                    self->play_.state().set(*object.taken, 1);
                else
                    self->count();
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
    part("txt1").setTextKey(Name("who." + page.line.speaker.text()));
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
