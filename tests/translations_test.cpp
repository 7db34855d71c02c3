#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDir>
#include <QDirIterator>
#include <QDomDocument>
#include <QRawFont>
#include <QRegularExpression>

#include "platform/texts.h"
#include "tests/print.h"

/// When an English text changes, its 25 translations are out of date. Each translation carries the mark (a
/// hash) of the English text that it was made from. These tests compare the marks; `docs/texts.md` says what
/// to do when one differs.
class Translations : public testing::Test {
protected:
    struct Text {
        QString key, text, madeFrom;
        bool translated = true;
    };

    static std::vector<Text> read(const QString& path) {
        std::vector<Text> texts;
        QFile file(path);
        QDomDocument document;
        if (!file.open(QIODevice::ReadOnly) || !document.setContent(&file)) return texts;
        for (QDomElement text = document.documentElement().firstChildElement("str"); !text.isNull();
            text = text.nextSiblingElement("str"))
            texts.push_back({text.attribute("key"), text.text(), text.attribute("from"),
                text.attribute("translate") != "no"});
        return texts;
    }

    static QString markOf(const QString& english) {
        return QCryptographicHash::hash(english.simplified().toUtf8(), QCryptographicHash::Sha1)
            .toHex()
            .first(8);
    }

    static QStringList all(const QRegularExpression& wanted, const QString& text) {
        QStringList found;
        for (auto match = wanted.globalMatch(text); match.hasNext();) found << match.next().captured();
        return found;
    }

    /// The numbers and placeholders that the translation has lost.
    static QStringList lost(const QString& english, const QString& text) {
        static const QRegularExpression figures("%?\\d+");
        QStringList wanted = all(figures, english);
        for (const QString& there : all(figures, text)) wanted.removeOne(there);
        return wanted;
    }

    static QStringList englishIn(const QString& text, const QString& language) {
        static const QStringList otherLetters{"arabic", "greek", "russian", "chineses", "chineseT",
            "japanese", "korean", "hindi", "thailand", "hebrew"};
        static const QStringList names{"Quill", "Marsh", "Noto", "LGPL", "OZK", "Cookie"};
        static const QRegularExpression words("\\b(?:the|you|your|with|they|this|she|here)\\b",
            QRegularExpression::UseUnicodePropertiesOption | QRegularExpression::CaseInsensitiveOption),
            latin("[A-Za-z]{3,}");
        if (!otherLetters.contains(language)) return all(words, text);
        QStringList found = all(latin, text);
        for (const QString& name : names) found.removeAll(name);
        return found;
    }

    /// Calls `look` for every translated file, and returns their number.
    static int forEachCatalogue(
        const std::function<void(const QString& folder, const QString& language)>& look) {
        int count = 0;
        for (const char* part : {"/shell", "/ui", "/levels"}) {
            QDirIterator files(
                SOURCE + QString(part), {"english.xml"}, QDir::Files, QDirIterator::Subdirectories);
            while (files.hasNext()) {
                const QString folder = files.next().section('/', 0, -2);
                for (const QString& language : Texts::languages().mid(1)) {
                    look(folder, language);
                    ++count;
                }
            }
        }
        return count;
    }

    void compare(const std::vector<Text>& english, const std::vector<Text>& translation,
        const QString& language, const QString& folder) {
        const auto fault = [&](const QString& key, const QString& what) {
            faults << QString("%1 %2 %3: %4").arg(language, folder, key, what);
        };
        if (translation.empty()) return fault("", "no file, or nothing in it");
        QHash<QString, Text> there;
        for (const Text& text : translation) {
            if (there.contains(text.key)) fault(text.key, "is there twice");
            there[text.key] = text;
        }
        for (const Text& original : english) {
            const Text text = there.take(original.key);
            if (!original.translated) {
                if (!text.key.isEmpty()) fault(original.key, "is the same in every language");
                continue;
            }
            if (text.text.trimmed().isEmpty()) {
                fault(original.key, "is missing");
                continue;
            }
            if (const QString mark = markOf(original.text); text.madeFrom != mark)
                fault(original.key, "was made from another English text; the mark of the new one is " + mark);
            if (const QStringList figures = lost(original.text, text.text); !figures.isEmpty())
                fault(original.key, "has lost " + figures.join(", "));
            if (const QStringList words = englishIn(text.text, language); !words.isEmpty())
                fault(original.key, "has English in it: " + words.join(' '));
            if (language == "arabic" && text.text.contains(QRegularExpression("[,;?]")))
                fault(original.key, "has punctuation that faces the wrong way in Arabic");
        }
        for (const QString& key : there.keys()) fault(key, "is unknown in English");
    }

    QStringList faults;
};

TEST_F(Translations, ExistAndMatchTheCurrentEnglish) {
    EXPECT_GT(forEachCatalogue([this](const QString& folder, const QString& language) {
        const QString name = folder.section('/', -2, -2);
        compare(read(folder + "/english.xml"), read(folder + '/' + language + ".xml"), language, name);
    }),
        200);
    EXPECT_EQ(faults, QStringList());
}

TEST_F(Translations, UseOnlyLettersOfTheGamesFonts) {
    std::vector<QRawFont> fonts;
    for (const QFileInfo& file :
        QDir(QCoreApplication::applicationDirPath() + "/fonts").entryInfoList({"*.tt?"}))
        fonts.emplace_back(file.filePath(), 24);
    QHash<char32_t, QString> letters;
    forEachCatalogue([&](const QString& folder, const QString& language) {
        for (const Text& text : read(folder + '/' + language + ".xml"))
            for (const char32_t letter : text.text.toStdU32String())
                if (!letters.contains(letter)) letters[letter] = language + ' ' + text.key;
    });
    EXPECT_GT(letters.size(), 2000);
    for (const auto& [letter, place] : letters.asKeyValueRange())
        if (letter > ' ' && std::ranges::none_of(fonts, [sought = letter](const QRawFont& font) {
                return font.supportsCharacter(sought);
            }))
            faults << QString("%1: no letter U+%2").arg(place).arg(uint(letter), 4, 16);
    EXPECT_EQ(faults, QStringList());
}

/// Japanese has no spaces, so a line could end inside a word in katakana. Word joiners prevent that. A name
/// or a label needs none, as it is alone on its line.
TEST_F(Translations, KeepJapaneseWordsOnOneLine) {
    static const QRegularExpression sentence("[。、]"), torn("[ァ-ヶー]{2}");
    forEachCatalogue([this](const QString& folder, const QString& language) {
        if (language != "japanese") return;
        for (const Text& text : read(folder + "/japanese.xml"))
            if (text.text.contains(sentence) && text.text.contains(torn))
                faults << folder.section('/', -2, -2) + ' ' + text.key;
    });
    EXPECT_EQ(faults, QStringList());
}
