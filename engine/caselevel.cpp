#include "engine/caselevel.h"

CaseLevel::~CaseLevel() { leaveScene(); }

/// Stops all timers in a clip and its children. A finger on the clip may keep it alive after the play has
/// been deleted, and the timers must not call the play then.
static void quieten(Clip& clip) {
    clip.stop();
    clip.end();
    for (const ClipPointer& child : clip.children()) quieten(*child);
}

void CaseLevel::removel() {
    if (play_) play_->finish();
    if (scene_) quieten(*scene_);
}

void CaseLevel::leaveScene() {
    removel();
    if (scene_) scene_->remove();
    play_.reset();
    scene_.reset();
}

void CaseLevel::getAccess(LevelHost& host, int number) {
    host_ = &host;
    state_.emplace(host.record(number), [this] { host_->recordChanged(); });
    buildScene();
    showTitle();
}

void CaseLevel::buildScene() {
    leaveScene();
    scene_ = host_->library().create("gameMc");
    host_->stage().add(scene_);
    scene_->onFrame("cong", [this] { complete(); });
}

// ---------------------------------------------------------------- before the play

void CaseLevel::on(Clip& button, Action action) {
    button.on(Touch::press, "page", [this, action = std::move(action)] {
        host_->mixer().play(host_->effctsound() ? host_->library().soundFile("Marrowsnd") : QString());
        scene_->after(1, action);
    });
}

void CaseLevel::showTitle() {
    scene_->goTo("start");
    Clip& title = (*scene_)["titilebtn"].add(host_->getClass("MtitileMc"));
    const auto startOver = [this] {
        resets();
        clear();
        begin();
    };
    on(title["btnplay"], [this, startOver] {
        if (!state_->begun()) return startOver();
        host_->askToStartOver((*scene_)["sharebtn"], [this, startOver](bool yes) {
            scene_->after(1, yes ? Action(startOver) : Action([this] { begin(); }));
        });
    });
    if (state_->begun()) {
        for (const char* button : {"btnplay", "btncontinue"}) title[button].goTo("saved");
        on(title["btncontinue"], [this] { begin(); });
    } else {
        title["btncontinue"].set({.alpha = 0.4});
    }
    host_->eneryadded();
}

void CaseLevel::begin() {
    if (play_) buildScene();
    (*scene_)["titilebtn"].clear();
    (*scene_)["sharebtn"].clear();
    state_->begun() ? play() : showInstructions();
}

void CaseLevel::showInstructions() {
    scene_->goTo("inst");
    Clip& page = (*scene_)["imc"].add(host_->getClass("instUI"));
    on(page["nxtbtn"], [this] { play(); });
}

// ---------------------------------------------------------------- the play, and its end

void CaseLevel::play() {
    (*scene_)["imc"].clear();
    scene_->goTo("game");
    play_ = std::make_unique<Play>(*host_, table_, *state_, *scene_);
    play_->start();
}

/// The application reads the time played and fills the panel before the record is emptied.
void CaseLevel::complete() {
    if (play_) play_->finish();
    Clip& holder = (*scene_)["congUI"];
    holder.clear();
    host_->shared_object(table_.number, holder.add(host_->getClass("MfgameCong")));
    resets();
    clear();
}

void CaseLevel::resets() { state_->restart(Object()); }

void CaseLevel::clear() {
    host_->storeData1(Object());
    state_->restart(host_->record(table_.number));
}

std::optional<QPointF> CaseLevel::nextPress() const {
    const auto step = play_ ? play_->pictures().withHelp() : nullptr;
    return step ? std::optional(step->spot()) : std::nullopt;
}

// ---------------------------------------------------------------- the application's requests

void CaseLevel::gamesound() {
    if (play_) play_->sounds.playMusic();
}

void CaseLevel::updateCoins() {
    if (play_) play_->display.updateCoins();
}
