#include <gtest/gtest.h>

#include <QDomDocument>
#include <QSysInfo>

#include "tests/game.h"
#include "tests/print.h"

namespace {

Build reachable() {
    Build build;
    build.version = "1.4";
    build.feedbackMail = "help@maker.example,one@maker.example,two@maker.example";
    build.storePage = "https://store.example/game?id=7&from=friend";
    build.facebookPage = "https://people.example/maker";
    build.twitterPage = "https://short.example/maker";
    return build;
}

/// The fields of a mail by name, as a mail program shows them. The recipient is "to".
std::map<QString, QString> mail(const QUrl& link) {
    const QByteArray address = link.toEncoded();
    EXPECT_TRUE(address.startsWith("mailto:")) << address.toStdString();
    std::map<QString, QString> fields{{"to", address.mid(7).split('?')[0]}};
    for (const QByteArray& field : address.mid(address.indexOf('?') + 1).split('&'))
        fields[field.split('=')[0]] = QUrl::fromPercentEncoding(field.split('=').value(1));
    return fields;
}

/// The mail's texts straight from the XML file, with all their spaces.
std::map<QString, QString> written(const QString& language) {
    QFile file(SOURCE "/shell/texts/" + language + ".xml");
    QDomDocument catalogue;
    EXPECT_TRUE(file.open(QIODevice::ReadOnly) && catalogue.setContent(&file)) << language.toStdString();
    std::map<QString, QString> texts;
    const QDomNodeList all = catalogue.elementsByTagName("str");
    for (int index = 0; index < all.size(); ++index) {
        const QDomElement text = all.at(index).toElement();
        if (text.attribute("key").startsWith("mail.")) texts[text.attribute("key").mid(5)] = text.text();
    }
    return texts;
}

}  // namespace

TEST(Mail, ToTheMakerIsPreparedInEveryLanguage) {
    Game game(reachable());
    game.goToTitle();
    game.tap("levelbtn");
    for (const QString& language : Texts::languages()) {
        game.machine().library.texts().setLanguage(language);
        game.tap("mailozk");
        auto sent = mail(game.phone().opened);
        EXPECT_EQ(sent["to"], "help@maker.example");
        EXPECT_EQ(sent["cc"], "one@maker.example,two@maker.example");

        auto text = written(language);
        EXPECT_EQ(sent["subject"], text["subject"]);
        const QStringList lines = sent["body"].split('\n');
        EXPECT_EQ(lines, QStringList({text["system"] + QSysInfo::prettyProductName(), text["manufacturer"],
                             text["model"], "", text["greeting"], "", text["game"] + " Quill Marsh ",
                             text["version"] + "1.4", "", text["issue"], text["level"], text["comment"]}));
    }
}

TEST(Mail, LeavesTheRecipientOfARecommendationOpen) {
    Game game(reachable());
    game.goToTitle();
    game.tap("sharebtn");
    EXPECT_EQ(mail(game.phone().opened),
        (std::map<QString, QString>{
            {"to", ""}, {"body", "Download now\nhttps://store.example/game?id=7&from=friend"}}));
}

TEST(Contact, OffersOnlyAddressesThatAreSet) {
    Game game(reachable());
    game.goToTitle();
    game.tap("levelbtn");
    game.tap("contactbtn");
    game.wait(1000);
    EXPECT_FALSE(game.sees("mailpop.instaozk") || game.sees("mailpop.Wappozk"));
    for (const auto& [button, opened] : {std::pair{"mailozk", "mailto:help@maker.example"},
             {"fbozk", "https://people.example/maker"}, {"tweetozk", "https://short.example/maker"}}) {
        game.tap(QString("mailpop.") + button);
        EXPECT_TRUE(game.phone().opened.toString().startsWith(opened)) << button;
    }
    game.tap("mailpop.btnClose");
    EXPECT_FALSE(game.sees("mailpop"));

    Game alone;
    alone.goToTitle();
    EXPECT_FALSE(alone.sees("sharebtn"));
    alone.tap("levelbtn");
    EXPECT_FALSE(alone.sees("contactbtn") || alone.sees("mailozk"));
}
