#pragma once

#include <QByteArray>
#include <QFile>
#include <QLibrary>
#include <QString>
#include <memory>
#include <optional>

/// A plug-in: one file with the code of a level or of a part of the interface, and the art, texts and sounds
/// that belong to it. These are resources under ":/<name>" while the module is open.
///
///     auto module = Module::open(Module::packaged("Qm_1"));
///     if (!module) ...   // tell the player
///     Level* level = module->call<Level*>("createLevel");
///
/// The module defines `extern "C" Level* createLevel()`. Before deleting the module, delete everything that
/// comes from it: objects, handlers, and texts written as u"..."_s. A `Value` copies its text and may stay.
class Module {
public:
    /// Which code may run: modules in the application's own folder, and those that the maker has signed for
    /// this edition of the game.
    struct Trust {
        QString folder;        ///< the application's modules
        QByteArray publicKey;  ///< Ed25519; if empty, only modules in `folder` are opened
        QByteArray edition;    ///< hash of the interface between the application and its levels
        static Trust ofBuild();
    };

    static constexpr qint64 largest = 200'000'000;  ///< maximum size of a level's file, in bytes

    static QString packaged(const QString& name);  ///< the path of a module that came with the application
    static QString fileName(const QString& name);  ///< "Qm_12" with the extension of module files

    /// Null if the file is missing, damaged or not in the application's own folder; the log says why.
    [[nodiscard]] static std::unique_ptr<Module> open(
        const QString& path, const Trust& trust = Trust::ofBuild());
    ~Module();

    /// The folder with the module's art, texts and sounds, for Library::add.
    QString folder() {
        return call<const char*>("moduleFolder");  // cmake/modules.cmake adds this function to each module
    }

    /// Calls a function of the module by its name. Null if the module has no such function.
    template <class Result>
    [[nodiscard]] Result call(const char* function) {
        auto found = reinterpret_cast<Result (*)()>(library_.resolve(function));
        return found ? found() : nullptr;
    }

private:
    friend class SignedModule;
    static std::unique_ptr<Module> load(const QString& path, std::unique_ptr<QFile> memory = {});
    Module(const QString& path, std::unique_ptr<QFile> memory);

    std::unique_ptr<QFile> memory_;  ///< the module's file, if it is only in memory
    QLibrary library_;
};

/// A module from the maker's server. At the end of the file are the module's name and version, and then a
/// signature of everything before it (`tools/sign`).
class SignedModule {
public:
    /// Empty if the file will never run here: if it isn't signed by the maker, has another name, is older
    /// than `oldest`, or was built for another edition of the game. The log says why. `from` is the file's
    /// address or path, for the log.
    [[nodiscard]] static std::optional<SignedModule> check(const QByteArray& file, const QString& name,
        const Module::Trust& trust, const QString& from, int oldest = 0);

    int version() const { return version_; }
    const QByteArray& file() const { return file_; }

    /// Opens exactly the bytes that were checked, from memory. Null if that fails; the log says why.
    [[nodiscard]] std::unique_ptr<Module> open() const;

private:
    SignedModule(const QByteArray& file, const QString& name, int version)
        : file_(file), name_(name), version_(version) {}

    QByteArray file_;
    QString name_;
    int version_;
};
