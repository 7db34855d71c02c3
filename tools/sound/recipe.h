#pragma once
#include <QList>
#include <QString>
#include <algorithm>
#include <optional>

/// One sound as it is written in recipes.txt (README.md has the form), with all that it takes from other
/// files.
struct Recipe {
    struct Layer {
        enum Source { effects, notes, tune, voice } source;
        QString text;      ///< sox's effects, ABC, or words, spelled as they are said
        QString speaking;  ///< the speaker's line of the cast
        double at;         ///< seconds
    };

    QString name;
    double louder = 0;  ///< than others of its kind, in dB
    QList<Layer> layers{};
    QStringList whole{};           ///< effects for all of it
    std::optional<double> loop{};  ///< seconds; 0: to the last beat of its tune

    [[nodiscard]] bool has(Layer::Source source) const {
        return std::any_of(layers.begin(), layers.end(), [&](const Layer& l) { return l.source == source; });
    }
    [[nodiscard]] QByteArray text() const;  ///< differs if it would sound different
};

/// The recipes of a folder. `tools` is where the cast, the lexicon and the instruments lie.
QList<Recipe> readRecipes(const QString& folder, const QString& tools);
