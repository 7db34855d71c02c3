#include <gtest/gtest.h>

#include <QGuiApplication>

#include "platform/name.h"

/// Clears the list of missing names before each test, so that no test fails because of another.
class FreshNames : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { MissingNames::take(); }
};

/// The tests run without a window: everything is painted into memory. The second screen has smaller pixels.
int main(int count, char** arguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" SOURCE "/tests/screens.json");
    QGuiApplication application(count, arguments);
    testing::InitGoogleTest(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshNames);
    return RUN_ALL_TESTS();
}
