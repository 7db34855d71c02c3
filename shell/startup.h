#pragma once
#include "shell/popups.h"
#include "shell/productinformation.h"

/// Starts the game, from the maker's logo to the first screen. Each step sets up one thing, then hands over
/// to the next.
class StartUp {
public:
    StartUp(Shell& shell, Popups& popups, ProductInformation& product);
    ~StartUp();

    /// True early in the start-up. If the game goes into the background then, it ends: there is nothing to
    /// return to.
    bool hasJustBegun() const { return shell_.timeline->frame() <= 3; }

private:
    void logo();
    void declaration();  ///< loads what the player has saved, and starts the intro
    void intro();
    void purchase();    ///< loads the shared interface
    void ganalytics();  ///< prepares the pop-ups and the player's account
    void admob();       ///< loads the first video that pays coins
    void promote();     ///< prepares notifications
    void preloader();   ///< asks the servers for news, and loads the remaining panels
    void Maintitle();   ///< starts the music, and shows the first screen

    void prepare(Notifications& notifications);
    void load(const QString& module, const Action& then);
    void handOver(const Name& step, int milliseconds = 1);

    Shell& shell_;
    Popups& popups_;
    ProductInformation& product_;
    std::vector<std::unique_ptr<Module>> modules_;
};
