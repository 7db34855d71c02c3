#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>
#include <QThreadPool>
#include <random>
#include <thread>

#include "platform/screen.h"
#include "tests/play/player.h"
#include "tests/print.h"
#include "ui/row.h"

/// A stage with one picture on it, which the test writes.
class Clips : public testing::Test {
protected:
    QString write(const QByteArray& inside, const QByteArray& attributes = {}) {
        QDir(folder.path()).mkpath("art");
        QFile file(folder.filePath("art/view.svg"));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720' " + attributes + ">" +
                   inside + "</svg>");
        return file.fileName();
    }
    Clip& show(const QByteArray& inside, const QByteArray& attributes = {}) {
        write(inside, attributes);
        library.add(folder.path());
        view = library.create("view");
        EXPECT_EQ(MissingNames::take(), QStringList());
        return stage.root().add(view);
    }
    void tap(double x, double y) {
        stage.press({x, y});
        stage.release({x, y});
    }
    void listen(Clip& clip, const QString& name) {
        for (const auto& [touch, word] : {std::pair{Touch::press, "press"}, {Touch::release, "release"},
                 {Touch::click, "click"}, {Touch::out, "out"}, {Touch::leave, "leave"}})
            clip.on(touch, "test", [this, name, word] { heard << name + ' ' + word; });
    }

    QTemporaryDir folder;
    Clock clock;
    Library library{clock};
    Stage stage{library};
    ClipPointer view;
    QStringList heard;
};

static const QByteArray box = "<rect x='0' y='0' width='100' height='100' fill='#f00'/>";

TEST_F(Clips, AFrameRunsItsHandlerBeforeTheCallersNextLine) {
    Clip& clip = show("", "data-labels='a1 a2 a3'");
    clip.onFrame("a2", [&] {
        heard << "enter " + clip.label();
        clip.goTo("a3");
        heard << "rest of a2";
    });
    clip.onFrame("a3", [&] { heard << "enter " + clip.label(); });
    clip.goTo("a2");
    heard << "next line";
    EXPECT_EQ(heard, QStringList({"enter a2", "enter a3", "rest of a2", "next line"}));
}

TEST_F(Clips, AFrameThatIsAlreadyShownRunsNoHandler) {
    Clip& clip = show("", "data-labels='a1 a2 a3:10' data-frames='20'");
    int runs = 0;
    clip.onFrame("a1", [&] { ++runs; });
    EXPECT_EQ(runs, 1) << "a handler for the current frame runs at once";
    clip.goTo("a1");
    clip.playFrom("a1");
    clock.advance(50);
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(clip.label(), "a2");
    clock.advance(1000);
    EXPECT_EQ(clip.frame(), 20) << "it stops on its last frame";
    EXPECT_FALSE(clip.playing());
}

TEST_F(Clips, AHandlerStopsAPlayingClip) {
    Clip& clip = show("", "data-labels='a1 s1 a2:30 a3:60' data-frames='90'");
    clip.onFrame("a2", [&] { clip.stop(); });
    clip.playFrom("s1");
    clock.advance(3000);
    EXPECT_EQ(clip.label(), "a2");
}

TEST_F(Clips, OtherTimersDoNotSpeedUpAPlayingClip) {
    Clip& clip = show("", "data-frames='90'");
    Scope busy(clock);
    busy.every(7, [] {});
    clip.tween({.x = 10}, 100);
    clip.play();
    clock.advance(1000);
    EXPECT_EQ(clip.frame(), 61);
}

TEST_F(Clips, ChildrenExistOnlyOnTheirFrames) {
    Clip& clip = show("<g data-clip='lasting'>" + box + "</g><g data-clip='drawer' data-on='a2-a3'>" + box +
                          "<g data-clip='key' data-on='a3'>" + box + "</g></g>",
        "data-labels='a1 a2 a3'");
    EXPECT_EQ(clip.find("drawer"), nullptr);
    clip.goTo("a2");
    clip["lasting"].set({.x = 7});
    clip["drawer"].on(Touch::press, "test", [this] { heard << "old drawer"; });
    clip["drawer"].after(100, [this] { heard << "old timer"; });
    clip["drawer"].tween({.x = 50}, 100, [this] { heard << "old tween"; });
    clip.goTo("a3");
    EXPECT_TRUE(clip["drawer.key"].exists()) << "the enclosing clip's frames apply inside as well";
    EXPECT_TRUE(clip["drawer"].hasListener(Touch::press)) << "it was kept, as it exists on both frames";
    clip.goTo("a1");
    clip.goTo("a2");
    EXPECT_FALSE(clip["drawer"].hasListener(Touch::press)) << "it is a new clip";
    clock.advance(1000);
    EXPECT_EQ(heard, QStringList());
    EXPECT_EQ(clip["lasting"].x(), 7);
}

