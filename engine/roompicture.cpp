#include "engine/roompicture.h"

#include <set>

#include "engine/play.h"

void RoomPicture::enter() {
    refresh();
    welcome();
}

void RoomPicture::welcome() {
    const Room* room = play_.room();
    if (room && room->welcomes.isTrue(play_.state())) play_.sounds.playLevel(room->welcome);
}

void RoomPicture::refresh() {
    const Room& room = *play_.room();
    for (const Spot& spot : room.spots) showSpot(spot);
    for (const Way& way : room.ways) showWay(way);
    std::set<QString> known;
    for (const Shows& row : room.shows)
        if (known.insert(row.clip.text()).second) showClip(row.clip);
    pictures_.open(play_, play_.rules().pictures({room.scene.text(), {}}));
}

/// The clip may be missing now: it can be inside another clip that has it only at some labels.
void RoomPicture::showClip(const Name& name) {
    Clip* clip = play_.scene().find(name);
    if (!clip) return;
    const Shows* shown = nullptr;
    for (const Shows& row : play_.room()->shows)
        if (row.clip.text() == name.text() && row.when.isTrue(play_.state())) shown = &row;
    clip->show(!shown || !shown->label.isEmpty());
    if (shown && !shown->label.isEmpty()) clip->goTo(shown->label);
}

void RoomPicture::showSpot(const Spot& spot) {
    Clip& area = play_.scene()[spotOf(spot.closeUp)];
    area.show(play_.rules().isOpen(spot));
    area.setSecret(true);
    area.on(Touch::press, "open", [this, number = spot.closeUp](const Finger& finger) {
        if (play_.overlay.hadCloseButtonAt(finger.at) || play_.stories.isAboutToOpen()) return;
        play_.overlay.openCloseUp(number);
    });
}

void RoomPicture::showWay(const Way& way) {
    Clip& arrow = play_.scene()[way.to];
    arrow.show(play_.rules().isOpen(way));
    arrow.on(Touch::press, "go", [this, to = way.to] {
        if (play_.overlay.isOpen()) return;
        play_.sounds.play("Marrowsnd");
        play_.goTo(to);
    });
}

/// An item can't be used from a distance, but the player has the right idea: the close-up opens.
bool RoomPicture::bring(Item item, QPointF at) const {
    if (!play_.room() || play_.overlay.isOpen()) return false;
    for (const Spot& spot : play_.room()->spots) {
        if (!play_.scene()[spotOf(spot.closeUp)].boxOnCanvas().contains(at) ||
            !play_.rules().takes(spot, item))
            continue;
        play_.overlay.openCloseUp(spot.closeUp);
        return true;
    }
    return false;
}

std::vector<QPointF> RoomPicture::marks() const {
    std::vector<QPointF> marks = pictures_.spots();
    const auto mark = [&](const Name& clip) { marks.push_back(play_.scene()[clip].boxOnCanvas().center()); };
    for (const Spot& spot : play_.room()->spots)
        if (play_.rules().isMarked(spot)) mark(spotOf(spot.closeUp));
    for (const Way& way : play_.room()->ways)
        if (play_.rules().isMarked(way)) mark(way.to);
    return marks;
}
