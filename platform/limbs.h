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
    /// For values in between, the bend points towards the viewer, and the limb looks shorter. A limb that
    /// can't reach `end` is stretched.
    static Limb between(QPointF joint, QPointF end, double upper, double lower, double side);
};

/// Makes the movements of an arm look natural.
struct Shoulder {
    QPointF at;
    double outward;  ///< -1 on the left of the picture, 1 on the right

    /// Returns where a moving hand is after `part` of its way. The hand moves round the shoulder, and stays
    /// outside the body.
    QPointF swing(QPointF from, QPointF to, double part) const;
    /// Returns the natural `side` of the elbow for Limb::between: down if the hand is held out, and away from
    /// the body if the arm hangs.
    double elbowSide(QPointF hand) const;
    double outerSide(QPointF hand) const;  ///< the `side` on which the elbow points away from the body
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
    /// Walks `part` of the way. `stairs` is the number of stairs on it; each takes one step. Going up, the
    /// foot rises at the beginning of the step. Going down, it is lowered at the end.
    void go(QPointF to, double part, int stairs = 0);
    /// How far to the right an arm swings: opposite to its leg.
    double swing(size_t side) const;

    QPointF middle;            ///< between the feet, on the floor
    std::array<Foot, 2> feet;  ///< first the left one, as seen in the picture
    bool isOver = true;

private:
    std::array<QPointF, 2> stance_;
};
