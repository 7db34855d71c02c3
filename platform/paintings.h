#pragma once
#include <QImage>
#include <QRegion>
#include <span>
#include <unordered_map>

#include "platform/clip.h"

/// One thing that is seen on the screen: a drawing, a text, or a group that fades or glows as one.
struct Sight {
    struct Group;

    const Clip* clip = nullptr;          ///< as long as it is on the screen
    std::weak_ptr<const Symbol> source;  ///< the picture file, and what it says of this part
    const Part* part = nullptr;
    QTransform place;  ///< to pixels
    double alpha = 1;
    QRect window;  ///< in pixels; nothing shows outside
    QString text;
    std::shared_ptr<const Group> group;
    QRect area;  ///< in pixels

    bool operator==(const Sight& other) const;  ///< whether they look alike, of whichever clip they are

    bool isGone() const { return !group && source.expired(); }  ///< with the level that it came from

    /// Where its painting belongs: on whole pixels, so that it is copied as it is.
    QPoint corner() const { return {qRound(place.dx()), qRound(place.dy())}; }
};

struct Sight::Group {
    QColor glow;
    std::vector<Sight> sights;
    bool operator==(const Group& other) const = default;
};

/// Without its place: how something is turned and scaled.
QTransform linearPart(const QTransform& place);
bool sameLinear(const QTransform& a, const QTransform& b);

/// What was painted once, and how to copy it.
struct Painting {
    QImage image;
    QPoint offset;
    quint64 used = 0;                  ///< the last picture that needed it
    std::weak_ptr<const void> source;  ///< the picture file or the clip; when it's gone, so is this
    QRegion solid;                     ///< of the image: is copied, and hides what is behind it
    QRegion soft;                      ///< is blended; the rest is empty, as most of the shade round a room

    void findPieces();
    void draw(QPainter& painter, QPoint at, const QRegion& seen) const;
};

/// All that was painted for the screen, for as long as it is in use.
class Paintings {
public:
    const Painting& of(const Sight& sight);                            ///< as it stands
    const Painting& of(const Sight& sight, const QTransform& linear);  ///< turned and scaled otherwise

    /// After each picture: keeps what is on the screen and what was lately, but nothing of a level that was
    /// left. `screens` is the size of the picture in canvases.
    void forgetOld(std::span<const Sight> seen, int screens);
    void clear();

private:
    /// A part of a picture, turned and scaled, or a text in its place.
    struct Subject {
        Subject(const Sight& sight, const QTransform& linear);
        bool operator==(const Subject&) const = default;

        const Part* part;
        int m11, m12, m21, m22;  ///< in ten-thousandths
        QString text;
    };
    struct Hash {
        size_t operator()(const Subject& subject) const {
            return qHashMulti(0, subject.part, subject.m11, subject.m12, subject.m21, subject.m22,
                              subject.text);
        }
    };
    struct PaintedGroup {
        std::shared_ptr<const Sight::Group> group;
        Painting painting;
    };

    const Painting& ofGroup(const Sight& sight);

    std::unordered_map<Subject, Painting, Hash> single_;
    std::unordered_map<const Clip*, PaintedGroup> groups_;
    quint64 pictures_ = 0;
};
