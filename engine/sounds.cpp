#include "engine/sounds.h"

#include "engine/play.h"

QString Sounds::file(const Name& name, const QString& ending = {}) const {
    if (name.isEmpty()) return {};
    const QString file = play_.host().library().soundFile(name.text() + ending);
    if (file.isEmpty()) MissingNames::report(name, "sound \"" + name.text() + ending + '"');
    return file;
}

void Sounds::play(const Name& name) {
    if (play_.host().effctsound()) play_.host().mixer().play(file(name));
}

void Sounds::playLevel(const Name& key) {
    if (key.isEmpty() || !play_.host().effctsound()) return;
    stopLevel();
    level_ = play_.host().mixer().play(file(key, '_' + QString::number(play_.table().number)));
    balance();
}

void Sounds::stopLevel() { level_.stop(); }

void Sounds::speak(const Name& key, Action ended) {
    stopLine();
    if (key.isEmpty() || !play_.host().voicesound()) return ended();
    afterLine_ = std::move(ended);
    line_ = play_.host().mixer().play(file(key, '_' + QString::number(play_.table().number)), play_,
                                      [this] { endLine(); });
    balance();
}

void Sounds::stopLine() {
    line_.stop();
    afterLine_ = {};
    balance();
}

void Sounds::endLine() {
    balance();
    if (const Action ended = std::exchange(afterLine_, {})) ended();
}

void Sounds::playMusic(const Name& name) {
    music_.stop();
    musicName_ = name;
    if (name.isEmpty() || !play_.host().bgsoundon()) return;
    music_ = play_.host().mixer().play(file(name), Repeat::endless);
    balance();
}

void Sounds::balance() {
    const bool speaking = line_.playing();
    music_.setVolume(speaking ? 0.1 : play_.inOpenRoom() ? 1 : 0.5);
    level_.setVolume(speaking && !play_.room() ? 0.3 : 1);
}

void Sounds::stopAll() {
    music_.stop();
    level_.stop();
    line_.stop();
}
