#include "engine/roompicture.h"

#include "engine/play.h"

static Name hotspot(int closeUp) { return Name("mov" + QString::number(closeUp)); }
static Name picture(int closeUp) { return Name("mc" + QString::number(closeUp)); }

const State& RoomPicture::state() const { return play_.state(); }

void RoomPicture::enter() {
    refresh();
    pictures_.open(play_, play_.room()->pictures);
}

void RoomPicture::refresh() {
    const Room& room = *play_.room();
    for (const Spot& spot : room.spots) showSpot(spot);
    for (const auto& [thing, gone] : room.taken)
        if (Clip* clip = play_.scene().find(thing)) clip->show(!gone.isTrue(state()));
    for (const auto& [scene, open] : room.ways) showWay(scene, open.isTrue(state()));
}

void RoomPicture::showSpot(const Spot& spot) {
    Clip& area = play_.scene()[hotspot(spot.closeUp)];
    area.show(isOpen(spot));
    area.on(Touch::press, "open", [this, number = spot.closeUp] { play_.overlay.openCloseUp(number); });
    for (auto row = spot.shows.rbegin(); row != spot.shows.rend(); ++row)
        if (row->second.isTrue(state())) return play_.scene()[picture(spot.closeUp)].goTo(row->first);
}

void RoomPicture::showWay(const Name& scene, bool open) {
    Clip& way = play_.scene()[scene];
    way.show(open);
    way.on(Touch::press, "go", [this, scene] {
        if (play_.overlay.isOpen()) return;
        play_.sounds.play("Marrowsnd");
        play_.goTo(scene);
    });
}

const Room* RoomPicture::roomOf(int closeUp) const {
    for (const Room& room : play_.table().rooms)
        for (const Spot& spot : room.spots)
            if (spot.closeUp == closeUp) return &room;
    return nullptr;
}

const Spot* RoomPicture::spot(int closeUp) const {
    for (const Room& room : play_.table().rooms)
        for (const Spot& spot : room.spots)
            if (spot.closeUp == closeUp) return &spot;
    return nullptr;
}

bool RoomPicture::isOpen(const Name& way) const {
    for (const auto& [scene, open] : play_.room()->ways)
        if (scene.text() == way.text()) return open.isTrue(state());
    return false;
}

std::vector<QPointF> RoomPicture::marks() const {
    std::vector<QPointF> marks = pictures_.spots();
    const auto mark = [&](const Name& clip) { marks.push_back(play_.scene()[clip].boxOnCanvas().center()); };
    for (const Spot& spot : play_.room()->spots)
        if (spot.marked ? spot.marked->isTrue(state()) : isOpen(spot)) mark(hotspot(spot.closeUp));
    for (const auto& [scene, open] : play_.room()->ways)
        if (open.isTrue(state())) mark(scene);
    return marks;
}
