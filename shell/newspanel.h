#pragma once
#include "shell/shell.h"

/// The news, over whatever is on the screen: a new version, a new game or the ways to the maker, and two bars
/// that go on to another game with every tap.
class NewsPanel {
public:
    explicit NewsPanel(Shell& shell);

private:
    struct Bar;
    static const Bar bars[2];

    void NewsFun();
    int place(const Bar& bar) const;  ///< of the game that it shows, from 1; 0: it is behind its last
    void showBar(const Bar& bar);
    void gamebarFun(const Bar& bar);
    bool hasNews() const;

    Shell& shell_;
};
