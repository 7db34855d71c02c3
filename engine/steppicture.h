#pragma once
#include "engine/stepstate.h"
#include "platform/clip.h"

class Play;

/// A picture on the screen, and what it shows at a step. That depends only on the record, so it can be shown
/// again at any time.
class StepPicture {
public:
    /// `around` is the path of the view that the picture belongs to; empty for a room and a scene.
    StepPicture(Play& play, const StepClip& table, QString around);

    void show(size_t step) const;  ///< shows the picture at rest at that step

    // The picture's parts. An empty name is the picture itself.
    QString pathOf(const Name& part) const;  ///< the part's path, starting in the scene
    Clip& part(const Name& name) const;
    Clip& clip() const { return part(""); }
    Clip& view() const;  ///< the view with this picture, or else the whole room or scene
    const QString& around() const { return around_; }

    /// The part that shows how an item arrives. Null: the item is simply there afterwards.
    Clip* arrivalOf(const Collect::Entry& entry) const;

private:
    void showItems(size_t step) const;
    void showBrought(const Collect::Entry& entry) const;
    void showSolved(size_t step) const;

    Play& play_;
    const StepClip& table_;
    QString around_;
};
