#include "shell/privacypopup.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "shell/popups.h"
#include "tests/play/game.h"

namespace {

/// The title screen of one build, with the privacy pop-up open.
struct Title {
    explicit Title(const Build& build) : machine(data.path(), Mixer::Output::none, build) {
        machine.library.add(SOURCE "/ui");
        shell.goTo("Title");
        Popups(shell).panelfalse();
        ShowPrivacyPop(shell);
    }

    QTemporaryDir data;
    Machine machine;
    TestPhone phone;
    Shell shell{machine, phone};
    Player player{machine.clock, machine.stage};
};

}  // namespace

TEST(Privacy, TellsOnlyWhatThisBuildSends) {
    const struct {
        QString Build::* address;
        const char* says;
    } cases[]{
        {&Build::levelFolder, "asks our server"},
        {&Build::promotionServer, "asks our server"},
        {&Build::analyticsServer, "reports"},
        {&Build::feedbackMail, "An email"},
        {&Build::savedCopy, "keeps a copy"},
        {&Build::rankingScore, "ranking"},
        {nullptr, "sends nothing"},
    };
    for (const auto& each : cases) {
        Build build;
        if (each.address) build.*each.address = "https://maker.example/";
        Title title(build);
        Player& player = title.player;
        const auto isOnScreen = [&player](const char* clip) {
            return player.sees(clip) && !player.see(clip).seenOnCanvas().isEmpty();
        };
        const QString text = player.see(isOnScreen("page1") ? "page1" : "page2").text();
        for (const auto& other : cases)
            EXPECT_EQ(text.contains(other.says), QString(other.says) == each.says) << text.toStdString();
        EXPECT_FALSE(player.sees("nxt") || player.sees("prev")) << "one page has no arrows";
        EXPECT_EQ(isOnScreen("ct"), each.address == &Build::feedbackMail)
            << "the contact button needs an address";
    }
}

TEST(Privacy, HasTwoPagesToTurn) {
    Build build;
    build.analyticsServer = "https://maker.example/events";
    build.feedbackMail = "help@maker.example";
    Title title(build);
    Player& player = title.player;
    const auto shows = [&player](const char* page, const char* arrow) {
        for (const QString clip : {"page1", "page2", "nxt", "prev"}) {
            const bool shown = player.sees(clip) && !player.see(clip).seenOnCanvas().isEmpty();
            EXPECT_EQ(shown, clip == page || clip == arrow) << page << ": " << clip.toStdString();
        }
    };
    shows("page1", "nxt");
    player.tap("nxt");
    EXPECT_FALSE(player.sees("nxt") || player.sees("prev")) << "no arrows while the page slides";
    player.wait(500);
    shows("page2", "prev");
    player.tap("ct");
    EXPECT_EQ(title.phone.opened.scheme(), "mailto");
    player.tap("prev");
    player.wait(500);
    shows("page1", "nxt");

    player.tap("nxt");
    player.tap("cls");
    EXPECT_FALSE(player.sees("privacy"));
    ShowPrivacyPop(title.shell);  // opened again before page 2 has slid in
    player.wait(1000);
    shows("page1", "nxt");
}
