#pragma once
#include "shell/shell.h"

/// Asks the maker's server whether there is a newer version of the game. A player who was offered an update
/// gets some coins once it is installed.
class ProductInformation {
public:
    explicit ProductInformation(Shell& shell) : shell_(shell) {}

    void load_newgamefun();  ///< asks the server
    void offerReward();      ///< offers the coins, on the title, once the newest version runs

private:
    void processXML(const QHash<QString, QString>& list);
    void offerUpdate();
    void ClaimBonus();

    Shell& shell_;
    std::unique_ptr<Request> request_;
};
