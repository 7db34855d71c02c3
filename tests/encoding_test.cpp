#include "platform/encoding.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

QByteArray bytes(const char* hex) { return QByteArray::fromHex(hex); }

Object savedRecord() {
    Object record{{"saved", "saved"}, {"labelname", "main1"}, {"timeCount", 754}, {"volume", 0.25},
        {"toturial1", true}};
    record["invFrameHint"] = List{5, 9, 2};
    record["inven1"] = List{true, true, 5, "i5"};
    record["nothing"] = List();
    record["data"] = Object();
    record["\ufeffname"] = "Inspektör Ωmega 😀 \ufeff";
    return record;
}

}  // namespace

TEST(Amf3, GivesBackWhatWasWritten) {
    List numbers;
    for (int number : {0, -1, 127, 128, 16383, 16384, 2097151, 2097152, (1 << 28) - 1, 1 << 28, -(1 << 28),
             -(1 << 28) - 1, 999999999, std::numeric_limits<int>::min()})
        numbers.append(number);
    for (double number : {0.1, -1e300, double(1ll << 40), std::numeric_limits<double>::infinity()})
        numbers.append(number);
    for (const Value& value : {Value(savedRecord()), Value(numbers), Value(), Value(false), Value("")})
        EXPECT_EQ(fromAmf3(toAmf3(value).value()), value);
}

TEST(Amf3, HasTheSameBytesAsFromOtherPrograms) {
    Object configuration{{"tcoin", 300}, {"x", List{"tcoin", -1}}};
    configuration["y"] = configuration["x"];
    EXPECT_EQ(toAmf3(configuration)->toHex(' '),
        "0a 0b 01 0b 74 63 6f 69 6e 04 82 2c 03 78 09 05 01 06 00 04 ff ff ff "
        "ff 03 79 09 02 01");
}

TEST(Amf3, ReadsEveryFormThatAFileMayHave) {
    const Object pair{{"a", 1}, {"b", 2}};
    const struct {
        const char* form;
        const char* hex;
        Value value;
    } cases[]{
        {"null", "01", Value()},
        {"class with fixed keys", "0a 23 03 4b 03 61 03 62 04 01 04 02", pair},
        {"class with fixed and further keys", "0a 1b 03 4b 03 61 04 01 03 62 04 02 01", pair},
        {"second object of a class", "09 05 01 0a 13 01 03 61 04 05 0a 01 04 06",
            List{Object{{"a", 5}}, Object{{"a", 6}}}},
        {"list with a gap", "09 03 03 32 06 05 69 35 01 04 07", List{7, Value(), "i5"}},
    };
    for (const auto& [form, hex, value] : cases) EXPECT_EQ(fromAmf3(bytes(hex)), value) << form;
}

TEST(Amf3, KeepsSharedObjectsShared) {
    Object configuration;
    configuration.object("Object1to10").object("Game1")["puzzle7"] = 1;
    configuration["Game1"] = configuration.object("Object1to10")["Game1"];

    Object restored = fromAmf3(toAmf3(configuration).value())->toObject();
    restored.object("Game1")["puzzle7"] = 2;
    EXPECT_EQ(restored.object("Object1to10").object("Game1")["puzzle7"], 2);
}

TEST(Amf3, RefusesDamagedAndMaliciousFiles) {
    // 64 lists; each contains the previous one twice.
    QByteArray manyReferences = bytes("09 81 01 01");
    manyReferences += bytes("09 01 01");
    for (int i = 1; i < 64; ++i)
        manyReferences +=
            bytes("09 05 01") + QByteArray(1, 9) + char(i << 1) + QByteArray(1, 9) + char(i << 1);
    // 5000 lists; each contains the previous one.
    QByteArray chain = bytes("09 ce 11 01 09 01 01");
    for (int i = 1; i < 5000; ++i) {
        chain += bytes("09 03 01 09");
        if (i >= 64) chain += char(0x80 | i >> 6);
        chain += char((i << 1) & 0x7f);
    }
    const QByteArray gaps = bytes("09 8f 51 01 09 01 09 39 39 39 39 01 01") +  // list with only element 9999
                            bytes("09 01 00 01 01").repeated(999);             // 999 more of them
    const struct {
        const char* fault;
        QByteArray file;
    } cases[]{
        {"empty", ""},
        {"unknown kind", bytes("77")},
        {"raw bytes", bytes("0c 03 00")},
        {"class with a form of its own", bytes("0a 07 03 61 04 01")},
        {"more than one value", bytes("04 01 04 01")},
        {"text of a gigabyte", bytes("06 ff ff ff ff 61")},
        {"list of a hundred million", bytes("09 ff ff ff ff 01")},
        {"class of a hundred million keys", bytes("0a ff ff ff fb 01 03 61")},
        {"list element a thousand million", bytes("09 01 15 31 30 30 30 30 30 30 30 30 30 04 01 01")},
        {"text that was never sent", bytes("06 02")},
        {"object that was never sent", bytes("0a 02")},
        {"list that holds itself", bytes("09 03 01 09 00")},
        {"object that holds itself", bytes("0a 0b 01 03 61 0a 00 01")},
        {"a hundred thousand lists inside each other", bytes("09 03 01").repeated(100'000)},
        {"few bytes that mean 2^64 values", manyReferences},
        {"a thousand lists with a gap of ten thousand", gaps},
        {"a long chain of references", chain},
    };
    for (const auto& [fault, file] : cases) EXPECT_EQ(fromAmf3(file), std::nullopt) << fault;

    const QByteArray whole = toAmf3(savedRecord()).value();
    for (int size = 0; size < whole.size(); ++size)
        EXPECT_EQ(fromAmf3(whole.first(size)), std::nullopt) << "cut to " << size;
}

TEST(Encoding, WritesNothingThatCouldNotBeReadBack) {
    Object loop;
    loop["itself"] = loop;
    EXPECT_EQ(toAmf3(loop), std::nullopt);
    EXPECT_EQ(toJson(loop), std::nullopt);
    loop.remove("itself");

    List deep;
    for (int depth = 0; depth < 60; ++depth) {
        EXPECT_EQ(fromAmf3(toAmf3(deep).value()), deep);
        List outer;
        outer.append(deep);
        deep = outer;
    }
    List deeper;
    deeper.append(deep);
    EXPECT_EQ(toAmf3(deeper), std::nullopt);
}

TEST(Json, GivesBackWhatWasWritten) { EXPECT_EQ(fromJson(toJson(savedRecord()).value()), savedRecord()); }

TEST(Json, RefusesAnythingButAnObject) {
    const QByteArray deep = QByteArray("{\"a\":").repeated(100) + "1" + QByteArray("}").repeated(100);
    for (const QByteArray& text : {QByteArray(), QByteArray("[1]"), QByteArray("{\"a\":"),
             QByteArray("{\"a\":1} x"), QByteArray("{\"a\":").repeated(100'000), deep})
        EXPECT_EQ(fromJson(text), std::nullopt) << text.left(20).toStdString();
}
