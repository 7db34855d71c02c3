#include <benchmark/benchmark.h>

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <QTimer>
#include <cstdio>
#include <ctime>
#include <functional>
#include <map>

#include "platform/window.h"
#include "tests/play/game.h"

/// How fast the game is on this machine, each figure beside its limit.
namespace {

void goBackToTheRoom(Player& player) {
    player.settle();
    if (player.sees("panell.but")) player.tap("panell.but");
    player.settle();
}

/// The case's second room with a well-filled bag: as much as the screen ever shows.
PlayedGame& busyGame() {
    static QTemporaryDir data;
    static PlayedGame game(data.path());
    static const bool prepared = [] {
        game.toTitle();
        game.toLevel(1);
        game.player().follow(45);
        goBackToTheRoom(game.player());
        return true;
    }();
    (void)prepared;
    return game;
}

/// Between two frames of a game the processor's caches are filled by others.
double timeFromCold(const std::function<void()>& work) {
    static std::vector<int> others(16 << 20);
    for (int& other : others) ++other;
    benchmark::DoNotOptimize(others.data());
    QElapsedTimer sinceStart;
    sinceStart.start();
    work();
    return double(sinceStart.nsecsElapsed()) / 1e6;
}

struct FullFrame {
    double copied, painted;
};

/// One picture copied, and all of the busiest scene painted when the player comes back to it from the other
/// room: in turns, as the machine's pace changes.
FullFrame timeOfFullFrame() {
    constexpr size_t rounds = 201;
    Player& player = busyGame().player();
    QImage from(Stage::size, QImage::Format_RGB32), to(Stage::size, QImage::Format_RGB32);
    from.fill(Qt::blue);
    Screen screen(busyGame().machine().stage);
    screen.resize(Stage::size);
    std::vector<double> copied, painted;
    for (size_t round = 0; round < rounds; ++round) {
        player.tap("main1");
        screen.paint();
        player.tap("main2");
        copied.push_back(timeFromCold([&] { QPainter(&to).drawImage(0, 0, from); }));
        painted.push_back(timeFromCold([&] { screen.paint(); }));
    }
    std::ranges::sort(copied);
    std::ranges::sort(painted);
    return {copied[rounds / 2], painted[rounds / 2]};
}

/// A clip in a case's picture, alone on its stage. It plays by itself.
class Film {
public:
    Film(const QString& folder, const QString& picture) {
        for (const char* module : {":/shell", ":/ui"}) library_.add(module);
        library_.add(folder);
        clip_ = longest(stage_.root().add(library_.create(Name(picture))));
        MissingNames::take();
        screen_.resize(Stage::size);
    }

    int frames() const { return clip_->frames(); }
    void goTo(int frame) {
        clip_->goTo(frame);
        screen_.paint();
        clip_->play();
    }
    /// From the end of one frame to the picture of the next.
    void goOn() {
        clock_.advance(1000 / Clock::framesPerSecond + 1);
        screen_.paint();
    }

private:
    static Clip* longest(Clip& clip) {
        Clip* found = &clip;
        for (const ClipPointer& child : clip.children())
            if (Clip* inside = longest(*child); inside->frames() > found->frames()) found = inside;
        return found;
    }

