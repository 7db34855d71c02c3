#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <QDir>

#include "economy/paidhelp.h"
#include "tests/game.h"
#include "tests/print.h"

namespace {

/// Called after each rename of a file. The game writes every file under another name first, then renames it.
std::function<void()> afterWriting;

/// A player with some coins in the first room of a case. The guide has already been sent away.
class Purse : public testing::Test {
protected:
    void begin(int coins, int level = 1) {
        game.startWith({{saved::TotalHintCount.key, coins}});
        game.toTitle();
        game.toLevel(level);
        game.player().follow(0);
    }
    void start(const Build& build) { game.update(build); }
    int coins() { return int(game.configuration()[saved::TotalHintCount]); }
    bool has(const Saved<List>& list, const Value& entry) {
        return game.configuration()[list].contains(entry);
    }

    Game game;
};

}  // namespace

extern "C" int rename(const char* from, const char* to) noexcept {
    const auto result = int(syscall(SYS_rename, from, to));
    if (afterWriting) afterWriting();
    return result;
}

TEST(PaidHelp, CostsMoreOnTheHardPuzzlesOfLaterCases) {
    const struct {
        PaidHelp help;
        HelpPlace place;
        int price;
    } cases[]{
        {PaidHelp::hint, {1, "main1"}, 5},
        {PaidHelp::hint, {5, "zoom51", true}, 5},
        {PaidHelp::hint, {6, "main1"}, 5},
        {PaidHelp::hint, {6, "zoom51", true}, 10},
        {PaidHelp::overviewHint, {8, "main2"}, 10},
        {PaidHelp::puzzleSkip, {3, "zoom51", true}, 10},
        {PaidHelp::puzzleSkip, {8, "zoom53", true}, 25},
        {PaidHelp::puzzleSkip, {8, "main1"}, 10},
        {PaidHelp::caseSkip, {8, "main1"}, 25},
        {PaidHelp::walkthrough, {1, "main1"}, 50},
        {PaidHelp::puzzleVideo, {5, "zoom51", true}, 10},
        {PaidHelp::puzzleVideo, {6, "zoom51", true}, 20},
    };
    for (const auto& [help, place, price] : cases)
        EXPECT_EQ(priceOf(help, place), price) << int(help) << " in case " << place.level;
}

TEST_F(Purse, IsLeftWithTheCoinsOrTheHelpIfKilledWhilePaying) {
    begin(40);
    const QTemporaryDir copies;
    int writes = 0;
    afterWriting = [&] {
        const QDir files(QFileInfo(game.machine().storage.path("quillmarsh.conf")).path());
        const QString copy = copies.filePath(QString::number(++writes));
        QDir().mkpath(copy);
        for (const QString& file : files.entryList({"*.conf"}))
            QFile::copy(files.filePath(file), copy + '/' + file);
    };
    game.tap("hint_btn");
    game.agree();
    game.player().settle();
    game.tap("Menu");
    game.player().settle();
    game.tap("gskip_btn");
    game.agree();
    game.player().settle();
    afterWriting = {};

    EXPECT_GT(writes, 2);
    for (int write = 1; write <= writes; ++write) {
        PlayedGame killed(copies.filePath(QString::number(write)));
        killed.toTitle();
        const Configuration& saved = killed.configuration();
        const bool hint = !saved[saved::ZSarrShownHint].isEmpty(), skipped = saved.isCompleted(1);
        EXPECT_EQ(saved[saved::TotalHintCount], 40 - 5 * hint - 25 * skipped) << "after write " << write;
        EXPECT_EQ(saved[saved::levelSkipCount], int(skipped)) << "after write " << write;
    }
}

TEST_F(Purse, IsCheckedAgainWhenThePlayerPays) {
    begin(5);
    game.tap("hint_btn");
    // A saved copy may be loaded while the question is open.
    const_cast<Configuration&>(game.configuration()).set(saved::TotalHintCount, 2);
    game.agree();
    EXPECT_EQ(coins(), 2);
    EXPECT_TRUE(game.sees("mcHintPuzzle.purse") && !game.sees("btnConfirm"));

    game.phone().backPressed();  // after the case is left, the question must be gone
    game.tap("exit_btn1");
    game.player().settle();
    EXPECT_EQ(game.screen(), "selectionLevel");
    EXPECT_FALSE(game.sees("mcHintPuzzle"));
}

