#pragma once
#include <QString>
#include <QStringList>
#include <ostream>

// Lets a failed test show texts as people read them.
inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(const QStringList& texts, std::ostream* out) {
    *out << '[';
    for (const QString& text : texts) *out << '\n' << text.toStdString();  // many begin with file and line
    *out << ']';
}
