#include "platform/listen.h"

#include <sndfile.h>

#include <QCoreApplication>
#include <QDir>
#include <QDirIterator>
#include <QTextStream>
#include <QTimer>

#include "platform/speaker.h"

static bool save(Sound& sound, const QString& name) {
    SF_INFO info{.samplerate = Sound::rate, .channels = 2, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
    SNDFILE* file = sf_open(QFile::encodeName(name).constData(), SFM_WRITE, &info);
    if (!file) return false;
    std::vector<float> frames(sound.length() * 2);
    const auto count = sf_count_t(sound.read(frames.data(), sound.length()));
    const bool whole = sf_writef_float(file, frames.data(), count) == count;
    return sf_close(file) == 0 && whole;
}

int listen(const QString& name) {
    QTextStream out(stdout), error(stderr);
    QDirIterator built(QCoreApplication::applicationDirPath() + "/..", {name + ".opus"}, QDir::Files,
        QDirIterator::Subdirectories);
    SoundCache sounds;
    const QString file = built.hasNext() ? built.next() : QString();
    auto saved = sounds.open(file), played = sounds.open(file);
    if (!played) return error << "no such sound: " << name << "\n", 1;

    QDir().mkpath("build/look");
    const QString copy = "build/look/" + name + ".wav";
    if (!save(*saved, copy)) return error << "can't write " << copy << "\n", 1;
    out << QFileInfo(copy).absoluteFilePath() << Qt::endl;

    Speaker speaker;
    QTimer::singleShot(int(played->length() * 1000 / Sound::rate) + 200, qApp, &QCoreApplication::quit);
    speaker.add(1, std::move(played), {});
    return QCoreApplication::exec();
}
