#pragma once
#include <QSet>

#include "engine/case.h"
#include "engine/state.h"
#include "platform/library.h"

/// Looks up every name that a case's tables give to a picture, a label, a text or a sound. What nobody bears
/// is then in MissingNames, with the file and line of the table; so is a variable that a row waits for and
/// nothing counts.
class CaseNames {
public:
    CaseNames(const Case& table, Library& library)
        : table_(table), library_(library), scene_(library.create("gameMc")) {}

    void lookUp() {
        for (const Room& room : table_.rooms) look(room);
        for (const View& view : table_.views) {
            scene_->goTo(table_.rooms.front().scene);
            Clip& window = (*scene_)["panell"];
            window.goTo(view.label);
            if (!window.find("closeBtn")) window["but"];  // the player can leave it
            for (const StepClip& picture : view.pictures) {
                (*scene_)["panell"].goTo(view.label);
                look((*scene_)["panell"], picture);
            }
            look(view.hints);
        }
        for (const CutScene& film : table_.cutScenes) {
            scene_->goTo(film.scene);
            look(*scene_, film.film);
            sound(film.music, {});
            sound(film.ambience, {});
        }
        for (const PuzzleScreen& screen : table_.puzzleScreens) {
            scene_->goTo(screen.scene);
            (*scene_)[screen.puzzle.board];
            counted(screen.solved);
            hint(screen.hint);
            hint(screen.instructions);
        }
        scene_->goTo(table_.rooms.front().scene);
        for (const Story& story : table_.stories) {
            for (const Line& line : story.lines) look((*scene_)[story.panel], line);
            asks(story.when);
            counted(story.read);
        }
        for (const Objective& objective : table_.objectives) {
            text("task." + QString::number(&objective - table_.objectives.data() + 1));
            if (!objective.card.isEmpty()) text(objective.card);
            if (objective.ticked) asks(*objective.ticked);
            asks(objective.reached);
            asks(objective.open);
            counted(objective.state);
        }
        for (const Spent& spent : table_.spent) asks(spent.when);
        for (const Follows& follows : table_.follows) {
            asks(follows.when);
            counted(follows.variable);
        }
        for (const LookedAt& row : table_.lookedAt) {
            (*scene_)["panell"].goTo(row.view);
            asks(row.when);
        }
        for (const auto& places : {table_.start, table_.onwards})
            for (const auto& [when, place] : places) {
                scene_->goTo(place);
                asks(when);
            }
        asks(table_.objectivesKnown);
        asks(table_.achievement);
        if (table_.meterFull) asks(*table_.meterFull);
        for (const QString& variable : asked_ - counted_)
            MissingNames::report(Name(variable), "step that counts " + variable);
    }

private:
    void look(const Room& room) {
        scene_->goTo(room.scene);
        sound(room.music, {});
        sound(room.ambience, {});
        for (const StepClip& picture : room.pictures) look(*scene_, picture);
        for (const Spot& spot : room.spots) {
            asks(spot.done);
            if (spot.marked) asks(*spot.marked);
            (*scene_)[Name("mov" + QString::number(spot.closeUp))];
            for (const auto& [label, when] : spot.shows) {
                (*scene_)[Name("mc" + QString::number(spot.closeUp))].goTo(label);
                asks(when);
            }
        }
        for (const auto& [way, open] : room.ways) {
            (*scene_)[way];
            asks(open);
        }
        for (const auto& [thing, gone] : room.taken) asks(gone);
        look(room.hints);
    }

    /// A part may be there at one step only: so each is looked for where its step stands.
    void look(Clip& around, const StepClip& picture) {
        counted(picture.counts);
        asks(picture.there);
        for (const Step& step : picture.steps) {
            Clip& clip = around[picture.clip];
            if (!step.label.isEmpty()) clip.goTo(step.label);
            answer(step.arrival);
            if (step.own) counted(*step.own);
            std::visit([&](const auto& deed) { look(clip, deed); }, step.deed);
        }
        for (const Cue& cue : picture.cues) {
            around[picture.clip].goTo(cue.at);
            sound(cue.sound);
            answer(says(cue.message));
        }
        around[picture.clip].goTo(1);
        for (const Loop& loop : picture.loops) {
            around[picture.clip][loop.clip].goTo(loop.at);
            sound(loop.sound);
            asks(loop.lasts);
        }
    }

    void look(Clip&, const Rest&) {}
    void look(Clip&, const Leave&) {}
    void look(Clip&, const Open& open) { (*scene_)["panell"].goTo(open.view); }
    void look(Clip&, const PlayOn& deed) { sound(deed.sound); }
    void look(Clip&, const Wait& wait) {
        asks(wait.until);
        answer(wait.otherwise);
        sound(wait.sound);
    }
    void look(Clip& clip, const Tap& tap) {
        if (!tap.on.isEmpty()) clip[tap.on];
        if (!tap.from.isEmpty()) clip.goTo(tap.from);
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
        for (const Collect::Thing& thing : collect.things) {
            look(clip, thing.drop);
            counted(thing.given);
            if (!thing.lies.isEmpty()) clip[thing.lies];
        }
    }
    void look(Clip& clip, const Take& take) {
        for (const Take::Object& object : take.objects) {
            clip[object.clip];
            item(object.item);
            if (object.taken) counted(*object.taken);
        }
    }
    void look(Clip& clip, const Solve& solve) {
        if (!solve.board.isEmpty()) clip[solve.board];
        answer(solve.otherwise);
        sound(solve.sound);
        asks(solve.ready);
        if (!solve.bar) return;
        (*scene_)["panell"][solve.bar->clip];
        if (!solve.bar->slide.isEmpty()) (*scene_)["panell"][solve.bar->slide];
        hint(solve.bar->hint);
    }
    void look(Clip& clip, const Page& page) {
        clip[page.button];
        sound(page.sound);
        sound(page.line.voice);
        text(page.line.text);
        text(page.line.speaker.in("who."));
    }
    void look(Clip& panel, const Line& line) {
        panel.goTo(line.speaker);
        sound(line.voice);
        text(line.text);
        text(line.speaker.in("who."));
    }
    void look(const std::vector<HintRow>& rows) {
        for (const HintRow& row : rows) {
            asks(row.when);
            if (row.hint.kind == Hint::text) hint(row.hint.number);
        }
    }

    void answer(const Answers& answers) {
        for (const Answer& answer : answers) {
            if (!answer.message.isEmpty()) text(answer.message.in("message."));
            sound(answer.rattle);
            asks(answer.when);
        }
    }
    void hint(int number) { text("hint." + QString::number(number)); }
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
        if (!key.isEmpty() && library_.soundFile(key.text() + ending).isEmpty())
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
