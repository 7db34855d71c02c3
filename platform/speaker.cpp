#include "platform/speaker.h"

#include <QAudioDevice>
#include <QMediaDevices>
#include <algorithm>
#include <cmath>
#include <cstring>

static constexpr int bufferMilliseconds = 80, silenceBeforeRest = 1000, lookAgain = 4000;
static constexpr float glide = 0.002f;  // share of the remaining change per frame: silent after about 70 ms
static constexpr float inaudible = 0.001f;

static QAudioFormat format() {
    QAudioFormat format;
    format.setSampleRate(Sound::rate);
    format.setChannelCount(2);
    format.setSampleFormat(QAudioFormat::Int16);
    return format;
}

Speaker::Speaker() {
    open(QIODevice::ReadOnly | QIODevice::Unbuffered);
    rest_.setSingleShot(true);
    rest_.setInterval(silenceBeforeRest);
    connect(&rest_, &QTimer::timeout, this, &Speaker::rest);
    moveToThread(&thread_);
    thread_.start(QThread::TimeCriticalPriority);
}

Speaker::~Speaker() {
    const auto end = [this, main = QThread::currentThread()] {
        if (sink_) sink_->disconnect(this);
        sink_.reset();
        rest_.stop();
        moveToThread(main);
    };
    QMetaObject::invokeMethod(this, end, Qt::BlockingQueuedConnection);
    thread_.quit();
    thread_.wait();
}

void Speaker::add(int id, std::unique_ptr<Sound> sound, Kind kind) {
    {
        const QMutexLocker lock(&mutex_);
        tracks_.push_back({.id = id, .sound = std::move(sound), .kind = kind});
        if (held_ && !kind.neverHeld) tracks_.back().volume = 0;
        mayRest_ = false;
    }
    QMetaObject::invokeMethod(this, &Speaker::wake);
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
        if (heard) mayRest_ = false;
    }
    if (heard)
        QMetaObject::invokeMethod(this, &Speaker::wake);
    else
        restSoon();
}

void Speaker::restSoon() {
    const QMutexLocker lock(&mutex_);
    mayRest_ = true;
    QMetaObject::invokeMethod(this, [this] { rest_.start(); });
}

void Speaker::rest() {
    {
        const QMutexLocker lock(&mutex_);
        if (!mayRest_) return;  // a sound was added in the meantime
        std::erase_if(tracks_, [this](const Track& track) { return !held_ || track.stopping; });
    }
    if (sink_) sink_->suspend();
}

/// Resumes the device. If there is none, looks for one, because a device may come and go.
void Speaker::wake() {
    rest_.stop();
    if (sink_ && sink_->state() == QAudio::SuspendedState) return sink_->resume();
    if (sink_ && sink_->state() != QAudio::StoppedState) return;

    forgetUnheard();
    const QAudioDevice device = QMediaDevices::defaultAudioOutput();
    sink_.reset();
    if (device.isNull() || !device.isFormatSupported(format())) return;
    sink_ = std::make_unique<QAudioSink>(device, format());
    sink_->setBufferSize(format().bytesForDuration(bufferMilliseconds * 1000));
    connect(sink_.get(), &QAudioSink::stateChanged, this, [this](QAudio::State state) {
        if (state == QAudio::StoppedState) QTimer::singleShot(lookAgain, this, &Speaker::lookAgainForADevice);
    });
    sink_->start(this);
}

/// Deletes sounds that would be over by now. Without a device nothing pulls them, and they must not start
/// late when one appears.
void Speaker::forgetUnheard() {
    const QMutexLocker lock(&mutex_);
    std::erase_if(tracks_,
        [](const Track& track) { return track.stopping || (!track.kind.endless && track.end.hasExpired()); });
}

/// Called a few seconds after the device has stopped: the sound server has ended, or is starting again.
void Speaker::lookAgainForADevice() {
    wake();
    const QMutexLocker lock(&mutex_);
    if (mayRest_) rest_.start();
}

qint64 Speaker::readData(char* data, qint64 size) {
    const QMutexLocker lock(&mutex_);
    sum_.assign(std::size_t(size) / (2 * sizeof(qint16)) * 2, 0.0f);
    std::erase_if(tracks_, [this](Track& track) { return !mix(track); });
    for (std::size_t i = 0; i < sum_.size(); ++i) {
        const auto sample = qint16(std::clamp(sum_[i], -1.0f, 1.0f) * 32767);
        std::memcpy(data + i * sizeof sample, &sample, sizeof sample);
    }
    return qint64(sum_.size() * sizeof(qint16));
}

/// False if the track is over.
bool Speaker::mix(Track& track) {
    const bool held = held_ && !track.kind.neverHeld;
    if (held && track.volume <= inaudible) return !track.stopping;
    frames_.resize(sum_.size());
    const std::size_t wanted = sum_.size() / 2;
    const std::size_t count = track.kind.endless ? track.sound->readEndlessly(frames_.data(), wanted)
                                                 : track.sound->read(frames_.data(), wanted);
    for (std::size_t i = 0; i < count * 2; i += 2) {
        track.volume += ((held ? 0 : track.goal) - track.volume) * glide;
        sum_[i] += frames_[i] * track.volume;
        sum_[i + 1] += frames_[i + 1] * track.volume;
    }
    return count == wanted && (!track.stopping || track.volume > inaudible);
}
