#pragma once
#include <QHash>

#include "platform/machine.h"
#include "records/configuration.h"

/// The files of the levels. The first ones come with the application; the others are fetched from the maker's
/// server when they are played, and kept until they are completed or a newer version is out.
class LevelFiles {
public:
    LevelFiles(Machine& machine, Configuration& configuration)
        : machine_(machine), configuration_(configuration) {}

    bool canBePlayed(int level) const;              ///< it is here, or there is a server to fetch it from
    std::optional<int> firstFrom(int level) const;  ///< that can be played: some numbers have no case

    static bool isPackaged(int level) { return level <= offcount; }
    bool isStored(int level) const { return machine_.storage.exists(name(level)); }

    /// None when it can't be opened now. A stored file that never will be is deleted: it is damaged, not this
    /// very level, or made for another edition of the game.
    [[nodiscard]] std::unique_ptr<Module> open(int level);

    void fetchFrom(const QString& folder) { srcUrl_ = folder; }
    QString address(int level) const;                             ///< empty: this build has no server
    [[nodiscard]] bool store(int level, const QByteArray& file);  ///< false: no room, or it would never open

    void removeLeftovers();  ///< of a game that was killed over a file
    void DeleteFile(int level);
    void DeleteFileCheck();  ///< of all completed levels

    void levelVersionCheckFun();  ///< asks the server for the newest versions
    void deleteOutdated();

private:
    static constexpr int offcount = 8;
    static QString module(int level) { return "Qm_" + QString::number(level); }
    static QString name(int level) { return Module::fileName(module(level)); }
    std::optional<SignedModule> check(int level, const QByteArray& file) const;
    void read(const QByteArray& versionList);
    QString packagedFile(int level) const { return machine_.build.trust.folder + '/' + name(level); }
    static QString versionKey(int level) { return "L" + QString::number(level); }
    int storedVersion(int level) const { return configuration_.number(versionKey(level), 1); }

    Machine& machine_;
    Configuration& configuration_;
    QString srcUrl_ = machine_.build.levelFolder;
    std::unique_ptr<Request> versionList_;
    QHash<int, int> LevelVersionCheck_;  ///< level -> newest version
};
