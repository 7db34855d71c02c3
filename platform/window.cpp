#include "platform/window.h"

#include <QAbstractEventDispatcher>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QScreen>

/// Converts between the canvas, the painted picture and the window. They show the same in different sizes.
static QTransform scale(QSizeF from, QSizeF to) {
    return QTransform::fromScale(to.width() / from.width(), to.height() / from.height());
}

static QRegion scaled(const QRegion& region, QSizeF from, QSizeF to) {
    QRegion result;
    for (const QRect& area : region) result += scale(from, to).mapRect(QRectF(area)).toAlignedRect();
    return result;
}

static constexpr qint64 longestStep = 250;  // milliseconds; after a longer gap the game resumes where it was

Window::Window(Clock& clock, Stage& stage) : clock_(clock), stage_(stage), screen_(stage) {
    setTitle("Quill Marsh");
    setMinimumSize(Stage::size / 2);
    const QSize room = screen()->availableSize() * 0.9;  // leaves room for a desktop's title bar
    resize(Stage::size.scaled(room.boundedTo(Stage::size), Qt::KeepAspectRatio));
    timer_.setTimerType(Qt::PreciseTimer);
    timer_.setSingleShot(true);
    connect(&timer_, &QTimer::timeout, this, &Window::tick);
    rest_.setInterval(150);
    rest_.setSingleShot(true);
    connect(&rest_, &QTimer::timeout, this, &Window::paintAnew);
    connect(qApp, &QGuiApplication::applicationStateChanged, this, &Window::stateChanged);
    connect(this, &QWindow::windowStateChanged, this, &Window::stateChanged);
    // While the window sleeps, a server's answer may change the picture, or start a timer or a movement.
    // These begin now, and must not skip the time that the window slept.
    connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this, [this] {
        if (timer_.isActive()) return;
        if (clock_.moving() || clock_.nextTimer()) caughtUp_ = time_.elapsed();
        sleepOrGoOn();
    });
    time_.start();
    timer_.start(0);
}

/// Moves the game's clock on to now. Also needed before each touch: a movement that the touch starts would
/// otherwise skip the time that the window slept.
void Window::catchUp() {
    const qint64 now = time_.elapsed(), passed = now - std::exchange(caughtUp_, now);
    const bool slept = !clock_.moving() && !clock_.nextTimer();  // nothing was running, so nothing can jump
    clock_.advance(slept ? passed : std::min(passed, longestStep));
}

void Window::tick() {
    if (!background_) catchUp();
    showPointer();
    if (isExposed() && screen_.needsPainting())
        update(scaled(screen_.paint(), screen_.image().size(), size()));
    sleepOrGoOn();
}

/// While another window covers this one, nothing is painted, and only the game's clock wakes the window.
void Window::sleepOrGoOn() {
    constexpr int frame = 1000 / Clock::framesPerSecond;
    if (background_) return timer_.stop();
    if (clock_.moving() || (isExposed() && screen_.needsPainting())) return timer_.start(frame);
    if (clock_.held()) return timer_.stop();  // until the next touch
    const auto timer = clock_.nextTimer(), look = isExposed() ? screen_.nextLook() : std::nullopt;
    if (!timer && !look) return timer_.stop();
    const qint64 now = clock_.now(), latest = now + longestStep;
    const qint64 next = std::min(timer.value_or(latest), look.value_or(latest));
    timer_.start(int(std::clamp<qint64>(next - now, 1, longestStep)));
}

QSize Window::pixels() const { return size() * devicePixelRatio(); }

void Window::paintEvent(QPaintEvent* event) {
    // On another screen, a window of the same size may have more or fewer pixels.
    if (screen_.image().size() != pixels() && !rest_.isActive()) rest_.start();
    QPainter painter(this);
    painter.scale(1 / devicePixelRatio(), 1 / devicePixelRatio());
    const QTransform toImage = scale(pixels(), screen_.image().size());
    for (const QRect& area : scaled(event->region(), size(), pixels()))
        painter.drawImage(area, screen_.image(), toImage.mapRect(QRectF(area)));
}

/// Dragging an edge changes the size again and again. Until that stops, the old picture is stretched.
void Window::resizeEvent(QResizeEvent*) {
    const bool isDragged = isExposed() && !windowStates();
    if (!isDragged) return paintAnew();
    rest_.start();
    update();
}

