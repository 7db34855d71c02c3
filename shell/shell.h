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
#include "shell/saveerrornotice.h"
#include "ui/menusounds.h"

/// What all parts of the application share: the machine, the saved data and the timeline. The timeline's
/// frames are the steps of the start-up, then the screens. Each screen's class listens for the label of its
/// frame.
class Shell : public Scope {
public:
    Shell(Machine& hostMachine, Device& hostDevice);
    ~Shell() override;

    /// The clip with this path on the timeline.
    Clip& operator[](const Name& path) { return (*timeline)[path]; }
    void goTo(const Name& screen) { timeline->goTo(screen); }
    bool shows(const QString& screen) const { return timeline->label() == screen; }
    /// True in a case, while a case is loading, and on the language screen.
    bool inCase() const { return shows("game page") || shows("LangBg"); }

    /// Replaces the whole game by a copy from an online service. An open case is closed, and progress made in
    /// it since that copy is lost.
    void restore(const Object& copy);
    Listeners aboutToRestore;  ///< called before a copy replaces the game: save nothing after this
    Listeners restored;        ///< called after a copy has replaced the game: update the screen

    /// Sets what a press on the button does. This replaces an action that was set here before.
    static void onPress(Clip& button, Action action) { button.on(Touch::press, "shell", std::move(action)); }

    /// Asks the player a question with two answers. Either button closes it.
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
    SaveErrorNotice saveErrorNotice{*this};
    News news{*this};
    NewGamePromotion promotion{*this};
    Rating rating{*this};
};
