#include "platform/texts.h"

#include <QFile>
#include <QRegularExpression>
#include <QXmlStreamReader>
#include <algorithm>

const QStringList& Texts::languages() {
    static const QStringList keys{"english", "arabic", "french", "german", "greek", "italian", "polish",
        "portuguese", "russian", "turkish", "chineses", "chineseT", "danish", "japanese", "korean", "malay",
        "spanish", "swedish", "vietnamese", "dutch", "czech", "hindi", "thailand", "hungarian", "indonesia",
        "hebrew"};
    return keys;
}

/// Replaces each run of spaces and line breaks by a single space. No-break spaces stay: French, for example,
/// has one before a question mark.
static QString inOneLine(const QString& text) {
    static const QRegularExpression blanks("[ \\t\\r\\n]+");
    return text.split(blanks, Qt::SkipEmptyParts).join(' ');
}

Texts::Catalogue Texts::read(const QString& path) {
    Catalogue result;
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return result;
    QXmlStreamReader xml(&file);
    if (!xml.readNextStartElement()) return result;
    while (xml.readNextStartElement()) {
        const QXmlStreamAttributes attributes = xml.attributes();
        const bool asWritten = attributes.value("xml:space") == QString("preserve");
        const QString text = xml.readElementText(QXmlStreamReader::IncludeChildElements);
        result[attributes.value("key").toString()] = asWritten ? text : inOneLine(text);
    }
    return result;
}

void Texts::add(const QString& folder) {
    sources_.prepend({folder, read(folder + '/' + language_ + ".xml"), read(folder + "/english.xml")});
}

void Texts::remove(const QString& folder) {
    sources_.removeIf([&](const Source& source) { return source.folder == folder; });
}

void Texts::setLanguage(const QString& key) {
    language_ = languages().contains(key) ? key : "english";
    for (Source& source : sources_) source.own = read(source.folder + '/' + language_ + ".xml");
}

QString Texts::get(const QString& key) const {
    for (const auto catalogue : {&Source::own, &Source::english})
        for (const Source& source : sources_)
            if (const auto found = (source.*catalogue).constFind(key);
                found != (source.*catalogue).constEnd())
                return *found;
    return key;
}

bool Texts::has(const QString& key) const {
    return std::any_of(sources_.begin(), sources_.end(),
        [&](const Source& source) { return source.own.contains(key) || source.english.contains(key); });
}
