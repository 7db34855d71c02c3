#pragma once
#include <limits>

#include "engine/pictures.h"

struct View;

/// The window over a room, `panell`: a close-up that grows out of its spot, or a thing from the bag looked at
/// closely. It puts the view's picture into itself.
class Overlay {
public:
    explicit Overlay(Play& play) : play_(play) {}

    void openCloseUp(int number);  ///< from its spot in the room
    void open(const Name& label);  ///< at once
    void close();                  ///< as the player does it
    void leave();                  ///< at once, and the room goes on
    void shut();                   ///< at once
    void refresh();                ///< pictures may have come or gone

    /// A moment ago. A second press on it isn't meant for what lies behind.
    bool hadCrossAt(QPointF at) const;

    bool isOpen() const { return view_; }
    bool isFullyOpen() const { return fullyOpen_; }
    QString label() const;  ///< "a7", "iner2"; empty when nothing is open
    Clip& closeButton() const;
    const Pictures& pictures() const { return pictures_; }

private:
    Clip& clip() const;
    Clip& window() const { return clip()["window"]; }  ///< what grows and shrinks
    Look atSpot() const;
    void show(const Name& label);
    void opened();

    Play& play_;
    const View* view_ = nullptr;
    int closeUp_ = 0;  ///< 0: it didn't grow out of a spot
    bool fullyOpen_ = false;
    QRectF cross_;
    qint64 shutAt_ = std::numeric_limits<int>::min();
    Pictures pictures_;
};
