#include "shell/newspanel.h"

#include "ui/row.h"

struct NewsPanel::Bar {
    const char* clip;
    const Saved<int>& position;
    std::vector<settings::OtherGame> Build::* games;
    bool keepsLast;  ///< the last game stays in the bar; if not, the bar is hidden after it
};

const NewsPanel::Bar NewsPanel::bars[2] = {{"gamebar1", saved::fpromonews1, &Build::newsGames1, false},
    {"gamebar2", saved::fpromonews2, &Build::newsGames2, true}};

NewsPanel::NewsPanel(Shell& shell) : shell_(shell) {
    shell.links.add(Link::news, [this] { NewsFun(); }, [this] { return hasNews(); });
}

bool NewsPanel::hasNews() const {
    if (shell_.news.isOutdated() || shell_.news.hasNewGame() || shell_.links.exists(Link::contact))
        return true;
    return gameShownBy(bars[0]) || gameShownBy(bars[1]);
}

/// Fills and opens the panel. If there is no newer version, the current one is shown only in place of an
/// empty first bar.
void NewsPanel::NewsFun() {
    Clip& panel = shell_["Newspanel"];
    shell_.news.showGame(panel, shell_.news.hasNewGame());
    shell_.news.showVersion(panel);
    const bool versionKnown = !shell_.news.product().version1.isEmpty();
    panel["row.newupdate"].show(shell_.news.isOutdated() || (versionKnown && !gameShownBy(bars[0])));
    for (const Bar& bar : bars) showBar(bar);
    closeGaps(panel["row"]);
    panel.show(hasNews());
}

/// Games without a page are skipped.
int NewsPanel::gameShownBy(const Bar& bar) const {
    const auto& games = shell_.machine.build.*bar.games;
    int last = 0;
    for (int place = 1; place <= int(games.size()); ++place) {
        if (!*games[size_t(place) - 1].page) continue;
        if (place >= shell_.configuration[bar.position]) return place;
        last = place;
    }
    return bar.keepsLast ? last : 0;
}

void NewsPanel::showBar(const Bar& bar) {
    Clip& clip = shell_["Newspanel.row"][Name(bar.clip)];
    clip.show(gameShownBy(bar));
    clip["m1"].goTo(std::max(1, gameShownBy(bar)));
    Shell::onPress(clip["N1"], [this, &bar] { gamebarFun(bar); });
}

void NewsPanel::gamebarFun(const Bar& bar) {
    const int shown = gameShownBy(bar);
    const settings::OtherGame& game = (shell_.machine.build.*bar.games)[size_t(shown) - 1];
    shell_.sounds.ClickSound();
    shell_.links.open(QUrl(game.page));
    shell_.analytics.logMoreGameNewsEvent(game.name);
    shell_.configuration.set(bar.position, std::min(shown + 1, bar.position.highest));
    shell_.configuration.MainStorage();
    NewsFun();
    shell_.news.changed.notify();
}
