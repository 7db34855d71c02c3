#include "shell/languagescreen.h"

LanguageScreen::LanguageScreen(Shell& shell, RunningLevel& running) : shell_(shell), running_(running) {
    shell.timeline->onFrame("LangBg", [this] { enter(); });
}

void LanguageScreen::enter() {
    panel_ = shell_.machine.library.create("languagepanel_mc1");
    shell_["Lmc"].add(panel_);
    for (int number = 1; number <= Texts::languages().size(); ++number)
        Shell::onPress((*panel_)[QString("l%1").arg(number)], [this, number] { selectLanguageFun(number); });
    Shell::onPress((*panel_)["Titlecontinue"], [this] { Titlecontinuefun1(); });
    markChosen();
    shell_.configuration.set(saved::LangPanelSaw, true);
}

/// Changes the language at once. The choice is saved with whatever is saved next.
void LanguageScreen::selectLanguageFun(int number) {
    const QString language = Texts::languages()[number - 1];
    shell_.configuration.set(saved::Language, language);
    shell_.configuration.set(saved::Langstr, number);
    shell_.configuration.set(saved::str3, number);
    shell_.machine.library.texts().setLanguage(language);
    shell_.sounds.ClickSound();
    markChosen();
}

void LanguageScreen::markChosen() {
    const int chosen = std::max(1, shell_.configuration[saved::Langstr]);
    for (int number = 1; number <= Texts::languages().size(); ++number)
        (*panel_)[QString("l%1").arg(number)].goTo(number == chosen ? 2 : 1);
    (*panel_)["lang_btn"].setTextKey(QString("language.%1").arg(chosen));
}

void LanguageScreen::Titlecontinuefun1() {
    shell_.sounds.ClickSound();
    if (running_) {
        shell_.sounds.stopAll();
        shell_.analytics.logLanguageEvent(shell_.configuration.language());
        running_.changeLanguage();
    } else
        shell_.goTo("Title");
    shell_.cloud.CheckNetBeforeSave();
}
