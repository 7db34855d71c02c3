#pragma once
#include <QPointF>
#include <QRectF>
#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "platform/clock.h"
#include "platform/name.h"
#include "platform/symbol.h"

class Clip;
class Library;
using ClipPointer = std::shared_ptr<Clip>;

/// Which parts of a clip's look to change. Unset ones stay.
struct Look {
    std::optional<double> x, y, scaleX, scaleY, rotation, alpha;
};

/// What a finger does to a clip.
enum class Touch {
    press,
    release,
    click,  ///< pressed and released on the same clip
    over,
    out,    ///< the finger slid off the clip
    leave,  ///< the finger left the screen; every clip hears it
    early,  ///< pressed while its input was locked, and released since
};

struct Finger {
    Touch touch;
    QPointF at;    ///< on the canvas
    Clip& target;  ///< the innermost named clip under the finger
    QPointF from;  ///< where it was pressed
    bool again;    ///< the second of two quick taps on the same place
};

/// Keeps a clip's input off for as long as somebody holds it. Let a step that must not be disturbed carry it
/// in the action that ends the step: it is let go with that action, whether the step ended or was cancelled.
using InputLock = std::shared_ptr<const void>;

enum class Input {
    all,   ///< the clip and what is in it
    self,  ///< what is in it counts as the clip itself
    none,  ///< the finger goes through
};

/// A named thing on the screen with numbered, labelled frames and other clips inside.
///
/// Going to a frame makes the children that belong to it, lets go of those that don't, and then runs the
/// frame's handler at once, before the caller's next line. What isn't there is harmless: `clip["gone"]` is a
/// clip that shows nothing and does nothing (and is reported, so that a test finds it).
class Clip : public Scope, public std::enable_shared_from_this<Clip> {
public:
    /// An empty clip; those of the pictures come from Library::create.
    explicit Clip(Library& library, QString name = {});
    Clip(Library& library, std::shared_ptr<const Symbol> symbol, QString name);
    ~Clip() override;
    ClipPointer twin() const { return std::make_shared<Clip>(library_, symbol_, name_); }  ///< as drawn

    // Finding
    Clip& operator[](const Name& path);     ///< by names joined by dots: clip["n7.mc7.mc7a"]
    Clip* find(const QString& path);        ///< none when it isn't there, and nobody minds
    Clip* findWithin(const QString& name);  ///< the first of that name anywhere inside
    bool exists() const;                    ///< false for what wasn't found
    const QString& name() const { return name_; }
    QString path() const;  ///< all names from the outermost to this one
    Clip* parent() const { return parent_; }
    bool isInside(const Clip& other) const;
    const std::vector<ClipPointer>& children() const { return children_; }

    // Frames
    void goTo(const Name& label);  ///< and stay there
    void goTo(int frame);
    void playFrom(const Name& label);  ///< stops at the last frame, or where a handler says so
    void playFrom(int frame);
    void play(Ends ends = Ends::byItself);  ///< nobody waits for what never ends
    void stop();
    bool playing() const { return playing_ != 0; }
    int frame() const { return frame_; }
    int frames() const;
    QString label() const;  ///< the one that holds on this frame
    bool hasLabel(const QString& label) const;
    void onFrame(const Name& label, Action handler);  ///< runs at once when the clip stands there
    void onFrame(int frame, Action handler);

    // Look
    void show(bool shown = true);
    void hide() { show(false); }
    bool shown() const { return shown_; }  ///< by itself, whatever is around it
    void set(const Look& look);
    void tween(
        const Look& look, int milliseconds, Action done = {}, QEasingCurve ease = QEasingCurve::OutQuad);
    void restore();                   ///< ends its tweens and timers; it stands again as it was drawn
    void glow(const QColor& colour);  ///< an invalid colour ends it
    double x() const { return x_; }
    double y() const { return y_; }
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    double rotation() const { return rotation_; }
    double alpha() const { return alpha_; }
    const QColor& glow() const { return glow_; }
    Look lookWithin(const QRectF& box) const;  ///< how it must stand to fill that box of its parent

