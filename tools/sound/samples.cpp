#include "tools/sound/samples.h"

#include <sndfile.h>

#include <QFile>
#include <algorithm>
#include <cmath>

#include "tools/sound/system.h"

static const QStringList raw{"-t", "f32", "-r", QString::number(Samples::rate), "-c", "2", "-"};

static std::vector<float> sox(const QStringList& arguments, const QByteArray& input = {}) {
    const QByteArray output = run("sox", QStringList{"-V1"} + arguments, input);
    const auto* values = reinterpret_cast<const float*>(output.constData());
    return {values, values + std::size_t(output.size()) / sizeof(float)};
}

Samples Samples::synthesized(const QStringList& soxEffects) {
    Samples made;
    made.values_ = sox(QStringList{"-r", QString::number(rate), "-c", "2", "-n"} + raw + soxEffects);
    return made;
}

Samples Samples::fromFile(const QString& file) {
    Samples read;
    read.values_ = sox(QStringList{file} + raw);
    return read;
}

static float largest(const std::vector<float>& values) {
    float largest = 0;
    for (const float value : values) largest = std::max(largest, std::abs(value));
    return largest;
}

double Samples::peak() const { return 20 * std::log10(largest(values_)); }

bool Samples::isSilent() const { return largest(values_) < 1e-5f; }

void Samples::mix(const Samples& layer, std::size_t start) {
    values_.resize(std::max(values_.size(), start * 2 + layer.values_.size()));
    for (std::size_t i = 0; i < layer.values_.size(); ++i) values_[start * 2 + i] += layer.values_[i];
}

void Samples::amplify(double decibels) {
    const auto factor = float(std::pow(10, decibels / 20));
    for (float& value : values_) value *= factor;
}

void Samples::apply(const QStringList& soxEffects) {
    const QByteArray before(
        reinterpret_cast<const char*>(values_.data()), qsizetype(values_.size() * sizeof(float)));
    values_ = sox(raw + raw + soxEffects, before);
}

void Samples::endWhereSilent() {
    const float heard = largest(values_) / 1000;
    while (frames() > 1 && std::abs(values_.back()) <= heard) values_.pop_back();
    values_.resize((values_.size() + 1) / 2 * 2);
}

void Samples::close(std::size_t frames) {
    for (std::size_t i = frames * 2; i < values_.size(); ++i) values_[i % (frames * 2)] += values_[i];
    values_.resize(frames * 2);
    for (std::size_t i = 0; i < Sound::seam * 2; ++i) values_.push_back(values_[i]);
}

void Samples::write(const QString& file, int bitrate) const {
    SF_INFO info{.samplerate = rate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_OPUS};
    SNDFILE* out = sf_open(QFile::encodeName(file).constData(), SFM_WRITE, &info);
    if (!out) fail(file + ": " + sf_strerror(nullptr));
    double compression =
        1 - (bitrate / 2 - 6000) / 250'000.;  // libsndfile's scale: 0 is 256 kbit/s per channel, 1 is 6
    sf_command(out, SFC_SET_COMPRESSION_LEVEL, &compression, sizeof compression);
    const auto count = sf_count_t(frames());
    const bool whole = sf_writef_float(out, data(), count) == count;
    if (sf_close(out) != 0 || !whole) fail("can't write all of " + file);
}
