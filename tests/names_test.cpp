#include <gtest/gtest.h>

#include <QDirIterator>
#include <QDomDocument>
#include <QRegularExpression>
#include <QSet>

#include "engine/rules.h"
#include "platform/library.h"
#include "platform/module.h"
#include "tests/print.h"

/// Code, tables and pictures refer to each other only by name. These tests look up every name, so that a
/// mistyped one is reported with its file and line before a player meets it.
class Names : public testing::Test {
protected:
    static void SetUpTestSuite() {
        Q_INIT_RESOURCE(shell);
        folders = {":/shell"};
        for (const QString& file : QDir(Module::Trust::ofBuild().folder).entryList(QDir::Files)) {
            if (file.startsWith("SampleCase") || file.startsWith("SmallCase")) continue;  // the tests' own
            modules.push_back(Module::open(Module::Trust::ofBuild().folder + '/' + file));
            ASSERT_TRUE(modules.back()) << qPrintable(file);
            folders << modules.back()->folder();
        }
        for (const QString& folder : folders) library.add(folder);
        for (const QString& folder : folders) {
            for (const QString& picture : QDir(folder + "/art").entryList())
                readPicture(folder + "/art/" + picture);
            for (const QString& sound : QDir(folder + "/sounds").entryList())
                sounds << sound.section('.', 0, 0);
        }
    }
    static void TearDownTestSuite() {
        for (const QString& folder : folders) library.remove(folder);
        modules.clear();
    }

    static void readPicture(const QString& path) {
        symbols << path.section('/', -1).section('.', 0, 0);
        faults << readSymbol(path).faults;
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        QDomDocument document;
        ASSERT_TRUE(document.setContent(&file)) << qPrintable(path);
        readElement(document.documentElement(), path);
    }
    static void readElement(const QDomElement& element, const QString& path) {
        const QString place = path + ':' + QString::number(element.lineNumber());
        if (element.hasAttribute("data-clip")) clips << element.attribute("data-clip");
        for (const QString& label : element.attribute("data-labels").split(' ', Qt::SkipEmptyParts))
            labels << QString(label.section(':', 0, 0)).replace("%20", " ");
        if (const QString text = element.attribute("data-text");
            !text.isEmpty() && !library.texts().has(text))
            faults << place + ": no text " + text;
        if (const QString used = element.attribute("href"); element.tagName() == "image")
            instances << std::pair{place, used};
        for (QDomElement child = element.firstChildElement(); !child.isNull();
            child = child.nextSiblingElement())
            readElement(child, path);
    }

    static bool isClipPath(const QString& path) {
        const QStringList steps = path.split('.');
        return std::all_of(steps.begin(), steps.end(),
            [](const QString& step) { return clips.contains(step) || symbols.contains(step); });
    }

    /// Keys of saved values. Code writes them in the same way as the names of clips.
    static inline const QSet<QString> savedKeys{
        "Game", "SGame", "completed", "GameEnterOnce", "tcoin", "saved"};

    static inline Clock clock;
    static inline Library library{clock};
    static inline std::vector<std::unique_ptr<Module>> modules;
    static inline QStringList folders, faults;
    static inline QSet<QString> clips, labels, symbols, sounds;
    static inline QList<std::pair<QString, QString>> instances;
};

TEST_F(Names, OfPicturesAndTextsInPicturesAreKnown) {
    for (const auto& [place, file] : instances)
        if (!symbols.contains(file.section('/', -1).section('.', 0, 0)))
            faults << place + ": no picture " + file;
    EXPECT_EQ(faults, QStringList());
}

