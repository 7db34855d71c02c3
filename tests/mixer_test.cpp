#include "platform/mixer.h"

#include <gtest/gtest.h>
#include <sndfile.h>

#include <QFile>
#include <QTemporaryDir>
#include <QThread>
#include <cmath>
#include <numbers>
#include <random>

#include "platform/speaker.h"

namespace {

/// These tests use the real path to the sound device, even on a machine without a sound card.
class Sounds : public testing::Test {
protected:
    /// Writes a sound file with a quiet 50 Hz hum. A loop of whole seconds repeats it without a jump.
    QString sound(int milliseconds, int rate = Sound::rate) {
        const QString name = folder.filePath(QString::number(milliseconds) + ".opus");
        SF_INFO info{.samplerate = rate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_OPUS};
        SNDFILE* file = sf_open(qPrintable(name), SFM_WRITE, &info);
        EXPECT_TRUE(file);
        std::vector<float> frames;
        for (int i = 0; i < rate / 1000 * milliseconds; ++i) frames.insert(frames.end(), 2, hum(i));
        sf_writef_float(file, frames.data(), sf_count_t(frames.size() / 2));
        sf_close(file);
        return name;
    }
    static float hum(int frame) {
        return .2f * std::sin(2 * std::numbers::pi_v<float> * 50 * float(frame % 960) / 48000);
    }

