#include "shell/serverlist.h"

#include <QDebug>
#include <QXmlStreamReader>

QHash<QString, QString> readServerList(const QByteArray& text, const QString& from) {
    QXmlStreamReader list(text);
    QHash<QString, QString> values;
    if (text.contains("<!DOCTYPE"))
        list.raiseError("has a document type");  // its entities could expand to any size
    for (list.readNextStartElement(); list.readNextStartElement();) {
        const QString name = list.name().toString();
        for (const QXmlStreamAttribute& attribute : list.attributes())
            values[name + '.' + attribute.name()] = attribute.value().toString();
        const QString inside = list.readElementText(QXmlStreamReader::SkipChildElements).trimmed();
        if (!inside.isEmpty()) values[name] = inside;
    }
    if (!list.hasError()) return values;
    qWarning() << from << "is damaged:" << list.errorString();
    return {};
}
