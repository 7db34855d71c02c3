#include "platform/network.h"

#include <QDebug>
#include <QNetworkReply>
#include <QTimer>

static std::optional<qint64> announcedLength(const QNetworkReply& reply) {
    const QVariant length = reply.header(QNetworkRequest::ContentLengthHeader);
    return length.isValid() ? std::optional(length.toLongLong()) : std::nullopt;
}

static bool isSafe(const QUrl& address) {
    static const QStringList thisMachine{"127.0.0.1", "::1", "localhost"};
    return address.scheme() == "https" ||
           (address.scheme() == "http" && thisMachine.contains(address.host()));
}

Request::Request(Network& way, qint64 most, std::function<void(const Response&)> handler)
    : network(way), expected(most), answered(std::move(handler)) {
    ++network.underWay;
}

Request::Request(Network& way, const QString& address, qint64 most,
                 std::function<void(const Answer&)> handler, Progress progressed)
    : Request(way, most, [handler = std::move(handler)](const Response& response) {
          handler(response.succeeded() ? Answer(response.content) : Answer());
      }) {
    send({address}, QNetworkRequest::UserVerifiedRedirectPolicy, progressed);
}

Request::Request(Network& way, const Message& message, qint64 most,
                 std::function<void(const Response&)> handler)
    : Request(way, most, std::move(handler)) {
    send(message, QNetworkRequest::ManualRedirectPolicy, {});
}

void Request::send(const Message& message, QNetworkRequest::RedirectPolicy redirects,
                   const Progress& progressed) {
    const QUrl url(message.address, QUrl::StrictMode);
    if (!isSafe(url)) {
        QTimer::singleShot(0, &context, [this] { finish({}); });
        return;
    }
    QNetworkRequest request(url);
    request.setTransferTimeout(30'000);
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, redirects);
    for (const auto cookies :
         {QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::CookieSaveControlAttribute})
        request.setAttribute(cookies, QNetworkRequest::Manual);  // none are kept, none are sent
    request.setRawHeader("Accept-Language", "*");                // the player's is nobody's business
    request.setRawHeader("Accept-Encoding", "identity");         // so that the announced length is the file's
    for (const auto& [name, value] : message.headers) request.setRawHeader(name, value);
    reply.reset(message.method == "GET"
                    ? network.manager.get(request)
                    : network.manager.sendCustomRequest(request, message.method, message.body));
    reply->setReadBufferSize(1'000'000);  // a server gets no further ahead of who takes the bytes
    QObject::connect(reply.get(), &QNetworkReply::redirected, &context, [this](const QUrl& next) {
        isSafe(next) ? Q_EMIT reply->redirectAllowed() : reply->abort();
    });
    QObject::connect(reply.get(), &QNetworkReply::finished, &context, [this] { finish(response()); });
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
Response Request::response() {
    constexpr int firstOfServers = 200;  // an error below is one of the way there
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const bool refused = reply->error() >= firstOfServers && status >= 400;
    if (reply->error() != QNetworkReply::NoError)
        qWarning() << reply->url().toString() << status << reply->errorString();
    if (reply->error() != QNetworkReply::NoError && !refused) return {};  // HTTP/2 also cuts a success short
    received += reply->readAll();
    const bool whole = announcedLength(*reply).value_or(received.size()) == received.size();
    if (!whole || received.size() > expected) return {};
    return {status, std::move(received), reply->rawHeader("ETag")};
}

Request::~Request() {
    if (answered) --network.underWay;
}

/// The handler may end this request, or put the next one in its place.
void Request::finish(const Response& response) {
    --network.underWay;
    std::exchange(answered, nullptr)(response);
}

void Request::Later::operator()(QNetworkReply* done) const {
    done->disconnect();
    done->abort();
    done->deleteLater();
}
