#pragma once
#include <QHash>

#include "platform/machine.h"
#include "records/configuration.h"

/// The files of the levels. The first ones come with the application; the others are fetched from the maker's
/// server when they are played, and kept until they are completed or a newer one has taken their place.
class LevelFiles {
public:
    LevelFiles(Machine& machine, Configuration& configuration)
        : machine_(machine), configuration_(configuration) {}

    bool canBePlayed(int level) const;              ///< it is here, or there is a server to fetch it from
    std::optional<int> firstFrom(int level) const;  ///< that can be played: some numbers have no case

    static bool isPackaged(int level) { return level <= offcount; }
    bool isStored(int level) const { return machine_.storage.exists(name(level)); }

    /// None when it isn't here, or can't be opened.
    enum class Version { newest, any };  ///< newest: none, either, when the server has a newer one
    [[nodiscard]] std::unique_ptr<Module> open(int level, Version wanted) const;

    void fetchFrom(const QString& folder) { srcUrl_ = folder; }
    QString address(int level) const;  ///< empty: this build has no server
    /// Nothing if what came from there will never run here.
    [[nodiscard]] std::optional<SignedModule> check(int level, const QByteArray& fetched) const;
    void store(int level, const SignedModule& fetched);  ///< in place of the one before

    void DeleteFile(int level);

    void levelVersionCheckFun();  ///< asks the server for the newest versions

private:
    static constexpr int offcount = 8;
    static QString module(int level) { return "Qm_" + QString::number(level); }
    static QString name(int level) { return Module::fileName(module(level)); }
    QString folder(const QString& server) const;  ///< of this edition of the game
    QString packagedFile(int level) const { return machine_.build.trust.folder + '/' + name(level); }
    static QString versionKey(int level) { return "L" + QString::number(level); }

    Machine& machine_;
    Configuration& configuration_;
    QString srcUrl_ = machine_.build.levelFolder;
    std::unique_ptr<Request> versionList_;
    QHash<int, int> LevelVersionCheck_;  ///< level -> newest version
};
