#include <QRandomGenerator>

#include "tests/game.h"
#include "tests/print.h"

static int wished(const char* variable, int otherwise) {
    const int number = qEnvironmentVariableIntValue(variable);
    return number ? number : otherwise;
}
static const int seed = wished("SEED", 1), lives = wished("LIVES", 2);

/// A player in a hurry, who presses again before the game has answered, and whose phone dies now and then.
class Hurry : public testing::TestWithParam<int> {
protected:
    bool isInCase() { return game.level() && game.level().number() == GetParam() && !game.phone().exited; }

    /// Makes two to six presses, often on the same place. They may cost coins only if one of them hit
    /// something that is for sale.
    void burst() {
        const double coins = purse();
        bool offered = false;
        QPointF at = somewhere();
        for (int presses = random.bounded(2, 7); presses > 0; --presses) {
            const QPointF cell(1226, 140 + 78 * random.bounded(7)), from = random.bounded(8) ? at : cell;
            offered = offered || isForSale(stage().root(), from);
            stage().press(from);
            game.wait(random.bounded(10, 60));
            if (from != at) stage().moveTo(at);
            stage().release(at);
            game.wait(random.bounded(10, 240));
            if (random.bounded(4)) at = somewhere();
        }
        constexpr int early = 2000;  // milliseconds that an early press may wait for its turn
        game.wait(early);
        EXPECT_TRUE(purse() >= coins || offered)
            << coins - purse() << " coins were spent, but nothing for sale was pressed";
    }

    void expectToBeHeard() {
        constexpr int timeoutMilliseconds = 15000, look = 100;
        int waited = 0;
        for (; isInCase() && heard().empty() && waited < timeoutMilliseconds; waited += look) game.wait(look);
        EXPECT_LT(waited, timeoutMilliseconds)
            << "nothing listens at " << game.level()->gameMc().label().toStdString();
    }

    /// After the kill, the file must contain everything except the changes of the last second and the playing
    /// time, which isn't saved on its own.
    void killAndContinue() {
        const Object before = record();
        game.wait(1100);
        const Object last = record();
        const double coins = purse();
        game.killAndStart();
        const Object kept = game.file("File1to10.conf")["Game" + QString::number(GetParam())].toObject();
        for (const auto& [key, value] : before)
            if (last[key] == value && key != "timeCount")
                EXPECT_TRUE(kept[key] == value) << key.toStdString() << " is lost";
        game.toTitle();
        EXPECT_EQ(purse(), coins);
        game.toLevel(GetParam());
    }

    QRandomGenerator random{quint32(seed)};
    Game game;

private:
    Stage& stage() { return game.machine().stage; }
    Object record() {
        return isInCase() && game.level()->inPlay() ? game.level()->record().copy() : Object();
    }
    double purse() { return game.configuration()[saved::TotalHintCount]; }

    /// The centres of everything that a finger could press now.
    std::vector<QPointF> heard() {
        std::vector<QPointF> found;
        const std::function<void(const Clip&)> look = [&](const Clip& clip) {
            if (!clip.shown()) return;
            const QPointF middle = clip.boxOnCanvas().center();
            const bool listens = clip.hasListener(Touch::press) || clip.hasListener(Touch::click);
            const Clip* under = listens ? stage().under(middle) : nullptr;
            if (under && under->isInside(clip)) found.push_back(middle);
            for (const ClipPointer& child : clip.children()) look(*child);
        };
        look(stage().root());
        return found;
    }

    /// A point to press: anywhere, or in the middle of something that can be pressed. If there is nothing to
    /// press now, the middle of something that could be pressed before.
    QPointF somewhere() {
        if (const auto now = heard(); !now.empty()) known_ = now;
        if (!known_.empty() && random.bounded(2)) return known_[size_t(random.bounded(int(known_.size())))];
        return QPointF(random.bounded(Stage::size.width()), random.bounded(Stage::size.height()));
    }

    static bool isForSale(const Clip& clip, QPointF at) {
        static const QStringList sold{"hint_btn", "s_hint", "skipbtn", "skipbutton", "btnConfirm"};
        if (!clip.shown()) return false;
        if (sold.contains(clip.name()) && clip.boxOnCanvas().contains(at)) return true;
        return std::any_of(clip.children().begin(), clip.children().end(),
            [&](const ClipPointer& child) { return isForSale(*child, at); });
    }

    std::vector<QPointF> known_;
};
INSTANTIATE_TEST_SUITE_P(In, Hurry, testing::Values(1, 2, 3, 4, 5, 6, 8),
    [](const auto& each) { return "case" + std::to_string(each.param) + "_seed" + std::to_string(seed); });

TEST_P(Hurry, HarmsNothing) {
    game.toTitle();
    game.toLevel(GetParam());
    for (int life = 0; life < lives; ++life) {
        game.player().follow(random.bounded(15));
        for (int bursts = 20; bursts > 0 && isInCase(); --bursts) {
            burst();
            expectToBeHeard();
            if (random.bounded(8) == 0) game.phone().backPressed();
        }
        killAndContinue();
    }
    game.player().follow();
    EXPECT_TRUE(game.sees("MfgameCong"));
    EXPECT_EQ(MissingNames::take(), QStringList());
}
