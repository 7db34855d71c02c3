#include "platform/encoding.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QStringDecoder>
#include <QtEndian>
#include <algorithm>
#include <deque>
#include <map>
#include <utility>
#include <vector>

namespace {

/// Limits how much can be read or written. A few bytes can refer to the same long list again and again, so
/// each reference counts as much as the whole list.
class Allowance {
public:
    bool take(int depth, qsizetype amount = 1) {
        left_ -= amount;
        return left_ >= 0 && depth <= 60;
    }

    bool takeAll(const Value& value, int depth = 0) {
        if (!take(depth, value.isText() ? 1 + value.toText().size() : 1)) return false;
        if (value.isList())
            return std::ranges::all_of(
                value.toList(), [&](const Value& each) { return takeAll(each, depth + 1); });
        return !value.isObject() || std::ranges::all_of(value.toObject(), [&](const auto& entry) {
            return take(depth, entry.first.size()) && takeAll(entry.second, depth + 1);
        });
    }

private:
    qsizetype left_ = 1'000'000;
};

/// AMF3's type markers, as far as the saved files use them.
enum class Mark : uchar { undefined, null, no, yes, integer, real, text, list = 9, object = 10 };

// AMF3's limits for integers. Others are written as reals.
constexpr int smallestInteger = -(1 << 28), largestInteger = (1 << 28) - 1;

class Amf3Writer {
public:
    QByteArray bytes;

    void write(const Value& value) {
        if (value.isMissing()) {
            mark(Mark::undefined);
        } else if (value.isBool()) {
            mark(value.toBool() ? Mark::yes : Mark::no);
        } else if (value.isInteger() && value.toInt() >= smallestInteger && value.toInt() <= largestInteger) {
            mark(Mark::integer);
            writeNumber(uint(value.toInt()) & 0x1fffffff);
        } else if (value.isNumber()) {
            mark(Mark::real);
            writeReal(value.toReal());
        } else if (value.isText()) {
            mark(Mark::text);
            writeText(value.toText());
        } else if (value.isList()) {
            mark(Mark::list);
            if (!writeReference(value)) writeList(value.toList());
        } else {
            mark(Mark::object);
            if (!writeReference(value)) writeObject(value.toObject());
        }
    }

private:
    void mark(Mark kind) { bytes.append(char(kind)); }

    /// A variable-length integer: 7 bits per byte, highest first. The top bit is set in all bytes but the
    /// last. A fourth byte holds 8 bits.
    void writeNumber(uint number) {
        const int last = number < 1 << 21 ? 7 : 8;
        for (int shift = last + 14; shift >= last; shift -= 7)
            if (last == 8 || number >> shift) bytes.append(char(0x80 | (number >> shift)));
        bytes.append(char(last == 8 ? number : number & 0x7f));
    }

    void writeReal(double number) {
        char buffer[sizeof number];
        qToBigEndian(number, buffer);
        bytes.append(buffer, sizeof buffer);
    }

    void writeText(const QString& text) {
        if (text.isEmpty()) return writeNumber(1);
        auto [known, isNew] = texts.try_emplace(text, uint(texts.size()));
        if (!isNew) return writeNumber(known->second << 1);
        const QByteArray encoded = text.toUtf8();
        writeNumber(uint(encoded.size()) << 1 | 1);
        bytes.append(encoded);
    }

    bool writeReference(const Value& value) {
        auto [known, isNew] = shared.try_emplace(value.identity(), uint(shared.size()));
        if (!isNew) writeNumber(known->second << 1);
        return !isNew;
    }

    void writeList(const List& list) {
        writeNumber(uint(list.size()) << 1 | 1);
        writeText({});  // no named elements
        for (const Value& element : list) write(element);
    }

    void writeObject(const Object& object) {
        if (std::exchange(plainObjectKnown, true)) {
            writeNumber(0b01);
        } else {
            writeNumber(0b1011);
            writeText({});
        }
        for (const auto& [key, value] : object)
            if (!key.isEmpty()) {  // an empty key would end the object
                writeText(key);
                write(value);
            }
        writeText({});
    }