    // Text
    void setText(const QString& text);
    void setTextKey(const Name& key);  ///< follows the language
    QString text() const;

    // Touch
    using Listener = std::function<void(const Finger&)>;
    /// The same listener (by its name) counts once on a clip.
    void on(Touch touch, const QString& listener, Listener handler);
    void on(Touch touch, const QString& listener, std::invocable auto handler) {
        on(touch, listener, Listener([handler](const Finger&) mutable { handler(); }));
    }
    void off(Touch touch, const QString& listener);
    void setInput(Input input) { input_ = input; }
    Input input() const { return input_; }
    [[nodiscard]] InputLock lockInput();
    bool inputLocked() const { return !lock_.expired(); }
    /// New words stand there, and a finger may still be on its way to what was there before: for a moment
    /// nothing of the clip hears a press.
    void letBeRead();
    bool hears(Touch touch) const;
    void startDrag(const Finger& finger);  ///< the clip follows the finger, where it was taken
    void startDrag(QPointF at);
    void stopDrag();
    void hear(const Finger& finger);  ///< for the stage: tells this clip's listeners

    // The tree
    Clip& add(ClipPointer child);  ///< on top; taken from where it was
    void remove();                 ///< from its parent
    void clear();                  ///< removes all children
    void toFront();

    // Geometry
    QTransform place() const;         ///< in its parent
    QTransform placeAsDrawn() const;  ///< where the picture has it, whoever moved it since
    QTransform placeOnCanvas() const;
    bool mirrored() const;  ///< in a language that is read from the right
    QRectF box() const;     ///< of all that is in it, in its own coordinates
    QRectF boxOnCanvas() const;
    QRectF seenOnCanvas() const;  ///< as far as the windows around it show it
    bool overlaps(const Clip& other) const { return boxOnCanvas().intersects(other.boxOnCanvas()); }

    // For the stage
    const Part* part() const { return part_; }
    const Symbol* symbol() const { return symbol_.get(); }
    Library& library() const { return library_; }
    std::optional<QRectF> window() const;
    bool drawingCovers(QPointF at) const { return around_->artwork->covers(part_->id, at); }
    const std::shared_ptr<const Symbol>& symbolAround() const { return around_; }
    const Artwork* artwork() const { return around_ ? around_->artwork.get() : nullptr; }
    std::optional<qint64> nextLook() const;  ///< when it looks different by the clock alone; none: never
    double alphaNow() const;
    void dragTo(QPointF at);

private:
    static ClipPointer make(
        Library& library, const Part& part, const std::shared_ptr<const Symbol>& around, int frame);
    struct Property;
    static const Property properties[6];

    QTransform turnedRound() const;
    void standAsDrawn();
    void standInOrder();
    void arrive(int frame);
    void fill();
    void letGo();
    void nextFrame();
    int frameNamed(const Name& label) const;
    Clip* childNamed(const QString& name) const;
    void changed() const;
    double progress(const Motion& motion, qint64 now) const;

    struct Heard {
        Touch touch;
        QString name;
        std::shared_ptr<Listener> listener;
    };

    Library& library_;
    std::shared_ptr<const Symbol> symbol_;
    std::shared_ptr<const Symbol> around_;  ///< keeps part_ alive
    const Part* part_ = nullptr;
    QString name_;
    Clip* parent_ = nullptr;
    std::vector<ClipPointer> children_;

    int frame_ = 1;
    int playing_ = 0;  ///< what plays it on, in the clock
    std::vector<std::pair<int, std::shared_ptr<Action>>> handlers_;

    bool shown_ = true;
    double x_ = 0, y_ = 0, scaleX_ = 1, scaleY_ = 1, rotation_ = 0, shear_ = 0, alpha_ = 1;
    qint64 born_ = 0;
    QColor glow_;
    std::optional<QString> text_;
    std::optional<QString> textKey_;
    int ruledBy_[6] = {};  ///< the newest tween of each property of Look

    std::vector<Heard> listeners_;
    Input input_ = Input::all;
    std::weak_ptr<const void> lock_;
    std::optional<QPointF> grip_;
};
