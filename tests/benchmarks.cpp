#include <benchmark/benchmark.h>

#include <QElapsedTimer>
#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <cstdio>
#include <map>

#include "platform/screen.h"
#include "tests/play/game.h"

/// How fast the game is on this machine, each figure beside its limit.
namespace {

/// The case's second room with a well-filled bag: as much as the screen ever shows.
PlayedGame& busyGame() {
    static QTemporaryDir data;
    static PlayedGame game(data.path());
    static const bool prepared = [] {
        game.toTitle();
        game.toLevel(1);
        game.player().follow(45);
        return true;
    }();
    (void)prepared;
    return game;
}

void CopyOnePicture(benchmark::State& state) {
    QImage from(Stage::size, QImage::Format_RGB32), to(Stage::size, QImage::Format_RGB32);
    from.fill(Qt::blue);
    for (auto _ : state) QPainter(&to).drawImage(0, 0, from);
}

void PaintTheBusiestScene(benchmark::State& state) {
    Stage& stage = busyGame().machine().stage;
    Screen screen(stage);
    screen.resize(Stage::size);
    screen.paint();
    for (auto _ : state) {
        screen.repaint();
        screen.paint();
    }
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

BENCHMARK(CopyOnePicture)->Unit(benchmark::kMillisecond);
BENCHMARK(PaintTheBusiestScene)->Unit(benchmark::kMillisecond);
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

void print(const char* what, double milliseconds, double limit) {
    std::printf("%-52s %8.2f ms   limit %8.2f ms   %s\n", what, milliseconds, limit,
                milliseconds <= limit ? "kept" : "MISSED");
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

    benchmark::Initialize(&count, arguments);
    Collector results;
    benchmark::RunSpecifiedBenchmarks(&results);
    const double copy = results.times["CopyOnePicture"];
    print("Copying one full-screen picture", copy, copy);
    print("Painting all of the busiest scene (at most 4 copies)", results.times["PaintTheBusiestScene"],
          4 * copy);
    print("A frame in which one item is dragged (1 copy)", results.times["DragOneItem"], copy);
    print("From the start to the first picture", firstPicture, 300);
    print("From the press on a case to its first scene", openedCase, 300);
    print("Playing one minute without a window", results.times["PlayOneMinute"], 100);
}