    std::map<QString, uint> texts;
    std::map<const void*, uint> shared;
    bool plainObjectKnown = false;
};

/// After the first fault, every read returns an empty value. At the end, the whole input is refused.
class Amf3Reader {
public:
    explicit Amf3Reader(const QByteArray& bytes) : rest(bytes) {}

    std::optional<Value> read() {
        const Value value = readValue(0);
        if (broken || !rest.isEmpty()) return {};
        return value;
    }

private:
    struct Class {
        bool hasFurtherKeys;
        std::vector<QString> keys;
    };
    struct Shared {
        Value value;
        bool complete = false;
    };

    void fail() {
        broken = true;
        rest = {};
    }

    QByteArrayView take(qsizetype size) {
        if (size > rest.size()) {
            fail();
            return {};
        }
        const QByteArrayView taken = rest.first(size);
        rest = rest.sliced(size);
        return taken;
    }

    uchar readByte() {
        const QByteArrayView byte = take(1);
        return byte.isEmpty() ? 0 : uchar(byte[0]);
    }

    uint readNumber() {
        uint number = 0;
        for (int i = 0; i < 3; ++i) {
            const uchar byte = readByte();
            number = number << 7 | (byte & 0x7f);
            if (!(byte & 0x80)) return number;
        }
        return number << 8 | readByte();
    }

    int readInteger() {
        const int number = int(readNumber());
        return number > largestInteger ? number - (1 << 29) : number;
    }

    double readReal() {
        const QByteArrayView bytes = take(sizeof(double));
        return bytes.isEmpty() ? 0 : qFromBigEndian<double>(bytes.data());
    }

    /// Keeps a leading byte order mark. Otherwise, a text that consists only of this mark would become empty.
    static QString decode(QByteArrayView bytes) {
        using enum QStringConverter::Flag;
        return QStringDecoder(QStringConverter::Utf8, Stateless | ConvertInitialBom)(bytes);
    }

    QString readText(int depth) {
        const uint head = readNumber();
        if (head == 1) return {};
        if (head & 1) texts.push_back(decode(take(head >> 1)));
        const size_t place = head & 1 ? texts.size() - 1 : head >> 1;
        if (place >= texts.size() || !allowance.take(depth, texts[place].size())) fail();
        return broken ? QString() : texts[place];
    }

    Value readValue(int depth) {
        if (!allowance.take(depth)) fail();
        switch (Mark(readByte())) {
            case Mark::undefined:
            case Mark::null:
                return {};
            case Mark::no:
                return false;
            case Mark::yes:
                return true;
            case Mark::integer:
                return readInteger();
            case Mark::real:
                return readReal();
            case Mark::text:
                return readText(depth);
            case Mark::list:
                return readShared(depth, &Amf3Reader::readList);
            case Mark::object:
                return readShared(depth, &Amf3Reader::readObject);
        }
        fail();  // the saved files have no dates, XML documents or byte arrays
        return {};
    }

    Value readShared(int depth, Value (Amf3Reader::*readNew)(uint head, int depth)) {
        const uint head = readNumber();
        if (head & 1) {
            const size_t place = shared.size();
            shared.emplace_back();
            const Value value = (this->*readNew)(head >> 1, depth);
            shared[place] = {value, true};
            return value;
        }
        const size_t place = head >> 1;
        if (place < shared.size() && shared[place].complete && allowance.takeAll(shared[place].value, depth))
            return shared[place].value;
        fail();
        return {};
    }

