#include "ui/row.h"

#include <QRegularExpression>
#include <algorithm>

#include "platform/clip.h"

static QPointF drawnAt(const Clip* button) {
    const QTransform place = button->transformAsDrawn();
    return {place.dx(), place.dy()};
}

static bool comesBefore(const Clip* one, const Clip* other) {
    const QPointF way = drawnAt(other) - drawnAt(one);
    return way.x() + way.y() > 0;
}

/// `towards` says where the buttons close up: 0 at the left or upper end, 1 at the other, 0.5 in the middle.
static void closeUp(Clip& row, double towards) {
    std::vector<Clip*> buttons;
    for (const ClipPointer& child : row.children())
        if (!child->name().isEmpty() && child->part()) buttons.push_back(child.get());
    if (buttons.empty()) return;
    std::ranges::sort(buttons, comesBefore);
    const QPointF first = drawnAt(buttons.front());
    const QPointF step = (drawnAt(buttons.back()) - first) / std::max(1.0, double(buttons.size()) - 1);

    const auto gaps = std::erase_if(buttons, [](const Clip* button) { return !button->shown(); });
    QPointF at = first + double(gaps) * towards * step;
    for (Clip* button : buttons) {
        button->set({.x = at.x(), .y = at.y()});
        at += step;
    }
    row.show(!buttons.empty());
}

void closeGaps(Clip& around) {
    static const QRegularExpression rowName("(^row|Row)(Left|Right)?$");
    if (const auto row = rowName.match(around.name()); row.hasMatch())
        closeUp(around, row.captured(2) == "Left" ? 0 : row.captured(2) == "Right" ? 1 : 0.5);
    for (const ClipPointer& child : around.children()) closeGaps(*child);
}
