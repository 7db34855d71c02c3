#include <benchmark/benchmark.h>

#include <QDir>
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <QThread>
#include <QTimer>
#include <cstdio>
#include <ctime>
#include <functional>
#include <map>
#include <numeric>

#include "platform/window.h"
#include "tests/play/game.h"

/// Measures how fast the game is on this machine, and prints each figure beside its limit.
namespace {

void goBackToTheRoom(Player& player) {
    player.settle();
    if (player.sees("panell.but")) player.tap("panell.but");
    player.settle();
}

/// The second room of the first case, with a well-filled bag: the most that the screen ever shows.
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

double timeOf(const std::function<void()>& work) {
    QElapsedTimer sinceStart;
    sinceStart.start();
    work();
    return double(sinceStart.nsecsElapsed()) / 1e6;
}

/// Fills the processor's caches with other data first, as happens between two frames of a game.
double timeFromCold(const std::function<void()>& work) {
    static std::vector<int> others(16 << 20);
    for (int& other : others) ++other;
    benchmark::DoNotOptimize(others.data());
    return timeOf(work);
}

struct FullFrame {
    double copied, painted;
};

/// Times the copying of one full-screen picture, and the painting of the whole busiest scene when the player
/// enters it. The two take turns, because the machine's speed changes.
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

/// The longest clip of a picture, playing alone on its own stage.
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
    /// Moves the clock on by one frame, and paints it.
    void goOn() {
        clock_.advance(++passed_ * 1000 / Clock::framesPerSecond + 1 - clock_.now());
        screen_.paint();
    }
    /// Sleeps as a window does between two frames. Once the film is under way, a shorter time is enough.
    void sleep() const { QThread::msleep(passed_ < Clock::framesPerSecond / 2 ? 14 : 3); }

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
    int passed_ = 0;
};

/// The milliseconds that each frame of a film takes; the first includes the loading. Empty if the picture has
/// no film.
std::vector<double> playThrough(const QString& folder, const QString& picture) {
    QElapsedTimer sinceStart;
    sinceStart.start();
    Film film(folder, picture);
    if (film.frames() < 5 * Clock::framesPerSecond) return {};
    film.goTo(1);
    std::vector<double> times{double(sinceStart.nsecsElapsed()) / 1e6};
    while (int(times.size()) < film.frames()) {
        times.push_back(timeOf([&] { film.goOn(); }));
        film.sleep();
    }
    return times;
}

double timeOfFrame(const QString& folder, const QString& picture, int frame) {
    constexpr int before = 90, rounds = 9;  // `before`: frames to play first, as films load a second ahead
    std::vector<double> times;
    for (int round = 0; round < rounds; ++round) {
        Film film(folder, picture);
        film.goTo(std::max(1, frame - before));
        for (int passed = std::min(before, frame - 1); passed > 1; --passed) {
            film.goOn();
            film.sleep();
        }
        times.push_back(timeFromCold([&] { film.goOn(); }));
    }
    std::ranges::sort(times);
    return times[rounds / 2];
}

struct FilmTime {
    QString what;
    double time = 0;

    bool operator<(const FilmTime& other) const { return time < other.time; }
};

struct Films {
    FilmTime beginning;  ///< total of the first tenth of a second, in which much is loaded
    FilmTime heaviest;   ///< the slowest single frame after the beginning
};

/// Plays every film twice and keeps the shorter time of each frame: a frame that was interrupted once isn't
/// slow.
Films slowestFilms() {
    constexpr int beginning = Clock::framesPerSecond / 10;
    Films slowest;
    const auto interface = Module::open(Module::packaged("VornelUI"));
    const QDir modules(Module::Trust::ofBuild().folder);
    for (const QString& file : modules.entryList({"Qm_*"})) {
        const auto module = Module::open(modules.filePath(file));
        for (const QString& picture : QDir(module->folder() + "/art").entryList()) {
            const QString name = picture.section('.', 0, 0), path = module->folder() + '/' + name;
            std::vector<double> least = playThrough(module->folder(), name);
            if (least.empty()) continue;
            std::ranges::transform(least, playThrough(module->folder(), name), least.begin(),
                [](double once, double again) { return std::min(once, again); });
            const auto rest = least.begin() + beginning;
            slowest.beginning =
                std::max(slowest.beginning, {path, std::accumulate(least.begin(), rest, 0.0)});
            const int frame = int(std::max_element(rest, least.end()) - least.begin()) + 1;
            if (least[size_t(frame) - 1] < slowest.heaviest.time) continue;
            slowest.heaviest = std::max(slowest.heaviest,
                {path + ' ' + QString::number(frame), timeOfFrame(module->folder(), name, frame)});
        }
    }
    return slowest;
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

/// Opens the view of the dripping oil drum first, so that something always moves.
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

/// Milliseconds from the press on the title's start button to the first picture of the case.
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

/// Processor load while the player only looks, in percent.
double workWhileNothingHappens(Machine& machine) {
    constexpr int seconds = 20;
    Window window(machine.clock, machine.stage);
    window.show();
    QTimer::singleShot(1000, qApp, &QCoreApplication::quit);  // doesn't measure the first picture
    QCoreApplication::exec();
    const std::clock_t before = std::clock();
    QTimer::singleShot(seconds * 1000, qApp, &QCoreApplication::quit);
    QCoreApplication::exec();
    return 100.0 * double(std::clock() - before) / CLOCKS_PER_SEC / seconds;
}

/// Processor load in the first room of the second case, where two fires burn.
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

    const auto [beginning, heaviest] = slowestFilms();
    const auto [copied, painted] = timeOfFullFrame();
    const double title = workOfTheTitle(), room = workOfABurningRoom();

    benchmark::Initialize(&count, arguments);
    Collector results;
    benchmark::RunSpecifiedBenchmarks(&results);
    print("Copying one full-screen picture", copied, copied);
    print("Painting all of the busiest scene (at most 2 copies)", painted, 2 * copied);
    print(
        qPrintable("The heaviest frame of a film (16 copies): " + heaviest.what), heaviest.time, 16 * copied);
    print(qPrintable("A film's first tenth of a second: " + beginning.what), beginning.time, 100);
    print("A frame in which one item is dragged (1 copy)", results.times["DragOneItem"], copied);
    print("From the start to the first picture", firstPicture, 300);
    print("From the press on a case to its first scene", openedCase, 300);
    print("Playing one minute without a window", results.times["PlayOneMinute"], 100);
    print("Showing the title to somebody who only looks", title, 1, "%");
    print("Showing a room that burns to somebody who only looks", room, 1, "%");
}
