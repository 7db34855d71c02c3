#include "tools/sound/system.h"

#include <QFile>
#include <QProcess>
#include <stdexcept>

void fail(const QString& reason) { throw std::runtime_error(reason.toStdString()); }

QByteArray read(const QString& path) {
    QFile file(path);
    if (!file.open(QFile::ReadOnly)) fail(path + ": " + file.errorString());
    return file.readAll();
}

void write(const QString& path, const QByteArray& content) {
    QFile file(path);
    if (!file.open(QFile::WriteOnly) || file.write(content) < 0 || !file.flush())
        fail(path + ": " + file.errorString());
}

QByteArray run(const QString& program, const QStringList& arguments, const QByteArray& input) {
    QProcess process;
    process.start(program, arguments);
    process.write(input);
    process.closeWriteChannel();
    if (!process.waitForFinished(-1) || process.exitStatus() != QProcess::NormalExit ||
        process.exitCode() != 0)
        fail(program + ' ' + arguments.join(' ') + ": " + process.errorString() + '\n' +
             QString::fromLocal8Bit(process.readAllStandardError()));
    return process.readAllStandardOutput();
}
