#include "platform/figure.h"

#include "platform/library.h"
#include "platform/limbs.h"

static const std::array<QString, 2> sides{"left", "right"};  // as seen in the picture
static constexpr double palm = 14;                           // distance from the wrist to a held thing

static QPointF straight(QPointF from, QPointF to, double part) { return from + (to - from) * part; }

// ---------------------------------------------------------------- reading the film's movements

void Figure::move(const QString& what, const QString& goals, int first, int last, const QEasingCurve& ease) {
    Move move{first, last, ease, {}};
    for (const QString& goal : goals.split(';', Qt::SkipEmptyParts)) {
        QStringList words = goal.simplified().split(' ');
        bool isNumber = false;
        words.front().toDouble(&isNumber);
        const QString word = isNumber ? QString() : words.takeFirst();
        move.goals.push_back({word, {words.value(0).toDouble(), words.value(1).toDouble()}});
    }
    if (!move.goals.empty()) moves_[what].push_back(move);
}

double Figure::Move::way(int frame) const {
    if (frame < first) return 0;
    const double part = last > first ? double(frame - first) / double(last - first) : 1;
    return std::min(part, 1.0) * double(goals.size());
}

const std::vector<Figure::Move>& Figure::moves(const QString& what) const {
    static const std::vector<Move> none;
    const auto known = moves_.find(what);
    return known == moves_.end() ? none : *known;
}

/// Returns the value of `what` on this frame. It starts as drawn ("rest"), and moves from goal to goal.
template <class Meaning, class Way>
QPointF Figure::now(const QString& what, int frame, const Meaning& meaning, const Way& between) const {
    QPointF at = meaning(Goal{"rest", {}});
    for (const Move& move : moves(what)) {
        const double way = move.way(frame);
        for (size_t i = 0; i < move.goals.size() && way > double(i); ++i)
            at = between(
                at, meaning(move.goals[i]), move.ease.valueForProgress(std::min(way - double(i), 1.0)));
    }
    return at;
}

double Figure::number(const QString& what, int frame, double rest) const {
    const auto meaning = [&](const Goal& goal) { return goal.word.isEmpty() ? goal.at : QPointF(rest, 0); };
    return now(what, frame, meaning, straight).x();
}

// ---------------------------------------------------------------- computing the body

/// The person's body on one frame, in the coordinates of the person's own picture.
struct Figure::Body {
    Joints drawn;
    double size;  ///< scale in the film
    Walk walk{drawn};
    QPointF hips{};
    double lean = 0, tilt = 0;
    QTransform trunk{};  ///< maps a point of the upper body, as drawn, to where it is now
    QPointF look{};      ///< where the eyes look: -1 is left or up, 1 is right or down
    std::array<Limb, 2> legs{}, arms{};
    std::array<QPointF, 2> hands{};  ///< where the hands hold things

    double bone(const QString& from, const QString& to) const {
        return QLineF(drawn[from], drawn[to]).length();
    }
    double headTurned() const { return tilt + lean * 0.4; }
    /// Returns a function that converts a goal to a point in the picture. For a goal with a word, such as
    /// "rest", it returns `other`.
    auto placeOr(QPointF other) const {
        return [=, this](const Goal& goal) { return goal.word.isEmpty() ? goal.at / size : other; };
    }
    /// How far the nearer foot is from the floor, up or down.
    double above() const {
        const auto height = [this](size_t side) {
            const double floor = walk.middle.y() + drawn[sides[side] + "foot"].y();
            return std::abs(floor - walk.feet[side].ankle.y());
        };
        return std::min(height(0), height(1));
    }
};

Figure::Body Figure::bodyOn(int frame, const Symbol& picture) const {
    Body body{jointsOf(picture), number("size", frame, 1)};
    stand(body, frame);
    body.lean = number("lean", frame);
    body.tilt = number("tilt", frame);
    const QPointF& hips = body.drawn["body"];
    body.trunk = QTransform::fromTranslate(-hips.x(), -hips.y()) * QTransform().rotate(body.lean) *
                 QTransform::fromTranslate(body.hips.x(), body.hips.y());
    look(body, frame);
    for (size_t side = 0; side < 2; ++side) reach(body, side, frame);
    return body;
}

