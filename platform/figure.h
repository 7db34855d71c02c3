#pragma once
#include <QEasingCurve>
#include <QHash>
#include <QPointF>
#include <vector>

class Clip;
struct Symbol;

/// Moves a person in a film. Each person is drawn once for all films: the picture "dobbsfigure" shows Dobbs
/// standing, and its clips are named after limbs. The film says where feet, hands and eyes go, and when.
/// Elbows, knees and hips are computed from that on every frame.
class Figure {
public:
    Figure(QString picture, QString sourceLine)
        : picture_(std::move(picture)), sourceLine_(std::move(sourceLine)) {}

    /// Adds a movement between two frames, as it is written in the film. For example, `what` is "right", the
    /// right hand, and `goals` is "520 180; body 40 -60". Afterwards the person stays that way.
    void move(const QString& what, const QString& goals, int first, int last, const QEasingCurve& ease);

    /// Puts a clip where it belongs on this frame: a layer of the person's picture, or a thing that the
    /// person carries.
    void pose(Clip& clip, int frame) const;

private:
    struct Goal {
        QString word;  ///< such as "body", "open" or "rest"; empty: `at` is a place in the film, or a number
        QPointF at;
    };
    struct Move {
        int first, last;
        QEasingCurve ease;
        std::vector<Goal> goals;

        double way(int frame) const;  ///< goals reached: 1.5 is halfway from the first to the second
    };
    struct Body;

    const std::vector<Move>& moves(const QString& what) const;
    template <class Meaning, class Way>
    QPointF now(const QString& what, int frame, const Meaning& meaning, const Way& between) const;
    double number(const QString& what, int frame, double rest = 0) const;

    Body bodyOn(int frame, const Symbol& picture) const;
    void stand(Body& body, int frame) const;
    void look(Body& body, int frame) const;
    void reach(Body& body, size_t side, int frame) const;

    void poseLimbs(Clip& person, int frame) const;
    void poseHead(Clip& person, const Body& body, int frame) const;
    void carry(Clip& thing, int frame) const;
    void show(Clip& clip, const QString& what, int frame) const;

    const QString picture_;
    const QString sourceLine_;  ///< the line that adds the person to the film: "file:line"
    QHash<QString, std::vector<Move>> moves_;
};
