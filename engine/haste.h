#pragma once
#include <QPointF>
#include <QString>
#include <deque>

class Play;

/// Who presses while something still moves or flies needn't do it again: such presses count when all is at
/// rest, one after the other. They are forgotten when something has come up meanwhile that wants to be read.
/// A puzzle keeps what is pressed on its board itself.
class Haste {
public:
    explicit Haste(Play& play) : play_(play) {}

    void listen();  ///< on a new game screen

private:
    struct Press {
        QString view;  ///< that was open then
        QPointF at;
        qint64 since;
    };
    void catchUp();
    bool stillCounts(const Press& press) const;
    void pressAgain(QPointF at);

    Play& play_;
    std::deque<Press> early_;
    int waiting_ = 0;  ///< the timer of the first of them
};
