#pragma once
#include <array>

#include "platform/foresight.h"
#include "platform/stage.h"

/// Shows the canvas on a screen of any size: finds out what is to be seen, and paints what changed.
class Screen {
public:
    explicit Screen(Stage& stage) : stage_(stage) {}

    void resize(QSize pixels);
    bool needsPainting() const;
    /// When what moves by the clock alone looks different; none: nothing does.
    std::optional<qint64> nextLook() const { return nextLook_; }
    QRegion paint();  ///< what changed on the image
    const QImage& image() const { return image_; }

private:
    /// How something stood on the screen.
    struct Stand {
        const Part* part;
        QTransform place;
        double alpha;
        QTransform turned;  ///< how it did when it last came to a stand
        bool soft = false;
        bool inFilm = false;  ///< as of when it began to turn
        int still = 0;        ///< for so many pictures
    };

    /// A place as one picture, without what is large and moves. A whole frame is copied from it: while a
    /// close-up grows over a room, and when the player comes back to the room.
    struct Backdrop {
        std::vector<Sight> sights;
        QImage image;
    };

    /// A clip that moves by the clock, and what is needed to look at it alone.
    struct Lively {
        Clip* clip;
        QTransform around;
        double alpha;
        QRect window;
        size_t first, count;  ///< of the sights: what was seen of it
        bool inFilm;
    };

    void beginAnew(QSize pixels);
    QTransform toScreen() const;
    QRegion lookAtAll();     ///< both tell what changed
    QRegion lookAtLively();  ///< enough when only time has passed
    void collect(
        Clip& clip, const QTransform& around, double alpha, QRect window, std::vector<Sight>& sights);
    bool collectParts(Clip& clip, const QTransform& around, double alpha, QRect window,
        std::vector<Sight>& sights);  ///< whether they are painted as one
    void collectGroup(
        Clip& clip, const QTransform& place, double alpha, QRect window, std::vector<Sight>& sights);
    void compareWithLast(Sight& sight);
    static QRegion difference(std::span<const Sight> before, std::span<const Sight> now);
    void paintOnBackdrop(const QRect& piece);
    const QImage& backdropOf(std::vector<Sight> place);
    void paint(QImage& image, const std::vector<Sight>& sights, const QRect& area, const QImage& behind = {});
    bool isLarge(QSize size) const;
    QRegion hiddenBy(const Sight& sight);

    Stage& stage_;
    QImage image_;
    QString language_;
    Paintings paintings_;
    Foresight foresight_{stage_.library(), paintings_};
    std::vector<Sight> sights_;  ///< all that is to be seen, from back to front
    std::vector<Lively> lively_;
    std::unordered_map<const Clip*, Stand> stands_, last_;  ///< in this picture and the last one
    Clip* film_ = nullptr;                                  ///< what plays
    bool inFilm_ = false, byClock_ = false;                 ///< what is being collected
    std::array<Backdrop, 2> backdrops_;  ///< most recent first; each as large as the screen
    static constexpr quint64 nothingYet = ~0ull;
    quint64 painted_ = nothingYet;
    bool whole_ = true;       ///< all is to be painted
    bool unsettled_ = false;  ///< something turned or grew: it is painted sharp once it stands still
    std::optional<qint64> nextLook_;
};
