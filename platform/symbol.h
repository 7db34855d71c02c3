#pragma once
#include <QColor>
#include <QEasingCurve>
#include <QFont>
#include <QHash>
#include <QImage>
#include <QMutex>
#include <QSvgRenderer>
#include <QTransform>
#include <memory>
#include <optional>
#include <vector>

/// The frames on which a part of a clip is there. Empty: on all.
class Frames {
public:
    Frames() = default;
    void add(int first, int last) { ranges_.push_back({first, last}); }
    bool contain(int frame) const;
    int first() const { return ranges_.empty() ? 1 : ranges_.front().first; }
    int last() const { return ranges_.empty() ? 1 : ranges_.back().second; }
    bool always() const { return ranges_.empty(); }
    std::optional<int> nextBeginning(int after) const;

private:
    std::vector<std::pair<int, int>> ranges_;
};

/// A movement that stands in the picture: of a lid over some frames, or of smoke for ever.
struct Motion {
    enum Kind { translate, rotate, scale, opacity };
    Kind kind;
    std::vector<std::vector<double>> values;
    std::vector<double> times;  ///< 0 to 1, one a value
    QEasingCurve ease;
    Frames on;         ///< of the clip around; empty: runs by the clock
    int duration = 0;  ///< milliseconds, when it runs by the clock
    bool endless = false;

    std::vector<double> at(double part) const;
    bool looksAlike(double part, double other) const;  ///< to somebody who sees one after the other
};

/// How a text stands in its box.
struct TextStyle {
    QString key;    ///< of the catalogue; empty: code sets the text
    QString first;  ///< what it shows until then
    QRectF box;
    QColor colour;
    QString family = "Noto Sans";
    int size = 24;
    int weight = QFont::Normal;
    Qt::Alignment alignment = Qt::AlignHCenter | Qt::AlignVCenter;
};

/// One picture file, as the renderer has it. Its drawings are painted one by one.
class Artwork {
public:
    Artwork(QString file, const QByteArray& svg);
    explicit Artwork(QImage photograph);  ///< one drawing, whatever it is called

    QRectF box(const QString& drawing) const;
    /// What is drawn within `reach`, turned and scaled; `offset` is where its corner belongs.
    QImage paint(const QString& drawing, const QRectF& reach, const QTransform& linear, QPoint& offset) const;
    bool covers(const QString& drawing, QPointF point) const;  ///< is something solid drawn there?

    const QString file;

private:
    struct Silhouette {
        QImage image;
        QRectF box;
    };
    const QImage photograph_;
    mutable QMutex lock_;  ///< of the renderer
    mutable QSvgRenderer renderer_;
    mutable QHash<QString, Silhouette> silhouettes_;
};

class Figure;
struct Symbol;

/// How a clip stands in a language that is read from the right.
enum class Mirrored { around, yes, no };  ///< as what is around it, as in a mirror, as it is drawn

/// A piece of a clip: a drawing, a text, an unseen area for the finger, or a clip inside it.
struct Part {
    enum Kind { drawing, area, text, clip, instance };
    Kind kind = drawing;
    QString name;  ///< empty: nothing that code asks for
    int line = 0;
    Frames on;
    QTransform place;
    double alpha = 1;
    bool touchable = true;
    std::optional<QRectF> window;
    std::vector<Motion> motions;
    QString id;     ///< the drawing's in the artwork, or the symbol's name of an instance
    QString tones;  ///< of an instance: the two colours that it is painted in, or none
    QRectF box;     ///< of a drawing or an area
    QRectF reach;   ///< of a drawing, with its strokes; a full view ends at the edge of the canvas
    TextStyle style;
    std::shared_ptr<Symbol> inside;        ///< of a clip
    std::shared_ptr<const Figure> figure;  ///< who moves it,
    QString with;  ///< and as what: a layer of his picture, or the limb that a thing goes with
};

/// What a picture file says of a clip: its frames, its labels and its parts, from back to front.
struct Symbol {
    struct Label {
        QString name;
        int frame;
    };
    QString name;  ///< of the file, without its ending
    std::shared_ptr<const Artwork> artwork;
    int frames = 1;
    bool follows = false;  ///< has no frames of its own: shows those of the clip around it
    Mirrored mirrored = Mirrored::around;
    double middle = 0;  ///< x of the mirror axis
    std::vector<Label> labels;
    std::vector<Part> parts;
    QRectF viewBox;

    int frameOf(const QString& label) const;  ///< 0: no such label
    QString labelAt(int frame) const;
    int endOf(int frame) const;        ///< the last frame of that frame's label
    int nextArrival(int after) const;  ///< the frame on which something comes; none: behind the last one
};

struct SymbolResult {
    std::shared_ptr<const Symbol> symbol;  ///< with all that is right in the picture; none if nothing is
    QStringList faults;                    ///< "file:line: reason"
};

/// In two tones, "#14181d #ffffff", it is painted like an old photograph: from the first for black to the
/// second for white.
SymbolResult readSymbol(const QString& file, const QString& tones = {});

/// A picture from a server: a PNG file that is no larger than the canvas. None if it is anything else.
std::shared_ptr<const Symbol> readPhotograph(const QByteArray& png);
