#pragma once
#include <QStringList>

/// What the makers of sounds need of the machine. All of it throws when it can't be done.

[[noreturn]] void fail(const QString& reason);
QByteArray read(const QString& path);
void write(const QString& path, const QByteArray& content);
QByteArray run(const QString& program, const QStringList& arguments,
               const QByteArray& input = {});  ///< its output
