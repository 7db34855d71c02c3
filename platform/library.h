#pragma once
#include <QHash>
#include <QStringList>
#include <QThreadPool>

#include "platform/clip.h"
#include "platform/symbol.h"
#include "platform/task.h"
#include "platform/texts.h"

/// Finds the symbols, sounds and texts of all loaded modules by name. The module added last is searched
/// first. A module is a folder with `art/`, `texts/` and `sounds/`, in the program's resources (":/level1")
/// or on disk.
class Library {
public:
    explicit Library(Clock& clock);

    void add(const QString& folder);
    void remove(const QString& folder);  ///< existing clips keep their picture

    ClipPointer create(const Name& symbol);  ///< an empty clip if there is no such symbol
    std::shared_ptr<const Symbol> symbol(const Name& name, const QString& tones = {});
    /// Reads a symbol on another thread, before it is needed. Returns true once it has been read.
    bool readAhead(const QString& symbol, const QString& tones);
    bool hasSymbol(const QString& name) const { return !fileOf("art/" + name + ".svg").isEmpty(); }
    /// Path of a sound's file; empty if there is none. With the version "_8", case 8's own sound "fix_8" is
    /// used instead of "fix", which all cases share.
    QString soundFile(const QString& name, const QString& version = {}) const {
        const QString own = fileOf("sounds/" + name + version + ".opus");
        return own.isEmpty() ? fileOf("sounds/" + name + ".opus") : own;
    }

    Texts& texts() { return texts_; }
    Clock& clock() const { return clock_; }
    Clip& nowhere() const { return *nowhere_; }  ///< the empty clip that stands for any missing one

    void pictureChanged() { ++changes_; }
    quint64 changes() const { return changes_; }

    void setDragged(Clip& clip) { dragged_ = clip.weak_from_this(); }
    void endDrag(Clip& clip) {
        if (dragged_.lock().get() == &clip) dragged_.reset();
    }
    ClipPointer dragged() const { return dragged_.lock(); }

private:
    QString fileOf(const QString& path) const;

    Clock& clock_;
    quint64 changes_ = 0;
    Texts texts_;
    QStringList folders_;
    QHash<QString, std::shared_ptr<const Symbol>> symbols_;      ///< by file name and tones
    QHash<QString, std::shared_ptr<Task<SymbolResult>>> tasks_;  ///< symbols read ahead, and not used yet
    QThreadPool ahead_;
    std::weak_ptr<Clip> dragged_;
    ClipPointer nowhere_;
};
