#pragma once

#include <QNetworkAccessManager>
#include <QTimer>
#include <functional>
#include <memory>
#include <optional>

/// The way to the maker's servers.
class Network {
public:
    /// A request is under way. Its answer takes real time, however fast the game's clock is stepped.
    bool busy() const { return underWay > 0; }

private:
    friend class Request;
    QNetworkAccessManager manager;
    int underWay = 0;
};

/// What a server answered, whole; nothing when the request failed.
using Answer = std::optional<QByteArray>;

/// Asks a server for something, once. It ends with its owner, who then hears no more of it.
///
///     levelList = std::make_unique<Request>(network, address, Request::list,
///                                           [this](const Answer& answer) { ... });
///
/// An answer always comes later, never before the call has returned. Failures are: no network, no whole
/// answer, any answer but success, more bytes than expected, half a minute of silence, and an address that
/// isn't http or https. An empty address asks nothing of the network and fails, too.
class Request {
public:
    static constexpr qint64 list = 64'000;  ///< bytes to expect of a page or a list

    using Progress =
        std::function<void(qint64 loaded, qint64 total)>;  ///< total: 0 when the server doesn't say

    Request(Network& network, const QString& address, qint64 expected,
            std::function<void(const Answer&)> answered, Progress progressed = {});
    ~Request();
    Request(const Request&) = delete;
    Request& operator=(const Request&) = delete;

private:
    struct Later {
        void operator()(QNetworkReply* reply) const;
    };

    void take(const Progress& progressed);
    Answer wholeAnswer();
    void finish(const Answer& answer);

    Network& network;
    const qint64 expected;
    QByteArray received;
    std::function<void(const Answer&)> answered;
    QObject context;  ///< ends the connections with this
    std::unique_ptr<QNetworkReply, Later> reply;
};

/// Watches whether a well-known address can be reached: tells so at first, and then when it changes.
/// An empty address is never asked and tells nothing.
class Reachability {
public:
    Reachability(Network& network, const QString& address, std::function<void(bool reachable)> changed);

private:
    void ask();
    void tell(bool reachable);

    Network& network;
    QString address;
    std::function<void(bool)> changed;
    std::optional<bool> last;
    std::unique_ptr<Request> request;
    QTimer next;
};
