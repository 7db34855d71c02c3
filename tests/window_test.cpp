#include "platform/window.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QKeyEvent>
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

TEST(Window, WhatAPressBeginsDoesNotLoseTheTimeThatTheWindowSlept) {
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
