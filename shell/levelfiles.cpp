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

std::unique_ptr<Module> LevelFiles::open(int level) {
    if (isPackaged(level)) return Module::open(packagedFile(level), machine_.build.trust);
    const auto file = machine_.storage.readBytes(name(level), Module::largest);
    if (!file) return {};
    if (const auto module = check(level, *file)) return module->open();
    DeleteFile(level);
    return {};
}

std::optional<SignedModule> LevelFiles::check(int level, const QByteArray& file) const {
    const auto found = SignedModule::check(file, module(level), machine_.build.trust);
    return found && found->version() >= LevelVersionCheck_.value(level) ? found : std::nullopt;
}

/// The version keeps caches on the way from answering with an older one.
QString LevelFiles::address(int level) const {
    if (srcUrl_.isEmpty()) return {};
    return srcUrl_ + name(level) + '?' + QString::number(LevelVersionCheck_.value(level));
}

bool LevelFiles::store(int level, const QByteArray& file) {
    const auto module = check(level, file);
    if (!module || !machine_.storage.writeBytes(name(level), file)) return false;
    configuration_.set(versionKey(level), module->version());
    return true;
}

void LevelFiles::removeLeftovers() {
    for (const QString& copy : machine_.storage.files(Module::fileName("Qm_*") + ".*"))
        if (!machine_.storage.remove(copy)) qWarning() << copy << "could not be deleted";
}

void LevelFiles::DeleteFile(int level) {
    if (!isPackaged(level) && !machine_.storage.remove(name(level)))
        qWarning() << name(level) << "could not be deleted";
}

void LevelFiles::DeleteFileCheck() {
    const List completed = configuration_[saved::DeleteCheckArray];
    for (int level = 1; level <= saved::levels; ++level)
        if (completed.contains(level)) DeleteFile(level);
}

// ---------------------------------------------------------------- versions

void LevelFiles::levelVersionCheckFun() {
    if (machine_.build.levelFolder.isEmpty()) return;
    versionList_ =
        std::make_unique<Request>(machine_.network, machine_.build.levelFolder + "LevelVersionCheck.xml",
                                  Request::list, [this](const Answer& list) {
                                      if (list) read(*list);
                                  });
}

void LevelFiles::read(const QByteArray& versionList) {
    QXmlStreamReader xml(versionList);
    QHash<int, int> versions;
    for (xml.readNextStartElement(); xml.readNextStartElement();) {
        const int level = xml.name().startsWith('L') ? xml.name().mid(1).toInt() : 0;
        const int version = xml.readElementText(QXmlStreamReader::SkipChildElements).trimmed().toInt();
        if (level >= 1 && level <= saved::levels) versions[level] = version;
    }
    if (!xml.hasError()) LevelVersionCheck_ = versions;
}

void LevelFiles::deleteOutdated() {
    for (int level = 1; level <= saved::levels; ++level)
        if (storedVersion(level) < LevelVersionCheck_.value(level)) DeleteFile(level);
}
