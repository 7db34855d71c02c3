#pragma once
#include <gtest/gtest.h>

#include "platform/module.h"
#include "tests/casenames.h"
#include "tests/play/player.h"
#include "tests/print.h"
#include "tests/testhost.h"
#include "tests/wanderer.h"

/// A case from its module, as players get it, and a simulated player.
class PlayedCase : public testing::Test {
protected:
    explicit PlayedCase(const QString& moduleFile) : module(Module::open(moduleFile)) {
        MissingNames::take();  // forgets what other tests have reported
        host.library().add(interface->folder());
        host.library().add(module->folder());
        player.insight = [this] { return level->nextPress(); };
        open();
    }
    ~PlayedCase() override { EXPECT_EQ(MissingNames::take(), QStringList()); }

    void open() {
        level.reset(static_cast<CaseLevel*>(module->call<Level*>("createLevel")));
        level->getAccess(host, level->table().number);
        level->begin();
    }
    void open(const Object& record) {  ///< continues from this saved record
        host.storeData1(record);
        open();
        player.wait(500);
    }
    void killAndContinue() {
        host.kill();
        open();
    }
    /// Taps these parts one after another. After each, waits until everything has come to rest.
    void tap(const QString& parts) {
        for (const QString& part : parts.split(' ')) {
            player.tap(part);
            player.settle();
        }
    }
    int remembered(const QString& variable) { return level->record()[variable].toInt(); }
    QString scene() { return level->gameMc().label(); }

    std::unique_ptr<Module> interface = Module::open(Module::packaged("VornelUI"));
    std::unique_ptr<Module> module;
    TestHost host;
    std::unique_ptr<CaseLevel> level;
    Player player{host.clock, host.canvas()};
};
