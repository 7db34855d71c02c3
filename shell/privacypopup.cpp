#include "shell/privacypopup.h"

#include <algorithm>

#include "shell/shell.h"

/// What the pop-up can say. A sentence is shown only if this build has one of its addresses.
static const struct {
    int page;
    const char* key;
    std::vector<QString Build::*> addresses;
} sentences[] = {
    {1, "privacy.requests", {&Build::levelFolder, &Build::contentServer, &Build::promotionServer}},
    {1, "privacy.events", {&Build::analyticsServer}},
    {1, "privacy.unmarked",
        {&Build::levelFolder, &Build::contentServer, &Build::promotionServer, &Build::analyticsServer}},
    {2, "privacy.copy", {&Build::savedCopy}},
    {2, "privacy.ranking", {&Build::rankingScore}},
    {2, "privacy.mail", {&Build::feedbackMail, &Build::storePage}},
};

/// The sentences of a page that are true of this build. May be empty.
static QStringList written(int page, const Build& build, const Texts& texts) {
    QStringList said;
    for (const auto& sentence : sentences) {
        const auto isSet = [&build](QString Build::* address) { return !(build.*address).isEmpty(); };
        if (sentence.page == page && std::ranges::any_of(sentence.addresses, isSet))
            said << texts.get(sentence.key);
    }
    return said;
}

/// Slides to the other page. Both arrows are hidden meanwhile; then the other one appears.
static void turnPage(Clip& popup, const Name& arrow, const Name& other, double way) {
    constexpr int slide = 500;
    Clip& strip = popup["mc"];
    popup[arrow].hide();
    strip.tween({.x = strip.x() + way}, slide, [&popup, other] { popup[other].show(); });
}

void ShowPrivacyPop(Shell& shell) {
    constexpr double pageWidth = 880;
    const Build& build = shell.machine.build;
    const Texts& texts = shell.machine.library.texts();
    QStringList first = written(1, build, texts);
    if (shell.videos.exist()) first << texts.get("privacy.videos");
    const QStringList second = written(2, build, texts);
    const bool nothing = first.isEmpty() && second.isEmpty();

    shell.sounds.ClickSound();
    Clip& popup = shell["privacy"];
    popup["mc"].restore();
    popup["mc.page1"].setText(nothing ? texts.get("privacy.nothing") : first.join("\n\n"));
    popup["mc.page2"].setText(second.join("\n\n"));
    if (first.isEmpty() && !nothing) popup["mc"].set({.x = popup["mc"].x() - pageWidth});
    shell.links.connect(popup["mc.ct"], Link::feedback);
    popup["nxt"].show(!first.isEmpty() && !second.isEmpty());
    popup["prev"].hide();
    Shell::onPress(popup["nxt"], [&popup] { turnPage(popup, "nxt", "prev", -pageWidth); });
    Shell::onPress(popup["prev"], [&popup] { turnPage(popup, "prev", "nxt", pageWidth); });
    Shell::onPress(popup["cls"], [&popup] { popup.hide(); });
    popup.show();
}
