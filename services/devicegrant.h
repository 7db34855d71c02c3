#pragma once
#include <QUrl>
#include <deque>

#include "platform/device.h"
#include "platform/machine.h"
#include "platform/presence.h"

/// The account at an ordinary identity server, by the OAuth 2 device grant (RFC 8628): the player signs in on
/// a page in the browser, and the game never sees a password. What lasts is one secret, in the phone's
/// keychain; without one, a sign-in ends with the run.
class DeviceGrant : private Scope, Presence {
public:
    DeviceGrant(Machine& machine, Device& device)
        : Scope(machine.clock), machine_(machine), device_(device) {}

    bool exists() const;  ///< there is a service to sign in to
    bool signedIn() const { return !token_.isEmpty(); }
    bool signedInByHand() const { return signedIn() && byHand_; }  ///< not kept from an earlier run

    void renew();    ///< signs in who was so in an earlier run; the player notices nothing
    void signIn();   ///< asks the player
    void giveUp();   ///< who no longer wants to
    void signOut();  ///< for good

    /// Who signs in confirms a code on a page of the service.
    struct Invitation {
        QString code;
        QUrl page;        ///< to open: the code may be there already
        QString address;  ///< to read, and to type elsewhere
    };

    // Set by the application, called when it happens.
    std::function<void(const Invitation&)> invited;
    Action failed;   ///< the player was refused, or took too long
    Action changed;  ///< signed in, or out
    Action ended;    ///< the server has forgotten the player

    /// Speaks to another server in the player's name, one message after the other. Status 0 also answers who
    /// is signed out before it is their turn.
    using Answered = std::function<void(const Response&)>;
    void send(const Message& message, qint64 expected, const Answered& answered);

private:
    struct Errand {
        Message message;
        qint64 expected;
        Answered answered;
        bool renewed = false;  ///< the token was renewed for it once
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
    void runErrand();
    void endErrand(const Response& response);

    Machine& machine_;
    Device& device_;
    QByteArray token_;  ///< opens the other servers, for an hour or so
    QString secret_;    ///< gives the next token
    bool byHand_ = false;

    QString deviceCode_;  ///< while the player signs in
    int interval_ = 0;    ///< seconds between two questions whether they have
    int asking_ = 0;      ///< the timer of these questions
    qint64 end_ = 0;

    std::unique_ptr<Request> signingIn_, renewing_, running_;
    std::deque<Errand> errands_;  ///< the first one is under way
};
