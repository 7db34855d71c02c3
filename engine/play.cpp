#include "engine/play.h"

#include "platform/stage.h"

Play::Play(LevelHost& host, const Case& table, State& state, Clip& scene)
    : Scope(scene.clock()), host_(host), rules_(table, state), scene_(scene) {}

void Play::start() {
    rules_.bringBack();
    scene_.setSecret(true);  // no hand pointer: a press just anywhere only closes a message
    hideAtFirst();
    display.build();
    bag.build();
    inputQueue.listen(scene_, [this](const Finger& finger) { return pressedEarly(finger); });
    every(1000, [this] { tick(); });
    for (const Room& room : table().rooms) scene_.onFrame(room.scene, [this, &room] { enterRoom(room); });
    for (const Scene& scene : table().scenes)
        scene_.onFrame(scene.scene, [this, &scene] { enterScene(scene); });
    goTo(rules_.beginning());
}

void Play::hideAtFirst() {
    QStringList away{"panell", "taskcompl", "taskcompl12", "Mtxt", "mcHintContainer", "_tween12", "tp"};
    for (const Story& story : table().stories) away << story.panel;
    if (table().tutorial)
        away << "tutorial"
             << "FinalTut";
    for (const QString& clip : away) scene_[clip].hide();
}

void Play::finish() {
    sounds.stopAll();
    inputQueue.forget();
    bag.letGo();
    scene_.off(Touch::release, "bag");  // the last page has no bag
    end();
}

void Play::tick() {
    if (display.settingsOpen()) return;
    if (!objectives.allReached()) state().countSecond();  // the end of the case isn't timed
    display.showTime();
    if (!stories.isOpen()) pictures().tick();
    guide.tick();
}

/// A press while input is locked is replayed when the lock ends. It is dropped if that takes too long, or if
/// something to read or another view has opened by then. Puzzles remember early presses on their boards
/// themselves.
std::optional<InputQueue::Stroke> Play::pressedEarly(const Finger& finger) {
    constexpr int millisecondsUntilDropped = 2000;
    if (finger.again) return {};
    bag.seen();
    const auto stillValid = [this, view = overlay.label(), at = finger.from, since = clock().now()] {
        const bool isRead = inFilm() || stories.isOpen() || objectives.cardIsOut() || objectives.listOpen() ||
                            display.hasSpokenSince(since);
        const bool isElsewhere = overlay.isOpen() && overlay.label() != view;
        if (isRead || isElsewhere || clock().now() - since >= millisecondsUntilDropped) return false;
        const Clip* under = scene_.inputLocked() ? &scene_ : Stage(scene_).under(at);
        while (under && under != &scene_ && !under->hasListener(Touch::early)) under = under->parent();
        return under == &scene_;
    };
    return InputQueue::Stroke{finger.from, finger.from, stillValid};
}

// ---------------------------------------------------------------- places

void Play::goTo(const Name& place) {
    if (rules_.view(place)) {
        const Room* room = rules_.roomOf(place);
        if (room) goTo(room->scene);
        if (overlay.label() != place.text()) overlay.open(place);
        return;
    }
    if (scene_.label() == place.text()) return;
    hinter.clear();
    stories.shut();
    overlay.closeSilently();
    guide.shut();
    roomPicture.leave();
    filling_.close();
    scene_.goTo(place);
}

const Pictures& Play::pictures() const {
    return overlay.isOpen() ? overlay.pictures() : room() ? roomPicture.pictures() : filling_;
}

void Play::enterRoom(const Room& room) {
    state().setSavedScene(room.scene);
    display.showRoom();
    sounds.enter(room.music, room.ambience, room.speech);
    rules_.tidy();
    roomPicture.enter();
    goOn();
}

/// A film is saved as the player's place, so it continues after a restart. A puzzle isn't: after a restart,
/// the player is back in the room.
void Play::enterScene(const Scene& scene) {
    const bool film = scene.back.isEmpty();
    if (film) state().setSavedScene(scene.scene);
    display.showScene(scene);
    sounds.enter(scene.music, scene.ambience, scene.speech);
    if (canSkip())
        scene_[scene.picture.clip]["skipbtn"].on(Touch::press, "skip", [this, &scene] {
            sounds.play("Marrowsnd");
            sounds.stopLine();
            sounds.stopLevel();
            if (StepPlayer* player = filling_.playing(&scene.picture)) player->skip();
        });
    if (!film)
        scene_["butt"].on(Touch::press, "back", [this, &scene] {
            sounds.play("Mclosebtn");
            goTo(scene.back);
        });
    filling_.open(*this, {&scene.picture});
    goOn();
}

bool Play::inFilm() const {
    const Scene* scene = rules_.scene(scene_.label());
    return scene && scene->back.isEmpty();
}

bool Play::canSkip() const {
    return inFilm() && scene_[rules_.scene(scene_.label())->picture.clip].find("skipbtn");
}

void Play::leaveScene(const Scene& scene) {
    const int solvedIsSeen = scene.back.isEmpty() ? 1 : 150;  // milliseconds
    after(solvedIsSeen, [this, &scene, lock = lockInput()] {
        if (scene_.label() != scene.scene.text()) return;
        goTo(scene.next);
        if (!scene.opens.isEmpty() && scene_.label() == scene.next.text()) goTo(scene.opens);
    });
}

// ---------------------------------------------------------------- consequences

void Play::goOn() {
    const Scene* scene = rules_.scene(scene_.label());
    if (!scene && !room()) return;
    rules_.tidy();
    if (table().achievement.isTrue(state())) host_.achievementrewards1();
    if (room()) roomPicture.refresh();
    overlay.refresh();
    bag.takeBack();
    bag.show();
    display.showProgress();
    display.showSearch();
    if (objectives.cardIsOut() || objectives.listOpen()) return;
    const bool opening = overlay.isOpen() && !overlay.isFullyOpen();
    if (!opening && pictures().wake()) return;
    if (stories.isOpen()) return;  // the player is reading
    const Due due = rules_.due(place());
    switch (due.kind) {
        case Due::nothing:
            return guide.proceed();
        case Due::wayOn:
            return leaveScene(*scene);
        case Due::story:
            stories.begin();
            return;
        case Due::onwards:
            return goTo(due.place);
        case Due::tick:
            return objectives.tick(due.objective);
        case Due::objectives:
            return objectives.introduce();
    }
}

/// The frame keeps its handler, which must act only once. Afterwards it holds neither the lock nor `arrived`.
void Play::playLocked(Clip& clip, const Name& from, const Name& to, Action arrived) {
    clip.onFrame(to, [&clip, arrived = std::move(arrived), lock = lockInput()]() mutable {
        if (!std::exchange(lock, {})) return;
        clip.stop();
        std::exchange(arrived, {})();
    });
    clip.playFrom(from);
}

void Play::score(int steps) {
    while (steps-- > 0) state().add(procount, table().meter.points(state()[procount]));
    state().set(procount, std::min(solvedPoints, state()[procount]));
    display.showProgress();
}
