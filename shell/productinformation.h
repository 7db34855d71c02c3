#pragma once
#include "shell/shell.h"

/// What the maker's server says about the game: whether there is a newer version. Who follows the offer finds
/// some coins in the new version.
class ProductInformation {
public:
    explicit ProductInformation(Shell& shell) : shell_(shell) {}

    void load_newgamefun();  ///< asks the server
    void offerReward();      ///< on the title, once the announced version runs

private:
    void processXML(const QHash<QString, QString>& list);
    void offerUpdate();
    void ClaimBonus();

    Shell& shell_;
    std::unique_ptr<Request> request_;
};
