#pragma once
#include <QUrl>

#include "platform/listeners.h"
#include "platform/symbol.h"

class Clip;
class Shell;

/// What is new for the player: a later version of this game, and another game by its maker. The servers tell
/// it while the game runs; badges and panels on many screens ask here.
class News {
public:
    explicit News(Shell& shell) : shell_(shell) {}

    struct Product {
        QString version1;               ///< the newest; empty until the server has answered
        bool newgameavailable = false;  ///< another game is announced
        QString newvar;                 ///< marks it as opened
    };
    void tell(const Product& product);
    const Product& product() const { return product_; }

    struct NewGame {
        QUrl link;
        QString name;                           ///< for the statistics
        std::shared_ptr<const Symbol> picture;  ///< none until it has arrived
    };
    void tell(const NewGame& game);
    const NewGame& newGame() const { return newGame_; }

    Listeners changed;  ///< something was told, or the player has followed it

    bool isOutdated() const;       ///< there is a newer version
    bool hasNewGame() const;       ///< one is announced, and there is something to show of it
    bool hasUnopenedGame() const;  ///< and the player hasn't followed it yet

    void showBadge(Clip& exm) const;  ///< there is something new

    // What the pages of the news and of the settings have in common
    void showGame(Clip& page,
        bool announced);           ///< in `gamebar`; or in its place `reach`, the ways to the maker
    void showVersion(Clip& page);  ///< `updtxt`, and `updatemc`, which leads to the store

private:
    void gotonewgame();

    Shell& shell_;
    Product product_;
    NewGame newGame_;
};

/// Puts a photograph into a frame: as large as it fits into the frame's own drawing, which stays behind it.
void hang(const std::shared_ptr<const Symbol>& photograph, Clip& frame);
