#pragma once
#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QProcess>
#include <QTcpServer>
#include <QTcpSocket>
#include <functional>
#include <map>

// The maker's side of the game: a server on this very machine, and the tool that signs modules.

/// Answers each path with the bytes given for it, whatever follows its question mark, then hangs up.
class Server {
public:
    std::map<QByteArray, QByteArray> answers;
    int asked = 0;

    Server() {
        server.listen(QHostAddress::LocalHost);
        QObject::connect(&server, &QTcpServer::newConnection, [this] {
            QTcpSocket* visitor = server.nextPendingConnection();
            QObject::connect(visitor, &QTcpSocket::readyRead, visitor, [this, visitor] {
                ++asked;
                visitor->write(answers[visitor->readAll().split(' ').value(1).split('?')[0]]);
                visitor->disconnectFromHost();
            });
        });
    }
    QString address(const QString& path) const {
        return "http://127.0.0.1:" + QString::number(server.serverPort()) + path;
    }

private:
    QTcpServer server;
};

/// Answers take real time, whatever the game's clock says.
inline void waitUntil(const std::function<bool()>& met) {
    QElapsedTimer time;
    for (time.start(); !met() && time.elapsed() < 5000;)
        QCoreApplication::processEvents(QEventLoop::AllEvents, 50);
    EXPECT_TRUE(met()) << "gave up waiting";
}

/// Runs the signing tool and gives what it prints.
inline QByteArray sign(const QStringList& arguments) {
    QProcess tool;
    tool.start(SIGN_TOOL, arguments);
    EXPECT_TRUE(tool.waitForFinished() && tool.exitCode() == 0) << tool.readAllStandardError().toStdString();
    return tool.readAllStandardOutput().trimmed();
}
