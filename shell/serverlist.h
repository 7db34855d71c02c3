#pragma once
#include <QHash>
#include <QString>

/// What the elements of a server's small XML list say, as "element.attribute"; nothing when it is damaged.
QHash<QString, QString> readServerList(const QByteArray& text);
