#include "engine/speech.h"

#include "engine/play.h"

// A face is moved by timers of the person's own clip, so they are cancelled with it. Nothing waits for them.

static void watch(Clip& person) {
    constexpr int betweenBlinks = 4100;  // milliseconds
    person.end();
    person.every(betweenBlinks, [&person] {
        person["eyes"].goTo("shut");
        person["eyes"].play(Scope::Ends::neverByItself);  // opens them again
    });
}

/// Fits the picture into its place, without changing its proportions.
static void show(Clip& place, const ClipPointer& picture) {
    constexpr QSizeF room(524, 290);
    const QRectF box = picture->symbol()->viewBox;
    const double scale = std::min(room.width() / box.width(), room.height() / box.height());
    const QPointF corner = -box.center() * scale;
    place.add(picture).set({.x = corner.x(), .y = corner.y(), .scaleX = scale, .scaleY = scale});
}

void Speech::show(Clip& panel, const Line& line) {
    Clip& talk = panel["talk"];
    talk.goTo(line.speaker);
    talk["txt"].setTextKey(line.text);
    talk["txt1"].setTextKey(line.speaker.in("who."));
    talk["evidence"].clear();
    if (!line.evidence.isEmpty()) ::show(talk["evidence"], play_.host().getClass(line.evidence));
    talk["person"].goTo(line.mood);
    watch(talk["person"]);
}

void Speech::say(Clip& panel, const Line& line, Action ended) {
    panel.ignorePressesBriefly();
    show(panel, line);
    play_.sounds.speak(line.voice, std::move(ended));
    if (play_.sounds.speaking()) moveMouth(panel["talk.person"]);
}

void Speech::moveMouth(Clip& person) {
    constexpr int syllable = 120;  // milliseconds
    static constexpr const char* shapes[]{
        "small", "open", "small", "closed", "open", "small", "open", "closed", "small", "closed"};
    person.every(syllable, [this, &person, next = size_t(0)]() mutable {
        if (play_.sounds.speaking()) return person["mouth"].goTo(shapes[next++ % std::size(shapes)]);
        person["mouth"].goTo("closed");
        watch(person);
    });
}

void Speech::rest(Clip& panel) { panel["talk.person"].end(); }
