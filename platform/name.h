#pragma once
#include <QString>
#include <source_location>

/// The name, as written in code, of something outside the code: a clip, a label, a text, a sound. It
/// remembers its place in the code, so that a missing thing is reported with file and line.
class Name {
public:
    Name(const char* text, std::source_location where = std::source_location::current())
        : text_(QString::fromUtf8(text)), where_(where) {}
    Name(QString text, std::source_location where = std::source_location::current())
        : text_(std::move(text)), where_(where) {}

    const QString& text() const { return text_; }
    operator const QString&() const { return text_; }
    bool isEmpty() const { return text_.isEmpty(); }
    Name as(QString other) const { return {std::move(other), where_}; }  ///< `other`, with this name's place
    Name in(const char* group) const { return as(group + text_); }  ///< "wren" in "who." gives "who.wren"
    QString sourceLine() const;                                     ///< "levels/level1/views.cpp:42"

private:
    QString text_;
    std::source_location where_;
};

/// Collects the names that were asked for and don't exist, and the faults in pictures. Harmless while
/// playing; a test fails if there are any.
class MissingNames {
public:
    static void report(const Name& name, const QString& what);  ///< "file:line: no clip "x" in "y""
    static void report(const QString& fault);                   ///< `fault` begins with its file and line
    static QStringList take();  ///< returns each report once, and clears the list
};
