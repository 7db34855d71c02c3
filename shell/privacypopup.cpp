#include "shell/privacypopup.h"

#include <algorithm>

#include "shell/mail.h"
#include "shell/shell.h"

/// A sentence is true only of a build that has one of its addresses.
static const struct {
    int page;
    const char* key;
    std::vector<QString Build::*> addresses;
} sentences[] = {
    {1, "privacy.requests", {&Build::levelFolder, &Build::contentServer, &Build::promotionServer}},
    {1, "privacy.events", {&Build::analyticsServer}},
    {1,
     "privacy.unmarked",
     {&Build::levelFolder, &Build::contentServer, &Build::promotionServer, &Build::analyticsServer}},
    {2, "privacy.copy", {&Build::savedCopy}},
    {2, "privacy.ranking", {&Build::rankingScore}},
    {2, "privacy.mail", {&Build::feedbackMail, &Build::storePage}},
};

/// Those that have something to say.
static QStringList writtenPages(const Build& build, const Texts& texts) {
    QStringList pages;
    for (const int page : {1, 2}) {
        QStringList said;
        for (const auto& sentence : sentences) {
            const auto isSet = [&build](QString Build::*address) { return !(build.*address).isEmpty(); };
            if (sentence.page == page && std::ranges::any_of(sentence.addresses, isSet))
                said << texts.get(sentence.key);
        }
        if (!said.isEmpty()) pages << said.join("\n\n");
    }
    return pages.isEmpty() ? QStringList{texts.get("privacy.nothing")} : pages;
}

/// Either arrow is gone while the pages slide, and then the other one is there.
static void turnPage(Clip& popup, const Name& arrow, const Name& other, double way) {
    constexpr int slide = 500;
    Clip& strip = popup["mc"];
    popup[arrow].hide();
    strip.tween({.x = strip.x() + way}, slide, [&popup, other] { popup[other].show(); });
}

void ShowPrivacyPop(Shell& shell) {
    constexpr double pageWidth = 600;
    const Build& build = shell.machine.build;
    const Texts& texts = shell.machine.library.texts();
    const QStringList pages = writtenPages(build, texts);

    shell.sounds.ClickSound();
    Clip& popup = shell["privacy"];
    popup["mc"].restore();
    popup["mc.page1"].setText(pages[0]);
    popup["mc.page2"].setText(pages.value(1));
    popup["mc.ct"].show(shell.links.exists(Link::feedback));
    popup["nxt"].show(pages.size() > 1);
    popup["prev"].hide();
    Shell::onPress(popup["nxt"], [&popup] { turnPage(popup, "nxt", "prev", -pageWidth); });
    Shell::onPress(popup["prev"], [&popup] { turnPage(popup, "prev", "nxt", pageWidth); });
    Shell::onPress(popup["mc.ct"], [&] { shell.links.open(feedbackMail(build, texts)); });
    Shell::onPress(popup["cls"], [&popup] { popup.hide(); });
    popup.show();
}
