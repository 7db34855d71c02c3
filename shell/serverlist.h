#pragma once
#include <QHash>
#include <QString>

/// What the elements of a server's small XML list say: their text as "element", the rest as
/// "element.attribute". Nothing when it is damaged: the log says why, and where it came from.
QHash<QString, QString> readServerList(const QByteArray& text, const QString& from);
