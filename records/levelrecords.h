#pragma once
#include <array>

#include "records/configuration.h"

/// The records of all levels that were started, ten levels to a file. A level and the application share its
/// record: what the level changes is visible here at once, and saved by the next `storeData1`.
class LevelRecords {
public:
    LevelRecords(const Storage& storage, Configuration& configuration)
        : storage_(storage), configuration_(configuration) {}

    void load();  ///< call after loading the configuration: its copies replace damaged files

    void restore();  ///< takes over the records in a copy that the configuration has loaded

    Object record(int level);                          ///< new and empty if the level was never stored
    void storeData1(int level, const Object& record);  ///< replaces the level's record, in the file too

    /// Call once the start-up is over: from then on, records are also copied into the configuration.
    void startMirroring() { mirrors_ = true; }

private:
    struct Range {
        int first, last;
        QString key() const { return QString("Object%1to%2").arg(first).arg(last); }
        QString file() const { return QString("File%1to%2.conf").arg(first).arg(last); }
        Object records;
    };
    Range* rangeOf(int level);
    bool write(const Range& range) const;
    void WriteGameData(int level, const Range& range);  ///< copies the records into the configuration
    static QString key(int level) { return "Game" + QString::number(level); }

    const Storage& storage_;
    Configuration& configuration_;
    std::array<Range, 5> ranges_{{{1, 10}, {11, 20}, {21, 30}, {31, 40}, {41, 50}}};
    bool mirrors_ = false;
};
