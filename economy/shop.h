#pragma once
#include "bridge/level.h"
#include "economy/earnpanel.h"
#include "economy/spendpopup.h"

/// Sells help to the running case. It shows the price and asks the player. Help that was paid for stays free,
/// in later games of this case too; only skipping a whole case costs coins every time.
///
///     shop.ask(PaidHelp::puzzleSkip, 5, [](bool granted) { ... });
class Shop {
public:
    /// The parts of the application that the shop uses.
    struct Dependencies {
        Machine& machine;
        Clip& timeline;
        MenuSounds& sounds;
        Configuration& configuration;
        Economy& economy;
        Analytics& analytics;
        Videos& videos;
        std::function<void(const QUrl&)> openPage;
    };
    explicit Shop(Dependencies dependencies);

    void enter(Level& level, int number);
    void leave();  ///< call before the case is deleted: a pending purchase is dropped unanswered

    /// `id` is the number of the hint or the puzzle. An earlier purchase that is still pending is dropped
    /// unanswered.
    void ask(PaidHelp help, int id = 0, Granted granted = {});
    void earnCoins();

    /// True if there is a video to sell: for the whole running case, or for the puzzle that fills the screen.
    bool hasVideo(PaidHelp help) const;
    void showPrices(Clip& toolbar, int hint) const;  ///< shows what help costs, unless it is free or paid for
    void showWalkthroughPrice(Clip& around) const;   ///< price on the walkthrough button, if `around` has one

    Action earned;  ///< called when the earn panel has paid coins: a good moment to save the game online

private:
    struct Purchase {
        PaidHelp help;
        int id;
        QString scene;  ///< where the player asked for the help
        Granted granted;
    };

    HelpPlace place() const;
    QString page(PaidHelp help) const;
    Value entry(PaidHelp help, int id) const;  ///< the help's entry in the list of paid help
    bool isPaid(PaidHelp help, int id) const;
    int price() const { return priceOf(purchase_->help, place()); }
    bool isCovered() const { return economy_.balance() >= price(); }
    bool isTooLate() const;  ///< true if the case has moved on, and the help is of no use any more

    void answer();
    void show(const Name& face);
    void showTooPoor();
    void confirm();
    void pay();
    void note(int price);
    void grant();
    void drop();  ///< drops the purchase unanswered
    void refuse();

    QString videoPlace() const;  ///< where a video for coins would be watched now, for the statistics
    void watchVideo();
    void videoPaid();
    void earnForPurchase();
    void coinsCame();
    void panelClosed();
    void floatPrice(int price);

    const Dependencies app_;
    Economy& economy_;
    Configuration& configuration_;
    SpendPopup popup_;
    EarnPanel earnPanel_;
    Level* level_ = nullptr;
    int number_ = 0;
    std::optional<Purchase> purchase_;  ///< what the player wants to buy, until it is answered or dropped
};
