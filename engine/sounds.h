#pragma once
#include "engine/case.h"
#include "platform/mixer.h"
#include "platform/name.h"

class Play;

/// All sounds of a case: short sounds of the interface, one sound of the case at a time, one spoken line at a
/// time, and the loops of a place. The music gets quieter for a line and in a close-up.
class Sounds {
public:
    explicit Sounds(Play& play) : play_(play) {}

    void play(const Name& name);      ///< plays a sound of the interface
    void playLevel(const Name& key);  ///< plays a sound of the case
    void stopLevel();

    /// Speaks a line, then calls `ended`: at once if the line has no sound, or voices are switched off.
    void speak(const Name& key, Action ended);
    void stopLine();  ///< stops the line without calling its `ended`
    bool speaking() const { return line_.playing(); }

    /// Plays the loops of a place. `speech` says how loud they may be while somebody speaks. Without `music`,
    /// the loops of the previous place continue. A loop that both places have isn't restarted.
    void enter(const std::optional<Name>& music, const Name& ambience, const Ducking& speech);
    void playMusic();            ///< restarts the loops, if music is switched on
    void balance();              ///< sets all volumes, as after a view has opened or closed
    double musicVolume() const;  ///< 0 to 1: how loud the music should be now
    void stopAll();

private:
    void endLine();
    QString file(const Name& name, const QString& ending) const;
    void loop(Channel& channel, const Name& name);

    Play& play_;
    Channel music_, ambience_, level_, line_;
    Name musicName_ = "", ambienceName_ = "";
    Ducking speech_;
    Action afterLine_;
};
