#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>

#include "platform/stage.h"
#include "tests/print.h"

/// A film with Dobbs in it, which the test writes.
class Figures : public testing::Test {
protected:
    Figures() { library.add(SOURCE "/ui"); }

    QString write(const QByteArray& inside) {
        QDir(folder.path()).mkpath("art");
        QFile file(folder.filePath("art/film.svg"));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(
            "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720' data-labels='a1 s1:10 "
            "a2:130'>\n<g data-figure='dobbs'>\n" +
            inside + "</g></svg>");
        return file.fileName();
    }
    Clip& show(const QByteArray& inside) {
        write(inside);
        library.add(folder.path());
        Clip& film = stage.root().add(library.create("film"));
        EXPECT_EQ(MissingNames::take(), QStringList());
        return film;
    }
    static QPointF placeOf(Clip& film, const char* limb) {
        return film.findWithin(limb)->transformOnCanvas().map(QPointF());
    }
    static double between(QPointF a, QPointF b) { return QLineF(a, b).length(); }

    QTemporaryDir folder;
    Clock clock;
    Library library{clock};
    Stage stage{library};
};

static const QByteArray cup = "<g data-with='righthand' data-clip='cup'><rect width='9' height='9'/></g>";

TEST_F(Figures, KeepTheirHandInPlaceWhileTheBodyLeans) {
    Clip& film = show(cup + "<pose feet='600 640' right='690 400'/><pose data-on='s1-a2' lean='25'/>");
    const QPointF head = placeOf(film, "head");
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        EXPECT_LT(between(placeOf(film, "cup"), {690, 400}), 0.01) << frame;
        EXPECT_LT(between(placeOf(film, "righthand"), {690, 400}), 20)
            << frame << ": the hand isn't at the cup";
    }
    EXPECT_GT(placeOf(film, "head").x(), head.x() + 30);
}

TEST_F(Figures, KeepACuffInItsPlaceOnTheForearm) {
    Clip& film = show(
        "<pose feet='600 640' left='500 400'/><pose data-on='s1-a2' left='body 20 -90'/>"
        "<g data-with='leftforearm'><g data-clip='cuff' transform='translate(-9 0)'><path d='M0 "
        "0h9'/></g></g>");
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        const QPointF elbow = placeOf(film, "leftforearm"), wrist = placeOf(film, "lefthand");
        const double before = between(elbow, wrist) - between(elbow, placeOf(film, "cuff"));
        EXPECT_NEAR(before, 9, 0.01) << frame;
    }
}

TEST_F(Figures, SitWithBothKneesToOneSide) {
    Clip& film =
        show("<pose hips='600 520' feet='540 640' leftfoot='500 640' rightfoot='530 640' knees='left'/>");
    for (const char* knee : {"leftshin", "rightshin"}) EXPECT_LT(placeOf(film, knee).x(), 560) << knee;
}

TEST_F(Figures, WalkWithOneFootOnTheFloor) {
    Clip& film = show("<pose feet='200 640'/><pose data-on='s1+10-s1+100' feet='900 640'/>");
    const char* feet[] = {"leftfoot", "rightfoot"};
    QPointF before[] = {placeOf(film, feet[0]), placeOf(film, feet[1])};
    const QPointF began[] = {before[0], before[1]};
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        int standing = 0;
        for (size_t foot : {0, 1}) {
            const QPointF now = placeOf(film, feet[foot]);
            standing += between(now, before[foot]) < 3;  // one foot may land as the other lifts off
            EXPECT_GE(now.x(), before[foot].x() - 0.01) << "backwards on frame " << frame;
            before[foot] = now;
        }
        EXPECT_GE(standing, 1) << "both feet slide on frame " << frame;
    }
    for (size_t foot : {0, 1}) EXPECT_LT(between(before[foot], began[foot] + QPointF(700, 0)), 0.01);
}

TEST_F(Figures, WalkWithTheirHandsBesideThem) {
    Clip& film = show(
        "<pose feet='200 640'/><pose data-on='s1-s1+60' feet='900 640'/>"
        "<pose data-on='s1+60-a2' feet='200 640'/>");
    int leftIsHigher = 0, rightIsHigher = 0;
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        const QPointF belt = placeOf(film, "body"), left = placeOf(film, "lefthand"),
                      right = placeOf(film, "righthand");
        EXPECT_LT(left.x(), belt.x() - 40) << frame;
        EXPECT_GT(right.x(), belt.x() + 40) << frame;
        EXPECT_LT(placeOf(film, "leftfoot").x(), placeOf(film, "rightfoot").x() + 60) << frame;
        leftIsHigher += left.y() < right.y() - 5;
        rightIsHigher += right.y() < left.y() - 5;
    }
    EXPECT_GT(leftIsHigher, 20);
    EXPECT_GT(rightIsHigher, 20);
}

/// Four stairs down, and four up again.
TEST_F(Figures, StepFromStairToStair) {
    Clip& film = show(
        "<pose feet='200 400'/><pose data-on='s1-s1+60' feet='600 600' stairs='4'/>"
        "<pose data-on='s1+60-a2' feet='1000 400' stairs='4'/>");
    const QPointF first(200, placeOf(film, "leftfoot").y());
    QSet<int> used;
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        for (const char* foot : {"leftfoot", "rightfoot"}) {
            const QPointF now = placeOf(film, foot) - first;
            const int stair = qRound(now.x() / 100), below = 50 * (4 - std::abs(stair - 4));
            EXPECT_LT(now.y(), below + 1) << foot << " is in a stair on frame " << frame;
            if (now.y() > below - 1) used << stair;
        }
    }
    EXPECT_EQ(used.size(), 9);
}

