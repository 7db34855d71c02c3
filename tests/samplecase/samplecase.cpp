#include "platform/value.h"

using namespace Qt::StringLiterals;

/// What a level leaves behind when it goes: a record, with texts that were written in the module.
extern "C" Object* createRecord() {
    auto record = new Object;
    (*record)[u"labelname"_s] = u"main1"_s;
    record->list(u"items"_s).append(u"i5"_s);
    return record;
}
