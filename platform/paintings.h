#pragma once
#include <QImage>
#include <QRegion>
#include <QThreadPool>
#include <span>
#include <unordered_map>

#include "platform/clip.h"
#include "platform/errand.h"

/// One visible thing on the screen: a drawing, a text, or a group that fades or glows as one.
struct Sight {
    struct Group;

    const Clip* clip = nullptr;          ///< valid while the clip is on the screen
    std::weak_ptr<const Symbol> source;  ///< the symbol that has this part
    const Part* part = nullptr;
    QTransform place;  ///< transform to pixels
    double alpha = 1;
    QRect window;  ///< clip region in pixels: nothing shows outside
    QString text;
    std::shared_ptr<const Group> group;
    QRect area;          ///< bounding box in pixels
    bool soft = false;   ///< painted from an upright copy, because it turns or grows
    bool moves = false;  ///< its place or opacity has changed since the last picture

    bool operator==(const Sight& other) const;  ///< true if they look the same, even if their clips differ
    bool isGone() const { return !group && source.expired(); }  ///< true once its level is gone
};

struct Sight::Group {
    QColor glow;
    std::vector<Sight> sights;
    bool operator==(const Group& other) const = default;
};

bool sameLinear(const QTransform& a, const QTransform& b);  ///< same rotation and scale, at any position

/// A drawing, text or group, painted into an image of its own.
struct Painting {
    QImage image;
    QPoint offset;
    QRegion solid;  ///< opaque area of the image: copied, and hides what is behind
    QRegion soft;   ///< translucent area: blended. The rest is empty, like most of the shade round a room

    void findPieces();
};

/// Copies a painting to the screen.
struct Copy {
    const Painting* painting;  ///< valid until the next picture is painted
    QPoint at;
    double alpha;
    std::optional<QTransform> turned{};

    void draw(QPainter& painter, const QRegion& seen) const;

private:
    void drawPieces(QPainter& painter, const QRegion& seen) const;
    void drawTurned(QPainter& painter, const QRegion& seen) const;
};

/// A cache of everything painted for the screen. Things that will be needed soon are painted on another
/// thread.
class Paintings {
public:
    Paintings() { ahead_.setMaxThreadCount(1); }
    ~Paintings() { ahead_.clear(); }

    void beginAnew(double scale);  ///< empties the cache; `scale`: pixels per canvas unit
    Copy copyOf(const Sight& sight);
    QRegion solidPartOf(const Sight& sight);  ///< the opaque area, which hides what is behind

    /// Starts a sharp painting on another thread; true once it is done.
    [[nodiscard]] bool prepareSharp(const Sight& sight);
    /// Paints a clip before it is needed: it will soon be visible at that place, and may turn there.
    void foresee(const Clip& clip, const QTransform& place);

    /// Call this after each picture. Keeps what is on the screen or was there lately, but nothing of a level
    /// that was left.
    void forgetOld(std::span<const Sight> seen);

private:
    struct Kept {
        Painting painting;
        std::shared_ptr<Errand<Painting>> errand;  ///< makes the painting; null once that was taken
        quint64 used = 0;                          ///< number of the last picture that needed it
        std::weak_ptr<const void> source;  ///< the symbol or clip shown; when it's gone, this is deleted
    };
    /// The key in the cache: a part of a picture, as turned and scaled, and its text if it has one.
    struct Subject {
        Subject(const Part* part, const QTransform& place, QString text = {});
        bool operator==(const Subject&) const = default;

        const Part* part;
        int m11, m12, m21, m22;  ///< rotation and scale, in ten-thousandths
        QString text;
    };
    struct Hash {
        size_t operator()(const Subject& subject) const {
            return qHashMulti(
                0, subject.part, subject.m11, subject.m12, subject.m21, subject.m22, subject.text);
        }
    };
    struct KeptGroup {
        std::shared_ptr<const Sight::Group> group;
        Kept kept;
    };

    QTransform uprightFor(const Part& part, const QTransform& place) const;
    Kept& keep(const std::shared_ptr<const Symbol>& picture, const Part& part, const QTransform& place);
    QTransform readyUpright(const Sight& sight);
    const Kept* known(const Part& part, const QTransform& place) const;  ///< null if it was never asked for
    bool isPainted(const Part& part, const QTransform& place) const;
    void paintAhead(const Clip& clip, const QTransform& place);
    const Painting& painted(const Sight& sight, const QTransform& place);
    const Painting& ofGroup(const Sight& sight);

    double scale_ = 1;
    std::unordered_map<Subject, Kept, Hash> single_;
    std::unordered_map<const Clip*, KeptGroup> groups_;
    quint64 pictures_ = 0;
    QThreadPool ahead_;
};
