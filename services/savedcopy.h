#pragma once
#include "records/configuration.h"
#include "services/devicegrant.h"

/// The copy of the game in the player's account: one JSON text at one address. Other devices write there too,
/// so the game remembers which copy it is based on, and replaces only that one.
class SavedCopy {
public:
    struct Snapshot {
        std::optional<Object> game;  ///< not set: no copy exists; empty object: the copy can't be read
        QByteArray version;          ///< the server's version tag (ETag)
        QString hash;                ///< hash of the copy's text
    };
    SavedCopy(DeviceGrant& account, Configuration& configuration, QString address)
        : account_(account), configuration_(configuration), address_(std::move(address)) {}

    bool exists() const { return account_.exists() && !address_.isEmpty(); }
    /// Calls `loaded` with the copy, or with nothing if the request failed.
    void load(const std::function<void(const std::optional<Snapshot>&)>& loaded);

    /// True if this game is based on the copy, or if the player declined the copy.
    bool isFollowed(const Snapshot& copy) const;
    void follow(const Snapshot& copy) { remember({copy.hash}); }

    enum class Answer { saved, refused, none };  ///< refused: another copy is there; none: the request failed
    /// Replaces the loaded copy, `before`, by this game. If another copy was saved since, that one stays.
    void save(const Snapshot& before, const std::function<void(Answer)>& done);

private:
    void remember(const QStringList& hashes);

    DeviceGrant& account_;
    Configuration& configuration_;
    const QString address_;
};
