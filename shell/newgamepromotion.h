#pragma once
#include <memory>

#include "shell/news.h"

class Request;

/// Announces another game of the maker, when a server's list says so: with a picture, to players who know
/// this game a little, and less often the more often they put it off.
class NewGamePromotion {
public:
    explicit NewGamePromotion(Shell& shell);
    ~NewGamePromotion();

    // Both ask the server. What it says is also told to the news.
    void newGamePromotionNew();  ///< while the game starts
    void newGamePromotion();     ///< when the player comes back from a case

private:
    enum class Moment { start, afterLevel };
    struct List {
        News::NewGame game;
        QString ChangeId;  ///< of this announcement
    };

    void ask(Moment moment);
    void newGameXMLPRocess(const QHash<QString, QString>& values, Moment moment, int visits);
    void graphicsLoaded1(const List& list, Moment moment, int visits);
    bool isDue(const QString& ChangeId, Moment moment, int visits);

    void newGameSwfLoad();
    void newgamenavigate();
    void remindFun();
    void dontmcFun();
    void close(const QString& answer);
    void glitterFun();

    Shell& shell_;
    std::unique_ptr<Request> request_;  ///< for the list, then for the picture
    List announced_;
};
