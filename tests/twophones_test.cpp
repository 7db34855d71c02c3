#include <random>
#include <set>

#include "platform/encoding.h"
#include "tests/account.h"

namespace {

/// What a player has done. No two deeds have the same name.
using Deeds = std::set<QString>;

Deeds deedsIn(const Object& configuration, const Object& records) {
    Deeds deeds;
    for (const auto& [deed, done] : records["Game8"].toObject())
        if (deed.startsWith("deed")) deeds.insert(deed);
    for (const auto& [solved, yes] : configuration["completed"].toObject()) deeds.insert(solved);
    return deeds;
}

Deeds deedsIn(const QByteArray& copy) {
    const Object game = fromJson(copy).value_or(Object());
    return deedsIn(game, game["Object1to10"].toObject());
}

Deeds deedsOn(Game& phone) { return deedsIn(phone.file("quillmarsh.conf"), phone.file("File1to10.conf")); }

bool lacks(const Deeds& now, const Deeds& before) {
    return !std::includes(now.begin(), now.end(), before.begin(), before.end());
}

/// A server that remembers which copy each phone has seen last, and which copies the player has declined.
class Witness : public AccountServer {
public:
    Build build(const char* phone) const {
        Build build = AccountServer::build();
        build.savedCopy = address("/copy?") + phone;
        return build;
    }
    void declined(const char* phone) { declined_.insert(seen_[phone]); }

    int lost = 0;  ///< number of copies that were replaced unasked, although the new one lacks something

protected:
    QByteArray answerTo(Visit visit) override {
        const std::optional<QByteArray> before = copy;
        if (before && visit.method == "GET" && visit.path == "/copy") seen_[visit.query] = *before;
        const QByteArray answer = AccountServer::answerTo(visit);
        if (before && copy != before && !declined_.contains(*before))
            lost += lacks(deedsIn(*copy), deedsIn(*before));
        return answer;
    }

private:
    std::map<QByteArray, QByteArray> seen_;
    std::set<QByteArray> declined_;
};

/// A player with two phones, who does random things on them.
class Owner {
public:
    explicit Owner(unsigned seed) : chance_(seed) {
        for (Phone& phone : phones_) {
            phone.game.goToTitle();
            signInOn(phone);
            goToTitle(phone);
        }
    }

    void doSomething() {
        Phone& phone = phones_[below(2)];
        const Deeds before = deedsOn(phone.game);
        phone.tookCopy = false;
        changeTheWeather();
        try {
            goToTitle(phone);
            doSomethingOn(phone);
        } catch (const Refusal&) {  // a pop-up was in the way: the next deed answers it first
        }
        if (!phone.tookCopy) lost += lacks(deedsOn(phone.game), before);
    }

    /// Ends all trouble with the server. Each phone then saves, and the copy must hold everything that this
    /// phone has.
    void comeToRest() {
        server.faults.clear();
        server.losesAnswers = server.tellsSecondsOnly = false;
        server.late = 0;
        for (Phone& phone : phones_) {
            phone.game.killAndStart();
            phone.game.goToTitle();
            goToTitle(phone);
            signInOn(phone);
            goToTitle(phone, "LoadlocalSave");
            play(phone.game, 8, newDeed());
            goToTitle(phone, "LoadlocalSave");
            EXPECT_EQ(deedsIn(*server.copy), deedsOn(phone.game));
        }
    }

    Witness server;
    int lost = 0;  ///< how often a phone has lost something unasked

private:
    struct Phone {
        const char* name;
        Game game;
        bool tookCopy = false;
    };

    int below(int end) { return std::uniform_int_distribution(0, end - 1)(chance_); }
    QString newDeed() { return "deed" + QString::number(++deeds_); }

    void changeTheWeather() {
        static const std::pair<const char*, QByteArray> troubles[]{
            {"GET /copy", Server::answer("", "503 Busy")}, {"PUT /copy", Server::answer("", "503 Busy")},
            {"POST /tokens", Server::answer("", "503 Busy")},
            {"GET /copy", "HTTP/1.1 200 OK\r\nContent-Length: 900\r\n\r\n" + copyWith(9)}};
        server.faults.clear();
        if (below(4) == 0) server.faults.insert(troubles[below(4)]);
        server.losesAnswers = below(10) == 0;
        server.tellsSecondsOnly = below(3) == 0;
        server.late = below(3) * 15;
        if (below(20) == 0) server.outdateTokens();
        if (below(30) == 0) server.forgetEverybody();
    }

    void doSomethingOn(Phone& phone) {
        Game& game = phone.game;
        switch (below(8)) {
            case 0:
                return signInOn(phone);
            case 1:
                return askForTheCopy(game);
            case 2:
                game.killAndStart();
                return game.goToTitle();
            case 3:
                game.openLevel(1 + below(6));
                game.wait(50);
                game.level()->gameMc().goTo("cong");
                game.wait(below(2) * 3000);
                return leaveCase(game);
            default:
                game.openLevel(8);
                game.wait(50);
                game.level()->record()[newDeed()] = 1;
                return leaveCase(game);
        }
    }

    /// Leaves the open case: two games in one process can't have the same case open.
    void leaveCase(Game& game) {
        if (game.level()) game.level().MainMenu(RunningLevel::Menu::title);
        game.wait(1 + below(4) * 30);
    }

    void signInOn(Phone& phone) {
        Game& game = phone.game;
        game.tap("setting_mc1");
        game.player().settle();
        game.tap(game.sees("gplayLogin") ? "gplayLogin" : "switchAcc");
        game.player().waitUntil([&] { return game.sees("loginpopup"); }, "the pop-up");
        game.player().waitUntil(
            [&] { return !game.sees("loginpopup") || game.sees("loginBtn"); }, "the sign-in");
        game.player().settle();
    }

    /// Answers every question on the way. `wish` answers the question about the copy; if null, that answer is
    /// random.
    void goToTitle(Phone& phone, const char* wish = nullptr) {
        Game& game = phone.game;
        if (game.sees("SYNC_POP")) {
            const char* const answers[]{"LoadlocalSave", "LoadcloudSave", "btnClose"};
            const QString answer = wish ? wish : answers[below(3)];
            if (answer == "LoadlocalSave") server.declined(phone.name);
            phone.tookCopy = answer == "LoadcloudSave";
            game.tap("SYNC_POP." + answer);
            if (game.sees("alert")) game.tap("alert.yes");
        }
        for (const char* button : {"RT_POP.btnClose", "loginpopup.clbtn", "settingPanels.close_btn"})
            if (game.sees(button)) game.tap(button);
        if (game.sees("home")) game.tap("home");
        if (wish) game.player().settle();
    }

    std::mt19937 chance_;
    int deeds_ = 0;
    Phone phones_[2]{{"first", Game(server.build("first"))}, {"second", Game(server.build("second"))}};
};

}  // namespace

/// A longer run: LIVES=1000 behaviour_tests --gtest_filter='TwoPhones.*'
TEST(TwoPhones, LoseNothingThatTheirOwnerHasNotDeclined) {
    const int wished = qEnvironmentVariableIntValue("LIVES");
    for (int life = 1; life <= (wished ? wished : 2); ++life) {
        Owner owner{unsigned(life)};
        for (int deed = 0; deed < 25; ++deed) {
            owner.doSomething();
            ASSERT_EQ(owner.lost, 0) << "life " << life << ", deed " << deed;
            ASSERT_EQ(owner.server.lost, 0) << "life " << life << ", deed " << deed;
        }
        owner.comeToRest();
    }
}
