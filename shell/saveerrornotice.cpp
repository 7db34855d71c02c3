#include "shell/saveerrornotice.h"

#include "shell/shell.h"
#include "shell/statustoast.h"

static void showNotice(Shell& shell, const Name& news) {
    shell["savingNews"].goTo(news);
    comeDown(shell["savingNews"], 2, 6000);
}

SaveErrorNotice::SaveErrorNotice(Shell& shell) : shell_(shell) {
    shell.machine.storage.writeFailed = [this] {
        if (!trying_) trying_ = shell_.every(5000, [this] { tryAgain(); });
    };
}

/// Runs even while the player does nothing: a player who has freed some space wants to know that it was
/// enough.
void SaveErrorNotice::tryAgain() {
    constexpr int triesUntilNotice = 12;  // 5 seconds apart: a minute
    if (shell_.machine.storage.writeAgain()) {
        shell_.cancel(std::exchange(trying_, 0));
        if (std::exchange(tries_, 0) >= triesUntilNotice) showNotice(shell_, "works");
    } else if (++tries_ == triesUntilNotice) {
        showNotice(shell_, "fails");
    }
}
