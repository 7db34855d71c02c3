#pragma once
#include "shell/runninglevel.h"

/// Turns the current level's number into a running level: from the application's own files at once, else from
/// its stored copy, which is fetched first when there is none.
class LoadingScreen {
public:
    LoadingScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void CheckFileValidate();                    ///< here already, or to be fetched?
    bool start(std::unique_ptr<Module> module);  ///< false: there is none, or no level in it
    void DownloadFile();
    void displayDownloadprogress(qint64 loaded, qint64 total);
    void DownloadComplete(const Answer& file);
    void showError();
    void LHomebtn_fun();  ///< the player waits no longer

    void showProgress(int percent);
    void stopWaiting();

    Shell& shell_;
    RunningLevel& running_;
    int level_ = 0;
    std::unique_ptr<Request> download_;
    int slowNotice_ = 0, next_ = 0;
};