/// Places the feet, the hips and the legs. The hips are as high as the legs allow.
void Figure::stand(Body& body, int frame) const {
    Walk& walk = body.walk;
    for (const Move& move : moves("feet"))
        for (size_t i = 0; i < move.goals.size(); ++i)
            walk.go(
                move.goals[i].at / body.size, move.way(frame) - double(i), int(number("stairs", move.last)));

    const auto joint = [&](size_t side) { return body.drawn[sides[side] + "leg"] - body.drawn["body"]; };
    QPointF hips = walk.middle + body.drawn["body"];
    std::array<double, 2> thighs, shins;
    for (size_t side = 0; side < 2; ++side) {
        const QString leg = sides[side] + "leg", shin = sides[side] + "shin", foot = sides[side] + "foot";
        thighs[side] = body.bone(leg, shin);
        shins[side] = body.bone(shin, foot);
        QPointF& ankle = walk.feet[side].ankle;
        const QPointF sole(0, -body.drawn[foot].y());
        ankle = now(foot, frame, body.placeOr(ankle + sole), straight) - sole;
        const double whole = thighs[side] + shins[side], aside = hips.x() + joint(side).x() - ankle.x();
        const double height = std::sqrt(std::max(0.0, whole * whole - aside * aside));
        hips.setY(std::max(hips.y(), ankle.y() - height - joint(side).y()));
    }
    body.hips = now("hips", frame, body.placeOr(hips), straight);
    for (size_t side = 0; side < 2; ++side) {
        auto& [ankle, toes, lifted] = walk.feet[side];
        const auto knees = [toes](const Goal& goal) {
            return QPointF(goal.word == "left" ? -1 : goal.word == "right" ? 1 : toes, 0);
        };
        toes = now("knees", frame, knees, straight).x();
        body.legs[side] = Limb::between(body.hips + joint(side), ankle, thighs[side], shins[side], -toes);
    }
}

void Figure::look(Body& body, int frame) const {
    const QPointF eyes = body.trunk.map(body.drawn["head"]) - QPointF(0, 50);
    const auto direction = [&](const Goal& goal) {
        const QPointF way = body.placeOr(eyes)(goal) - eyes;
        return QPointF(way.x() / (std::abs(way.x()) + 90), way.y() / (std::abs(way.y()) + 120));
    };
    body.look = now("look", frame, direction, straight);
}

/// Places an arm and its hand. An arm without a goal hangs down. When the person walks, the arm swings
/// opposite to its leg: far out beside the body, only a little across it, and slightly up in front.
void Figure::reach(Body& body, size_t side, int frame) const {
    const QString& name = sides[side];
    const Shoulder shoulder{body.trunk.map(body.drawn[name + "arm"]), side ? 1.0 : -1.0};
    const double upper = body.bone(name + "arm", name + "forearm"),
                 lower = body.bone(name + "forearm", name + "hand");
    const QPointF elbow = body.drawn[name + "forearm"], wrist = body.drawn[name + "hand"];
    const double swing = body.walk.swing(side), aside = swing * shoulder.outward > 0 ? 0.6 : 0.15,
                 rise = std::max(swing * body.walk.feet[side].toes, 0.0);
    const QPointF hanging =
        body.trunk.map(straight(elbow, wrist, 1 + palm / lower)) + QPointF(aside * swing, -0.3 * rise);

    const auto place = [&](const Goal& goal) {
        if (goal.word == "body") return body.trunk.map(body.drawn["body"] + goal.at);
        return body.placeOr(hanging)(goal);
    };
    const auto swung = [&](QPointF from, QPointF to, double part) { return shoulder.swing(from, to, part); };
    const QPointF hand = body.hands[side] = now(name, frame, place, swung);

    const double out = shoulder.outerSide(hand);
    double bend = shoulder.elbowSide(hand);
    for (const QString& elbows : {QString("elbows"), QString(name + "elbow")}) {
        const auto meant = [out, bend](const Goal& goal) {
            return QPointF(goal.word == "out" ? out : goal.word == "in" ? -out : bend, 0);
        };
        bend = now(elbows, frame, meant, straight).x();
    }
    Limb& arm = body.arms[side];
    arm = Limb::between(shoulder.at, hand, upper, lower + palm, bend);
    arm.end = straight(arm.bend, hand, lower / (lower + palm));
}

// ---------------------------------------------------------------- moving the clips

static void everyNamed(Clip& clip, const QString& name, const std::function<void(Clip&)>& apply) {
    for (const ClipPointer& child : clip.children()) {
        if (child->name() == name) apply(*child);
        everyNamed(*child, name, apply);
    }
}

void Figure::pose(Clip& clip, int frame) const {
    if (clip.part()->id == picture_)
        poseLimbs(clip, frame);
    else
        carry(clip, frame);
}