TEST_F(Names, InTheCodeAreKnown) {
    const struct {
        QRegularExpression use;
        const char* kind;
        std::function<bool(const QString&)> known;
    } uses[] = {
        {QRegularExpression(R"x((?:\]|\w|\))\[(?:Name\()?"([\w.]+)"(?! \+))x"), "clip",
            [](const QString& name) { return isClipPath(name) || savedKeys.contains(name); }},
        {QRegularExpression(R"x(\b(?:goTo|playFrom|onFrame|hasLabel)\("([\w ]+)")x"), "label",
            [](const QString& name) { return labels.contains(name); }},
        {QRegularExpression(R"x(\b(?:getClass|create)\("(\w+)")x"), "picture",
            [](const QString& name) { return symbols.contains(name); }},
        {QRegularExpression(R"x(\b(?:play|Playsound|playAlways)\("(\w+)")x"), "sound",
            [](const QString& name) { return sounds.contains(name); }},
        {QRegularExpression(R"x(\bsetTextKey\("([\w.]+)"\))x"), "text",
            [](const QString& name) { return library.texts().has(name); }},
    };
    QStringList unknown;
    int found = 0;
    for (const char* folder : {"shell", "economy", "ui", "engine"}) {
        QDirIterator files(
            QString(SOURCE "/") + folder, {"*.cpp", "*.h"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            QFile file(files.next());
            ASSERT_TRUE(file.open(QIODevice::ReadOnly));
            for (int line = 1; !file.atEnd(); ++line) {
                const QString code = QString::fromUtf8(file.readLine()).section("//", 0, 0);
                for (const auto& [use, kind, known] : uses)
                    for (auto match = use.globalMatch(code); match.hasNext(); ++found) {
                        const QString name = match.next().captured(1);
                        if (!known(name))
                            unknown
                                << QString("%1:%2: no %3 %4").arg(file.fileName()).arg(line).arg(kind, name);
                    }
            }
        }
    }
    EXPECT_GT(found, 100) << "names are written in another way now: adapt the patterns";
    EXPECT_EQ(unknown, QStringList());
}

/// A case's tables are nothing but names and conditions. What kind of thing a name stands for depends on its
/// row. This test only checks that something has this name; playing the case checks the rest.
TEST_F(Names, InTheTablesOfTheCasesAreKnown) {
    const auto isKnown = [](const QString& name, int level) {
        if (name.size() == 1) return true;  // the name of numbered parts: "a" for a1, a2 …
        for (const char* group : {"", "who.", "message.", "hint."})
            if (library.texts().has(group + name)) return true;
        return isClipPath(name) || labels.contains(name) || symbols.contains(pictureOf(Name(name))) ||
               sounds.contains(name) || sounds.contains(name + '_' + QString::number(level));
    };
    const QRegularExpression words(R"x("([^"]*)")x"),
        notNames(R"x(#include|extern "C"|characters\("|Variable\b.*\{"|\b(\w+)\{"\1"\})x");
    QStringList unknown;
    int found = 0;
    QDirIterator files(SOURCE "/levels", {"*.cpp", "*.h"}, QDir::Files, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        const int level = file.fileName().section("/level", -1).section('/', 0, 0).toInt();
        for (int line = 1; !file.atEnd(); ++line) {
            const QString code = QString::fromUtf8(file.readLine()).section("//", 0, 0);
            if (notNames.match(code).hasMatch()) continue;
            for (auto match = words.globalMatch(code); match.hasNext(); ++found) {
                const QString name = match.next().captured(1);
                if (!name.isEmpty() && !isKnown(name, level))
                    unknown
                        << QString("%1:%2: nothing is called %3").arg(file.fileName()).arg(line).arg(name);
            }
        }
    }
    EXPECT_GT(found, 100);
    EXPECT_EQ(unknown, QStringList());
}

/// The application, the engine and the tests share one symbol table. Two global types with the same name
/// would run each other's functions on the wrong memory, and no compiler or linker reports that.
TEST(Types, HaveUniqueNames) {
    const QRegularExpression type(R"(^(?:(?:enum |class |struct |union )+|using (?!namespace))(\w+) )");
    QHash<QString, QString> places;
    QStringList twice;
    for (const char* folder : {"platform", "bridge", "engine", "levels", "records", "ui", "services",
             "economy", "shell", "tests"}) {
        QDirIterator files(
            QString(SOURCE "/") + folder, {"*.cpp", "*.h"}, QDir::Files, QDirIterator::Subdirectories);
        while (files.hasNext()) {
            QFile file(files.next());
            ASSERT_TRUE(file.open(QIODevice::ReadOnly));
            bool isGlobal = true;
            for (int line = 1; !file.atEnd(); ++line) {
                const QString code = QString::fromUtf8(file.readLine());
                if (code.startsWith("namespace ") || code.startsWith("}  // namespace"))
                    isGlobal = code.startsWith('}');
                const auto match = type.match(code);
                if (!isGlobal || !match.hasMatch()) continue;
                const QString place = QString("%1:%2").arg(file.fileName()).arg(line);
                if (const QString& other = places[match.captured(1)]; !other.isEmpty())
                    twice << place + ": " + match.captured(1) + " is also in " + other;
                places[match.captured(1)] = place;
            }
        }
    }
    EXPECT_GT(places.size(), 100) << "types are written in another way now: adapt the pattern";
    EXPECT_EQ(twice, QStringList());
}
