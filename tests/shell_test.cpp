#include "shell/shell.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include <QDir>
#include <QTemporaryDir>
#include <thread>

#include "tests/play/game.h"

TEST(Shell, ContinuesFromARestoredCopy) {
    const QTemporaryDir old, fresh;
    TestPhone phone;
    Object copy;
    {
        Machine machine(old.path(), Mixer::Output::none);
        Shell shell(machine, phone);
        shell.configuration.load();
        shell.configuration.set(saved::Language, "danish");
        shell.configuration.addOnce(saved::LevelOpenedArr, 12);
        shell.records.startMirroring();
        shell.records.storeData1(12, {{"puzzle1", 3}});
        shell.configuration.MainStorage();
        copy = machine.storage.read("quillmarsh.conf")->toObject();
    }
    {
        Machine machine(fresh.path(), Mixer::Output::none);
        Shell shell(machine, phone);
        shell.configuration.load();
        shell.goTo("Title");
        shell.restore(copy);
        EXPECT_EQ(machine.library.texts().language(), "danish");
        EXPECT_EQ(shell.records.record(12)["puzzle1"], Value(3));
    }
    Machine machine(fresh.path(), Mixer::Output::none);
    Shell killed(machine, phone);
    killed.configuration.load();
    killed.records.load();
    EXPECT_EQ(killed.configuration.language(), "danish");
    EXPECT_EQ(killed.records.record(12)["puzzle1"], Value(3));
}

/// The picture is a pipe. The thread that reads it, and so the game, can't end until the test has opened the
/// other end of the pipe.
TEST(Shell, AModuleStaysLoadedWhilePicturesAreReadAhead) {
    for (const char* folder : {":/ui", ":/level4"}) {
        const QTemporaryDir files, slow;
        const QString picture = slow.filePath("art/slow.svg");
        ASSERT_TRUE(QDir(slow.path()).mkdir("art"));
        ASSERT_EQ(mkfifo(qPrintable(picture), 0600), 0);
        PlayedGame game(files.path());
        game.toTitle();
        if (folder == QString(":/level4")) game.toLevel(4);
        game.machine().library.add(slow.path());
        game.machine().library.readAhead("slow", {});
        bool isThere = false;
        std::jthread writer([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            isThere = QFile::exists(folder);
            EXPECT_TRUE(QFile(picture).open(QIODevice::WriteOnly));
        });
        game.kill();
        writer.join();
        EXPECT_TRUE(isThere) << folder;
    }
}
