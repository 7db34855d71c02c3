#include "platform/module.h"

#include <QFile>
#include <QTemporaryDir>

#include "platform/value.h"
#include "tests/maker.h"

namespace {

class DownloadedModule : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(QFile::copy(Module::packaged("SampleCase"), path)); }

    bool opens(const QByteArray& publicKey) { return Module::open(path, {"/nowhere", publicKey}) != nullptr; }

    void change(qint64 position) {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::ReadWrite) && file.seek(position));
        const char changed = char(file.peek(1)[0] ^ 1);
        ASSERT_EQ(file.write(&changed, 1), 1);
    }

    QTemporaryDir place;
    const QString path = place.filePath("Qm_12.so");
    const QString secretKey = place.filePath("secret");
};

bool isInMemory(const QByteArray& module) {
    QFile maps("/proc/self/maps");
    return maps.open(QIODevice::ReadOnly) && maps.readAll().contains(module);
}

}  // namespace

TEST(Module, BringsItsFilesAndTakesThemAway) {
    const QString text = ":/samplecase/texts/english.xml";
    for (int i = 0; i < 100; ++i) {
        ASSERT_FALSE(QFile::exists(text));
        ASSERT_FALSE(isInMemory("SampleCase"));
        const auto module = Module::open(Module::packaged("SampleCase"));
        ASSERT_TRUE(module);
        ASSERT_TRUE(isInMemory("SampleCase"));
        QFile file(text);
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        EXPECT_TRUE(file.readAll().contains("The drawer is locked."));
    }
}

TEST(Module, ItsRecordOutlivesIt) {
    auto module = Module::open(Module::packaged("SampleCase"));
    ASSERT_TRUE(module);
    EXPECT_EQ(module->call<Object*>("createNothing"), nullptr);
    const std::unique_ptr<Object> record(module->call<Object*>("createRecord"));
    module.reset();

    Object expected{{"labelname", "main1"}};
    expected.list("items").append("i5");
    EXPECT_EQ(*record, expected);
}

TEST_F(DownloadedModule, OpensOnlyWithTheMakersSignature) {
    const QByteArray key = QByteArray::fromHex(sign({"--new-key", secretKey}));
    const QByteArray otherKey = QByteArray::fromHex(sign({"--new-key", place.filePath("other")}));
    EXPECT_FALSE(opens(key)) << "not signed yet";

    sign({secretKey, path});
    EXPECT_TRUE(opens(key));
    EXPECT_FALSE(opens(otherKey));
    EXPECT_FALSE(opens({})) << "a build without a key";

    change(5000);
    EXPECT_FALSE(opens(key)) << "changed";
    change(5000);
    EXPECT_TRUE(opens(key)) << "changed back";
    change(QFile(path).size() - 1);
    EXPECT_FALSE(opens(key)) << "its signature changed";
}

TEST_F(DownloadedModule, LeavesNothingBehind) {
    const QByteArray key = QByteArray::fromHex(sign({"--new-key", secretKey}));
    sign({secretKey, path});
    for (int i = 0; i < 20; ++i) {
        ASSERT_TRUE(opens(key));
        ASSERT_FALSE(isInMemory("Qm_12"));
    }
    EXPECT_EQ(QDir(place.path()).entryList(QDir::Files), (QStringList{"Qm_12.so", "secret"}));
}

TEST(Module, WhatIsNoModuleIsRefused) {
    QTemporaryDir place;
    QFile file(place.filePath("Qm_3.so"));
    EXPECT_FALSE(Module::open(file.fileName(), {place.path(), {}})) << "missing";
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("no module");
    file.close();
    EXPECT_FALSE(Module::open(file.fileName(), {place.path(), {}}));
}
