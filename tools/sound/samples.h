#pragma once
#include <QStringList>
#include <algorithm>
#include <vector>

#include "platform/sound.h"

/// A sound while it is being made: 48 kHz, left and right in turn, usually from -1 to 1. Larger values do no
/// harm.
class Samples {
public:
    static constexpr int rate = Sound::rate;

    static Samples synthesized(const QStringList& soxEffects);
    static Samples fromFile(const QString& file);

    [[nodiscard]] std::size_t frames() const { return values_.size() / 2; }
    [[nodiscard]] const float* data() const { return values_.data(); }
    [[nodiscard]] double peak() const;  ///< in dB; 0 is the loudest that a file can hold
    [[nodiscard]] bool isSilent() const;

    void append(const float* values, std::size_t frames) {
        values_.insert(values_.end(), values, values + frames * 2);
    }
    void mix(const Samples& layer, std::size_t start);
    void amplify(double decibels);
    void apply(const QStringList& soxEffects);
    void extend(std::size_t frames) { values_.resize(std::max(values_.size(), frames * 2)); }
    void endWhereSilent();
    void close(std::size_t frames);  ///< makes a loop of this length: the rest is mixed into its beginning

    void write(const QString& file, int bitrate) const;

private:
    std::vector<float> values_;
};
