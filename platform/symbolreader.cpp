#include <QDomDocument>
#include <QFile>
#include <QFileInfo>
#include <QMetaEnum>
#include <QRegularExpression>
#include <QtMath>

#include "platform/figure.h"
#include "platform/picturecheck.h"
#include "platform/symbol.h"

/// Reads one picture file. An element becomes a part of its own if it moves, comes and goes, has a name, is a
/// text or another picture, or says how it takes touches. The plain elements between two parts become one
/// drawing.
namespace {

std::vector<double> numbers(const QString& text) {
    static const QRegularExpression separators("[\\s,]+");
    std::vector<double> result;
    for (const QString& word : text.split(separators, Qt::SkipEmptyParts)) result.push_back(word.toDouble());
    return result;
}

/// The value of an attribute, also if it is set in the element's style. With `inherited`, enclosing elements
/// are searched, too.
QString property(const QDomElement& element, const QString& name, bool inherited = false) {
    for (QDomElement at = element; !at.isNull(); at = at.parentNode().toElement()) {
        if (at.hasAttribute(name)) return at.attribute(name);
        for (const QString& rule : at.attribute("style").split(';'))
            if (rule.section(':', 0, 0).trimmed() == name) return rule.section(':', 1).trimmed();
        if (!inherited) break;
    }
    return {};
}

QTransform readTransform(const QString& text) {
    QTransform result;
    static const QRegularExpression step("(\\w+)\\s*\\(([^)]*)\\)");
    for (auto match = step.globalMatch(text); match.hasNext();) {
        const auto found = match.next();
        const QString kind = found.captured(1);
        std::vector<double> v = numbers(found.captured(2));
        const size_t given = v.size();
        v.resize(6);
        QTransform one;
        if (kind == "translate")
            one.translate(v[0], v[1]);
        else if (kind == "scale")
            one.scale(v[0], given > 1 ? v[1] : v[0]);
        else if (kind == "rotate")
            one.translate(v[1], v[2]).rotate(v[0]).translate(-v[1], -v[2]);
        else if (kind == "skewX")
            one.shear(std::tan(qDegreesToRadians(v[0])), 0);
        else if (kind == "skewY")
            one.shear(0, std::tan(qDegreesToRadians(v[0])));
        else if (kind == "matrix")
            one = QTransform(v[0], v[1], v[2], v[3], v[4], v[5]);
        result = one * result;
    }
    return result;
}

/// Replaces every colour by a mix of the two tones: the lighter the colour, the more of the light tone.
QByteArray paintedIn(const QString& tones, const QByteArray& svg) {
    const QColor dark(tones.section(' ', 0, 0)), light(tones.section(' ', 1));
    const auto between = [](int from, int to, double part) {
        return int(std::lround(from + (to - from) * part));
    };
    static const QRegularExpression colour("((?:fill|stroke|stop-color)(?:=[\"']|: *))(#?\\w+)");
    QString result;
    const QString text = svg;
    qsizetype done = 0;
    for (auto match = colour.globalMatch(text); match.hasNext();) {
        const auto found = match.next();
        const QColor was(found.captured(2));
        if (!was.isValid()) continue;  // "none", or a gradient
        const double part = (0.3 * was.red() + 0.59 * was.green() + 0.11 * was.blue()) / 255;
        const QColor now(between(dark.red(), light.red(), part), between(dark.green(), light.green(), part),
            between(dark.blue(), light.blue(), part));
        result += text.mid(done, found.capturedStart(2) - done) + now.name();
        done = found.capturedEnd(2);
    }
    return (result + text.mid(done)).toUtf8();
}

bool isAnimation(const QDomElement& element) { return element.tagName().startsWith("animate"); }

bool isIgnored(const QDomElement& element) {
    static const QStringList silent{
        "defs", "style", "title", "desc", "metadata", "linearGradient", "radialGradient"};
    return silent.contains(element.tagName()) || isAnimation(element) || element.tagName().contains(':');
}

/// True if the element becomes a part of its own, or contains one that does.
bool isPart(const QDomElement& element) {
    static const QStringList marks{"data-clip", "data-on", "data-mirrored", "data-window", "data-text",
        "pointer-events", "data-figure", "data-with"};
    for (const QString& mark : marks)
        if (element.hasAttribute(mark)) return true;
    if (element.tagName() == "text" || element.tagName() == "image") return true;
    if (property(element, "fill-opacity") == "0" && property(element, "stroke").isEmpty()) return true;
    if (element.tagName() != "g") return false;
    for (QDomElement child = element.firstChildElement(); !child.isNull(); child = child.nextSiblingElement())
        if (isAnimation(child) || isPart(child)) return true;
    return false;
}

class Reader {
public:
    Reader(QString file, QString tones) : file_(std::move(file)), tones_(std::move(tones)) {}

