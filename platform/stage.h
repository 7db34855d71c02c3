#pragma once
#include <limits>

#include "platform/clip.h"
#include "platform/library.h"

/// The canvas that everything stands on, and the finger on it.
class Stage {
public:
    static constexpr QSize size{1280, 720};

    explicit Stage(Library& library);
    explicit Stage(Clip& part);  ///< for a finger that touches this alone, whatever lies over it

    Clip& root() { return *root_; }
    const Clip& root() const { return *root_; }
    Library& library() const { return library_; }

    // All points are on the canvas.
    void press(QPointF at);
    void moveTo(QPointF at);
    void release(QPointF at);
    void leave();  ///< the finger slid off the screen, or the system took it away

    /// The innermost named clip that takes a finger there; none where nothing does.
    Clip* under(QPointF at) const;
    /// The point nearest to the middle of what is seen of a clip at which a finger really touches it.
    static QPointF touchable(Clip& clip);

private:
    using Chain = std::vector<ClipPointer>;  ///< from the innermost clip to the outermost

    Chain chainAt(QPointF at) const;
    QString answering(QPointF at) const;
    void tell(const Chain& chain, Touch touch, QPointF at, const Chain& except = {});
    void hover(const Chain& chain, QPointF at);

    Library& library_;
    ClipPointer root_;
    Chain pressed_, over_;
    Chain early_;  ///< pressed while its input was locked
    QPointF from_, last_;
    QString heard_;                                       ///< who answered the press there
    qint64 pressedAt_ = std::numeric_limits<int>::min();  ///< by the clock
    bool again_ = false;
};
