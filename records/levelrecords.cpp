#include "records/levelrecords.h"

#include <QDebug>

void LevelRecords::load() {
    if (configuration_[saved::takesCopy]) return restore();
    for (Range& range : ranges_) {
        const auto content = storage_.read(range.file());
        if (content && content->isObject()) {
            range.records = content->toObject();
            continue;
        }
        storage_.putAside(range.file());
        range.records = configuration_.object(range.key());
        if (!storage_.exists(range.file()) && !storage_.writeBytes(range.file(), {}))
            qWarning() << range.file() << "could not be made";
    }
    for (const Range& range : ranges_)  // if the game was killed, the configuration may lack some records
        if (!range.records.isEmpty()) configuration_.set(range.key(), range.records);
}

/// Writes all files at once, because the next start reads only them. If the game is killed before all are
/// written, the next `load` continues here, so that records of the old game never mix with the new one.
void LevelRecords::restore() {
    bool written = configuration_.MainStorage();  // if this fails, the old game's files stay as they are
    for (Range& range : ranges_) {
        range.records = configuration_.contents()[range.key()].toObject();
        written = written && write(range);
    }
    if (!written) return;
    configuration_.set(saved::takesCopy, false);
    configuration_.MainStorage();
}

bool LevelRecords::write(const Range& range) const {
    const bool written = storage_.write(range.file(), range.records);
    if (!written) qWarning() << range.file() << "could not be written";
    return written;
}

LevelRecords::Range* LevelRecords::rangeOf(int level) {
    const auto range = std::find_if(ranges_.begin(), ranges_.end(),
        [level](const Range& known) { return level >= known.first && level <= known.last; });
    return range == ranges_.end() ? nullptr : &*range;
}

Object LevelRecords::record(int level) {
    const Range* range = rangeOf(level);
    return range ? range->records[key(level)].toObject() : Object();
}

void LevelRecords::storeData1(int level, const Object& record) {
    Range* range = rangeOf(level);
    if (!range) return;
    range->records[key(level)] = record;
    write(*range);
    WriteGameData(level, *range);
}

/// The configuration includes the records of unfinished levels, so that a copy of it is a copy of the whole
/// game.
void LevelRecords::WriteGameData(int level, const Range& range) {
    const bool open = configuration_[saved::LevelOpenedArr].contains(level) ||
                      configuration_[saved::RarrWaitingRemove].contains(level);
    if (mirrors_ && open && !configuration_.isCompleted(level))
        configuration_.set(range.key(), range.records);
}
