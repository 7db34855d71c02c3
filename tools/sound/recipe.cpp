#include "tools/sound/recipe.h"

#include <QFile>
#include <QHash>
#include <QRegularExpression>
#include <QTextStream>
#include <QXmlStreamReader>
#include <exception>

#include "tools/sound/system.h"

namespace {

using Table = QHash<QString, QString>;

QStringList linesOf(const QString& path) {
    static const QRegularExpression comment("(^|\\s+)#( .*)?$", QRegularExpression::MultilineOption);
    return QString(read(path)).remove(comment).split('\n', Qt::SkipEmptyParts);
}

/// Splits off the first word: "wren  -a  .5" gives "wren" and "-a .5".
std::pair<QString, QString> parted(const QString& line) {
    const QString text = line.simplified();
    return {text.section(' ', 0, 0), text.section(' ', 1)};
}

Table table(const QString& path) {
    Table table;
    for (const QString& line : linesOf(path)) {
        const auto [name, rest] = parted(line);
        table[name] = rest;
    }
    return table;
}

/// The spoken texts by key, each after its speaker: "wren No skid marks."
Table linesSaid(const QString& catalogue) {
    Table said;
    if (!QFile::exists(catalogue)) return said;
    QXmlStreamReader xml(read(catalogue));
    while (!xml.atEnd())
        if (xml.readNext() == QXmlStreamReader::StartElement && xml.attributes().hasAttribute("speaker")) {
            const QXmlStreamAttributes about = xml.attributes();
            said[about.value("key").toString()] =
                about.value("speaker") + ' ' + xml.readElementText(QXmlStreamReader::IncludeChildElements);
        }
    return said;
}

class Reader {
public:
    Reader(const QString& folder, const QString& tools)
        : folder_(folder),
          said_(linesSaid(folder + "/../texts/english.xml")),
          cast_(table(tools + "/cast.txt")),
          lexicon_(table(tools + "/lexicon.txt")),
          instruments_(table(tools + "/instruments.txt")) {}

    void add(const QString& line, Recipe& recipe) const {
        auto [verb, rest] = parted(line);
        if (verb == "loop") {
            recipe.loop = rest.toDouble();
        } else if (verb == "all") {
            recipe.whole += rest.split(' ');
        } else {
            double at = 0;
            if (verb == "at") {
                at = rest.section(' ', 0, 0).toDouble();
                std::tie(verb, rest) = parted(rest.section(' ', 1));
            }
            recipe.layers += layer(verb, rest, recipe.name);
            recipe.layers.last().at = at;
        }
    }

private:
    Recipe::Layer layer(const QString& verb, const QString& rest, const QString& name) const {
        if (verb == "tune") return {Recipe::Layer::tune, read(folder_ + '/' + name + ".abc"), {}, 0};
        if (verb == "play") return {Recipe::Layer::notes, notes(rest), {}, 0};
        if (verb != "say") return {Recipe::Layer::effects, verb + ' ' + rest, {}, 0};

        const QString key = rest.startsWith('{') ? rest.mid(1, rest.size() - 2) : QString();
        const auto [speaker, words] = parted(key.isEmpty() ? rest : entry(said_, key, "spoken text"));
        return {Recipe::Layer::voice, asSaid(words), entry(cast_, speaker, "speaker"), 0};
    }

    static QString entry(const Table& table, const QString& name, const QString& kind) {
        if (!table.contains(name)) fail("no " + kind + " has the name " + name);
        return table[name];
    }

    QString notes(const QString& line) const {
        const auto [name, score] = parted(line);
        const QString player = entry(instruments_, name, "instrument");
        const QString choice = player.startsWith("drum") ? "channel 10\n%%MIDI drummap c " : "program ";
        return "X:1\nM:none\nL:1/16\nQ:1/4=150\nK:C\n%%MIDI " + choice + player.section(' ', -1) + '\n' +
               score + '\n';
    }

    QString asSaid(QString words) const {
        for (auto entry = lexicon_.begin(); entry != lexicon_.end(); ++entry)
            words.replace(
                QRegularExpression("\\b" + entry.key() + "\\b", QRegularExpression::CaseInsensitiveOption),
                entry.value());
        return words;
    }

    QString folder_;
    Table said_, cast_, lexicon_, instruments_;
};

}  // namespace

QByteArray Recipe::text() const {
    QString text;
    QTextStream out(&text);
    out << louder << '\n';
    for (const Layer& layer : layers)
        out << layer.at << ' ' << layer.source << ' ' << layer.speaking << '\n' << layer.text << '\n';
    out << whole.join(' ') << '\n';
    if (loop) out << "loop " << *loop << '\n';
    out.flush();
    return text.toUtf8();
}

QList<Recipe> readRecipes(const QString& folder, const QString& tools) {
    const Reader reader(folder, tools);
    const QString file = folder + "/recipes.txt";
    QList<Recipe> recipes;
    for (const QString& line : linesOf(file)) {
        const auto [name, louder] = parted(line);
        if (!line.startsWith(' ')) {
            recipes.append({.name = name, .louder = louder.toDouble()});
            continue;
        }
        if (recipes.isEmpty()) fail(file + ": a line before the first name: " + line);
        try {
            reader.add(line, recipes.last());
        } catch (const std::exception& problem) {
            fail(file + ": " + recipes.last().name + ": " + problem.what());
        }
    }
    return recipes;
}
