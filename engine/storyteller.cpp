#include "engine/storyteller.h"

#include "engine/play.h"

Clip& Storyteller::panel() const { return play_.scene()[open_->panel]; }

const Story* Storyteller::due() const {
    for (const Story& story : play_.table().stories) {
        const bool here = std::any_of(story.places.begin(), story.places.end(), [this](const Name& place) {
            return place.text() == play_.scene().label() || place.text() == play_.overlay.label();
        });
        if (here && play_.state()[story.read] < 1 && story.when.isTrue(play_.state())) return &story;
    }
    return nullptr;
}

bool Storyteller::begin() {
    if (open_ || waiting_) return true;
    const Story* story = due();
    if (!story) return false;
    waiting_ = play_.after(story->after, [this] {
        waiting_ = 0;
        if (play_.scene().inputLocked()) begin();   // something still moves: a little later
        else if (const Story* still = due()) open(*still);
        else play_.goOn();
    });
    return true;
}

void Storyteller::open(const Story& story) {
    play_.hinter.clear();
    play_.bag.letGo();
    open_ = &story;
    panel().show();
    arm();
    turnTo(0);
}

void Storyteller::arm() {
    const auto on = [this](const Name& button, Action action) { panel()[button].on(Touch::press, "story", std::move(action)); };
    on("nextbtn", [this] {
        play_.sounds.play("Marrowsnd");
        turnTo(page_ + 1);
    });
    on("prevbtn", [this] {
        play_.sounds.play("Marrowsnd");
        turnTo(page_ - 1, false);
    });
    on("skipbtn", [this] { close(true); });
    on("closetextbtn", [this] { close(false); });
}

/// The way on appears when the line has been spoken; going back repeats nothing.
void Storyteller::turnTo(size_t page, bool speaking) {
    page_ = page;
    const Story::Line& line = open_->lines[page];
    const bool last = page + 1 == open_->lines.size();
    Clip& panel = this->panel();
    if (panel.hasLabel(line.speaker)) panel.goTo(line.speaker);
    panel["txt"].setTextKey(line.text);
    panel["txt1"].setTextKey(Name("who." + line.speaker.text()));
    panel["prevbtn"].show(page > 0);
    const auto showWayOn = [this, last](bool shown) {
        if (!open_) return;
        this->panel()["nextbtn"].show(shown && !last);
        this->panel()["closetextbtn"].show(shown && last);
        this->panel()["panel23"].show(shown);
        this->panel()["txt2"].show(shown);
    };
    showWayOn(!speaking);
    if (speaking) play_.sounds.speak(line.voice, [showWayOn] { showWayOn(true); });
    else play_.sounds.stopLine();
}

void Storyteller::close(bool skipped) {
    play_.sounds.play("Mclosebtn");
    if (!skipped || open_->skipSilences) play_.sounds.stopLine();
    play_.state().set(open_->read, 1);
    panel().hide();
    open_ = nullptr;
    play_.goOn();
}

void Storyteller::shut() {
    play_.cancel(std::exchange(waiting_, 0));
    if (!open_) return;
    play_.sounds.stopLine();
    panel().hide();
    open_ = nullptr;
}
