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

/// The frames on which a part of a clip exists. Empty means all frames.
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

/// A movement written in the picture file: a lid opens over some frames, or smoke rises for ever.
struct Motion {
    enum Kind { translate, rotate, scale, opacity };
    Kind kind;
    std::vector<std::vector<double>> values;
    std::vector<double> times;  ///< 0 to 1, one for each value
    QEasingCurve ease;
    Frames on;         ///< frames of the enclosing clip; empty: the clock drives it
    int duration = 0;  ///< milliseconds, if the clock drives it
    bool endless = false;

    std::vector<double> at(double part) const;
    bool looksAlike(double part, double other) const;  ///< true if nobody would notice the change
};

/// The font, colour and place of a text.
struct TextStyle {
    QString key;    ///< in the text catalogue; empty: code sets the text
    QString first;  ///< shown until code sets the text
    QRectF box;
    QColor colour;
    QString family = "Noto Sans";
    int size = 24;
    int weight = QFont::Normal;
    Qt::Alignment alignment = Qt::AlignHCenter | Qt::AlignVCenter;
};

/// One picture file, ready to be painted. Each of its drawings is painted on its own.
class Artwork {
public:
    Artwork(QString file, const QByteArray& svg);
    explicit Artwork(QImage photograph);  ///< has a single drawing, found by any name

    QRectF box(const QString& drawing) const;
    /// Paints the part of the drawing within `reach`, turned and scaled by `linear`. Sets `offset` to the
    /// place of the image's top left corner.
    QImage paint(const QString& drawing, const QRectF& reach, const QTransform& linear, QPoint& offset) const;
    bool covers(const QString& drawing, QPointF point) const;  ///< true if something solid is drawn there

    const QString file;

private:
    struct Silhouette {
        QImage image;
        QRectF box;
    };
    const QImage photograph_;
    mutable QMutex lock_;  ///< guards the renderer
    mutable QSvgRenderer renderer_;
    mutable QHash<QString, Silhouette> silhouettes_;
};

class Figure;
struct Symbol;

/// How a clip is shown in a right-to-left language.
enum class Mirrored { around, yes, no };  ///< like the enclosing clip, mirrored, or as drawn

/// A part of a clip: a drawing, a text, an invisible touch area, or another clip.
struct Part {
    enum Kind { drawing, area, text, clip, instance };
    Kind kind = drawing;
    QString name;  ///< for code to find it; may be empty
    int line = 0;
    Frames on;
    QTransform transform;
    double alpha = 1;
    bool touchable = true;
    std::optional<QRectF> visibleRect;  ///< `data-window`: nothing of the part shows outside it
    std::vector<Motion> motions;
    QString id;     ///< a drawing's id in the artwork, or an instance's symbol name
    QString tones;  ///< the two colours of an instance; empty: as drawn
    QRectF box;     ///< of a drawing, an area or an instance
    /// The area to paint: the box with room for strokes or accents. A drawing is cut off at the edge if the
    /// picture fills the canvas.
    QRectF reach;
    TextStyle style;
    std::shared_ptr<Symbol> inside;        ///< the content of a clip
    std::shared_ptr<const Figure> figure;  ///< the person in a film who moves this part; null if none
    QString with;  ///< the person's limb that carries this part; "trunk" or "arms" for the person's picture
};

/// The content of a picture file, or of a clip in it: frames, labels, and parts from back to front.
struct Symbol {
    struct Label {
        QString name;
        int frame;
    };
    QString name;  ///< the file name without extension, or the clip's name
    std::shared_ptr<const Artwork> artwork;
    int frames = 1;
    bool follows = false;  ///< has no frames of its own: shows those of the enclosing clip
    Mirrored mirrored = Mirrored::around;
    double middle = 0;  ///< x of the mirror axis
    std::vector<Label> labels;
    std::vector<Part> parts;
    QRectF viewBox;

    int frameOf(const QString& label) const;  ///< 0 if there is no such label
    QString labelAt(int frame) const;
    int endOf(int frame) const;        ///< last frame of the label that this frame belongs to
    int nextArrival(int after) const;  ///< next frame on which a part appears; frames + 1 if none does
};

struct SymbolResult {
    std::shared_ptr<const Symbol> symbol;  ///< without its faulty parts; null if nothing could be read
    QStringList faults;                    ///< "file:line: reason"
};

/// Reads a picture file. With `tones`, such as "#14181d #ffffff", it looks like an old photograph: black
/// becomes the first colour, white the second.
SymbolResult readSymbol(const QString& file, const QString& tones = {});

/// Reads a picture from a server: a PNG file no larger than the canvas. Null if it is anything else.
std::shared_ptr<const Symbol> readPhotograph(const QByteArray& png);
