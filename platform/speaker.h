#pragma once
#include <QAudioSink>
#include <QDeadlineTimer>
#include <QIODevice>
#include <QMutex>
#include <QThread>
#include <QTimer>
#include <memory>
#include <vector>

#include "platform/sound.h"

/// Mixes all sounds for the audio device, on a thread of its own, so that slow painting leaves no gap in the
/// music. Without a working device, nothing is heard.
class Speaker : public QIODevice {
public:
    Speaker();
    ~Speaker() override;

    struct Kind {
        bool endless = false;
        bool neverHeld = false;
    };
    void add(int id, std::unique_ptr<Sound> sound, Kind kind);
    void setVolume(int id, double volume);
    void stop(int id);
    void hold(bool held);  ///< pauses all sounds, or resumes them where they were
    void restSoon();       ///< suspends the device after a second without a new sound

    bool isSequential() const override { return true; }

private:
    struct Track {
        int id;
        std::unique_ptr<Sound> sound;
        Kind kind;
        float volume = 1;
        float goal = 1;  ///< the volume fades to this: a jump would click
        bool stopping = false;
        QDeadlineTimer end{qint64(sound->length()) * 1000 / Sound::rate};  ///< the sound's end, unless paused
    };

    // These run on the device's thread
    void wake();
    void forgetUnheard();
    void rest();
    void lookAgainForADevice();

    bool mix(Track& track);

    qint64 readData(char* data, qint64 size) override;
    qint64 writeData(const char*, qint64) override { return -1; }

    QMutex mutex_;
    std::vector<Track> tracks_;
    std::vector<float> sum_, frames_;
    bool held_ = false, mayRest_ = false;
    std::unique_ptr<QAudioSink> sink_;
    QTimer rest_{this};  ///< runs in real time, as the device does
    QThread thread_;
};
