#pragma once
#include "platform/clip.h"

class Play;
struct Line;

/// Shows and speaks a line of a conversation or a film. The panel's clip `talk` shows who speaks, in which
/// mood, and what the line is about. The mouth moves while the line can be heard, and the eyes blink now and
/// then.
class Speech {
public:
    explicit Speech(Play& play) : play_(play) {}

    /// Calls `ended` when the line was spoken, or at once if there is no voice. The panel ignores presses for
    /// the first moment.
    void say(Clip& panel, const Line& line, Action ended);
    void show(Clip& panel, const Line& line);  ///< shows the line without speaking it
    void rest(Clip& panel);                    ///< stops the face, which is no longer visible

private:
    void moveMouth(Clip& person);

    Play& play_;
};
