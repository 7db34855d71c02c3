#include "platform/lettering.h"

#include <QCoreApplication>
#include <QDir>
#include <QFontDatabase>
#include <QRegularExpression>
#include <QSet>
#include <algorithm>
#include <utility>

/// Loads a font family that comes with the game, as a phone may lack it. A family is loaded only when a text
/// needs it, because East Asian fonts are large.
static QString brought(const QString& family) {
    static QSet<QString> opened;
    const QString name = family.contains("CJK") ? "NotoSansCJK" : QString(family).remove(' ');
    if (opened.contains(name)) return family;
    opened.insert(name);
    const QDir folder(QCoreApplication::applicationDirPath() + "/fonts");
    for (const QFileInfo& file : folder.entryInfoList({name + "-*"}))
        QFontDatabase::addApplicationFont(file.filePath());
    return family;
}

/// Chinese, Japanese and Korean draw the same characters differently.
static QString eastAsianFamily(const QString& language) {
    const QString variant = language == "japanese"   ? "JP"
                            : language == "korean"   ? "KR"
                            : language == "chineseT" ? "TC"
                                                     : "SC";
    return brought("Noto Sans CJK " + variant);
}

/// The font families for a text. Apart from digits and Latin names, a text has only one script.
static QStringList familiesFor(const TextStyle& style, const QString& text, const QString& language) {
    const QString latin = brought(style.family);
    for (const QChar letter : text) switch (letter.script()) {
            case QChar::Script_Arabic:
                return {brought("Noto Sans Arabic"), latin};
            case QChar::Script_Hebrew:
                return {brought("Noto Sans Hebrew"), latin};
            case QChar::Script_Devanagari:
                return {brought("Noto Sans Devanagari"), latin};
            case QChar::Script_Thai:
                return {brought("Noto Sans Thai"), latin};
            case QChar::Script_Han:
            case QChar::Script_Hiragana:
            case QChar::Script_Katakana:
            case QChar::Script_Hangul:
                return {eastAsianFamily(language), latin};
            default:
                break;
        }
    return {latin};
}

static bool isRightToLeft(const QString& text) {
    return std::any_of(text.begin(), text.end(),
        [](QChar letter) { return letter.direction() == QChar::DirR || letter.direction() == QChar::DirAL; });
}

/// Japanese has no spaces between words. Word joiners keep a line from ending before hiragana, or between two
/// kanji.
static QString withWholeWords(QString text) {
    static const QRegularExpression within(
        "(?<=[ぁ-んァ-ヶー一-龠々])(?=[ぁ-ん])|(?<=[おご一-龠々])(?=[一-龠々])");
    return text.replace(within, QChar(0x2060));
}

/// No Czech, Polish or Russian line may end with a one-letter word, so a no-break space follows it.
static QString withLoneLetters(QString text) {
    static const QRegularExpression lone("\\b(\\p{L}) ", QRegularExpression::UseUnicodePropertiesOption);
    return text.replace(lone, "\\1" + QString(QChar::Nbsp));
}

static QString endingWell(const QString& text, const QString& language) {
    if (language == "japanese") return withWholeWords(text);
    if (language == "czech" || language == "polish" || language == "russian") return withLoneLetters(text);
    return text;
}

Lettering::Lettering(const TextStyle& style, QString text, const QString& language)
    : style_(style),
      text_(text.replace('\n', QChar::LineSeparator)),
      families_(familiesFor(style, text_, language)),
      rightToLeft_(isRightToLeft(text_)) {
    const QString loose = std::exchange(text_, endingWell(text_, language));
    if (!fits(style.size)) text_ = loose;
}

QSizeF Lettering::wrap(QTextLayout& layout, int size, double width, Qt::Alignment alignment) const {
    // Limit for the line height, as a multiple of the font size. Arabic fonts reserve room for marks that are
    // rarely used today.
    constexpr double highest = 1.5;
    QFont font;
    font.setFamilies(families_);
    font.setWeight(QFont::Weight(style_.weight));
    font.setHintingPreference(QFont::PreferNoHinting);
    font.setPixelSize(size);
    QTextOption option(alignment);
    option.setWrapMode(QTextOption::WordWrap);
    option.setTextDirection(rightToLeft_ ? Qt::RightToLeft : Qt::LeftToRight);
    layout.setFont(font);
    layout.setTextOption(option);

    QSizeF room(0, 0);
    layout.beginLayout();
    for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
        line.setLineWidth(width);
        const double height = std::min(line.height(), highest * size);
        const double spare = line.ascent() * (1 - height / line.height());
        line.setPosition({0, room.height() - spare});
        room = {std::max(room.width(), line.naturalTextWidth()), room.height() + height};
    }
    layout.endLayout();
    return room;
}

bool Lettering::fits(int size) const {
    QTextLayout layout(text_);
    const QSizeF room = wrap(layout, size, style_.box.width());
    return room.width() <= style_.box.width() + 1 && room.height() <= style_.box.height() + 1;
}

int Lettering::size() const {
    constexpr int least = 8;
    int size = style_.size;
    while (size > least && !fits(size)) --size;
    return size;
}

/// False if a line ends inside a name, or if the last line has only a few letters. Thai has no spaces between
/// words: a dictionary tells where words end, but lacks the game's names. So the texts have word joiners
/// inside these names.
bool Lettering::breaksWell(const QTextLayout& layout) const {
    constexpr QChar joiner(0x2060);
    constexpr int lost = 3;  // a last line with so few characters looks lost; a full stop counts, too
    for (int i = 0; i + 1 < layout.lineCount(); ++i) {
        const QTextLine line = layout.lineAt(i);
        if (text_[line.textStart() + line.textLength() - 1] == joiner) return false;
    }
    return layout.lineCount() == 1 || layout.lineAt(layout.lineCount() - 1).textLength() > lost;
}

void Lettering::paint(QPainter& painter, bool mirrored) const {
    Qt::Alignment alignment = style_.alignment & Qt::AlignHorizontal_Mask;
    if ((mirrored || rightToLeft_) && alignment != Qt::AlignHCenter)
        alignment = alignment == Qt::AlignLeft ? Qt::AlignRight : Qt::AlignLeft;

    const int letters = size();
    const double whole = style_.box.width();
    QTextLayout layout(text_);
    double width = whole, height = wrap(layout, letters, whole, alignment).height();
    while (!breaksWell(layout) && height <= style_.box.height() && width > 0.7 * whole)
        height = wrap(layout, letters, width -= letters / 2.0, alignment).height();
    if (!breaksWell(layout) || height > style_.box.height())  // no width gives good line breaks
        height = wrap(layout, letters, width = whole, alignment).height();

    const auto share = [](bool first, bool last) { return first ? 0 : last ? 1 : 0.5; };
    const QPointF corner((whole - width) * share(alignment == Qt::AlignLeft, alignment == Qt::AlignRight),
        (style_.box.height() - height) *
            share(style_.alignment & Qt::AlignTop, style_.alignment & Qt::AlignBottom));
    painter.setPen(style_.colour);
    layout.draw(&painter, style_.box.topLeft() + corner);
}
