#pragma once
#include <optional>

#include "engine/hint.h"
#include "platform/clip.h"

class Play;
struct Help;

/// Points at the next thing to do. A hint is free if it points at something to tap in the same place, at an
/// arrow, or at the way back. The application sells all others, once each.
///
/// A hint consists only of what is on the stage: `BGHintpath_mc` holds a glow on each spot to tap in a room,
/// `FreeZoomHintpath_mc` one in a view, and `DownHintpath_mc` one on the view's close button.
/// `InvenHintpath_mc` holds one where an item is to be dropped, and a hand that moves there from the strip.
class Hinter {
public:
    explicit Hinter(Play& play) : play_(play) {}

    void ask();        ///< the hint button was pressed
    void askForAll();  ///< the search button was pressed: marks what is worth a look, or else shows a hint
    void guide();      ///< shows a hint by itself, for the guide, but never a puzzle's answer
    void clear();
    void scrolling();                 ///< an arrow of the strip was pressed: hides a hint elsewhere
    void scrolled();                  ///< the strip has moved: updates a hint that points at an item in it
    void showText(const Name& text);  ///< shows the text `hint.<word>` in the hint box

    bool showing() const;
    bool somethingToDoHere() const;  ///< true if the open view has something to do

private:
    Hint next() const;
    const Help* help(const Hint& hint) const;  ///< the answer for sale; null: a glow or a hand shows the step
    std::optional<Item> itemToDrag(const Hint& hint) const;  ///< the item to drag, if any
    int paidId(const Hint& hint) const;
    void sell(const Hint& hint);
    void show(const Hint& hint);
    void showStep(const Hint& hint);
    void glow(const Name& pointer, QPointF at);
    void glowInRoom(const Name& clip);
    void clearPointers();
    void showItem(
        Item item, std::optional<QPointF> target = {});  ///< points at the item; `target`: where to drag it
    void moveHand(QPointF from, QPointF to, int times = 2);

    Play& play_;
    std::optional<std::pair<Item, std::optional<QPointF>>> sought_;  ///< the item that a hint shows
    int later_ = 0;  ///< the timer of a glow that waits for the end of a film
};
