#include "shell/saveerrornotice.h"

#include "tests/fulldisk.h"
#include "tests/game.h"
#include "tests/print.h"

/// The labels of all messages about saving that appear in this many seconds, while nobody plays.
static QStringList newsOf(PlayedGame& game, int seconds) {
    QStringList news;
    for (bool wasThere = false; seconds > 0; --seconds) {
        game.player().wait(1000);
        const bool isThere = game.player().sees("savingNews");
        if (isThere && !wasThere) news << game.player().see("savingNews").label();
        wasThere = isThere;
    }
    return news;
}

TEST(SaveErrorNotice, AppearsOnceWhenTheDiskIsFullAndOnceWhenThereIsRoom) {
    Game game;
    game.toTitle();
    game.toLevel(1);
    game.player().follow(2);  // past the films
    QStringList atFirst, later, afterAPause;
    {
        const FullDisk full(10);
        game.player().follow(1);
        atFirst = newsOf(game, 30);
    }
    EXPECT_EQ(atFirst + newsOf(game, 120), QStringList()) << "there was room again within a minute";
    {
        const FullDisk full(10);
        game.player().follow(1);
        later = newsOf(game, 600);
        game.tap("pause_btn");
        game.wait(100'000);
        game.tap("popupMc1.continu");
        afterAPause = newsOf(game, 100);
    }
    EXPECT_EQ(later, QStringList("fails"));
    EXPECT_EQ(afterAPause, QStringList());
    EXPECT_EQ(newsOf(game, 100), QStringList("works"));

    const auto progressOf = [](const Object& record) {
        Object progress = record.copy();
        progress.remove("timeCount");  // it also counts while nobody plays
        return progress;
    };
    const Object played = progressOf(game.level()->record());
    game.killAndStart();
    EXPECT_EQ(progressOf(game.file("File1to10.conf")["Game1"].toObject()), played)
        << "it was saved although nobody played on";
}

TEST(SaveErrorNotice, AppearsIfTheGameStartsInAnUnwritableFolder) {
    const QTemporaryDir place;
    QFile obstacle(place.filePath("private"));
    ASSERT_TRUE(obstacle.open(QIODevice::WriteOnly));
    PlayedGame game(obstacle.fileName());
    game.toTitle("danish");
    EXPECT_EQ(newsOf(game, 600), QStringList("fails"));
    const auto saidOnLeaving = [&] {
        game.phone().backPressed();
        const int message = game.machine().stage.root()["shell.exit_panel.mv2.mc"].frame();
        game.phone().backPressed();
        return message;
    };
    EXPECT_EQ(saidOnLeaving(), 4) << "nothing is kept";
    ASSERT_TRUE(obstacle.remove());
    EXPECT_EQ(saidOnLeaving(), 1);
    EXPECT_EQ(newsOf(game, 100), QStringList("works"));
    game.killAndStart();
    EXPECT_EQ(game.file("quillmarsh.conf")["Language"], Value("danish"));
}
