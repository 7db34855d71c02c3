#include "records/configuration.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/print.h"

namespace {

class ConfigurationFile : public testing::Test {
protected:
    Configuration loaded(const Object& file) {
        EXPECT_TRUE(storage.write("quillmarsh.conf", file));
        return loaded();
    }
    Configuration loaded() {
        Configuration configuration(storage);
        configuration.load();
        return configuration;
    }
    Object file() { return storage.read("quillmarsh.conf").value_or(Value()).toObject(); }

    static List numbers(std::initializer_list<int> values) {
        List list;
        for (int value : values) list.append(value);
        return list;
    }

    QTemporaryDir place;
    Storage storage{place.path()};
};

}  // namespace

TEST_F(ConfigurationFile, BeginsWithThreeKeys) {
    loaded();
    EXPECT_EQ(
        Value(file()), Value(Object{{"data", Object()}, {"GameEnterOnce", true}, {"tcoin", 999999999}}));
}

TEST_F(ConfigurationFile, CountsOnlyFromTheNextStartIfItsMarkIsMissing) {
    EXPECT_EQ(loaded({{"ssst", 5}})[saved::ssst], 1);
    EXPECT_EQ(loaded()[saved::ssst], 5);
}

TEST_F(ConfigurationFile, IsPutAsideForANewGameIfDamaged) {
    ASSERT_TRUE(storage.writeBytes("quillmarsh.conf", "\x0a\x0b\x01nonsense"));
    EXPECT_EQ(loaded()[saved::ssst], 1);
    EXPECT_TRUE(file().has("tcoin"));
    loaded();
    EXPECT_EQ(storage.readBytes("quillmarsh.conf.damaged"), "\x0a\x0b\x01nonsense");
}

TEST_F(ConfigurationFile, ValuesAreConvertedAndKeptInRange) {
    const Configuration good =
        loaded({{"tcoin", 1}, {"LearderValue", "12"}, {"ssst", 3.0}, {"Langstr", "5"}});
    EXPECT_EQ(good[saved::LearderValue], 12);
    EXPECT_EQ(good[saved::ssst], 3);
    EXPECT_EQ(good[saved::Langstr], 5);
    for (const Value& bad : {Value(0), Value(-1), Value(999), Value("../../secret"), Value(1e300),
             Value(List()), Value(std::nan(""))})
        EXPECT_EQ(loaded({{"tcoin", 1}, {"ssst", bad}})[saved::ssst], 1);
    EXPECT_EQ(loaded({{"tcoin", 1}, {"Language", "klingon"}}).language(), "english");
}

TEST_F(ConfigurationFile, OpensTheLevelsOfOtherVersionsOnce) {
    const struct {
        List open, playing;
        bool checked;
        List result;
    } cases[]{
        {numbers({1}), numbers({2, 5}), false, numbers({1, 2, 5})},
        {numbers({2}), numbers({2, 5}), false, numbers({2, 5})},
        {numbers({1}), numbers({2, 5}), true, numbers({1})},
    };
    for (const auto& each : cases) {
        const Configuration configuration = loaded({{"tcoin", 1}, {"PlayingLevel", each.playing},
            {"LevelOpenedArr", each.open}, {"ArrayChecked1", each.checked}});
        EXPECT_EQ(Value(configuration[saved::LevelOpenedArr]), Value(each.result));
        EXPECT_TRUE(configuration[saved::ArrayChecked1]);
    }
}

TEST_F(ConfigurationFile, GathersTheOffersOfOtherVersions) {
    const List offers = loaded(
        {{"tcoin", 1}, {"arrRewInstEnabled3", 3}, {"arrRewInstEnabled7", 7}})[saved::arrRewInstEnabled];
    EXPECT_EQ(offers.size(), 51);
    for (int level = 0; level <= 50; ++level)
        EXPECT_EQ(offers[level], Value(level == 3 || level == 7 ? level : 0)) << level;
}

TEST_F(ConfigurationFile, ARestoredCopyReplacesItsValues) {
    Configuration configuration = loaded({{"tcoin", 1}, {"effctsound", false}, {"dontshow_hintvar2", true},
        {"ssst", 4}, {"Language", "danish"}});
    const Object copy{{"tcoin", 1}, {"ssst", 9}, {"Language", "polish"}};

    configuration.restore(copy, Configuration::Settings::ofDevice);
    EXPECT_EQ(configuration[saved::ssst], 9);
    EXPECT_EQ(configuration.language(), "danish") << "while the game starts";
    EXPECT_FALSE(configuration[saved::effctsound]) << "the device keeps its own sound switches";
    EXPECT_FALSE(configuration[saved::dontshow_hintvar2]) << "it isn't in the copy, and that means off";

    configuration.MainStorage();
    EXPECT_EQ(loaded().language(), "danish") << "at the next start, too";

    configuration.restore(copy, Configuration::Settings::ofCopy);
    EXPECT_EQ(configuration.language(), "polish");
}

TEST_F(ConfigurationFile, SavesChangesOfSharedObjects) {
    Configuration configuration = loaded({{"tcoin", 1}, {"completed", Object{{"Game3", true}}}});
    configuration.completed()["Rew3"] = true;
    configuration.MainStorage();
    EXPECT_TRUE(file()["completed"].toObject()["Rew3"].toBool());
    EXPECT_TRUE(configuration.isCompleted(3));
}
