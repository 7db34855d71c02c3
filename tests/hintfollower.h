#pragma once
#include "tests/testhost.h"

/// A player who does only what the screen tells: presses the buttons of whoever speaks, asks for hints, and taps or
/// drags where they glow.
class HintFollower {
public:
    HintFollower(TestHost& host, Level& level) : host_(host), level_(level) {}
    virtual ~HintFollower() = default;

    bool learns = false;   ///< accepts the guide's offer

    /// Until the case is solved. False when the hints lead nowhere.
    bool follow(int deeds = 300) {
        while (!host_.completed && deeds-- > 0) {
            settle();
            if (!step()) return false;
        }
        return host_.completed;
    }

    bool step() { return host_.completed || answer() || obeyHint(); }

    void settle() {
        for (int i = 0; i < 200 && (i < 3 || level_.gameMc().inputLocked() || host_.clock.awaited()); ++i)
            host_.clock.advance(50);
    }

    const QStringList& deeds() const { return deeds_; }   ///< for the message when something went wrong

    void tap(QPointF at) {
        note("tap", at);
        host_.canvas().press(at);
        host_.clock.advance(20);
        host_.canvas().release(at);
    }
    void drag(QPointF from, QPointF to) {
        note("drag to", to);
        host_.canvas().press(from);
        host_.canvas().moveTo((from + to) / 2);
        host_.clock.advance(20);
        host_.canvas().moveTo(to);
        host_.canvas().release(to);
    }

    /// Presses what somebody who speaks waits for.
    bool answer() {
        for (const char* name : {learns ? "yesbtn" : "nobtn", "nxtbtn", "closetextbtn", "nextbtn", "btnclose", "btclose", "taskclosebtn", "cbtn"})
            if (const Clip* button = reachable(level_.gameMc(), name)) return tap(button->boxOnCanvas().center()), true;
        Clip* film = level_.gameMc().find("zm1");
        for (const char* name : {"t1", "t2", "t3"})
            if (const Clip* button = film ? reachable(*film, name) : nullptr) return tap(button->boxOnCanvas().center()), true;
        return false;
    }

    /// A clip of that name that is on the screen and takes the finger.
    Clip* reachable(Clip& in, const QString& name) {
        if (!in.shown()) return nullptr;
        if (in.name() == name && in.onScreen()) {
            const Clip* under = host_.canvas().under(in.boxOnCanvas().center());
            if (under && under->isInside(in)) return &in;
        }
        for (const ClipPointer& child : in.children())
            if (Clip* found = reachable(*child, name)) return found;
        return nullptr;
    }

    void tapAll(const QStringList& clips) {
        for (const QString& name : clips) {
            if (const Clip* clip = reachable(level_.gameMc()["panell"], name)) tap(clip->boxOnCanvas().center());
            settle();
        }
    }

protected:
    /// A text has told the answer. Somebody in a hurry pays for it.
    virtual bool solvePuzzle() {
        for (const char* name : {"skipbutton", "skipbtn", "g1", "g2", "g3", "g4", "g5"})
            if (Clip* skip = reachable(level_.gameMc(), name)) return tap(skip->boxOnCanvas().center()), true;
        return false;
    }

private:
    bool obeyHint() {
        Clip* button = reachable(level_.gameMc(), "hint_btn");
        if (!button) return host_.clock.advance(500), true;   // a film
        tap(button->boxOnCanvas().center());
        Clip& scene = level_.gameMc();
        if (Clip* box = reachable(scene["mcHintContainer"], "but")) return tap(box->boxOnCanvas().center()), settle(), solvePuzzle();
        if (scene["InvenHintpath_mc"].children().size() == 2) {
            const QPointF to = place(*scene["InvenHintpath_mc"].children()[0]);
            const QPointF from = place(*scene["InvenHintpath_mc"].children()[1]);
            settle();
            return drag(from, to), true;
        }
        for (const char* pointer : {"BGHintpath_mc", "FreeZoomHintpath_mc", "DownHintpath_mc", "InvenHintpath_mc"})
            if (!scene[pointer].children().empty()) return tap(place(*scene[pointer].children()[0])), true;
        return false;
    }

    void note(const QString& deed, QPointF at) {
        const Clip* under = host_.canvas().under(at);
        deeds_ << level_.gameMc().label() + ' ' + deed + ' ' + (under ? under->path() : "nothing");
    }

    static QPointF place(const Clip& glow) { return glow.placeOnCanvas().map(QPointF()); }

    TestHost& host_;
    Level& level_;
    QStringList deeds_;
};
