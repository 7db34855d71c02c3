#include "shell/loadingscreen.h"

LoadingScreen::LoadingScreen(Shell& shell, RunningLevel& running) : shell_(shell), running_(running) {
    shell.timeline->onFrame("game page", [this] { enter(); });
    shell.aboutToRestore.add([this] {
        stopWaiting();
        download_.reset();
    });
}

void LoadingScreen::enter() {
    level_ = shell_.configuration[saved::ssst];
    for (const char* element :
        {"weak", "refresBtn", "txtInfo1", "loadTxt", "LoaderBar3", "board", "LHomebtn"})
        shell_[element].hide();
    Shell::onPress(shell_["LHomebtn"], [this] { LHomebtn_fun(); });
    Shell::onPress(shell_["refresBtn"], [this] {
        shell_.sounds.ClickSound();
        enter();
    });
    CheckFileValidate();
}

void LoadingScreen::CheckFileValidate() {
    next_ = shell_.after(1, [this] {  // by then, the previous level has been unloaded
        if (start(shell_.levelFiles.open(level_, LevelFiles::Version::newest))) return;
        LevelFiles::isPackaged(level_) ? showError() : DownloadFile();
    });
}

bool LoadingScreen::start(std::unique_ptr<Module> module) {
    stopWaiting();
    return module && running_.FileAfterloaded(std::move(module), level_);
}

// ---------------------------------------------------------------- fetching

void LoadingScreen::DownloadFile() {
    constexpr int slow = 30000;
    for (const char* element : {"loadTxt", "LoaderBar3", "board", "LHomebtn"}) shell_[element].show();
    showProgress(1);
    slowNotice_ = shell_.after(slow, [this] { shell_["weak"].show(); });
    download_ = std::make_unique<Request>(
        shell_.machine.network, shell_.levelFiles.address(level_), Module::largest,
        [this](const Download& file) { DownloadComplete(file); },
        [this](qint64 loaded, qint64 total) { displayDownloadprogress(loaded, total); });
}

/// If the server doesn't send the file's size, the bar is full at once.
void LoadingScreen::displayDownloadprogress(qint64 loaded, qint64 total) {
    showProgress(total > 0 ? int(100 * loaded / total) : 100);
}

void LoadingScreen::showProgress(int percent) {
    for (const char* bar : {"LoaderBar3", "board"}) shell_[bar].goTo(percent);
}

/// The new file replaces the stored one only once the level runs. If it can't run, the stored one is used.
void LoadingScreen::DownloadComplete(const Download& file) {
    const auto fetched = file ? shell_.levelFiles.check(level_, *file) : std::nullopt;
    if (fetched && start(fetched->open())) return shell_.levelFiles.store(level_, *fetched);
    if (!start(shell_.levelFiles.open(level_, LevelFiles::Version::any))) showError();
}

void LoadingScreen::stopWaiting() {
    shell_.cancel(std::exchange(slowNotice_, 0));
    shell_.cancel(std::exchange(next_, 0));
}

// ---------------------------------------------------------------- errors, and giving up

void LoadingScreen::showError() {
    stopWaiting();
    showProgress(1);
    for (const char* element : {"loadTxt", "LoaderBar3", "weak"}) shell_[element].hide();
    for (const char* element : {"board", "txtInfo1", "refresBtn", "LHomebtn"}) shell_[element].show();
}

void LoadingScreen::LHomebtn_fun() {
    constexpr int goodbye = 500;
    shell_["LHomebtn"].off(Touch::press, "shell");
    shell_["refresBtn"].off(Touch::press, "shell");
    stopWaiting();
    download_.reset();
    shell_.sounds.gamesound1();
    shell_.sounds.ClickSound();
    next_ = shell_.after(goodbye, [this] { shell_.goTo("selectionLevel"); });
}
