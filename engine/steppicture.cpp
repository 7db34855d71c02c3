#include "engine/steppicture.h"

#include <algorithm>

#include "engine/play.h"

StepPicture::StepPicture(Play& play, const StepClip& table, QString around)
    : play_(play), table_(table), around_(std::move(around)) {}

QString StepPicture::pathOf(const Name& part) const {
    QStringList path{around_, table_.clip, part};
    path.removeAll({});
    return path.join('.');
}

Clip& StepPicture::part(const Name& name) const {
    const QString path = pathOf(name);
    if (path.isEmpty()) return play_.scene();
    if (Clip* found = play_.scene().find(path)) return *found;
    return (name.isEmpty() ? view() : part(""))[name.isEmpty() ? table_.clip : name];  // reports a bad name
}

Clip& StepPicture::view() const { return around_.isEmpty() ? play_.scene() : play_.scene()[Name(around_)]; }

void StepPicture::show(size_t step) const {
    clip().stop();
    if (const Name& label = table_.steps[step].label; !label.isEmpty()) clip().goTo(label);
    showItems(step);
    if (!table_.startOverButton.isEmpty()) view()[table_.startOverButton].show(step > 0);
    showSolved(step);
}

/// Hides items that were taken, and shows those that were brought. Parts that belong to one step are visible
/// only at that step.
void StepPicture::showItems(size_t step) const {
    const auto show = [](Clip& around, const Name& part, bool there) {
        if (Clip* clip = part.isEmpty() ? nullptr : around.find(part)) clip->show(there);
    };
    for (size_t i = 0; i < table_.steps.size(); ++i) {
        const auto open = StepState(table_, play_.state()).open(i);
        const auto isOpen = [&open](const Name& on) {
            return std::any_of(open.begin(), open.end(),
                [&](const Demand& demand) { return demand.on.text() == on.text(); });
        };
        const Deed& deed = table_.steps[i].deed;
        if (const auto* take = std::get_if<Take>(&deed))
            for (const Take::Pickup& pickup : take->pickups) show(clip(), pickup.clip, isOpen(pickup.clip));
        if (const auto* collect = std::get_if<Collect>(&deed))
            for (const Collect::Entry& entry : collect->entries) showBrought(entry);
        if (const auto* enter = std::get_if<Enter>(&deed))
            show(clip(), enter->on, i == step && !open.empty() && enter->ready.isTrue(play_.state()));
        if (const auto* solve = std::get_if<Solve>(&deed); solve && solve->bar)
            show(view(), solve->bar->clip, false);
        if (const auto& help = table_.steps[i].help; help && help->picture)
            show(view(), help->picture->name, false);
    }
}

/// A part without its own frames has the enclosing picture's labels, but can't show an arrival.
Clip* StepPicture::arrivalOf(const Collect::Entry& entry) const {
    Clip* lies = entry.lies.isEmpty() ? nullptr : clip().find(entry.lies);
    return lies && lies->hasLabel("a2") && !lies->symbol()->follows ? lies : nullptr;
}

void StepPicture::showBrought(const Collect::Entry& entry) const {
    const bool given = play_.state()[entry.given.variable] >= entry.given.value;
    if (Clip* lies = arrivalOf(entry))
        lies->goTo(given ? "a2" : "a1");
    else if (Clip* there = entry.lies.isEmpty() ? nullptr : clip().find(entry.lies))
        there->show(given);
}

/// Shows the solutions of puzzles that are still visible, because the picture has kept the same label.
void StepPicture::showSolved(size_t step) const {
    const StepState steps(table_, play_.state());
    for (size_t i = 0; i <= step; ++i)
        if (const auto* solve = std::get_if<Solve>(&table_.steps[i].deed);
            solve && steps.isDone(i) && table_.steps[i].label.text() == table_.steps[step].label.text())
            PuzzleRunner(play_, *solve, pathOf(solve->board), around_, {}).showSolved();
}
