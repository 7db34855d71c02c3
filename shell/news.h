#pragma once
#include <QUrl>

#include "platform/listeners.h"
#include "platform/symbol.h"

class Clip;
class Shell;

/// What is new for the player: a later version of this game, and another game by its maker. The servers
/// report both while the game runs; badges and panels on many screens ask here.
class News {
public:
    explicit News(Shell& shell) : shell_(shell) {}

    struct Product {
        QString version1;               ///< the newest version; empty until the server has answered
        bool newgameavailable = false;  ///< another game is announced
        QString newvar;                 ///< id of that game, to remember that it was opened
    };
    void update(const Product& product);
    const Product& product() const { return product_; }

    struct NewGame {
        QUrl link;
        QString name;                           ///< for the statistics
        std::shared_ptr<const Symbol> picture;  ///< null until it has arrived
    };
    void update(const NewGame& game);
    const NewGame& newGame() const { return newGame_; }

    Listeners changed;  ///< called when there is news, or the player has opened some

    bool isOutdated() const;       ///< there is a newer version of this game
    bool hasNewGame() const;       ///< another game is announced, and its picture is here
    bool hasUnopenedGame() const;  ///< there is a new game that the player hasn't opened yet

    void showBadge(Clip& exm) const;  ///< shows the badge if there is anything new

    // Shared by the news panel and the news page of the settings

    /// Shows the new game in `gamebar`, or the ways to reach the maker in `reach` if no game is announced.
    void showGame(Clip& page, bool announced);
    void showVersion(Clip& page);  ///< fills `updtxt`, and `updatemc`, which opens the store

private:
    void gotonewgame();  ///< opens the new game's page

    Shell& shell_;
    Product product_;
    NewGame newGame_;
};

/// Puts a photograph into a frame, as large as it fits into the frame's own drawing. The drawing stays
/// visible behind it.
void hang(const std::shared_ptr<const Symbol>& photograph, Clip& frame);
