#include "shell/shell.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/play/game.h"

TEST(Shell, GoesOnWithACopyOfTheGame) {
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
