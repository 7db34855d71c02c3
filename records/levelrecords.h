#pragma once
#include <array>

#include "records/configuration.h"

/// The record of every level that was begun, ten to a file. A level and the application hold the same object:
/// what the level writes into it is here at once, and in the file with the next `storeData1`.
class LevelRecords {
public:
    LevelRecords(const Storage& storage, Configuration& configuration)
        : storage_(storage), configuration_(configuration) {}

    void load();  ///< after the configuration, whose copies stand in for damaged files

    void restore();  ///< takes over the records in a copy that the configuration has loaded

    Object record(int level);                          ///< a new one for a level that was never stored
    void storeData1(int level, const Object& record);  ///< takes its place, also in the file

    void startMirroring() { mirrors_ = true; }  ///< the start-up is over

private:
    struct Range {
        int first, last;
        QString key() const { return QString("Object%1to%2").arg(first).arg(last); }
        QString file() const { return QString("File%1to%2.conf").arg(first).arg(last); }
        Object records;
    };
    Range* rangeOf(int level);
    bool write(const Range& range) const;
    void WriteGameData(int level, const Range& range);  ///< into the configuration
    static QString key(int level) { return "Game" + QString::number(level); }

    const Storage& storage_;
    Configuration& configuration_;
    std::array<Range, 5> ranges_{{{1, 10}, {11, 20}, {21, 30}, {31, 40}, {41, 50}}};
    bool mirrors_ = false;
};
