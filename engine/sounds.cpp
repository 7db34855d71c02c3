#include "engine/sounds.h"

#include "engine/play.h"

QString Sounds::file(const Name& name, const QString& ending = {}) const {
    if (name.isEmpty()) return {};
    const QString file = play_.host().library().soundFile(name.text(), ending);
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
    line_ = play_.host().mixer().play(
        file(key, '_' + QString::number(play_.table().number)), play_, [this] { endLine(); });
    balance();
}

void Sounds::stopLine() {
    line_.stop();
    afterLine_ = {};
    balance();
}

void Sounds::endLine() {
    line_.stop();
    balance();
    if (const Action ended = std::exchange(afterLine_, {})) ended();
}

void Sounds::loop(Channel& channel, const Name& name) {
    channel.stop();
    if (!name.isEmpty() && play_.host().bgsoundon())
        channel = play_.host().mixer().play(file(name), Repeat::endless);
}

void Sounds::enter(const std::optional<Name>& music, const Name& ambience, const Ducking& speech) {
    speech_ = speech;
    const auto change = [this](Channel& channel, Name& playing, const Name& wanted) {
        if (playing.text() != wanted.text()) loop(channel, playing = wanted);
    };
    if (music) {
        change(music_, musicName_, *music);
        change(ambience_, ambienceName_, ambience);
    }
    balance();
}

void Sounds::playMusic() {
    loop(music_, musicName_);
    loop(ambience_, ambienceName_);
    balance();
}

/// In a film the music stays fairly loud: often there is nothing else to hear, and phones are quiet.
double Sounds::musicVolume() const {
    constexpr double inFilm = 0.5, underItsWords = 0.25;
    const double ducking = speaking() ? speech_.music : 1;
    if (play_.inFilm()) return std::min(speaking() ? underItsWords : inFilm, ducking);
    return std::min(play_.inOpenRoom() ? 1 : play_.table().volumes.elsewhere, ducking);
}

void Sounds::balance() {
    const Ducking ducking = speaking() ? speech_ : Ducking{1, 1, 1};
    music_.setVolume(musicVolume());
    ambience_.setVolume(std::min(play_.table().volumes.ambience, ducking.ambience));
    level_.setVolume(ducking.sounds);
}

void Sounds::stopAll() {
    for (Channel* channel : {&music_, &ambience_, &level_, &line_}) channel->stop();
}
