#include "ui/elements.h"

namespace {

using Switch = CommonCode::Switch;

constexpr struct {
    const char* element;
    const char* button;
    void (CommonCode::*pressed)();  ///< none: what it opens isn't there yet, and neither is the button
} buttons[] = {
    {"MfGamePlayUI", "pause_btn", &CommonCode::pauseGame},
    {"MfGamePlayUI", "store", nullptr},
    {"MfGamePlayUI", "walk_btn", nullptr},
    {"MfGamePlayUI", "walkssst", nullptr},
    {"MfGamePlayUI", "video_hint", nullptr},

    {"puzzle_design", "Earn_btn", nullptr},
    {"puzzle_design", "videobtn", nullptr},

    {"setting_mc", "cbtn", &CommonCode::outMenuClose},
    {"setting_mc", "gHome_btn", &CommonCode::GotoLevels},
    {"setting_mc", "gLevel_btn", &CommonCode::GotoHome},
    {"setting_mc", "reset", &CommonCode::Nplayagnfn},
    {"setting_mc", "gskip_btn", &CommonCode::Mlevelskipfun},
    {"setting_mc", "gLang_btn", &CommonCode::langbtnfun},
    {"setting_mc", "grate_btn", nullptr},
    {"setting_mc", "share_btn", nullptr},
    {"setting_mc", "gnews_btn", nullptr},
    {"setting_mc", "Earn_btn", nullptr},
    {"setting_mc", "fbozk", nullptr},
    {"setting_mc", "instaozk", nullptr},
    {"setting_mc", "tweetozk", nullptr},
    {"setting_mc", "watsappozk", nullptr},
    {"setting_mc", "EmailOzk", nullptr},

    {"MfgameCong", "contactbtn", nullptr},
    {"MfgameCong", "storebtn", nullptr},
    {"MfgameCong", "moveX.Rate_Mc", nullptr},
    {"MfgameCong", "moveX.share", nullptr},
    {"MfgameCong", "Earn_btn", nullptr},
    {"MfgameCong", "FbOzk", nullptr},
    {"MfgameCong", "instaOzk", nullptr},
    {"MfgameCong", "TweetOzk", nullptr},
    {"MfgameCong", "WappFOzk", nullptr},
};

constexpr struct {
    const char* button;
    Switch which;
    int frameWhenOn;
} switches[] = {
    {"gbtnMute", Switch::music, 1},
    {"gbtnMute1", Switch::effects, 1},
    {"gbtnMute2", Switch::voices, 1},
    {"chk_box", Switch::payWithoutAsking, 2},
};

void connectSwitches(Clip& settings, CommonCode& application) {
    for (const auto& [name, which, frameWhenOn] : switches) {
        const auto show = [&application, &button = settings[name], which, frameWhenOn] {
            button.goTo(application.isOn(which) ? frameWhenOn : 3 - frameWhenOn);
        };
        show();
        settings[name].on(Touch::press, "commonCode", [&application, which, show] {
            application.flip(which);
            show();
        });
    }
}

}  // namespace

ClipPointer createElement(Library& library, const Name& className, CommonCode& application) {
    const ClipPointer element = library.create(className);
    for (const auto& [owner, name, pressed] : buttons) {
        if (className.text() != owner) continue;
        Clip& button = (*element)[name];
        if (pressed)
            button.on(Touch::press, "commonCode", [&application, pressed] { (application.*pressed)(); });
        else
            button.hide();
    }
    if (className.text() == "setting_mc") connectSwitches(*element, application);
    if (Clip* number = element->find("levelNo.txt")) number->setText(QString::number(application.level()));
    return element;
}
