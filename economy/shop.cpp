#include "economy/shop.h"

Shop::Shop(Dependencies dependencies)
    : app_(std::move(dependencies)),
      economy_(app_.economy),
      configuration_(app_.configuration),
      popup_(app_.machine.library, app_.timeline, app_.sounds, app_.configuration),
      earnPanel_(app_.machine, app_.timeline["Emc1"], app_.sounds, economy_, app_.videos) {
    popup_.confirmed = [this] { confirm(); };
    popup_.wantsCoins = [this] { earnForPurchase(); };
    popup_.watches = [this] { watchVideo(); };
    popup_.refused = [this] { refuse(); };
    earnPanel_.earned = [this] {
        coinsCame();
        if (earned) earned();
    };
    earnPanel_.closed = [this] { panelClosed(); };
}

// ---------------------------------------------------------------- the running case

void Shop::enter(Level& level, int number) {
    level_ = &level;
    number_ = number;
}

void Shop::leave() {
    earnPanel_.close();
    drop();
    level_ = nullptr;
}

HelpPlace Shop::place() const {
    Clip& scene = level_->gameMc();
    const Clip* buttons = scene.find("gamebtn");
    return {number_, scene.label(), !buttons || !buttons->shown()};
}

QString Shop::page(PaidHelp help) const {
    const int puzzle = help == PaidHelp::puzzleVideo ? level_->videoID1() : 0;
    if (help == PaidHelp::puzzleVideo && puzzle == 0) return {};
    for (const auto& video : app_.machine.build.solutionVideos)
        if (video.level == number_ && video.puzzle == puzzle) return video.page;
    return {};
}

bool Shop::hasVideo(PaidHelp help) const { return level_ && !page(help).isEmpty(); }

Value Shop::entry(PaidHelp help, int id) const {
    if (help == PaidHelp::walkthrough) return number_;
    return QString::number(number_) + QString::number(id);
}

bool Shop::isPaid(PaidHelp help, int id) const {
    const Saved<List>* paid = offerOf(help).paid;
    return paid && configuration_[*paid].contains(entry(help, id));
}

void Shop::showPrices(Clip& toolbar, int hint) const {
    const struct {
        const char* tag;
        const char* number;
        PaidHelp help;
        int id;
    } tags[] = {
        {"hint_btn.txt", "coinvalue", PaidHelp::hint, hint},
        {"skipbtn.txt", "coinvalue1", PaidHelp::puzzleSkip, level_->videoID1()},
        {"videobtn.txt", "coinvalue", PaidHelp::puzzleVideo, level_->videoID1()},
    };
    for (const auto& [tag, number, help, id] : tags) {
        toolbar[tag][number].setText(QString::number(priceOf(help, place())));
        toolbar[tag].show(!level_->helpIsFree() && !isPaid(help, id));
    }
    toolbar["videobtn"].show(hasVideo(PaidHelp::puzzleVideo));
}

void Shop::showWalkthroughPrice(Clip& around) const {
    Clip* button = around.findWithin("walk_btn");
    if (!button) return;
    (*button)["txt.walkssst"].setText(QString::number(priceOf(PaidHelp::walkthrough, {number_})));
    (*button)["txt"].show(!isPaid(PaidHelp::walkthrough, 0));
}

// ---------------------------------------------------------------- asking

void Shop::ask(PaidHelp help, int id, Granted granted) {
    if (!level_) return;
    drop();
    const QString scene = place().scene;
    if (help == PaidHelp::overviewHint) id = scene.mid(int(strlen("main"))).toInt();
    if (help == PaidHelp::puzzleVideo) id = level_->videoID1();
    purchase_ = Purchase{help, id, scene, std::move(granted)};
    answer();
}

void Shop::answer() {
    if (isTooLate()) return refuse();
    const Offer& offer = offerOf(purchase_->help);
    const bool guided = level_->helpIsFree(), covered = isCovered(), paid = isPaid(offer.help, purchase_->id);
    if (offer.isVideo && !hasVideo(offer.help)) return drop();
    if (guided && offer.help == PaidHelp::puzzleVideo) return grant();
    if (offer.isVideo && (paid || guided)) return show("yours");
    if (paid || (guided && covered && offer.help == PaidHelp::puzzleSkip)) return grant();
    if (covered && offer.withoutAsking && configuration_[*offer.withoutAsking]) {
        pay();
        if (*offer.chargedEvent) app_.analytics.logHintcoinUsedEvent(offer.chargedEvent);
    } else if (covered) {
        show("price");
    } else if (!app_.videos.exist()) {
        show("alone");
    } else if (economy_.balance() == 0 && offer.emptyPurseEarns) {
        drop();
        earnCoins();
    } else {
        showTooPoor();
    }
}

void Shop::showTooPoor() { show(offerOf(purchase_->help).earnsHere ? "poor" : "earn"); }

void Shop::show(const Name& face) {
    popup_.show(offerOf(purchase_->help), face, price(), economy_.balance());
}

