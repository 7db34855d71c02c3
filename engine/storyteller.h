#pragma once
#include "platform/clip.h"

class Play;
struct Story;

/// Opens a conversation when one is due where the player is, and turns its pages: a press anywhere on the
/// speaker continues. A conversation left unread is due again.
class Storyteller {
public:
    explicit Storyteller(Play& play) : play_(play) {}

    bool begin();  ///< true: a conversation is open, or about to open
    bool isOpen() const { return open_; }
    bool isAboutToOpen() const { return waiting_; }  ///< true: a conversation is about to cover the screen
    void shut();  ///< closes the conversation, because the player leaves the place

private:
    const Story* due() const;
    void open(const Story& story);
    void turn(int by);
    void turnTo(int line, bool speaking = true);
    bool isLast() const;
    void showWayOn(bool shown);
    void close(bool skipped);
    void hide();
    Clip& panel() const;

    Play& play_;
    const Story* open_ = nullptr;
    int line_ = 0;
    int waiting_ = 0;
};
