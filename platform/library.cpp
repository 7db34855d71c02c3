#include "platform/library.h"

#include <QFile>

Library::Library(Clock& clock) : clock_(clock), nowhere_(std::make_shared<Clip>(*this)) {
    ahead_.setMaxThreadCount(1);
}

void Library::add(const QString& folder) {
    folders_.prepend(folder);
    texts_.add(folder + "/texts");
    pictureChanged();
}

void Library::remove(const QString& folder) {
    ahead_.waitForDone();  // the module's files may be unloaded next
    tasks_.clear();
    folders_.removeOne(folder);
    texts_.remove(folder + "/texts");
    // The module that made the dragged clip may be unloaded next, and even a weak pointer needs its code.
    dragged_.reset();
    symbols_.removeIf([&](const auto& entry) { return entry.key().startsWith(folder + '/'); });
    pictureChanged();
}

QString Library::fileOf(const QString& path) const {
    for (const QString& folder : folders_)
        if (const QString file = folder + '/' + path; QFile::exists(file)) return file;
    return {};
}

std::shared_ptr<const Symbol> Library::symbol(const Name& name, const QString& tones) {
    const QString file = fileOf("art/" + name.text() + ".svg");
    if (file.isEmpty()) {
        MissingNames::report(name, "symbol \"" + name.text() + '"');
        return nullptr;
    }
    auto& known = symbols_[file + tones];
    if (!known) {
        const auto task = tasks_.take(file + tones);
        const SymbolResult result = task ? task->take() : readSymbol(file, tones);
        for (const QString& fault : result.faults) MissingNames::report(fault);
        known = result.symbol;
    }
    return known;
}

bool Library::readAhead(const QString& symbol, const QString& tones) {
    const QString file = fileOf("art/" + symbol + ".svg");
    if (symbols_.contains(file + tones)) return true;
    auto& task = tasks_[file + tones];
    if (!task) {
        task = std::make_shared<Task<SymbolResult>>([file, tones] { return readSymbol(file, tones); });
        ahead_.start([task] { task->run(); });
    }
    return task->isDone();
}

ClipPointer Library::create(const Name& name) {
    return std::make_shared<Clip>(*this, symbol(name), name.text());
}