/// While the question is open, the case may lead the player on, or end.
TEST_F(Purse, PaysForSkippingACaseUntilItIsSolved) {
    for (const auto& [meanwhile, left] : {std::pair{"main2", 75}, {"cong", 100}}) {
        begin(100);
        game.tap("Menu");
        game.player().settle();
        game.tap("gskip_btn");
        game.level()->gameMc().goTo(meanwhile);
        game.agree();
        EXPECT_EQ(coins(), left) << meanwhile;
        EXPECT_FALSE(game.sees("mcSkiplevel"));
    }
}

TEST_F(Purse, NothingCanBeBoughtBeforeThePriceCanBeRead) {
    begin(100);
    game.tap("s_hint");
    const QRectF button = game.player().see("btnConfirm").boxOnCanvas().adjusted(-8, -8, 8, 8);
    for (double x = button.left(); x < button.right(); x += 2)
        for (double y = button.top(); y < button.bottom(); y += 2) {
            const Clip* heard = game.machine().stage.under({x, y});
            ASSERT_FALSE(heard && heard->path().endsWith("btnConfirm")) << "at its edge: " << x << ' ' << y;
        }
}

TEST_F(Purse, NeverHoldsLessThanZero) {
    game.startWith({{saved::TotalHintCount.key, -5}});
    game.toTitle();
    EXPECT_EQ(game.text("txtCoins"), "0");
    EXPECT_EQ(coins(), 0);
}

TEST_F(Purse, EachCheckBoxSetsItsOwnSwitch) {
    begin(100);
    game.tap("s_hint");
    game.tap("chk_box");
    game.agree();
    game.player().settle();
    EXPECT_TRUE(game.configuration()[saved::dontshow_hintvar1]);
    game.tap("hint_btn");
    game.tap("chk_box");
    game.tap("btnClose");
    EXPECT_FALSE(game.configuration()[saved::dontshow_hintvar2]) << "the answer was no";
    game.tap("Menu");
    EXPECT_EQ(game.player().see("setting_mc.chk_box").frame(), 2) << "the settings show it, too";
    game.player().settle();
    game.tap("chk_box");
    EXPECT_FALSE(game.configuration()[saved::dontshow_hintvar1]) << "this box resets both switches";
}

TEST_F(Purse, BuysVideosOnlyWhereThereAreAny) {
    Build build;
    build.solutionVideos = {{1, 0, "https://video.example/1"}, {2, 1, "https://video.example/2-1"}};
    start(build);
    begin(60);
    game.tap("walk_btn");
    game.agree();
    EXPECT_EQ(game.phone().opened, QUrl("https://video.example/1"));
    EXPECT_EQ(coins(), 10);
    game.phone().opened.clear();
    game.tap("walk_btn");
    EXPECT_TRUE(game.phone().opened.isEmpty());
    game.agree();
    EXPECT_EQ(game.phone().opened, QUrl("https://video.example/1"));
    EXPECT_EQ(coins(), 10);
    game.level()->gameMc().goTo("zoom51");
    EXPECT_FALSE(game.sees("videobtn")) << "there is no video of this puzzle";

    begin(10, 2);
    EXPECT_FALSE(game.sees("walk_btn"));
    EXPECT_TRUE(has(saved::arrWalkthroughEnabled, 1));
    game.level()->gameMc().goTo("zoom51");
    game.player().settle();
    game.tap("videobtn");
    game.agree();
    EXPECT_EQ(game.phone().opened, QUrl("https://video.example/2-1"));
    EXPECT_TRUE(has(saved::arrpuzzvideoEnabled, "21"));
    EXPECT_EQ(coins(), 0);
}

TEST_F(Purse, IsPaidForAVideoOnceEvenAfterTheCaseIsLeft) {
    game.setVideos(TestAdverts::Next::pays);
    begin(3);
    game.tap("hint_btn");
    game.agree("btnConfirm1");
    game.wait(500);
    const Adverts& network = *game.phone().adverts();
    game.phone().backPressed();
    game.tap("exit_btn1");
    network.paid();
    network.paid();
    game.player().settle();
    EXPECT_EQ(coins(), 8);

    begin(5, 2);
    game.tap("hint_btn");
    game.agree();
    EXPECT_TRUE(has(saved::arrRewInstEnabled, 2)) << "the last coins were spent on a hint";
}

TEST_F(Purse, OpeningThePanelEndsTheWaitForThePopUpsVideo) {
    Build build;
    build.solutionVideos = {{1, 0, "https://video.example/1"}};
    start(build);
    game.setVideos(TestAdverts::Next::none);
    begin(3);
    game.tap("walk_btn");
    game.agree("btnConfirm1");
    game.agree();
    game.player().settle();
    EXPECT_TRUE(game.sees("mcWatchVideo"));
    EXPECT_FALSE(game.sees("earncoin_mc.none")) << "no video was asked for in this panel";
}
