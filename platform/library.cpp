#include "platform/library.h"

#include <QFile>

void Library::add(const QString& folder) {
    folders_.prepend(folder);
    texts_.add(folder + "/texts");
    pictureChanged();
}

void Library::remove(const QString& folder) {
    folders_.removeOne(folder);
    texts_.remove(folder + "/texts");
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
        SymbolResult result = readSymbol(file, tones);
        for (const QString& fault : result.faults) MissingNames::report(fault);
        known = result.symbol;
    }
    return known;
}

ClipPointer Library::create(const Name& name) {
    return std::make_shared<Clip>(*this, symbol(name), name.text());
}
