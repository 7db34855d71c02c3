#pragma once
#include <QCache>
#include <memory>
#include <vector>

/// One sound while it plays: 48 kHz, left and right in turn. A damaged one may sound wrong or be over sooner,
/// and does no other harm.
class Sound {
public:
    static constexpr int rate = 48000;
    static constexpr std::size_t seam = rate / 50;  ///< what repeats ends with its first frames again

    using Samples = std::vector<float>;
    explicit Sound(const QByteArray& file);  ///< decoded while it plays
    explicit Sound(std::shared_ptr<const Samples> decoded);
    ~Sound();

    [[nodiscard]] std::size_t length() const { return length_; }  ///< in frames; 0: it can't be played

    /// Gives how many frames came; fewer than asked for, and it's over.
    std::size_t read(float* frames, std::size_t count);
    /// The same without an end. Where the sound begins again, nothing is heard of it.
    std::size_t readEndlessly(float* frames, std::size_t count);

private:
    struct Decoder;

    void beginAgain();

    std::unique_ptr<Decoder> decoder_;
    std::shared_ptr<const Samples> decoded_;
    std::size_t length_ = 0, position_ = 0;
    Samples lastEnd_;  ///< fades out while the beginning fades in
};

/// Opens sounds. Short ones are decoded only once.
class SoundCache {
public:
    [[nodiscard]] std::unique_ptr<Sound> open(const QString& file);  ///< none if it can't be played

private:
    /// By content: a newer module may have another sound under the same name.
    QCache<QByteArray, std::shared_ptr<const Sound::Samples>> short_{16'000'000};
};
