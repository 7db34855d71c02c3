#pragma once
#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/play/game.h"

/// The whole game on fresh files.
class Game : private QTemporaryDir, public PlayedGame {
public:
    explicit Game(Build build = {}) : PlayedGame(path(), std::move(build)) {}

    void wait(int milliseconds) { player().wait(milliseconds); }
    void goToTitle() { toTitle(); }
    void openLevel(int number) {
        player().tap("levelbtn");
        for (int page = 1; page <= (number - 1) / 10; ++page) player().tap("btn1");
        player().tap(QString("L%1").arg(number));
        wait(10);
    }
    void tap(const QString& clip) { player().tap(clip); }
    bool sees(const QString& clip) { return player().sees(clip); }
    QString text(const QString& clip) { return player().see(clip).text(); }
};
