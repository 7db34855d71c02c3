#pragma once
#include "shell/popups.h"
#include "shell/productinformation.h"

/// From the maker's logo to the first screen. Each step sets up one thing and hands over to the next.
class StartUp {
public:
    StartUp(Shell& shell, Popups& popups, ProductInformation& product);
    ~StartUp();

    /// So early there is nothing to come back to: a game that is sent away ends.
    bool hasJustBegun() const { return shell_.timeline->frame() <= 3; }

private:
    void logo();
    void declaration();  ///< what the player has saved
    void intro();
    void purchase();    ///< the shared interface
    void ganalytics();  ///< the panels, and the player's account
    void admob();       ///< the first video that pays
    void promote();     ///< messages to the player while the game isn't running
    void preloader();   ///< the dialogs that follow the language
    void Maintitle();   ///< music, and the first screen

    void prepare(Notifications& notifications);
    void load(const QString& module, const Action& then);
    void handOver(const Name& step, int milliseconds = 1);

    Shell& shell_;
    Popups& popups_;
    ProductInformation& product_;
    std::vector<std::unique_ptr<Module>> modules_;
};
