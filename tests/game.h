#pragma once
#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/play/game.h"

/// The whole game on fresh files. What the player can't do fails the test.
class Game : private QTemporaryDir, public PlayedGame {
public:
    explicit Game(Build build = {}) : PlayedGame(path(), std::move(build)) {}

    void wait(int milliseconds) { player().wait(milliseconds); }
    void goToTitle() {
        attempt([this] { toTitle(); });
    }
    void openLevel(int number) {
        attempt([this, number] {
            player().tap("levelbtn");
            for (int page = 1; page <= (number - 1) / 10; ++page) player().tap("btn1");
            player().tap(QString("L%1").arg(number));
        });
        wait(10);
    }
    void tap(const QString& clip) {
        attempt([&] { player().tap(clip); });
    }
    bool sees(const QString& clip) { return player().sees(clip); }
    QString text(const QString& clip) { return player().see(clip).text(); }

private:
    static void attempt(const std::function<void()>& deed) {
        try {
            deed();
        } catch (const Refusal& refusal) {
            ADD_FAILURE() << refusal.reason.toStdString();
        }
    }
};
