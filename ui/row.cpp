#include "ui/row.h"

#include <QRegularExpression>
#include <algorithm>

#include "platform/clip.h"

static double drawnAt(const Clip* button) { return button->placeAsDrawn().dx(); }

/// `towards` is 0 for the left end, 1 for the right one.
static void closeUp(Clip& row, double towards) {
    std::vector<Clip*> buttons;
    for (const ClipPointer& child : row.children())
        if (!child->name().isEmpty() && child->part()) buttons.push_back(child.get());
    if (buttons.empty()) return;
    std::ranges::sort(buttons, {}, drawnAt);
    const double first = drawnAt(buttons.front()), width = drawnAt(buttons.back()) - first;
    const double distance = width / std::max(1.0, double(buttons.size()) - 1);

    const auto gaps = std::erase_if(buttons, [](const Clip* button) { return !button->shown(); });
    double x = first + double(gaps) * distance * towards;
    for (Clip* button : buttons) {
        button->set({.x = x});
        x += distance;
    }
    row.show(!buttons.empty());
}

void closeGaps(Clip& around) {
    static const QRegularExpression rowName("(^row|Row)(Left|Right)?$");
    if (const auto row = rowName.match(around.name()); row.hasMatch())
        closeUp(around, row.captured(2) == "Left" ? 0 : row.captured(2) == "Right" ? 1 : 0.5);
    for (const ClipPointer& child : around.children()) closeGaps(*child);
}
