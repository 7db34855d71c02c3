#include "platform/window.h"

#include <gtest/gtest.h>

#include <QAbstractEventDispatcher>
#include <QGuiApplication>
#include <QKeyEvent>
#include <QScreen>
#include <QThread>
#include <map>

TEST(Window, PausesWhenItIsMinimised) {
    Clock clock;
    Library library(clock);
    Stage stage(library);
    Window window(clock, stage);
    int away = 0, back = 0;
    window.wentToBackground = [&] { ++away; };
    window.cameToForeground = [&] { ++back; };
    window.show();
    QCoreApplication::processEvents();
    EXPECT_EQ(away, 0);
    window.showMinimized();
    QCoreApplication::processEvents();
    EXPECT_EQ(away, 1);
    EXPECT_EQ(back, 0);
    window.showNormal();
    QCoreApplication::processEvents();
    EXPECT_EQ(away, 1);
    EXPECT_EQ(back, 1);
}

TEST(Window, ATimerStartedByAPressRunsItsFullTime) {
    Clock clock;
    Library library(clock);
    Stage stage(library);
    Window window(clock, stage);
    Scope game(clock);
    QElapsedTimer sincePress;
    window.backPressed = [&] {
        sincePress.start();
        game.after(100, [&] { EXPECT_GE(sincePress.elapsed(), 95); });
    };
    window.show();
    QCoreApplication::processEvents();
    QThread::msleep(120);

    QKeyEvent press(QEvent::KeyPress, Qt::Key_Back, Qt::NoModifier);
    QCoreApplication::sendEvent(&window, &press);
    ASSERT_TRUE(clock.awaited());
    while (clock.awaited()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

/// A server's answer comes without a touch, and may find the window asleep.
TEST(Window, WakesUpWhenSomethingChanges) {
    Clock clock;
    Library library(clock);
    Stage stage(library);
    Window window(clock, stage);
    Scope game(clock);
    window.show();
    QEventLoop loop;
    bool rang = false, ended = false;
    QElapsedTimer sinceAnswer;
    QTimer::singleShot(500, [&] {
        sinceAnswer.start();
        game.after(10, [&] { rang = true; });
        game.move(
            200, QEasingCurve::Linear, [](double) { return true; },
            [&] {
                ended = true;
                loop.quit();
            });
    });
    QTimer::singleShot(5000, &loop, &QEventLoop::quit);
    loop.exec();
    EXPECT_TRUE(rang);
    EXPECT_TRUE(ended);
    EXPECT_GE(sinceAnswer.elapsed(), 195) << "the movement skipped the time that the window slept";
}

TEST(Window, ResumesWhereItWasAfterALongGap) {
    Clock clock;
    Library library(clock);
    Stage stage(library);
    Window window(clock, stage);
    Scope game(clock);
    game.after(5000, [] {});
    QThread::msleep(1000);
    QKeyEvent press(QEvent::KeyPress, Qt::Key_F1, Qt::NoModifier);
    QCoreApplication::sendEvent(&window, &press);
    EXPECT_LT(clock.now(), 500);
}

TEST(Window, HearsASecondTapAfterAPause) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    int presses = 0;
    constexpr QRectF place(500, 300, 200, 200);
    for (const char* picture : {"way", "closebutton"}) {  // the second covers the first
        Clip& button = stage.root().add(library.create(picture));
        button.set(button.lookWithin(place));
        button.on(Touch::press, "test", [&presses, &button] {
            ++presses;
            button.hide();
        });
    }
    Window window(clock, stage);
    window.show();
    const QPointF at(place.center().x() * window.width() / Stage::size.width(),
        place.center().y() * window.height() / Stage::size.height());
    for (int tap = 0; tap < 2; ++tap) {
        QElapsedTimer look;
        for (look.start(); look.elapsed() < 600;) QCoreApplication::processEvents();
        for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            QMouseEvent finger(type, at, at, Qt::LeftButton, Qt::LeftButton, Qt::NoModifier);
            QCoreApplication::sendEvent(&window, &finger);
        }
    }
    EXPECT_EQ(presses, 2);
}

