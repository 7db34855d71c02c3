#pragma once

class Clip;

/// What buttons on many screens open: a panel of the game, or a page outside of it.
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

/// What the buttons of the shared interface ask of the application. A case's own code knows nothing of it.
class CommonCode {
public:
    virtual ~CommonCode() = default;

    virtual int level() const = 0;  ///< the number of the running case

    virtual void pauseGame() = 0;
    virtual void outMenuClose() = 0;   ///< away with the settings
    virtual void GotoLevels() = 0;     ///< leaves for the title, whatever its name says,
    virtual void GotoHome() = 0;       ///< and this one for level selection
    virtual void Nplayagnfn() = 0;     ///< the same case from its beginning
    virtual void Mlevelskipfun() = 0;  ///< the case ends at once, without stars
    virtual void langbtnfun() = 0;     ///< language screen

    virtual void connect(Clip& button, Link link) = 0;  ///< hides it when there is nothing to open

    enum class Switch { music, effects, voices, payWithoutAsking };
    virtual bool isOn(Switch which) const = 0;
    virtual void flip(Switch which) = 0;
};
