#include "platform/module.h"

#include <QFile>
#include <QTemporaryDir>

#include "platform/value.h"
#include "tests/maker.h"

namespace {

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

TEST(SignedModule, RunsOnlyUnchangedAndForItsOwnCaseAndEdition) {
    const QTemporaryDir place;
    const auto newKey = [&](const char* name) {
        return QByteArray::fromHex(sign({"--new-key", place.filePath(name)}));
    };
    const QByteArray key = newKey("secret"), edition = Module::Trust::ofBuild().edition;
    const QByteArray module = built("SampleCase");
    const QByteArray file = published(module, "Qm_12", 3, place.filePath("secret"));
    const auto changed = [&](qsizetype position) {
        QByteArray copy = file;
        copy[position] = char(copy[position] ^ 1);
        return copy;
    };
    const struct {
        const char* what;
        QByteArray file;
        const char* name;
        QByteArray key, edition;
        bool runs;
    } cases[]{
        {"as it was signed", file, "Qm_12", key, edition, true},
        {"not signed", module, "Qm_12", key, edition, false},
        {"empty", "", "Qm_12", key, edition, false},
        {"changed", changed(5000), "Qm_12", key, edition, false},
        {"its version changed", changed(file.size() - 65), "Qm_12", key, edition, false},
        {"its signature changed", changed(file.size() - 1), "Qm_12", key, edition, false},
        {"another maker's", file, "Qm_12", newKey("other"), edition, false},
        {"in a build without a key", file, "Qm_12", "", edition, false},
        {"in place of another case", file, "Qm_1", key, edition, false},
        {"in another edition of the game", file, "Qm_12", key, QByteArray(64, '0'), false},
    };
    for (const auto& each : cases) {
        const auto checked = SignedModule::check(each.file, each.name, {{}, each.key, each.edition}, "");
        EXPECT_EQ(checked && checked->open(), each.runs) << each.what;
    }
    EXPECT_EQ(SignedModule::check(file, "Qm_12", {{}, key, edition}, "")->version(), 3);
}

TEST(SignedModule, LeavesNothingInMemory) {
    const QByteArray file = published(built("SampleCase"), "Qm_12", 1);
    const auto module = SignedModule::check(file, "Qm_12", MakersServer().build().trust, "");
    ASSERT_TRUE(module);
    for (int i = 0; i < 20; ++i) {
        const auto first = module->open(), second = module->open();
        ASSERT_TRUE(first && second && isInMemory("Qm_12"));
        const void *one = first->call<const char*>("moduleFolder"),
                   *other = second->call<const char*>("moduleFolder");
        ASSERT_NE(one, other) << "each has a copy of its own";
    }
    EXPECT_FALSE(isInMemory("Qm_12"));
}

TEST(Module, RefusesAFileThatIsNoModule) {
    QTemporaryDir place;
    QFile file(place.filePath("Qm_3.so"));
    EXPECT_FALSE(Module::open(file.fileName(), {place.path(), {}})) << "missing";
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("no module");
    file.close();
    EXPECT_FALSE(Module::open(file.fileName(), {place.path(), {}}));
}