    std::vector<PictureFault> faults;  ///< why parts were left out

    std::shared_ptr<Symbol> read(QDomDocument document) {
        QDomElement root = document.documentElement();
        auto symbol = std::make_shared<Symbol>();
        symbol->name = QFileInfo(file_).completeBaseName();
        const std::vector<double> view = numbers(root.attribute("viewBox"));
        if (view.size() != 4) throw PictureFault{root.lineNumber(), "no viewBox"};
        symbol->viewBox = QRectF(view[0], view[1], view[2], view[3]);
        document_ = document;
        readMirrored(root, *symbol, Mirrored::no);
        readInside(root, *symbol);
        const auto artwork = std::make_shared<const Artwork>(file_, document.toByteArray());
        const bool fullView = symbol->viewBox == QRectF(0, 0, 1280, 720);
        finish(*symbol, artwork, fullView ? symbol->viewBox : QRectF());
        return symbol;
    }

private:
    void readInside(QDomElement around, Symbol& symbol) {
        readFrames(around, symbol);
        QDomElement run;  // the drawing that collects consecutive plain elements
        for (QDomElement child = around.firstChildElement(); !child.isNull();) {
            QDomElement element = child;
            child = child.nextSiblingElement();
            if (isIgnored(element)) continue;
            if (isPart(element)) {
                run = {};
                try {
                    readPart(element, symbol);
                } catch (const PictureFault& fault) {
                    faults.push_back(fault);
                }
            } else {
                if (run.isNull()) run = addDrawing(element, symbol, {});
                run.appendChild(element);
            }
        }
    }

    QDomElement addDrawing(QDomElement before, Symbol& symbol, Part part) {
        QDomElement group = document_.createElement("g");
        part.kind = Part::drawing;
        part.id = "drawing" + QString::number(++drawings_);
        part.line = before.lineNumber();
        group.setAttribute("id", part.id);
        before.parentNode().insertBefore(group, before);
        symbol.parts.push_back(std::move(part));
        return group;
    }

    void readPart(QDomElement element, Symbol& symbol) {
        Part part;
        part.line = element.lineNumber();
        part.name = element.attribute("data-clip");
        part.on = readOn(element, symbol);
        part.with = element.attribute("data-with");
        if (!part.with.isEmpty() && !element.parentNode().toElement().hasAttribute("data-figure"))
            throw PictureFault{element.lineNumber(), "nobody is there to carry it"};
        part.touchable = property(element, "pointer-events") != "none";
        element.removeAttribute("display");
        if (element.hasAttribute("data-window")) part.visibleRect = rectangle(element, "data-window");

        const QString tag = element.tagName();
        const bool shape = tag != "g" && tag != "text" && tag != "image";
        const bool unseen = property(element, "fill-opacity") == "0" && property(element, "stroke").isEmpty();
        if (shape && part.name.isEmpty() && !unseen) {  // the drawing keeps its own transform and opacity
            addDrawing(element, symbol, std::move(part)).appendChild(element);
            return;
        }
        part.transform = readTransform(element.attribute("transform"));
        const QString opacity = property(element, "opacity");
        part.alpha = opacity.isEmpty() ? 1 : opacity.toDouble();
        element.removeAttribute("transform");
        element.removeAttribute("opacity");
        if (tag == "text")
            readText(element, part);
        else if (tag == "image")
            readInstance(element, part);
        else if (tag == "g")
            readGroup(element, part, symbol);
        else
            readShape(element, part, unseen);
        symbol.parts.push_back(std::move(part));
    }

