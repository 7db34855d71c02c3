#include "platform/window.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QKeyEvent>
#include <QScreen>
#include <QThread>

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

TEST(Window, HearsAFingerWhileAThumbRestsOnTheGlass) {
    Clock clock;
    Library library(clock);
    library.add(SOURCE "/ui");
    Stage stage(library);
    int clicks = 0;
    Clip& button = stage.root().add(library.create("closebutton"));
    button.set(button.lookWithin({500, 300, 200, 200}));
    button.on(Touch::click, "test", [&] { ++clicks; });
    Window window(clock, stage);
    window.show();
    using Touches = std::initializer_list<std::pair<QEventPoint::State, QPointF>>;
    const auto touch = [&](QEvent::Type type, Touches touches) {
        QList<QEventPoint> points;
        for (const auto& [state, at] : touches) {
            const QPointF there(at.x() * window.width() / Stage::size.width(),
                at.y() * window.height() / Stage::size.height());
            points.append({int(points.size()), state, there, there});
        }
        QTouchEvent event(type, QPointingDevice::primaryPointingDevice(), Qt::NoModifier, points);
        QCoreApplication::sendEvent(&window, &event);
    };
    using enum QEventPoint::State;
    const QPointF edge(5, 700), middle(600, 400);
    touch(QEvent::TouchBegin, {{Pressed, edge}});
    for (int tap = 0; tap < 2; ++tap) {
        touch(QEvent::TouchUpdate, {{Stationary, edge}, {Pressed, middle}});
        touch(QEvent::TouchUpdate, {{Stationary, edge}, {Released, middle}});
    }
    touch(QEvent::TouchEnd, {{Released, edge}});
    EXPECT_EQ(clicks, 2);
}

/// Whether the window shows a picture that was painted in the window's own size.
static bool isSharp(Window& window, Stage& stage) {
    Screen sharp(stage);
    sharp.resize(window.size());
    sharp.paint();
    const QImage seen = window.QWindow::screen()->grabWindow(window.winId()).toImage();
    return seen.convertToFormat(QImage::Format_RGB32) == sharp.image();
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
