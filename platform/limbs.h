#pragma once
#include <QHash>
#include <QLineF>
#include <array>
#include <cmath>

struct Symbol;

/// Where the limbs begin in the picture of somebody who stands, by the names of their clips.
using Joints = QHash<QString, QPointF>;
Joints jointsOf(const Symbol& picture);

/// An arm or a leg: from shoulder through elbow to wrist.
struct Limb {
    QPointF joint, bend, end;

    /// Who looks along the limb has the bend to the left, -1, or to the right, 1. Between these it is seen
    /// from the front and looks shorter; a limb that doesn't reach its end looks longer.
    static Limb between(QPointF joint, QPointF end, double upper, double lower, double side);
};

/// How an arm likes to move.
struct Shoulder {
    QPointF at;
    double outward;  ///< -1 on the left of the picture, 1 on the right

    /// A hand on its way goes round the shoulder and outside of the body.
    QPointF swing(QPointF from, QPointF to, double part) const;
    /// The side of the elbow: below what is held out, further out than what is near.
    double elbowSide(QPointF hand) const;
    double outerSide(QPointF hand) const;  ///< away from the body
};

/// Whose place moves walks there: the feet take turns, and the rest goes on evenly between them.
class Walk {
public:
    struct Foot {
        QPointF ankle;
        double toes;        ///< -1: to the left, 1: to the right
        double lifted = 0;  ///< 0 to 1

        /// Of the shoe as it is drawn, to the right; from the front it is seen half as wide.
        double width() const { return std::copysign(std::max(std::abs(toes), 0.5), toes); }
        double turned() const { return 25 * toes * lifted; }  ///< in degrees: the heel rises first
    };

    explicit Walk(const Joints& drawn);
    /// Over stairs it is a step for each of them: a foot rises first, or comes down last.
    void go(QPointF to, double part, int stairs = 0);
    /// How far to the right an arm swings: against its leg.
    double swing(size_t side) const;

    QPointF middle;            ///< between the feet, on the floor
    std::array<Foot, 2> feet;  ///< the left one of the picture first
    bool isOver = true;

private:
    std::array<QPointF, 2> stance_;
};
