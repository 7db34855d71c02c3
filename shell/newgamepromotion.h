#pragma once
#include <memory>

#include "shell/news.h"

class Request;

/// Announces another game by the maker, with a picture, if the server's list names one. Only players who have
/// solved a few cases see it, and it comes less often the more often they put it off.
class NewGamePromotion {
public:
    explicit NewGamePromotion(Shell& shell);
    ~NewGamePromotion();

    // Both functions ask the server, and pass its answer to the news, too.
    void newGamePromotionNew();  ///< call while the game starts
    void newGamePromotion();     ///< call when the player leaves a case

private:
    enum class Moment { start, afterLevel };
    struct List {
        News::NewGame game;
        QString ChangeId;  ///< id of this announcement
    };

    void ask(Moment moment);
    /// Reads the server's list.
    void newGameXMLPRocess(const QHash<QString, QString>& values, Moment moment, int visits);
    void graphicsLoaded1(const List& list, Moment moment, int visits);  ///< announces the game, if it is due
    bool isDue(const QString& ChangeId, Moment moment, int visits);

    void newGameSwfLoad();   ///< shows the announcement
    void newgamenavigate();  ///< opens the new game's page
    void remindFun();        ///< puts the announcement off
    void dontmcFun();        ///< never shows this announcement again
    void close(const QString& answer);
    void glitterFun();  ///< thanks the player with some glitter

    Shell& shell_;
    std::unique_ptr<Request> request_;  ///< first for the list, then for the picture
    List announced_;
};
