#include "ui/menusounds.h"

QString MenuSounds::file(const Name& name) const {
    const QString file = library_.soundFile(name);
    if (file.isEmpty()) MissingNames::report(name, "sound \"" + name.text() + '"');
    return file;
}

void MenuSounds::ClickSound() {
    if (configuration_[saved::effctsound]) mixer_.click(file("arrowsnd"));
}

void MenuSounds::Playsound(const Name& name) {
    if (configuration_[saved::effctsound]) effect_ = mixer_.play(file(name));
}

void MenuSounds::playAlways(const Name& name) { mixer_.play(file(name)); }

void MenuSounds::gamesound1() {
    stopAll();
    if (configuration_[saved::bgsoundon]) mixer_.play(file("bgSnd"), Repeat::endless);
}
