#pragma once
#include <QImage>
#include <QRegion>
#include <array>
#include <span>
#include <unordered_map>
#include <unordered_set>

#include "platform/stage.h"

/// Shows the canvas on a screen of any size. Drawings are rasterised once for that size and kept while they
/// are in use; only what changed is painted again.
class Screen {
public:
    explicit Screen(Stage& stage) : stage_(stage) {}

    void resize(QSize pixels);
    bool needsPainting() const;
    /// When what moves by the clock alone looks different; none: nothing does.
    std::optional<qint64> nextLook() const { return nextLook_; }
    QRegion paint();  ///< what changed on the image
    const QImage& image() const { return image_; }

    QPointF toCanvas(QPointF pixel) const;

private:
    struct Group;
    /// One picture on the screen: a drawing, a text, or a group that fades or glows as one.
    struct Item {
        const Clip* clip = nullptr;          ///< as long as it is on the screen
        std::weak_ptr<const Symbol> source;  ///< the picture file, and what it says of this picture
        const Part* part = nullptr;
        QTransform place;  ///< to pixels
        double alpha = 1;
        QRect window;  ///< in pixels; nothing shows outside
        QString text;
        std::shared_ptr<const Group> group;
        QRect area;  ///< in pixels

        bool operator==(const Item& other) const;  ///< whether they look alike, of whichever clip they are
    };
    struct Group {
        QColor glow;
        std::vector<Item> items;
        bool operator==(const Group& other) const = default;
    };
    /// What a raster shows: a part of a picture, turned and scaled, or a text in its place.
    struct Subject {
        const Part* part;
        int m11, m12, m21, m22;  ///< in ten-thousandths
        QString text;
        bool operator==(const Subject&) const = default;
    };
    struct Hash {
        size_t operator()(const Subject& subject) const {
            return qHashMulti(0, subject.part, subject.m11, subject.m12, subject.m21, subject.m22,
                              subject.text);
        }
    };
    struct Raster {
        QImage image;
        QPoint offset;
        quint64 used = 0;                  ///< the last painting that needed it
        std::weak_ptr<const void> source;  ///< the picture file or the clip; when it's gone, so is this
        QRegion solid;                     ///< of the image: is copied, and hides what is behind it
        QRegion soft;  ///< is blended; the rest is empty, as most of the shade round a room

        void findPieces();
        void draw(QPainter& painter, QPoint at, const QRegion& seen) const;
    };

    /// How a picture stood on the screen.
    struct Stand {
        const Part* part;
        QTransform place;
        double alpha;
    };

    /// A place as one picture, without what is large and moves. A whole frame is copied from it: while a
    /// close-up grows over a room, and when the player comes back to the room.
    struct Backdrop {
        std::vector<Item> items;
        QImage image;
    };

    /// A clip that moves by the clock, and what is needed to look at it alone.
    struct Lively {
        Clip* clip;
        QTransform around;
        double alpha;
        QRect window;
        size_t first, count;  ///< of the items: what was seen of it
    };

    void beginAnew(QSize pixels);
    QRegion lookAtAll();     ///< both tell what changed
    QRegion lookAtLively();  ///< enough when only time has passed
    void collect(Clip& clip, const QTransform& around, double alpha, QRect window, std::vector<Item>& items);
    bool collectParts(Clip& clip, const QTransform& around, double alpha, QRect window,
                      std::vector<Item>& items);  ///< whether they are painted as one
    void collectGroup(Clip& clip, const QTransform& place, double alpha, QRect window,
                      std::vector<Item>& items);
    static QRegion difference(std::span<const Item> before, std::span<const Item> now);
    void paintOnBackdrop(const QRect& piece);
    const QImage& backdropOf(const std::vector<Item>& place);
    void paint(QImage& image, const std::vector<Item>& items, QRegion region, const QImage& behind = {});
    bool isLarge(QSize size) const;
    QRegion hiddenBy(const Item& item);
    double sizeWhileTurning(const QTransform& place) const;
    void draw(QPainter& painter, const Item& item, const QRegion& seen);
    static Subject subjectOf(const Item& item, const QTransform& linear);
    static QImage paintText(const Item& item, const QTransform& linear, QPoint& offset);
    const Raster& rasterOf(const Item& item, const QTransform& linear);
    const Raster& rasterOf(const Clip* clip, const std::shared_ptr<const Group>& group);
    const Stand* lastOf(const Item& item) const;
    bool turns(const Item& item) const;
    bool moves(const Item& item) const;
    void forgetOld();

    Stage& stage_;
    QImage image_;
    QString language_;
    std::vector<Item> items_;  ///< all that is to be seen, from back to front
    std::vector<Lively> lively_;
    std::unordered_map<const Clip*, Stand> last_;  ///< in the last picture
    std::array<Backdrop, 2> backdrops_;            ///< the last used first; each as large as the screen
    std::unordered_map<Subject, Raster, Hash> rasters_;
    std::unordered_map<const Clip*, std::pair<std::shared_ptr<const Group>, Raster>> groups_;
    std::unordered_set<const Clip*> turned_;  ///< painted softly in the last picture, for speed
    static constexpr quint64 nothingYet = ~0ull;
    quint64 painted_ = nothingYet;
    quint64 paints_ = 0;
    bool whole_ = true;       ///< all is to be painted
    bool unsettled_ = false;  ///< something turned or grew: paint it sharp once it stands still
    std::optional<qint64> nextLook_;
};