    QTemporaryDir folder;
    Clock clock;
    Mixer mixer{clock};
    Scope page{clock};
    int ended = 0;
    Action end = [this] { ++ended; };
};

TEST_F(Sounds, EndByTheGamesClock) {
    const Channel line = mixer.play(sound(2000), page, end);
    clock.advance(1990);
    EXPECT_TRUE(line.playing());
    EXPECT_EQ(ended, 0);
    clock.advance(20);
    EXPECT_FALSE(line.playing());
    EXPECT_EQ(ended, 1);
}

TEST_F(Sounds, RepeatUntilStopped) {
    Channel music = mixer.play(sound(100), Repeat::endless);
    clock.advance(3'600'000);
    EXPECT_TRUE(music.playing());
    music.stop();
    EXPECT_FALSE(music.playing());
}

TEST_F(Sounds, ReportNoEndWhenStopped) {
    Channel first = mixer.play(sound(500), page, end);
    mixer.play(sound(700), page, end);
    const Channel click = mixer.play(sound(900));
    first.stop();
    clock.advance(600);
    mixer.stopAll();
    clock.advance(5000);
    EXPECT_EQ(ended, 0);
    EXPECT_FALSE(click.playing());
}

TEST_F(Sounds, MissingOrBrokenOnesEndAtOnceButAfterPlayReturns) {
    QFile cut(sound(400));
    ASSERT_TRUE(cut.resize(60));
    for (const QString& file : {QString(), folder.filePath("none.opus"), cut.fileName(), sound(300, 8000)}) {
        ended = 0;
        EXPECT_FALSE(mixer.play(file, page, end).playing()) << file.toStdString();
        EXPECT_EQ(ended, 0);
        clock.advance(1);
        EXPECT_EQ(ended, 1) << file.toStdString();
    }
}

TEST_F(Sounds, ReportNoEndOnceTheirListenerIsGone) {
    {
        Scope left{clock};
        mixer.play(sound(500), left, end);
    }
    clock.advance(1000);
    EXPECT_EQ(ended, 0);
}

/// The next samples that the device would play.
std::vector<qint16> heard(Speaker& speaker, int samples) {
    std::vector<qint16> result(static_cast<size_t>(samples));
    speaker.read(reinterpret_cast<char*>(result.data()), samples * qint64(sizeof(qint16)));
    return result;
}

/// A sound that gets louder and louder, so that each sample tells its position.
std::unique_ptr<Sound> rising() {
    Sound::Samples samples;
    for (int i = 0; i < 40000; ++i) samples.push_back(.05f + .00002f * float(i / 2));
    return std::make_unique<Sound>(std::make_shared<const Sound::Samples>(std::move(samples)));
}

TEST_F(Sounds, ResumeWhereTheyWereAfterAHoldOfAnyLength) {
    const auto afterSilenceOf = [&](int length) {
        Speaker speaker;
        speaker.add(1, rising(), {});
        heard(speaker, 1000);
        speaker.hold(true);
        heard(speaker, 16000);  // the sound fades out
        EXPECT_EQ(heard(speaker, length), std::vector<qint16>(size_t(length), 0));
        speaker.hold(false);
        return heard(speaker, 8000);
    };
    const std::vector<qint16> result = afterSilenceOf(100);
    EXPECT_EQ(result, afterSilenceOf(50000));
    EXPECT_GT(result.back(), 4000);
}

TEST_F(Sounds, AreSilentWhileHeldExceptClicks) {
    Speaker speaker;
    speaker.hold(true);
    speaker.add(1, rising(), {});
    EXPECT_EQ(heard(speaker, 500), std::vector<qint16>(500, 0));
    speaker.add(2, rising(), {.neverHeld = true});
    EXPECT_NE(heard(speaker, 500), std::vector<qint16>(500, 0));
}

TEST_F(Sounds, AreFreedEvenWithoutASoundDevice) {
    const auto effect = std::make_shared<const Sound::Samples>(2000);
    Speaker speaker;
    speaker.add(1, rising(), {.endless = true});
    for (int id = 2; id < 50; ++id) speaker.add(id, std::make_unique<Sound>(effect), {});
    QThread::msleep(100);  // by then these sounds have ended
    speaker.add(50, rising(), {});
    for (int i = 0; i < 500 && effect.use_count() > 1; ++i) QThread::msleep(10);
    EXPECT_EQ(effect.use_count(), 1);
}

TEST_F(Sounds, AreAwaitedOnlyIfTheyHaveACallback) {
    mixer.play(sound(500));
    EXPECT_FALSE(clock.awaited());
    mixer.play(sound(500), page, end);
    EXPECT_TRUE(clock.awaited());
}

/// A short sound is decoded at once, a long one while it plays.
TEST_F(Sounds, RepeatWithoutAGapOrAClick) {
    for (const int seconds : {1, 4}) {
        const auto loop = SoundCache().open(sound(seconds * 1000 + int(Sound::seam) / 48));
        ASSERT_TRUE(loop);
        std::vector<float> heard(std::size_t(seconds) * Sound::rate * 5);  // two and a half rounds
        ASSERT_EQ(loop->readEndlessly(heard.data(), heard.size() / 2), heard.size() / 2);
        float sharpest = 0, quietest = 1;
        for (std::size_t period = 1920; period + 1920 <= heard.size(); period += 1920) {
            const auto start = heard.begin() + std::ptrdiff_t(period);
            quietest = std::min(quietest, *std::max_element(start, start + 1920));
            for (std::size_t i = period; i < period + 1920; ++i)
                sharpest = std::max(sharpest, std::abs(heard[i] - 2 * heard[i - 2] + heard[i - 4]));
        }
        EXPECT_GT(quietest, .18f) << seconds;
        EXPECT_LT(sharpest, .002f) << seconds;
    }
}

TEST_F(Sounds, DoNoHarmWhenDamaged) {
    QFile file(sound(4000));
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QByteArray whole = file.readAll();
    std::mt19937 random(1);
    const auto below = [&](qsizetype end) { return qsizetype(random() % std::size_t(end)); };
    std::vector<float> frames(2 * Sound::rate);
    for (int round = 0; round < 300; ++round) {
        QByteArray damaged = whole;
        for (int byte = 0; byte < 3; ++byte)  // in every other round, damages only the headers
            damaged[below(round % 2 ? whole.size() : 150)] = char(random());
        if (round % 3 == 0) damaged.truncate(below(whole.size()));
        Sound heard(damaged);
        for (int second = 0; second < 10 && heard.length() > 0; ++second)
            EXPECT_LE(heard.readEndlessly(frames.data(), Sound::rate), std::size_t(Sound::rate));
    }
}

}  // namespace