TEST_F(Clips, AMissingClipIsHarmlessAndReported) {
    Clip& clip = show(box);
    Clip& gone = clip["panel.gone"];
    gone.goTo("a1");
    gone.set({.x = 3});
    gone.on(Touch::press, "test", [this] { heard << "never"; });
    Clip& added = gone.add(library.create("view"));
    added["x"].hide();
    added.set({.x = 3});
    EXPECT_FALSE(gone.exists());
    const QStringList missing = MissingNames::take();
    ASSERT_FALSE(missing.isEmpty());
    EXPECT_TRUE(missing[0].contains("clip_test.cpp:")) << missing[0].toStdString();
}

TEST_F(Clips, APictureReportsItsFaultsAndShowsTheRest) {
    const QByteArray inGroup = "<g data-clip='lid'><animateTransform type='rotate' dur='1s' ";
    for (const QByteArray& mistake : QByteArrayList{
             "<rect width='9' height='9' fill='rgba(0,0,0,0.5)'/>",
             "<rect width='9' height='9' fill='#00000080'/>",
             "<rect width='9' height='9' style='fill:hsl(1,2%,3%)'/>",
             "<rect width='9' height='9' fill='url(#gone)'/>",
             "<rect width='9' height='9' clip-path='url(#hole)'/>",
             "<rect width='9' height='9' mask='url(#hole)'/>",
             "<rect width='9' height='9' style='mix-blend-mode:multiply'/>",
             "<rect width='9' heigth='9'/>",
             "<rect width='9' height='l9'/>",
             "<rect width='9' height='9' data-onn='1'/>",
             "<rect width='9' height='9' data-on='a7'/>",
             "<filter id='blur'/>",
             "<pattern id='dots'/>",
             "<path d='M0 0L10'/>",
             "<path d='M0 0C1 2 3 4 5'/>",
             "<g transform='transalte(3 4)'/>",
             "<g transform='translate(3 4'/>",
             "<g transform='rotate(3 4)'/>",
             inGroup + "from='0' to='9O'/></g>",
             inGroup + "values='0;5;9' keyTimes='0;1'/></g>",
         }) {
        const QString file = write("\n" + mistake + "\n<g data-clip='rest'>" + box + "</g>");
        const SymbolResult result = readSymbol(file);
        ASSERT_TRUE(result.symbol) << mistake.constData();
        EXPECT_EQ(result.symbol->parts.back().name, "rest") << mistake.constData();
        ASSERT_EQ(result.faults.size(), 1) << mistake.constData();
        EXPECT_TRUE(result.faults[0].startsWith(file + ":2: ")) << result.faults[0].toStdString();
    }
}

TEST_F(Clips, AHandlerMayRemoveItsOwnClip) {
    Clip& clip = show(box + "<g data-clip='door' data-on='a1'>" + box + "</g>", "data-labels='a1 a2'");
    clip["door"].on(Touch::press, "one", [&] { clip.goTo("a2"); });
    clip["door"].on(Touch::press, "two", [this] { heard << "the clip is gone by then"; });
    listen(clip, "view");
    tap(50, 50);
    EXPECT_EQ(heard, QStringList({"view press", "view release", "view click"}));
}

TEST_F(Clips, APressReachesTheInnermostClipThenTheEnclosingOnes) {
    Clip& clip = show("<g data-clip='outer'>" + box + "<g data-clip='inner'>" + box + "</g></g>");
    listen(clip["outer"], "outer");
    listen(clip["outer.inner"], "inner");
    clip["outer.inner"].on(Touch::press, "test", [this] { heard << "inner once"; });
    stage.press({50, 50});
    EXPECT_EQ(heard, QStringList({"inner once", "outer press"}));
    heard.clear();
    stage.moveTo({500, 500});
    stage.release({500, 500});
    EXPECT_EQ(heard, QStringList({"inner out", "outer out"})) << "released elsewhere is no click";
    heard.clear();
    stage.leave();
    EXPECT_EQ(heard, QStringList({"outer leave", "inner leave"}));
}

