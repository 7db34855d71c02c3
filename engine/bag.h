#pragma once
#include "engine/condition.h"
#include "engine/scrollbar.h"

class Play;
struct LookedAt;

/// The strip with the player's things. It shows the state's list and keeps nothing itself but what the finger
/// does: a thing is dragged onto a picture, or looked at closely, and a new one flies in.
class Bag {
public:
    explicit Bag(Play& play) : play_(play) {}

    void build();  ///< on a new game screen
    void show();   ///< as the state has it
    /// It sparkles under the finger, is shown, and flies to the strip; only when it has landed it is the
    /// player's. Who has seen enough of it presses anywhere.
    void pickUp(Clip& thing, Item item, QPointF finger, Action taken);
    void seen();                            ///< enough of it
    void letGo();                           ///< what the finger drags returns
    void lend(Item item) { lent_ = item; }  ///< still the player's, but out of the strip while it is in use
    void takeBack() { lent_ = {0}; }

    /// What of a thing must touch a spot: its middle, or any corner.
    static QRectF reach(QPointF at, bool anyCorner = false);

    // For hints
    QPointF place(Item item) const;   ///< on the canvas
    int outOfSight(Item item) const;  ///< -1: above the window, 1: below, 0: in view
    void mark(Item item);             ///< its cell calls for the eye
    void unmark();

private:
    struct Dragged {
        int slot;
        Item item;
    };

    Clip& container() const;
    Clip& cell(int slot) const;
    QPointF home(int slot) const;  ///< in the container
    double pitch() const;          ///< from one cell to the next, on the canvas
    int slotOf(Item item) const;
    void showThing(int slot, Item item);
    void showName(int slot, Item item);

    void press(int slot, const Finger& finger);
    void look(int slot, const LookedAt& row);
    void open(const LookedAt& row);
    void drag(int slot, const Finger& finger);
    void watchZones();
    void release(const Finger& finger);
    void pulled(const Finger& finger);
    bool isOver(QPointF at) const;                    ///< the strip
    std::optional<Item> thingAt(QPointF at) const;    ///< in the strip
    bool meet(Item item, std::optional<Item> other);  ///< false: it comes back
    int endDrag();                                    ///< returns the slot it was from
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
    std::optional<int> flying_;  ///< the slot of a thing on its way back
    int watch_ = 0;
    Item lent_{0};
    bool roomForNew_ = false;          ///< the first slot waits for what is flying in
    int look_ = 0;                     ///< the timer that ends a look at it,
    std::weak_ptr<Action> afterLook_;  ///< and what that sets off
};
