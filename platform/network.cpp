#include "platform/network.h"

#include <QNetworkReply>
#include <chrono>

using namespace std::chrono_literals;

static std::optional<qint64> announcedLength(const QNetworkReply& reply) {
    const QVariant length = reply.header(QNetworkRequest::ContentLengthHeader);
    return length.isValid() ? std::optional(length.toLongLong()) : std::nullopt;
}

Request::Request(Network& way, const QString& address, qint64 most,
                 std::function<void(const Answer&)> handler, Progress progressed)
    : network(way), expected(most), answered(std::move(handler)) {
    ++network.underWay;
    const QUrl url(address, QUrl::StrictMode);
    if (url.scheme() != "http" && url.scheme() != "https") {
        QTimer::singleShot(0, &context, [this] { finish({}); });
        return;
    }
    QNetworkRequest request(url);
    request.setTransferTimeout(30'000);
    request.setRawHeader("Accept-Encoding", "identity");  // so that the announced length is the file's
    reply.reset(network.manager.get(request));
    reply->setReadBufferSize(1'000'000);  // a server gets no further ahead of who takes the bytes
    QObject::connect(reply.get(), &QNetworkReply::finished, &context, [this] { finish(wholeAnswer()); });
    QObject::connect(reply.get(), &QNetworkReply::readyRead, &context,
                     [this, progressed] { take(progressed); });
}

void Request::take(const Progress& progressed) {
    received += reply->readAll();
    const qint64 total = announcedLength(*reply).value_or(0);
    if (std::max<qint64>(received.size(), total) > expected)
        reply->abort();  // which may end this
    else if (progressed)
        progressed(received.size(), total);
}

/// An answer that stops before its announced end is no answer.
Answer Request::wholeAnswer() {
    if (reply->error() != QNetworkReply::NoError) return {};
    received += reply->readAll();
    const bool success = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt() / 100 == 2;
    const bool whole = announcedLength(*reply).value_or(received.size()) == received.size();
    if (!success || !whole || received.size() > expected) return {};
    return std::move(received);
}

Request::~Request() {
    if (answered) --network.underWay;
}

/// The handler may end this request, or put the next one in its place.
void Request::finish(const Answer& answer) {
    --network.underWay;
    std::exchange(answered, nullptr)(answer);
}

void Request::Later::operator()(QNetworkReply* done) const {
    done->disconnect();
    done->abort();
    done->deleteLater();
}

Reachability::Reachability(Network& way, const QString& page, std::function<void(bool)> handler)
    : network(way), address(page), changed(std::move(handler)) {
    next.setSingleShot(true);
    next.setInterval(10s);
    next.callOnTimeout([this] { ask(); });
    if (!address.isEmpty()) ask();
}

void Reachability::ask() {
    request = std::make_unique<Request>(network, address, Request::list,
                                        [this](const Answer& answer) { tell(answer.has_value()); });
}

/// The handler may end the watch.
void Reachability::tell(bool reachable) {
    next.start();
    const auto handler = changed;
    if (std::exchange(last, reachable) != reachable) handler(reachable);
}
