#include "platform/module.h"

#include <sodium.h>

#include <QCoreApplication>
#include <QDebug>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryFile>

#include "platform/settings.h"

static bool isIn(const QString& folder, const QString& path) {
    const QString home = QFileInfo(folder).canonicalFilePath();
    return !home.isEmpty() && QFileInfo(path).canonicalPath() == home;
}

/// The maker's signature follows the module in its file.
static bool isSigned(const QByteArray& file, const QByteArray& publicKey) {
    const qsizetype size = file.size() - qsizetype(crypto_sign_BYTES);
    if (publicKey.size() != crypto_sign_PUBLICKEYBYTES || size <= 0 || sodium_init() < 0) return false;
    const auto bytes = reinterpret_cast<const uchar*>(file.constData());
    const auto key = reinterpret_cast<const uchar*>(publicKey.constData());
    return crypto_sign_verify_detached(bytes + size, bytes, quint64(size), key) == 0;
}

Module::Trust Module::Trust::ofBuild() {
    return {QCoreApplication::applicationDirPath() + "/modules",
            QByteArray::fromHex(settings::modulePublicKey)};
}

QString Module::packaged(const QString& name) { return Trust::ofBuild().folder + '/' + fileName(name); }

QString Module::fileName(const QString& name) { return name + ".so"; }

std::unique_ptr<Module> Module::open(const QString& path, const Trust& trust) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Module" << path << "can't be read:" << file.errorString();
        return {};
    }
    QTemporaryFile checked(
        path);  // the very bytes that were checked are loaded, whatever happens to the file
    const bool packaged = isIn(trust.folder, path);
    if (!packaged) {
        const QByteArray bytes = file.readAll();
        if (!isSigned(bytes, trust.publicKey)) {
            qWarning() << "Module" << path << "isn't signed by the maker of the game";
            return {};
        }
        if (!checked.open() || checked.write(bytes) != bytes.size() || !checked.flush()) {
            qWarning() << "Module" << path << "can't be copied:" << checked.errorString();
            return {};
        }
    }
    std::unique_ptr<Module> module(new Module(packaged ? path : checked.fileName()));
    if (module->library.load()) return module;
    qWarning() << "Module" << path << "can't be loaded:" << module->library.errorString();
    return {};
}

Module::Module(const QString& path) : library(path) { library.setLoadHints(QLibrary::ResolveAllSymbolsHint); }

Module::~Module() { library.unload(); }
