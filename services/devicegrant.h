#pragma once
#include <QUrl>
#include <deque>

#include "platform/device.h"
#include "platform/lifetimeguard.h"
#include "platform/machine.h"

/// The player's account at an ordinary identity server, through the OAuth 2 device grant (RFC 8628). The
/// player signs in on a page in the browser, so the game never sees a password. Only one secret is kept, in
/// the phone's keychain; without a keychain, the sign-in ends with the run.
class DeviceGrant : private Scope, LifetimeGuard {
public:
    DeviceGrant(Machine& machine, Device& device)
        : Scope(machine.clock), machine_(machine), device_(device) {}

    bool exists() const;  ///< true if this build has a service to sign in to
    bool signedIn() const { return !token_.isEmpty(); }
    bool signedInByHand() const { return signedIn() && byHand_; }  ///< the player signed in during this run

    void renew();    ///< signs in silently, if a refresh token was saved
    void signIn();   ///< asks the player to sign in
    void giveUp();   ///< cancels a sign-in under way
    void signOut();  ///< signs out and forgets the secret

    /// To sign in, the player confirms a code on a page of the service.
    struct Invitation {
        QString code;
        QUrl page;        ///< the page to open; it may already contain the code
        QString address;  ///< shown to the player, to type it on another device
    };

    // Callbacks, set by the application
    std::function<void(const Invitation&)> invited;
    Action failed;   ///< the sign-in was refused, or took too long
    Action changed;  ///< the player has signed in or out
    Action ended;    ///< the server has ended the sign-in

    /// Sends a message to another server in the player's name. Messages are sent one after the other. If the
    /// player is signed out before its turn, a message is answered with status 0.
    using Answered = std::function<void(const Response&)>;
    void send(const Message& message, qint64 expected, const Answered& answered);

private:
    struct PendingMessage {
        Message message;
        qint64 expected;
        Answered answered;
        bool renewed = false;  ///< the token was already renewed for this message
    };
    using Fields = std::vector<std::pair<QByteArray, QString>>;

    std::unique_ptr<Request> ask(const QString& address, Fields fields, const Answered& answered);
    void invite(const Response& response);
    void askAgainEvery(int seconds);
    void hearWhetherSignedIn(const Response& response);
    void fail();
    void renewToken();
    void end();
    void keep(const QString& secret);
    void sendNext();
    void finishMessage(const Response& response);

    Machine& machine_;
    Device& device_;
    QByteArray token_;  ///< access token for the other servers, valid for about an hour
    QString secret_;    ///< refresh token, which gets the next access token
    bool byHand_ = false;

    QString deviceCode_;  ///< identifies the sign-in under way
    int interval_ = 0;    ///< seconds between two requests for the sign-in's result
    int asking_ = 0;      ///< timer of the requests for the sign-in's result
    qint64 end_ = 0;

    std::unique_ptr<Request> signingIn_, renewing_, running_;
    std::deque<PendingMessage> pending_;  ///< messages to send; the first one is under way
};
