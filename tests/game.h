#pragma once
#include <QTemporaryDir>

#include "shell/application.h"
#include "tests/play/finger.h"

/// A phone that only remembers what the game asked of it.
class TestPhone : public Device {
public:
    void openLink(const QUrl& address) override { opened = address; }
    void exit() override { exited = true; }

    QUrl opened;
    bool exited = false;
};

/// The whole game, played by the finger on the stepped clock. The phone may kill it at any moment; it starts again
/// from its files.
class Game {
public:
    explicit Game(Build kind = {}) : build(std::move(kind)) { start(); }

    void start() {
        phone = TestPhone();
        machine = std::make_unique<Machine>(data.path(), Mixer::Output::none, build);
        application = std::make_unique<Application>(*machine, phone);
    }
    void kill() {
        application.reset();
        machine.reset();
    }
    void killAndStart() {
        kill();
        start();
    }

    void wait(int milliseconds) { machine->clock.advance(milliseconds); }

    /// Past the start-up, and past the language screen if it comes.
    void goToTitle() {
        wait(7000);
        if (screen() == "LangBg") tap("Titlecontinue");
        ASSERT_EQ(screen(), "Title");
    }
    void openLevel(int level) {
        tap("levelbtn");
        for (int page = 1; page <= (level - 1) / 10; ++page) tap("btn1");
        tap(QString("L%1").arg(level));
        wait(10);
    }

    void tap(const QString& path) {
        try {
            finger().tap(path);
        } catch (const Refusal& refusal) {
            ADD_FAILURE() << refusal.reason.toStdString();
        }
    }
    bool sees(const QString& path) { return finger().sees(path); }
    QString text(const QString& path) { return finger().see(path).text(); }
    QString screen() { return machine->stage.root()["shell"].label(); }

    RunningLevel& level() { return application->runningLevel(); }
    const Configuration& saved() { return application->configuration(); }
    Object file(const QString& name) { return machine->storage.read(name).value_or(Value()).toObject(); }

    QTemporaryDir data;
    Build build;
    TestPhone phone;
    std::unique_ptr<Machine> machine;
    std::unique_ptr<Application> application;

private:
    PlayersFinger finger() { return {machine->clock, machine->stage}; }
};