    void readGroup(QDomElement element, Part& part, const Symbol& around) {
        part.kind = Part::clip;
        for (QDomElement child = element.firstChildElement(); !child.isNull();) {
            const QDomElement motion = child;
            child = child.nextSiblingElement();
            if (!isAnimation(motion)) continue;
            part.motions.push_back(readMotion(motion, around));
            element.removeChild(motion);
        }
        auto inside = std::make_shared<Symbol>();
        inside->name = part.name;
        if (!element.hasAttribute("data-labels") && !element.hasAttribute("data-frames")) {
            inside->follows = true;
            inside->labels = around.labels;
            inside->frames = around.frames;
        }
        readMirrored(element, *inside, Mirrored::around);
        const auto figure = element.hasAttribute("data-figure") ? readFigure(element, around) : nullptr;
        readInside(element, *inside);
        for (Part& own : inside->parts) {
            if (own.with.isEmpty()) continue;
            own.figure = figure;
            own.line = std::max(own.line, part.line);  // readFigure() adds body and arms, which have no line
        }
        part.inside = inside;
    }

    /// Reads a person in a film. The body is drawn behind everything else in the element, the arms in the
    /// place of the first pose.
    std::shared_ptr<const Figure> readFigure(QDomElement element, const Symbol& around) {
        const QString picture = element.attribute("data-figure") + "figure";
        const auto figure =
            std::make_shared<Figure>(picture, file_ + ':' + QString::number(element.lineNumber()));
        const auto layer = [&](const char* name) {
            QDomElement image = document_.createElement("image");
            image.setAttribute("href", picture + ".svg");
            image.setAttribute("data-with", name);
            return image;
        };
        element.insertBefore(layer("trunk"), element.firstChild());
        element.insertBefore(layer("arms"), element.firstChildElement("pose"));
        for (QDomElement pose = element.firstChildElement("pose"); !pose.isNull();
            pose = element.firstChildElement("pose")) {
            element.removeChild(pose);
            try {
                readPose(pose, around, *figure);
            } catch (const PictureFault& fault) {
                faults.push_back(fault);
            }
        }
        return figure;
    }

    static void readPose(const QDomElement& pose, const Symbol& around, Figure& figure) {
        const Frames on = readOn(pose, around);
        const QEasingCurve ease = readEase(pose, "InOutSine");
        const QDomNamedNodeMap given = pose.attributes();
        for (int i = 0; i < given.size(); ++i)
            if (const QDomAttr what = given.item(i).toAttr(); !what.name().startsWith("data-"))
                figure.move(what.name(), what.value(), on.first(), on.last(), ease);
    }

    /// Reads a single shape that has a name, or that is only a touch area.
    void readShape(QDomElement element, Part& part, bool unseen) {
        auto inside = std::make_shared<Symbol>();
        inside->name = part.name;
        QDomElement group = addDrawing(element, *inside, {});
        group.appendChild(element);
        if (unseen) inside->parts.back().kind = Part::area;
        if (part.name.isEmpty() && part.transform.isIdentity()) {
            Part only = inside->parts.back();
            only.on = part.on;
            only.touchable = part.touchable;
            part = only;
            return;
        }
        part.kind = Part::clip;
        part.inside = inside;
    }

    void readInstance(QDomElement element, Part& part) {
        QString file = element.attribute("href", element.attribute("xlink:href"));
        if (!file.endsWith(".svg"))
            throw PictureFault{element.lineNumber(), "an image that is no symbol: " + file};
        part.kind = Part::instance;
        part.id = QFileInfo(file).completeBaseName();
        const QString tones = property(element, "data-tones", true);
        part.tones = tones.isEmpty() ? tones_ : tones;
        part.box = QRectF(element.attribute("x").toDouble(), element.attribute("y").toDouble(),
            element.attribute("width").toDouble(), element.attribute("height").toDouble());
        if (part.box.isEmpty() && part.with.isEmpty())
            throw PictureFault{element.lineNumber(), "an image without width and height"};
        element.parentNode().removeChild(element);
    }

