#pragma once

#include <QNetworkAccessManager>
#include <functional>
#include <map>
#include <memory>
#include <optional>

/// The connection to the maker's servers.
class Network {
public:
    /// True while a request is under way. Its answer takes real time, however fast a test steps the game's
    /// clock.
    bool busy() const { return underWay_ > 0; }

private:
    friend class Request;
    QNetworkAccessManager manager_;
    int underWay_ = 0;
};

/// The content that a server sent; empty if the request failed.
using Download = std::optional<QByteArray>;

/// What a Request sends to a server that does more than hand out files.
struct Message {
    QString address;
    QByteArray method = "GET";  ///< or PUT, or POST
    std::map<QByteArray, QByteArray> headers = {};
    QByteArray body = {};
};

/// A server's answer to a Message, which may be a refusal.
struct Response {
    int status = 0;  ///< HTTP status; 0: no complete answer
    QByteArray content, tag;

    bool succeeded() const { return status / 100 == 2; }
};

/// Sends one request to a server. Deleting this object cancels it, and then the handler isn't called.
///
///     levelList = std::make_unique<Request>(network, address, Request::list,
///                                           [this](const Download& answer) { ... });
///
/// The answer always comes later, never before the constructor has returned. A request fails if there is no
/// network, the answer is incomplete or has more bytes than expected, the server is silent for 30 seconds, or
/// the address isn't https. Without a Message, any status but success is a failure, too. An empty address
/// fails without using the network. Plain http is allowed only to this machine. A Message is never
/// redirected, so that no other server gets it.
class Request {
public:
    // Limits for `expected`, in bytes
    static constexpr qint64 list = 64'000;  ///< for a page or a list
    static constexpr qint64 picture = 1'000'000;
    static constexpr qint64 copy = 5'000'000;  ///< for a whole saved game

    using Progress =
        std::function<void(qint64 loaded, qint64 total)>;  ///< `total` is 0 if the server doesn't say

    Request(Network& network, const QString& address, qint64 expected,
        std::function<void(const Download&)> answered, Progress progressed = {});
    Request(Network& network, const Message& message, qint64 expected,
        std::function<void(const Response&)> answered);
    ~Request();
    Request(const Request&) = delete;
    Request& operator=(const Request&) = delete;

private:
    struct Later {
        void operator()(QNetworkReply* reply) const;
    };

    Request(Network& network, qint64 expected, std::function<void(const Response&)> answered);
    void send(const Message& message, QNetworkRequest::RedirectPolicy redirects, const Progress& progressed);
    void take(const Progress& progressed);
    Response response();
    void finish(const Response& response);

    Network& network_;
    const qint64 expected_;
    QByteArray received_;
    std::function<void(const Response&)> answered_;
    QObject context_;  ///< disconnects the signals when this is deleted
    std::unique_ptr<QNetworkReply, Later> reply_;
};
