#include <QCommandLineParser>
#include <QDir>
#include <QGuiApplication>
#include <QPainter>
#include <QTemporaryDir>
#include <QTextStream>
#include <fstream>
#include <iostream>
#include <map>

#include "tests/play/game.h"
#include "tests/play/insight.h"
#include "tests/play/makersserver.h"

/// Plays the game from a file of commands, one per line. ARCHITECTURE.md lists them. Cases from 9 on come
/// from a server.
namespace {

/// All saved pictures in one, small and side by side, each under its name.
class Sheet {
public:
    void add(const QString& name, const QImage& picture) {
        pictures_.emplace_back(name, picture.scaledToWidth(width, Qt::SmoothTransformation));
    }

    bool save(const QString& file) const {
        const int rows = (int(pictures_.size()) + columns - 1) / columns;
        const QSize cell(width + gap, width * 9 / 16 + nameHeight + gap);
        QImage sheet(columns * cell.width() + gap, rows * cell.height() + gap, QImage::Format_RGB32);
        sheet.fill(0x10161f);
        QPainter painter(&sheet);
        painter.setPen(QColor(0xf2e8cf));
        for (size_t i = 0; i < pictures_.size(); ++i) {
            const auto& [name, picture] = pictures_[i];
            const QPoint at(gap + int(i) % columns * cell.width(), gap + int(i) / columns * cell.height());
            painter.drawText(QRect(at, QSize(width, nameHeight)), Qt::AlignVCenter, name);
            painter.drawImage(at + QPoint(0, nameHeight), picture);
        }
        painter.end();
        constexpr int smallest = 0;
        return sheet.save(file, "PNG", smallest);
    }

private:
    static constexpr int columns = 8, width = 288, nameHeight = 20, gap = 8;
    std::vector<std::pair<QString, QImage>> pictures_;
};

class Playtest {
public:
    Playtest(PlayedGame& game, MakersServer& maker, QString language, QString pictures, Sheet& sheet)
        : game_(game),
          maker_(maker),
          language_(std::move(language)),
          pictures_(std::move(pictures)),
          sheet_(sheet) {}

    void obey(const QString& line) {
        QStringList words = line.simplified().split(' ', Qt::SkipEmptyParts);
        const QString name = words.takeFirst();
        const auto command = commands_.find(name);
        if (command == commands_.end()) throw Refusal("no command " + name);
        const auto [least, most, run] = command->second;
        if (words.size() < least || words.size() > most)
            throw Refusal(name + " takes other words than " + words.join(' '));
        run(words);
    }

private:
    using Words = QStringList;
    struct Command {
        int least, most;  ///< how many words may follow it
        std::function<void(const Words&)> run;
    };

    Player& player() { return game_.player(); }

    static int number(const QString& word) {
        bool isNumber = false;
        const int result = word.toInt(&isNumber);
        if (!isNumber) throw Refusal(word + " is no number");
        return result;
    }

    static QPointF point(const QString& x, const QString& y) {
        return {double(number(x)), double(number(y))};
    }

    void draw(const Words& words) {
        bool isPoint = false;
        words[0].toInt(&isPoint);
        if (!isPoint) return player().draw(words);
        std::vector<QPointF> way;
        for (int i = 0; i + 1 < words.size(); i += 2) way.push_back(point(words[i], words[i + 1]));
        if (words.size() % 2) throw Refusal("a point of the canvas has two numbers");
        player().drag(way);
    }

    void follow(const Words& words) {
        if (words.size() < 2) return player().follow(words.isEmpty() ? -1 : number(words[0]));
        while (valueOf(words[0]) != words[1]) {
            if (player().sees("MfgameCong")) throw Refusal("the case was solved without " + words.join(' '));
            player().follow(1);
        }
    }

