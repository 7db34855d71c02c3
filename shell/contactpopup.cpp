#include "shell/contactpopup.h"

#include <algorithm>

#include "shell/shell.h"
#include "ui/row.h"

static constexpr LinkButton ways[] = {
    {"row.mailozk", Link::feedback},
    {"row.fbozk", Link::facebook},
    {"row.instaozk", Link::instagram},
    {"row.tweetozk", Link::twitter},
    {"row.Wappozk", Link::whatsapp},
};

void ContactFun1(Shell& shell) {
    Clip& popup = shell["mailpop"];
    shell.links.connect(popup, ways);
    closeGaps(popup);
    popup.show();
}

bool canBeContacted(const Links& links) {
    return std::ranges::any_of(ways, [&links](const auto& way) { return links.exists(way.link); });
}
