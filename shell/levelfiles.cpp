#include "shell/levelfiles.h"

#include <QDebug>
#include <QFile>

#include "shell/serverlist.h"

bool LevelFiles::canBePlayed(int level) const {
    if (level < 1 || level > saved::levels) return false;
    if (isPackaged(level)) return QFile::exists(packagedFile(level));
    return isStored(level) || !address(level).isEmpty();
}

std::optional<int> LevelFiles::firstFrom(int level) const {
    for (; level <= saved::levels; ++level)
        if (canBePlayed(level)) return level;
    return {};
}

int LevelFiles::nearest(int level) const {
    level = std::clamp(level, 1, saved::levels);
    if (const std::optional<int> next = firstFrom(level)) return *next;
    while (level > 1 && !canBePlayed(level)) --level;
    return level;
}

std::unique_ptr<Module> LevelFiles::open(int level, Version wanted) const {
    const Module::Trust& trust = machine_.build.trust;
    if (isPackaged(level)) return Module::open(packagedFile(level), trust);
    const auto file = machine_.storage.readBytes(name(level), Module::largest);
    if (!file) return {};
    const auto stored = SignedModule::check(*file, module(level), trust, machine_.storage.path(name(level)));
    const bool isOld = stored && stored->version() < LevelVersionCheck_.value(level);
    return stored && (wanted == Version::any || !isOld) ? stored->open() : nullptr;
}

/// Each edition of the game has its own folder on the server, so that an old game still finds cases that it
/// can run.
QString LevelFiles::folder(const QString& server) const {
    return server.isEmpty() ? QString() : server + machine_.build.trust.edition + '/';
}

/// The version in the address keeps caches from answering with an older file.
QString LevelFiles::address(int level) const {
    if (srcUrl_.isEmpty()) return {};
    return folder(srcUrl_) + name(level) + '?' + QString::number(LevelVersionCheck_.value(level));
}

std::optional<SignedModule> LevelFiles::check(int level, const QByteArray& fetched) const {
    return SignedModule::check(
        fetched, module(level), machine_.build.trust, address(level), LevelVersionCheck_.value(level));
}

void LevelFiles::store(int level, const SignedModule& fetched) {
    if (machine_.storage.writeBytes(name(level), fetched.file()))
        configuration_.set(versionKey(level), fetched.version());
    else
        qWarning() << name(level) << "could not be written";  // it is fetched again next time
}

void LevelFiles::DeleteFile(int level) {
    if (!isPackaged(level) && !machine_.storage.remove(name(level)))
        qWarning() << name(level) << "could not be deleted";
}

// ---------------------------------------------------------------- versions

void LevelFiles::levelVersionCheckFun() {
    if (machine_.build.levelFolder.isEmpty()) return;
    const QString address = folder(machine_.build.levelFolder) + "LevelVersionCheck.xml";
    const auto read = [this, address](const Download& answer) {
        if (!answer) return;
        const QHash<QString, QString> versions = readServerList(*answer, address);
        for (int level = 1; level <= saved::levels; ++level)
            LevelVersionCheck_[level] = versions.value(versionKey(level)).toInt();
    };
    versionList_ = std::make_unique<Request>(machine_.network, address, Request::list, read);
}