/// The picture has words over a button, a key close to a glove, and a coin in a purse.
TEST_F(Clips, ADoubleTapPressesNothingThatTheFirstTapUncovered) {
    Clip& clip = show("<g data-clip='button'>" + box + "</g><g data-clip='words'>" + box +
                      "</g><g data-clip='glove' transform='translate(200 0)'>" + box +
                      "</g><g data-clip='key' transform='translate(310 0)'>" + box +
                      "</g><g data-clip='purse' data-labels='a1 a2' transform='translate(400 0)'>" + box +
                      "<g data-clip='coin' data-on='a2'>" + box + "</g></g>");
    for (const char* name : {"button", "words", "glove", "key"})
        clip[name].on(Touch::press, "test", [this, &clip, name] {
            heard << name;
            clip[name].hide();
        });
    clip["purse"].on(Touch::press, "test", [this, &clip] {
        clip["purse"].goTo("a2");
        clip["purse.coin"].on(Touch::press, "test", [this] { heard << "coin"; });
    });
    const auto tapTwice = [&](double x, int later, double other) {
        heard.clear();
        clip["words"].show();
        clock.advance(1000);
        tap(x, 50);
        clock.advance(later);
        tap(other, 50);
        return heard;
    };
    EXPECT_EQ(tapTwice(50, 150, 55), QStringList("words"));
    EXPECT_EQ(tapTwice(50, 500, 50), QStringList({"words", "button"}))
        << "after half a second the player has seen the button";
    EXPECT_EQ(tapTwice(315, 100, 295), QStringList({"key", "glove"})) << "side by side";
    EXPECT_EQ(tapTwice(450, 100, 450), QStringList("coin"))
        << "the coin is inside what the first tap pressed";
}

TEST_F(Clips, OneFingerSlidesFromPartToPart) {
    Clip& clip = show("<g data-clip='a'>" + box + "</g><g data-clip='b' transform='translate(200 0)'>" + box +
                      "</g><g data-clip='c' transform='translate(200 200)'>" + box + "</g>");
    for (const char* part : {"a", "b", "c"}) {
        listen(clip[part], part);
        clip[part].on(Touch::over, "test", [this, part] { heard << part + QString(" over"); });
    }
    Player player(clock, stage);
    player.draw({"a", "b", "c"});
    EXPECT_EQ(heard, QStringList({"a over", "a press", "a out", "b over", "b out", "c over", "c release"}));
    heard.clear();
    EXPECT_THROW(player.draw({"a", "gone"}), Refusal);
    EXPECT_EQ(heard.last(), "a click") << "the finger lifts where it can't go on";
}

TEST_F(Clips, PressesPassThroughClipsThatTakeNoInput) {
    Clip& clip = show("<g data-clip='below'>" + box + "</g><g data-clip='above'>" + box + "</g>" +
                      "<rect width='100' height='100' fill='#fff' pointer-events='none'/>" +
                      "<rect width='100' height='100' fill='#fff' opacity='0.2'/>");
    const auto under = [this] {
        return stage.under({50, 50}) ? stage.under({50, 50})->name() : QString("nothing");
    };
    EXPECT_EQ(under(), "above") << "lights and shadows let the finger through";
    clip["above"].setInput(Input::none);
    EXPECT_EQ(under(), "below");
    clip["above"].setInput(Input::all);
    clip["above"].hide();
    EXPECT_EQ(under(), "below");
}

TEST_F(Clips, InputStaysLockedUntilAllItsLocksAreReleased) {
    Clip& clip = show("<g data-clip='button'>" + box + "</g>");
    listen(clip["button"], "button");
    InputLock flight = clip.lockInput();
    {
        const InputLock message = clip.lockInput();
        tap(50, 50);
    }
    tap(50, 50);
    EXPECT_EQ(heard, QStringList()) << "the message's end doesn't free the flight's lock";
    clip.tween({.x = 1}, 100, [flight] {});
    flight.reset();
    tap(50, 50);
    EXPECT_EQ(heard, QStringList());
    clock.advance(200);
    tap(50, 50);
    EXPECT_EQ(heard.size(), 3) << "the tween carried the lock and is over";
}

