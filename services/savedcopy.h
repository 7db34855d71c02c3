#pragma once
#include "records/configuration.h"
#include "services/devicegrant.h"

/// The copy of the game that goes with the player's account: one JSON text at one address. Other devices
/// write there, too. So the game remembers which copy it has grown from, and takes the place of no other one.
class SavedCopy {
public:
    struct Kept {
        std::optional<Object> game;  ///< nothing: there was never one. An empty one: it can't be read
        QByteArray version;          ///< as the server calls it
        QString mark;                ///< of this very text
    };
    SavedCopy(DeviceGrant& account, Configuration& configuration, QString address)
        : account_(account), configuration_(configuration), address_(std::move(address)) {}

    bool exists() const { return account_.exists() && !address_.isEmpty(); }
    void load(const std::function<void(const std::optional<Kept>&)>& loaded);  ///< nothing: nobody knows

    bool isFollowed(const Kept& copy) const;  ///< this game has grown from it, or the player has declined it
    void follow(const Kept& copy) { remember({copy.mark}); }

    /// The game takes the place of the copy that was loaded, and of nothing else.
    enum class Answer { saved, refused, none };  ///< refused: another one is there
    void save(const Kept& before, const std::function<void(Answer)>& done);

private:
    void remember(const QStringList& marks);

    DeviceGrant& account_;
    Configuration& configuration_;
    const QString address_;
};
