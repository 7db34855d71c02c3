#pragma once
#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "engine/puzzle.h"
#include "tests/play/player.h"
#include "tests/print.h"

/// Draws a row of clips for a board: `n1`, `n2`, …, each with this many frames.
QByteArray row(const QString& kind, int count, int frames, int y);

using Order = std::vector<int>;

/// A player, and puzzles in the pictures of the first case or on boards drawn for a test.
class Puzzles : public testing::Test, public PuzzleHost {
public:
    Puzzles() {
        MissingNames::take();  // forgets what other tests have reported
        library.add(SOURCE "/ui");
        library.add(SOURCE "/levels/level1");
        library.add(folder.path());
    }

    Clip& show(const QString& picture, const QString& clip, const QString& label);
    void begin(const QString& board, const MakePuzzle& make);
    void draw(const QByteArray& drawn, const MakePuzzle& make, const QByteArray& labels = "a1");
    void openLock();
    void openPictures();
    void openTools();
    void openEngine();
    void openRow();
    void openCards();
    void openBelt();
    void openKeys(bool stay);
    void openLamps() { openKeys(true); }
    void openLegs();
    void openWindows();
    void openRounds();
    void openMaze();
    void openDots();
    void openCrank();
    void openSigns();
    void openKeypad();
    void openDoorKeys();
    void openStrip();
    void openDial();
    void openWires();
    void openCups();
    void openHidden();
    void openArrow();

    /// Solves the puzzle by pressing only what its `next()` names.
    void follow();
    /// Taps these parts of the board one after another. After each, waits until everything has come to rest.
    void tap(const QString& parts);
    std::vector<int> frames(const QString& parts);

    Clip& board() override { return stage.root()[Name(path)]; }
    bool inSight() const override { return !covered; }
    void playLevelSound(const Name& key) override { sounds << key.text(); }
    void say(const Name& message) override { sounds << "says " + message.text(); }
    void ignorePressesBriefly() override {}
    void playRefusal() override { sounds << "refused"; }
    InputLock lockInput() override { return stage.root().lockInput(); }
    void solved() override { ++timesSolved; }

    QTemporaryDir folder;
    int boards = 0;
    Clock clock;
    Library library{clock};
    Stage stage{library};
    Player player{clock, stage};
    QString path;
    std::unique_ptr<Puzzle> puzzle;
    QStringList sounds;
    bool covered = false;  ///< a view is open over the puzzle
    int timesSolved = 0;
};