TEST_F(Clips, TimersAndMovementsEndWithTheirScope) {
    Clip& clip = show(box);
    {
        Scope level(clock);
        level.after(10, [this] { heard << "timer"; });
        level.every(10, [this] { heard << "again"; });
        level.move(20, {}, [](double) { return true; }, [this] { heard << "moved"; });
        clock.advance(25);
        EXPECT_EQ(heard, QStringList({"timer", "again", "moved", "again"}));
        level.after(10, [this] { heard << "late"; });
    }
    clock.advance(1000);
    EXPECT_EQ(heard.size(), 4);
    EXPECT_FALSE(clock.awaited());
    clip.tween({.alpha = 0}, 100);
}

TEST_F(Clips, AnEndingScopeMayOwnOtherScopes) {
    Scope level(clock);
    const auto inner = [&](int milliseconds) {
        const auto owned = std::make_shared<Scope>(clock);
        for (int i = 0; i < 3; ++i) {
            owned->after(milliseconds + i, [this] { heard << "late"; });
            owned->everyFrame([this] { heard << "late"; });
        }
        return owned;
    };
    level.after(10, [owned = inner(11)] {});
    level.everyFrame([owned = inner(20)] {});
    level.after(30, [this] { heard << "late"; });
    level.end();
    clock.advance(100);
    EXPECT_EQ(heard, QStringList());
    EXPECT_FALSE(clock.moving());
}

TEST_F(Clips, ANewerTweenWinsAndTheOlderOneStillEnds) {
    Clip& clip = show(box);
    clip.tween({.x = 100, .y = 10}, 1000, [this] { heard << "older"; });
    clock.advance(500);
    EXPECT_NEAR(clip.x(), 75, 2) << "quadratic out by default";
    clip.tween({.x = 0}, 200, [this] { heard << "newer"; });
    clock.advance(1000);
    EXPECT_EQ(heard, QStringList({"newer", "older"}));
    EXPECT_EQ(clip.x(), 0);
    EXPECT_EQ(clip.y(), 10);
}

TEST_F(Clips, ADraggedClipKeepsItsPlaceUnderTheFinger) {
    Clip& clip = show("<g transform='scale(2)'><g data-clip='item' transform='translate(10 10)'>" + box +
                      "</g></g>" + "<g data-clip='target' transform='translate(600 300)'>" + box + "</g>");
    Clip& item = clip["item"];
    item.on(Touch::press, "take", [&](const Finger& finger) { item.startDrag(finger); });
    stage.press({60, 60});
    stage.moveTo({160, 80});
    EXPECT_EQ(QPointF(item.x(), item.y()), QPointF(60, 20));
    EXPECT_FALSE(item.overlaps(clip["target"]));
    stage.moveTo({600, 300});
    EXPECT_TRUE(item.overlaps(clip["target"]));
    item.stopDrag();
    stage.moveTo({0, 0});
    EXPECT_TRUE(item.overlaps(clip["target"]));
}

TEST_F(Clips, AnimationInAPictureFollowsTheFramesAndKeepsItsEnd) {
    Clip& clip =
        show("<g data-clip='lid'><animateTransform type='translate' from='0 0' to='0 -100' data-on='s1'/>" +
                 box + "</g>",
            "data-labels='a1 s1:10 a2:70'");
    const auto top = [&] { return clip["lid"].boxOnCanvas().top(); };
    EXPECT_EQ(top(), 0);
    clip.playFrom("s1");
    clock.advance(500);
    EXPECT_NEAR(top(), -50, 4);
    clip.goTo("a2");
    EXPECT_EQ(top(), -100);
}