void Figure::poseLimbs(Clip& person, int frame) const {
    if (!person.symbol()) return;
    const Body body = bodyOn(frame, *person.symbol());
    person.goTo(Name(person.part()->with));
    person.set({.scaleX = body.size, .scaleY = body.size});

    const auto put = [&](const QString& name, const Look& look) {
        everyNamed(person, name, [&](Clip& clip) { clip.set(look); });
    };
    /// Lays a bone between two points. Inside its own clip, a bone is drawn from its joint to the right.
    const auto lay = [&](const QString& name, QPointF from, QPointF to, const QString& next) {
        const QLineF bone(from, to);
        put(name, {.x = from.x(),
                      .y = from.y(),
                      .scaleX = bone.length() / body.bone(name, next),
                      .rotation = -bone.angle()});
    };
    const QPointF& floor = body.walk.middle;
    put("shadow", {.x = floor.x(), .y = floor.y(), .alpha = std::clamp(1.5 - body.above() / 60, 0.0, 1.0)});
    put("body", {.x = body.hips.x(), .y = body.hips.y(), .rotation = body.lean});
    for (size_t side = 0; side < 2; ++side) {
        const QString& name = sides[side];
        const Limb &leg = body.legs[side], &arm = body.arms[side];
        lay(name + "leg", leg.joint, leg.bend, name + "shin");
        lay(name + "shin", leg.bend, leg.end, name + "foot");
        const Walk::Foot& foot = body.walk.feet[side];
        put(name + "foot", {.x = foot.ankle.x(),
                               .y = foot.ankle.y(),
                               .scaleX = foot.width(),
                               .scaleY = 1,
                               .rotation = foot.turned()});

        lay(name + "arm", arm.joint, arm.bend, name + "forearm");
        lay(name + "forearm", arm.bend, arm.end, name + "hand");
        const QLineF forearm(arm.bend, arm.end);
        const bool thumbIsUp = forearm.dx() * 0.85 < (side ? 0.5 : -0.5) * forearm.dy();
        const Look hand{
            .x = arm.end.x(), .y = arm.end.y(), .scaleY = thumbIsUp ? 1 : -1, .rotation = -forearm.angle()};
        everyNamed(person, name + "hand", [&](Clip& clip) {
            clip.set(hand);
            show(clip, name + "hand", frame);
        });
    }
    poseHead(person, body, frame);
}

/// From the label "aside" on, the frames of a head turn it from left to right.
void Figure::poseHead(Clip& person, const Body& body, int frame) const {
    everyNamed(person, "head", [&](Clip& head) {
        head.set({.rotation = body.headTurned() - body.lean});
        const int left = head.symbol()->frameOf("aside"), right = head.frames();
        const bool isStraight = std::abs(body.look.x()) < 0.02;
        if (left) head.goTo(isStraight ? 1 : left + qRound((body.look.x() + 1) / 2 * (right - left)));
    });
    everyNamed(person, "pupils", [&](Clip& pupils) {
        const QPointF at = pupils.transformAsDrawn().map(6 * body.look);
        pupils.set({.x = at.x(), .y = at.y()});
    });
    everyNamed(person, "mood", [&](Clip& mood) { show(mood, "mood", frame); });
}

/// Shows the face's mood or the hand's shape that the film wants on this frame. Each is a label of the clip.
void Figure::show(Clip& clip, const QString& what, int frame) const {
    QString label = "rest";
    for (const Move& move : moves(what))
        if (frame >= move.first) label = move.goals.back().word;
    if (label == "rest")
        clip.goTo(1);
    else if (clip.hasLabel(label))
        clip.goTo(Name(label));
    else
        MissingNames::report(sourceLine_ + ": " + picture_ + " has no " + what + ' ' + label);
}

/// Places a carried thing. A hand holds it upright; other limbs turn it with them.
void Figure::carry(Clip& thing, int frame) const {
    const auto picture = thing.library().symbol(Name(picture_));
    if (!picture) return;
    const Body body = bodyOn(frame, *picture);
    const QString& with = thing.part()->with;
    const size_t side = with.startsWith("right");
    QPointF at = body.hands[side];
    double turned = 0, wide = 1;
    if (with == "head") {
        at = body.trunk.map(body.drawn["head"]);
        turned = body.headTurned();
    } else if (with == "body") {
        at = body.hips;
        turned = body.lean;
    } else if (with.endsWith("shin")) {
        const Limb& leg = body.legs[side];
        at = leg.bend;
        turned = -QLineF(leg.bend, leg.end).angle();
    } else if (with.endsWith("foot")) {
        at = body.walk.feet[side].ankle;
        turned = body.walk.feet[side].turned();
        wide = body.walk.feet[side].width();
    } else if (with.endsWith("forearm")) {
        const Limb& arm = body.arms[side];
        at = arm.end;
        turned = -QLineF(arm.bend, arm.end).angle();
    }
    const QTransform drawn = thing.transformAsDrawn();
    const QLineF across({}, {drawn.m11(), drawn.m12()}), down({}, {drawn.m21(), drawn.m22()});
    at = (at + QTransform().rotate(turned).map(drawn.map(QPointF()))) * body.size;
    thing.set({.x = at.x(),
        .y = at.y(),
        .scaleX = across.length() * body.size * wide,
        .scaleY = down.length() * body.size,
        .rotation = turned - across.angle()});
}
