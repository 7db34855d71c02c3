#include "platform/storage.h"

#include <QDir>
#include <QFile>
#include <QSaveFile>

#include "platform/encoding.h"

std::optional<Value> Storage::read(const QString& file) const {
    const std::optional<QByteArray> bytes = readBytes(file);
    return bytes ? fromAmf3(*bytes) : std::nullopt;
}

bool Storage::write(const QString& file, const Value& value) const {
    const std::optional<QByteArray> bytes = toAmf3(value);
    return bytes && writeBytes(file, *bytes);
}

std::optional<QByteArray> Storage::readBytes(const QString& file) const {
    QFile source(path(file));
    if (!exists(file) || !source.open(QIODevice::ReadOnly)) return {};
    const QByteArray bytes = source.readAll();
    if (source.error() != QFile::NoError) return {};
    return bytes;
}

bool Storage::writeBytes(const QString& file, const QByteArray& bytes) const {
    if (path(file).isEmpty() || !QDir().mkpath(directory_)) return false;
    QSaveFile target(path(file));
    return target.open(QIODevice::WriteOnly) && target.write(bytes) == bytes.size() && target.commit();
}

bool Storage::exists(const QString& file) const { return QFileInfo(path(file)).isFile(); }

bool Storage::remove(const QString& file) const { return !exists(file) || QFile::remove(path(file)); }

QString Storage::path(const QString& file) const {
    const bool plain = !file.isEmpty() && file != "." && file != ".." && !file.contains('/') &&
                       !file.contains('\\') && !file.contains(QChar(0));
    return plain ? directory_ + '/' + file : QString();
}
