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

/// Changes to a clip's look. Unset values stay as they are.
struct Look {
    std::optional<double> x, y, scaleX, scaleY, rotation, alpha;
};

/// A touch event, as a clip's listeners get it.
enum class Touch {
    press,
    release,
    click,  ///< pressed and released on the same clip
    over,
    out,    ///< the finger slid off the clip
    leave,  ///< the finger slid off the screen, or the touch was interrupted; sent to every clip
    early,  ///< pressed while the clip's input was locked; sent when the finger is lifted
};

struct Finger {
    Touch touch;
    QPointF at;    ///< canvas coordinates
    Clip& target;  ///< the innermost named clip under the finger
    QPointF from;  ///< where the press began, on the canvas
    bool again;    ///< true for the second of two quick taps on the same place
};

/// Blocks a clip's input until the last copy of the lock is released. To protect an animation from touches,
/// capture a lock in the action that follows it. The lock is released with that action, even if the animation
/// is cancelled.
using InputLock = std::shared_ptr<const void>;

enum class Input {
    all,   ///< the clip and everything inside take touches
    self,  ///< a touch on anything inside counts as a touch on the clip itself
    none,  ///< touches go through to what is behind
};

/// A named thing on the screen with numbered, labelled frames and other clips inside.
///
/// Going to a frame makes the children that belong to it, removes those that don't, and then runs the frame's
/// handler at once, before the caller's next line. Looking up a missing clip is harmless: `clip["gone"]`
/// returns an empty clip that does nothing. The missing name is reported, so that a test finds it.
class Clip : public Scope, public std::enable_shared_from_this<Clip> {
public:
    /// Makes an empty clip. Library::create makes one from a picture.
    explicit Clip(Library& library, QString name = {});
    Clip(Library& library, std::shared_ptr<const Symbol> symbol, QString name);
    ~Clip() override;
    /// Makes a new clip with the same picture, as drawn.
    ClipPointer newInstance() const { return std::make_shared<Clip>(library_, symbol_, name_); }

    // Finding
    Clip& operator[](const Name& path);     ///< finds a clip by names joined by dots: clip["n7.mc7.mc7a"]
    Clip* find(const QString& path);        ///< null if there is no such clip; nothing is reported
    Clip* findWithin(const QString& name);  ///< the first clip of that name, at any depth; null if none
    bool exists() const;                    ///< false for the empty clip that stands for a missing one
    const QString& name() const { return name_; }
    QString path() const;  ///< all names from the outermost clip to this one, joined by dots
    Clip* parent() const { return parent_; }
    bool isInside(const Clip& other) const;
    const std::vector<ClipPointer>& children() const { return children_; }

    // Frames
    void goTo(const Name& label);  ///< goes to the label's frame, and stops there
    void goTo(int frame);
    void playFrom(const Name& label);  ///< plays to the last frame, or until a handler stops it
    void playFrom(int frame);
    void play(Ends ends = Ends::byItself);  ///< `neverByItself` is for a loop: Clock::awaited() ignores it
    void stop();
    bool playing() const { return playing_ != 0; }
    int frame() const { return frame_; }
    int frames() const;
    QString label() const;  ///< the last label at or before this frame
    bool hasLabel(const QString& label) const;
    void onFrame(const Name& label, Action handler);  ///< also runs at once if the clip is on that frame
    void onFrame(int frame, Action handler);

    // Look
    void show(bool shown = true);
    void hide() { show(false); }
    bool shown() const { return shown_; }  ///< its own setting; an enclosing clip may still be hidden
    void set(const Look& look);
    void tween(
        const Look& look, int milliseconds, Action done = {}, QEasingCurve ease = QEasingCurve::OutQuad);
    void restore();                   ///< cancels its tweens and timers, and puts it back as drawn
    void glow(const QColor& colour);  ///< an invalid colour ends the glow
    double x() const { return x_; }
    double y() const { return y_; }
    double scaleX() const { return scaleX_; }
    double scaleY() const { return scaleY_; }
    double rotation() const { return rotation_; }
    double alpha() const { return alpha_; }
    const QColor& glow() const { return glow_; }
    Look lookWithin(const QRectF& box) const;  ///< the Look to fill `box`, in the parent's coordinates