    void readText(QDomElement element, Part& part) {
        part.kind = Part::text;
        TextStyle& style = part.style;
        style.key = element.attribute("data-text");
        style.first = element.text().trimmed();
        style.box = rectangle(element, "data-box");
        const QString fill = property(element, "fill", true);
        style.colour = QColor(fill.isEmpty() ? "#000000" : fill);
        if (!style.colour.isValid())
            throw PictureFault{element.lineNumber(), "a text's fill is a plain colour, not " + fill};
        const QString family = property(element, "font-family", true);
        if (!family.isEmpty()) style.family = family;
        const QString size = property(element, "font-size", true);
        if (!size.isEmpty()) style.size = QString(size).remove("px").toDouble();
        const QString weight = property(element, "font-weight", true);
        style.weight = weight == "bold"                         ? QFont::Bold
                       : weight.isEmpty() || weight == "normal" ? QFont::Normal
                                                                : weight.toInt();
        const QString anchor = property(element, "text-anchor", true);
        const QString upright = element.attribute("data-valign");
        style.alignment = anchor == "middle" ? Qt::AlignHCenter
                          : anchor == "end"  ? Qt::AlignRight
                                             : Qt::AlignLeft;
        style.alignment |= upright == "top"      ? Qt::AlignTop
                           : upright == "bottom" ? Qt::AlignBottom
                                                 : Qt::AlignVCenter;
        element.parentNode().removeChild(element);
    }

    static Motion readMotion(const QDomElement& element, const Symbol& around) {
        Motion motion{};
        const QString type = element.attribute("type");
        motion.kind = element.tagName() == "animate" ? Motion::opacity
                      : type == "rotate"             ? Motion::rotate
                      : type == "scale"              ? Motion::scale
                                                     : Motion::translate;
        QStringList values = element.attribute("values").split(';', Qt::SkipEmptyParts);
        if (values.isEmpty()) values = {element.attribute("from"), element.attribute("to")};
        if (values.size() < 2) throw PictureFault{element.lineNumber(), "a motion needs two values or more"};
        static constexpr int sizes[]{2, 3, 2, 1};
        for (const QString& value : values) {
            std::vector<double> v = numbers(value);
            if (v.empty()) throw PictureFault{element.lineNumber(), "a motion without from and to"};
            if (motion.kind == Motion::scale && v.size() == 1) v.push_back(v[0]);
            v.resize(sizes[motion.kind]);
            motion.values.push_back(v);
        }
        const QStringList times = element.attribute("keyTimes").split(';', Qt::SkipEmptyParts);
        for (const QString& time : times) motion.times.push_back(time.toDouble());
        for (size_t i = 0; times.isEmpty() && i < motion.values.size(); ++i)
            motion.times.push_back(double(i) / double(motion.values.size() - 1));
        if (motion.times.size() != motion.values.size())
            throw PictureFault{element.lineNumber(), "a motion has one time for each value"};
        motion.ease = readEase(element);
        motion.on = readOn(element, around);
        QString duration = element.attribute("dur");
        motion.duration = duration.endsWith("ms") ? int(duration.chopped(2).toDouble())
                                                  : int(duration.remove('s').toDouble() * 1000);
        motion.endless = element.attribute("repeatCount") == "indefinite";
        if (motion.on.always() && motion.duration <= 0)
            throw PictureFault{element.lineNumber(), "a motion needs data-on or dur"};
        return motion;
    }

    static QEasingCurve readEase(const QDomElement& element, const QString& otherwise = "Linear") {
        const QString name = element.attribute("data-ease", otherwise);
        const int type = QMetaEnum::fromType<QEasingCurve::Type>().keyToValue(name.toLatin1());
        if (type < 0) throw PictureFault{element.lineNumber(), "no ease " + name};
        return QEasingCurve(QEasingCurve::Type(type));
    }

    static QRectF rectangle(const QDomElement& element, const QString& name) {
        const std::vector<double> v = numbers(element.attribute(name));
        if (v.size() != 4) throw PictureFault{element.lineNumber(), name + " needs x y width height"};
        return QRectF(v[0], v[1], v[2], v[3]);
    }

    /// Decodes a label. Labels are written in lists with spaces between them, so a space inside one is
    /// written as in a URL: "game%20page".
    static QString label(const QString& word) { return QString(word).replace("%20", " "); }