/// While the question is open, a film may begin beneath it, or the case may end. Help for the whole case is
/// of use until the case ends, other help only where the player asked for it.
bool Shop::isTooLate() const {
    const bool wholeCase = purchase_->help == PaidHelp::caseSkip || purchase_->help == PaidHelp::walkthrough;
    return wholeCase ? !level_->inPlay() : place().scene != purchase_->scene;
}

void Shop::confirm() {
    const Offer& offer = offerOf(purchase_->help);
    if (isTooLate()) return refuse();
    offer.isVideo && (level_->helpIsFree() || isPaid(offer.help, purchase_->id)) ? grant() : pay();
}

void Shop::refuse() {
    const Granted granted = purchase_->granted;
    drop();
    if (granted) granted(false);
}

void Shop::drop() {
    if (purchase_) app_.videos.forget();
    popup_.hide();
    purchase_.reset();
}

// ---------------------------------------------------------------- paying

/// Saves everything that a payment changes before the answer is given. A skipped case is the exception: its
/// answer ends the case, and that saves the payment too.
void Shop::pay() {
    const int price = this->price();
    const bool endsCase = purchase_->help == PaidHelp::caseSkip;
    if (!economy_.take(price)) return answer();  // the balance has changed since the price was shown
    note(price);
    if (!endsCase) economy_.updateCoins();
    if (offerOf(purchase_->help).priceFloats) floatPrice(price);
    grant();
    if (endsCase) economy_.updateCoins();
}

void Shop::note(int price) {
    const auto& [help, id, scene, granted] = *purchase_;
    const Offer& offer = offerOf(help);
    if (offer.paid) configuration_.addOnce(*offer.paid, entry(help, id));
    if (!offer.isVideo)
        configuration_.setElement(
            saved::SpentCount, number_, configuration_[saved::SpentCount][number_].toInt() + price);
    if (help == PaidHelp::caseSkip)
        configuration_.set(saved::levelSkipCount, configuration_[saved::levelSkipCount] + 1);
    if (help == PaidHelp::hint && economy_.balance() == 0 && app_.videos.interstitialIsLoaded())
        configuration_.setElement(saved::arrRewInstEnabled, number_, number_);
}

void Shop::grant() {
    const Purchase purchase = *purchase_;
    const QString page = offerOf(purchase.help).isVideo ? this->page(purchase.help) : QString();
    drop();
    if (purchase.granted) purchase.granted(true);
    if (page.isEmpty()) return;
    // A video that was free stays the player's, like a paid one.
    configuration_.addOnce(*offerOf(purchase.help).paid, entry(purchase.help, purchase.id));
    configuration_.MainStorage();
    app_.openPage(QUrl(page));
}

void Shop::floatPrice(int price) {
    constexpr int falls = 130, milliseconds = 1000;
    Clip* coins = level_->gameMc().find("gamebtn.MfGamePlayUI.num_text");
    if (!coins) return;
    (*coins)["txt"].setText(QString::number(price));
    coins->set({.y = 0, .alpha = 1});
    coins->tween({.y = falls, .alpha = 0.5}, milliseconds, [coins] { coins->set({.y = 0, .alpha = 0}); });
}

// ---------------------------------------------------------------- earning

void Shop::earnCoins() {
    earnPanel_.open(level_ ? EarnPanel::Over::level : EarnPanel::Over::menus, videoPlace());
}

/// In a case, a video counts for the help that the player is short of coins for, if any.
QString Shop::videoPlace() const {
    constexpr int specialHint = 95491, lastWithSpecial = 10;
    if (!level_) return "NoCoin_Shop";
    if (!purchase_) return {};
    const bool special = purchase_->id == specialHint && number_ <= lastWithSpecial;
    return special ? "NoCoinPop_videoSpecialHint" : offerOf(purchase_->help).videoPlace;
}

void Shop::earnForPurchase() {
    app_.videos.forget();                    // the player no longer waits for a video in the pop-up
    if (!purchase_->granted) popup_.hide();  // the case waits for no answer, so the pop-up isn't needed
    earnCoins();
}

/// Asks again if the coins are now enough for what the player wanted.
void Shop::coinsCame() {
    if (!purchase_) return;
    if (isCovered()) {
        earnPanel_.close();
        answer();
    } else if (purchase_->granted) {
        showTooPoor();  // still not enough: the pop-up shows the new balance
    }
}

void Shop::panelClosed() {
    coinsCame();
    if (purchase_ && !purchase_->granted && !isCovered()) drop();
}

void Shop::watchVideo() {
    constexpr int pays = 5;
    popup_.awaitVideo();
    app_.videos.watch({.coins = pays,
        .place = videoPlace(),
        .answered = [this](bool comes) { popup_.videoAnswered(comes); },
        .paid = [this] { videoPaid(); }});
}

void Shop::videoPaid() {
    if (!isCovered())
        show("poor");
    else if (offerOf(purchase_->help).asksAgain)
        answer();
    else
        drop();
}
