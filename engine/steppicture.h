#pragma once
#include "engine/stepstate.h"
#include "platform/clip.h"

class Play;

/// A picture on the screen, and what is seen of it at a step. That follows from the record alone, so it can
/// be shown afresh at any time.
class StepPicture {
public:
    /// `around` is the path of the view that the picture belongs to; empty for a room and a scene.
    StepPicture(Play& play, const StepClip& table, QString around);

    void show(size_t step) const;  ///< at rest

    // Its parts. An empty name is the picture itself.
    QString pathOf(const Name& part) const;  ///< from the scene on
    Clip& part(const Name& name) const;
    Clip& clip() const { return part(""); }
    Clip& view() const;  ///< the picture around this one
    const QString& around() const { return around_; }

    /// The part that shows how a thing gets there; none: it only lies there then.
    Clip* arrivalOf(const Collect::Thing& thing) const;

private:
    void showThings(size_t step) const;
    void showBrought(const Collect::Thing& thing) const;
    void showSolved(size_t step) const;

    Play& play_;
    const StepClip& table_;
    QString around_;
};
