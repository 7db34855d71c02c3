#include "shell/productinformation.h"

#include "shell/serverlist.h"

void ProductInformation::load_newgamefun() {
    const QString server = shell_.machine.build.contentServer;
    if (server.isEmpty()) return;
    const QString address =
        server + "quill_marsh/android_assets/quillmarsh.xml?" + QString::number(shell_.clock().now());
    request_ = std::make_unique<Request>(
        shell_.machine.network, address, Request::list, [this, address](const Download& answer) {
            if (answer) processXML(readServerList(*answer, address));
        });
}

void ProductInformation::processXML(const QHash<QString, QString>& list) {
    if (list.isEmpty()) return;
    Configuration& configuration = shell_.configuration;
    shell_.news.update(News::Product{.version1 = list.value("Vessarinev7.id"),
        .newgameavailable = list.value("NewGame.available") == "YES",
        .newvar = list.value("NewGame.var1")});
    configuration.set(saved::upcoming1, list.value("Categorycount.id1").toInt());
    configuration.set(saved::upcoming2, configuration[saved::upcoming1] + 1);
    for (const auto& [key, value] :
        {std::pair{&saved::cate2, list.value("cate2.id")}, {&saved::cate3, list.value("cate3.id")}})
        if (value == "YES" || value == "NO") configuration.set(*key, value);
    configuration.set(saved::swftotal, list.value("swfcount.id").toInt());

    const bool canBeFetched = shell_.links.exists(Link::store);
    if (!shell_.inCase() && shell_.news.isOutdated() && canBeFetched && list.value("UpdatePanel.id") == "YES")
        offerUpdate();
    offerReward();
}

void ProductInformation::offerUpdate() {
    shell_["updatePanel"].show();
    Shell::onPress(shell_["updatePanel.goStoreBtn"], [this] { shell_.links.open(Link::store); });
    shell_.configuration.set(saved::IsUpdateClicked, true);
    shell_.configuration.MainStorage();  // the next start may already be the new version
}

void ProductInformation::offerReward() {
    const bool updated = shell_.configuration[saved::IsUpdateClicked] &&
                         shell_.news.product().version1 == shell_.machine.build.version;
    if (!shell_.shows("Title")) return;
    shell_["rewardPanel"].show(updated);
    Shell::onPress(shell_["rewardPanel.claim"], [this] { ClaimBonus(); });
}

void ProductInformation::ClaimBonus() {
    constexpr int coins = 10;
    shell_["rewardPanel"].hide();
    shell_.configuration.set(saved::IsUpdateClicked, false);
    shell_.economy.add(coins);
    shell_.sounds.ClickSound();
}
