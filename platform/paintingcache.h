#pragma once
#include <QImage>
#include <QRegion>
#include <QThreadPool>
#include <span>
#include <unordered_map>

#include "platform/clip.h"
#include "platform/task.h"

/// One visible thing on the screen: a drawing, a text, or a group that fades or glows as a whole.
struct Drawable {
    struct Group;

    const Clip* clip = nullptr;          ///< valid while the clip is on the screen
    std::weak_ptr<const Symbol> source;  ///< the symbol that has this part
    const Part* part = nullptr;
    QTransform transform;  ///< transform to pixels
    double alpha = 1;
    QRect visibleRect;  ///< in pixels; what lies outside isn't painted
    QString text;
    std::shared_ptr<const Group> group;
    QRect area;          ///< bounding box in pixels
    bool soft = false;   ///< turns or grows: for speed, an upright painting of it is transformed
    bool moves = false;  ///< its transform or opacity has changed since the screen was last painted

    bool operator==(const Drawable& other) const;  ///< true if they look the same, even if their clips differ
    bool isGone() const { return !group && source.expired(); }  ///< true once its level is gone
};

struct Drawable::Group {
    QColor glow;
    std::vector<Drawable> drawables;
    bool operator==(const Group& other) const = default;
};

bool sameLinear(const QTransform& a, const QTransform& b);  ///< same rotation and scale, at any position

/// A drawing, text or group, painted into an image of its own.
struct Painting {
    QImage image;
    QPoint offset;
    QRegion solid;  ///< opaque squares of a large image: copied, and hide what is behind
    QRegion soft;   ///< all else that is visible: blended

    void findPieces();
};

/// Copies a painting to the screen.
struct Copy {
    const Painting* painting;  ///< valid while the screen is being painted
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
class PaintingCache {
public:
    PaintingCache() { ahead_.setMaxThreadCount(1); }
    ~PaintingCache() { ahead_.clear(); }

    void reset(double scale);  ///< empties the cache; `scale`: pixels per canvas unit
    Copy copyOf(const Drawable& drawable);
    QRegion solidPartOf(const Drawable& drawable);  ///< the opaque area, which hides what is behind

    /// Starts a sharp painting on another thread; true once it is done.
    [[nodiscard]] bool prepareSharp(const Drawable& drawable);
    /// Paints a clip on another thread, before it becomes visible at `transform`. It may turn or grow there.
    void prefetch(const Clip& clip, const QTransform& transform);

    /// Call this each time the screen has been painted. Keeps what is on the screen or was there lately, but
    /// nothing of a level that was left.
    void forgetOld(std::span<const Drawable> seen);

private:
    struct CacheEntry {
        Painting painting;
        std::shared_ptr<Task<Painting>> task;  ///< makes the painting; null once `painting` holds it
        quint64 used = 0;                      ///< value of `framesPainted_` when it was last needed
        std::weak_ptr<const void> source;      ///< the symbol or clip shown; the entry is deleted with it
    };
    /// The key in the cache: a part of a picture, as turned and scaled, and its text if it has one.
    struct CacheKey {
        CacheKey(const Part* part, const QTransform& transform, QString text = {});
        bool operator==(const CacheKey&) const = default;

        const Part* part;
        int m11, m12, m21, m22;  ///< rotation and scale, in ten-thousandths
        QString text;
    };
    struct Hash {
        size_t operator()(const CacheKey& key) const {
            return qHashMulti(0, key.part, key.m11, key.m12, key.m21, key.m22, key.text);
        }
    };
    struct CachedGroup {
        std::shared_ptr<const Drawable::Group> group;
        CacheEntry cached;
    };

    QTransform uprightFor(const Part& part, const QTransform& transform) const;
    CacheEntry& keep(
        const std::shared_ptr<const Symbol>& picture, const Part& part, const QTransform& transform);
    QTransform readyUpright(const Drawable& drawable);
    const CacheEntry* known(
        const Part& part, const QTransform& transform) const;  ///< null if it isn't in the cache
    bool isPainted(const Part& part, const QTransform& transform) const;
    void paintAhead(const Clip& clip, const QTransform& transform);
    const Painting& painted(const Drawable& drawable, const QTransform& transform);
    const Painting& ofGroup(const Drawable& drawable);

    double scale_ = 1;
    std::unordered_map<CacheKey, CacheEntry, Hash> single_;
    std::unordered_map<const Clip*, CachedGroup> groups_;
    quint64 framesPainted_ = 0;
    QThreadPool ahead_;
};
