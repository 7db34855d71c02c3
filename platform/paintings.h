#pragma once
#include <QImage>
#include <QRegion>
#include <QThreadPool>
#include <span>
#include <unordered_map>

#include "platform/clip.h"
#include "platform/errand.h"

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
    QRect area;          ///< in pixels
    bool soft = false;   ///< painted from an upright copy, as it turns or grows
    bool moves = false;  ///< it stood elsewhere in the last picture

    bool operator==(const Sight& other) const;  ///< whether they look alike, of whichever clip they are
    bool isGone() const { return !group && source.expired(); }  ///< with the level that it came from
};

struct Sight::Group {
    QColor glow;
    std::vector<Sight> sights;
    bool operator==(const Group& other) const = default;
};

bool sameLinear(const QTransform& a, const QTransform& b);  ///< turned and scaled alike, wherever they are

/// What was painted once.
struct Painting {
    QImage image;
    QPoint offset;
    QRegion solid;  ///< of the image: is copied, and hides what is behind it
    QRegion soft;   ///< is blended; the rest is empty, as most of the shade round a room

    void findPieces();
};

/// How a painting comes to the screen.
struct Copy {
    const Painting* painting;  ///< as long as no picture is painted after it
    QPoint at;
    double alpha;
    std::optional<QTransform> turned{};

    void draw(QPainter& painter, const QRegion& seen) const;

private:
    void drawPieces(QPainter& painter, const QRegion& seen) const;
    void drawTurned(QPainter& painter, const QRegion& seen) const;
};

/// All that was painted for the screen, for as long as it is in use. What will be needed soon is painted on
/// another thread.
class Paintings {
public:
    Paintings() { ahead_.setMaxThreadCount(1); }
    ~Paintings() { ahead_.clear(); }

    void beginAnew(double scale);  ///< pixels per unit of the canvas
    Copy copyOf(const Sight& sight);
    QRegion solidPartOf(const Sight& sight);  ///< hides what is behind it

    /// Asks for a sharp painting of it; true once that is done.
    [[nodiscard]] bool prepareSharp(const Sight& sight);
    void foresee(const Clip& clip, const QTransform& place);  ///< will be seen there, and may turn

    /// After each picture: keeps what is on the screen and what was lately, but nothing of a level that was
    /// left.
    void forgetOld(std::span<const Sight> seen);

private:
    struct Kept {
        Painting painting;
        std::shared_ptr<Errand<Painting>> errand;  ///< until somebody asks for the painting
        quint64 used = 0;                          ///< the last picture that needed it
        std::weak_ptr<const void> source;  ///< the picture file or the clip; when it's gone, so is this
    };
    /// A part of a picture, turned and scaled, or a text in its place.
    struct Subject {
        Subject(const Part* part, const QTransform& place, QString text = {});
        bool operator==(const Subject&) const = default;

        const Part* part;
        int m11, m12, m21, m22;  ///< in ten-thousandths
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
    const Kept* known(const Part& part, const QTransform& place) const;  ///< none: nobody has asked for it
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
