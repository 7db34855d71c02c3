#pragma once
#include "shell/shell.h"

/// The news panel, which opens over any screen. It shows a new version, and a new game or else the ways to
/// reach the maker. Two bars offer other games: a tap opens a game's page, and the bar moves on to the next
/// game. After its last game, the first bar is hidden. The second bar keeps its last game.
class NewsPanel {
public:
    explicit NewsPanel(Shell& shell);

private:
    struct Bar;
    static const Bar bars[2];

    void NewsFun();  ///< fills and opens the panel
    /// Returns the number of the game that the bar shows, from 1; 0 if it shows none.
    int gameShownBy(const Bar& bar) const;
    void showBar(const Bar& bar);
    void gamebarFun(const Bar& bar);  ///< opens the bar's game and moves on to the next
    bool hasNews() const;

    Shell& shell_;
};
