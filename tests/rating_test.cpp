#include <gtest/gtest.h>

#include "tests/game.h"
#include "tests/print.h"

namespace {

/// A player who pays to skip whole cases.
class RatingPrompt : public testing::Test {
protected:
    RatingPrompt() {
        build.storePage = "https://store.example/game";
        build.feedbackMail = "maker@mail.example";
    }
    void skip(Game& game, int level) {
        game.openLevel(level);
        game.wait(1000);
        game.level().skip();
        game.wait(1000);
    }

    Build build;
};

}  // namespace

TEST_F(RatingPrompt, AppearsAfterASkippedFifthCaseUntilAStarIsTapped) {
    for (const auto& [star, leadsTo] :
        {std::pair{"a5", "ratenow"}, {"a4", "ratenow"}, {"a3", "emailbtn"}, {"a2", "emailbtn"}}) {
        Game game(build);
        game.goToTitle();
        skip(game, 4);
        EXPECT_FALSE(game.sees("rateuspanel"));
        game.level().MainMenu(RunningLevel::Menu::title);
        skip(game, 5);
        game.tap("rateuspanel.btnClose");
        game.level().MainMenu(RunningLevel::Menu::title);
        skip(game, 5);
        game.tap(star);
        EXPECT_TRUE(game.file("quillmarsh.conf")["ULrateusstar"].toBool()) << "even if the phone dies now";
        game.wait(400);
        game.tap(leadsTo);
        EXPECT_EQ(game.phone().opened, QUrl(leadsTo == QString("ratenow") ? build.storePage : ""));
        EXPECT_EQ(game.sees("mailpop"), leadsTo == QString("emailbtn"));
        if (game.sees("mailpop")) game.tap("mailpop.btnClose");
        game.wait(400);
        game.tap("rateuspanel.btnClose");
        game.level().MainMenu(RunningLevel::Menu::title);
        skip(game, 5);
        EXPECT_FALSE(game.sees("rateuspanel"));
    }
}

TEST_F(RatingPrompt, DoesNotAppearWithoutAStorePageOrFeedbackMail) {
    for (QString Build::* address : {&Build::storePage, &Build::feedbackMail}) {
        Build lacking = build;
        (lacking.*address).clear();
        Game game(lacking);
        game.goToTitle();
        skip(game, 5);
        EXPECT_FALSE(game.sees("rateuspanel"));
    }
}
