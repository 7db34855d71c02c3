#pragma once
#include "shell/developertools.h"
#include "shell/exitpanel.h"
#include "shell/languagescreen.h"
#include "shell/levelselection.h"
#include "shell/loadingscreen.h"
#include "shell/newspanel.h"
#include "shell/settingspanel.h"
#include "shell/titlescreen.h"

/// The whole application, from the logo on. It needs neither a window nor real time:
///
///     Machine machine(dataFolder, Mixer::Output::none);
///     Application game(machine, device);
///     machine.clock.advance(2000);
///
/// It may be destroyed at any moment, as when the phone kills the game: everything that matters is in its
/// files.
class Application {
public:
    Application(Machine& machine, Device& device);

    RunningLevel& runningLevel() { return running_; }
    const Configuration& configuration() const { return shell_.configuration; }

private:
    Shell shell_;
    Popups popups_{shell_};
    ProductInformation product_{shell_};
    NewsPanel newsPanel_{shell_};
    StartUp startUp_{shell_, popups_, product_};
    Pause pause_{shell_, startUp_};
    RunningLevel running_{shell_, pause_};

    TitleScreen title_{shell_, running_};
    SettingsPanel settings_{shell_, running_};
    LanguageScreen language_{shell_, running_};
    LevelSelection cases_{shell_, running_};
    LoadingScreen loading_{shell_, running_};
    ExitPanel exitPanel_{shell_, running_, popups_, pause_};
    std::optional<DeveloperTools> developerTools_;
};
