#include "engine/display.h"

#include <algorithm>

#include "engine/play.h"

Clip& Display::hud() const { return play_.scene()["gamebtn.MfGamePlayUI"]; }
Clip& Display::toolbar() const { return play_.scene()["puzzlebtn.puzzle_design"]; }

void Display::build() {
    const std::pair<const char*, const char*> elements[] = {
        {"gamebtn", "MfGamePlayUI"}, {"puzzlebtn", "puzzle_design"}};
    for (const auto& [holder, element] : elements) {
        play_.scene()[holder].clear();
        play_.scene()[holder].add(play_.host().getClass(element));
    }
    play_.scene()["S_mc"].hide();
    hud()["txtobject_mc"].hide();
    hud()["hint_btn"]["txt"].hide();
    hud()["Menu"].on(Touch::press, "settings", [this] { openSettings(true); });
    toolbar()["Menu"].on(Touch::press, "settings", [this] { openSettings(false); });
    hud()["hint_btn"].on(Touch::press, "hint", [this] { play_.hinter.ask(); });
    toolbar()["hint_btn"].on(Touch::press, "hint", [this] { play_.hinter.ask(); });
    hud()["s_hint"].on(Touch::press, "hint", [this] { play_.hinter.askForAll(); });
    hud()["taskl"].on(Touch::press, "tasks", [this] { play_.objectives.openList(); });
    toolbar()["Earn_btn"].on(Touch::press, "earn", [this] { play_.hinter.clear(); });
    updateCoins();
    showTime();
    showProgress();
}

void Display::showRoom() {
    play_.scene()["gamebtn"].show();
    play_.scene()["puzzlebtn"].hide();
    play_.scene()["mcContent"].show();
    play_.scene()["_mcScrollbar"].show();
}

void Display::showScene(const Scene& scene) {
    if (scene.hands) return showRoom();
    for (const char* element : {"gamebtn", "mcContent", "_mcScrollbar"}) play_.scene()[element].hide();
    play_.scene()["puzzlebtn"].show(!scene.back.isEmpty());
    updateCoins();
}

void Display::showSearch() {
    const bool answers = play_.inOpenRoom() && !play_.guide.guiding();
    hud()["s_hint"].set({.alpha = answers ? 1 : 0.5});
}

void Display::showTime() {
    if (!play_.state().begun()) return hud()["timeText"].setText("0:0");
    const int seconds = play_.state()[timeCount];
    const auto two = [](int number) { return QString::number(number).rightJustified(2, '0'); };
    hud()["timeText"].setText(two(seconds / 3600) + ':' + two(seconds / 60 % 60) + ':' + two(seconds % 60));
}

int Display::progress() const {
    const auto& full = play_.table().meter.full;
    const bool isFull = full ? full->isTrue(play_.state()) : play_.rules().allTicked();
    if (isFull) return solvedPoints;  // even if skipped puzzles earned no points
    return std::clamp(play_.state()[procount], 0, solvedPoints - 1);  // a damaged file may hold any number
}

void Display::showProgress() {
    Clip& meter = hud()["progressbar"];
    meter.goTo(std::max(1, progress() * meter.frames() / solvedPoints));
    meter["Txt"].setText(QString::number(progress()));
}

void Display::updateCoins() {
    const QString coins = QString::number(std::max(0, play_.host().totalHintCount()));
    hud()["tCoin_txt"].setText(coins);
    toolbar()["tCoin_txt"].setText(coins);
    showPrices();
}

int Display::videoID1() const {
    const Scene* scene = play_.rules().scene(play_.scene().label());
    if (!scene) return 0;
    for (const Step& step : scene->picture.steps)
        if (const auto* solve = std::get_if<Solve>(&step.deed); solve && solve->bar) return solve->bar->skip;
    return 0;
}

void Display::showPrices() {
    const Scene* scene = play_.rules().scene(play_.scene().label());
    if (!scene) return;
    int hint = 0;
    for (const Step& step : scene->picture.steps)
        if (step.help) hint = step.help->paidId;
    play_.host().showPrices(toolbar(), hint);
}

/// Milliseconds to read a text slowly. A Chinese, Japanese or Korean character says as much as two letters.
static int readingTime(const QString& text) {
    constexpr int perLetter = 60;
    constexpr char16_t firstWide = 0x2e80;  // these characters come after all alphabets in Unicode
    const auto wide = std::ranges::count_if(text, [](QChar letter) { return letter >= firstWide; });
    return perLetter * int(text.size() + wide);
}

void Display::say(const Name& message) {
    constexpr int sliding = 500, shortest = 4000;  // milliseconds
    constexpr int high = 330, belowHint = 396;
    const Clip& hint = play_.scene()["mcHintContainer"];
    const bool hintAbove = hint.shown() && hint.label() == "room";
    Clip& bar = play_.scene()["Mtxt"];
    bar["txt"].setTextKey(message.in("message."));
    const int staying = std::max(shortest, readingTime(bar["txt"].text()));
    bar.toFront();  // in front of the marks that the search button shows
    bar.show();
    bar.tween({.y = hintAbove ? belowHint : high}, sliding);
    play_.cancel(speech_);
    speech_ = play_.after(staying, [this] {
        play_.scene()["Mtxt"].tween({.y = 0}, sliding);
        speech_ = play_.after(sliding, [this] { hideMessage(); });
    });
    said_ = play_.clock().now();
    play_.scene().on(Touch::press, "read", [this] {
        if (said_ < play_.clock().now()) hideMessage();  // ignores the press that asked for the message
    });
}

bool Display::speaks() const { return play_.scene()["Mtxt"].shown(); }

bool Display::hasSpokenSince(qint64 time) const { return said_ >= time && speaks(); }

void Display::hideMessage() {
    play_.cancel(speech_);
    play_.scene().off(Touch::press, "read");
    play_.scene()["Mtxt"].hide();
    play_.scene()["Mtxt"].set({.y = 0});
}

bool Display::settingsOpen() const {
    const Clip& holder = play_.scene()["S_mc"];
    return holder.shown() && std::any_of(holder.children().begin(), holder.children().end(),
                                 [](const ClipPointer& panel) { return panel->shown(); });
}

void Display::openSettings(bool sliding) {
    play_.hinter.clear();
    play_.sounds.play("Marrowsnd");
    Clip& holder = play_.scene()["S_mc"];
    holder.clear();
    holder.add(play_.host().getClass("setting_mc"));  // created again, so that its switches are up to date
    holder.show();
    if (!sliding) return;
    holder.set({.y = 150});
    holder.tween({.y = 0}, 800, {}, QEasingCurve::OutElastic);
}
