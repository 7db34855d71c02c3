#include "shell/links.h"

#include "shell/contactpopup.h"
#include "shell/mail.h"
#include "shell/shell.h"

Links::Links(Shell& shell) : shell_(shell) {
    const Build& build = shell.machine.build;
    const auto addPage = [this](Link link, const QString& page, const Action& opened = {}) {
        const auto open = [this, page, opened] {
            this->open(QUrl(page));
            if (opened) opened();
        };
        add(link, open, [page] { return !page.isEmpty(); });
    };
    addPage(Link::facebook, build.facebookPage);
    addPage(Link::instagram, build.instagramPage);
    addPage(Link::twitter, build.twitterPage);
    addPage(Link::whatsapp, build.whatsappChat);
    addPage(Link::store, build.storePage, [this] { shell_.analytics.logRatingEvent("RateLevel"); });

    const auto addMail = [this](Link link, const QString& address, auto write) {
        const auto open = [this, write] {
            this->open(write(shell_.machine.build, shell_.machine.library.texts()));
        };
        add(link, open, [address] { return !address.isEmpty(); });
    };
    addMail(Link::feedback, build.feedbackMail, feedbackMail);
    addMail(Link::share, build.storePage, recommendation);
    const auto showContacts = [this] { ContactFun1(shell_); };
    add(Link::contact, showContacts, [this] { return canBeContacted(*this); });
}

void Links::add(Link link, Action opens, std::function<bool()> exists) {
    targets_[link] = {std::move(opens), std::move(exists)};
}

void Links::open(Link link) {
    if (!exists(link)) return;
    targets_.at(link).opens();
    shell_.sounds.ClickSound();
}

void Links::connect(Clip& button, Link link) {
    button.show(exists(link));
    button.on(Touch::press, "shell", [this, link] { open(link); });
}

void Links::connect(Clip& screen, std::span<const LinkButton> buttons) {
    for (const auto& [path, link] : buttons) connect(screen[path], link);
}

/// A server may send any address, so only https pages and mails are opened.
void Links::open(const QUrl& page) {
    const bool safe = page.scheme() == "https" || page.scheme() == "mailto";
    if (!safe || !shell_.device.openLink(page)) shell_["serverPanel"].show();
}
