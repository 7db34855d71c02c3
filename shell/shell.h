#pragma once
#include "economy/shop.h"
#include "platform/device.h"
#include "platform/machine.h"
#include "records/configuration.h"
#include "records/levelrecords.h"
#include "services/analytics.h"
#include "shell/cloudsave.h"
#include "shell/levelfiles.h"
#include "shell/links.h"
#include "shell/newgamepromotion.h"
#include "shell/news.h"
#include "shell/playeraccount.h"
#include "shell/rating.h"
#include "shell/savingnews.h"
#include "ui/menusounds.h"

/// What all parts of the application share: the machine below them, what the player has saved, and the
/// timeline. The timeline's frames are the steps of the start-up and then the screens; whoever owns one waits
/// for its label.
class Shell : public Scope {
public:
    Shell(Machine& ground, Device& phone);
    ~Shell() override;

    /// Anything that stands on the timeline.
    Clip& operator[](const Name& path) { return (*timeline)[path]; }
    void goTo(const Name& screen) { timeline->goTo(screen); }
    bool shows(const QString& screen) const { return timeline->label() == screen; }
    bool inCase() const { return shows("game page") || shows("LangBg"); }  ///< or on the way there

    /// Goes on with a copy of the whole game that an online service has kept. A case that is open goes, and
    /// what was done in it since is lost.
    void restore(const Object& copy);
    Listeners givesWay;  ///< to a copy: nothing of the old game may be stored any more
    Listeners restored;  ///< what is on the screen may be out of date

    /// A press on a button. Several buttons of one screen may share what they do.
    static void onPress(Clip& button, Action action) { button.on(Touch::press, "shell", std::move(action)); }

    /// Asks the player something with two answers. Either button takes the question away.
    void ask(
        Clip& question, const Name& yes, const Name& no, const Action& then, const Action& otherwise = {});

    Machine& machine;
    Device& device;
    ClipPointer timeline;
    Configuration configuration{machine.storage};
    LevelRecords records{machine.storage, configuration};
    LevelFiles levelFiles{machine, configuration};
    MenuSounds sounds{machine.library, machine.mixer, configuration};
    Economy economy{configuration};
    Analytics analytics{machine.network, machine.build.analyticsServer};
    Links links{*this};
    Videos videos{device.adverts(), economy, analytics};
    Shop shop{{machine, *timeline, sounds, configuration, economy, analytics, videos,
        [this](const QUrl& page) { links.open(page); }}};
    PlayerAccount account{*this};
    CloudSave cloud{*this};
    SavingNews saving{*this};
    News news{*this};
    NewGamePromotion promotion{*this};
    Rating rating{*this};
};