    void expect(const Words& words) {
        if (words[0] == "shown") return void(player().see(words[1]));
        if (words[0] == "hidden") {
            if (player().sees(words[1]))
                throw Refusal("expected " + words[1] + " hidden, found it on the screen");
            return;
        }
        if (words[0] == "opened") return expectOpened(words[1]);
        const QString found = valueOf(words[0]);
        if (found != words[1]) throw Refusal("expected " + words[0] + " " + words[1] + ", found " + found);
    }

    void expectOpened(const QString& beginning) {
        const QString address = game_.phone().opened.toString();
        if (!address.startsWith(beginning))
            throw Refusal("expected " + beginning + " opened, found " + address);
    }

    QString valueOf(const QString& name) {
        if (name == "coins") return QString::number(game_.configuration()[saved::TotalHintCount], 'f', 0);
        if (name.startsWith("config.")) return text(game_.file("quillmarsh.conf")[name.mid(7)]);
        RunningLevel& level = game_.level();
        if (!level) throw Refusal("no level runs that has " + name);
        if (name == "scene") return level->gameMc().label();
        if (name == "view") {
            const QString view = openView(level.operator->());
            return view.isEmpty() ? "none" : view;
        }
        return text(level->record()[name == "items" ? "invFrameHint" : name]);
    }

    static QString text(const Value& value) {
        if (value.isMissing()) return "0";
        if (value.isBool()) return value.toBool() ? "true" : "false";
        if (!value.isList()) return value.toText();
        QStringList parts;
        for (const Value& part : value.toList()) parts << part.toText();
        return parts.isEmpty() ? "none" : parts.join(',');
    }

    void savePicture(const QString& name) {
        QDir().mkpath(pictures_);
        const QString file = QDir(pictures_).filePath(name + ".png");
        const QImage picture = game_.picture();
        if (!picture.save(file)) throw Refusal("can't write " + file);
        sheet_.add(name, picture);
    }

    void setVideos(const QString& wish) {
        using Next = TestAdverts::Next;
        static const std::map<QString, std::optional<Next>> wishes{
            {"pays", Next::pays}, {"left", Next::left}, {"none", Next::none}, {"off", {}}};
        if (!wishes.contains(wish)) throw Refusal("no video " + wish);
        game_.setVideos(wishes.at(wish));
    }

    void setServer(const QString& wish) {
        if (wish != "on" && wish != "off") throw Refusal("a server is on or off, not " + wish);
        maker_.answering = wish == "on";
    }

    static void notify(const Action& listener) {
        if (listener) listener();
    }

