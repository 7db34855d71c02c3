#include "shell/rating.h"

#include "shell/shell.h"

enum Face { starFace = 1, rateNowFace = 3, feedbackFace = 4 };

void Rating::rateuspanell() {
    if (!shell_.links.exists(Link::store) || !shell_.links.exists(Link::contact)) return;
    Clip& panel = shell_["rateuspanel"];
    panel.goTo(starFace);
    panel["starrate"].goTo(1);
    for (int stars = 1; stars <= 5; ++stars)
        Shell::onPress(panel[QString("a%1").arg(stars)], [this, stars] { ratefunnn(stars); });
    Shell::onPress(panel["btnClose"], [this, &panel] {
        shell_.sounds.ClickSound();
        panel.hide();
    });
    panel.show();
}

/// Shows the stars for a moment, then offers the store or a message to the maker. The game counts as rated at
/// once, so that even a player who is interrupted here is never asked again.
void Rating::ratefunnn(int stars) {
    Clip& panel = shell_["rateuspanel"];
    shell_.configuration.set(saved::ULrateusstar, true);
    if (stars <= 3)
        shell_.configuration.set(saved::ULrateusstar11, shell_.configuration[saved::ULrateusstar11] + 1);
    shell_.configuration.MainStorage();
    panel["starrate"].goTo(stars + 1);
    for (int star = 1; star <= 5; ++star) panel[QString("a%1").arg(star)].off(Touch::press, "shell");
    panel.after(300, [this, stars] { stars <= 3 ? offerContact() : offerStore(); });
}

void Rating::offerStore() {
    Clip& panel = shell_["rateuspanel"];
    panel.goTo(rateNowFace);
    Shell::onPress(panel["ratenow"], [this] { ratfunnn(); });
}

void Rating::offerContact() {
    Clip& panel = shell_["rateuspanel"];
    panel.goTo(feedbackFace);
    Shell::onPress(panel["emailbtn"], [this] { shell_.links.open(Link::contact); });
}

void Rating::ratfunnn() {
    shell_.links.open(Link::store);
    shell_.analytics.logRatingEvent("RatePop_in_L" + QString::number(shell_.configuration[saved::ssst]));
}
