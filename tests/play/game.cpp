#include "tests/play/game.h"

#include <QCoreApplication>
#include <QEventLoop>
#include <QTimer>

#include "tests/play/insight.h"

void PlayedGame::start() {
    kill();
    game_ = std::make_unique<Running>(folder_, build_, phone_);
    game_->phone.secrets = &secrets_;
    game_->player.insight = [this] { return nextPress(level().operator->()); };
}

void PlayedGame::startWith(const Object& configuration) {
    kill();
    const Storage storage(folder_);
    const char* const name = "quillmarsh.conf";
    Object file{{saved::tcoin.key, settings::startingBalance}};
    if (const auto old = storage.read(name)) file = old->toObject();
    for (const auto& [key, value] : configuration) file[key] = value;
    if (!storage.write(name, file)) throw Refusal("can't write to " + folder_);
    start();
}

void PlayedGame::setVideos(std::optional<TestAdverts::Next> next) {
    phone_.videos.reset();
    if (next) phone_.videos.emplace(*next);
    if (next && phone().videos) phone().videos->next = *next;
}

/// The network runs in real time. While it is busy, the game's clock must not run faster.
void PlayedGame::PatientPlayer::wait(int milliseconds) {
    QCoreApplication::processEvents();
    for (constexpr int step = 10; busy() && milliseconds >= step; milliseconds -= step) {
        if (machine_.network.busy()) {
            QEventLoop realTime;
            QTimer::singleShot(step, &realTime, &QEventLoop::quit);
            realTime.exec();
        }
        if (phone_.videos) phone_.videos->pass(step);
        Player::wait(step);
    }
    Player::wait(milliseconds);
}

bool PlayedGame::PatientPlayer::waitsForMore() const {
    const Clip* scene = machine_.stage.root().findWithin("gameMc");
    const bool locked = scene && scene->inputLocked() && !machine_.clock.held();
    return Player::waitsForMore() || busy() || locked;
}

void PlayedGame::toTitle(const QString& language) {
    Player& player = this->player();
    player.waitUntil(
        [&] { return player.reachable("Titlecontinue") || player.sees("start_mc"); }, "the first screen");
    if (player.sees("Titlecontinue")) {
        player.tap("l" + QString::number(Texts::languages().indexOf(language) + 1));
        player.tap("Titlecontinue");
    }
    player.settle();
    player.see("start_mc");
}

void PlayedGame::toLevel(int number) {
    Player& player = this->player();
    player.tap("levelbtn");
    player.settle();
    const QString button = "L" + QString::number(number);
    for (const char* arrow : {"btn1", "btn2"})
        while (!player.sees(button) && player.sees(arrow)) {
            player.tap(arrow);
            player.settle();
        }
    player.tap(button);
    player.waitUntil([&] { return bool(level()) || player.reachable("refresBtn"); }, "the level");
    if (!level()) throw Refusal("the level can't be loaded");
    player.settle();
}

QImage PlayedGame::picture() {
    game_->screen.resize(Stage::size);
    while (game_->screen.needsPainting()) game_->screen.paint();
    return game_->screen.image();
}
