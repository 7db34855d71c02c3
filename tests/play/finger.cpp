#include "tests/play/finger.h"

#include <algorithm>

static void collect(Clip& clip, const QString& name, std::vector<Clip*>& found) {
    if (!clip.shown() || clip.alphaNow() <= 0.01) return;
    if (clip.name() == name) found.push_back(&clip);
    for (const ClipPointer& child : clip.children()) collect(*child, name, found);
}

std::vector<Clip*> PlayersFinger::all(const QString& path) const {
    std::vector<Clip*> found{&stage_.root()};
    for (const QString& name : path.split('.')) {
        std::vector<Clip*> inside;
        for (Clip* clip : found)
            for (const ClipPointer& child : clip->children()) collect(*child, name, inside);
        std::sort(inside.begin(), inside.end());
        inside.erase(std::unique(inside.begin(), inside.end()), inside.end());
        found = std::move(inside);
    }
    const QRectF canvas(QPointF(), QSizeF(Stage::size));
    std::erase_if(found, [&](Clip* clip) { return !clip->boxOnCanvas().intersects(canvas); });
    return found;
}

Clip& PlayersFinger::see(const QString& path) const {
    const std::vector<Clip*> found = all(path);
    if (found.empty()) throw Refusal{path + " is not on the screen"};
    if (found.size() > 1) throw Refusal{QString::number(found.size()) + " clips on the screen are called " + path +
                                        ": " + found[0]->path() + ", " + found[1]->path()};
    return *found[0];
}

bool PlayersFinger::sees(const QString& path) const { return !all(path).empty(); }

std::optional<QPointF> PlayersFinger::touchable(Clip& clip) const {
    const QRectF box = clip.boxOnCanvas() & QRectF(QPointF(), QSizeF(Stage::size));
    constexpr int steps = 24;
    const double across = std::max(4.0, box.width() / steps), down = std::max(4.0, box.height() / steps);
    std::vector<QPointF> points;
    QPointF middle;
    for (double y = box.top() + down / 2; y < box.bottom(); y += down)
        for (double x = box.left() + across / 2; x < box.right(); x += across) {
            const Clip* under = stage_.under({x, y});
            if (!under || !under->isInside(clip)) continue;
            points.push_back({x, y});
            middle += points.back();
        }
    if (points.empty()) return {};
    middle /= double(points.size());
    return *std::min_element(points.begin(), points.end(), [&](QPointF a, QPointF b) {
        return (a - middle).manhattanLength() < (b - middle).manhattanLength();
    });
}

void PlayersFinger::tap(const QString& path) {
    Clip& clip = see(path);
    const auto at = touchable(clip);
    if (!at) {
        const Clip* over = stage_.under(clip.boxOnCanvas().center());
        throw Refusal{path + " can't be pressed: " + (over ? "covered by " + over->path() : QString("input is off there"))};
    }
    tap(*at);
}

void PlayersFinger::tap(QPointF at) {
    constexpr int touch = 60;   // milliseconds, as fingers are
    stage_.press(at);
    clock_.advance(touch);
    stage_.release(at);
    clock_.advance(1);
}

void PlayersFinger::drag(QPointF from, QPointF to) {
    constexpr int steps = 12;
    stage_.press(from);
    for (int i = 1; i <= steps; ++i) {
        clock_.advance(1000 / Clock::framesPerSecond + 1);
        stage_.moveTo(from + (to - from) * i / steps);
    }
    clock_.advance(100);
    stage_.release(to);
    clock_.advance(1);
}
