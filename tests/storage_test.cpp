#include "platform/storage.h"

#include <gtest/gtest.h>

#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QTemporaryDir>

#include "tests/fulldisk.h"

TEST(Storage, KeepsValuesAndBytes) {
    QTemporaryDir place;
    const Storage storage(place.filePath("private"));
    EXPECT_EQ(storage.read("quillmarsh.conf"), std::nullopt);
    EXPECT_TRUE(storage.remove("quillmarsh.conf"));

    const Object configuration{{"tcoin", 300}};
    ASSERT_TRUE(storage.write("quillmarsh.conf", configuration));
    EXPECT_EQ(Storage(place.filePath("private")).read("quillmarsh.conf"), configuration);

    ASSERT_TRUE(storage.writeBytes("quillmarsh.conf", ""));
    EXPECT_EQ(storage.readBytes("quillmarsh.conf"), "");
    EXPECT_EQ(storage.read("quillmarsh.conf"), std::nullopt);

    EXPECT_TRUE(storage.remove("quillmarsh.conf"));
    EXPECT_FALSE(storage.exists("quillmarsh.conf"));
}

TEST(Storage, AFailedWriteLeavesTheOldFile) {
    QTemporaryDir place;
    const Storage storage(place.path());
    ASSERT_TRUE(storage.write("File1to10.conf", "old"));

    Object endless;
    endless["itself"] = endless;
    EXPECT_FALSE(storage.write("File1to10.conf", endless));
    endless.remove("itself");
    EXPECT_EQ(storage.read("File1to10.conf"), "old");

    ASSERT_TRUE(QDir(place.path()).mkdir("folder"));
    EXPECT_FALSE(storage.writeBytes("folder", "new"));
    EXPECT_FALSE(Storage("/proc/none").writeBytes("file", "new"));
}

TEST(Storage, AFullDiskLeavesTheOldFile) {
    QTemporaryDir place;
    Storage storage(place.path());
    ASSERT_TRUE(storage.writeBytes("File1to10.conf", "old"));
    bool written = true, claimed = false;
    for (const int size : {100, 5000, 100'000}) {  // written in one piece, or in several
        ASSERT_TRUE(storage.writeBytes("lock", "")) << "of a killed game";
        {
            const FullDisk full(10);
            written = storage.writeBytes("File1to10.conf", QByteArray(size, 'n'));
            claimed = storage.claim();
        }
        EXPECT_FALSE(written) << size;
        EXPECT_TRUE(claimed) << "the game can be played all the same";
        EXPECT_EQ(storage.readBytes("File1to10.conf"), "old") << size;
        EXPECT_EQ(QDir(place.path()).entryList(QDir::Files), QStringList("File1to10.conf"));
    }
    EXPECT_TRUE(storage.writeBytes("File1to10.conf", "new"));
}

TEST(Storage, BelongsToOneGameAtATime) {
    QTemporaryDir place;
    const QString folder = place.filePath("private");
    auto first = std::make_unique<Storage>(folder);
    Storage second(folder);
    ASSERT_TRUE(first->claim());
    EXPECT_FALSE(second.claim());
    QFile lock(folder + "/lock");
    ASSERT_TRUE(lock.open(QIODevice::ReadWrite) && lock.setFileTime(QDateTime::currentDateTime().addDays(-3),
                                                       QFileDevice::FileModificationTime));
    EXPECT_FALSE(second.claim()) << "after three days of play";
    first.reset();
    EXPECT_TRUE(second.claim());
}

TEST(Storage, RefusesAFileTooLargeToBeItsOwn) {
    QTemporaryDir place;
    const Storage storage(place.path());
    QFile huge(place.filePath("quillmarsh.conf"));
    ASSERT_TRUE(huge.open(QIODevice::WriteOnly) && huge.resize(3'000'000'000));
    EXPECT_EQ(storage.read("quillmarsh.conf"), std::nullopt);
}

TEST(Storage, ReplacesAFileInOneStep) {
    // A program that has the old file open keeps reading the old content: the file is replaced, not
    // overwritten.
    QTemporaryDir place;
    const Storage storage(place.path());
    ASSERT_TRUE(storage.writeBytes("Qm_9.so", "old content"));
    QFile reader(storage.path("Qm_9.so"));
    ASSERT_TRUE(reader.open(QIODevice::ReadOnly | QIODevice::Unbuffered));
    ASSERT_TRUE(storage.writeBytes("Qm_9.so", "new"));
    EXPECT_EQ(reader.readAll(), "old content");
    EXPECT_EQ(storage.readBytes("Qm_9.so"), "new");
    EXPECT_EQ(QDir(place.path()).entryList(QDir::Files), QStringList("Qm_9.so"));
}

TEST(Storage, NoNameLeadsOutOfItsFolder) {
    QTemporaryDir place;
    const Storage storage(place.filePath("private"));
    ASSERT_TRUE(storage.writeBytes("own", ""));
    QFile outside(place.filePath("outside"));
    ASSERT_TRUE(outside.open(QIODevice::WriteOnly));

    const QStringList names{"../outside", place.filePath("outside"), "..", ".", "", "own/../../outside",
        "..\\outside", QString("own") + QChar(0)};
    for (const QString& name : names) {
        EXPECT_FALSE(storage.exists(name)) << name.toStdString();
        EXPECT_EQ(storage.readBytes(name), std::nullopt) << name.toStdString();
        EXPECT_FALSE(storage.writeBytes(name, "x")) << name.toStdString();
        EXPECT_TRUE(storage.remove(name));
    }
    EXPECT_TRUE(outside.exists());
    EXPECT_EQ(outside.size(), 0);
}
