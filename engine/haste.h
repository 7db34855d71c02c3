#pragma once
#include <QPointF>
#include <QString>

class Play;

/// Who presses while something still moves or flies needn't do it again: the last press counts when all is at
/// rest. It is forgotten when something has come up meanwhile that wants to be read. A puzzle keeps what is
/// pressed on its board itself.
class Haste {
public:
    explicit Haste(Play& play) : play_(play) {}

    void listen();  ///< on a new game screen

private:
    void waitFor(const QString& view, QPointF at, qint64 since);
    void pressAgain(QPointF at);

    Play& play_;
    int waiting_ = 0;  ///< the timer of a press that came too early
};
