#include "shell/othergames.h"

void showOtherGame(Shell& shell, Clip& picture, int number) {
    const QString page = shell.machine.build.otherGames.value(number - 1);
    picture.show(!page.isEmpty());
    Shell::onPress(picture, [&shell, page] {
        shell.links.open(QUrl(page));
        shell.sounds.ClickSound();
    });
}
