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

Request::Request(Network& network, qint64 expected, std::function<void(const Response&)> answered)
    : network_(network), expected_(expected), answered_(std::move(answered)) {
    ++network_.underWay_;
}

Request::Request(Network& network, const QString& address, qint64 expected,
    std::function<void(const Download&)> answered, Progress progressed)
    : Request(network, expected, [answered = std::move(answered)](const Response& response) {
          answered(response.succeeded() ? Download(response.content) : Download());
      }) {
    send({address}, QNetworkRequest::UserVerifiedRedirectPolicy, progressed);
}

Request::Request(
    Network& network, const Message& message, qint64 expected, std::function<void(const Response&)> answered)
    : Request(network, expected, std::move(answered)) {
    send(message, QNetworkRequest::ManualRedirectPolicy, {});
}

void Request::send(
    const Message& message, QNetworkRequest::RedirectPolicy redirects, const Progress& progressed) {
    const QUrl url(message.address, QUrl::StrictMode);
    if (!isSafe(url)) {
        QTimer::singleShot(0, &context_, [this] { finish({}); });
        return;
    }
    QNetworkRequest request(url);
    request.setTransferTimeout(30'000);
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, redirects);
    for (const auto cookies :
        {QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::CookieSaveControlAttribute})
        request.setAttribute(cookies, QNetworkRequest::Manual);  // no cookies are kept or sent
    request.setRawHeader("Accept-Language", "*");                // keeps the player's language private
    request.setRawHeader("Accept-Encoding", "identity");  // no compression: the announced length is exact
    for (const auto& [name, value] : message.headers) request.setRawHeader(name, value);
    reply_.reset(message.method == "GET"
                     ? network_.manager_.get(request)
                     : network_.manager_.sendCustomRequest(request, message.method, message.body));
    reply_->setReadBufferSize(1'000'000);  // limits how much can arrive before it is read
    QObject::connect(reply_.get(), &QNetworkReply::redirected, &context_,
        [this](const QUrl& next) { isSafe(next) ? Q_EMIT reply_->redirectAllowed() : reply_->abort(); });
    QObject::connect(reply_.get(), &QNetworkReply::finished, &context_, [this] { finish(response()); });
    QObject::connect(
        reply_.get(), &QNetworkReply::readyRead, &context_, [this, progressed] { take(progressed); });
}

void Request::take(const Progress& progressed) {
    received_ += reply_->readAll();
    const qint64 total = announcedLength(*reply_).value_or(0);
    if (std::max<qint64>(received_.size(), total) > expected_)
        reply_->abort();  // may delete this request
    else if (progressed)
        progressed(received_.size(), total);
}

/// An answer that is shorter than announced counts as none.
Response Request::response() {
    constexpr int firstOfServers = 200;  // lower codes are network or proxy errors
    const int status = reply_->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const bool refused = reply_->error() >= firstOfServers && status >= 400;
    if (reply_->error() != QNetworkReply::NoError)
        qWarning() << reply_->url().toString() << status << reply_->errorString();
    // Over HTTP/2, even an answer with a success status can be cut short. It has an error then.
    if (reply_->error() != QNetworkReply::NoError && !refused) return {};
    received_ += reply_->readAll();
    const bool whole = announcedLength(*reply_).value_or(received_.size()) == received_.size();
    if (!whole || received_.size() > expected_) return {};
    return {status, std::move(received_), reply_->rawHeader("ETag")};
}

Request::~Request() {
    if (answered_) --network_.underWay_;
}

/// The handler may delete this request, or put the next one in its place.
void Request::finish(const Response& response) {
    --network_.underWay_;
    std::exchange(answered_, nullptr)(response);
}

void Request::Later::operator()(QNetworkReply* done) const {
    done->disconnect();
    done->abort();
    done->deleteLater();
}
