#include "shell/news.h"

#include "shell/shell.h"
#include "ui/row.h"

static constexpr LinkButton waysToMaker[] = {
    {"row.mailozk", Link::feedback},
    {"row.fbozk", Link::facebook},
    {"row.instaozk", Link::instagram},
    {"row.tweetozk", Link::twitter},
    {"row.watsappozk", Link::whatsapp},
};

void News::update(const Product& product) {
    product_ = product;
    changed.notify();
}

void News::update(const NewGame& game) {
    newGame_ = game;
    changed.notify();
}

/// Versions are compared as numbers. A version like 1.2.3 isn't a number, and never counts as outdated.
bool News::isOutdated() const {
    bool known = false, announced = false;
    const double running = shell_.machine.build.version.toDouble(&known),
                 newest = product_.version1.toDouble(&announced);
    return known && announced && running < newest;
}

bool News::hasNewGame() const { return product_.newgameavailable && newGame_.picture; }

bool News::hasUnopenedGame() const { return hasNewGame() && !shell_.configuration[saved::get_now]; }

void News::showBadge(Clip& exm) const {
    const bool opened = shell_.configuration[saved::openedGames].contains(product_.newvar);
    const bool isNew = isOutdated() || (hasUnopenedGame() && !opened);
    exm.show(isNew);
    exm.goTo(isNew ? 2 : 1);
}

// ---------------------------------------------------------------- on a page

/// Finds a part anywhere on the page: where it is depends on the picture.
static Clip& partOf(Clip& page, const Name& name) {
    Clip* part = page.findWithin(name);
    return part ? *part : page[name];
}

void News::showGame(Clip& page, bool announced) {
    Clip& bar = partOf(page, "gamebar");
    bar.show(announced);
    if (announced) {
        hang(newGame_.picture, bar["ic"]);
        Shell::onPress(bar["N1"], [this] { gotonewgame(); });
    }
    Clip& reach = partOf(page, "reach");
    shell_.links.connect(reach, waysToMaker);
    closeGaps(reach);
    reach.show(!announced && shell_.links.exists(Link::contact));
}

void News::showVersion(Clip& page) {
    partOf(page, "updtxt").goTo(isOutdated() ? 2 : 1);
    Clip& button = partOf(page, "updatemc");
    shell_.links.connect(button, Link::store);
    if (isOutdated()) return button.set({.alpha = 1});
    button.set({.alpha = 0.3});
    button.off(Touch::press, "shell");
}

/// Opens the new game's page. After that, neither a pop-up nor a badge points to the game.
void News::gotonewgame() {
    Configuration& configuration = shell_.configuration;
    shell_.links.open(newGame_.link);
    configuration.addOnce(saved::openedGames, product_.newvar);
    configuration.set(saved::dont_showN, true);
    configuration.set(saved::get_now, true);
    configuration.MainStorage();
    shell_.sounds.ClickSound();
    shell_.analytics.logMoreGamesEvent("more_newspage");
    shell_.analytics.logMoreGameTitlePage(newGame_.name);
    changed.notify();
}

void hang(const std::shared_ptr<const Symbol>& photograph, Clip& frame) {
    if (Clip* before = frame.find("photograph")) before->remove();
    const QRectF inside = frame.box();
    const QSizeF size = photograph->viewBox.size().scaled(inside.size(), Qt::KeepAspectRatio);
    Clip& picture = frame.add(std::make_shared<Clip>(frame.library(), photograph, "photograph"));
    QRectF place(QPointF(), size);
    place.moveCenter(inside.center());
    picture.set(picture.lookWithin(place));
}
