#pragma once

#include <QByteArray>
#include <QString>
#include <optional>

#include "platform/value.h"

/// The application's private files. A file is always whole: whatever happens while one is replaced, it holds
/// the old content or the new.
///
/// Files are named plainly ("quillmarsh.conf"). A name that leads anywhere else is refused like a missing
/// file.
class Storage {
public:
    explicit Storage(const QString& directory) : directory_(directory) {}  ///< made by the first write

    [[nodiscard]] std::optional<Value> read(const QString& file) const;  ///< nothing if missing or damaged
    [[nodiscard]] bool write(const QString& file, const Value& value) const;

    [[nodiscard]] std::optional<QByteArray> readBytes(const QString& file) const;
    [[nodiscard]] bool writeBytes(const QString& file, const QByteArray& bytes) const;

    bool exists(const QString& file) const;
    [[nodiscard]] bool remove(const QString& file) const;  ///< true when the file is gone, or never was

    /// Where the file lies, for what opens it by itself. Empty for a name that is refused.
    QString path(const QString& file) const;

private:
    QString directory_;
};