void Window::paintAnew() {
    screen_.resize(pixels());
    screen_.paint();
    update();
    timer_.start(0);
}

QPointF Window::onCanvas(QPointF at) const { return scale(size(), Stage::size).map(at); }

void Window::mousePressEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton) return;
    catchUp();
    stage_.press(onCanvas(event->position()));
    timer_.start(0);
}

void Window::mouseMoveEvent(QMouseEvent* event) {
    catchUp();
    mouse_ = onCanvas(event->position());
    stage_.moveTo(*mouse_);
    showPointer();
    if (!timer_.isActive()) timer_.start(0);
}

void Window::mouseReleaseEvent(QMouseEvent* event) {
    if (event->button() != Qt::LeftButton) return;
    catchUp();
    stage_.release(onCanvas(event->position()));
    timer_.start(0);
}

/// The mouse pointer is a hand over whatever invites a press. What lies under it can change while it rests.
void Window::showPointer() {
    const auto shape = mouse_ && stage_.invites(*mouse_) ? Qt::PointingHandCursor : Qt::ArrowCursor;
    if (cursor().shape() != shape) setCursor(shape);
}

/// True if the finger drags something. A thumb that only rests on an item in the strip doesn't drag it.
bool Window::fingerDrags() const {
    constexpr double restless = 20;  // canvas units that a resting thumb may move
    return finger_ && stage_.library().dragged() && QLineF(firstTouch_, lastTouch_).length() > restless;
}

/// Players hold a phone with a thumb on the screen and tap with another finger. So the newest finger counts,
/// unless an older one is dragging something.
void Window::touchEvent(QTouchEvent* event) {
    catchUp();
    for (const QEventPoint& touch : event->points()) {
        const QPointF at = onCanvas(touch.scenePosition());
        if (touch.state() == QEventPoint::Pressed && !fingerDrags()) {
            if (finger_) stage_.release(lastTouch_);
            finger_ = touch.id();
            stage_.press(firstTouch_ = lastTouch_ = at);
        } else if (touch.id() == finger_ && touch.state() == QEventPoint::Updated) {
            stage_.moveTo(lastTouch_ = at);
        } else if (touch.id() == finger_ && touch.state() == QEventPoint::Released) {
            finger_.reset();
            stage_.release(at);
        }
    }
    if (event->type() == QEvent::TouchCancel && std::exchange(finger_, {})) stage_.leave();
    timer_.start(0);
}

void Window::keyPressEvent(QKeyEvent* event) {
    if (event->key() == Qt::Key_F11) setWindowStates(windowStates() ^ Qt::WindowFullScreen);
    catchUp();
    const bool back = event->key() == Qt::Key_Back || event->key() == Qt::Key_Escape;
    if (back && !event->isAutoRepeat() && backPressed) backPressed();
    timer_.start(0);
}

bool Window::event(QEvent* event) {
    if (event->type() == QEvent::Leave) {
        mouse_.reset();
        stage_.leave();
        timer_.start(0);
    }
    if (event->type() == QEvent::Expose) timer_.start(0);  // shows what changed while the window was covered
    if (event->type() == QEvent::Close) {
        if (wentToBackground) wentToBackground();  // saves the player's progress
        exit();
    }
    return QRasterWindow::event(event);
}

/// A phone suspends the whole application; a desktop only minimises its window.
void Window::stateChanged() {
    const Qt::ApplicationState state = QGuiApplication::applicationState();
    const bool background = state == Qt::ApplicationSuspended || state == Qt::ApplicationHidden ||
                            windowStates().testFlag(Qt::WindowMinimized);
    if (background == background_) return;
    background_ = background;
    if (background) {
        finger_.reset();  // its end may never be reported
        stage_.leave();   // a dragged thing goes back
    }
    const Action& callback = background ? wentToBackground : cameToForeground;
    if (callback) callback();
    caughtUp_ = time_.elapsed();
    if (background)
        timer_.stop();
    else
        timer_.start(0);
}

bool Window::openLink(const QUrl& address) { return QDesktopServices::openUrl(address); }

void Window::exit() { QGuiApplication::quit(); }
