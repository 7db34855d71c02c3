#pragma once
#include <QCache>
#include <memory>
#include <vector>

/// One playing sound: 48 kHz, interleaved stereo. A damaged file may sound wrong or end early, but does no
/// other harm.
class Sound {
public:
    static constexpr int rate = 48000;
    static constexpr std::size_t seam = rate / 50;  ///< a loop's file ends with this many of its first frames

    using Samples = std::vector<float>;
    explicit Sound(const QByteArray& file);  ///< decoded while it plays
    explicit Sound(std::shared_ptr<const Samples> decoded);
    ~Sound();

    [[nodiscard]] std::size_t length() const { return length_; }  ///< in frames; 0 if it can't be played

    /// Returns the number of frames read. If there are fewer than `count`, the sound has ended.
    std::size_t read(float* frames, std::size_t count);
    /// The same for a loop. Its end fades into its beginning, so that nobody hears the seam.
    std::size_t readEndlessly(float* frames, std::size_t count);

private:
    struct Decoder;

    void beginAgain();

    std::unique_ptr<Decoder> decoder_;
    std::shared_ptr<const Samples> decoded_;
    std::size_t length_ = 0, position_ = 0;
    Samples lastEnd_;  ///< the end of the previous round: fades out while the beginning fades in
};

/// Opens sounds. Short ones are decoded only once.
class SoundCache {
public:
    [[nodiscard]] std::unique_ptr<Sound> open(const QString& file);  ///< null if the file can't be played

private:
    /// The key is the file's content, because a newer module may have another sound under the same name.
    QCache<QByteArray, std::shared_ptr<const Sound::Samples>> short_{16'000'000};
};
