#pragma once
#include "shell/runninglevel.h"

/// Starts the current level. A packaged level starts at once. Any other starts from its stored file, which is
/// fetched first if it is missing or too old.
class LoadingScreen {
public:
    LoadingScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void CheckFileValidate();  ///< starts the level if its file is here, otherwise fetches it
    bool start(std::unique_ptr<Module> module);  ///< false if there is no module, or no level in it
    void DownloadFile();
    void displayDownloadprogress(qint64 loaded, qint64 total);
    void DownloadComplete(const Download& file);
    void showError();
    void LHomebtn_fun();  ///< stops loading and returns to level selection

    void showProgress(int percent);
    void stopWaiting();

    Shell& shell_;
    RunningLevel& running_;
    int level_ = 0;
    std::unique_ptr<Request> download_;
    int slowNotice_ = 0, next_ = 0;
};
