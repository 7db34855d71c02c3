#pragma once
#include <QUrl>
#include <map>
#include <span>

#include "platform/clip.h"
#include "ui/commoncode.h"

class Shell;

/// A button on a screen, and what it opens.
struct LinkButton {
    const char* path;
    Link link;
};

/// Knows what the shared buttons of many screens open. A button is hidden if its page has no address, or if
/// its panel has nothing to show.
class Links {
public:
    explicit Links(Shell& shell);

    /// Adds what a button can open. `exists` says whether there is anything to show: if not, the button is
    /// hidden.
    void add(Link link, Action opens, std::function<bool()> exists);

    bool exists(Link link) const { return targets_.contains(link) && targets_.at(link).exists(); }
    void open(Link link);
    void connect(Clip& button, Link link);  ///< connects the button, or hides it if there is nothing to open
    void connect(Clip& screen, std::span<const LinkButton> buttons);

    void open(const QUrl& page);  ///< opens a page outside the game; if that fails, tells the player

private:
    struct Target {
        Action opens;
        std::function<bool()> exists;
    };

    Shell& shell_;
    std::map<Link, Target> targets_;
};
