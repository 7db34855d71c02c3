#pragma once
#include <QSet>

#include "engine/rules.h"
#include "platform/library.h"

/// Looks up every picture, label, text and sound that a case's tables name. MissingNames then lists the
/// missing ones, with the file and line of the table. It also lists variables that a row waits for, but that
/// no step counts.
class CaseNames {
public:
    CaseNames(const Case& table, Library& library)
        : table_(table), library_(library), scene_(library.create("gameMc")) {}

    void lookUp() {
        for (const Room& room : table_.rooms) look(room);
        for (const View& view : table_.views) look(view);
        for (const Scene& scene : table_.scenes) look(scene);
        // Panels are hidden only once, at the start, so they must exist in every scene.
        for (const Scene& scene : table_.scenes) {
            scene_->goTo(scene.scene);
            for (const Story& story : table_.stories) (*scene_)[story.panel];
        }
        scene_->goTo(table_.rooms.front().scene);
        for (const Story& story : table_.stories) {
            for (const Line& line : story.lines) look((*scene_)[story.panel], line);
            for (const Name& place : story.places) look(place);
            asks(story.when);
            counted(story.read);
        }
        for (const Objective& objective : table_.objectives) {
            text("task." + QString::number(&objective - table_.objectives.data() + 1));
            if (!objective.card.isEmpty()) text(objective.card);
            answer(says(objective.remark));
            asks(objective.ticked.value_or(always()));
            asks(objective.reached);
            asks(objective.open.value_or(always()));
            counted(objective.state);
        }
        for (const Spent& spent : table_.spent) asks(spent.when);
        for (const Follows& follows : table_.follows) {
            asks(follows.when);
            counted(follows.mark.variable);
        }
        for (const LookedAt& row : table_.lookedAt) {
            look(row.view);
            asks(row.when);
            item(row.item);
            if (!row.early.isEmpty()) text(row.early.in("message."));
        }
        for (const auto& rows : {table_.start, table_.onwards})
            for (const Leads& row : rows) {
                look(row.place);
                asks(row.when);
            }
        asks(table_.objectivesKnown);
        counted(task1);
        asks(table_.achievement);
        asks(table_.meter.full.value_or(always()));
        for (const QString& variable : asked_ - counted_)
            MissingNames::report(Name(variable), "step that counts " + variable);
    }

private:
    /// Checks a place that a row names: it must be a view, or a label of the whole scene.
    void look(const Name& place) {
        const bool isView = std::any_of(table_.views.begin(), table_.views.end(),
            [&](const View& view) { return view.label.text() == place.text(); });
        if (!isView && !scene_->hasLabel(place))
            MissingNames::report(place, "room, scene or view \"" + place.text() + '"');
    }

    /// Checks the texts in a picture. If one is missing, the screen would show its key instead.
    void texts(const Clip& picture, const Name& place) {
        const Part* part = picture.part();
        if (part && part->kind == Part::text && !part->style.key.isEmpty()) text(place.as(part->style.key));
        for (const ClipPointer& child : picture.children()) texts(*child, place);
    }

    void look(const Room& room) {
        scene_->goTo(room.scene);
        texts(*scene_, room.scene);
        sound(room.music, {});
        sound(room.ambience, {});
        sound(room.welcome);
        for (const StepClip& picture : room.pictures) look(*scene_, *scene_, picture);
        for (const Spot& spot : room.spots) {
            asks(spot.open.value_or(always()));
            asks(spot.marked.value_or(always()));
            (*scene_)[spotOf(spot.closeUp)];
            look(room.scene.as(closeUpLabel(spot.closeUp)));
        }
        for (const Shows& row : room.shows) {
            scene_->goTo(room.scene);
            // This clip may be inside another one, and exist only at some of its labels.
            for (const Shows& around : room.shows)
                if (row.clip.text().startsWith(around.clip.text() + '.') && !(*scene_).find(row.clip))
                    (*scene_)[around.clip].goTo(around.label);
            Clip& clip = (*scene_)[row.clip];
            if (!row.label.isEmpty()) clip.goTo(row.label);
            asks(row.when);
        }
        for (const Way& way : room.ways) {
            (*scene_)[way.to];
            look(way.to);
            asks(way.open);
            asks(way.marked);
        }
        look(room.hints);
    }

    void look(const View& view) {
        const ClipPointer shown = library_.create(pictureOf(view.label));
        texts(*shown, view.label);
        for (const StepClip& row : view.pictures) look(*shown, *shown, row);
        look(view.hints);
    }

    void look(const Scene& scene) {
        scene_->goTo(scene.scene);
        texts(*scene_, scene.scene);
        look(*scene_, *scene_, scene.picture);
        if (!scene.back.isEmpty()) (*scene_)["butt"];
        for (const Name& place : {scene.next, scene.opens, scene.back})
            if (!place.isEmpty()) look(place);
        sound(scene.music.value_or(""), {});
        sound(scene.ambience, {});
    }

    /// Finds a clip that may exist only on some frames of the enclosing clip: tries them one by one.
    static Clip& appearing(Clip& around, const Name& path) {
        Clip* outer = around.find(path.text().section('.', 0, -2));
        for (int frame = 1; outer && !around.find(path) && frame <= outer->frames(); ++frame)
            outer->goTo(frame);
        return around[path];
    }

