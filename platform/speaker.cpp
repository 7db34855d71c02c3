#include "platform/speaker.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <algorithm>
#include <cmath>
#include <cstring>

static constexpr int bufferMilliseconds = 80, silenceBeforeRest = 1000;
static constexpr float glide = 0.004f;  // a sample's part of the way: some 10 ms in all
static constexpr float inaudible = 0.001f;

QAudioFormat Speaker::format() {
    QAudioFormat format;
    format.setSampleRate(22050);
    format.setChannelCount(1);
    format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

Speaker::Speaker() {
    open(QIODevice::ReadOnly | QIODevice::Unbuffered);
    rest_.setSingleShot(true);
    rest_.setInterval(silenceBeforeRest);
    connect(&rest_, &QTimer::timeout, this, &Speaker::rest);
}

Speaker::~Speaker() {
    if (sink_) sink_->stop();
}

void Speaker::add(int id, const QByteArray& samples, Kind kind) {
    {
        const QMutexLocker lock(&mutex_);
        tracks_.push_back({.id = id, .samples = samples, .kind = kind});
        if (held_ && !kind.neverHeld) tracks_.back().volume = 0;
    }
    wake();
    if (held_) restSoon();
}

void Speaker::setVolume(int id, double volume) {
    const QMutexLocker lock(&mutex_);
    for (Track& track : tracks_)
        if (track.id == id && !track.stopping) track.goal = float(volume);
}

void Speaker::stop(int id) {
    const QMutexLocker lock(&mutex_);
    for (Track& track : tracks_)
        if (track.id == id) track.stopping = true, track.goal = 0;
}

void Speaker::hold(bool held) {
    bool heard = false;
    {
        const QMutexLocker lock(&mutex_);
        held_ = held;
        heard = !held && !tracks_.empty();
    }
    if (heard)
        wake();
    else
        restSoon();
}

void Speaker::restSoon() { rest_.start(); }

void Speaker::rest() {
    if (sink_) sink_->suspend();
    const QMutexLocker lock(&mutex_);
    std::erase_if(tracks_, [this](const Track& track) { return !held_ || track.stopping; });
}

/// Tried for each sound that breaks a silence, and only then: a device may come and go.
void Speaker::wake() {
    rest_.stop();
    if (sink_ && sink_->state() == QAudio::SuspendedState) return sink_->resume();
    if (sink_ && sink_->state() != QAudio::StoppedState) return;

    const QAudioDevice device = QMediaDevices::defaultAudioOutput();
    sink_.reset();
    if (device.isNull() || !device.isFormatSupported(format())) return;
    sink_ = std::make_unique<QAudioSink>(device, format());
    sink_->setBufferSize(format().bytesForDuration(bufferMilliseconds * 1000));
    sink_->start(this);
}

qint64 Speaker::readData(char* data, qint64 size) {
    const QMutexLocker lock(&mutex_);
    sum_.assign(std::size_t(size) / sizeof(qint16), 0.0f);
    std::erase_if(tracks_, [this](Track& track) { return !mix(track, sum_); });
    for (std::size_t i = 0; i < sum_.size(); ++i) {
        const auto sample = qint16(std::clamp(sum_[i], -32767.0f, 32767.0f));
        std::memcpy(data + i * sizeof sample, &sample, sizeof sample);
    }
    return qint64(sum_.size() * sizeof(qint16));
}

/// False when nothing more comes from it.
bool Speaker::mix(Track& track, std::vector<float>& sum) const {
    const auto* samples = reinterpret_cast<const qint16*>(track.samples.constData());
    const qsizetype length = track.samples.size() / qsizetype(sizeof(qint16));
    const bool held = held_ && !track.kind.neverHeld;
    for (float& total : sum) {
        if (held && track.volume <= inaudible) break;
        if (track.position == length) {
            if (!track.kind.endless) return false;
            track.position = 0;
        }
        track.volume += ((held ? 0 : track.goal) - track.volume) * glide;
        total += float(samples[track.position++]) * track.volume;
    }
    return !track.stopping || track.volume > inaudible;
}
