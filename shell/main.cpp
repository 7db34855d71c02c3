#include <QDebug>
#include <QGuiApplication>
#include <QIcon>
#include <QPainter>
#include <QStandardPaths>
#include <QSvgRenderer>

#include "platform/listen.h"
#include "platform/look.h"
#include "platform/window.h"
#include "shell/application.h"

/// The game's icon: a feather, tilted like a pen in a writing hand.
static QIcon feather() {
    constexpr int size = 256;
    QSvgRenderer drawing(QString(":/shell/art/feather.svg"));
    QPixmap icon(size, size);
    icon.fill(Qt::transparent);
    QPainter painter(&icon);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(size / 2, size / 2);
    painter.rotate(36);
    const QSizeF feather = drawing.viewBoxF().size() * size / 313;  // so that the tilted feather just fits
    drawing.render(&painter, {QPointF(-feather.width() / 2, -feather.height() / 2), feather});
    return icon;
}

static int play() {
    Machine machine(QStandardPaths::writableLocation(QStandardPaths::AppDataLocation));
    Window window(machine.clock, machine.stage);
    Application game(machine, window);
    window.setIcon(feather());
#if defined(Q_OS_ANDROID) || defined(Q_OS_IOS)
    window.showFullScreen();
#else
    window.show();
#endif
    const int result = QGuiApplication::exec();
    for (const QString& missing : MissingNames::take()) qWarning().noquote() << missing;
    return result;
}

int main(int count, char** arguments) {
    const QByteArray option = count > 1 ? arguments[1] : "";
    if (option == "--look" || option == "--listen")
        qputenv("QT_QPA_PLATFORM", "offscreen");  // neither needs a window
    QGuiApplication application(count, arguments);
    QGuiApplication::setApplicationName("quillmarsh");
    if (option == "--look") return look(application.arguments().mid(2));
    if (option == "--listen") return listen(application.arguments().value(2));
    return play();
}