TEST_F(Clips, TheScreenPaintsOnlyWhatChanged) {
    Clip& clip = show("<rect width='1280' height='720' fill='#00f'/><g data-clip='item'>" + box + "</g>");
    Screen screen(stage);
    screen.resize({1280, 720});
    screen.paint();
    EXPECT_FALSE(screen.needsPainting());
    EXPECT_EQ(screen.image().pixelColor(50, 50), QColor("#f00"));
    clip["item"].set({.x = 200});
    ASSERT_TRUE(screen.needsPainting());
    const QRect changed = screen.paint().boundingRect();
    EXPECT_TRUE(changed.contains(QRect(10, 10, 280, 80)) && changed.width() < 340) << changed.width();
    EXPECT_EQ(screen.image().pixelColor(50, 50), QColor("#00f"));
    EXPECT_EQ(screen.image().pixelColor(250, 50), QColor("#f00"));
}

TEST_F(Clips, ALightThatFlickersOutComesBack) {
    show("<g><animate attributeName='opacity' values='0;1' dur='1s' repeatCount='indefinite'/>" + box +
         "</g>");
    Screen screen(stage);
    screen.resize({1280, 720});
    screen.paint();
    clock.advance(900);
    ASSERT_TRUE(screen.needsPainting());
    screen.paint();
    EXPECT_GT(screen.image().pixelColor(50, 50).red(), 200);
}

TEST_F(Clips, AnOldPhotographHasOnlyShadesBetweenItsTwoColours) {
    library.add(SOURCE "/ui");
    show(
        "<image href='present.svg' x='0' y='0' width='300' height='300' data-tones='#200000 #ff0000'/>"
        "<image href='present.svg' x='300' y='0' width='300' height='300'/>");
    Screen screen(stage);
    screen.resize({1280, 720});
    screen.paint();
    int red = 0, others = 0;
    for (int x = 0; x < 600; ++x)
        for (int y = 0; y < 300; ++y) {
            const QColor colour = screen.image().pixelColor(x, y);
            const bool isTone = colour.green() == 0 && colour.blue() == 0;
            if (x < 300) {
                red = std::max(red, colour.red());
                ASSERT_TRUE(isTone) << x << ' ' << y;
            }
            others += !isTone;
        }
    EXPECT_GT(red, 200);
    EXPECT_GT(others, 10000) << "the picture beside it has all its colours";
}

TEST_F(Clips, AClipThatTurnsAndStartsToGlowStaysInPlace) {
    Clip& clip = show(
        "<rect width='1280' height='720' fill='#00f'/><g data-clip='dial' transform='translate(400 300)'>"
        "<g transform='translate(-150 -150)'>" +
        box + "</g></g>");
    Screen screen(stage);
    screen.resize({1280, 720});
    screen.paint();
    clip["dial"].glow(Qt::yellow);
    clip.set({.rotation = 3});
    screen.paint();
    const QPointF middle = clip["dial"].boxOnCanvas().center();
    EXPECT_EQ(screen.image().pixelColor(middle.toPoint()), QColor("#f00"));
}

TEST_F(Clips, AModuleCanBeRemovedWhileItsPicturesAreReadAhead) {
    write("<g data-clip='old'/><g data-on='nowhere'/>");
    library.add(folder.path());
    library.readAhead("view", {});
    library.remove(folder.path());
    write("<g data-clip='new'/><g data-on='nowhere'/>");
    library.add(folder.path());
    while (!library.readAhead("view", {})) QThread::msleep(1);
    EXPECT_EQ(MissingNames::take(), QStringList()) << "faults are reported only when the picture is used";
    view = library.create("view");
    EXPECT_EQ(MissingNames::take().size(), 1);
    EXPECT_TRUE(view->find("new"));
    EXPECT_FALSE(view->find("old"));
}

/// A device with one processor has only one helper thread. The two threads must not deadlock.
TEST(Painting, TwoThreadsCanPaintOnePictureWithOneHelper) {
    QThreadPool& helpers = *QThreadPool::globalInstance();
    const int usual = helpers.maxThreadCount();
    helpers.setMaxThreadCount(1);
    const Artwork picture("",
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 800 800'>"
        "<circle id='disc' cx='400' cy='400' r='390' fill-opacity='0.5'/></svg>");
    const auto paint = [&picture] {
        QPoint offset;
        for (int i = 0; i < 300; ++i) (void)picture.paint("disc", {0, 0, 800, 800}, {}, offset);
    };
    std::thread other(paint);
    paint();
    other.join();
    helpers.setMaxThreadCount(usual);
}

