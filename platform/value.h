#pragma once

#include <QString>

#include <concepts>
#include <map>
#include <memory>
#include <utility>
#include <variant>
#include <vector>

class List;
class Object;

/// A value in the saved files: missing, a Boolean, an integer, a real, a text, a list or an object.
///
///     Object record;
///     record["puzzle5"] = 2;
///     record.list("invFrameHint").append(AirPurifier);   // makes the list if there is none
///     int solved = record["puzzle5"].toInt();            // 0 if missing or not a number
///     for (const auto& [key, value] : record) ...
///
/// Lists and objects are shared, not copied: a change shows in every value that holds the same one. `copy()`
/// makes a separate one.
class Value {
public:
    Value() = default;  ///< a missing value
    Value(std::same_as<bool> auto truth) : content_(truth) {}
    Value(std::floating_point auto number) : content_(double(number)) {}
    template <std::integral Number>
        requires(!std::same_as<Number, bool>)
    Value(Number number) : content_(fromInteger(number)) {}
    Value(const std::convertible_to<QString> auto& text) : content_(lasting(text)) {}
    Value(const List& list);
    Value(const Object& object);

    /// The largest integer, positive or negative; larger whole numbers are kept as reals. So code that adds
    /// to a stored number can't overflow an int.
    static constexpr int largestInteger = 1'000'000'000;

    bool isMissing() const { return holds<std::monostate>(); }
    bool isBool() const { return holds<bool>(); }
    bool isInteger() const { return holds<int>(); }
    bool isNumber() const { return holds<int>() || holds<double>(); }
    bool isText() const { return holds<QString>(); }
    bool isList() const { return holds<std::shared_ptr<Elements>>(); }
    bool isObject() const { return holds<std::shared_ptr<Entries>>(); }

    // Stored values may come from an older version or a damaged copy. So numbers, Booleans and texts such
    // as "12" are converted to each other, except a Boolean to a text. Anything else gives the fallback, or a
    // new list or object.
    bool toBool(bool fallback = false) const;
    int toInt(int fallback = 0) const;  ///< cuts off the fraction; the fallback if beyond `largestInteger`
    double toReal(double fallback = 0) const;
    QString toText(const QString& fallback = {}) const;
    List toList() const;
    Object toObject() const;

    /// A pointer that is equal for all values that share one list or object; null for other values.
    const void* identity() const;

    /// Compares by content; 2 and 2.0 are the same number.
    friend bool operator==(const Value& one, const Value& other);

private:
    friend List;
    friend Object;
    using Elements = std::vector<Value>;
    using Entries = std::map<QString, Value>;
    using Content = std::variant<std::monostate, bool, int, double, QString, std::shared_ptr<Elements>,
        std::shared_ptr<Entries>>;

    /// Makes a copy of its own: a text written in a module's code disappears with the module.
    static QString lasting(QString text) {
        text.detach();
        return text;
    }

    template <class Kind>
    bool holds() const {
        return std::holds_alternative<Kind>(content_);
    }
    static Content fromInteger(std::integral auto number) {
        const bool fits =
            std::cmp_less_equal(number, largestInteger) && std::cmp_greater_equal(number, -largestInteger);
        return fits ? Content(int(number)) : Content(double(number));
    }

    Content content_;
};

/// A list of values, numbered from 0.
class List {
public:
    class Element;

    /// Assigning an element beyond this does nothing. Indices come from saved files, too, and a wrong one
    /// must not fill the memory.
    static constexpr int longest = 10'000;

    List();
    template <class... Values>
        requires(sizeof...(Values) > 1 && (std::convertible_to<Values, Value> && ...))
    List(const Values&... values) : List() {
        (append(values), ...);
    }

    int size() const { return int(elements_->size()); }
    bool isEmpty() const { return elements_->empty(); }
    bool contains(const Value& value) const;

    Value operator[](int index) const;  ///< missing if there is no such element
    Element operator[](int index);      ///< `list[7] = 1` lengthens a shorter list
    void append(const Value& value) { elements_->push_back(value); }
    void clear() { elements_->clear(); }

    auto begin() const { return elements_->cbegin(); }
    auto end() const { return elements_->cend(); }

    List copy() const;  ///< shallow: the lists and objects in it stay shared
    friend bool operator==(const List& one, const List& other) { return Value(one) == Value(other); }

private:
    friend Value;
    explicit List(std::shared_ptr<Value::Elements> shared) : elements_(std::move(shared)) {}

    std::shared_ptr<Value::Elements> elements_;
};

/// Values by name. A missing value isn't stored: assigning `Value()` removes the key.
class Object {
public:
    class Entry;

    Object();
    Object(std::initializer_list<std::pair<const char*, Value>> entries);

    int size() const { return int(entries_->size()); }
    bool isEmpty() const { return entries_->empty(); }
    bool has(const QString& key) const { return entries_->contains(key); }
    std::vector<QString> keys() const;

    Value operator[](const QString& key) const;  ///< missing if there is no such key
    Entry operator[](const QString& key);        ///< can be assigned to: `object["key"] = 1`
    void remove(const QString& key) { entries_->erase(key); }

    /// The list or object under a key, to change in place. If there is none, it is made.
    List list(const QString& key);
    Object object(const QString& key);

    auto begin() const { return entries_->cbegin(); }  ///< pairs of key and value, sorted by key
    auto end() const { return entries_->cend(); }

    Object copy() const;  ///< shallow: the lists and objects in it stay shared
    friend bool operator==(const Object& one, const Object& other) { return Value(one) == Value(other); }

private:
    friend Value;
    explicit Object(std::shared_ptr<Value::Entries> shared) : entries_(std::move(shared)) {}
    void set(const QString& key, const Value& value);

    std::shared_ptr<Value::Entries> entries_;
};

/// The result of `list[index]`: a value that can be assigned to.
class List::Element : public Value {
public:
    void operator=(const Value& value) &&;
    void operator=(const Element& other) && { std::move(*this) = Value(other); }

private:
    friend List;
    Element(const List& owner, int at) : Value(owner[at]), list_(owner), index_(at) {}
    List list_;
    int index_;
};

/// The result of `object[key]`: a value that can be assigned to.
class Object::Entry : public Value {
public:
    void operator=(const Value& value) && { object_.set(key_, value); }
    void operator=(const Entry& other) && { object_.set(key_, Value(other)); }

private:
    friend Object;
    Entry(const Object& owner, const QString& name) : Value(owner[name]), object_(owner), key_(name) {}
    Object object_;
    QString key_;
};
