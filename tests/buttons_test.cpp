#include <gtest/gtest.h>

#include <QDir>
#include <set>

#include "tests/game.h"
#include "tests/maker.h"
#include "tests/print.h"

namespace {

/// Presses every button on every screen, each time from the same saved game.
class Curious {
public:
    explicit Curious(const Build& build) : build_(build) {
        PlayedGame first(before_.path(), build);
        first.toTitle();
        first.toLevel(1);
        first.player().follow(0);
    }

    /// Presses each button of the screen that `go` opens. Each must open an address, or change the picture or
    /// the saved configuration.
    void pressAll(const char* screen, const std::function<void(PlayedGame&)>& go) {
        for (const auto& [button, at] : onScreen(go)) {
            PlayedGame game(copy(), build_);
            arrive(game, go);
            const QImage seen = game.picture();
            const auto kept = game.file("quillmarsh.conf");
            game.player().tap(at);
            asksServers |= game.machine().network.busy();
            game.player().wait(100);
            const bool opens = !game.phone().opened.isEmpty();
            if (opens) opened.insert(game.phone().opened.toString().section('?', 0, 0));
            EXPECT_TRUE(
                opens || game.picture() != seen || !(Value(game.file("quillmarsh.conf")) == Value(kept)))
                << screen << ": " << button.toStdString() << " does nothing";
        }
    }

    std::set<QString> opened;
    bool asksServers = false;

private:
    std::map<QString, QPointF> onScreen(const std::function<void(PlayedGame&)>& go) {
        PlayedGame game(copy(), build_);
        arrive(game, go);
        return game.player().buttons();
    }
    static void arrive(PlayedGame& game, const std::function<void(PlayedGame&)>& go) {
        game.toTitle();
        go(game);
        game.player().settle();
    }
    QString copy() {
        const QString folder = copies_.filePath(QString::number(++copied_));
        QDir().mkpath(folder);
        for (const QString& file : QDir(before_.path()).entryList({"*.conf"}))
            QFile::copy(before_.filePath(file), folder + '/' + file);
        return folder;
    }

    const Build build_;
    QTemporaryDir before_, copies_;
    int copied_ = 0;
};

void inSettings(PlayedGame& game) { game.player().tap("setting_mc1"); }
void inCases(PlayedGame& game) { game.player().tap("levelbtn"); }
void inRoom(PlayedGame& game) { game.player().tap("start_mc"); }
void inSettingsOfACase(PlayedGame& game) {
    inRoom(game);
    game.player().settle();
    game.player().tap("Menu");
}
void atTheEnd(PlayedGame& game) {
    inRoom(game);
    game.player().settle();
    game.level()->gameMc().goTo("cong");
}
std::function<void(PlayedGame&)> onPage(int tab) {
    return [tab](PlayedGame& game) {
        inSettings(game);
        game.player().settle();
        game.player().tap("settingPanels12.S" + QString::number(tab));
    };
}

}  // namespace

TEST(Buttons, AllDoSomethingInTheGameAsItShips) {
    Curious player({});
    player.pressAll("title", [](PlayedGame&) {});
    player.pressAll("settings", inSettings);
    player.pressAll("cases", inCases);
    player.pressAll("a room", inRoom);
    player.pressAll("settings in a case", inSettingsOfACase);
    player.pressAll("the end of a case", atTheEnd);
    EXPECT_EQ(player.opened, std::set<QString>());
    EXPECT_FALSE(player.asksServers);
}

TEST(Buttons, LeadToEveryPageThatHasAnAddress) {
    const MakersServer maker;
    Curious player(maker.build());
    player.pressAll("title", [](PlayedGame&) {});
    player.pressAll("settings", inSettings);
    player.pressAll("the end of a case", atTheEnd);
    for (const int page : {2, 3, 4}) player.pressAll("a page of the settings", onPage(page));
    const std::set<QString> pages{"https://store.example/game", "https://friends.example/",
        "https://pictures.example/", "https://words.example/", "https://chat.example/",
        "mailto:help@maker.example", "mailto:"};
    for (const QString& page : pages) EXPECT_TRUE(player.opened.contains(page)) << page.toStdString();
}

TEST(Buttons, CreditsRollOnWhereverTheFingerThatHeldThemIsLifted) {
    Game game;
    game.goToTitle();
    game.tap("credit_btn");
    game.player().draw({"creditpage.hold11", "creditpage.clbtn"});
    const Clip& credits = game.player().see("creditpage");
    const int held = credits.frame();
    game.wait(500);
    EXPECT_GT(credits.frame(), held);
}
