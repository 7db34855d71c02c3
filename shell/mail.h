#pragma once
#include <QUrl>

struct Build;
class Texts;

// Mails that the game prepares: they open in the phone's own mail program, where the player reads, changes
// and sends them.

QUrl feedbackMail(const Build& build, const Texts& texts);    ///< to the maker
QUrl recommendation(const Build& build, const Texts& texts);  ///< of the game, to whom the player chooses
