#pragma once
#include <array>

#include "platform/prefetcher.h"
#include "platform/stage.h"

/// Paints the canvas for a screen of any size: finds out what is visible, and repaints only what changed.
class Screen {
public:
    explicit Screen(Stage& stage) : stage_(stage) {}

    void resize(QSize pixels);
    bool needsPainting() const;
    /// Game time when a clock-driven motion next looks different; empty if there is none.
    std::optional<qint64> nextLook() const { return nextLook_; }
    QRegion paint();  ///< returns what changed on the image
    const QImage& image() const { return image_; }

private:
    /// How something looked when the screen was painted.
    struct Appearance {
        const Part* part;
        QTransform transform;
        double alpha;
        QTransform turned;  ///< its transform when it last turned or grew
        bool soft = false;
        bool inFilm = false;  ///< whether it was in a film when it last turned
        int still = 0;        ///< how often the screen was painted since it last turned
    };

    /// One place, painted as a single image without large moving things. Large areas are copied from it while
    /// a close-up grows over a room, and when the player comes back to the room.
    struct Backdrop {
        std::vector<Drawable> drawables;
        QImage image;
    };

    /// A clip that moves with the clock, or a group with such a clip inside. The other members are what
    /// collect() needs to visit only this clip.
    struct AnimatedClip {
        Clip* clip;
        QTransform around;
        double alpha;
        QRect visibleRect;
        size_t first, count;  ///< the clip's part of `drawables_`
        bool inFilm;
    };

    void reset(QSize pixels);
    QTransform toScreen() const;
    QRegion updateAll();       ///< returns what changed
    QRegion updateAnimated();  ///< returns what changed if only time has passed
    void collect(Clip& clip, const QTransform& around, double alpha, QRect visibleRect,
        std::vector<Drawable>& drawables);
    bool collectParts(Clip& clip, const QTransform& around, double alpha, QRect visibleRect,
        std::vector<Drawable>& drawables);  ///< true if they are painted as one group
    void collectGroup(Clip& clip, const QTransform& transform, double alpha, QRect visibleRect,
        std::vector<Drawable>& drawables);
    void compareWithLast(Drawable& drawable);
    static QRegion difference(std::span<const Drawable> before, std::span<const Drawable> now);
    void paintOnBackdrop(const QRect& piece);
    const QImage& backdropOf(std::vector<Drawable> behind);
    void paint(
        QImage& image, const std::vector<Drawable>& drawables, const QRect& area, const QImage& behind = {});
    bool isLarge(QSize size) const;
    QRegion hiddenBy(const Drawable& drawable);

    Stage& stage_;
    QImage image_;
    QString language_;
    PaintingCache cache_;
    Prefetcher prefetcher_{stage_.library(), cache_};
    std::vector<Drawable> drawables_;  ///< everything visible, from back to front
    std::vector<AnimatedClip> animated_;
    std::unordered_map<const Clip*, Appearance> appearances_, last_;  ///< now, and when last painted
    Clip* film_ = nullptr;                                            ///< the film that plays; null if none
    bool inFilm_ = false, byClock_ = false;  ///< about the clip that collect() is working on
    std::array<Backdrop, 2> backdrops_;      ///< most recent first; each has the screen's size
    static constexpr quint64 nothingYet = ~0ull;
    quint64 painted_ = nothingYet;
    bool whole_ = true;       ///< the whole screen must be painted
    bool unsettled_ = false;  ///< something turned or grew: it must be painted sharply once it rests
    std::optional<qint64> nextLook_;
};
