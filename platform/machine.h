#pragma once
#include "platform/mixer.h"
#include "platform/module.h"
#include "platform/network.h"
#include "platform/settings.h"
#include "platform/stage.h"
#include "platform/storage.h"

/// Settings that differ between builds. Tests set their own.
struct Build {
    QString version = settings::version;
    Module::Trust trust = Module::Trust::ofBuild();
    QString applicationId = settings::applicationId;
    bool developerTools = settings::developerTools;
    QString levelFolder = settings::levelFolder;
    QString testLevelFolder = settings::testLevelFolder;
    QString contentServer = settings::contentServer;
    QString makerPage = settings::makerPage;
    QString storePage = settings::storePage;
    QString facebookPage = settings::facebookPage;
    QString instagramPage = settings::instagramPage;
    QString twitterPage = settings::twitterPage;
    QString whatsappChat = settings::whatsappChat;
    QString feedbackMail = settings::feedbackMail;
    QString analyticsServer = settings::analyticsServer;
    QString promotionServer = settings::promotionServer;
    std::vector<settings::SolutionVideo> solutionVideos{
        settings::solutionVideos.begin(), settings::solutionVideos.end()};
    QString accountCodes = settings::accountCodes;
    QString accountTokens = settings::accountTokens;
    QString accountClient = settings::accountClient;
    QString accountScope = settings::accountScope;
    QString savedCopy = settings::savedCopy;
    QString rankingScore = settings::rankingScore;
    QString rankingPage = settings::rankingPage;
    QStringList otherGames{settings::otherGames.begin(), settings::otherGames.end()};
    std::vector<settings::OtherGame> newsGames1{settings::newsGames1.begin(), settings::newsGames1.end()};
    std::vector<settings::OtherGame> newsGames2{settings::newsGames2.begin(), settings::newsGames2.end()};
};

/// Everything that the game runs on. `main`, the play driver and the tests each make their own.
struct Machine {
    explicit Machine(const QString& dataFolder, Mixer::Output output = Mixer::Output::device, Build kind = {})
        : mixer(clock, output), storage(dataFolder), build(std::move(kind)) {}

    /// Pauses pictures, time and sound until the result is released. Then they resume where they were.
    [[nodiscard]] Hold hold() { return std::make_shared<std::pair<Hold, Hold>>(clock.hold(), mixer.hold()); }

    Clock clock;
    Library library{clock};
    Stage stage{library};
    Mixer mixer;
    Storage storage;
    Network network;
    Build build;
};
