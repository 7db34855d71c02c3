#include <QGuiApplication>

#include "platform/look.h"

int main(int count, char** arguments) {
    QGuiApplication application(count, arguments);
    const QStringList given = application.arguments().mid(1);
    if (given.value(0) == "--look") return look(given.mid(1));
    return 0;
}
