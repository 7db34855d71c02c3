#pragma once
#include "platform/library.h"
#include "platform/mixer.h"
#include "records/configuration.h"

/// The sounds of the application's own screens, by the player's switches.
class MenuSounds {
public:
    MenuSounds(Library& library, Mixer& mixer, const Configuration& configuration)
        : library_(library), mixer_(mixer), configuration_(configuration) {}

    void ClickSound();                               ///< of any button
    void panelSoundFun() { Playsound("panelpop"); }  ///< something opens
    void Playsound(const Name& name);                ///< only with the effects on
    void playAlways(const Name& name);               ///< the intro's own
    void soundStop() { effect_.stop(); }             ///< the last effect, not the music

    void gamesound1();  ///< the menus' music, if the player wants any; all else falls silent
    void stopAll() { mixer_.stopAll(); }

private:
    QString file(const Name& name) const;

    Library& library_;
    Mixer& mixer_;
    const Configuration& configuration_;
    Channel effect_;
};