TEST_F(Figures, HaveNoShadowWhenBothFeetAreOffTheFloor) {
    Clip& film = show(
        "<pose feet='600 640'/><pose data-on='s1-s1+20' leftfoot='580 500'/>"
        "<pose data-on='s1+30-s1+50' rightfoot='620 460'/>");
    for (const auto& [frame, alpha] : {std::pair{1, 1}, {35, 1}, {100, 0}}) {
        film.goTo(frame);
        EXPECT_EQ(film.findWithin("shadow")->alpha(), alpha) << frame;
    }
}

TEST_F(Figures, MoveAHandFromPlaceToPlaceAndKeepItThere) {
    Clip& film = show(cup +
                      "<pose feet='600 640' right='rest' mood='worried'/>"
                      "<pose data-on='s1-s1+60' right='720 300;760 320;700 300' righthand='open'/>");
    const QPointF hanging = placeOf(film, "cup");
    for (const auto& [frame, place] : {std::pair{10, hanging}, {30, QPointF(720, 300)},
             {50, QPointF(760, 320)}, {70, QPointF(700, 300)}, {130, QPointF(700, 300)}}) {
        film.goTo(frame);
        EXPECT_LT(between(placeOf(film, "cup"), place), 0.01) << frame;
    }
    EXPECT_EQ(film.findWithin("mood")->label(), "worried");
    EXPECT_EQ(film.findWithin("righthand")->label(), "open");
}

TEST_F(Figures, WearBoots) {
    Clip& film = show(
        "<g data-with='rightshin' data-clip='shaft'><rect width='9' height='9'/></g>"
        "<g data-with='rightfoot' data-clip='shoe'><rect width='9' height='9'/></g>"
        "<pose feet='900 640'/><pose data-on='s1-a2' feet='200 640'/>");
    for (int frame = 1; frame <= film.frames(); ++frame) {
        film.goTo(frame);
        for (const auto& [boot, limb] : {std::pair{"shaft", "rightshin"}, {"shoe", "rightfoot"}})
            for (const QPointF point : {QPointF(), QPointF(10, 0), QPointF(0, 10)})
                EXPECT_LT(between(film.findWithin(boot)->transformOnCanvas().map(point),
                              film.findWithin(limb)->transformOnCanvas().map(point)),
                    0.5)
                    << boot << " on frame " << frame;
    }
}

TEST_F(Figures, ReportMistakesInAFilm) {
    for (const QByteArray& mistake : QByteArrayList{
             "<pose rigth='3 4'/>",
             "<pose right='520'/>",
             "<pose right='bodi 5 20'/>",
             "<pose look='3 4;5'/>",
             "<pose mood=''/>",
             "<pose data-on='s7' lean='4'/>",
             "<rect width='9' height='9' data-with='nose'/>",
             "<g><rect width='9' height='9' data-with='body'/></g>",
         }) {
        const QString file = write(mistake + "\n<pose feet='600 640'/>");
        const auto [film, faults] = readSymbol(file);
        ASSERT_EQ(faults.size(), 1) << mistake.constData();
        EXPECT_TRUE(faults[0].startsWith(file + ":3: ")) << faults[0].toStdString();
        stage.root().add(std::make_shared<Clip>(library, film, "film")).goTo("a2");  // the rest still works
    }
}

TEST_F(Figures, ReportAPersonWhoWasNeverDrawn) {
    const QString file = write("<g data-figure='dobs'><pose feet='600 640'/></g>");
    library.add(folder.path());
    library.create("film");
    EXPECT_EQ(MissingNames::take(), QStringList(file + ":3: no picture dobsfigure"));
}

/// Moods and hands are labels of another picture, so a missing one is noticed only when the film plays.
TEST(Films, UseOnlyPeopleMoodsAndHandsThatExist) {
    int found = 0;
    for (const QString& level : QDir(SOURCE "/levels").entryList({"level*"}, QDir::Dirs))
        for (const QString& picture : QDir(SOURCE "/levels/" + level + "/art").entryList({"*.svg"})) {
            QFile file(SOURCE "/levels/" + level + "/art/" + picture);
            ASSERT_TRUE(file.open(QIODevice::ReadOnly));
            if (!file.readAll().contains("data-figure")) continue;
            Clock clock;
            Library library(clock);
            library.add(SOURCE "/ui");
            library.add(SOURCE "/levels/" + level);
            const ClipPointer film = library.create(Name(picture.chopped(4)));
            const std::function<void(Clip&)> play = [&](Clip& clip) {
                for (int frame = 1; frame <= clip.frames(); ++frame) clip.goTo(frame);
                for (const ClipPointer& child : clip.children())
                    if (child->symbol() && !child->symbol()->follows) play(*child);
            };
            play(*film);
            ++found;
        }
    EXPECT_GT(found, 0);
    EXPECT_EQ(MissingNames::take(), QStringList());
}

TEST(Films, FindAllLimbsOfEveryFigure) {
    for (const QString& picture : QDir(SOURCE "/ui/art").entryList({"*figure.svg"})) {
        Clock clock;
        Library library(clock);
        library.add(SOURCE "/ui");
        Clip person(library, library.symbol(Name(picture.chopped(4))), "person");
        EXPECT_EQ(MissingNames::take(), QStringList());
        QStringList missing;
        for (const char* limb : {"body", "head", "pupils", "mood", "leftarm", "leftforearm", "lefthand",
                 "leftleg", "leftshin", "leftfoot"})
            for (const char* side : {"left", "right"}) {
                const QString name = QString(limb).replace("left", side);
                if (!person.findWithin(name)) missing << name;
            }
        for (const char* layer : {"trunk", "arms"})
            if (!person.hasLabel(layer)) missing << layer;
        EXPECT_EQ(missing, QStringList()) << qPrintable(picture);
    }
}
