#pragma once
#include <QFile>
#include <QTcpServer>
#include <QTcpSocket>
#include <map>

#include "platform/machine.h"

/// A server on this very machine. Answers each path with the bytes given for it, whatever follows its
/// question mark, then hangs up.
class Server {
public:
    std::map<QByteArray, QByteArray> answers;
    QByteArray endless;  ///< sent after each answer, again and again, as long as the visitor stays
    qint64 sent = 0;
    int asked = 0;
    bool answering = true;  ///< else it keeps everybody waiting

    Server() {
        server.listen(QHostAddress::LocalHost);
        QObject::connect(&server, &QTcpServer::newConnection, [this] {
            QTcpSocket* visitor = server.nextPendingConnection();
            QObject::connect(visitor, &QTcpSocket::readyRead, visitor, [this, visitor] {
                ++asked;
                if (!answering) return;
                visitor->write(answers[visitor->readAll().split(' ').value(1).split('?')[0]]);
                if (endless.isEmpty()) visitor->disconnectFromHost();
            });
            QObject::connect(visitor, &QTcpSocket::bytesWritten, visitor, [this, visitor](qint64 bytes) {
                sent += bytes;
                while (!endless.isEmpty() && visitor->bytesToWrite() < 1'000'000) visitor->write(endless);
            });
        });
    }
    QString address(const QString& path) const {
        return "http://127.0.0.1:" + QString::number(server.serverPort()) + path;
    }
    static QByteArray answer(const QByteArray& content) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + QByteArray::number(content.size()) + "\r\n\r\n" +
               content;
    }

private:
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
        return build;
    }

    const QByteArray module = file("Qm_9.so");

private:
    static QByteArray file(const QString& name) {
        QFile file(SERVED "/" + name);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
};
