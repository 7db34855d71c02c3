#include <gtest/gtest.h>

#include <QDir>

#include "platform/screen.h"

/// A player may look at a room for minutes, and everything that is painted meanwhile drains the phone's
/// battery.
TEST(Stillness, ARoomRepaintsLittleAndOnlyAFewTimesASecond) {
    constexpr int seconds = 10;
    QStringList folders{"/shell"};
    for (const QString& level : QDir(SOURCE "/levels").entryList({"level*"}, QDir::Dirs))
        folders << "/levels/" + level;
    for (const QString& folder : folders)
        for (const QString& picture : QDir(SOURCE + folder + "/art").entryList({"poster.svg", "main*.svg"})) {
            Clock clock;
            Library library(clock);
            for (const QString& used : {QString("/ui"), folder}) library.add(SOURCE + used);
            Stage stage(library);
            stage.root().add(library.create(Name(picture.chopped(4))));
            Screen screen(stage);
            screen.resize(Stage::size);
            screen.paint();
            int paintings = 0;
            double painted = 0;
            for (int frame = 0; frame < seconds * 60; ++frame) {
                clock.advance(1000 / 60);
                if (!screen.needsPainting()) continue;
                ++paintings;
                for (const QRect& area : screen.paint()) painted += double(area.width()) * area.height();
            }
            const double screens = painted / (Stage::size.width() * Stage::size.height());
            EXPECT_LE(paintings, 10 * seconds) << qPrintable(folder + '/' + picture);
            EXPECT_LE(screens, 1.0 * seconds) << qPrintable(folder + '/' + picture);
        }
}
