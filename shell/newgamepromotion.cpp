#include "shell/newgamepromotion.h"

#include "shell/serverlist.h"
#include "shell/shell.h"

static constexpr int often = 3;  ///< once put off this many times, an announcement waits until a case is left

NewGamePromotion::NewGamePromotion(Shell& shell) : shell_(shell) {}
NewGamePromotion::~NewGamePromotion() = default;

void NewGamePromotion::newGamePromotionNew() { ask(Moment::start); }

void NewGamePromotion::newGamePromotion() { ask(Moment::afterLevel); }

// ---------------------------------------------------------------- what the server says

static QString addressOf(const Shell& shell, const QString& file) {
    return shell.machine.build.promotionServer + "externaloffers/multipleoffers/" + file;
}

/// Notes the number of visits to the title now: it may change before the server answers.
void NewGamePromotion::ask(Moment moment) {
    if (shell_.machine.build.promotionServer.isEmpty()) return;
    const QString address =
        addressOf(shell_, "newGamePromotion.xml?" + QString::number(shell_.clock().now()));
    const int visits = shell_.configuration[saved::SessionNumber];
    request_ = std::make_unique<Request>(
        shell_.machine.network, address, Request::list, [=, this](const Download& answer) {
            if (!answer) return;
            newGameXMLPRocess(readServerList(*answer, address), moment, visits);
        });
}

void NewGamePromotion::newGameXMLPRocess(const QHash<QString, QString>& values, Moment moment, int visits) {
    List list{{.link = QUrl(values.value("NewGamelink.id"), QUrl::StrictMode),
                  .name = values.value("NewGameName.id")},
        values.value("ChangeId.id")};
    const bool announces = values.value("NewGameLaunch.id") == "YES" &&
                           values.value("PromoID.id") != shell_.machine.build.applicationId;
    if (!announces || list.game.link.scheme() != "https") return;
    if (announced_.game.picture && announced_.ChangeId == list.ChangeId) {
        list.game.picture = announced_.game.picture;
        return graphicsLoaded1(list, moment, visits);
    }
    request_ = std::make_unique<Request>(shell_.machine.network, addressOf(shell_, "newGamePromotion.png"),
        Request::picture, [=, this](const Download& answer) mutable {
            if (answer) list.game.picture = readPhotograph(*answer);
            if (list.game.picture) graphicsLoaded1(list, moment, visits);
        });
}

void NewGamePromotion::graphicsLoaded1(const List& list, Moment moment, int visits) {
    announced_ = list;
    const bool due = isDue(list.ChangeId, moment, visits);
    shell_.news.update(list.game);
    if (due) newGameSwfLoad();
}

/// True if the announcement may be shown now. Ids are compared as text: "10" doesn't count as later than "9".
bool NewGamePromotion::isDue(const QString& ChangeId, Moment moment, int visits) {
    Configuration& configuration = shell_.configuration;
    if (configuration[saved::LearderValue] < 3) return false;
    if (configuration[saved::ChangeIdNewCheck] < ChangeId) {
        for (const auto& answer : {saved::dont_showN, saved::remindLater, saved::get_now})
            configuration.set(answer, false);
        configuration.set(saved::remind_me, 0);
        configuration.set(saved::ChangeIdNewCheck, ChangeId);
    }
    const bool isLate = configuration[saved::remind_me] >= often;
    if (configuration[saved::dont_showN] || isLate != (moment == Moment::afterLevel)) return false;
    const int pause = isLate ? 5 : 4;
    if (configuration[saved::remindLater] && visits - configuration[saved::SessionCheckFull] < pause)
        return false;
    configuration.set(saved::remindLater, false);
    return true;
}

// ---------------------------------------------------------------- what the player sees

void NewGamePromotion::newGameSwfLoad() {
    if (shell_.inCase()) return;  // never interrupts a case
    shell_["NG"].clear();
    Clip& popup = shell_["NG"].add(shell_.machine.library.create("newgamepopup"));
    hang(announced_.game.picture, popup["ic"]);
    Shell::onPress(popup["newReleaseButton_mc.newReleaseButton"], [this] { newgamenavigate(); });
    Shell::onPress(popup["dont_mc"], [this] { dontmcFun(); });
    for (const char* later : {"remind_mc", "close_mc"}) {
        popup[later].hide();
        Shell::onPress(popup[later], [this] { remindFun(); });
    }
    Clip& entrance = popup["newReleaseButton_mc"];
    entrance.onFrame(entrance.frames(), [this, &popup] {
        popup[shell_.configuration[saved::remind_me] >= often ? "close_mc" : "remind_mc"].show();
    });
    entrance.playFrom(2);
}

void NewGamePromotion::newgamenavigate() {
    shell_.links.open(announced_.game.link);
    shell_.configuration.set(saved::dont_showN, true);
    shell_.configuration.set(saved::get_now, true);
    close(announced_.game.name + " exit");
    shell_.news.changed.notify();
}

void NewGamePromotion::remindFun() {
    Configuration& configuration = shell_.configuration;
    configuration.set(saved::SessionCheckFull, configuration[saved::SessionNumber]);
    configuration.set(saved::remindLater, true);
    configuration.set(saved::remind_me, configuration[saved::remind_me] + 1);
    close("remind_later exit");
    glitterFun();
}

void NewGamePromotion::dontmcFun() {
    shell_.configuration.set(saved::dont_showN, true);
    close("dont_show");
    glitterFun();
}

void NewGamePromotion::close(const QString& answer) {
    shell_.configuration.MainStorage();
    shell_.sounds.ClickSound();
    shell_["NG"].clear();
    shell_.analytics.logMoreGameTitlePage(answer);
}

void NewGamePromotion::glitterFun() {
    Clip& glitter = shell_["GL"].add(shell_.machine.library.create("glitter"));
    Clip& dust = glitter["mc"];
    dust.onFrame("a2", [&glitter] { glitter.remove(); });
    dust.playFrom("a1");
}
