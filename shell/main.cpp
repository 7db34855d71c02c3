#include <QGuiApplication>
#include <QStandardPaths>

#include "platform/look.h"
#include "platform/window.h"
#include "shell/application.h"

static int play() {
    Machine machine(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
    Window window(machine.clock, machine.stage);
    Application game(machine, window);
#if defined(Q_OS_ANDROID) || defined(Q_OS_IOS)
    window.showFullScreen();
#else
    window.show();
#endif
    return QGuiApplication::exec();
}

int main(int count, char** arguments) {
    const bool looks = count > 1 && QByteArray(arguments[1]) == "--look";
    if (looks) qputenv("QT_QPA_PLATFORM", "offscreen");  // it only saves a picture
    QGuiApplication application(count, arguments);
    QGuiApplication::setApplicationName("quillmarsh");
    return looks ? look(application.arguments().mid(2)) : play();
}
