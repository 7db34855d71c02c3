#pragma once
#include "platform/stage.h"

/// What a player could not do, in words.
struct Refusal {
    QString reason;
};

/// A player's finger and eyes. It finds things by what is on the screen, and can do only what a finger can: what is
/// hidden, covered, off the screen or deaf refuses to be pressed.
class PlayersFinger {
public:
    PlayersFinger(Clock& clock, Stage& stage) : clock_(clock), stage_(stage) {}

    /// The clip that a path means: a name that one visible clip has, or names joined by dots, each somewhere inside
    /// the one before. Throws a Refusal when there is none, or more than one.
    Clip& see(const QString& path) const;
    bool sees(const QString& path) const;

    /// The middle of what can be touched of a clip. None: nothing can.
    std::optional<QPointF> touchable(Clip& clip) const;

    void tap(const QString& path);
    void tap(QPointF at);
    void drag(QPointF from, QPointF to);

private:
    std::vector<Clip*> all(const QString& path) const;

    Clock& clock_;
    Stage& stage_;
};
