#pragma once
#include <limits>

#include "platform/clip.h"
#include "platform/library.h"

/// The canvas with all clips, and the finger that touches them.
class Stage {
public:
    static constexpr QSize size{1280, 720};

    explicit Stage(Library& library);
    explicit Stage(Clip& part);  ///< touches reach only this part, even if something covers it

    Clip& root() { return *root_; }
    const Clip& root() const { return *root_; }
    Library& library() const { return library_; }

    // All points are canvas coordinates.
    void press(QPointF at);
    void moveTo(QPointF at);
    void release(QPointF at);
    void leave();  ///< the finger slid off the screen, or the system interrupted the touch

    /// The innermost named clip that takes a touch at that point; null if none does.
    Clip* under(QPointF at) const;
    /// True if a mouse pointer is a hand at that point: a press does something there, and it is no secret.
    bool invites(QPointF at) const;
    /// A point where a finger really touches the clip, as near as possible to the middle of its visible part.
    static QPointF touchable(Clip& clip);

private:
    using Chain = std::vector<ClipPointer>;  ///< from the innermost clip to the outermost

    Chain chainAt(QPointF at) const;
    const Clip* answering(QPointF at) const;
    void notify(const Chain& chain, Touch touch, QPointF at, const Chain& except = {});
    void hover(const Chain& chain, QPointF at);

    Library& library_;
    ClipPointer root_;
    Chain pressed_, over_;
    Chain early_;  ///< clips that were pressed while input was locked
    QPointF from_, last_;
    QString heard_;                                       ///< path of the clip that answered the last press
    qint64 pressedAt_ = std::numeric_limits<int>::min();  ///< game time of the last press
    bool again_ = false;
};