TEST(Window, ShowsAHandOverAButtonUntilItIsGone) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    Clip& button = stage.root().add(library.create("closebutton"));
    button.set(button.lookWithin({500, 300, 200, 200}));
    Window window(clock, stage);
    window.show();
    const QPointF at(window.width() * 600.0 / 1280, window.height() * 400.0 / 720);
    const auto shape = [&] {
        QMouseEvent move(QEvent::MouseMove, at, at, Qt::NoButton, Qt::NoButton, Qt::NoModifier);
        QCoreApplication::sendEvent(&window, &move);
        return window.cursor().shape();
    };
    EXPECT_EQ(shape(), Qt::ArrowCursor) << "nobody listens yet";
    button.on(Touch::press, "test", [] {});
    EXPECT_EQ(shape(), Qt::PointingHandCursor);
    button.hide();  // the mouse rests
    QElapsedTimer rest;
    for (rest.start(); window.cursor().shape() != Qt::ArrowCursor && rest.elapsed() < 5000;)
        QCoreApplication::processEvents();
    EXPECT_EQ(window.cursor().shape(), Qt::ArrowCursor);
}

/// Fingers on a touch screen. It shows a button, and an item that can be dragged.
class TouchScreen : public testing::Test {
protected:
    TouchScreen() {
        library_.add(SOURCE "/ui");
        button_ = show({500, 300, 200, 200});
        button_->on(Touch::click, "test", [this] { ++clicks; });
        item_ = show({1150, 350, 100, 100});
        item_->on(Touch::press, "test", [this](const Finger& finger) { item_->startDrag(finger); });
        for (const Touch end : {Touch::release, Touch::leave})
            stage_.root().on(end, "test", [this] { item_->stopDrag(); });
    }

    void put(int finger, QPointF at) { send(QEvent::TouchUpdate, finger, QEventPoint::Pressed, at); }
    void slide(int finger, QPointF at) { send(QEvent::TouchUpdate, finger, QEventPoint::Updated, at); }
    void lift(int finger) {
        send(QEvent::TouchUpdate, finger, QEventPoint::Released, fingers_.at(finger));
        fingers_.erase(finger);
    }
    void tap(int finger, QPointF at) {
        put(finger, at);
        lift(finger);
    }
    void interrupt() {  // as the phone does when a call comes in
        fingers_.clear();
        QTouchEvent event(QEvent::TouchCancel, QPointingDevice::primaryPointingDevice());
        QCoreApplication::sendEvent(&window_, &event);
    }
    QPointF itemAt() const { return item_->boxOnCanvas().center(); }

    const QPointF edge{5, 700}, onButton{600, 400}, onItem{1200, 400}, free{300, 600};
    int clicks = 0;

private:
    ClipPointer show(const QRectF& place) {
        const ClipPointer clip = library_.create("closebutton");
        stage_.root().add(clip).set(clip->lookWithin(place));
        return clip;
    }

    void send(QEvent::Type type, int moved, QEventPoint::State state, QPointF at) {
        fingers_[moved] = at;
        QList<QEventPoint> points;
        for (const auto& [finger, place] : fingers_) {
            const QPointF there(place.x() * window_.width() / Stage::size.width(),
                place.y() * window_.height() / Stage::size.height());
            points.append({finger, finger == moved ? state : QEventPoint::Stationary, there, there});
        }
        QTouchEvent event(type, QPointingDevice::primaryPointingDevice(), Qt::NoModifier, points);
        QCoreApplication::sendEvent(&window_, &event);
    }

    Clock clock_;
    Library library_{clock_};
    Stage stage_{library_};
    Window window_{clock_, stage_};
    ClipPointer button_, item_;
    std::map<int, QPointF> fingers_;
};

TEST_F(TouchScreen, HearsAFingerWhileAThumbRests) {
    for (const QPointF thumb : {edge, onItem}) {
        put(1, thumb);
        clicks = 0;
        tap(2, onButton);
        tap(2, onButton);
        EXPECT_EQ(clicks, 2) << "the thumb is at " << thumb.x();
        lift(1);
    }
}

TEST_F(TouchScreen, HearsTwoThumbsThatTakeTurns) {
    put(1, onButton);
    put(2, onButton);
    lift(1);
    lift(2);
    EXPECT_EQ(clicks, 2);
}

