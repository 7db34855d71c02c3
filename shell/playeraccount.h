#pragma once
#include "platform/listeners.h"
#include "services/ranking.h"

class Shell;

/// Who the player is to the maker's servers: the pop-up to sign in with, and the place in the ranking. Where
/// there is no such service, nothing of it is ever shown.
class PlayerAccount {
public:
    explicit PlayerAccount(Shell& shell);

    bool exists() const { return service_.exists(); }
    bool signedIn() const { return service_.signedIn(); }
    Listeners changed;  ///< signed in, or out

    void CheckPlayGamesServices();  ///< once the pop-up is there: signs in who was so before
    void renew();                   ///< the same, when there may be a network again
    void offerSignIn();             ///< unless the player is signed in
    void login();                   ///< begins at once
    void SwitchBetweenAccounts();

    void submitScore();

    DeviceGrant& service() { return service_; }  ///< for what goes with the account

private:
    Clip& popup();
    void showForm(const Name& face);
    void showWaiting(const Name& face);
    void showInvitation(const DeviceGrant::Invitation& invitation);
    void signedInOrOut();
    void showLeaderBoard();

    Shell& shell_;
    DeviceGrant service_;
    Ranking ranking_;
    bool logcheck_ = false;     ///< this run has told the ranking how many cases are solved
    bool isForgotten_ = false;  ///< by the server, and the player doesn't know yet
};
