#pragma once
#include "engine/condition.h"
#include "engine/scrollbar.h"

class Play;
struct LookedAt;

/// The strip with the player's items. The list of items is in the state; the strip itself only remembers
/// what is being dragged or flying in. An item can be dragged onto a picture, or opened for a close look.
class Bag {
public:
    explicit Bag(Play& play) : play_(play) {}

    void build();  ///< called for a new game screen
    void show();   ///< shows the items that the state has
    /// Takes an item: it sparkles under the finger, is shown for a moment, and flies to the strip. When it
    /// has landed, it belongs to the player, and `taken` is called. A press anywhere lets it fly at once.
    void pickUp(Clip& clip, Item item, QPointF finger, Action taken);
    void seen();                            ///< lets a new item fly to the strip at once
    void letGo();                           ///< puts back the item that is being dragged
    void lend(Item item) { lent_ = item; }  ///< hides an item in use; the player still has it
    void takeBack() { lent_ = {0}; }

    /// The area of a dragged item that has to touch a spot: a small square in the item's middle, or the whole
    /// item if `anyCorner` is true.
    static QRectF reach(QPointF at, bool anyCorner = false);

    // For hints
    QPointF positionOf(Item item) const;  ///< the item's place on the canvas
    int outOfSight(Item item) const;      ///< -1: above the visible part of the strip, 1: below, 0: visible
    void mark(Item item);                 ///< highlights its cell
    void unmark();

private:
    struct Dragged {
        int slot;
        Item item;
    };

    Clip& container() const;
    Clip& cell(int slot) const;
    QPointF home(int slot) const;  ///< the slot's place in the container
    double pitch() const;          ///< distance between two cells, on the canvas
    int slotOf(Item item) const;
    void showItem(int slot, Item item);
    void showName(int slot, Item item);

    void press(int slot, const Finger& finger);
    void look(int slot, const LookedAt& row);
    void open(const LookedAt& row);
    void drag(int slot, const Finger& finger);
    void watchZones();
    void release(const Finger& finger);
    void pulled(const Finger& finger);
    bool isOver(QPointF at) const;                    ///< true if the point is over the strip
    std::optional<Item> itemAt(QPointF at) const;     ///< the item at that point of the strip
    bool meet(Item item, std::optional<Item> other);  ///< drops one item on another; true: a view has opened
    int endDrag();                                    ///< returns the slot that the item came from
    void flyBack(int slot);
    void putBack(int slot);

    void sparkle(QPointF at);
    void present(Item item, QPointF from);
    void flyIn(Action landed);

    Play& play_;
    Scrollbar scrollbar_{play_};
    std::vector<ClipPointer> slots_;
    std::vector<int> shown_;  ///< the item in each slot, 0: none
    std::optional<Dragged> dragged_;
    std::optional<int> flying_;  ///< the slot of an item that is flying back to it
    int watch_ = 0;
    Item lent_{0};
    bool roomForNew_ = false;          ///< the first slot is kept empty for an item that is flying in
    int look_ = 0;                     ///< the timer that ends the look at a new item
    std::weak_ptr<Action> afterLook_;  ///< sends the new item to the strip
};
