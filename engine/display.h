#pragma once
#include "platform/clip.h"

class Play;
struct Scene;

/// Everything around the picture: the buttons with clock, coins and progress, the toolbar of a puzzle screen,
/// the settings, and the message bar with the detective's remarks.
class Display {
public:
    explicit Display(Play& play) : play_(play) {}

    void build();
    void showRoom();                     ///< shows buttons and bag
    void showScene(const Scene& scene);  ///< hides the buttons and the bag, unless the scene keeps them
                                         ///< (`hands`); shows the toolbar for a puzzle

    void showSearch();  ///< dims the search button while it can't be used
    void showTime();
    int progress() const;  ///< per cent, as the meter shows it
    void showProgress();
    void updateCoins();             ///< also updates the prices on a puzzle screen
    void say(const Name& message);  ///< shows `message.<word>` for as long as reading takes, or until a press
    bool speaks() const;
    bool hasSpokenSince(qint64 time) const;  ///< true if the message on the screen is newer than `time`
    void hideMessage();

    int videoID1() const;  ///< number of the puzzle that fills the screen; 0: none

    Clip& hud() const;          ///< the clip `MfGamePlayUI`
    Clip& toolbar() const;      ///< the clip `puzzle_design`
    bool settingsOpen() const;  ///< also true while the application asks a question there instead

private:
    void showPrices();
    void openSettings(bool sliding);

    Play& play_;
    int speech_ = 0;
    qint64 said_ = 0;
};
