#pragma once
#include <QEasingCurve>
#include <QHash>
#include <QPointF>
#include <vector>

class Clip;
struct Symbol;

/// A person in a film, drawn once for all of them: the picture "dobbsfigure" shows Dobbs standing, and its
/// clips are named after limbs. The film says where feet, hands and eyes go, and when; elbows, knees and hips
/// follow from that on every frame.
class Figure {
public:
    Figure(QString picture, QString place) : picture_(std::move(picture)), place_(std::move(place)) {}

    /// What he does between two frames, in the film's words: "right", "520 180; body 40 -60". Then he stays
    /// that way.
    void move(const QString& what, const QString& goals, int first, int last, const QEasingCurve& ease);

    /// Puts what belongs to him where it is on this frame: a layer of his picture, or a thing that he
    /// carries.
    void pose(Clip& clip, int frame) const;

private:
    struct Goal {
        QString word;  ///< "body", "open" or "rest"; none: a place in the film, or a number
        QPointF at;
    };
    struct Move {
        int first, last;
        QEasingCurve ease;
        std::vector<Goal> goals;

        double way(int frame) const;  ///< how many goals are reached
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
    const QString place_;  ///< "file:line" in the film
    QHash<QString, std::vector<Move>> moves_;
};
