#pragma once
#include <QUrl>

struct Build;
class Texts;

// Mails that the game prepares. They open in the phone's own mail program, where the player reads, changes
// and sends them.

QUrl feedbackMail(const Build& build, const Texts& texts);    ///< a mail to the maker
QUrl recommendation(const Build& build, const Texts& texts);  ///< recommends the game to friends
