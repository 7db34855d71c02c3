#pragma once
#include "platform/library.h"
#include "platform/mixer.h"
#include "records/configuration.h"

/// The sounds of the application's own screens. They follow the player's sound switches.
class MenuSounds {
public:
    MenuSounds(Library& library, Mixer& mixer, const Configuration& configuration)
        : library_(library), mixer_(mixer), configuration_(configuration) {}

    void ClickSound();                               ///< the click of any button
    void panelSoundFun() { Playsound("panelpop"); }  ///< the sound of an opening panel
    void Playsound(const Name& name);                ///< plays an effect, if effects are switched on
    void playAlways(const Name& name);    ///< plays a sound whatever the switches say: for the intro
    void soundStop() { effect_.stop(); }  ///< stops the last effect, not the music

    void gamesound1();  ///< stops all sounds and starts the menu music, if it is switched on
    void stopAll() { mixer_.stopAll(); }

private:
    QString file(const Name& name) const;

    Library& library_;
    Mixer& mixer_;
    const Configuration& configuration_;
    Channel effect_;
};
