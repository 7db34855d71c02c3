#pragma once
#include "engine/case.h"
#include "platform/mixer.h"
#include "platform/name.h"

class Play;

/// All that a case lets the player hear: short sounds of the interface, one sound of the case at a time, one
/// spoken line at a time, and the room's music, which makes way for both the line and a close-up.
class Sounds {
public:
    explicit Sounds(Play& play) : play_(play) {}

    void play(const Name& name);      ///< a sound of the interface
    void playLevel(const Name& key);  ///< a sound of the case
    void stopLevel();

    /// Speaks a line, then does `ended`. A line that is missing, or switched off, has ended at once.
    void speak(const Name& key, Action ended);
    void stopLine();  ///< what waited for its end is forgotten
    bool speaking() const { return line_.playing(); }

    /// The loops of a place, and what they do there while somebody speaks. Without music of its own, the
    /// loops of the place before go on; so does one that both places have.
    void enter(const std::optional<Name>& music, const Name& ambience, const Hush& speech);
    void playMusic();            ///< from the beginning, if the player wants any
    void balance();              ///< volumes, after a view has opened or closed
    double musicVolume() const;  ///< 0 to 1: how loud it should be now
    void stopAll();

private:
    void endLine();
    QString file(const Name& name, const QString& ending) const;
    void loop(Channel& channel, const Name& name);

    Play& play_;
    Channel music_, ambience_, level_, line_;
    Name musicName_ = "", ambienceName_ = "";
    Hush speech_;
    Action afterLine_;
};
