#include "shell/levelselection.h"

#include "shell/othergames.h"
#include "shell/statustoast.h"
#include "ui/row.h"

static constexpr struct {
    int first, last;
} pageLevels[] = {{1, 10}, {11, 20}, {21, 26}};

static constexpr LinkButton links[] = {
    {"stmc", Link::earnCoins},

    {"toolsRowRight.newsbtn", Link::news},
    {"toolsRowRight.sharebtn", Link::share},
    {"toolsRowRight.contactbtn", Link::contact},

    {"reachRow.mailozk", Link::feedback},
    {"reachRow.fbozk", Link::facebook},
    {"reachRow.instaozk", Link::instagram},
    {"reachRow.tweetozk", Link::twitter},
    {"reachRow.watsappozk", Link::whatsapp},
};

LevelSelection::LevelSelection(Shell& shell, RunningLevel& running) : shell_(shell), running_(running) {
    shell.timeline->onFrame("selectionLevel", [this] { enter(); });
    shell.economy.balanceChanged.add([this] { showBalance(); });
    shell.restored.add([this] {
        if (shell_.shows("selectionLevel")) enter();
    });
    shell.news.changed.add([this] { showLinks(); });
    running.noneLeft.add([this] {
        if (allSolved()) say("cases.quiet");
    });
}

void LevelSelection::enter() {
    if (levePanel_) levePanel_->remove();
    levePanel_ = shell_.machine.library.create("level_mc");
    shell_["mMc2"].add(levePanel_);
    showLinks();
    levels()["txt1"].show(!shell_.machine.build.levelFolder.isEmpty());
    Shell::onPress(levels()["home"], [this] { onclcikHomebtn2(); });
    for (int level = 1; level <= saved::levels; ++level) {
        shell_.configuration.addOnce(saved::LevelOpenedArr, level);
        shell_.configuration.addOnce(saved::RarrWaitingRemove, level);
    }
    // Saves the defaults, too: other versions of the game need these keys in an online copy.
    for (const auto& chapter : {saved::chapterNum, saved::catlevlId1, saved::catlevlId2, saved::catlevlId3})
        shell_.configuration.set(chapter, shell_.configuration[chapter]);
    turnTo(pageOfCurrentLevel());
    shell_.economy.updateCoins();
}

void LevelSelection::showBalance() {
    if (shell_.shows("selectionLevel"))
        levels()["coins_mc.txtCoins"].setText(QString::number(shell_.economy.balance()));
}

void LevelSelection::showLinks() {
    if (!shell_.shows("selectionLevel")) return;
    shell_.links.connect(levels(), links);
    shell_.news.showBadge(levels()["toolsRowRight.newsbtn.exm"]);
    closeGaps(levels());
}

void LevelSelection::onclcikHomebtn2() {
    shell_.sounds.ClickSound();
    shell_.goTo("Title");
}

// ---------------------------------------------------------------- pages

int LevelSelection::pageOfCurrentLevel() const {
    if (shell_.configuration[saved::lastEntryNo] == 0) return 1;
    int page = 1;
    while (pageLevels[page - 1].last < shell_.configuration[saved::ssst]) ++page;
    return page;
}

void LevelSelection::turnTo(int page) {
    pages().goTo(page);
    shell_.configuration.set(saved::TLevelSelectNO, page);
    levelCheck_fun2();
}

void LevelSelection::levelCheck_fun2() {
    const int page = pages().frame();
    const auto [first, last] = pageLevels[page - 1];
    levels()["txt"].show(shell_.levelFiles.firstFrom(first).value_or(last + 1) <= last);
    for (int level = first; level <= last; ++level) {
        Clip& file = pages()[QString("L%1").arg(level)];
        const Face face = faceOf(level);
        file.goTo(face);
        file["Lnum"].setText(QString::number(level));
        if (face == completed || face == current || face == playing) showStory(level, file);
        if (face == missing) file["missing"].goTo(isLost(level) ? "lost" : "coming");
        Shell::onPress(file, [this, level] { onSlideChange(level); });
    }
    const auto arrow = [&](const char* name, int way) {
        Shell::onPress(pages()[name], [this, page, way] {
            shell_.sounds.ClickSound();
            shell_.sounds.Playsound("levelmove");
            turnTo(page + way);
        });
    };
    if (page < 3) arrow("btn1", 1);
    if (page > 1) arrow("btn2", -1);
    if (page == 3) showOtherGames();
}

/// The packaged levels have a title and a picture; the others show only their number.
void LevelSelection::showStory(int level, Clip& file) {
    const QString picture = QString("case%1").arg(level);
    const bool known = shell_.machine.library.hasSymbol(picture);
    file["story"].show(known);
    file["closed"].show(!known);
    if (!known) return;
    file["story.number"].setText(QString::number(level));
    file["story.title"].setTextKey(QString("cases.title%1").arg(level));
    file["story.picture"].clear();
    file["story.picture"].add(shell_.machine.library.create(picture));
}

void LevelSelection::showOtherGames() {
    for (int number = 1; number <= 4; ++number)
        showOtherGame(shell_, pages()[QString("btnn%1").arg(number)], number);
    pages()["txt3"].show(pages()["btnn1"].shown());
}

// ---------------------------------------------------------------- levels

LevelSelection::Face LevelSelection::faceOf(int level) const {
    const Configuration& configuration = shell_.configuration;
    if (!shell_.levelFiles.canBePlayed(level)) return missing;
    if (shell_.levelFiles.firstFrom(configuration[saved::lastEntryNo]) == level) return current;
    if (configuration.isCompleted(level)) return completed;
    if (configuration[saved::PlayingLevel].contains(level)) return playing;
    return open;
}

bool LevelSelection::isLost(int level) const {
    return !shell_.levelFiles.canBePlayed(level) && shell_.levelFiles.firstFrom(level);
}

bool LevelSelection::allSolved() const {
    for (int level = 1; level <= saved::levels; ++level)
        if (shell_.levelFiles.canBePlayed(level) && !shell_.configuration.isCompleted(level)) return false;
    return true;
}

void LevelSelection::onSlideChange(int level) {
    shell_.sounds.ClickSound();
    if (faceOf(level) == missing) return say(isLost(level) ? "cases.lost" : "cases.quiet");
    running_.start(level, RunningLevel::Stars::earned);
}

void LevelSelection::say(const Name& text) {
    levels()["remark.txt"].setTextKey(text);
    comeDown(levels()["remark"], 250, 4000);
}
