#include "platform/value.h"

#include <QLocale>
#include <algorithm>
#include <cmath>

Value::Value(const List& list) : content_(list.elements_) {}
Value::Value(const Object& object) : content_(object.entries_) {}

bool Value::toBool(bool fallback) const {
    if (auto truth = std::get_if<bool>(&content_)) return *truth;
    const double number = toReal(std::nan(""));
    return std::isnan(number) ? fallback : number != 0;
}

int Value::toInt(int fallback) const {
    if (auto number = std::get_if<int>(&content_)) return *number;
    const double number = std::trunc(toReal(std::nan("")));
    return std::abs(number) <= largestInteger ? int(number) : fallback;
}

double Value::toReal(double fallback) const {
    if (auto number = std::get_if<double>(&content_)) return *number;
    if (auto number = std::get_if<int>(&content_)) return *number;
    if (auto truth = std::get_if<bool>(&content_)) return *truth;
    if (auto text = std::get_if<QString>(&content_)) {
        bool understood = false;
        const double number = text->toDouble(&understood);
        return understood ? number : fallback;
    }
    return fallback;
}

QString Value::toText(const QString& fallback) const {
    if (auto text = std::get_if<QString>(&content_)) return *text;
    if (!isNumber()) return fallback;
    const int whole = toInt();
    return whole == toReal() ? QString::number(whole)
                             : QString::number(toReal(), 'g', QLocale::FloatingPointShortest);
}

List Value::toList() const {
    auto list = std::get_if<std::shared_ptr<Elements>>(&content_);
    return list ? List(*list) : List();
}

Object Value::toObject() const {
    auto object = std::get_if<std::shared_ptr<Entries>>(&content_);
    return object ? Object(*object) : Object();
}

const void* Value::identity() const {
    if (auto list = std::get_if<std::shared_ptr<Elements>>(&content_)) return list->get();
    if (auto object = std::get_if<std::shared_ptr<Entries>>(&content_)) return object->get();
    return nullptr;
}

bool operator==(const Value& one, const Value& other) {
    if (one.isNumber() && other.isNumber()) return one.toReal() == other.toReal();
    if (one.content_ == other.content_)  // true also if both share one list or object
        return true;
    if (one.isList() && other.isList()) return std::ranges::equal(one.toList(), other.toList());
    if (one.isObject() && other.isObject()) return std::ranges::equal(one.toObject(), other.toObject());
    return false;
}

List::List() : elements_(std::make_shared<Value::Elements>()) {}

bool List::contains(const Value& value) const { return std::find(begin(), end(), value) != end(); }

Value List::operator[](int index) const {
    return index >= 0 && index < size() ? (*elements_)[size_t(index)] : Value();
}

List::Element List::operator[](int index) { return {*this, index}; }

List List::copy() const { return List(std::make_shared<Value::Elements>(*elements_)); }

void List::Element::operator=(const Value& value) && {
    if (index_ < 0 || index_ >= List::longest) return;
    if (index_ >= list_.size()) list_.elements_->resize(size_t(index_) + 1);
    (*list_.elements_)[size_t(index_)] = value;
}

Object::Object() : entries_(std::make_shared<Value::Entries>()) {}

Object::Object(std::initializer_list<std::pair<const char*, Value>> entries) : Object() {
    for (const auto& [key, value] : entries) set(QString::fromUtf8(key), value);
}

std::vector<QString> Object::keys() const {
    std::vector<QString> names;
    for (const auto& [key, value] : *this) names.push_back(key);
    return names;
}

Value Object::operator[](const QString& key) const {
    auto entry = entries_->find(key);
    return entry == entries_->end() ? Value() : entry->second;
}

Object::Entry Object::operator[](const QString& key) { return {*this, key}; }

List Object::list(const QString& key) {
    const Value value = std::as_const(*this)[key];
    const List found = value.toList();
    if (!value.isList()) set(key, found);
    return found;
}

Object Object::object(const QString& key) {
    const Value value = std::as_const(*this)[key];
    const Object found = value.toObject();
    if (!value.isObject()) set(key, found);
    return found;
}

Object Object::copy() const { return Object(std::make_shared<Value::Entries>(*entries_)); }

void Object::set(const QString& key, const Value& value) {
    if (value.isMissing())
        entries_->erase(key);
    else
        (*entries_)[Value::lasting(key)] = value;
}