    Clock clock_;
    Library library_{clock_};
    Stage stage_{library_};
    Screen screen_{stage_};
    Clip* clip_;
};

struct FilmFrame {
    QString film;
    int frame = 0;
    double time = 0;
};

/// All films are played through to find it: what takes long every time is heavy, not what was interrupted
/// once.
FilmFrame heaviestFilmFrame() {
    constexpr int twoSeconds = 2 * Clock::framesPerSecond, before = 30, rounds = 9;
    FilmFrame heaviest;
    const auto interface = Module::open(Module::packaged("VornelUI"));
    const QDir modules(Module::Trust::ofBuild().folder);
    for (const QString& file : modules.entryList({"Qm_*"})) {
        const auto module = Module::open(modules.filePath(file));
        for (const QString& picture : QDir(module->folder() + "/art").entryList()) {
            const QString name = picture.section('.', 0, 0);
            std::vector<double> least;
            for (int round = 0; round < 2; ++round) {
                Film film(module->folder(), name);
                if (film.frames() < twoSeconds) break;
                least.resize(size_t(film.frames()), 1e9);
                film.goTo(1);
                for (double& time : least) {
                    QElapsedTimer sinceLast;
                    sinceLast.start();
                    film.goOn();
                    time = std::min(time, double(sinceLast.nsecsElapsed()) / 1e6);
                }
            }
            if (least.empty()) continue;
            const int frame = int(std::ranges::max_element(least) - least.begin()) + 1;
            std::vector<double> times;
            for (int round = 0; round < rounds; ++round) {
                Film film(module->folder(), name);
                film.goTo(std::max(1, frame - before));
                for (int passed = std::min(before, frame - 1); passed > 0; --passed) film.goOn();
                times.push_back(timeFromCold([&] { film.goOn(); }));
            }
            std::ranges::sort(times);
            if (times[rounds / 2] > heaviest.time)
                heaviest = {module->folder() + '/' + name, frame, times[rounds / 2]};
        }
    }
    return heaviest;
}

void DragOneItem(benchmark::State& state) {
    Stage& stage = busyGame().machine().stage;
    Screen screen(stage);
    screen.resize(Stage::size);
    Clip& item = stage.root().add(stage.library().create("item1"));
    screen.paint();
    double x = 300;
    for (auto _ : state) {
        item.set({.x = x = x < 900 ? x + 7 : 300, .y = 300});
        screen.paint();
    }
    item.remove();
}

/// With the dripping oil drum open: something always moves.
void PlayOneMinute(benchmark::State& state) {
    Player& player = busyGame().player();
    if (player.reachable("mov12")) player.tap("mov12");
    player.wait(1000);
    Clock& clock = busyGame().machine().clock;
    for (auto _ : state) clock.advance(60000);
}

BENCHMARK(DragOneItem)->Unit(benchmark::kMillisecond);
BENCHMARK(PlayOneMinute)->Unit(benchmark::kMillisecond);

class Collector : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) times[run.benchmark_name()] = run.GetAdjustedRealTime();
    }
    std::map<std::string, double> times;
};

/// From the press on its button to its first picture.
double timeToOpenACase() {
    const QTemporaryDir data;
    PlayedGame game(data.path());
    game.toTitle();
    QElapsedTimer sincePress;
    sincePress.start();
    game.player().tap("start_mc");
    game.player().waitUntil([&] { return bool(game.level()); }, "the case");
    game.picture();
    return double(sincePress.elapsed());
}

/// What the processor does while a player only looks, in percent of its time.
double workWhileNothingHappens(Machine& machine) {
    constexpr int seconds = 20;
    Window window(machine.clock, machine.stage);
    window.show();
    QTimer::singleShot(1000, qApp, &QCoreApplication::quit);  // the first picture is another matter
    QCoreApplication::exec();
    const std::clock_t before = std::clock();
    QTimer::singleShot(seconds * 1000, qApp, &QCoreApplication::quit);
    QCoreApplication::exec();
    return 100.0 * double(std::clock() - before) / CLOCKS_PER_SEC / seconds;
}

/// In the second case's first room two fires burn.
double workOfABurningRoom() {
    const QTemporaryDir data;
    PlayedGame game(data.path());
    game.toTitle();
    game.toLevel(2);
    game.player().follow(8);
    goBackToTheRoom(game.player());
    return workWhileNothingHappens(game.machine());
}

double workOfTheTitle() {
    const QTemporaryDir data;
    PlayedGame game(data.path());
    game.toTitle();
    return workWhileNothingHappens(game.machine());
}

void print(const char* what, double value, double limit, const char* unit = "ms") {
    std::printf("%-52s %8.2f %-2s   limit %8.2f %-2s   %s\n", what, value, unit, limit, unit,
                value <= limit ? "kept" : "MISSED");
}

}  // namespace

int main(int count, char** arguments) {
    QElapsedTimer sinceStart;
    sinceStart.start();
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(count, arguments);
    const QTemporaryDir data;
    PlayedGame(data.path()).picture();
    const double firstPicture = double(sinceStart.elapsed()), openedCase = timeToOpenACase();

    const FilmFrame film = heaviestFilmFrame();
    const auto [copied, painted] = timeOfFullFrame();
    const double title = workOfTheTitle(), room = workOfABurningRoom();

    benchmark::Initialize(&count, arguments);
    Collector results;
    benchmark::RunSpecifiedBenchmarks(&results);
    print("Copying one full-screen picture", copied, copied);
    print("Painting all of the busiest scene (at most 2 copies)", painted, 2 * copied);
    print(qPrintable("The heaviest frame of a film (16 copies): " + film.film + ' ' +
                     QString::number(film.frame)),
          film.time, 16 * copied);
    print("A frame in which one item is dragged (1 copy)", results.times["DragOneItem"], copied);
    print("From the start to the first picture", firstPicture, 300);
    print("From the press on a case to its first scene", openedCase, 300);
    print("Playing one minute without a window", results.times["PlayOneMinute"], 100);
    print("Showing the title to somebody who only looks", title, 1, "%");
    print("Showing a room that burns to somebody who only looks", room, 1, "%");
}
