#pragma once
#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "tests/play/game.h"

/// The whole game, without any saved files at first.
class Game : private QTemporaryDir, public PlayedGame {
public:
    explicit Game(Build build = {}) : PlayedGame(path(), std::move(build)) {}

    void wait(int milliseconds) { player().wait(milliseconds); }
    void goToTitle() { toTitle(); }
    void openLevel(int number) {
        player().tap("levelbtn");
        const QString file = QString("L%1").arg(number);
        for (const char* arrow : {"btn1", "btn2"})
            while (!sees(file) && sees(arrow)) player().tap(arrow);
        player().tap(file);
        wait(10);
    }
    void tap(const QString& clip) { player().tap(clip); }
    /// Waits until the price can have been read, then agrees to it.
    void agree(const QString& clip = "btnConfirm") {
        player().waitUntil([&] { return player().reachable(clip) != nullptr; }, clip);
        tap(clip);
    }
    bool sees(const QString& clip) { return player().sees(clip); }
    QString text(const QString& clip) { return player().see(clip).text(); }
};
