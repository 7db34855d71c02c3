#include "shell/exitpanel.h"

ExitPanel::ExitPanel(Shell& shell, RunningLevel& running, Popups& popups, Pause& pause)
    : shell_(shell), running_(running), popups_(popups), pause_(pause) {
    shell.device.backPressed = [this] { buttonPressed(); };
}

void ExitPanel::buttonPressed() {
    Clip* panel = shell_.timeline->find("exit_panel");
    if (!panel) return;  // the game is still starting
    shell_["askpanel"].hide();
    shell_.sounds.ClickSound();
    if (panel->shown())
        stay();
    else
        ask();
}

void ExitPanel::stay() {
    shell_["exit_panel"].hide();
    hold_.reset();
}

void ExitPanel::ask() {
    Clip& panel = shell_["exit_panel"];
    Clip& message = panel["mv2.mc"];
    const int left = running_ && running_->inPlay() ? 100 - running_->progress() : 0;
    if (!running_)
        message.goTo(shell_.machine.storage.writeAgain() ? leaveGame : leaveUnsaved);
    else if (running_->gameMc().label() == "cong")
        message.goTo(leaveSolvedCase);
    else if (left == 0 || left > 70)
        message.goTo(leaveCase);
    else {
        message.goTo(leaveCaseAlmostSolved);
        message["mc.progress_text"].setText(QString::number(left));
    }
    const bool endsGame = !running_;  // even if a case arrives from the server while the panel is open
    const auto leave = [this, endsGame] { endsGame ? shell_.device.exit() : quitFun(); };
    shell_.ask(panel, "exit_btn1", "enter_inside1", leave, [this] { stay(); });
    hold_ = pause_.hold();
}

void ExitPanel::quitFun() {
    hold_.reset();
    pause_.end();
    popups_.panelfalse();
    running_.MainMenu(RunningLevel::Menu::cases);
}
