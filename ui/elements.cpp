#include "ui/elements.h"

#include "ui/row.h"

namespace {

using Switch = CommonCode::Switch;

constexpr struct {
    const char* element;
    const char* button;
    void (CommonCode::*pressed)();
} buttons[] = {
    {"MfGamePlayUI", "pause_btn", &CommonCode::pauseGame},

    {"setting_mc", "cbtn", &CommonCode::outMenuClose},
    {"setting_mc", "gHome_btn", &CommonCode::GotoLevels},
    {"setting_mc", "gLevel_btn", &CommonCode::GotoHome},
    {"setting_mc", "reset", &CommonCode::Nplayagnfn},
    {"setting_mc", "gskip_btn", &CommonCode::Mlevelskipfun},
    {"setting_mc", "gLang_btn", &CommonCode::langbtnfun},
};

constexpr struct {
    const char* element;
    const char* button;
    Link link;
} links[] = {
    {"MfGamePlayUI", "store", Link::earnCoins},
    {"MfGamePlayUI", "walk_btn", Link::walkthrough},
    {"puzzle_design", "Earn_btn", Link::earnCoins},
    {"puzzle_design", "videobtn", Link::puzzleVideo},

    {"setting_mc", "makersRow.Earn_btn", Link::earnCoins},
    {"setting_mc", "makersRow.grate_btn", Link::store},
    {"setting_mc", "makersRow.share_btn", Link::share},
    {"setting_mc", "makersRow.gnews_btn", Link::news},
    {"setting_mc", "makersRow.fbozk", Link::facebook},
    {"setting_mc", "makersRow.instaozk", Link::instagram},
    {"setting_mc", "makersRow.tweetozk", Link::twitter},
    {"setting_mc", "makersRow.watsappozk", Link::whatsapp},
    {"setting_mc", "makersRow.EmailOzk", Link::feedback},

    {"MfgameCong", "Earn_btn", Link::earnCoins},
    {"MfgameCong", "storebtn", Link::earnCoins},
    {"MfgameCong", "moveX.linksRow.Rate_Mc", Link::store},
    {"MfgameCong", "moveX.linksRow.share", Link::share},
    {"MfgameCong", "moveX.linksRow.contactbtn", Link::contact},
    {"MfgameCong", "moveX.linksRow.FbOzk", Link::facebook},
    {"MfgameCong", "moveX.linksRow.instaOzk", Link::instagram},
    {"MfgameCong", "moveX.linksRow.TweetOzk", Link::twitter},
    {"MfgameCong", "moveX.linksRow.WappFOzk", Link::whatsapp},
};

}  // namespace

void connectSwitches(Clip& settings, std::initializer_list<SwitchButton> switches, CommonCode& application) {
    for (const SwitchButton& one : switches) {
        const int frameWhenOn = one.which == Switch::payWithoutAsking ? 2 : 1;
        Clip& button = settings[one.name];
        const auto show = [&application, &button, which = one.which, frameWhenOn] {
            button.goTo(application.isOn(which) ? frameWhenOn : 3 - frameWhenOn);
        };
        show();
        button.on(Touch::press, "commonCode", [&application, which = one.which, show] {
            application.flip(which);
            show();
        });
    }
}

ClipPointer createElement(Library& library, const Name& className, CommonCode& application) {
    const ClipPointer element = library.create(className);
    for (const auto& [owner, name, pressed] : buttons)
        if (className.text() == owner)
            (*element)[name].on(
                Touch::press, "commonCode", [&application, pressed] { (application.*pressed)(); });
    for (const auto& [owner, name, link] : links)
        if (className.text() == owner) application.connect((*element)[name], link);
    closeGaps(*element);
    if (className.text() == "setting_mc")
        connectSwitches(*element,
            {{"gbtnMute", Switch::music}, {"gbtnMute1", Switch::effects}, {"gbtnMute2", Switch::voices},
                {"chk_box", Switch::payWithoutAsking}},
            application);
    const QString number = QString::number(application.level()), title = "cases.title" + number;
    if (Clip* shown = element->find("levelNo.txt")) shown->setText(number);
    if (Clip* shown = element->find("Ttxt1"); shown && library.texts().has(title)) shown->setTextKey(title);
    return element;
}
