#pragma once
#include <QHash>
#include <QString>
#include <QStringList>

/// The text catalogue: every text of the game by its key, in the player's language. If a downloaded case
/// lacks a text in that language, the English one is shown. Each folder has one XML file per language:
///
///     <texts><str key="title.start">Play</str></texts>
///
/// Spaces at the ends of a text are kept only with `xml:space="preserve"`.
class Texts {
public:
    static const QStringList& languages();  ///< the 26 keys, in the order that the player sees

    void add(const QString& folder);  ///< the folder added last is searched first
    void remove(const QString& folder);
    void setLanguage(const QString& key);
    const QString& language() const { return language_; }
    bool rightToLeft() const { return language_ == "arabic" || language_ == "hebrew"; }

    QString get(
        const QString& key) const;  ///< the key itself if the text is missing, so that somebody notices it
    bool has(const QString& key) const;

private:
    using Catalogue = QHash<QString, QString>;
    struct Source {
        QString folder;
        Catalogue own, english;
    };
    static Catalogue read(const QString& file);

    QString language_ = "english";
    QList<Source> sources_;
};
