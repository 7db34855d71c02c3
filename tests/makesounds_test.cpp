#include <gtest/gtest.h>

#include <QDir>
#include <QProcess>
#include <QTemporaryDir>

#include "platform/sound.h"

namespace {

/// A folder with recipes for sounds, and the sound files that the build makes of them.
class MadeSounds : public testing::Test {
protected:
    void write(const QString& path, const QByteArray& content) {
        QDir(folder.path()).mkpath(QFileInfo(path).path());
        QFile file(folder.filePath(path));
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(content);
    }

    /// Runs the tool, and returns what it says about mistakes.
    QByteArray make() {
        QProcess tool;
        tool.start(SOUND_TOOL, {folder.filePath("sounds"), folder.filePath("made")});
        tool.waitForFinished(-1);
        const QByteArray said = tool.readAllStandardError();
        EXPECT_EQ(tool.exitCode() != 0, !said.isEmpty()) << said.toStdString();
        return said;
    }

    QFileInfo made(const QString& name) { return QFileInfo(folder.filePath("made/" + name + ".opus")); }

    double seconds(const QString& name) {
        const auto sound = SoundCache().open(made(name).filePath());
        return sound ? double(sound->length()) / Sound::rate : 0;
    }

    QTemporaryDir folder;
};

TEST_F(MadeSounds, AreMadeAgainOnlyIfTheyWouldSoundDifferent) {
    const QByteArray recipes =
        "line\n    say {a.1}\nclick\n    synth .1 sine 440\ntune\n    tune\n    loop\n";
    const auto words = [](const char* said, const char* shown) -> QByteArray {
        return QByteArray("<texts><str key=\"a.1\" speaker=\"wren\">") + said + "</str><str key=\"b\">" +
               shown + "</str></texts>";
    };
    const QByteArray tune = "X:1\nM:3/4\nL:1/4\nQ:1/4=120\nK:C\nCEG|c2z|\n";
    write("texts/english.xml", words("No.", "Map"));
    write("sounds/recipes.txt", recipes);
    write("sounds/tune.abc", tune);
    ASSERT_EQ(make(), "");
    // Six beats at two a second, and the seam.
    EXPECT_NEAR(seconds("tune"), 3 + double(Sound::seam) / Sound::rate, .0001);

    const struct {
        const char *what, *file;
        QByteArray content;
        QStringList anew;
    } changes[]{
        {"nothing", "sounds/recipes.txt", recipes, {}},
        {"a text that isn't spoken", "texts/english.xml", words("No.", "Plan"), {}},
        {"a comment", "sounds/recipes.txt", "# Two sounds.\n" + recipes, {}},
        {"words", "texts/english.xml", words("Yes.", "Plan"), {"line"}},
        {"a recipe", "sounds/recipes.txt", QByteArray(recipes).replace("440", "880"), {"click"}},
        {"a note", "sounds/tune.abc", QByteArray(tune).replace("c2z", "e2z"), {"tune"}},
    };
    for (const auto& change : changes) {
        QHash<QString, QDateTime> before;
        for (const char* name : {"line", "click", "tune"}) before[name] = made(name).lastModified();
        write(change.file, change.content);
        ASSERT_EQ(make(), "") << change.what;
        for (const char* name : {"line", "click", "tune"})
            EXPECT_EQ(made(name).lastModified() != before[name], change.anew.contains(name))
                << change.what << ": " << name;
    }
}

TEST_F(MadeSounds, MistakesAreNamed) {
    for (const char* mistake : {"say nobody Hello.", "say {no.text}", "play trumpets c", "play piano (",
             "tune", "synth 1 sine 440 revreb 3", "play piano z4"}) {
        write("sounds/recipes.txt", QByteArray("good\n    synth .1 sine 440\nbad\n    ") + mistake + '\n');
        EXPECT_TRUE(make().contains("recipes.txt: bad: ")) << mistake;
        EXPECT_FALSE(made("bad").exists()) << mistake;
    }
}

}  // namespace
