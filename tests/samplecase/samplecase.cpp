#include "platform/value.h"

using namespace Qt::StringLiterals;

/// Makes a record that must outlive the module, although its texts are literals in the module's own memory.
extern "C" Object* createRecord() {
    auto record = new Object;
    (*record)[u"labelname"_s] = u"main1"_s;
    record->list(u"items"_s).append(u"i5"_s);
    return record;
}
