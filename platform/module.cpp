#include "platform/module.h"

#include <sodium.h>
#include <sys/mman.h>

#include <QCoreApplication>
#include <QDebug>
#include <QFileInfo>

#include "platform/edition.h"
#include "platform/settings.h"

Module::Trust Module::Trust::ofBuild() {
    return {QCoreApplication::applicationDirPath() + "/modules",
        QByteArray::fromHex(settings::modulePublicKey), interfaceEdition};
}

QString Module::packaged(const QString& name) { return Trust::ofBuild().folder + '/' + fileName(name); }

QString Module::fileName(const QString& name) { return name + ".so"; }

// ---------------------------------------------------------------- modules of the application

static bool isIn(const QString& folder, const QString& path) {
    const QString home = QFileInfo(folder).canonicalFilePath();
    return !home.isEmpty() && QFileInfo(path).canonicalPath() == home;
}

std::unique_ptr<Module> Module::open(const QString& path, const Trust& trust) {
    if (isIn(trust.folder, path)) return load(path);
    qWarning() << "Module" << path << "isn't one of the application's own";
    return {};
}

std::unique_ptr<Module> Module::load(const QString& path, std::unique_ptr<QFile> memory) {
    std::unique_ptr<Module> module(new Module(path, std::move(memory)));
    if (module->library_.load()) return module;
    qWarning() << "Module" << path << "can't be loaded:" << module->library_.errorString();
    return {};
}

Module::Module(const QString& path, std::unique_ptr<QFile> memory)
    : memory_(std::move(memory)), library_(path) {
    library_.setLoadHints(QLibrary::ResolveAllSymbolsHint);
}

Module::~Module() { library_.unload(); }

// ---------------------------------------------------------------- modules from the maker's server

static bool isSigned(const QByteArray& file, const QByteArray& publicKey) {
    const qsizetype size = file.size() - qsizetype(crypto_sign_BYTES);
    if (publicKey.size() != crypto_sign_PUBLICKEYBYTES || size <= 0 || sodium_init() < 0) return false;
    const auto bytes = reinterpret_cast<const uchar*>(file.constData());
    const auto key = reinterpret_cast<const uchar*>(publicKey.constData());
    return crypto_sign_verify_detached(bytes + size, bytes, quint64(size), key) == 0;
}

std::optional<SignedModule> SignedModule::check(const QByteArray& file, const QString& name,
    const Module::Trust& trust, const QString& from, int oldest) {
    const auto refuse = [&](const char* reason) {
        qWarning() << from << reason;
        return std::nullopt;
    };
    if (!isSigned(file, trust.publicKey)) return refuse("isn't signed by the maker of the game");
    const auto content =
        QByteArray::fromRawData(file.constData(), file.size() - qsizetype(crypto_sign_BYTES));
    const QList<QByteArray> label = content.mid(content.lastIndexOf('\n') + 1).split(' ');
    if (label.size() != 2 || label[0] != name.toUtf8()) return refuse("is signed under another name");
    if (!content.contains(trust.edition)) return refuse("was built for another edition of the game");
    if (label[1].toInt() < oldest) return refuse("is older than the list of versions says");
    return SignedModule(file, name, label[1].toInt());
}

std::unique_ptr<Module> SignedModule::open() const {
    auto memory = std::make_unique<QFile>();
    const int descriptor = memfd_create(name_.toUtf8(), MFD_CLOEXEC);
    if (descriptor < 0 ||
        !memory->open(descriptor, QFile::WriteOnly | QFile::Unbuffered, QFile::AutoCloseHandle) ||
        memory->write(file_) != file_.size()) {
        qWarning() << "Module" << name_ << "finds no room in the memory:" << qt_error_string();
        return {};
    }
    return Module::load("/proc/self/fd/" + QString::number(descriptor), std::move(memory));
}
