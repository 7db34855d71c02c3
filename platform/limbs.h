#pragma once
#include <QHash>
#include <QLineF>
#include <array>
#include <cmath>

struct Symbol;

/// Where each limb begins, by the name of its clip, in the picture of a standing person.
using Joints = QHash<QString, QPointF>;
Joints jointsOf(const Symbol& picture);

/// An arm or a leg: shoulder, elbow and wrist, or hip, knee and ankle.
struct Limb {
    QPointF joint, bend, end;

    /// Finds the bend: on the left if `side` is -1, on the right if it is 1, looking from `joint` to `end`.
    /// For values in between, the limb is seen from the front and looks shorter. If it can't reach `end`, it
    /// is stretched.
    static Limb between(QPointF joint, QPointF end, double upper, double lower, double side);
};

/// Makes the movements of an arm look natural.
struct Shoulder {
    QPointF at;
    double outward;  ///< -1 on the left of the picture, 1 on the right

    /// Where a moving hand is, `part` of the way along: it goes round the shoulder, and stays outside the
    /// body.
    QPointF swing(QPointF from, QPointF to, double part) const;
    /// Which side the elbow bends to: below a hand that is held out, outside of a hand that is near.
    double elbowSide(QPointF hand) const;
    double outerSide(QPointF hand) const;  ///< the side that leads away from the body
};

/// Makes a person walk to a new place: the feet take turns, and the body moves on evenly.
class Walk {
public:
    struct Foot {
        QPointF ankle;
        double toes;        ///< where they point: -1 to the left, 1 to the right
        double lifted = 0;  ///< 0: on the floor, 1: highest

        /// Horizontal scale of the shoe, which is drawn pointing right. Seen from the front, it is half as
        /// wide.
        double width() const { return std::copysign(std::max(std::abs(toes), 0.5), toes); }
        double turned() const { return 25 * toes * lifted; }  ///< in degrees: the heel rises first
    };

    explicit Walk(const Joints& drawn);
    /// Walks `part` of the way. If there are `stairs`, each takes one step, in which the foot rises first or
    /// comes down last.
    void go(QPointF to, double part, int stairs = 0);
    /// How far to the right an arm swings: opposite to its leg.
    double swing(size_t side) const;

    QPointF middle;            ///< between the feet, on the floor
    std::array<Foot, 2> feet;  ///< first the left one, as seen in the picture
    bool isOver = true;

private:
    std::array<QPointF, 2> stance_;
};
