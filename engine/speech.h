#pragma once
#include "platform/clip.h"

class Play;
struct Line;

/// Somebody says a line, in a conversation or in a film. The clip `talk` of the panel shows who, in which
/// mood, and what it is about. The mouth moves for as long as the line sounds, and the eyes blink now and
/// then.
class Speech {
public:
    explicit Speech(Play& play) : play_(play) {}

    /// It ends at once if there is no voice. For its first moment the panel hears no press.
    void say(Clip& panel, const Line& line, Action ended);
    void show(Clip& panel, const Line& line);  ///< without the voice
    void rest(Clip& panel);                    ///< nobody sees it any more

private:
    void moveMouth(Clip& person);

    Play& play_;
};
