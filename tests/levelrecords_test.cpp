#include "records/levelrecords.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/print.h"

/// The records of a game that has finished its start-up.
class Records : public testing::Test {
protected:
    Records() { records.startMirroring(); }

    Object file(const QString& name) { return storage.read(name).value_or(Value()).toObject(); }
    Object mirrored(const QString& range) {
        configuration.MainStorage();
        return file("quillmarsh.conf")[range].toObject();
    }

    QTemporaryDir place;
    Storage storage{place.path()};
    Configuration configuration{storage};
    LevelRecords records{storage, configuration};
};

TEST_F(Records, AreSavedTenToAFile) {
    const std::pair<int, const char*> files[]{{1, "File1to10.conf"}, {10, "File1to10.conf"},
        {11, "File11to20.conf"}, {30, "File21to30.conf"}, {31, "File31to40.conf"}, {50, "File41to50.conf"}};
    for (const auto& [level, name] : files) {
        records.storeData1(level, {{"puzzle1", level}});
        EXPECT_EQ(file(name)["Game" + QString::number(level)].toObject()["puzzle1"], Value(level)) << name;
    }
    records.storeData1(51, {{"puzzle1", 1}});  // there is no such level
    EXPECT_EQ(file("File1to10.conf").size(), 2) << "each file keeps all of its levels";

    LevelRecords next(storage, configuration);
    next.load();
    EXPECT_EQ(next.record(10)["puzzle1"], Value(10));
    EXPECT_TRUE(next.record(2).isEmpty());
}

TEST_F(Records, OfLevelsUnderWayAreCopiedIntoTheConfiguration) {
    records.storeData1(3, {{"puzzle1", 1}});
    EXPECT_TRUE(mirrored("Object1to10").isEmpty()) << "never opened";
    configuration.addOnce(saved::LevelOpenedArr, 3);
    records.storeData1(3, {{"puzzle1", 2}});
    EXPECT_EQ(mirrored("Object1to10")["Game3"].toObject()["puzzle1"], Value(2));

    configuration.addOnce(saved::LevelOpenedArr, 12);
    configuration.completed()["Game12"] = true;
    records.storeData1(12, {{"puzzle1", 1}});
    EXPECT_TRUE(mirrored("Object11to20").isEmpty()) << "completed";
}

TEST_F(Records, TheConfigurationsCopyReplacesADamagedFile) {
    configuration.addOnce(saved::LevelOpenedArr, 3);
    records.storeData1(3, {{"puzzle1", 2}});
    configuration.MainStorage();
    for (const char* damaged : {"damaged", ""}) {
        ASSERT_TRUE(storage.writeBytes("File1to10.conf", damaged));
        Configuration next(storage);
        next.load();
        LevelRecords restored(storage, next);
        restored.load();
        EXPECT_EQ(restored.record(3)["puzzle1"], Value(2)) << damaged;
        restored.storeData1(1, {{"puzzle1", 1}});
        EXPECT_EQ(file("File1to10.conf").size(), 2) << "the copied record is in the file again";
    }
}

TEST_F(Records, ADamagedFileIsPutAsideForNewGames) {
    ASSERT_TRUE(storage.writeBytes("File1to10.conf", "damaged"));
    records.load();
    EXPECT_TRUE(records.record(1).isEmpty());
    records.storeData1(1, {{"puzzle1", 1}});
    EXPECT_EQ(file("File1to10.conf").size(), 1);
    EXPECT_EQ(storage.readBytes("File1to10.conf.damaged"), "damaged");
}

TEST_F(Records, OfARestoredCopySurviveAKill) {
    for (const int level : {3, 12}) records.storeData1(level, {{"puzzle1", 1}});
    const Object copy{{"tcoin", 1}, {"Object1to10", Object{{"Game3", Object{{"puzzle1", 7}}}}}};
    configuration.restore(copy, Configuration::Settings::ofCopy);  // killed before any record was written
    for (const int stored : {7, 8}) {
        Configuration next(storage);
        next.load();
        LevelRecords found(storage, next);
        found.load();
        EXPECT_EQ(found.record(3)["puzzle1"], Value(stored))
            << "the copy is taken once; after that, new progress counts";
        EXPECT_TRUE(found.record(12).isEmpty()) << "this record belongs to the old game";
        found.storeData1(3, {{"puzzle1", 8}});
    }
}
