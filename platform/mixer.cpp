#include "platform/mixer.h"

#include "platform/speaker.h"

Mixer::Mixer(Clock& clock, Output output) : scope_(clock) {
    if (output == Output::device) speaker_ = std::make_unique<Speaker>();
}

Mixer::~Mixer() = default;

Mixer::Started Mixer::start(const QString& file, Repeat repeat) {
    std::unique_ptr<Sound> sound = sounds_.open(file);
    if (!sound) return {{}, 0};

    const int id = ++lastId_;
    const auto milliseconds = int(sound->length() * 1000 / Sound::rate);
    if (speaker_) speaker_->add(id, std::move(sound), {.endless = repeat == Repeat::endless});
    // A repeating timer, although it runs only once: Clock::awaited() counts one-shot timers, but no player
    // waits for the end of a mere sound.
    playing_[id] = repeat == Repeat::endless ? 0 : scope_.every(milliseconds + 1, [this, id] { forget(id); });
    return {{this, id}, milliseconds};
}

Channel Mixer::play(const QString& file, Repeat repeat) { return start(file, repeat).channel; }

Channel Mixer::play(const QString& file, Scope& listener, Action ended) {
    const auto [channel, milliseconds] = start(file, Repeat::once);
    const bool missing = !channel.playing();
    listener.after(milliseconds, [this, id = channel.id_, missing, ended = std::move(ended)] {
        if (!missing && !playing_.contains(id)) return;  // stopped before its end
        forget(id);
        ended();
    });
    return channel;
}

void Mixer::click(const QString& file) {
    if (!speaker_) return;
    if (std::unique_ptr<Sound> sound = sounds_.open(file))
        speaker_->add(++lastId_, std::move(sound), {.neverHeld = true});
}

void Mixer::stopAll() {
    while (!playing_.empty()) Channel(this, playing_.begin()->first).stop();
}

Hold Mixer::hold() {
    if (const Hold shared = hold_.lock()) return shared;
    if (speaker_) speaker_->hold(true);
    const Hold hold(this, [this](const void*) {
        if (speaker_) speaker_->hold(false);
    });
    hold_ = hold;
    return hold;
}

void Mixer::forget(int id) {
    const auto found = playing_.find(id);
    if (found == playing_.end()) return;
    scope_.cancel(found->second);
    playing_.erase(found);
    if (playing_.empty() && speaker_) speaker_->restSoon();
}

bool Channel::playing() const { return mixer_ && mixer_->playing_.contains(id_); }

void Channel::setVolume(double volume) {
    if (playing() && mixer_->speaker_) mixer_->speaker_->setVolume(id_, volume);
}

void Channel::stop() {
    if (!playing()) return;
    if (mixer_->speaker_) mixer_->speaker_->stop(id_);
    mixer_->forget(id_);
}