TEST_F(TouchScreen, DragsOnWhenASecondFingerTouches) {
    put(1, onItem);
    slide(1, free);
    tap(2, onButton);
    slide(1, free + QPointF(100, 0));
    EXPECT_EQ(itemAt(), free + QPointF(100, 0));
    EXPECT_EQ(clicks, 0);
}

TEST_F(TouchScreen, ForgetsAnInterruptedTouch) {
    put(1, onItem);
    slide(1, free);
    interrupt();
    put(1, onButton);
    interrupt();
    EXPECT_EQ(clicks, 0);
    tap(1, onButton);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(itemAt(), free) << "nothing drags the item any more";
}

/// Whether the window shows a picture that was painted in the window's own size. On a screen with small
/// pixels, compares only the upper left part, because Qt grabs no more.
static bool isSharp(Window& window, Stage& stage) {
    Screen sharp(stage);
    sharp.resize(window.size() * window.devicePixelRatio());
    sharp.paint();
    const QImage seen = window.QWindow::screen()->grabWindow(window.winId()).toImage();
    return seen.convertToFormat(QImage::Format_RGB32) == sharp.image().copy(seen.rect());
}

TEST(Window, SleepsWhileItIsHidden) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    Window window(clock, stage);
    window.show();
    QCoreApplication::processEvents();
    window.hide();
    QCoreApplication::processEvents();
    stage.root().add(library.create("closebutton"));
    QEventLoop loop;
    int wakings = 0;
    QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, &loop,
        [&] { ++wakings; });
    QTimer::singleShot(1000, &loop, &QEventLoop::quit);
    loop.exec();
    EXPECT_LT(wakings, 10);

    window.show();
    QElapsedTimer rest;
    for (rest.start(); !isSharp(window, stage) && rest.elapsed() < 5000;) QCoreApplication::processEvents();
    EXPECT_TRUE(isSharp(window, stage)) << "it shows what changed while it was hidden";
}

TEST(Window, IsSharpOnAScreenWithSmallerPixels) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    stage.root().add(library.create("closebutton")).set({.x = 200, .y = 200});
    Window window(clock, stage);
    window.show();
    QCoreApplication::processEvents();
    window.setPosition(QGuiApplication::screens().back()->geometry().center());
    const auto isSharpThere = [&] { return window.devicePixelRatio() == 2 && isSharp(window, stage); };
    QElapsedTimer rest;
    for (rest.start(); !isSharpThere() && rest.elapsed() < 5000;) QCoreApplication::processEvents();
    EXPECT_TRUE(isSharpThere());
}

TEST(Window, IsSharpAgainOnceResizingPauses) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    Clip& button = stage.root().add(library.create("closebutton"));
    button.set({.x = 1100, .y = 500});
    int presses = 0;
    button.on(Touch::press, "test", [&] { ++presses; });
    Window window(clock, stage);
    window.show();
    QCoreApplication::processEvents();
    EXPECT_TRUE(isSharp(window, stage)) << "it is sharp from the first moment on";

    int paintings = 0;
    for (int width = 700; width <= 900; width += 10) {
        window.resize(width, 500);
        QCoreApplication::processEvents();
        paintings += isSharp(window, stage);
    }
    EXPECT_LT(paintings, 10) << "a few are allowed: a busy machine may pause between two sizes";

    const QPointF middle = button.boxOnCanvas().center();
    const QPointF at(middle.x() * 900 / Stage::size.width(), middle.y() * 500 / Stage::size.height());
    QMouseEvent press(QEvent::MouseButtonPress, at, at, Qt::LeftButton, Qt::LeftButton, Qt::NoModifier);
    QCoreApplication::sendEvent(&window, &press);
    EXPECT_EQ(presses, 1) << "a press hits what is seen there";

    QElapsedTimer rest;
    for (rest.start(); !isSharp(window, stage) && rest.elapsed() < 5000;) QCoreApplication::processEvents();
    EXPECT_TRUE(isSharp(window, stage));

    window.showFullScreen();  // a phone turns at once, without sizes in between
    window.resize(1000, 600);
    QCoreApplication::processEvents();
    EXPECT_TRUE(isSharp(window, stage));
}
