#pragma once

#include <QByteArray>
#include <QFile>
#include <QLibrary>
#include <QString>
#include <memory>
#include <optional>

/// A level or a part of the interface as one file: its code with the art, texts and sounds that belong to it.
/// These are open under ":/<name>" as long as the module is.
///
///     auto module = Module::open(Module::packaged("Qm_1"));
///     if (!module) ...   // say so to the player
///     Level* level = module->call<Level*>("createLevel");
///
/// The module calls `extern "C" Level* createLevel()` its own. Everything made by it must be gone before the
/// module is: objects, handlers, and texts written as u"..."_s. A `Value` copies its text and may stay.
class Module {
public:
    /// Code that may run: what lies in the application's own folder, and what the maker of the game has
    /// signed for this edition of it.
    struct Trust {
        QString folder;        ///< the application's modules
        QByteArray publicKey;  ///< Ed25519; without one nothing else is opened
        QByteArray edition;    ///< of the interface between the application and its levels
        static Trust ofBuild();
    };

    static constexpr qint64 largest = 200'000'000;  ///< bytes that the file of a level may have

    static QString packaged(const QString& name);  ///< the path of a module that came with the application
    static QString fileName(const QString& name);  ///< "Qm_12" with the ending of module files

    /// Null if the file is missing, damaged or not in the application's own folder; the log says why.
    [[nodiscard]] static std::unique_ptr<Module> open(
        const QString& path, const Trust& trust = Trust::ofBuild());
    ~Module();

    QString folder() {
        return call<const char*>("moduleFolder");
    }  ///< its art, texts and sounds, for the library

    /// Calls a function of the module by its name; null if there is none.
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

/// A module from the maker's server. Behind it stand its name, its version and the signature of it all
/// (`tools/sign`).
class SignedModule {
public:
    /// Nothing if it isn't the maker's, bears another name, is older than it may be or was built for another
    /// edition of the game: it will never run here. The log says why, and where it came from.
    [[nodiscard]] static std::optional<SignedModule> check(const QByteArray& file, const QString& name,
        const Module::Trust& trust, const QString& from, int oldest = 0);

    int version() const { return version_; }
    const QByteArray& file() const { return file_; }

    /// The very bytes that were checked, from memory. Null if there is too little of it; the log says why.
    [[nodiscard]] std::unique_ptr<Module> open() const;

private:
    SignedModule(const QByteArray& file, const QString& name, int version)
        : file_(file), name_(name), version_(version) {}

    QByteArray file_;
    QString name_;
    int version_;
};
