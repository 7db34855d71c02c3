#pragma once

#include <QByteArray>
#include <QLockFile>
#include <QString>
#include <map>
#include <memory>
#include <optional>

#include "platform/clock.h"
#include "platform/value.h"

/// The application's private files. A file is always whole: whatever happens while one is replaced, it holds
/// the old content or the new.
///
/// Files are named plainly ("quillmarsh.conf"). A name that leads anywhere else is refused like a missing
/// file.
class Storage {
public:
    explicit Storage(const QString& directory) : directory_(directory) {}  ///< made by the first write

    /// Keeps other games off these files while this lives, and clears away what a killed one has left half
    /// written. False: another game has them.
    [[nodiscard]] bool claim();

    [[nodiscard]] std::optional<Value> read(const QString& file) const;  ///< nothing if missing or damaged
    [[nodiscard]] bool write(const QString& file, const Value& value) const;
    Action writeFailed;  ///< a value waits until there is room, or the folder can be written to
    [[nodiscard]] bool writeAgain() const;     ///< retries waiting writes; true: none left
    void putAside(const QString& file) const;  ///< a damaged one, so that the next write spares it

    static constexpr qint64 largest = 10'000'000;  ///< no value that `write` accepts takes more bytes
    [[nodiscard]] std::optional<QByteArray> readBytes(const QString& file, qint64 limit = largest) const;
    [[nodiscard]] bool writeBytes(const QString& file, const QByteArray& bytes) const;

    bool exists(const QString& file) const;
    QStringList files(const QString& pattern) const;       ///< "Qm_*"
    [[nodiscard]] bool remove(const QString& file) const;  ///< true when the file is gone, or never was

    /// Where the file lies, for what opens it by itself. Empty for a name that is refused.
    QString path(const QString& file) const;

private:
    QString directory_;
    mutable std::map<QString, QByteArray> waiting_;  ///< by file
    std::unique_ptr<QLockFile> lock_;
};
