#pragma once
#include "shell/languagescreen.h"
#include "shell/startup.h"
#include "shell/titlescreen.h"

/// The game, from its logo on. It needs no window and no real time:
///
///     Machine machine(dataFolder, Mixer::Output::none);
///     Application game(machine, device);
///     machine.clock.advance(2000);
///
/// It may be destroyed at any moment, as when the phone kills it: all that counts is in its files.
class Application {
public:
    Application(Machine& machine, Device& device);

private:
    Shell shell_;
    Popups popups_{shell_};
    TitleScreen title_{shell_};
    LanguageScreen language_{shell_};
    StartUp startUp_{shell_, popups_};   ///< the last: it begins at once
};