TEST_F(Clips, PaintingOnlyChangesGivesTheSamePicture) {
    const QByteArray disc = "<circle cx='50' cy='50' r='45' fill='#0a0' fill-opacity='0.6'/>";
    const QByteArray wandering =
        "<g><animateTransform attributeName='transform' type='translate' values='0 0;90 40;0 0' dur='0.7s' "
        "repeatCount='indefinite'/><g><animate attributeName='opacity' values='1;0;1' dur='1.1s' "
        "repeatCount='indefinite'/>" +
        disc + "</g></g>";
    Clip& clip = show(
        "<g data-on='a1 a3'><rect width='1280' height='720' fill='#00f'/></g>"
        "<g data-clip='one' transform='translate(100 100)' opacity='0.7'>" +
            box + disc + wandering + "</g>" + wandering +
            "<g data-clip='two' transform='translate(130 130)' data-window='20 20 60 90'>" + disc +
            "</g><g data-clip='three' transform='translate(170 90)' data-labels='b1 b2 b3'>"
            "<rect data-on='b1' width='80' height='80' fill='#ff0'/>"
            "<rect data-on='b2' width='80' height='80' fill='#0ff'/>"
            "<rect data-on='b3' width='80' height='80' fill='#f0f'/></g>"
            "<text data-clip='four' data-box='100 140 200 60' font-size='30' fill='#fff'>1</text>",
        "data-labels='a1 a2 a3'");
    std::mt19937 random(7);
    const auto any = [&](int below) { return int(random() % unsigned(below)); };
    for (const QSize size : {QSize(320, 180), QSize(253, 148)}) {
        Screen screen(stage);
        screen.resize(size);
        QStringList deeds;
        for (int step = 0; step < 500; ++step) {
            for (int deed = any(3); deed >= 0; --deed) {
                const QString name = QStringList{"one", "two", "three", "four"}[any(4)];
                Clip& chosen = clip[name];
                const int kind = any(12);
                deeds << QString("%1 %2").arg(kind).arg(name);
                if (kind == 0) chosen.set({.x = 100.0 + any(90), .y = 90 + any(700) / 10.0});
                if (kind == 1) chosen.set({.alpha = any(5) / 4.0});
                if (kind == 2) chosen.set({.scaleX = 0.5 + any(4) / 3.0, .rotation = any(3) * 30.0});
                if (kind == 3) chosen.show(any(2));
                if (kind == 4) chosen.toFront();
                if (kind == 5) chosen.glow(any(2) ? QColor("#fe8") : QColor());
                if (kind == 6) clip["four"].setText(QString::number(any(4)));
                if (kind == 7 || kind > 9) clip.goTo(1 + any(3));
                if (kind == 8) clip["three"].goTo(1 + any(3));
                if (kind == 9) chosen.set({.x = chosen.x() + 0.6});
            }
            while (screen.needsPainting()) screen.paint();
            if (any(2)) {  // nobody does anything, but time passes
                clock.advance(any(300));
                screen.paint();
            }
            Screen fresh(stage);
            fresh.resize(size);
            fresh.paint();
            ASSERT_EQ(screen.image(), fresh.image())
                << step << ": " << deeds.mid(deeds.size() - 4).join(", ").toStdString();
        }
    }
}

TEST_F(Clips, AFilmIsSharpOnceItStops) {
    const QByteArray turning =
        "<g transform='translate(%1 90)'><animateTransform type='rotate' from='0' "
        "to='33' data-on='s1'/>" +
        box + "<path d='M9 9L90 60' stroke='#000'/></g>";
    QByteArray people;
    for (const char* x : {"90", "200", "300"}) people += QByteArray(turning).replace("%1", x);
    Clip& clip = show("<rect width='1280' height='720' fill='#00f'/>" + people,
        "data-labels='a1 s1:2 a2:30' data-frames='90'");
    clip.onFrame("a2", [&] { clip.stop(); });
    Screen screen(stage);
    screen.resize({640, 360});
    screen.paint();
    clip.playFrom("s1");
    for (; clip.playing(); clock.advance(16)) screen.paint();
    while (screen.needsPainting()) screen.paint();
    Screen fresh(stage);
    fresh.resize({640, 360});
    fresh.paint();
    EXPECT_EQ(screen.image(), fresh.image());
}

