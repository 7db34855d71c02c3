#pragma once
#include <QHash>
#include <QString>
#include <QStringList>

/// The catalogue: every text of the game by its key, in the language of the player. What a fetched case lacks
/// in it is English. One XML file a language and folder: `<texts><str key="title.start">Play</str></texts>`.
/// Blanks at the ends of a text count only with `xml:space="preserve"`.
class Texts {
public:
    static const QStringList& languages();  ///< the 26 keys, in the order in which the player chooses

    void add(const QString& folder);  ///< what was added last is asked first
    void remove(const QString& folder);
    void setLanguage(const QString& key);
    const QString& language() const { return language_; }
    bool rightToLeft() const { return language_ == "arabic" || language_ == "hebrew"; }

    QString get(
        const QString& key) const;  ///< the key itself when nobody has it: it shows, and a test finds it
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
