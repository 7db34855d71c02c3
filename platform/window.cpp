#include "platform/window.h"

#include <QDesktopServices>
#include <QGuiApplication>
#include <QMouseEvent>
#include <QPainter>

Window::Window(Clock& clock, Stage& stage) : clock_(clock), stage_(stage), screen_(stage) {
    setTitle("Quill Marsh");
    setMinimumSize(Stage::size / 2);
    resize(Stage::size);
    timer_.setTimerType(Qt::PreciseTimer);
    timer_.setSingleShot(true);
    connect(&timer_, &QTimer::timeout, this, &Window::tick);
    connect(qApp, &QGuiApplication::applicationStateChanged, this, &Window::stateChanged);
    time_.start();
    timer_.start(0);
}

void Window::tick() {
    constexpr qint64 longest = 250;  // after a hitch the game goes on where it was
    if (!background_) clock_.advance(std::min(time_.restart(), longest));
    if (isExposed() && screen_.needsPainting()) update(screen_.paint());
    sleepOrGoOn();
}

void Window::sleepOrGoOn() {
    constexpr int frame = 1000 / Clock::framesPerSecond;
    if (background_) return timer_.stop();
    if (clock_.moving() || screen_.needsPainting()) return timer_.start(frame);
    const qint64 longest = screen_.alive() ? 3 * frame : 250;
    if (const auto next = clock_.nextTimer())
        timer_.start(int(std::clamp<qint64>(*next - clock_.now(), 1, longest)));
    else if (screen_.alive())
        timer_.start(int(longest));
    else
        timer_.stop();
}

void Window::paintEvent(QPaintEvent* event) {
    QPainter painter(this);
    for (const QRect& changed : event->region()) {
        const qreal ratio = devicePixelRatio();
        painter.drawImage(QRectF(changed), screen_.image(),
                          QRectF(changed.x() * ratio, changed.y() * ratio, changed.width() * ratio,
                                 changed.height() * ratio));
    }
}

void Window::resizeEvent(QResizeEvent*) {
    screen_.resize(size() * devicePixelRatio());
    screen_.paint();
    timer_.start(0);
}

void Window::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton) return;
    stage_.press(screen_.toCanvas(event->position() * devicePixelRatio()));
    timer_.start(0);
}

void Window::mouseMoveEvent(QMouseEvent* event) {
    stage_.moveTo(screen_.toCanvas(event->position() * devicePixelRatio()));
    if (!timer_.isActive()) timer_.start(0);
}

void Window::mouseReleaseEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton) return;
    stage_.release(screen_.toCanvas(event->position() * devicePixelRatio()));
    timer_.start(0);
}

void Window::keyPressEvent(QKeyEvent* event) {
    const bool back = event->key() == Qt::Key_Back || event->key() == Qt::Key_Escape;
    if (back && backPressed) backPressed();
    timer_.start(0);
}

bool Window::event(QEvent* event) {
    if (event->type() == QEvent::Leave) {
        stage_.leave();
        timer_.start(0);
    }
    if (event->type() == QEvent::Close) {
        if (wentToBackground) wentToBackground();  // what the player has done is kept
        exit();
    }
    return QRasterWindow::event(event);
}

void Window::stateChanged(Qt::ApplicationState state) {
    const bool background = state == Qt::ApplicationSuspended || state == Qt::ApplicationHidden;
    if (background == background_) return;
    background_ = background;
    const Action& tell = background ? wentToBackground : cameToForeground;
    if (tell) tell();
    time_.restart();
    if (background)
        timer_.stop();
    else
        timer_.start(0);
}

void Window::openLink(const QUrl& address) { QDesktopServices::openUrl(address); }

void Window::exit() { QGuiApplication::quit(); }