TEST_F(Clips, TurningPartsInAFilmHaveSmoothEdges) {
    Clip& clip = show(
        "<rect width='1280' height='720' fill='#00f'/><g transform='translate(300 200)'>"
        "<animateTransform type='rotate' from='0' to='60' data-on='s1'/>" +
            box + "</g>",
        "data-labels='a1 s1:2 a2:30' data-frames='90'");
    Screen screen(stage);
    screen.resize({1280, 720});
    screen.paint();
    clip.playFrom("s1");
    for (; clip.frame() < 15; clock.advance(16)) screen.paint();
    screen.paint();
    int blended = 0;
    for (int x = 200; x < 450; ++x)
        for (int y = 150; y < 400; ++y) {
            const QColor colour = screen.image().pixelColor(x, y);
            blended += colour.red() > 20 && colour.blue() > 20;
        }
    EXPECT_GT(blended, 200) << "of the 400 pixels round the box";
}

TEST_F(Clips, ARestoredClipIsAsDrawnAndNoLongerMoves) {
    Clip& clip =
        show("<g data-clip='piece' transform='translate(40 30) rotate(90)' opacity='0.5'>" + box + "</g>");
    Clip& piece = clip["piece"];
    const QTransform drawn = piece.transform();
    piece.tween({.x = 500, .scaleX = 2, .rotation = 0, .alpha = 1}, 100, [this] { heard << "arrived"; });
    clock.advance(50);
    piece.restore();
    clock.advance(100);
    EXPECT_EQ(piece.transform(), drawn);
    EXPECT_EQ(piece.alpha(), 0.5);
    EXPECT_EQ(heard, QStringList());
}

TEST_F(Clips, ARestoredClipIsBehindWhatCoversIt) {
    Clip& clip = show("<g data-clip='one'>" + box + "</g><g data-clip='two'>" + box +
                      "</g><g data-clip='cover'>" + box + "</g>");
    const auto order = [&clip] {
        QStringList names;
        for (const ClipPointer& child : clip.children()) names << child->name();
        return names;
    };
    const QStringList drawn = order();
    for (const char* name : {"one", "two"}) clip[name].toFront();
    EXPECT_NE(order(), drawn);
    for (const char* name : {"one", "two"}) clip[name].restore();
    EXPECT_EQ(order(), drawn);
}

static constexpr struct {
    const char* row;
    QStringView shown;
    std::initializer_list<double> places;
} rows[] = {
    {"row", u"abcd", {-150, -50, 50, 150}}, {"helpRow", u"acd", {-100, 0, 100}},
    {"helpRow", u"bd", {-50, 50}}, {"helpRow", u"c", {0}}, {"toolsRowLeft", u"cd", {-150, -50}},
    {"toolsRowRight", u"ac", {50, 150}}, {"arrow", u"bd", {-50, 150}},  // an arrow isn't a row
};

TEST_F(Clips, ARowClosesUpWhereAButtonIsMissing) {
    for (const auto& [name, shown, places] : rows) {
        QByteArray buttons = box;
        for (const auto& [button, x] : {std::pair{"a", "-150"}, {"b", "-50"}, {"c", "50"}, {"d", "150"}})
            buttons += "<g data-clip='" + QByteArray(button) + "' transform='translate(" + x +
                       " 7) scale(2)'>" + box + "</g>";
        Clip& clip =
            show("<g data-clip='panel'><g data-clip='" + QByteArray(name) + "'>" + buttons + "</g></g>");
        Clip& row = clip["panel"][QString(name)];
        const auto close = [&](QStringView buttonsShown) {
            QList<double> result;
            for (const QChar button : QStringView(u"abcd"))
                row[QString(button)].show(buttonsShown.contains(button));
            closeGaps(clip);
            for (const QChar button : buttonsShown) result << row[QString(button)].x();
            return result;
        };
        close(u"a");  // first hides other buttons, which must then get their places back
        EXPECT_EQ(close(shown), QList<double>(places)) << name;
        EXPECT_TRUE(row.shown());
        close(u"");
        EXPECT_EQ(row.shown(), name == QByteArray("arrow"))
            << "an empty row is hidden, with what is drawn in it";
        library.remove(folder.path());
    }
}
