#include "shell/runninglevel.h"

#include "shell/levelcompletion.h"
#include "ui/elements.h"

RunningLevel::RunningLevel(Shell& shell, Pause& pause) : shell_(shell), buttons_(shell, *this, pause) {
    pause.begins.add([this] { save(); });
    shell.economy.balanceChanged.add([this] {
        if (level_ && level_->inPlay()) {
            level_->updateCoins();
            shell_.shop.showWalkthroughPrice(level_->gameMc());
        }
        if (completion_) completion_->showBalance();
    });
    shell.aboutToRestore.add([this] {
        if (level_) remove();
    });
}

RunningLevel::~RunningLevel() {
    shell_.shop.leave();
    completion_.reset();
    level_.reset();
    if (module_) shell_.machine.library.remove(module_->folder());
}

// ---------------------------------------------------------------- starting

void RunningLevel::start(int number, Stars stars) {
    shell_.configuration.set(saved::ssst, number);
    shell_.configuration.set(saved::levelComplete, stars == Stars::none);
    shell_.configuration.MainStorage();
    shell_.goTo("game page");
}

void RunningLevel::startAgain(Stars stars) {
    level_->resets();
    level_->clear();
    MainMenu(Menu::cases);
    shell_.sounds.ClickSound();
    start(number_, stars);
}

void RunningLevel::startNext() {
    const std::optional<int> next = shell_.levelFiles.firstFrom(number_ + 1);
    MainMenu(Menu::cases);
    shell_.sounds.ClickSound();
    next ? start(*next, Stars::earned) : noneLeft.notify();
}

void RunningLevel::askToStartOver(Clip& holder, Granted answer) {
    const auto yes = [this, answer] {
        shell_.configuration.set(saved::levelComplete, false);
        answer(true);
    };
    shell_.ask(holder.add(library().create("MSharepop")), "btnPlay", "btnContinue", yes,
        [answer] { answer(false); });
}

bool RunningLevel::FileAfterloaded(std::unique_ptr<Module> module, int number) {
    std::unique_ptr<Level> level(module->call<Level*>("createLevel"));
    if (!level) return false;
    module_ = endTouchBeforeUnloading(std::move(module));
    level_ = std::move(level);
    number_ = number;
    record_ = shell_.records.record(number);
    shell_.machine.library.add(module_->folder());

    shell_.configuration.addOnce(saved::RarrWaitingRemove, number);
    shell_.configuration.addOnce(saved::LevelOpenedArr, number);
    shell_.configuration.addOnce(saved::PlayingLevel, number);
    shell_.configuration.set(saved::lastEntryNo, number);
    shell_.analytics.logLevelStartEvent(number);
    shell_.sounds.stopAll();
    shell_.shop.enter(*level_, number);
    level_->getAccess(*this, number);
    level_->begin();
    shell_.economy.updateCoins();
    return true;
}

void RunningLevel::openLanguageScreen() {
    save();
    level_->removel();
    shell_["MC1"].hide();
    shell_.goTo("LangBg");
}

void RunningLevel::changeLanguage() {
    completion_.reset();
    shell_["MC1"].show();
    level_->getAccess(*this, number_);
}

// ---------------------------------------------------------------- leaving

void RunningLevel::MainMenu(Menu menu) {
    shell_.sounds.stopAll();
    if (level_) {
        keepProgress();
        shell_.configuration.set(saved::LastEntryLevel, number_);
        level_->removel();
        storeData1(level_->record());
        remove();
    }
    shell_.sounds.gamesound1();
    shell_.configuration.storeSwitches();
    shell_.configuration.MainStorage();
    shell_.goTo(menu == Menu::title ? "Title" : "selectionLevel");
    shell_.cloud.CheckNetBeforeSave();
    shell_.promotion.newGamePromotion();
}

/// Deletes the level at once, but unloads its code a moment later: the button press that led here may still
/// be running in it.
void RunningLevel::remove() {
    shell_.shop.leave();
    completion_.reset();
    level_.reset();
    shell_.cancel(std::exchange(storing_, 0));
    shell_["MC1"].clear();
    shell_["MC1"].show();
    shell_.machine.library.remove(module_->folder());
    shell_.after(1, [module = std::move(module_)] {});
}

/// Ends the current touch before the module is unloaded. The finger may still hold one of the level's clips,
/// and a clip can't outlive the code it calls.
std::shared_ptr<Module> RunningLevel::endTouchBeforeUnloading(std::unique_ptr<Module> module) const {
    return {module.release(), [&stage = shell_.machine.stage](Module* leaving) {
                stage.leave();
                delete leaving;
            }};
}

// ---------------------------------------------------------------- saving

void RunningLevel::save() {
    if (!level_) return;
    if (level_->inPlay()) keepProgress();
    storeData1(level_->record());
}

void RunningLevel::keepProgress() {
    const QString page = level_->gameMc().label();
    if (page == "start") return;  // on its title page, a case hasn't opened its saved game yet
    const bool solved = page == "cong";
    shell_.configuration.setElement(saved::PROGRESS_COUNT, number_, solved ? 100 : level_->progress());
}

// ---------------------------------------------------------------- what the level asks for

void RunningLevel::storeData1(const Object& record) {
    shell_.cancel(std::exchange(storing_, 0));
    record_ = record;
    shell_.records.storeData1(number_, record);
}

void RunningLevel::recordChanged() {
    if (!storing_) storing_ = shell_.after(1000, [this] { storeData1(record_); });
}

ClipPointer RunningLevel::getClass(const Name& name) {
    const ClipPointer element = createElement(library(), name, buttons_);
    shell_.shop.showWalkthroughPrice(*element);
    return element;
}

void RunningLevel::skip() {
    shell_.configuration.set(saved::levelComplete, true);
    level_->gameMc().goTo("cong");
}

/// Shows the results of the completed level, and resets `levelComplete`, which marks a skipped level.
void RunningLevel::shared_object(int level, Clip& panel) {
    const Stars stars = shell_.configuration[saved::levelComplete] ? Stars::none : Stars::earned;
    shell_.configuration.set(saved::levelComplete, false);
    completion_ = std::make_unique<LevelCompletion>(shell_, *this, level, panel, stars);
}
