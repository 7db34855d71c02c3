#pragma once
#include "platform/listeners.h"
#include "services/ranking.h"

class Shell;

/// The player's account at the maker's servers: the pop-up to sign in with, and the place in the ranking. If
/// this build has no such service, none of it is ever shown.
class PlayerAccount {
public:
    explicit PlayerAccount(Shell& shell);

    bool exists() const { return service_.exists(); }
    bool signedIn() const { return service_.signedIn(); }
    Listeners changed;  ///< the player has signed in or out

    void CheckPlayGamesServices();  ///< prepares the pop-up, then signs in silently
    void renew();                   ///< signs in silently; call when there may be a network again
    void offerSignIn();             ///< opens the pop-up, unless the player is signed in
    void login();                   ///< starts to sign in at once
    void SwitchBetweenAccounts();   ///< signs out, then starts to sign in again

    void submitScore();

    DeviceGrant& service() { return service_; }  ///< for the saved copy, which uses the same account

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
    bool logcheck_ = false;     ///< this run has already sent the number of solved cases
    bool isForgotten_ = false;  ///< the server has ended the sign-in, and the player doesn't know yet
};
