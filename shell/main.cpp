#include <QGuiApplication>

#include "platform/look.h"

int main(int count, char** arguments) {
    const bool looks = count > 1 && QByteArray(arguments[1]) == "--look";
    if (looks) qputenv("QT_QPA_PLATFORM", "offscreen");   // it only saves a picture
    QGuiApplication application(count, arguments);
    if (looks) return look(application.arguments().mid(2));
    return 0;
}
