#pragma once
#include <QHash>
#include <QString>

/// Reads a server's small XML list: the text of each element as "element", its attributes as
/// "element.attribute". Empty if the list is damaged: the log then says why, and names `from`, the list's
/// address.
QHash<QString, QString> readServerList(const QByteArray& text, const QString& from);
