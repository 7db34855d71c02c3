#include "records/configuration.h"

#include <QDebug>

#include "platform/texts.h"

static const char* const fileName = "quillmarsh.conf";

bool Configuration::read() {
    sharedobj3_ = {{"data", Object()}};
    const auto content = storage_.read(fileName);
    if (!content || !content->isObject()) return false;
    sharedobj3_ = content->toObject();
    if (sharedobj3_.has("tcoin")) retriveDatas1(Settings::ofCopy);
    return true;
}

void Configuration::load() {
    if (!read()) storage_.putAside(fileName);
    sharedobj3_["GameEnterOnce"] = true;
    MainStorage();
}

bool Configuration::MainStorage() {
    sharedobj3_["tcoin"] = (*this)[saved::tcoin];
    const bool written = storage_.write(fileName, sharedobj3_);
    if (!written) qWarning() << fileName << "could not be written";
    return written;
}

void Configuration::restore(const Object& copy, Settings settings) {
    sharedobj3_ = copy.copy();
    if (copy.has("tcoin")) retriveDatas1(settings);
    set(saved::takesCopy, true);
    MainStorage();
}

/// Replaces the values in use by those of the saved object. Language and sounds stay if the object has none,
/// or with `ofDevice`.
void Configuration::retriveDatas1(Settings settings) {
    Object device;
    for (const char* key : {"str3", "Language", "Langstr", "effctsound", "bgsoundon", "voicesound"}) {
        device[key] = fields_[key];
        if (settings == Settings::ofDevice) sharedobj3_[key] = fields_[key];
    }
    fields_ = device;
    for (const auto& [key, value] : sharedobj3_) fields_[key] = value;
    openPlayedLevels();
    gatherOffers();
}

/// A file from another version may list the levels in play, but no open ones: opens those in play.
void Configuration::openPlayedLevels() {
    if ((*this)[saved::ArrayChecked1]) return;
    const List playing = (*this)[saved::PlayingLevel];
    for (int level = 1; level <= 50; ++level)
        if (playing.contains(level)) addOnce(saved::LevelOpenedArr, level);
    set(saved::LevelOpenedArr, (*this)[saved::LevelOpenedArr]);
    set(saved::ArrayChecked1, true);
}

/// A file from another version may have a key for each level, such as `arrRewInstEnabled3`, in place of the
/// list `arrRewInstEnabled`: makes the list.
void Configuration::gatherOffers() {
    const QString key = saved::arrRewInstEnabled.key;
    if (sharedobj3_.has(key)) return;
    List offers;
    for (int level = 0; level <= 50; ++level)
        offers.append(level > 0 && sharedobj3_.has(key + QString::number(level)) ? level : 0);
    set(saved::arrRewInstEnabled, offers);
}

// ---------------------------------------------------------------- values

template <class Type>
static Type inRange(Type value, const Saved<Type>& key) {
    return value >= key.lowest && value <= key.highest ? value : key.fallback;
}

bool Configuration::operator[](const Saved<bool>& key) const { return field(key.key).toBool(key.fallback); }

int Configuration::operator[](const Saved<int>& key) const {
    return inRange(field(key.key).toInt(key.fallback), key);
}

double Configuration::operator[](const Saved<double>& key) const {
    return inRange(field(key.key).toReal(key.fallback), key);
}

QString Configuration::operator[](const Saved<QString>& key) const {
    return field(key.key).toText(key.fallback);
}

List Configuration::operator[](const Saved<List>& key) const {
    const Value value = field(key.key);
    if (value.isList()) return value.toList();
    List fresh;
    if (key.levels > 0) fresh.append("");  // there is no level 0
    for (int level = 1; level <= key.levels; ++level) fresh.append(0);
    return fresh;
}

void Configuration::set(const QString& key, const Value& value) {
    fields_[key] = value;
    sharedobj3_[key] = value;
}

void Configuration::setElement(const Saved<List>& key, int level, const Value& value) {
    List levels = (*this)[key];
    levels[level] = value;
    set(key, levels);
}

void Configuration::addOnce(const Saved<List>& key, const Value& entry) {
    List entries = (*this)[key];
    if (!entries.contains(entry)) entries.append(entry);
    set(key, entries);
}

void Configuration::storeSwitches() {
    for (const auto& key : {saved::effctsound, saved::bgsoundon}) set(key, (*this)[key]);
}

QString Configuration::language() const {
    const QString language = (*this)[saved::Language];
    return Texts::languages().contains(language) ? language : QString(saved::Language.fallback);
}

bool Configuration::isCompleted(int level) const {
    return fields_["completed"].toObject()["Game" + QString::number(level)].toBool();
}
