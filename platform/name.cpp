#include "platform/name.h"

#include <QStringList>

QString Name::sourceLine() const {
    return QString::fromUtf8(where_.file_name()) + u':' + QString::number(where_.line());
}

static QStringList& missingNames() {
    static QStringList names;
    return names;
}

void MissingNames::report(const Name& name, const QString& what) {
    report(name.sourceLine() + u": no " + what);
}

void MissingNames::report(const QString& fault) {
    if (!missingNames().contains(fault)) missingNames().append(fault);
}

QStringList MissingNames::take() { return std::exchange(missingNames(), {}); }
