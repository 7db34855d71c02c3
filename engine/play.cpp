#include "engine/play.h"

template <class Places>
static auto placeNamed(const Places& places, const QString& scene) {
    const auto found = std::find_if(places.begin(), places.end(),
                                    [&](const auto& place) { return place.scene.text() == scene; });
    return found == places.end() ? nullptr : &*found;
}

Play::Play(LevelHost& host, const Case& table, State& state, Clip& scene)
    : Scope(scene.clock()), host_(host), table_(table), state_(state), scene_(scene) {}

void Play::start() {
    hideAtFirst();
    display.build();
    bag.build();
    resume();
    for (const Room& room : table_.rooms) scene_.onFrame(room.scene, [this, &room] { enterRoom(room); });
    for (const CutScene& film : table_.cutScenes)
        scene_.onFrame(film.scene, [this, &film] { enterFilm(film); });
    for (const PuzzleScreen& screen : table_.puzzleScreens)
        scene_.onFrame(screen.scene, [this, &screen] { enterPuzzle(screen); });
    for (const auto& [when, where] : table_.start)
        if (when.isTrue(state_)) return goTo(where);
    const QString left = state_.place();
    const bool known = placeNamed(table_.rooms, left) || placeNamed(table_.cutScenes, left);
    goTo(known ? Name(left) : table_.rooms.front().scene);
}

void Play::hideAtFirst() {
    QStringList away{"panell", "taskcompl", "taskcompl12", "Mtxt", "mcHintContainer", "_tween12", "tp"};
    for (const Story& story : table_.stories) away << story.panel;
    if (table_.tutorial)
        away << "tutorial"
             << "FinalTut";
    for (const QString& clip : away) scene_[clip].hide();
}

void Play::pause() {
    sounds.stopAll();
    bag.letGo();
    cancel(std::exchange(clock_, 0));
}

void Play::resume() {
    cancel(clock_);
    clock_ = every(1000, [this] { tick(); });
    sounds.playMusic();
    sounds.endLine();  // it was cut off: what waited for it may come
}

void Play::tick() {
    if (display.settingsOpen()) return;
    state_.add(timeCount);
    display.showTime();
    guide.tick();
}

// ---------------------------------------------------------------- places

void Play::goTo(const Name& scene) {
    if (scene_.label() == scene.text()) return;
    hinter.clear();
    stories.shut();
    overlay.shut();
    guide.shut();
    roomPicture.leave();
    film_.reset();
    solver_.reset();
    scene_.goTo(scene);
}

const Room* Play::room() const { return placeNamed(table_.rooms, scene_.label()); }

const PuzzleScreen* Play::puzzleScreen() const { return placeNamed(table_.puzzleScreens, scene_.label()); }

void Play::enterRoom(const Room& room) {
    state_.setPlace(room.scene);
    display.showRoom();
    sounds.enter(room.music, room.ambience, room.speech);
    tidy();
    roomPicture.enter();
    goOn();
}

void Play::enterFilm(const CutScene& film) {
    state_.setPlace(film.scene);
    display.showFilm();
    sounds.enter(film.music, film.ambience, film.speech);
    film_ = std::make_shared<StepPlayer>(*this, film.film);
    film_->whenFinished([this, next = film.next] { after(1, [this, next] { goTo(next); }); });
    scene_[film.film.clip]["skipbtn"].on(Touch::press, "skip", [this] {
        sounds.play("Marrowsnd");
        sounds.stopLine();
        film_->skip();
    });
    film_->settle();
}

void Play::enterPuzzle(const PuzzleScreen& screen) {
    display.showPuzzle();
    const auto leave = [this, &screen] {
        goTo(screen.back);
        if (state_[screen.solved] && !screen.opens.isEmpty()) overlay.open(screen.opens);
    };
    if (state_[screen.solved]) {
        after(150, [leave, lock = lockInput()] { leave(); });
        return;
    }
    solver_ = std::make_shared<Solver>(*this, screen.puzzle, screen.puzzle.board,
                                       [this, &screen, leave](Solver::By) {
                                           sounds.playLevel(screen.puzzle.sound);
                                           state_.set(screen.solved, 1);
                                           leave();
                                       });
    solver_->deal();
    const auto on = [this](Clip& button, const Action& action, const Name& sound = "Marrowsnd") {
        button.on(Touch::press, "puzzle", [this, action, sound] {
            sounds.play(sound);
            hinter.clear();
            action();
        });
    };
    Clip& tools = display.toolbar();
    on(tools["resetbtn"], [this] { solver_->deal(); });
    on(tools["skipbtn"], [this, &screen] { solver_->askForSkip(screen.skip); });
    on(tools["identy"], [this, &screen] { hinter.showText(screen.instructions); });
    on(scene_["butt"], leave, "Mclosebtn");
}

// ---------------------------------------------------------------- what follows

void Play::tidy() {
    for (const Spent& spent : table_.spent)
        if (spent.when.isTrue(state_)) state_.drop(spent.item);
    for (const Follows& follows : table_.follows)
        if (follows.when.isTrue(state_) && state_[follows.variable] < follows.value)
            state_.set(follows.variable, follows.value);
    if (table_.achievement.isTrue(state_)) host_.achievementrewards1();
}

bool Play::goOnwards() {
    for (const auto& [when, scene] : table_.onwards)
        if (when.isTrue(state_)) return goTo(scene), true;
    return false;
}

void Play::goOn() {
    if (!room()) return;
    tidy();
    roomPicture.refresh();
    bag.takeBack();
    bag.show();
    display.showProgress();
    display.showSearch();
    const bool opening = overlay.isOpen() && !overlay.isFullyOpen();
    if (!opening && pictures().wake()) return;
    if (stories.begin() || goOnwards() || objectives.proceed()) return;
    guide.proceed();
}

void Play::score() {
    state_.set(procount, std::min(solvedPoints, state_[procount] + table_.progressStep(state_[procount])));
    display.showProgress();
}
