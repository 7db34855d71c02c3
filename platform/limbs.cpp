#include "platform/limbs.h"

#include <QtMath>

#include "platform/symbol.h"

static void findJoints(const Symbol& symbol, const QTransform& around, Joints& joints) {
    for (const Part& part : symbol.parts) {
        const QTransform transform = part.transform * around;
        if (!part.name.isEmpty() && !joints.contains(part.name)) joints[part.name] = transform.map(QPointF());
        if (part.inside) findJoints(*part.inside, transform, joints);
    }
}

Joints jointsOf(const Symbol& picture) {
    Joints joints;
    findJoints(picture, {}, joints);
    return joints;
}

Limb Limb::between(QPointF joint, QPointF end, double upper, double lower, double side) {
    const double way = std::max(QLineF(joint, end).length(), 1.0);
    const QPointF along = (end - joint) / way, aside(-along.y(), along.x());
    const double reached = std::clamp((upper * upper - lower * lower + way * way) / (2 * way), -upper, way);
    const double out = std::sqrt(std::max(0.0, upper * upper - reached * reached));
    return {joint, joint + along * reached + aside * out * side, end};
}

QPointF Shoulder::swing(QPointF from, QPointF to, double part) const {
    const QLineF before(at, from), after(at, to);
    double turn = std::remainder(after.angle() - before.angle(), 360);
    const bool isInside = outward * std::cos(qDegreesToRadians(before.angle() + turn / 2)) < 0;
    if (std::abs(turn) > 120 && isInside) turn -= std::copysign(360, turn);
    QLineF now = before;
    now.setAngle(before.angle() + turn * part);
    now.setLength(before.length() + (after.length() - before.length()) * part);
    return now.p2();
}

/// If the hand is held out and low, an elbow below it would be inside the body. So the elbow then points more
/// towards the viewer.
double Shoulder::elbowSide(QPointF hand) const {
    // In degrees, for an arm on the right. Looking from the shoulder to the hand, the elbow is on the right
    // if the hand's direction is within `half` of `middle`. Near that limit, it changes sides gradually.
    constexpr double middle = 41.5, half = 103.5, turns = 10;
    const QLineF way({}, {(hand.x() - at.x()) * outward, hand.y() - at.y()});
    const double off = std::abs(std::remainder(way.angle() - middle, 360));
    const double side = std::clamp((half - off) / turns, -1.0, 1.0);
    const double low = std::max(way.dy() / std::max(way.length(), 1.0), 0.0);
    return outward * (side > 0 ? side * (1 - 0.6 * low) : side);
}

double Shoulder::outerSide(QPointF hand) const {
    const QLineF way(at, hand);
    return std::clamp(-5 * outward * way.dy() / std::max(way.length(), 1.0), -1.0, 1.0);
}

static double smooth(double part) { return part * part * (3 - 2 * part); }

Walk::Walk(const Joints& drawn)
    : feet{{{drawn["leftfoot"], -1}, {drawn["rightfoot"], 1}}}, stance_{feet[0].ankle, feet[1].ankle} {}

void Walk::go(QPointF to, double part, int stairs) {
    constexpr double stride = 70;
    const QPointF way = to - middle;
    const double distance = QLineF(middle, to).length();
    if (part <= 0 || distance < 1) return;
    part = std::min(part, 1.0);
    const int steps = stairs ? stairs : std::max(1, qRound(distance / stride));
    const double turns = part * (steps + 1);  // the extra turn brings the feet together
    const double ahead = way.x() < 0 ? -1 : 1;
    for (size_t foot = 0; foot < 2; ++foot) {
        const double outward = foot ? 1 : -1;
        const int first = outward == ahead ? 0 : 1;
        for (int turn = first; turn <= steps && turns > turn; turn += 2) {
            const bool isLast = turn + 2 > steps;
            const QPointF there = middle + way * (double(std::min(turn + 1, steps)) / steps),
                          stance(stance_[foot].x() * (isLast ? 1 : 0.5), stance_[foot].y());
            const double swing = std::min(turns - turn, 1.0);
            auto& [ankle, toes, lifted] = feet[foot];
            const QPointF step = there + stance - ankle;
            double rising = swing;
            if (stairs) rising = std::clamp(3 * swing - (step.y() < 0 ? 0 : 2), 0.0, 1.0);
            ankle += QPointF(step.x() * smooth(swing), step.y() * smooth(rising));
            const double turned = std::min(turn == first ? smooth(swing) : 1, isLast ? 1 - smooth(swing) : 1);
            toes = outward + (ahead - outward) * turned;
            lifted = std::sin(M_PI * swing);
        }
    }
    middle += way * (part + smooth(part)) / 2;
    isOver = part == 1;
}

double Walk::swing(size_t side) const {
    const auto step = [this](size_t foot) { return feet[foot].ankle.x() - stance_[foot].x(); };
    return isOver ? 0 : 0.5 * (step(1 - side) - step(side));
}
