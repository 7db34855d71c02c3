#pragma once
#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>
#include <map>
#include <optional>
#include <vector>

/// A request to the server.
struct Visit {
    QByteArray method, path, query;            ///< `query` is what follows the question mark
    std::map<QByteArray, QByteArray> headers;  ///< by name, in lower case
    QByteArray body;
};

/// A server on this machine. Answers each path with the bytes given for it, then hangs up.
class Server {
public:
    std::map<QByteArray, QByteArray> answers;
    std::vector<Visit> visits;
    QByteArray endless;  ///< sent after each answer, again and again, as long as the client stays connected
    qint64 sent = 0;
    int asked = 0;
    bool answering = true;  ///< false: it makes each client wait two seconds, then hangs up
    int late = 0;           ///< milliseconds before each answer

    explicit Server(const QHostAddress& at = QHostAddress::LocalHost) {
        server.listen(at);
        QObject::connect(&server, &QTcpServer::newConnection, [this] {
            QTcpSocket* visitor = server.nextPendingConnection();
            QObject::connect(
                visitor, &QTcpSocket::readyRead, visitor, [this, visitor, heard = QByteArray()]() mutable {
                    heard += visitor->readAll();
                    if (const auto visit = understood(heard)) welcome(*visit, *visitor);
                });
            QObject::connect(visitor, &QTcpSocket::bytesWritten, visitor, [this, visitor](qint64 bytes) {
                sent += bytes;
                while (!endless.isEmpty() && visitor->bytesToWrite() < 1'000'000) visitor->write(endless);
            });
        });
    }
    virtual ~Server() = default;

    QString address(const QString& path) const {
        return "http://" + server.serverAddress().toString() + ':' + QString::number(server.serverPort()) +
               path;
    }
    static QByteArray answer(const QByteArray& content, const QByteArray& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + QByteArray::number(content.size()) +
               "\r\n\r\n" + content;
    }

protected:
    virtual QByteArray answerTo(Visit visit) { return answers[visit.path]; }

private:
    /// Reads a request. Empty until all of it has arrived.
    static std::optional<Visit> understood(const QByteArray& heard) {
        const qsizetype end = heard.indexOf("\r\n\r\n");
        if (end < 0) return {};
        QByteArrayList lines = heard.left(end).split('\n');
        const QByteArrayList first = lines.takeFirst().split(' ');
        const QByteArrayList address = first.value(1).split('?');
        Visit visit{first.value(0), address[0], address.value(1), {}, heard.mid(end + 4)};
        for (const QByteArray& line : lines) {
            const qsizetype colon = line.indexOf(':');
            visit.headers[line.left(colon).toLower()] = line.mid(colon + 1).trimmed();
        }
        if (visit.body.size() < visit.headers["content-length"].toLongLong()) return {};
        return visit;
    }

    void welcome(const Visit& visit, QTcpSocket& visitor) {
        ++asked;
        visits.push_back(visit);
        if (!answering) return QTimer::singleShot(2000, &visitor, &QTcpSocket::disconnectFromHost);
        const QByteArray reply = answerTo(visit);
        const auto send = [this, &visitor, reply] {
            visitor.write(reply);
            if (endless.isEmpty()) visitor.disconnectFromHost();
        };
        late ? QTimer::singleShot(late, &visitor, send) : send();
    }

    QTcpServer server;
};
