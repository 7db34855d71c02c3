#pragma once
#include <QElapsedTimer>
#include <QRasterWindow>
#include <QTimer>
#include <optional>

#include "platform/device.h"
#include "platform/screen.h"

/// The game's window, and the phone's services as far as Qt offers them. Runs the clock while the game
/// is in the foreground, and sleeps while nothing moves.
class Window : public QRasterWindow, public Device {
public:
    Window(Clock& clock, Stage& stage);

    bool openLink(const QUrl& address) override;
    void exit() override;
    Keychain* keychain() override { return &keychain_; }

protected:
    void paintEvent(QPaintEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void touchEvent(QTouchEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    bool event(QEvent* event) override;

private:
    void catchUp();
    void tick();
    void sleepOrGoOn();
    void stateChanged();
    void paintAnew();
    QSize pixels() const;
    QPointF onCanvas(QPointF at) const;
    bool fingerDrags() const;
    void showPointer();

    Clock& clock_;
    Stage& stage_;
    Screen screen_;
    SystemKeychain keychain_;
    QTimer timer_;
    QTimer rest_;  ///< debounces changes of the window's size
    QElapsedTimer time_;
    qint64 caughtUp_ = 0;  ///< value of `time_` up to which the game's clock has run
    bool background_ = false;
    std::optional<QPointF> mouse_;    ///< where the mouse pointer is, on the canvas
    std::optional<int> finger_;       ///< id of the touch that counts; others are ignored
    QPointF firstTouch_, lastTouch_;  ///< where that touch began and where it is now, on the canvas
};