    // Text
    void setText(const QString& text);
    void setTextKey(const Name& key);  ///< the text changes with the language
    QString text() const;

    // Touch
    using Listener = std::function<void(const Finger&)>;
    /// Adds a listener. It replaces one of the same name for the same touch.
    void on(Touch touch, const QString& listener, Listener handler);
    void on(Touch touch, const QString& listener, std::invocable auto handler) {
        on(touch, listener, Listener([handler](const Finger&) mutable { handler(); }));
    }
    void off(Touch touch, const QString& listener);
    void setInput(Input input) { input_ = input; }
    Input input() const { return input_; }
    /// A mouse pointer is a hand over a clip that listens to presses or clicks, unless the clip is secret.
    void setSecret(bool secret) { secret_ = secret; }
    bool secret() const { return secret_; }
    [[nodiscard]] InputLock lockInput();
    bool inputLocked() const { return !lock_.expired(); }
    /// Call this when new words appear: for a moment the clip ignores presses, as the finger may still be on
    /// its way to what was there before.
    void ignorePressesBriefly();
    bool hasListener(Touch touch) const;
    void startDrag(const Finger& finger);  ///< the clip follows the finger, held where it was touched
    void startDrag(QPointF at);
    void stopDrag();
    void callListeners(const Finger& finger);  ///< for the stage: calls this clip's listeners

    // The tree
    Clip& add(ClipPointer child);  ///< puts the child in front, and takes it from its old parent
    void remove();                 ///< removes this clip from its parent
    void clear();                  ///< removes all children
    void toFront();

    // Geometry
    QTransform transform() const;         ///< transform to the parent's coordinates
    QTransform transformAsDrawn() const;  ///< transform as drawn, even if code has moved the clip
    QTransform transformOnCanvas() const;
    bool mirrored() const;  ///< true if it is mirrored for a right-to-left language
    QRectF box() const;     ///< bounding box of its visible content, in its own coordinates
    QRectF boxOnCanvas() const;
    QRectF seenOnCanvas() const;  ///< the part of boxOnCanvas() inside all enclosing clips' visibleRect()
    bool overlaps(const Clip& other) const { return boxOnCanvas().intersects(other.boxOnCanvas()); }

    // For the stage
    const Part* part() const { return part_; }
    const Symbol* symbol() const { return symbol_.get(); }
    Library& library() const { return library_; }
    /// If the clip has this rectangle, nothing of the clip shows outside it.
    std::optional<QRectF> visibleRect() const;
    bool drawingCovers(QPointF at) const { return around_->artwork->covers(part_->id, at); }
    const std::shared_ptr<const Symbol>& symbolAround() const { return around_; }
    const Artwork* artwork() const { return around_ ? around_->artwork.get() : nullptr; }
    /// Game time when a clock-driven motion next needs painting; empty if there is none.
    std::optional<qint64> nextLook() const;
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

    struct NamedListener {
        Touch touch;
        QString name;
        std::shared_ptr<Listener> listener;
    };

    Library& library_;
    std::shared_ptr<const Symbol> symbol_;
    std::shared_ptr<const Symbol> around_;  ///< the symbol that part_ belongs to; keeps part_ alive
    const Part* part_ = nullptr;
    QString name_;
    Clip* parent_ = nullptr;
    std::vector<ClipPointer> children_;

    int frame_ = 1;
    int playing_ = 0;  ///< id of the movement that advances the frames; 0: stopped
    std::vector<std::pair<int, std::shared_ptr<Action>>> handlers_;

    bool shown_ = true;
    double x_ = 0, y_ = 0, scaleX_ = 1, scaleY_ = 1, rotation_ = 0, shear_ = 0, alpha_ = 1;
    qint64 born_ = 0;
    QColor glow_;
    std::optional<QString> text_;
    std::optional<QString> textKey_;
    int ruledBy_[6] = {};  ///< id of the newest tween of each property of Look

    std::vector<NamedListener> listeners_;
    Input input_ = Input::all;
    bool secret_ = false;
    std::weak_ptr<const void> lock_;
    std::optional<QPointF> grip_;
};
