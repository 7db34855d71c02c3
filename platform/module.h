#pragma once

#include <QByteArray>
#include <QLibrary>
#include <QString>
#include <memory>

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
    /// signed.
    struct Trust {
        QString folder;        ///< the application's modules
        QByteArray publicKey;  ///< Ed25519; without one nothing else is opened
        static Trust ofBuild();
    };

    static QString packaged(const QString& name);  ///< the path of a module that came with the application
    static QString fileName(const QString& name);  ///< "Qm_12" with the ending of module files

    /// Null if the file is missing, damaged or not trusted; the log says why.
    [[nodiscard]] static std::unique_ptr<Module> open(const QString& path,
                                                      const Trust& trust = Trust::ofBuild());
    ~Module();

    QString folder() {
        return call<const char*>("moduleFolder");
    }  ///< its art, texts and sounds, for the library

    /// Calls a function of the module by its name; null if there is none.
    template <class Result>
    [[nodiscard]] Result call(const char* function) {
        auto found = reinterpret_cast<Result (*)()>(library.resolve(function));
        return found ? found() : nullptr;
    }

private:
    explicit Module(const QString& path);

    QLibrary library;
};