    PlayedGame& game_;
    MakersServer& maker_;
    const QString language_, pictures_;
    Sheet& sheet_;
    const std::map<QString, Command> commands_{
        {"title", {0, 0, [this](const Words&) { game_.toTitle(language_); }}},
        {"level", {1, 1, [this](const Words& words) { game_.toLevel(number(words[0])); }}},
        {"tap", {1, 2,
                    [this](const Words& words) {
                        words.size() == 1 ? player().tap(words[0]) : player().tap(point(words[0], words[1]));
                    }}},
        {"drag", {2, 4,
                     [this](const Words& words) {
                         if (words.size() == 2) return player().dragItem(number(words[0]), words[1]);
                         if (words.size() == 3) throw Refusal("a drag on the canvas has two points");
                         player().drag(point(words[0], words[1]), point(words[2], words[3]));
                     }}},
        {"draw", {2, 1000, [this](const Words& words) { draw(words); }}},
        {"until", {1, 1,
                      [this](const Words& words) {
                          player().waitUntil(
                              [&] { return player().reachable(words[0]) != nullptr; }, words[0]);
                      }}},
        {"settle", {0, 0, [this](const Words&) { player().settle(); }}},
        {"wait", {1, 1, [this](const Words& words) { player().wait(number(words[0])); }}},
        {"hint", {0, 0,
                     [this](const Words&) {
                         player().tap("hint_btn");
                         player().pay();
                     }}},
        {"follow", {0, 2, [this](const Words& words) { follow(words); }}},
        {"back", {0, 0, [this](const Words&) { notify(game_.phone().backPressed); }}},
        {"background", {0, 0, [this](const Words&) { notify(game_.phone().wentToBackground); }}},
        {"foreground", {0, 0, [this](const Words&) { notify(game_.phone().cameToForeground); }}},
        {"kill", {0, 1,
                     [this](const Words& words) {  // a number kills it again, that many milliseconds later
                         game_.killAndStart();
                         if (!words.isEmpty()) {
                             player().wait(number(words[0]));
                             game_.killAndStart();
                         }
                         game_.toTitle(language_);
                     }}},
        {"coins", {1, 1,
                      [this](const Words& words) {
                          game_.startWith({{saved::TotalHintCount.key, number(words[0])}});
                          game_.toTitle(language_);
                      }}},
        {"video", {1, 1, [this](const Words& words) { setVideos(words[0]); }}},
        {"announce", {1, 1, [this](const Words& words) { maker_.announce(words[0].toUtf8()); }}},
        {"server", {1, 1, [this](const Words& words) { setServer(words[0]); }}},
        {"expect", {2, 2, [this](const Words& words) { expect(words); }}},
        {"picture", {1, 1, [this](const Words& words) { savePicture(words[0]); }}},
    };
};

bool complain(const QString& line) {
    std::cerr << line.toStdString() << std::endl;
    return false;
}

/// Plays a file up to the first command that is refused. Typed commands go on after a refused one.
bool play(const QString& name, const QCommandLineParser& options, Sheet& sheet) {
    const bool typed = name == "-";
    std::ifstream file;
    if (!typed) file.open(name.toStdString());
    std::istream& commands = typed ? std::cin : file;
    if (!commands) return complain(name + " can't be read");

    const QTemporaryDir fresh;
    const QString data = options.isSet("data") ? options.value("data") : fresh.path();
    MakersServer maker;
    maker.late = options.value("late").toInt();
    PlayedGame game(data, options.isSet("offline") ? Build() : maker.build());
    if (options.value("voice") == "off") game.startWith({{saved::voicesound.key, false}});
    Playtest playtest(game, maker, options.value("language"), options.value("pictures"), sheet);
    bool obeyed = true;
    std::string text;
    for (int number = 1; (obeyed || typed) && std::getline(commands, text); ++number) {
        const QString line = QString::fromStdString(text).section('#', 0, 0).trimmed();
        if (line.isEmpty()) continue;
        try {
            playtest.obey(line);
        } catch (const Refusal& refusal) {
            obeyed = complain(name + ':' + QString::number(number) + ": " + refusal.what());
        }
        for (const QString& missing : MissingNames::take()) obeyed = complain(missing);
    }
    return obeyed;
}

}  // namespace

int main(int count, char** arguments) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(count, arguments);
    QCommandLineParser options;
    options.addPositionalArgument("FILE…", "the plays, one after another, or - for standard input");
    options.addHelpOption();
    options.addOptions({{"data", "private storage; else a new one", "DIR"},
        {"language", "what the player chooses on the first run", "KEY", "english"},
        {"voice", "off: nobody speaks", "on|off", "on"}, {"offline", "as the game ships: no address is set"},
        {"late", "how long the server takes for each answer", "MS", "0"},
        {"pictures", "where pictures go", "DIR", "build/pictures"},
        {"sheet", "all pictures on one", "FILE"}});
    options.process(application);
    if (!Texts::languages().contains(options.value("language")))
        return complain("no language " + options.value("language")), 1;

    QStringList plays = options.positionalArguments();
    if (plays.isEmpty()) plays << "-";
    Sheet sheet;
    for (const QString& name : plays)
        if (!play(name, options, sheet)) return 1;
    if (options.isSet("sheet") && !sheet.save(options.value("sheet")))
        return complain("can't write " + options.value("sheet")), 1;
    return 0;
}
