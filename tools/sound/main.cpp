// Makes the sounds of a folder: each that isn't there yet as its recipe now says.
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

constexpr double voices = -18, effects = -22, music = -27;  // LUFS
constexpr double peak = -2;                                 // dB: storing a sound may raise it a little
constexpr std::size_t ringing = 3 * Samples::rate;          // what a room adds to the end

Samples render(const Recipe::Layer& layer, Band& band, double& beats) {
    switch (layer.source) {
        case Recipe::Layer::voice:
            return speak(layer.text, layer.speaking);
        case Recipe::Layer::effects:
            return Samples::synthesized(layer.text.split(' '));
        default:
            break;
    }
    Band::Played played = band.play(layer.text);
    beats = std::max(beats, played.seconds);
    return std::move(played.sound);
}

Samples render(const Recipe& recipe, Band& band) {
    Samples sound;
    double beats = 0;
    for (const Recipe::Layer& layer : recipe.layers)
        sound.mix(render(layer, band, beats), std::size_t(layer.at * Samples::rate));
    sound.amplify(-9 - sound.peak());  // room for what its effects add
    sound.extend(sound.frames() + ringing);
    if (!recipe.whole.isEmpty()) sound.apply(recipe.whole);
    if (recipe.loop)
        sound.close(std::size_t(std::lround((*recipe.loop > 0 ? *recipe.loop : beats) * Samples::rate)));
    else
        sound.endWhereSilent();
    return sound;
}

void bringToItsLoudness(Samples& sound, const Recipe& recipe) {
    const double gain = recipe.has(Recipe::Layer::voice)  ? voices - loudness(sound)
                        : recipe.has(Recipe::Layer::tune) ? music - loudness(sound)
                                                          : effects - loudestMoment(sound);
    sound.amplify(std::min(gain + recipe.louder, peak - sound.peak()));
}

/// A sound, and beside it the recipe by which it was made, and by which program.
class Made {
public:
    Made(const QString& folder, const QByteArray& maker, const Recipe& recipe)
        : sound_(folder + '/' + recipe.name + ".opus"),
          note_(folder + '/' + recipe.name + ".recipe"),
          recipe_(maker + '\n' + recipe.text()) {}

    [[nodiscard]] bool isAsWritten() const {
        return QFile::exists(sound_) && QFile::exists(note_) && read(note_) == recipe_;
    }

    void store(const Samples& sound) const {
        QFile::remove(note_);
        sound.write(sound_);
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

/// How many couldn't be made.
int make(const QString& source, const QString& folder) {
    const QByteArray maker = thisProgram();
    QList<Recipe> recipes = readRecipes(source, SOUND_TOOLS);
    recipes.removeIf([&](const Recipe& recipe) { return Made(folder, maker, recipe).isAsWritten(); });

    std::atomic<int> next = 0, failed = 0;
    const auto work = [&] {
        Band band;
        for (int i = next++; i < recipes.size(); i = next++) {
            const Recipe& recipe = recipes[i];
            try {
                Samples sound = render(recipe, band);
                bringToItsLoudness(sound, recipe);
                Made(folder, maker, recipe).store(sound);
            } catch (const std::exception& problem) {
                qCritical("%s/recipes.txt: %s: %s", qPrintable(source), qPrintable(recipe.name),
                          problem.what());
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
