#include "platform/speaker.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <algorithm>
#include <cmath>
#include <cstring>

static constexpr int bufferMilliseconds = 80;
static constexpr float glide = 0.004f;  // a sample's part of the way: some 10 ms in all
static constexpr float inaudible = 0.001f;

QAudioFormat Speaker::format() {
    QAudioFormat format;
    format.setSampleRate(22050);
    format.setChannelCount(1);
    format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

Speaker::Speaker() { open(QIODevice::ReadOnly | QIODevice::Unbuffered); }

Speaker::~Speaker() {
    if (sink_) sink_->stop();
}

void Speaker::add(int id, const QByteArray& samples, bool endless) {
    {
        const QMutexLocker lock(&mutex_);
        tracks_.push_back({.id = id, .samples = samples, .endless = endless});
    }
    wake();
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

void Speaker::rest() {
    if (sink_) sink_->suspend();
    const QMutexLocker lock(&mutex_);
    tracks_.clear();
}

/// Tried for each sound that breaks a silence, and only then: a device may come and go.
void Speaker::wake() {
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
bool Speaker::mix(Track& track, std::vector<float>& sum) {
    const auto* samples = reinterpret_cast<const qint16*>(track.samples.constData());
    const qsizetype length = track.samples.size() / qsizetype(sizeof(qint16));
    for (float& total : sum) {
        if (track.position == length) {
            if (!track.endless) return false;
            track.position = 0;
        }
        track.volume += (track.goal - track.volume) * glide;
        total += float(samples[track.position++]) * track.volume;
    }
    return !track.stopping || track.volume > inaudible;
}
