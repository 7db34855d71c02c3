#include "shell/levelfiles.h"

#include <QDebug>
#include <QDomDocument>

std::unique_ptr<Module> LevelFiles::open(int level) const {
    const Module::Trust& trust = machine_.build.trust;
    return Module::open(
        isPackaged(level) ? trust.folder + '/' + name(level) : machine_.storage.path(name(level)), trust);
}

QString LevelFiles::address(int level) const {
    const QString folder = machine_.build.levelFolder;
    return folder.isEmpty() ? QString() : folder + name(level);
}

bool LevelFiles::store(int level, const QByteArray& file) {
    if (!machine_.storage.writeBytes(name(level), file)) return false;
    if (LevelVersionCheck_.value(level) > storedVersion(level))
        configuration_.set(versionKey(level), LevelVersionCheck_.value(level));
    return true;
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
    const auto read = [this](const Answer& answer) {
        QDomDocument list;
        if (!answer || !list.setContent(*answer)) return;
        for (QDomElement level = list.documentElement().firstChildElement(); !level.isNull();
             level = level.nextSiblingElement())
            if (level.tagName().startsWith('L'))
                LevelVersionCheck_[level.tagName().mid(1).toInt()] = level.text().trimmed().toInt();
    };
    versionList_ = std::make_unique<Request>(machine_.network,
                                             machine_.build.levelFolder + "LevelVersionCheck.xml", read);
}

void LevelFiles::deleteOutdated() {
    for (int level = 1; level <= saved::levels; ++level)
        if (storedVersion(level) < LevelVersionCheck_.value(level)) DeleteFile(level);
}
