#pragma once
#include "platform/screen.h"
#include "shell/application.h"
#include "tests/play/adverts.h"
#include "tests/play/player.h"

/// A phone that only remembers what the game asked of it.
class TestPhone : public Device {
public:
    bool openLink(const QUrl& address) override { return opened = address, canOpen; }
    void exit() override { exited = true; }
    Adverts* adverts() override { return videos ? &*videos : nullptr; }
    Notifications* notifications() override { return messages; }
    Keychain* keychain() override { return secrets; }

    QUrl opened;
    bool canOpen = true;  ///< it has a browser, a store and a mail program
    bool exited = false;
    std::optional<TestAdverts> videos;
    Notifications* messages = nullptr;  ///< it can show none
    Keychain* secrets = nullptr;
};

/// What the phone keeps while the game is killed.
class TestKeychain : public Keychain {
public:
    void read(std::function<void(const QString&)> told) override { told(secret); }
    void write(const QString& kept) override { secret = kept; }

    QString secret;
};

/// The real application on the stepped clock, without a window, and the player in front of it. The phone may
/// kill it at any moment; it starts again from its files.
class PlayedGame {
public:
    explicit PlayedGame(QString dataFolder, Build build = {})
        : folder_(std::move(dataFolder)), build_(std::move(build)) {
        start();
    }

    void start();
    void kill() { game_.reset(); }
    void killAndStart() { start(); }
    void update(Build build) { build_ = std::move(build), start(); }  ///< another version, on the same files
    void startWith(const Object& configuration);            ///< dies, and finds these values in its file
    void setVideos(std::optional<TestAdverts::Next> next);  ///< a network comes and goes with the next start

    void toTitle(const QString& language = "english");  ///< from a cold start, pressing what a player would
    void toLevel(int number);                           ///< from the title

    Player& player() { return game_->player; }
    TestPhone& phone() { return game_->phone; }
    Machine& machine() { return game_->machine; }
    RunningLevel& level() { return game_->application.runningLevel(); }
    const Configuration& configuration() { return game_->application.configuration(); }
    QString screen() { return machine().stage.root()["shell"].label(); }
    Object file(const QString& name) { return machine().storage.read(name).value_or(Value()).toObject(); }
    QImage picture();

private:
    class PatientPlayer : public Player {
    public:
        PatientPlayer(Machine& machine, TestPhone& phone)
            : Player(machine.clock, machine.stage), machine_(machine), phone_(phone) {}
        void wait(int milliseconds) override;

    protected:
        bool waitsForMore() const override;

    private:
        bool busy() const { return machine_.network.busy() || (phone_.videos && phone_.videos->busy()); }
        Machine& machine_;
        TestPhone& phone_;
    };
    struct Running {
        Running(const QString& folder, const Build& build, const TestPhone& kind)
            : machine(folder, Mixer::Output::none, build), phone(kind) {}
        Machine machine;
        TestPhone phone;
        Application application{machine, phone};
        PatientPlayer player{machine, phone};
        Screen screen{machine.stage};
    };

    QString folder_;
    Build build_;
    TestPhone phone_;  ///< as it leaves the shop
    TestKeychain secrets_;
    std::unique_ptr<Running> game_;
};
