#pragma once
#include <QList>
#include <QString>
#include <algorithm>
#include <optional>

/// One sound from recipes.txt, with everything it takes from other files. README.md explains the format.
struct Recipe {
    struct Layer {
        enum Source { effects, notes, tune, voice } source;
        QString text;      ///< sox effects, ABC notes, or words spelled as they sound
        QString speaking;  ///< the speaker's line in cast.txt
        double at;         ///< seconds from the beginning
    };

    QString name;
    double louder = 0;  ///< dB above others of its kind
    QList<Layer> layers{};
    QStringList whole{};           ///< sox effects for the whole sound
    std::optional<double> loop{};  ///< the loop's length in seconds; 0: up to the tune's last beat

    [[nodiscard]] bool has(Layer::Source source) const {
        return std::any_of(layers.begin(), layers.end(), [&](const Layer& l) { return l.source == source; });
    }
    [[nodiscard]] QByteArray text() const;  ///< the whole recipe as text, to find out whether it has changed
};

/// Reads the recipes of a folder. `tools` is the folder with the cast, the lexicon and the instruments.
QList<Recipe> readRecipes(const QString& folder, const QString& tools);
