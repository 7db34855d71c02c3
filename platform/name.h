#pragma once
#include <QString>
#include <source_location>

/// A name that code gives to something outside the code: a clip, a label, a text, a sound.
/// It remembers where it was written, so that a name that nothing bears is reported with file and line.
class Name {
public:
    Name(const char* text, std::source_location where = std::source_location::current())
        : text_(QString::fromUtf8(text)), where_(where) {}
    Name(QString text, std::source_location where = std::source_location::current())
        : text_(std::move(text)), where_(where) {}

    const QString& text() const { return text_; }
    operator const QString&() const { return text_; }
    bool isEmpty() const { return text_.isEmpty(); }
    Name as(QString other) const { return {std::move(other), where_}; }  ///< it stands for this one
    Name in(const char* group) const { return as(group + text_); }       ///< "wren" in "who." is "who.wren"
    QString place() const;                                               ///< "levels/level1/views.cpp:42"

private:
    QString text_;
    std::source_location where_;
};

/// What was asked for by name and is not there, and what is wrong in a picture. Harmless while playing; a
/// test looks at the list and fails.
class MissingNames {
public:
    static void report(const Name& name, const QString& what);  ///< "file:line: no clip "x" in "y""
    static void report(const QString& fault);                   ///< with its file and line
    static QStringList take();                                  ///< each once
};
