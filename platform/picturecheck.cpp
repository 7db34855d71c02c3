#include "platform/picturecheck.h"

#include <QColor>
#include <QHash>
#include <QRegularExpression>
#include <QSet>

namespace {

// clang-format off

constexpr const char* drawn = " id style transform opacity display pointer-events data-clip data-on data-window data-with"
    " fill fill-opacity fill-rule stroke stroke-width stroke-opacity stroke-linecap stroke-linejoin stroke-miterlimit"
    " stroke-dasharray stroke-dashoffset ";
constexpr const char* written = " font-family font-size font-weight text-anchor ";
constexpr const char* gradient = " id style gradientUnits gradientTransform spreadMethod ";
constexpr const char* motion = " attributeName from to values keyTimes dur repeatCount additive data-ease data-on ";

/// The attributes that each element may have.
const std::pair<const char*, QString> elements[]{
    {"svg", QString(drawn) + written + "xmlns version viewBox width height data-labels data-frames data-mirrored data-middle"},
    {"g", QString(drawn) + written + "data-labels data-frames data-mirrored data-middle data-figure data-tones"},
    {"pose", "data-on data-ease size feet stairs leftfoot rightfoot hips knees lean left right elbows leftelbow rightelbow lefthand righthand look tilt mood"},
    {"path", QString(drawn) + "d"},
    {"rect", QString(drawn) + "x y width height rx ry"},
    {"circle", QString(drawn) + "cx cy r"},
    {"ellipse", QString(drawn) + "cx cy rx ry"},
    {"line", QString(drawn) + "x1 y1 x2 y2"},
    {"polyline", QString(drawn) + "points"},
    {"polygon", QString(drawn) + "points"},
    {"use", QString(drawn) + "href x y"},
    {"image", QString(drawn) + "href x y width height data-tones"},
    {"text", QString(drawn) + written + "x y data-text data-box data-valign"},
    {"defs", "id"},
    {"linearGradient", QString(gradient) + "x1 y1 x2 y2"},
    {"radialGradient", QString(gradient) + "cx cy r fx fy"},
    {"stop", "id style offset stop-color stop-opacity"},
    {"animateTransform", QString(motion) + "type"},
    {"animate", motion},
};

/// Regular expressions for the values of attributes. A # stands for a number and the separator after it.
/// Colours are checked by isPaint(). Any other attribute that isn't listed takes any text.
const std::pair<const char*, const char*> values[]{
    {"x y width height cx cy r rx ry x1 y1 x2 y2 fx fy offset opacity fill-opacity stroke-opacity stop-opacity"
     " stroke-miterlimit stroke-dashoffset data-middle", "#%?"},
    {"font-size stroke-width", "#(px)?"},
    {"viewBox data-box data-window", "#{4}"},
    {"stroke-dasharray", "none|#+"},
    {"points", "(##)+"},
    {"d", "(?=[Mm])([MmLlTt] *(##)++|[HhVv] *#++|[Cc] *(#{6})++|[SsQq] *(#{4})++|[Aa] *(###[01][ ,]*[01][ ,]*##)++|[Zz] *)++"},
    {"transform gradientTransform",
     "((translate|scale) *\\( *##?\\)[ ,]*|rotate *\\( *#(##)?\\)[ ,]*|skew[XY] *\\( *#\\)[ ,]*|matrix *\\( *#{6}\\)[ ,]*)*"},
    {"from to", "#{1,3}"},
    {"values", "#{1,3}(; *#{1,3})+;?"},
    {"keyTimes", "#(; *#)+;?"},
    {"dur", "[0-9.]+m?s"},
    {"repeatCount", "indefinite"},
    {"additive", "sum"},
    {"attributeName", "transform|opacity"},
    {"type", "translate|rotate|scale"},
    {"display pointer-events", "none"},
    {"fill-rule", "nonzero|evenodd"},
    {"stroke-linecap", "butt|round|square"},
    {"stroke-linejoin", "miter|round|bevel"},
    {"gradientUnits", "userSpaceOnUse|objectBoundingBox"},
    {"spreadMethod", "pad|reflect|repeat"},
    {"font-weight", "normal|bold|[1-9]00"},
    {"text-anchor", "start|middle|end"},
    {"data-valign", "top|middle|bottom"},
    {"data-mirrored", "yes|no|around"},
    {"feet", "##(; *##)*;?"},
    {"leftfoot rightfoot hips look", "(##|rest)(; *(##|rest))*;?"},
    {"left right", "((body )?##|rest)(; *((body )?##|rest))*;?"},
    {"stairs", "\\d+"},
    {"size lean tilt", "#(; *#)*;?"},
    {"elbows leftelbow rightelbow", "out|in|rest"},
    {"knees", "left|right|rest"},
    {"mood lefthand righthand data-figure", "\\w+"},
    {"data-with", "body|head|(left|right)(hand|forearm|shin|foot)"},
    {"data-tones", "\\x23[0-9a-f]{6} \\x23[0-9a-f]{6}"},
    {"data-clip", "\\w+"},
    {"data-frames", "\\d+"},
    {"data-labels", "( *[^ :]+(:\\d+)?)* *"},
};

// clang-format on

QHash<QString, QSet<QString>> attributesByElement() {
    QHash<QString, QSet<QString>> result;
    for (const auto& [element, attributes] : elements) {
        const QStringList names = attributes.split(' ', Qt::SkipEmptyParts);
        result[element] = QSet<QString>(names.begin(), names.end());
    }
    return result;
}

QHash<QString, QRegularExpression> valueByAttribute() {
    const QString number = "(?>[-+]?(?:\\d+\\.?\\d*|\\.\\d+)(?:[eE][-+]?\\d+)?)[ ,]*";
    QHash<QString, QRegularExpression> result;
    for (const auto& [attributes, value] : values) {
        const QString pattern = QString(value).replace('#', "(?:" + number + ')').replace(' ', "\\s");
        const QRegularExpression expected(
            QRegularExpression::anchoredPattern(pattern), QRegularExpression::DontCaptureOption);
        for (const QString& name : QString(attributes).split(' ')) result[name] = expected;
    }
    return result;
}

class Check {
public:
    std::vector<PictureFault> faults;