    static void readFrames(const QDomElement& element, Symbol& symbol) {
        if (symbol.follows) return;
        int next = 1;
        for (const QString& word : element.attribute("data-labels").split(' ', Qt::SkipEmptyParts)) {
            const int frame = word.contains(':') ? word.section(':', 1).toInt() : next;
            if (frame < next) throw PictureFault{element.lineNumber(), "labels out of order at " + word};
            symbol.labels.push_back({label(word.section(':', 0, 0)), frame});
            next = frame + 1;
        }
        symbol.frames = std::max({1, next - 1, element.attribute("data-frames").toInt()});
    }

    static void readMirrored(const QDomElement& element, Symbol& symbol, Mirrored otherwise) {
        const QString word = element.attribute("data-mirrored");
        symbol.mirrored = word == "yes"      ? Mirrored::yes
                          : word == "no"     ? Mirrored::no
                          : word == "around" ? Mirrored::around
                                             : otherwise;
        const QString middle = element.attribute("data-middle");
        symbol.middle = middle.isEmpty() ? symbol.viewBox.center().x() : middle.toDouble();
    }

    static Frames readOn(const QDomElement& element, const Symbol& symbol) {
        const auto frame = [&](const QString& word, bool end) {
            bool number = false;
            const int value = word.toInt(&number);
            if (number) return value;
            const int first = symbol.frameOf(label(word.section('+', 0, 0)));
            if (!first) throw PictureFault{element.lineNumber(), "no label " + word};
            if (word.contains('+')) return first + word.section('+', 1).toInt();
            return end ? symbol.endOf(first) : first;
        };
        Frames result;
        for (const QString& word : element.attribute("data-on").split(' ', Qt::SkipEmptyParts))
            result.add(frame(word.section('-', 0, 0), false), frame(word.section('-', -1), true));
        return result;
    }

    /// Gives every part its box, which only the renderer knows. In a picture that fills the canvas, drawings
    /// that never move are cut off at the edge. So a background has no ragged edges, and can be copied to the
    /// screen, not blended.
    static void finish(Symbol& symbol, const std::shared_ptr<const Artwork>& artwork, const QRectF& edge) {
        symbol.artwork = artwork;
        for (Part& part : symbol.parts) {
            if (part.kind == Part::text) {
                const double accent = part.style.size / 2.0;  // accents can be above the box, tails beside it
                part.reach = part.style.box.adjusted(-accent, -accent, accent, accent);
                continue;
            }
            if (part.kind == Part::drawing || part.kind == Part::area) part.box = artwork->box(part.id);
            constexpr int stroke =
                12;  // lines and their sharp corners can reach a little further than the bounding box
            part.reach = part.box.adjusted(-stroke, -stroke, stroke, stroke);
            if (!edge.isEmpty() && part.with.isEmpty()) part.reach &= edge;
            const bool isFixed = part.name.isEmpty() && part.transform.isIdentity() && part.motions.empty();
            if (part.inside) finish(*part.inside, artwork, isFixed ? edge : QRectF());
        }
    }

    const QString file_;
    const QString tones_;  ///< for instances without tones of their own
    QDomDocument document_;
    int drawings_ = 0;
};

}  // namespace

SymbolResult readSymbol(const QString& path, const QString& tones) {
    SymbolResult result;
    const auto report = [&](const PictureFault& fault) {
        result.faults << path + ':' + QString::number(fault.line) + ": " + fault.reason;
    };
    QFile file(path);
    QDomDocument document;
    PictureFault unreadable{0, {}};
    if (!file.open(QIODevice::ReadOnly))
        report({0, file.errorString()});
    else if (!document.setContent(tones.isEmpty() ? file.readAll() : paintedIn(tones, file.readAll()), false,
                 &unreadable.reason, &unreadable.line))
        report(unreadable);
    if (!result.faults.isEmpty()) return result;

    for (const PictureFault& fault : faultsIn(document.documentElement())) report(fault);
    Reader reader(path, tones);
    try {
        result.symbol = reader.read(document);
    } catch (const PictureFault& fault) {
        report(fault);
    }
    for (const PictureFault& fault : reader.faults) report(fault);
    return result;
}
