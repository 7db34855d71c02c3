#pragma once
#include <QFile>
#include <QTcpServer>
#include <QTcpSocket>
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "platform/machine.h"

/// What a visitor asks of the server.
struct Visit {
    QByteArray method, path;                   ///< without what follows its question mark
    std::map<QByteArray, QByteArray> headers;  ///< by their names in small letters
    QByteArray body;
};

/// A server on this very machine. Answers each path with the bytes given for it, then hangs up.
class Server {
public:
    std::map<QByteArray, QByteArray> answers;
    std::function<QByteArray(const Visit&)> service;  ///< answers in their place
    std::vector<Visit> visits;
    QByteArray endless;  ///< sent after each answer, again and again, as long as the visitor stays
    qint64 sent = 0;
    int asked = 0;
    bool answering = true;  ///< else it keeps everybody waiting

    explicit Server(const QHostAddress& at = QHostAddress::LocalHost) {
        server.listen(at);
        QObject::connect(&server, &QTcpServer::newConnection, [this] {
            QTcpSocket* visitor = server.nextPendingConnection();
            QObject::connect(visitor, &QTcpSocket::readyRead, visitor,
                             [this, visitor, heard = QByteArray()]() mutable {
                                 heard += visitor->readAll();
                                 if (const auto visit = understood(heard)) welcome(*visit, *visitor);
                             });
            QObject::connect(visitor, &QTcpSocket::bytesWritten, visitor, [this, visitor](qint64 bytes) {
                sent += bytes;
                while (!endless.isEmpty() && visitor->bytesToWrite() < 1'000'000) visitor->write(endless);
            });
        });
    }
    QString address(const QString& path) const {
        return "http://" + server.serverAddress().toString() + ':' + QString::number(server.serverPort()) +
               path;
    }
    static QByteArray answer(const QByteArray& content, const QByteArray& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + QByteArray::number(content.size()) +
               "\r\n\r\n" + content;
    }

private:
    /// Nothing, until all of it has come.
    static std::optional<Visit> understood(const QByteArray& heard) {
        const qsizetype end = heard.indexOf("\r\n\r\n");
        if (end < 0) return {};
        QByteArrayList lines = heard.left(end).split('\n');
        const QByteArrayList first = lines.takeFirst().split(' ');
        Visit visit{first.value(0), first.value(1).split('?')[0], {}, heard.mid(end + 4)};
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
        if (!answering) return;
        visitor.write(service ? service(visit) : answers[visit.path]);
        if (endless.isEmpty()) visitor.disconnectFromHost();
    }

    QTcpServer server;
};

/// The server of a maker who has one more case than lies in the package, a small one, number 9.
class MakersServer : public Server {
public:
    MakersServer() { answers["/Qm_9.so"] = answer(module); }

    /// The newest version of the game, with the wish that players fetch it: YES or NO.
    void announce(const QByteArray& version, const QByteArray& offer = "YES") {
        answers["/quill_marsh/android_assets/quillmarsh.xml"] =
            answer("<product><Vessarinev7 id='" + version + "'/><UpdatePanel id='" + offer + "'/></product>");
    }

    Build build() const {
        Build build;
        build.trust.publicKey = QByteArray::fromHex(file("key"));
        build.levelFolder = build.contentServer = address("/");
        build.storePage = "https://store.example/game";
        build.makerPage = "https://store.example/maker";
        build.facebookPage = "https://friends.example/";
        build.instagramPage = "https://pictures.example/";
        build.twitterPage = "https://words.example/";
        build.whatsappChat = "https://chat.example/";
        build.feedbackMail = "help@maker.example";
        build.otherGames.clear();
        for (int game = 1; game <= 12; ++game)
            build.otherGames << "https://store.example/other" + QString::number(game);
        build.solutionVideos = {{1, 0, "https://video.example/1"}, {2, 1, "https://video.example/2-1"}};
        return build;
    }

    const QByteArray module = file("Qm_9.so");

private:
    static QByteArray file(const QString& name) {
        QFile file(SERVED "/" + name);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
};
