#include <QDir>

#include "platform/lettering.h"
#include "tests/casemodel.h"
#include "tests/playedcase.h"

/// Tests that every case must pass: those that come with the game, and the tests' own small one.
class EveryCase : public PlayedCase, public testing::WithParamInterface<QString> {
protected:
    EveryCase() : PlayedCase(Module::packaged(GetParam())) {}
};

static std::vector<QString> cases() {
    std::vector<QString> names;
    for (const QString& file :
        QDir(Module::Trust::ofBuild().folder).entryList({"Qm_*", "SmallCase*"}, QDir::Files))
        names.push_back(file.section('.', 0, 0));
    return names;
}
INSTANTIATE_TEST_SUITE_P(
    Is, EveryCase, testing::ValuesIn(cases()), [](const auto& name) { return name.param.toStdString(); });

/// A module that an earlier build has left behind would be offered to players.
TEST(Build, HasOnlyCasesWithASourceFolder) {
    for (const QString& name : cases())
        EXPECT_TRUE(name == "SmallCase" || QFile::exists(SOURCE "/levels/level" + name.mid(3) + "/case.cpp"))
            << name.toStdString();
}

TEST_P(EveryCase, NamesOnlyWhatExists) {
    CaseNames(level->table(), host.library()).lookUp();  // the fixture checks the result
}

TEST_P(EveryCase, CanAlwaysBeSolvedByItsTables) {
    const int wished = qEnvironmentVariableIntValue("STATES");
    EXPECT_EQ(CaseModel(level->table()).fault(wished ? wished : 10000), QStringList());
}

TEST_P(EveryCase, IsSolvedByFollowingTheHints) {
    host.audible = true;
    player.follow();
    EXPECT_EQ(scene(), "cong");
    EXPECT_LE(host.points, 100);
}

/// A hint for a full-screen puzzle is written on a narrow note beside it, or on a wide one at the top.
TEST_P(EveryCase, HasHelpThatFitsBesideFullScreenPuzzles) {
    constexpr int least = 24;  // pixels
    const ClipPointer desk = host.library().create("playdesk");
    Clip& note = (*desk)["mcHintContainer"];
    QStringList tooLong;
    for (const Scene& scene : level->table().scenes)
        for (const Step& step : scene.picture.steps) {
            note.goTo(scene.wide ? "room" : "puzzle");
            QStringList keys;
            if (const auto* solve = std::get_if<Solve>(&step.deed); solve && solve->bar)
                keys << solve->bar->explains.in("hint.").text();
            if (step.help) keys << step.help->text.in("hint.").text();
            for (const QString& key : keys)
                for (const QString& language : Texts::languages()) {
                    host.library().texts().setLanguage(language);
                    const QString text = host.library().texts().get(key);
                    if (!Lettering(note["txt"].part()->style, text, language).fits(least))
                        tooLong << language + ' ' + key;
                }
        }
    EXPECT_EQ(tooLong, QStringList());
}

/// Whatever the player has done, and whenever the game was killed, hints must lead to the end. The runs are
/// split into parts, which are tested in parallel.
class AnyWay : public PlayedCase, public testing::WithParamInterface<std::tuple<QString, int>> {
protected:
    AnyWay() : PlayedCase(Module::packaged(std::get<0>(GetParam()))) {}
};
static constexpr int parts = 4;
INSTANTIATE_TEST_SUITE_P(Through, AnyWay,
    testing::Combine(testing::ValuesIn(cases()), testing::Range(0, parts)), [](const auto& each) {
        return std::get<0>(each.param).toStdString() + "_" + std::to_string(std::get<1>(each.param));
    });

TEST_P(AnyWay, LeadsToTheEnd) {
    const int wished = qEnvironmentVariableIntValue("RUNS"), runs = wished ? wished : 10;
    const int part = std::get<1>(GetParam());
    for (int seed = part * runs; seed < (part + 1) * runs; ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        host.completed = false;
        host.storeData1(Object());
        open();
        QRandomGenerator random{quint32(seed)};
        for (int lives = random.bounded(1, 5); lives > 0 && !host.completed; --lives) {
            Wanderer(player, host.canvas(), random.generate()).wander(random.bounded(80));
            if (!host.completed) killAndContinue();
        }
        player.follow();
    }
}

/// Saved games can contain states that a case no longer leads to.
struct SavedGame {
    const char* name;
    QString module;
    Object record;
};
class OldSavedGame : public PlayedCase, public testing::WithParamInterface<SavedGame> {
protected:
    OldSavedGame() : PlayedCase(Module::packaged(GetParam().module)) {}
};
INSTANTIATE_TEST_SUITE_P(Left, OldSavedGame,
    testing::Values(SavedGame{"InThePracticeAfterTheCrash", "Qm_5",
                        {{"labelname", "main1"}, {"puzzle16", 1}, {"panel7", 1}, {"panel1", 1}, {"task1", 1},
                            {"panel2", 1}, {"tasvar1", 2}, {"puzzle18", 3}}},
        SavedGame{"InTheKitchenBeforeTheCupsWereCompared", "Qm_6",
            {{"labelname", "main3"}, {"panel1", 1}, {"task1", 1}, {"panel4", 1}, {"tasvar1", 2},
                {"puzzle50", 2}, {"puzzle50a", 1}, {"panel5", 1}, {"puzzle60", 2}, {"panel11", 1},
                {"tasvar2", 2}}}),
    [](const auto& each) { return each.param.name; });

TEST_P(OldSavedGame, LeadsToTheEnd) {
    Object record = GetParam().record;
    record["saved"] = "saved";
    open(record);
    player.follow();
}
