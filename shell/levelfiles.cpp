#include "shell/levelfiles.h"

#include <QDebug>
#include <QFile>
#include <QXmlStreamReader>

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

std::unique_ptr<Module> LevelFiles::open(int level, Version wanted) const {
    const Module::Trust& trust = machine_.build.trust;
    if (isPackaged(level)) return Module::open(packagedFile(level), trust);
    const auto file = machine_.storage.readBytes(name(level), Module::largest);
    if (!file) return {};
    const auto stored = SignedModule::check(*file, module(level), trust, machine_.storage.path(name(level)));
    const bool isOld = stored && stored->version() < LevelVersionCheck_.value(level);
    return stored && (wanted == Version::any || !isOld) ? stored->open() : nullptr;
}

/// Whoever hasn't updated the game goes on with the cases of their edition.
QString LevelFiles::folder(const QString& server) const {
    return server.isEmpty() ? QString() : server + machine_.build.trust.edition + '/';
}

/// The version keeps caches on the way from answering with an older one.
QString LevelFiles::address(int level) const {
    if (srcUrl_.isEmpty()) return {};
    return folder(srcUrl_) + name(level) + '?' + QString::number(LevelVersionCheck_.value(level));
}

std::optional<SignedModule> LevelFiles::check(int level, const QByteArray& fetched) const {
    return SignedModule::check(fetched, module(level), machine_.build.trust, address(level),
                               LevelVersionCheck_.value(level));
}

void LevelFiles::store(int level, const SignedModule& fetched) {
    if (machine_.storage.writeBytes(name(level), fetched.file()))
        configuration_.set(versionKey(level), fetched.version());
    else
        qWarning() << name(level) << "could not be written";  // it is fetched again the next time
}

void LevelFiles::DeleteFile(int level) {
    if (!isPackaged(level) && !machine_.storage.remove(name(level)))
        qWarning() << name(level) << "could not be deleted";
}

// ---------------------------------------------------------------- versions

void LevelFiles::levelVersionCheckFun() {
    if (machine_.build.levelFolder.isEmpty()) return;
    const QString address = folder(machine_.build.levelFolder) + "LevelVersionCheck.xml";
    versionList_ = std::make_unique<Request>(machine_.network, address, Request::list,
                                             [this, address](const Answer& list) {
                                                 if (list) read(*list, address);
                                             });
}

void LevelFiles::read(const QByteArray& versionList, const QString& from) {
    QXmlStreamReader xml(versionList);
    QHash<int, int> versions;
    for (xml.readNextStartElement(); xml.readNextStartElement();) {
        const int level = xml.name().startsWith('L') ? xml.name().mid(1).toInt() : 0;
        const int version = xml.readElementText(QXmlStreamReader::SkipChildElements).trimmed().toInt();
        if (level >= 1 && level <= saved::levels) versions[level] = version;
    }
    if (xml.hasError())
        qWarning() << from << "is damaged:" << xml.errorString();
    else
        LevelVersionCheck_ = versions;
}
