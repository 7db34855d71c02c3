#include "platform/value.h"

#include <gtest/gtest.h>

#include <limits>

TEST(Value, ListsAndObjectsAreSharedUntilCopied) {
    Object configuration;
    Object record = configuration.object("Game3");
    record["saved"] = "saved";
    record.list("items").append(5);
    record["items"].toList().append(9);
    const List mine = record["items"].toList().copy();
    record.list("items").append(7);

    EXPECT_EQ(configuration["Game3"].toObject()["items"], Value(List{5, 9, 7}));
    EXPECT_EQ(Value(mine), Value(List{5, 9}));
}

TEST(Value, ReadingChangesNothing) {
    Object record{{"task1", 1}};
    EXPECT_EQ(record["task2"].toInt(4), 4);
    EXPECT_FALSE(record.has("task2"));
    record["task1"] = record["task2"];  // `task2` is missing
    EXPECT_TRUE(record.isEmpty());
}

TEST(Value, StoredValuesAreConvertedOrFallBack) {
    const struct {
        Value stored;
        bool truth;
        int integer;
        double real;
        QString text;
    } cases[]{
        {Value(), true, -1, -1, "none"},
        {true, true, 1, 1, "none"},
        {0, false, 0, 0, "0"},
        {2.9, true, 2, 2.9, "2.9"},
        {"12", true, 12, 12, "12"},
        {"twelve", true, -1, -1, "twelve"},
        {1e300, true, -1, 1e300, "1e+300"},
        {std::numeric_limits<int>::max(), true, -1, 2147483647, "2147483647"},
        {List{1, 2}, true, -1, -1, "none"},
        {Object(), true, -1, -1, "none"},
    };
    for (const auto& [stored, truth, integer, real, text] : cases) {
        EXPECT_EQ(stored.toBool(true), truth) << text.toStdString();
        EXPECT_EQ(stored.toInt(-1), integer) << text.toStdString();
        EXPECT_EQ(stored.toReal(-1), real) << text.toStdString();
        EXPECT_EQ(stored.toText("none"), text);
    }
    EXPECT_TRUE(Value("text").toList().isEmpty());
    EXPECT_TRUE(Value(5).toObject().isEmpty());
}

TEST(Value, AListGrowsToTheElementAssigned) {
    List stars{0, 3};
    stars[4] = 2;
    stars[-1] = 1;
    stars[2'000'000'000] = 1;
    EXPECT_EQ(Value(stars), Value(List{0, 3, Value(), Value(), 2}));
}
