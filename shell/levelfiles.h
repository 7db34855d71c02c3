#pragma once
#include <QHash>

#include "platform/machine.h"
#include "records/configuration.h"

/// The files of the levels. The first ones come with the application. The others are fetched from the maker's
/// server when they are played, and kept until the level is completed or a newer file replaces them.
class LevelFiles {
public:
    LevelFiles(Machine& machine, Configuration& configuration)
        : machine_(machine), configuration_(configuration) {}

    bool canBePlayed(int level) const;  ///< the level's file is here, or can be fetched from a server
    /// This level, or else the next one that can be played: some numbers have no case.
    std::optional<int> firstFrom(int level) const;
    /// This level, or else the next one that can be played, or else the last one before it.
    int nearest(int level) const;

    static bool isPackaged(int level) { return level <= offcount; }
    bool isStored(int level) const { return machine_.storage.exists(name(level)); }

    enum class Version { newest, any };  ///< newest: don't open a file if the server has a newer one
    /// Null if the level's file isn't here, is too old for `wanted`, or can't be opened.
    [[nodiscard]] std::unique_ptr<Module> open(int level, Version wanted) const;

    void fetchFrom(const QString& folder) { srcUrl_ = folder; }
    QString address(int level) const;  ///< empty if this build has no server
    /// Empty if the fetched file will never run here.
    [[nodiscard]] std::optional<SignedModule> check(int level, const QByteArray& fetched) const;
    void store(int level, const SignedModule& fetched);  ///< replaces the level's older file

    void DeleteFile(int level);

    void levelVersionCheckFun();  ///< asks the server for the newest version of each level

private:
    static constexpr int offcount = 8;
    static QString module(int level) { return "Qm_" + QString::number(level); }
    static QString name(int level) { return Module::fileName(module(level)); }
    QString folder(const QString& server) const;  ///< the server's folder for this edition of the game
    QString packagedFile(int level) const { return machine_.build.trust.folder + '/' + name(level); }
    static QString versionKey(int level) { return "L" + QString::number(level); }

    Machine& machine_;
    Configuration& configuration_;
    QString srcUrl_ = machine_.build.levelFolder;
    std::unique_ptr<Request> versionList_;
    QHash<int, int> LevelVersionCheck_;  ///< level -> newest version
};
