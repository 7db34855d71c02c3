#include "platform/mixer.h"
#include "platform/speaker.h"

#include <gtest/gtest.h>
#include <QDataStream>
#include <QFile>
#include <QTemporaryDir>
#include <numeric>

namespace {

/// On a machine without a sound card these tests drive the real device path, too.
class Sounds : public testing::Test {
protected:
    QString sound(int milliseconds, quint32 rate = 22050) {
        const QString name = folder.filePath(QString::number(milliseconds) + ".wav");
        QFile file(name);
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        const quint32 bytes = rate * quint32(milliseconds) / 1000 * 2;
        QDataStream out(&file);
        out.setByteOrder(QDataStream::LittleEndian);
        out.writeRawData("RIFF", 4);
        out << bytes + 36;
        out.writeRawData("WAVEfmt ", 8);
        out << quint32(16) << quint16(1) << quint16(1) << rate << rate * 2 << quint16(2) << quint16(16);
        out.writeRawData("data", 4);
        out << bytes;
        file.write(QByteArray(bytes, 0));
        return name;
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

TEST_F(Sounds, StoppedOnesReportNoEnd) {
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

TEST_F(Sounds, MissingOrBrokenOnesEndAtOnceButNotBeforeTheCallerKnows) {
    QFile cut(folder.filePath("cut.wav"));
    ASSERT_TRUE(cut.open(QIODevice::WriteOnly));
    cut.write("RIFF\xff\xff\xff\xffWAVEfmt ");
    cut.close();
    for (const QString& file : {QString(), folder.filePath("none.wav"), cut.fileName(), sound(300, 8000)}) {
        ended = 0;
        EXPECT_FALSE(mixer.play(file, page, end).playing()) << file.toStdString();
        EXPECT_EQ(ended, 0);
        clock.advance(1);
        EXPECT_EQ(ended, 1) << file.toStdString();
    }
}

TEST_F(Sounds, NobodyHearsOfAnEndAfterLeaving) {
    {
        Scope left{clock};
        mixer.play(sound(500), left, end);
    }
    clock.advance(1000);
    EXPECT_EQ(ended, 0);
}

/// What the device draws next.
std::vector<qint16> heard(Speaker& speaker, int samples) {
    std::vector<qint16> result(static_cast<size_t>(samples));
    speaker.read(reinterpret_cast<char*>(result.data()), samples * qint64(sizeof(qint16)));
    return result;
}

TEST_F(Sounds, GoOnWhereTheyWereHoweverLongTheyWereHeld) {
    std::vector<qint16> rising(20000);
    std::iota(rising.begin(), rising.end(), qint16(1000));
    const QByteArray samples(reinterpret_cast<const char*>(rising.data()), qsizetype(rising.size() * 2));
    const auto afterSilenceOf = [&](int length) {
        Speaker speaker;
        speaker.add(1, samples, {});
        heard(speaker, 1000);
        speaker.hold(true);
        heard(speaker, 4000);  // it fades
        EXPECT_EQ(heard(speaker, length), std::vector<qint16>(size_t(length), 0));
        speaker.hold(false);
        return heard(speaker, 8000);
    };
    const std::vector<qint16> result = afterSilenceOf(100);
    EXPECT_EQ(result, afterSilenceOf(50000));
    EXPECT_GT(result.back(), 9000);
}

TEST_F(Sounds, HeldLetOnlyAClickBeHeard) {
    const QByteArray samples(2000, '\x10');
    Speaker speaker;
    speaker.hold(true);
    speaker.add(1, samples, {});
    EXPECT_EQ(heard(speaker, 500), std::vector<qint16>(500, 0));
    speaker.add(2, samples, {.neverHeld = true});
    EXPECT_NE(heard(speaker, 500), std::vector<qint16>(500, 0));
}

TEST_F(Sounds, AreNotWaitedForUnlessSomebodyListens) {
    mixer.play(sound(500));
    EXPECT_FALSE(clock.awaited());
    mixer.play(sound(500), page, end);
    EXPECT_TRUE(clock.awaited());
}

}  // namespace
