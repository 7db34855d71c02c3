#pragma once
#include <QDir>
#include <QFile>

#include "tests/play/accountserver.h"

/// The maker's server. It has the cases that aren't in the package, a small case with number 24, and news of
/// another game.
class MakersServer : public AccountServer {
public:
    MakersServer() {
        for (const QString& name : QDir(SERVED).entryList({Module::fileName("Qm_*")}))
            answers[inEdition(name)] = answer(file(name));
        answers[inEdition("LevelVersionCheck.xml")] = answers[productList] = answer("<nothing/>");
        answers["/externaloffers/multipleoffers/newGamePromotion.xml"] = answer(
            "<list><NewGameLaunch id='YES'/><NewGamelink id='https://store.example/lamp'/>"
            "<ChangeId id='1'/><NewGameName id='lamp'/><PromoID id='air.lamp'/></list>");
        answers["/externaloffers/multipleoffers/newGamePromotion.png"] = answer(file("othergame.png"));
    }

    /// Announces the newest version of this game. `offer` is YES if players should update, otherwise NO. The
    /// same list puts the other game into the news.
    void announce(const QByteArray& version, const QByteArray& offer = "YES") {
        answers[productList] = answer("<product><Vessarinev7 id='" + version + "'/><UpdatePanel id='" +
                                      offer + "'/><NewGame var1='lamp' available='YES'/></product>");
    }

    Build build() const {
        Build build = AccountServer::build();
        build.trust.publicKey = QByteArray::fromHex(file("key"));
        build.levelFolder = build.contentServer = build.promotionServer = address("/");
        build.storePage = "https://store.example/game";
        build.makerPage = "https://store.example/maker";
        build.facebookPage = "https://friends.example/";
        build.instagramPage = "https://pictures.example/";
        build.twitterPage = "https://words.example/";
        build.whatsappChat = "https://chat.example/";
        build.feedbackMail = "help@maker.example";
        build.otherGames.clear();
        for (int game = 1; game <= 12; ++game)
            build.otherGames << "https://store.example/other" + QString::number(game);
        build.newsGames1 = {
            {"https://store.example/news1", "first"}, {"https://store.example/news2", "second"}};
        build.newsGames2 = {{"https://store.example/news3", "third"}};
        build.solutionVideos = {{1, 0, "https://video.example/1"}, {2, 1, "https://video.example/2-1"}};
        return build;
    }

    /// Where this build of the game looks for cases and their versions.
    static QByteArray inEdition(const QString& name) {
        return '/' + Module::Trust::ofBuild().edition + '/' + name.toUtf8();
    }
    const QByteArray module = file("Qm_24.so");

private:
    static constexpr const char* productList = "/quill_marsh/android_assets/quillmarsh.xml";

    static QByteArray file(const QString& name) {
        QFile file(SERVED "/" + name);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
};
