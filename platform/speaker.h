#pragma once
#include <QAudioSink>
#include <QIODevice>
#include <QMutex>
#include <memory>
#include <vector>

/// The audio device, which draws the mixed sounds from here, on whatever thread it likes.
/// Without a device, or with a broken one, it is silent.
class Speaker : public QIODevice {
public:
    static QAudioFormat format();  ///< of all sounds

    Speaker();
    ~Speaker() override;

    void add(int id, const QByteArray& samples, bool endless);
    void setVolume(int id, double volume);
    void stop(int id);
    void rest();  ///< costs no time until the next sound

    bool isSequential() const override { return true; }

private:
    struct Track {
        int id;
        QByteArray samples;
        bool endless;
        qsizetype position = 0;
        float volume = 1;
        float goal = 1;  ///< where the volume glides to: a jump would click
        bool stopping = false;
    };

    void wake();
    static bool mix(Track& track, std::vector<float>& sum);

    qint64 readData(char* data, qint64 size) override;
    qint64 writeData(const char*, qint64) override { return -1; }

    QMutex mutex_;
    std::vector<Track> tracks_;
    std::vector<float> sum_;
    std::unique_ptr<QAudioSink> sink_;
};
