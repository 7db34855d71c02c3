#include "shell/shell.h"

static ClipPointer addTimeline(Machine& machine) {
    Q_INIT_RESOURCE(shell);
    machine.library.add(":/shell");
    const ClipPointer timeline = machine.library.create("shell");
    machine.stage.root().add(timeline);
    return timeline;
}

Shell::Shell(Machine& hostMachine, Device& hostDevice)
    : Scope(hostMachine.clock), machine(hostMachine), device(hostDevice), timeline(addTimeline(hostMachine)) {
    shop.earned = [this] { cloud.CheckNetBeforeSave(); };
    links.add(Link::earnCoins, [this] { shop.earnCoins(); }, [this] { return videos.exist(); });
    for (const auto& [link, help] :
        {std::pair{Link::walkthrough, PaidHelp::walkthrough}, {Link::puzzleVideo, PaidHelp::puzzleVideo}})
        links.add(link, [this, help] { shop.ask(help); }, [this, help] { return shop.hasVideo(help); });
}

void Shell::restore(const Object& copy) {
    const bool starts = timeline->frame() > 2 && timeline->frame() < 10;
    const bool leavesCase = inCase(), music = configuration[saved::bgsoundon];
    aboutToRestore.notify();
    configuration.restore(copy, starts ? Configuration::Settings::ofDevice : Configuration::Settings::ofCopy);
    records.restore();
    machine.library.texts().setLanguage(configuration.language());
    economy.updateCoins();
    if (leavesCase || music != configuration[saved::bgsoundon]) sounds.gamesound1();
    restored.notify();
    if (leavesCase) goTo("selectionLevel");
}

void Shell::ask(
    Clip& question, const Name& yes, const Name& no, const Action& then, const Action& otherwise) {
    const bool isDrawn = question.part();  // part of a picture: hidden afterwards, not removed
    const auto answer = [&](const Name& button, const Action& action) {
        onPress(question[button], [this, &question, isDrawn, action] {
            sounds.ClickSound();
            isDrawn ? question.hide() : question.remove();
            if (action) action();
        });
    };
    answer(yes, then);
    answer(no, otherwise);
    question.show();
}

Shell::~Shell() {
    device.backPressed = device.wentToBackground = machine.storage.writeFailed = {};
    timeline->remove();
    machine.mixer.stopAll();
}
