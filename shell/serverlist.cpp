#include "shell/serverlist.h"

#include <QXmlStreamReader>

QHash<QString, QString> readServerList(const QByteArray& text) {
    if (text.contains("<!DOCTYPE")) return {};  // its entities could swell to any size
    QXmlStreamReader list(text);
    QHash<QString, QString> values;
    for (list.readNextStartElement(); list.readNextStartElement(); list.skipCurrentElement())
        for (const QXmlStreamAttribute& attribute : list.attributes())
            values[list.name() + '.' + attribute.name()] = attribute.value().toString();
    return list.hasError() ? QHash<QString, QString>() : values;
}
