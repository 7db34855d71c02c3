#include "shell/startup.h"

StartUp::StartUp(Shell& shell, Popups& popups, ProductInformation& product)
    : shell_(shell), popups_(popups), product_(product) {
    const std::pair<const char*, void (StartUp::*)()> steps[] = {
        {"declaration", &StartUp::declaration},
        {"purchase", &StartUp::purchase},
        {"ganalytics", &StartUp::ganalytics},
        {"admob", &StartUp::admob},
        {"promote", &StartUp::promote},
        {"preloader", &StartUp::preloader},
        {"Maintitle", &StartUp::Maintitle},
    };
    for (const auto& [label, step] : steps) shell.timeline->onFrame(label, [this, step] { (this->*step)(); });
    logo();
}

StartUp::~StartUp() {
    for (const auto& module : modules_) shell_.machine.library.remove(module->folder());
}

void StartUp::logo() {
    shell_["LoaderAnim"].hide();
    shell_["startProblem"].hide();
    const bool alone = shell_.machine.storage.claim();
    shell_["alreadyOpen"].show(!alone);
    if (!alone) {
        shell_.configuration.read();  // the files belong to the running game: they must not be written
        shell_.machine.library.texts().setLanguage(shell_.configuration.language());
        return Shell::onPress(shell_["alreadyOpen.leave"], [this] { shell_.device.exit(); });
    }
    Clip& logo = shell_["OZK"];
    logo.onFrame(logo.frames(), [this] {
        shell_.sounds.stopAll();
        shell_.goTo("declaration");
    });
    logo.playFrom(2);
}

void StartUp::declaration() {
    shell_.configuration.load();
    shell_.records.load();
    shell_.machine.library.texts().setLanguage(shell_.configuration.language());
    shell_["vTxt"].setText("v" + shell_.machine.build.version);
    intro();
    shell_.levelFiles.levelVersionCheckFun();
}

void StartUp::intro() {
    Clip& intro = shell_["intro"];
    intro.onFrame(1, [this] { shell_.sounds.Playsound("bgSnd"); });
    intro.onFrame(30, [this] { shell_.sounds.playAlways("helicopter"); });
    intro.onFrame(206, [this] { shell_.sounds.playAlways("titlename11"); });
    intro.onFrame(intro.frames(), [this] { shell_.goTo("purchase"); });
    intro.play();
}

void StartUp::purchase() {
    load("VornelUI", [this] { handOver("ganalytics"); });
}

void StartUp::ganalytics() {
    popups_.prepare();
    shell_.account.CheckPlayGamesServices();
    handOver("admob");
}

void StartUp::admob() {
    shell_.videos.fetch();
    handOver("promote");
}

void StartUp::promote() {
    if (Notifications* notifications = shell_.device.notifications()) prepare(*notifications);
    handOver("preloader");
}

/// Prepares notifications. A player who has refused them is never asked again, even if the phone forgets the
/// refusal.
void StartUp::prepare(Notifications& notifications) {
    Configuration& configuration = shell_.configuration;
    switch (notifications.permission()) {
        case Notifications::Permission::given:
            return notifications.registerDevice();
        case Notifications::Permission::open:
            if (!configuration[saved::isNotificationDenied]) notifications.askForPermission();
            return;
        case Notifications::Permission::refused:
            configuration.set(saved::isNotificationDenied, true);
            configuration.MainStorage();
    }
}

void StartUp::preloader() {
    shell_.promotion.newGamePromotionNew();
    product_.load_newgamefun();
    load("DesignPanel", [this] { handOver("Maintitle", 100); });
}

void StartUp::Maintitle() {
    shell_.sounds.gamesound1();
    shell_.analytics.logPlayerEntryEvent();
    shell_.records.startMirroring();
    shell_.goTo(shell_.configuration[saved::LangPanelSaw] ? "Title" : "LangBg");
    product_.offerReward();
}

/// Loads a module, then continues. The game can't run without it, so if loading fails, the player can try
/// again.
void StartUp::load(const QString& name, const Action& then) {
    const Module::Trust& trust = shell_.machine.build.trust;
    if (auto module = Module::open(trust.folder + '/' + Module::fileName(name), trust)) {
        shell_.machine.library.add(module->folder());
        modules_.push_back(std::move(module));
        return then();
    }
    shell_["startProblem"].show();
    Shell::onPress(shell_["startProblem.retry"], [=, this] {
        shell_["startProblem"].hide();
        load(name, then);
    });
}

void StartUp::handOver(const Name& step, int milliseconds) {
    shell_.after(milliseconds, [this, step] { shell_.goTo(step); });
}