    void look(const QDomElement& element) {
        static const auto known = attributesByElement();
        const QString tag = element.tagName();
        if (isNote(tag)) return;
        const auto attributes = known.find(tag);
        if (attributes == known.end()) return report(element, '<' + tag + "> isn't drawn");

        const QDomNamedNodeMap given = element.attributes();
        for (int i = 0; i < given.size(); ++i) {
            const QDomAttr attribute = given.item(i).toAttr();
            if (attribute.name() != "style")
                look(element, *attributes, attribute.name(), attribute.value());
            else
                for (const QString& rule : attribute.value().split(';', Qt::SkipEmptyParts))
                    look(element, *attributes, rule.section(':', 0, 0).trimmed(),
                        rule.section(':', 1).trimmed());
        }
        for (auto child = element.firstChildElement(); !child.isNull(); child = child.nextSiblingElement())
            look(child);
    }

    void lookUpReferences() {
        for (const auto& [element, id] : references_)
            if (!ids_.contains(id)) report(element, "nothing has the id " + id);
    }

private:
    /// True for elements that are meant for people and drawing programs.
    static bool isNote(const QString& tag) {
        return tag.contains(':') || tag == "title" || tag == "desc" || tag == "metadata";
    }

    void look(
        const QDomElement& element, const QSet<QString>& known, const QString& name, const QString& value) {
        static const auto expected = valueByAttribute();
        if (name.contains(':')) return;
        if (!known.contains(name)) return report(element, name + " means nothing on a " + element.tagName());
        const auto pattern = expected.find(name);
        const bool isColour = name == "fill" || name == "stroke" || name == "stop-color";
        if (isColour ? !isPaint(element, value)
                     : pattern != expected.end() && !pattern->match(value).hasMatch())
            report(element, name + "=\"" + value.left(60) + "\" isn't understood");
        if (name == "id") ids_ << value;
        if (name == "href" && value.startsWith('#')) references_.push_back({element, value.mid(1)});
    }

    bool isPaint(const QDomElement& element, const QString& value) {
        if (value.startsWith("url(#") && value.endsWith(')')) {
            references_.push_back({element, value.mid(5).chopped(1)});
            return true;
        }
        if (value.startsWith('#'))
            return (value.size() == 4 || value.size() == 7) && QColor::isValidColor(value);
        return value == "none" || (value != "transparent" && QColor::isValidColor(value));
    }

    void report(const QDomElement& element, const QString& reason) {
        faults.push_back({element.lineNumber(), reason});
    }

    QSet<QString> ids_;
    std::vector<std::pair<QDomElement, QString>> references_;
};

}  // namespace

std::vector<PictureFault> faultsIn(const QDomElement& picture) {
    Check check;
    check.look(picture);
    check.lookUpReferences();
    return check.faults;
}
