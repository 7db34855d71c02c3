#include "shell/contactpopup.h"

#include <algorithm>

#include "shell/shell.h"
#include "ui/row.h"

static constexpr struct {
    const char* button;
    Link link;
} ways[] = {
    {"mailozk", Link::feedback}, {"fbozk", Link::facebook},   {"instaozk", Link::instagram},
    {"tweetozk", Link::twitter}, {"Wappozk", Link::whatsapp},
};

void ContactFun1(Shell& shell) {
    Clip& popup = shell["mailpop"];
    for (const auto& [name, link] : ways)
        if (Clip* button = popup.findWithin(name)) shell.links.connect(*button, link);
    closeGaps(popup);
    popup.show();
}

bool canBeContacted(const Links& links) {
    return std::ranges::any_of(ways, [&links](const auto& way) { return links.exists(way.link); });
}
