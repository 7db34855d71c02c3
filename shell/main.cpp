#include <QGuiApplication>
#include <QStandardPaths>

#include "platform/listen.h"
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
    const QByteArray wish = count > 1 ? arguments[1] : "";
    if (wish == "--look" || wish == "--listen") qputenv("QT_QPA_PLATFORM", "offscreen");  // they need no window
    QGuiApplication application(count, arguments);
    QGuiApplication::setApplicationName("quillmarsh");
    if (wish == "--look") return look(application.arguments().mid(2));
    if (wish == "--listen") return listen(application.arguments().value(2));
    return play();
}
