#pragma once
#include "tests/game.h"
#include "tests/play/accountserver.h"

// Steps that the tests of accounts share.

/// From the title of a new game, opens the ranking's sign-in pop-up and asks for a code.
inline void askToSignIn(Game& game) {
    game.goToTitle();
    game.tap("showlead");
    game.tap("loginpopup.loginBtn");
    game.player().settle();
}

inline void waitForSignIn(Game& game) {
    game.player().waitUntil([&] { return !game.sees("loginpopup"); }, "the sign-in");
    game.player().settle();
}

inline void signIn(Game& game) {
    askToSignIn(game);
    waitForSignIn(game);
}

inline void solve(Game& game, int level) {
    game.openLevel(level);
    game.player().waitUntil([&] { return bool(game.level()); }, "the case");
    game.level()->gameMc().goTo("cong");
    game.player().settle();
}

inline void leave(Game& game) {
    game.level().MainMenu(RunningLevel::Menu::title);
    game.player().settle();
}

/// Starts or continues a case, records one deed in it, and leaves.
inline void play(Game& game, int level, const QString& deed) {
    game.openLevel(level);
    game.player().settle();
    game.level()->record()[deed] = 1;
    leave(game);
}

/// Asks for the saved copy, on the first page of the settings.
inline void askForTheCopy(Game& game) {
    if (!game.sees("settingPanels")) game.tap("setting_mc1");
    game.player().settle();
    game.tap("LoadcloudSave");
    game.player().settle();
}

/// Answers which game to keep: "LoadlocalSave" for this device's, "LoadcloudSave" for the saved copy.
inline void choose(Game& game, const char* side) {
    game.tap(QString("SYNC_POP.") + side);
    game.tap("alert.yes");
    game.player().settle();
}

inline int solved(Game& game) { return game.configuration()[saved::LearderValue]; }

inline QByteArray copyWith(int solvedCases) {
    return R"({"tcoin": 5, "TotalHintCount": 77, "LearderValue": )" + QByteArray::number(solvedCases) + '}';
}
