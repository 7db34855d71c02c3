#pragma once
#include "platform/screen.h"
#include "shell/application.h"
#include "tests/play/adverts.h"
#include "tests/play/player.h"

/// A simulated phone, which only remembers what the game asked of it.
class TestPhone : public Device {
public:
    bool openLink(const QUrl& address) override { return opened = address, canOpen; }
    void exit() override { exited = true; }
    Adverts* adverts() override { return videos ? &*videos : nullptr; }
    Notifications* notifications() override { return messages; }
    Keychain* keychain() override { return secrets; }

    QUrl opened;
    bool canOpen = true;  ///< the phone has a browser, a store and a mail program
    bool exited = false;
    std::optional<TestAdverts> videos;
    Notifications* messages = nullptr;  ///< null: the phone can show no notifications
    Keychain* secrets = nullptr;
};

/// What the phone keeps for the game, even when the game is killed.
class TestKeychain : public Keychain {
public:
    void read(std::function<void(const QString&)> told) override { told(secret); }
    void write(const QString& kept) override { secret = kept; }

    QString secret;
};

/// The real application without a window, on a clock that the test moves, and its player. It can be killed at
/// any moment, and starts again from its files.
class PlayedGame {
public:
    explicit PlayedGame(QString dataFolder, Build build = {})
        : folder_(std::move(dataFolder)), build_(std::move(build)) {
        start();
    }

    void start();
    void kill() { game_.reset(); }
    void killAndStart() { start(); }
    void update(Build build) { build_ = std::move(build), start(); }  ///< restarts as another version
    void startWith(const Object& configuration);  ///< restarts with these values in its configuration file
    /// Sets the outcome of the next videos. A network appears or disappears only at the next start.
    void setVideos(std::optional<TestAdverts::Next> next);

    void toTitle(const QString& language = "english");  ///< from a cold start, as a player would get there
    void toLevel(int number);                           ///< from the title into a case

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
    TestPhone phone_;  ///< each start gets a copy of this phone
    TestKeychain secrets_;
    std::unique_ptr<Running> game_;
};