    /// Looks for each part at its own step, because it may exist only there.
    void look(Clip& view, Clip& around, const StepClip& picture) {
        counted(picture.counts);
        asks(picture.existsWhen);
        const auto clip = [&]() -> Clip& {
            return picture.clip.isEmpty() ? around : appearing(around, picture.clip);
        };
        if (!picture.startOverButton.isEmpty()) view[picture.startOverButton];
        for (const Step& step : picture.steps) {
            if (!step.label.isEmpty()) clip().goTo(step.label);
            answer(step.arrival);
            if (step.own) counted(step.own->variable);
            if (step.help) hint(step.help->text);
            if (step.help && step.help->picture) view[step.help->picture->name];
            const auto demands = demandsOf(step);
            const auto shared = std::count_if(
                demands.begin(), demands.end(), [](const Demand& demand) { return !demand.mark; });
            if (shared > 1)
                MissingNames::report(
                    step.label, "variable for each but one of the things at " + step.label.text());
            if (const auto* solve = std::get_if<Solve>(&step.deed); solve && solve->bar) {
                if (!solve->bar->clip.isEmpty()) view[solve->bar->clip];
                hint(solve->bar->explains);
            }
            std::visit([&](const auto& deed) { look(clip(), deed); }, step.deed);
        }
        for (const Cue& cue : picture.cues) {
            clip().goTo(cue.at);
            sound(cue.sound);
            answer(says(cue.message));
        }
        clip().goTo(1);
        for (const Loop& loop : picture.loops) {
            clip()[loop.clip].goTo(loop.at);
            sound(loop.sound);
            asks(loop.lasts);
        }
    }

    void look(Clip&, const Rest& rest) { answer(rest.otherwise); }
    void look(Clip&, const Stay&) {}
    void look(Clip&, const Leave&) {}
    void look(Clip&, const Open& open) { look(open.place); }
    void look(Clip& clip, const Enter& enter) {
        if (!enter.on.isEmpty()) clip[enter.on];
        asks(enter.ready);
        answer(enter.otherwise);
        look(enter.scene);
    }
    void look(Clip& clip, const Lever& lever) {
        for (const char* side : {"a1", "a2"}) {
            clip.goTo(side);
            clip[side];
        }
        clip.goTo("a3");
        sound(lever.sound);
    }
    void look(Clip&, const PlayOn& deed) { sound(deed.sound); }
    void look(Clip&, const Wait& wait) {
        asks(wait.until);
        answer(wait.otherwise);
        sound(wait.sound);
    }
    void look(Clip& clip, const Tap& tap) {
        if (!tap.on.isEmpty()) clip[tap.on];
        if (!tap.from.isEmpty()) clip.goTo(tap.from);
        answer(tap.otherwise);
        asks(tap.ready);
        sound(tap.sound);
    }
    void look(Clip& clip, const Drop& drop) {
        if (!drop.on.isEmpty()) clip[drop.on];
        answer(drop.otherwise);
        sound(drop.sound);
        item(drop.item);
        asks(drop.ready);
    }
    void look(Clip& clip, const Collect& collect) {
        for (const Collect::Entry& entry : collect.entries) {
            look(clip, entry.drop);
            counted(entry.given.variable);
            if (!entry.lies.isEmpty()) clip[entry.lies];
        }
    }
    void look(Clip& clip, const Take& take) {
        for (const Take::Pickup& pickup : take.pickups) {
            clip[pickup.clip];
            item(pickup.item);
            if (pickup.taken) counted(pickup.taken->variable);
        }
    }
    void look(Clip& clip, const Solve& solve) {
        if (!solve.board.isEmpty()) clip[solve.board];
        answer(solve.otherwise);
        sound(solve.sound);
        sound(solve.skipSound.value_or(""));
        asks(solve.ready);
    }
    void look(Clip& clip, const Page& page) {
        clip[page.button];
        sound(page.sound);
        look(clip, page.line);
    }
    void look(Clip& panel, const Line& line) {
        panel["talk"].goTo(line.speaker);
        panel["talk.person"].goTo(line.mood);
        if (!line.evidence.isEmpty()) library_.symbol(line.evidence);
        sound(line.voice);
        text(line.text);
        text(line.speaker.in("who."));
    }
    void look(const std::vector<HintRow>& rows) {
        for (const HintRow& row : rows) asks(row.when);
    }

    void answer(const Answers& answers) {
        for (const Answer& answer : answers) {
            if (!answer.message.isEmpty()) text(answer.message.in("message."));
            sound(answer.rattle);
            asks(answer.when);
        }
    }
    void hint(const Name& word) { text(word.in("hint.")); }
    void item(Item item) {
        library_.symbol(Name("item" + QString::number(item.id)));
        text("item." + QString::number(item.id));
    }
    void text(const QString& key) { text(Name(key)); }
    void text(const Name& key) {
        if (!library_.texts().has(key)) MissingNames::report(key, "text \"" + key.text() + '"');
    }
    void sound(const Name& key) { sound(key, '_' + QString::number(table_.number)); }
    void sound(const Name& key, const QString& ending) {
        if (!key.isEmpty() && library_.soundFile(key.text(), ending).isEmpty())
            MissingNames::report(key, "sound \"" + key.text() + ending + '"');
    }

    void asks(const Condition& condition) {
        for (const Variable variable : condition.variables()) asked_ << variable.name;
    }
    void counted(Variable variable) { counted_ << variable.name; }

    const Case& table_;
    Library& library_;
    ClipPointer scene_;
    QSet<QString> asked_, counted_{toturial1.name};
};
