#pragma once
#include <limits>

#include "engine/pictures.h"

struct View;

/// The window over a room, `panell`. It shows a close-up, which grows out of its spot, or an item from the
/// bag, looked at closely.
class Overlay {
public:
    explicit Overlay(Play& play) : play_(play) {}

    void openCloseUp(int number);  ///< opens a close-up, which grows out of its spot
    void open(const Name& label);  ///< opens a view at once
    void closeByButton();          ///< closes the view as the close button does
    void closeAndContinue();       ///< closes the view at once, and continues in the room
    void closeSilently();          ///< closes the view at once, and does nothing else
    void refresh();                ///< updates the pictures: some may have appeared or gone

    /// True if the close button was at this point a moment ago. A second press there was meant for the
    /// button, not for what is behind it.
    bool hadCloseButtonAt(QPointF at) const;

    bool isOpen() const { return view_; }
    bool isFullyOpen() const { return fullyOpen_; }
    QString label() const;  ///< "a7", "iner2"; empty when nothing is open
    Clip& closeButton() const;
    const Pictures& pictures() const { return pictures_; }

private:
    Clip& clip() const;
    Clip& window() const { return clip()["window"]; }  ///< the part that grows and shrinks
    Look atSpot() const;
    void show(const Name& label);
    void opened();

    Play& play_;
    const View* view_ = nullptr;
    int closeUp_ = 0;  ///< number of the open close-up; 0: the view didn't grow out of a spot
    bool fullyOpen_ = false;
    QRectF closeButtonBox_;
    qint64 shutAt_ = std::numeric_limits<int>::min();
    Pictures pictures_;
};
