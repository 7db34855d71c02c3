#pragma once
#include "shell/shell.h"

/// The news panel, which opens over any screen. It shows a new version, a new game or the ways to reach the
/// maker, and two bars that move on to another game with every tap. After its last game, the first bar is
/// hidden, and the second one keeps showing its own.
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
