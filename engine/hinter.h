#pragma once
#include <optional>

#include "engine/hint.h"
#include "platform/clip.h"

class Play;
struct Help;

/// Points at the next thing to do. What lies in the open view is free; the way to other places, and the
/// answers of puzzles, the application sells, once each.
///
/// What is seen on the stage is all there is to a hint: `BGHintpath_mc` holds a glow on each spot to tap in a
/// room, `FreeZoomHintpath_mc` one in a view, `DownHintpath_mc` one on its close button, and
/// `InvenHintpath_mc` one where a thing is to be dropped while the hand moves there from the strip.
class Hinter {
public:
    explicit Hinter(Play& play) : play_(play) {}

    void ask();        ///< the hint button
    void askForAll();  ///< the button that shows all open spots of the room; without any, what a hint would
    void guide();      ///< the guide shows what costs nothing, by itself
    void clear();
    void scrolled();                  ///< the strip has moved: a hint that pointed at its arrow looks again
    void showText(const Name& text);  ///< `hint.<word>` in the hint box

    bool showing() const;
    bool somethingToDoHere() const;  ///< in the open view

private:
    Hint next() const;
    const Help* help(const Hint& hint) const;           ///< a step's answer in words; none: a hand shows it
    std::optional<Item> thing(const Hint& hint) const;  ///< that is to be dragged
    int paidId(const Hint& hint) const;
    void sell(const Hint& hint);
    void show(const Hint& hint);
    void showStep(const Hint& hint);
    void glow(const Name& pointer, QPointF at);
    void showThing(
        Item item, std::optional<QPointF> target = {});  ///< in the strip; `target`: to be dragged there
    void moveHand(QPointF from, QPointF to, int times = 2);

    Play& play_;
    std::optional<std::pair<Item, std::optional<QPointF>>> sought_;  ///< out of the strip's window
};
