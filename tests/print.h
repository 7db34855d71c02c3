#pragma once
#include <QString>
#include <QStringList>
#include <ostream>

// Makes failed tests print texts in readable form.
inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }
inline void PrintTo(const QStringList& texts, std::ostream* out) {
    *out << '[';
    for (const QString& text : texts) *out << '\n' << text.toStdString();  // many begin with a file and line
    *out << ']';
}