    Value readList(uint size, int depth) {
        // In a list with gaps, the elements after the first gap are stored first, each with its index.
        List list;
        std::map<int, Value> apart;
        for (QString key = readText(depth); !key.isEmpty(); key = readText(depth)) {
            bool isNumber = false;
            const int index = key.toInt(&isNumber);
            if (!isNumber || index < 0 || index >= List::longest) fail();
            apart[index] = readValue(depth + 1);
        }
        for (uint i = 0; i < size && !broken; ++i) list.append(readValue(depth + 1));
        for (const auto& [index, value] : apart) {
            if (!allowance.take(depth, std::max(0, index - list.size()))) fail();  // the gap counts, too
            if (!broken) list[index] = value;
        }
        return list;
    }

    Value readObject(uint head, int depth) {
        const Class* kind = readClass(head, depth);
        Object object;
        if (!kind) return {};
        for (const QString& key : kind->keys) {
            if (broken || !allowance.take(depth, key.size())) {
                fail();
                break;
            }
            object[key] = readValue(depth + 1);
        }
        if (kind->hasFurtherKeys)
            for (QString key = readText(depth); !key.isEmpty(); key = readText(depth))
                object[key] = readValue(depth + 1);
        return object;
    }

    const Class* readClass(uint head, int depth) {
        if (!(head & 1)) {
            if (head >> 1 < classes.size()) return &classes[head >> 1];
            fail();
            return nullptr;
        }
        if (head & 0b10) {  // an externalizable class, which has a format of its own
            fail();
            return nullptr;
        }
        readText(depth);  // the class name, which isn't needed
        Class kind{(head & 0b100) != 0, {}};
        for (uint i = 0; i < head >> 3 && !broken; ++i) kind.keys.push_back(readText(depth));
        classes.push_back(kind);
        return &classes.back();
    }

    QByteArrayView rest;
    bool broken = false;
    Allowance allowance;
    std::vector<QString> texts;
    std::vector<Shared> shared;
    std::deque<Class> classes;  // a deque, as pointers to its elements stay valid when it grows
};

QJsonValue toJsonValue(const Value& value) {
    if (value.isBool()) return value.toBool();
    if (value.isInteger()) return value.toInt();
    if (value.isNumber()) return value.toReal();
    if (value.isText()) return value.toText();
    if (value.isList()) {
        QJsonArray array;
        for (const Value& element : value.toList()) array.append(toJsonValue(element));
        return array;
    }
    if (value.isObject()) {
        QJsonObject object;
        for (const auto& [key, entry] : value.toObject()) object.insert(key, toJsonValue(entry));
        return object;
    }
    return {};
}

Value fromJsonValue(const QJsonValue& json) {
    switch (json.type()) {
        case QJsonValue::Bool:
            return json.toBool();
        case QJsonValue::String:
            return json.toString();
        case QJsonValue::Double: {
            const double number = json.toDouble();
            const int whole = Value(number).toInt();
            return whole == number ? Value(whole) : Value(number);
        }
        case QJsonValue::Array: {
            List list;
            for (const QJsonValue& element : json.toArray()) list.append(fromJsonValue(element));
            return list;
        }
        case QJsonValue::Object: {
            Object object;
            const QJsonObject entries = json.toObject();
            for (auto entry = entries.begin(); entry != entries.end(); ++entry)
                object[entry.key()] = fromJsonValue(entry.value());
            return object;
        }
        default:
            return {};
    }
}

}  // namespace

std::optional<QByteArray> toAmf3(const Value& value) {
    if (!Allowance().takeAll(value)) return {};
    Amf3Writer writer;
    writer.write(value);
    return writer.bytes;
}

std::optional<Value> fromAmf3(const QByteArray& bytes) { return Amf3Reader(bytes).read(); }

std::optional<QByteArray> toJson(const Object& object) {
    if (!Allowance().takeAll(object)) return {};
    return QJsonDocument(toJsonValue(object).toObject()).toJson(QJsonDocument::Compact);
}

std::optional<Object> fromJson(const QByteArray& text) {
    const QJsonDocument document = QJsonDocument::fromJson(text);
    const Value value = fromJsonValue(document.object());
    if (!document.isObject() || !Allowance().takeAll(value)) return {};
    return value.toObject();
}
