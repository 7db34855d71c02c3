#include "platform/storage.h"

#include <QDebug>
#include <QDir>
#include <QFile>
#include <QSaveFile>

#include "platform/encoding.h"

bool Storage::claim() {
    QDir().mkpath(directory_);
    lock_ = std::make_unique<QLockFile>(directory_ + "/lock");
    lock_->setStaleLockTime(0);
    lock_->removeStaleLockFile();  // left by a killed game; the system protects a running game's lock
    // Other errors, such as a full disk, are no reason to refuse.
    if (!lock_->tryLock(0) && lock_->error() == QLockFile::LockFailedError) return false;
    for (const QString& unfinished : files("*.*.??????"))  // temporary files of a killed game
        if (!remove(unfinished)) qWarning() << unfinished << "could not be deleted";
    return true;
}

std::optional<Value> Storage::read(const QString& file) const {
    const std::optional<QByteArray> bytes = readBytes(file);
    return bytes ? fromAmf3(*bytes) : std::nullopt;
}

/// A file that already has this content isn't written again: the player would wait for the disk.
bool Storage::write(const QString& file, const Value& value) const {
    const std::optional<QByteArray> bytes = toAmf3(value);
    if (!bytes) return false;
    waiting_.erase(file);
    if (readBytes(file) == bytes || writeBytes(file, *bytes)) return true;
    waiting_[file] = *bytes;
    if (writeFailed) writeFailed();
    return false;
}

bool Storage::writeAgain() const {
    std::erase_if(waiting_, [this](const auto& entry) { return writeBytes(entry.first, entry.second); });
    return waiting_.empty();
}

void Storage::putAside(const QString& file) const {
    if (!exists(file) || QFileInfo(path(file)).size() == 0) return;
    const QString kept = path(file) + ".damaged";
    QFile::remove(kept);
    if (!QFile::rename(path(file), kept)) qWarning() << file << "is damaged and could not be put aside";
}

std::optional<QByteArray> Storage::readBytes(const QString& file, qint64 limit) const {
    QFile source(path(file));
    if (!exists(file) || source.size() > limit || !source.open(QIODevice::ReadOnly)) return {};
    const QByteArray bytes = source.readAll();
    if (source.error() != QFile::NoError) return {};
    return bytes;
}

bool Storage::writeBytes(const QString& file, const QByteArray& bytes) const {
    if (path(file).isEmpty() || !QDir().mkpath(directory_)) return false;
    QSaveFile target(path(file));
    return target.open(QIODevice::WriteOnly) && target.write(bytes) == bytes.size() &&
           target.flush() &&  // commit() alone would accept a file that didn't fit on the disk
           target.commit();
}

bool Storage::exists(const QString& file) const { return QFileInfo(path(file)).isFile(); }

QStringList Storage::files(const QString& pattern) const {
    return QDir(directory_).entryList({pattern}, QDir::Files);
}

bool Storage::remove(const QString& file) const { return !exists(file) || QFile::remove(path(file)); }

QString Storage::path(const QString& file) const {
    const bool plain = !file.isEmpty() && file != "." && file != ".." && !file.contains('/') &&
                       !file.contains('\\') && !file.contains(QChar(0));
    return plain ? directory_ + '/' + file : QString();
}
