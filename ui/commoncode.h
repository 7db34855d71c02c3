#pragma once

class Clip;

/// What the buttons on many screens can open: a panel of the game, or a page outside it.
enum class Link {
    settings,
    news,
    earnCoins,
    walkthrough,
    puzzleVideo,
    ranking,
    share,
    store,
    feedback,
    contact,
    facebook,
    instagram,
    twitter,
    whatsapp,
};

/// What the buttons of the shared interface ask the application to do. A case's own code doesn't use it.
class CommonCode {
public:
    virtual ~CommonCode() = default;

    virtual int level() const = 0;  ///< the number of the running case

    virtual void pauseGame() = 0;
    virtual void outMenuClose() = 0;   ///< closes the settings
    virtual void GotoLevels() = 0;     ///< leaves the case for the title, despite the name
    virtual void GotoHome() = 0;       ///< leaves the case for level selection, despite the name
    virtual void Nplayagnfn() = 0;     ///< starts the case again, after asking
    virtual void Mlevelskipfun() = 0;  ///< after asking, skips the case: costs coins, earns no stars
    virtual void langbtnfun() = 0;     ///< opens the language screen

    virtual void connect(Clip& button, Link link) = 0;  ///< hides the button if there is nothing to open

    enum class Switch { music, effects, voices, payWithoutAsking };
    virtual bool isOn(Switch which) const = 0;
    virtual void flip(Switch which) = 0;
};
