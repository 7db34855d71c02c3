#include "platform/sound.h"

#include <sndfile.h>

#include <QBuffer>
#include <QFile>
#include <algorithm>

static constexpr int decodedAtOnce = 3 * Sound::rate, longest = 3600 * Sound::rate;  // frames

static QBuffer& buffer(void* file) { return *static_cast<QBuffer*>(file); }

static SF_VIRTUAL_IO inMemory{
    .get_filelen = [](void* file) -> sf_count_t { return buffer(file).size(); },
    .seek = [](sf_count_t offset, int from, void* file) -> sf_count_t {
        const qint64 start = from == SEEK_CUR   ? buffer(file).pos()
                             : from == SEEK_END ? buffer(file).size()
                                                : 0;
        return buffer(file).seek(start + offset) ? buffer(file).pos() : -1;
    },
    .read = [](void* data, sf_count_t size, void* file) -> sf_count_t {
        return buffer(file).read(static_cast<char*>(data), size);
    },
    .write = nullptr,
    .tell = [](void* file) -> sf_count_t { return buffer(file).pos(); },
};

/// Keeps the file in memory, because its module may be unloaded while the sound fades out.
struct Sound::Decoder {
    explicit Decoder(const QByteArray& content) {
        file.setData(content);
        file.open(QIODevice::ReadOnly);
        sound = sf_open_virtual(&inMemory, SFM_READ, &info, &file);
    }
    ~Decoder() { sf_close(sound); }
    Decoder(const Decoder&) = delete;
    Decoder& operator=(const Decoder&) = delete;

    QBuffer file;
    SF_INFO info{};
    SNDFILE* sound = nullptr;
};

Sound::Sound(const QByteArray& file) : decoder_(std::make_unique<Decoder>(file)) {
    const SF_INFO& info = decoder_->info;
    const auto length = std::size_t(std::max<sf_count_t>(info.frames, 0));
    if (decoder_->sound && info.samplerate == rate && info.channels == 2 && length <= longest)
        length_ = length;
}

Sound::Sound(std::shared_ptr<const Samples> decoded)
    : decoded_(std::move(decoded)), length_(decoded_->size() / 2) {}

Sound::~Sound() = default;

std::size_t Sound::read(float* frames, std::size_t count) {
    count = std::min(count, length_ - position_);
    if (decoded_)
        std::copy_n(decoded_->data() + position_ * 2, count * 2, frames);
    else
        count =
            std::size_t(std::max<sf_count_t>(sf_readf_float(decoder_->sound, frames, sf_count_t(count)), 0));
    position_ += count;
    return count;
}

std::size_t Sound::readEndlessly(float* frames, std::size_t count) {
    const std::size_t end = length_ - std::min(seam, length_ / 2);
    std::size_t done = 0;
    while (done < count) {
        if (position_ == end) beginAgain();
        float* next = frames + done * 2;
        const std::size_t start = position_ * 2, got = read(next, std::min(count - done, end - position_));
        if (got == 0) break;
        for (std::size_t i = 0; i < got * 2 && start + i < lastEnd_.size(); ++i) {
            const float come = float(start + i) / float(lastEnd_.size());
            next[i] = next[i] * come + lastEnd_[start + i] * (1 - come);
        }
        done += got;
    }
    return done;
}

void Sound::beginAgain() {
    lastEnd_.resize((length_ - position_) * 2);
    lastEnd_.resize(read(lastEnd_.data(), length_ - position_) * 2);
    position_ = 0;
    if (decoder_) sf_seek(decoder_->sound, 0, SEEK_SET);
}

std::unique_ptr<Sound> SoundCache::open(const QString& name) {
    QFile file(name);
    if (name.isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
    const QByteArray content = file.readAll();
    if (const auto* decoded = short_.object(content)) return std::make_unique<Sound>(*decoded);

    auto sound = std::make_unique<Sound>(content);
    if (sound->length() == 0) return {};
    if (sound->length() > std::size_t(decodedAtOnce)) return sound;
    auto samples = std::make_shared<Sound::Samples>(sound->length() * 2);
    samples->resize(sound->read(samples->data(), sound->length()) * 2);
    if (samples->empty()) return {};
    short_.insert(content, new std::shared_ptr<const Sound::Samples>(samples),
        qsizetype(samples->size() * sizeof(float)));
    return std::make_unique<Sound>(samples);
}
