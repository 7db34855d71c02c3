#pragma once
#include <QStringList>

// Helpers for files and other programs. Every function here throws on failure.

[[noreturn]] void fail(const QString& reason);
QByteArray read(const QString& path);
void write(const QString& path, const QByteArray& content);
QByteArray run(
    const QString& program, const QStringList& arguments, const QByteArray& input = {});  ///< returns stdout
