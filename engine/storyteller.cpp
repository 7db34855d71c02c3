#include "engine/storyteller.h"

#include "engine/play.h"

Clip& Storyteller::panel() const { return play_.scene()[open_->panel]; }

const Story* Storyteller::due() const { return play_.rules().story(play_.place()); }

bool Storyteller::begin() {
    if (open_ || waiting_) return true;
    const Story* story = due();
    if (!story) return false;
    waiting_ = play_.after(story->after, [this] {
        waiting_ = 0;
        if (play_.scene().inputLocked())
            begin();  // something still moves: tries again a little later
        else if (const Story* still = due())
            open(*still);
        else
            play_.goOn();
    });
    return true;
}

void Storyteller::open(const Story& story) {
    play_.hinter.clear();
    play_.bag.letGo();
    open_ = &story;
    panel().show();
    for (const char* wayOn : {"talk", "nextbtn", "closetextbtn"})
        panel()[wayOn].on(Touch::press, "story", [this] { isLast() ? close(false) : turn(1); });
    panel()["prevbtn"].on(Touch::press, "story", [this] { turn(-1); });
    panel()["skipbtn"].on(Touch::press, "story", [this] { close(true); });
    turnTo(0);
}

void Storyteller::turn(int by) {
    play_.sounds.play("Marrowsnd");
    turnTo(line_ + by, by > 0);
}

/// The button to continue appears when the line has been spoken. Going back doesn't repeat a line's voice.
void Storyteller::turnTo(int number, bool speaking) {
    line_ = number;
    const Line& line = open_->lines[size_t(number)];
    panel()["prevbtn"].show(number > 0);
    showWayOn(!speaking);
    if (speaking) return play_.speech.say(panel(), line, [this] { showWayOn(true); });
    play_.sounds.stopLine();
    play_.speech.show(panel(), line);
}

void Storyteller::showWayOn(bool shown) {
    if (!open_) return;  // skipped while the line was still being spoken
    panel()["nextbtn"].show(shown && !isLast());
    panel()["closetextbtn"].show(shown && isLast());
}

bool Storyteller::isLast() const { return line_ + 1 == int(open_->lines.size()); }

void Storyteller::close(bool skipped) {
    play_.sounds.play("Mclosebtn");
    if (!skipped || open_->skipSilences) play_.sounds.stopLine();
    play_.state().set(open_->read, 1);
    hide();
    play_.goOn();
}

void Storyteller::shut() {
    play_.cancel(std::exchange(waiting_, 0));
    if (!open_) return;
    play_.sounds.stopLine();
    hide();
}

void Storyteller::hide() {
    play_.speech.rest(panel());
    panel().hide();
    open_ = nullptr;
}
