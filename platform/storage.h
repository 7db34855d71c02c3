#pragma once

#include <QByteArray>
#include <QLockFile>
#include <QString>
#include <map>
#include <memory>
#include <optional>

#include "platform/clock.h"
#include "platform/value.h"

/// The application's private files. They are replaced atomically: whatever happens meanwhile, a file has the
/// old content or the new.
///
/// File names have no folder ("quillmarsh.conf"). Any other name is refused: such a file can't be read or
/// written.
class Storage {
public:
    explicit Storage(const QString& directory) : directory_(directory) {}  ///< the folder is made when needed

    /// Locks these files against other running copies of the game while this object exists, and deletes what
    /// a killed copy left half written. False if another copy has locked them.
    [[nodiscard]] bool claim();

    [[nodiscard]] std::optional<Value> read(const QString& file) const;  ///< empty if missing or damaged
    [[nodiscard]] bool write(const QString& file, const Value& value) const;
    Action writeFailed;  ///< called if the disk is full, for example; the value waits for writeAgain()
    [[nodiscard]] bool writeAgain() const;     ///< writes the waiting values; true if none is left
    void putAside(const QString& file) const;  ///< renames a damaged file, so that no write replaces it

    static constexpr qint64 largest = 10'000'000;  ///< bytes; a value that `write` accepts never takes more
    [[nodiscard]] std::optional<QByteArray> readBytes(const QString& file, qint64 limit = largest) const;
    [[nodiscard]] bool writeBytes(const QString& file, const QByteArray& bytes) const;

    bool exists(const QString& file) const;
    QStringList files(const QString& pattern) const;       ///< `pattern` is "Qm_*", for example
    [[nodiscard]] bool remove(const QString& file) const;  ///< true if the file is gone, or never existed

    /// The path of the file, for code that opens it by itself. Empty if the name is refused.
    QString path(const QString& file) const;

private:
    QString directory_;
    mutable std::map<QString, QByteArray> waiting_;  ///< values that couldn't be written yet, by file name
    std::unique_ptr<QLockFile> lock_;
};
