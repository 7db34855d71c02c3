// Makes the sounds of a folder that are missing or whose recipe has changed.
//
//   makesounds levels/level1/sounds OUT_DIR

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <atomic>
#include <stdexcept>
#include <thread>

#include "tools/sound/band.h"
#include "tools/sound/loudness.h"
#include "tools/sound/recipe.h"
#include "tools/sound/system.h"
#include "tools/sound/voices.h"

namespace {

struct Kind {
    double (*measured)(const Samples&);
    double loudness;  // LUFS
    int bitrate;
};
constexpr Kind voice{loudness, -18, 42'000}, effect{loudestMoment, -22, 56'000}, music{loudness, -27, 72'000};
constexpr double loudestPeak = -3;                  // dB: encoding may raise a peak a little
constexpr std::size_t ringing = 3 * Samples::rate;  // time for reverb to die away

class Studio {
public:
    explicit Studio(Band& band) : band_(band) {}

    Samples record(const Recipe& recipe) {
        Samples sound;
        double lastBeat = 0;
        for (const Recipe::Layer& layer : recipe.layers)
            sound.mix(record(layer, lastBeat), std::size_t(layer.at * Samples::rate));
        if (sound.isSilent()) fail("nothing is heard");
        sound.amplify(-9 - sound.peak());  // headroom for the effects
        sound.extend(sound.frames() + ringing);
        if (!recipe.whole.isEmpty()) sound.apply(recipe.whole);
        if (recipe.loop)
            sound.close(
                std::size_t(std::lround((*recipe.loop > 0 ? *recipe.loop : lastBeat) * Samples::rate)));
        else
            sound.endWhereSilent();
        return sound;
    }

private:
    Samples record(const Recipe::Layer& layer, double& lastBeat) {
        if (layer.source == Recipe::Layer::voice) return speak(layer.text, layer.speaking);
        if (layer.source == Recipe::Layer::effects) return Samples::synthesized(layer.text.split(' '));
        Band::Played played = band_.play(layer.text);
        lastBeat = std::max(lastBeat, layer.at + played.seconds);
        return std::move(played.sound);
    }

    Band& band_;
};

Kind kindOf(const Recipe& recipe) {
    return recipe.has(Recipe::Layer::voice) ? voice : recipe.has(Recipe::Layer::tune) ? music : effect;
}

void bringToItsLoudness(Samples& sound, const Recipe& recipe) {
    const Kind kind = kindOf(recipe);
    const double gain = kind.loudness + recipe.louder - kind.measured(sound);
    sound.amplify(std::min(gain, loudestPeak - sound.peak()));
}

/// A finished sound file. A second file beside it notes the recipe and the program that made the sound.
class Made {
public:
    Made(const QString& folder, const QByteArray& maker, const Recipe& recipe)
        : sound_(folder + '/' + recipe.name + ".opus"),
          note_(folder + '/' + recipe.name + ".recipe"),
          recipe_(maker + '\n' + recipe.text()) {}

    [[nodiscard]] bool isAsWritten() const {
        return QFile::exists(sound_) && QFile::exists(note_) && read(note_) == recipe_;
    }

    void store(const Samples& sound, int bitrate) const {
        QFile::remove(note_);
        sound.write(sound_, bitrate);
        write(note_, recipe_);
    }

private:
    QString sound_, note_;
    QByteArray recipe_;
};

QByteArray thisProgram() {
    return QCryptographicHash::hash(read(QCoreApplication::applicationFilePath()), QCryptographicHash::Sha1)
        .toHex();
}

/// Makes the sounds that are missing or out of date. Returns how many failed.
int make(const QString& source, const QString& folder) {
    const QByteArray maker = thisProgram();
    QList<Recipe> recipes = readRecipes(source, SOUND_TOOLS);
    recipes.removeIf([&](const Recipe& recipe) { return Made(folder, maker, recipe).isAsWritten(); });

    Band band;
    std::atomic<int> next = 0, failed = 0;
    const auto work = [&] {
        Studio studio(band);
        for (int i = next++; i < recipes.size(); i = next++) {
            const Recipe& recipe = recipes[i];
            try {
                Samples sound = studio.record(recipe);
                bringToItsLoudness(sound, recipe);
                Made(folder, maker, recipe).store(sound, kindOf(recipe).bitrate);
            } catch (const std::exception& problem) {
                qCritical(
                    "%s/recipes.txt: %s: %s", qPrintable(source), qPrintable(recipe.name), problem.what());
                ++failed;
            }
        }
    };
    std::vector<std::jthread> threads(
        std::min<std::size_t>(std::thread::hardware_concurrency(), std::size_t(recipes.size())));
    for (std::jthread& thread : threads) thread = std::jthread(work);
    threads.clear();
    return failed;
}

}  // namespace

int main(int count, char** arguments) try {
    const QCoreApplication application(count, arguments);
    if (count != 3) fail("makesounds FOLDER OUT_DIR");
    const QString folder = QFile::decodeName(arguments[2]);
    QDir().mkpath(folder);
    return make(QFile::decodeName(arguments[1]), folder) > 0;
} catch (const std::exception& problem) {
    qCritical("%s", problem.what());
    return 1;
}
