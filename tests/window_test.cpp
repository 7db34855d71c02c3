#include "platform/window.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QKeyEvent>
#include <QThread>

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
