#pragma once
#include <QUrl>
#include <map>
#include <span>

#include "platform/clip.h"
#include "ui/commoncode.h"

class Shell;

/// Which button of a screen opens what.
struct LinkButton {
    const char* path;
    Link link;
};

/// What stands behind the buttons that many screens share. A button whose page has no address, or whose panel
/// has nothing to show, isn't there.
class Links {
public:
    explicit Links(Shell& shell);

    /// A panel that opens over whatever is on the screen. It says whether there is anything in it.
    void add(Link link, Action opens, std::function<bool()> exists);

    bool exists(Link link) const { return targets_.contains(link) && targets_.at(link).exists(); }
    void open(Link link);
    void connect(Clip& button, Link link);  ///< or hides it
    void connect(Clip& screen, std::span<const LinkButton> buttons);

    void open(const QUrl& page);  ///< outside the game; the player is told when nothing there can open it

private:
    struct Target {
        Action opens;
        std::function<bool()> exists;
    };

    Shell& shell_;
    std::map<Link, Target> targets_;
};
