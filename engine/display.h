#pragma once
#include "platform/clip.h"

class Play;
struct Scene;

/// What stands around the picture: the buttons with clock, coins and progress, the toolbar of a puzzle
/// screen, the settings, and the strip on which the detective speaks her mind.
class Display {
public:
    explicit Display(Play& play) : play_(play) {}

    void build();
    void showRoom();                     ///< buttons and bag
    void showScene(const Scene& scene);  ///< neither, as a rule; a puzzle has its own toolbar

    void showSearch();  ///< whether the button that shows all spots of a room answers
    void showTime();
    int progress() const;  ///< points of the meter: per cent
    void showProgress();
    void updateCoins();             ///< and what is still for sale on a puzzle screen
    void say(const Name& message);  ///< the text `message.<word>`, for four seconds or until the next press
    bool speaks() const;
    bool hasSpokenSince(qint64 time) const;  ///< and the words are still there
    void hush();

    int videoID1() const;  ///< the puzzle that fills the screen; 0: none

    Clip& hud() const;          ///< MfGamePlayUI
    Clip& toolbar() const;      ///< puzzle_design
    bool settingsOpen() const;  ///< true also while the app asks a question there instead

private:
    void showPrices();
    void openSettings(bool sliding);

    Play& play_;
    int speech_ = 0;
    qint64 said_ = 0;
};
