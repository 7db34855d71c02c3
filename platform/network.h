#pragma once

#include <QNetworkAccessManager>
#include <functional>
#include <map>
#include <memory>
#include <optional>

/// The way to the maker's servers.
class Network {
public:
    /// A request is under way. Its answer takes real time, however fast the game's clock is stepped.
    bool busy() const { return underWay_ > 0; }

private:
    friend class Request;
    QNetworkAccessManager manager_;
    int underWay_ = 0;
};

/// A server's complete answer; empty if the request failed.
using Answer = std::optional<QByteArray>;

/// What is sent to a server that does more than hand out files.
struct Message {
    QString address;
    QByteArray method = "GET";  ///< or PUT, or POST
    std::map<QByteArray, QByteArray> headers = {};
    QByteArray body = {};
};

/// What such a server answers, refusals included.
struct Response {
    int status = 0;  ///< of HTTP; 0: no whole answer
    QByteArray content, tag;

    bool succeeded() const { return status / 100 == 2; }
};

/// Asks a server for something, once. It ends with its owner, who then hears no more of it.
///
///     levelList = std::make_unique<Request>(network, address, Request::list,
///                                           [this](const Answer& answer) { ... });
///
/// An answer always comes later, never before the call has returned. Failures are: no network, no whole
/// answer, any answer but success, more bytes than expected, half a minute of silence, and an address that
/// isn't https. An empty address asks nothing of the network and fails, too. Plain http is spoken with this
/// very machine alone. A message reaches only whom it is addressed to: it is never redirected.
class Request {
public:
    // Bytes to expect
    static constexpr qint64 list = 64'000;  ///< of a page or a list
    static constexpr qint64 picture = 1'000'000;
    static constexpr qint64 copy = 5'000'000;  ///< of a whole game

    using Progress =
        std::function<void(qint64 loaded, qint64 total)>;  ///< total: 0 when the server doesn't say

    Request(Network& network, const QString& address, qint64 expected,
        std::function<void(const Answer&)> answered, Progress progressed = {});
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
    QObject context_;  ///< ends the connections with this
    std::unique_ptr<QNetworkReply, Later> reply_;
};
