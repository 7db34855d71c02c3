#pragma once
#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QProcess>
#include <QTemporaryDir>
#include <functional>

#include "tests/play/makersserver.h"

// The maker's side of the game: a server on this machine, and the tool that signs modules.

/// Waits in real time, up to 5 seconds: the server doesn't follow the game's clock.
inline void waitUntil(const std::function<bool()>& met) {
    QElapsedTimer time;
    for (time.start(); !met() && time.elapsed() < 5000;)
        QCoreApplication::processEvents(QEventLoop::AllEvents, 50);
    EXPECT_TRUE(met()) << "gave up waiting";
}

/// Runs the signing tool, and returns what it prints.
inline QByteArray sign(const QStringList& arguments) {
    QProcess tool;
    tool.start(SIGN_TOOL, arguments);
    EXPECT_TRUE(tool.waitForFinished() && tool.exitCode() == 0) << tool.readAllStandardError().toStdString();
    return tool.readAllStandardOutput().trimmed();
}

/// The file of a module from this build, not signed yet.
inline QByteArray built(const QString& module) {
    QFile file(Module::packaged(module));
    EXPECT_TRUE(file.open(QIODevice::ReadOnly));
    return file.readAll();
}

/// The module as players get it: signed, for this name and version.
inline QByteArray published(
    const QByteArray& module, const QString& name, int version, const QString& secretKey = SERVED "/secret") {
    const QTemporaryDir folder;
    QFile file(folder.filePath(Module::fileName(name)));
    EXPECT_TRUE(file.open(QIODevice::WriteOnly) && file.write(module) == module.size());
    file.close();
    sign({secretKey, QString::number(version), file.fileName()});
    EXPECT_TRUE(file.open(QIODevice::ReadOnly));
    return file.readAll();
}
