#include "platform/look.h"

#include <QDir>
#include <QFileInfo>
#include <QTextStream>

#include "platform/screen.h"

namespace {

/// The first clip that has the label. A number stands for a frame.
Clip* firstWith(Clip& clip, const QString& label) {
    const int frame = label.toInt();
    if (clip.hasLabel(label) || (frame > 1 && frame <= clip.frames())) return &clip;
    for (const ClipPointer& child : clip.children())
        if (Clip* found = firstWith(*child, label)) return found;
    return nullptr;
}

/// Plays the film up to that frame, so that what began earlier, such as a flash, is over by then.
void playTo(Clip& clip, Clock& clock, int frame) {
    for (clip.playFrom(1); clip.playing() && clip.frame() < frame;) clock.advance(1);
}

bool pose(Clip& view, Clock& clock, const QString& wish) {
    const QString label = wish.section(':', -1).section('+', 0, 0);
    Clip* around = wish.contains(':') ? view.find(wish.section(':', 0, 0)) : &view;
    Clip* clip = around ? firstWith(*around, label) : nullptr;
    if (!clip) return false;
    if (!clip->hasLabel(label)) return playTo(*clip, clock, label.toInt()), true;
    if (!wish.contains('+')) return clip->goTo(label), true;
    clip->playFrom(label);
    clock.advance(wish.section('+', 1).toInt());
    return true;
}

/// Adds the folders with the pictures that `file` may use: those of its own module, of the application and of
/// the interface that all cases share.
void addModules(Library& library, const QFileInfo& file) {
    QDir module = file.dir();
    module.cdUp();
    QDir project = module;
    while (!project.exists("ui/art") && project.cdUp()) {
    }
    library.add(project.filePath("ui"));
    library.add(project.filePath("shell"));
    library.add(module.path());
}

}  // namespace

int look(const QStringList& arguments) {
    QTextStream out(stdout), error(stderr);
    const QFileInfo file(arguments.value(0));
    if (!file.exists()) return error << "no such picture: " << file.filePath() << "\n", 1;
    Clock clock;
    Library library(clock);
    addModules(library, QFileInfo(file.absoluteFilePath()));
    Stage stage(library);
    Clip& view = stage.root().add(library.create(file.completeBaseName()));
    if (const auto symbol =
            library.symbol(file.completeBaseName())) {  // pictures of other sizes are scaled and centred
        const QRectF& box = symbol->viewBox;
        if (box.size() != QSizeF(Stage::size)) {
            const double scale =
                std::min(Stage::size.width() / box.width(), Stage::size.height() / box.height()) * 0.9;
            view.set({.x = Stage::size.width() / 2. - box.center().x() * scale,
                .y = Stage::size.height() / 2. - box.center().y() * scale,
                .scaleX = scale,
                .scaleY = scale});
        }
    }
    for (const QString& wish : arguments.mid(1))
        if (!pose(view, clock, wish)) error << "nothing in it has " << wish << "\n";

    Screen screen(stage);
    screen.resize(Stage::size);
    while (screen.needsPainting()) screen.paint();
    for (const QString& missing : MissingNames::take()) error << missing << "\n";
    QDir().mkpath("build/look");
    const QString name =
        "build/look/" + file.completeBaseName() +
        QString(arguments.mid(1).join('-')).replace(':', '-').prepend(arguments.size() > 1 ? "-" : "") +
        ".png";
    if (!screen.image().save(name)) return error << "can't write " << name << "\n", 1;
    out << QFileInfo(name).absoluteFilePath() << "\n";
    return 0;
}
