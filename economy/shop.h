#pragma once
#include "bridge/level.h"
#include "economy/earnpanel.h"
#include "economy/spendpopup.h"

/// Sells help to the running case: names the price and asks once. What the player buys stays theirs, in later
/// games of this case too.
///
///     shop.ask(PaidHelp::puzzleSkip, 5, [](bool granted) { ... });
class Shop {
public:
    /// What it stands on.
    struct Premises {
        Machine& machine;
        Clip& timeline;
        MenuSounds& sounds;
        Configuration& configuration;
        Economy& economy;
        Analytics& analytics;
        Videos& videos;
        std::function<void(const QUrl&)> openPage;
    };
    explicit Shop(Premises premises);

    void enter(Level& level, int number);
    void leave();  ///< the case is gone, and with it whoever waits for an answer

    /// `id` is that of a hint or a puzzle. Who asked before and still waits gets no answer any more.
    void ask(PaidHelp help, int id = 0, Granted granted = {});
    void earnCoins();

    bool hasVideo(PaidHelp help) const;  ///< of the running case, or of its puzzle that fills the screen
    void showPrices(Clip& toolbar, int hint) const;  ///< of what isn't paid yet
    void showWalkthroughPrice(Clip& around) const;   ///< the same, wherever its button is

    Action earned;  ///< the panel has filled the purse: a moment to keep a copy of the game

private:
    struct Wish {
        PaidHelp help;
        int id;
        Granted granted;
    };

    HelpPlace place() const;
    QString page(PaidHelp help) const;
    Value entry(PaidHelp help, int id) const;  ///< in the list of what is paid
    bool isPaid(PaidHelp help, int id) const;
    int price() const { return priceOf(wish_->help, place()); }
    bool isCovered() const { return economy_.balance() >= price(); }

    void answer();
    void show(const Name& face);
    void showTooPoor();
    void confirm();
    void pay();
    void note(int price);
    void grant();
    void drop();  ///< drops the wish unanswered
    void refuse();

    void watchVideo();
    void videoPaid();
    void earnForWish();
    void coinsCame();
    void panelClosed();
    void floatPrice(int price);

    const Premises at_;
    Economy& economy_;
    Configuration& configuration_;
    SpendPopup popup_;
    EarnPanel earnPanel_;
    Level* level_ = nullptr;
    int number_ = 0;
    std::optional<Wish> wish_;  ///< until it is answered
};
