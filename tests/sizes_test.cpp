#include <gtest/gtest.h>

#include <QDir>
#include <QDomDocument>
#include <QRegularExpression>

#include "platform/lettering.h"
#include "platform/library.h"
#include "platform/stage.h"
#include "tests/print.h"

/// A phone is held in two hands, and its screen is 13 cm wide. These tests measure every full-screen picture
/// on all of its frames: are the words large enough to read, and the buttons large enough for a thumb?
class Sizes : public testing::Test {
protected:
    static constexpr double speech = 30, words = 24, figures = 20;  ///< smallest letters, in canvas pixels
    static constexpr double thumb = 76, between = 12, rounding = 0.6;
    static constexpr QRectF canvas{1, 1, 1278, 718};

    Sizes() {
        for (const QString& key : Texts::languages()) languages.emplace_back().setLanguage(key);
        for (const char* folder : {"/shell", "/shell/designpanel", "/ui"}) add(SOURCE + QString(folder));
    }

    void add(const QString& folder) {
        library.add(folder);
        for (Texts& language : languages) language.add(folder + "/texts");
    }
    void remove(const QString& folder) {
        library.remove(folder);
        for (Texts& language : languages) language.remove(folder + "/texts");
    }

    /// Loads one case at a time, because all cases use the same names for their pictures and texts.
    void inEachCase(const std::function<void(const QString& folder)>& look) {
        for (const QString& level : QDir(SOURCE "/levels").entryList({"level*"}, QDir::Dirs)) {
            const QString folder = SOURCE "/levels/" + level;
            add(folder);
            readTexts(folder + "/texts/english.xml");
            look(folder);
            remove(folder);
        }
    }

    void readTexts(const QString& path) {
        texts.clear();
        spoken.clear();
        QFile file(path);
        QDomDocument document;
        ASSERT_TRUE(file.open(QIODevice::ReadOnly) && document.setContent(&file)) << qPrintable(path);
        for (QDomElement text = document.documentElement().firstChildElement(); !text.isNull();
            text = text.nextSiblingElement()) {
            texts << text.attribute("key");
            if (text.hasAttribute("speaker")) spoken << text.attribute("key");
        }
    }

    /// For each clip that encloses a thing, the frames on which the thing exists.
    using Times = std::vector<std::pair<const void*, Frames>>;

    enum Looks { nothing, thing, button };  ///< a thing in the picture, or a button of the interface

    struct Pressed {
        QString name;
        Looks looks;
        QRectF area;
        Times times;
        int layer;  ///< number of full-screen shades below it: what a shade covers can't be pressed
    };

    static bool meet(const Frames& one, const Frames& other) {
        if (one.always() || other.always()) return true;
        for (int frame = std::min(one.first(), other.first()); frame <= std::max(one.last(), other.last());
            ++frame)
            if (one.contain(frame) && other.contain(frame)) return true;
        return false;
    }
    /// Whether both are buttons that exist at the same time, so that one could be pressed instead of the
    /// other.
    static bool meet(const Pressed& one, const Pressed& other) {
        if (one.looks != button || other.looks != button || one.layer != other.layer) return false;
        if (one.area.center() == other.area.center()) return false;  // they replace each other
        for (const auto& [clip, frames] : one.times)
            for (const auto& [otherClip, otherFrames] : other.times)
                if (clip == otherClip && !meet(frames, otherFrames)) return false;
        return true;
    }

    int measureAll(const QString& folder) {
        int measured = 0;
        for (const QString& file : QDir(folder + "/art").entryList({"*.svg"})) {
            const QString picture = file.section('.', 0, 0);
            if (library.symbol(Name(picture))->viewBox.width() < 900) continue;
            if (picture == "gameMc" || picture == "shell") continue;  // these two only hold all the others
            measure(picture);
            ++measured;
        }
        return measured;
    }

    void measure(const QString& picture) {
        place = picture;
        pressed.clear();
        const auto symbol = library.symbol(Name(picture));
        walk(*symbol, {}, {}, nullptr, symbol.get());
        for (const Pressed& one : pressed) {
            const bool alsoMovedByArrows = one.name == "track" || one.name == "handle";
            if (std::min(one.area.width(), one.area.height()) < thumb - rounding && !alsoMovedByArrows)
                faults << QString("%1: %2 is %3 x %4")
                              .arg(place, one.name)
                              .arg(one.area.width(), 0, 'f', 0)
                              .arg(one.area.height(), 0, 'f', 0);
            for (const Pressed* other = &one + 1; other < pressed.data() + pressed.size(); ++other) {
                const double gap = between - rounding;
                if (one.area.adjusted(-gap, -gap, gap, gap).intersects(other->area) && meet(one, *other))
                    faults << QString("%1: %2 is too near to %3").arg(place, one.name, other->name);
            }
        }
    }

    /// `target`: the enclosing named clip, if it can be pressed. `clip`: the one whose frames apply here.
    void walk(const Symbol& symbol, const QTransform& around, const Times& times, Pressed* target,
        const void* clip) {
        for (const Part& part : symbol.parts) {
            Times now = times;
            now.emplace_back(clip, part.on);
            const QTransform here = part.transform * around;
            if (part.kind == Part::text) read(part, here);
            if (!part.touchable) continue;
            if (part.kind == Part::drawing && here.mapRect(part.box).contains(canvas)) ++layer;
            if (target && (part.kind == Part::drawing || part.kind == Part::area))
                target->area |= here.mapRect(part.box);
            if (part.kind == Part::clip) {
                const void* inner = part.inside->follows ? clip : &part;
                enter(part, *part.inside, here, now, target, inner);
            }
            const bool smallPicture = part.id == "casefile";  // small on purpose: ten fit on a page
            if (part.kind == Part::instance && !smallPicture) {
                const auto inside = library.symbol(Name(part.id));
                if (!inside) continue;  // the tests of names report the missing picture
                const QRectF& view = inside->viewBox;
                const auto fit = QTransform::fromTranslate(-view.x(), -view.y()) *
                                 QTransform::fromScale(
                                     part.box.width() / view.width(), part.box.height() / view.height()) *
                                 QTransform::fromTranslate(part.box.x(), part.box.y());
                enter(part, *inside, fit * here, now, target, &part);
            }
        }
    }

    void enter(const Part& part, const Symbol& inside, const QTransform& here, const Times& times,
        Pressed* target, const void* clip) {
        const Looks looks = target || part.name.isEmpty() ? nothing : looksOf(part, inside);
        if (looks == nothing) return walk(inside, here, times, target, clip);
        Pressed own{part.name, looks, {}, times, layer};
        walk(inside, here, times, &own, clip);
        pressed.push_back(own);
    }

    /// Whether a clip can be pressed, and as what. An invisible area marks a thing.
    static Looks looksOf(const Part& part, const Symbol& inside) {
        const auto isButton = [](const Part& one) {
            return one.kind == Part::instance && (one.id.endsWith("button") || one.id.endsWith("pill"));
        };
        if (isButton(part)) return button;
        Looks looks = nothing;
        for (const Part& inner : inside.parts) {
            if (!inner.touchable) continue;
            if (inner.kind == Part::area) looks = std::max(looks, thing);
            if (inner.name.isEmpty() && isButton(inner)) looks = button;
            if (inner.name.isEmpty() && inner.kind == Part::clip)
                looks = std::max(looks, looksOf(inner, *inner.inside));
        }
        return looks;
    }

    void read(const Part& part, const QTransform& here) {
        const double scale = std::hypot(here.m11(), here.m12());
        const TextStyle& style = part.style;
        const double least = spoken.contains(style.key) ? speech : style.first.isEmpty() ? words : figures;
        const QString name = style.key.isEmpty() ? part.name + ' ' + style.first : style.key;
        if (style.size * scale < least - rounding)
            faults << QString("%1: the letters of %2 are %3")
                          .arg(place, name)
                          .arg(style.size * scale, 0, 'f', 0);
        const double size = (least - rounding) / scale;
        if (!style.key.isEmpty())
            fit(style.key, style, size, place);
        else if (!Lettering(style, style.first, "english").fits(int(std::ceil(size))))
            faults << QString("%1: %2 must shrink to fit").arg(place, name);
    }

    /// Checks a text in every language, and reports to translators what is too long. Several keys are the
    /// paragraphs of one text.
    void fit(const QString& keys, const TextStyle& style, double size, const QString& where) {
        for (const Texts& language : languages) {
            QStringList paragraphs;
            for (const QString& key : keys.split(' ')) paragraphs << language.get(key);
            if (!Lettering(style, paragraphs.join("\n\n"), language.language()).fits(int(std::ceil(size))))
                faults << QString("%1: %2 is too long for its place in %3")
                              .arg(language.language(), keys, where);
        }
    }

    Clock clock;
    Library library{clock};
    std::vector<Texts> languages;
    QStringList texts, spoken;  ///< keys of the case's texts
    std::vector<Pressed> pressed;
    int layer = 0;
    QString place;
    QStringList faults;
};

TEST_F(Sizes, SuitThumbsAndEyes) {
    int measured = 0;
    for (const char* folder : {"/ui", "/shell", "/shell/designpanel"})
        measured += measureAll(SOURCE + QString(folder));
    inEachCase([&](const QString& folder) { measured += measureAll(folder); });
    EXPECT_GT(measured, 40);
    EXPECT_EQ(faults, QStringList());
}

/// Places where code puts the texts of a case. Each text must fit.
TEST_F(Sizes, LeaveRoomForTheTextsOfEachCase) {
    const struct {
        const char *kind, *picture, *place;
        double least;
    } places[] = {
        {"message.", "playdesk", "Mtxt.txt", speech},
        {"hint.", "playdesk", "mcHintContainer.txt", words},
        {"task.", "playdesk", "taskcompl.txt", words},
        {"task.", "playdesk", "taskcompl12.txt", words},
        {"item.", "invtweenbox", "txtObject1", words},
        {"who.", "talk", "txt1", words},
        {"(stxt|zoom)", "talk", "txt", speech},
    };
    int measured = 0;
    inEachCase([&](const QString& folder) {
        for (const auto& [kind, picture, path, least] : places) {
            const ClipPointer view = library.create(picture);
            const TextStyle& style = (*view)[path].part()->style;
            EXPECT_GE(style.size, least) << path;
            const QRegularExpression ofKind("^" + QString(kind).replace(".", "\\."));
            for (const QString& key : texts.filter(ofKind)) {
                fit(key, style, least, folder.section('/', -1));
                ++measured;
            }
        }
    });
    EXPECT_GT(measured, 500);
    EXPECT_EQ(faults, QStringList());
}

TEST_F(Sizes, LeaveRoomForTheTextsOfTheShell) {
    const struct {
        std::vector<const char*> texts;
        const char *picture, *place;
        double least;
        int frame = 1;
    } places[] = {
        {{"cases.title1", "cases.title2", "cases.title3", "cases.title4", "cases.title5", "cases.title6",
             "cases.title8"},
            "casefile", "story.title", figures, 3},
        {{"spend.hint", "spend.overview", "spend.skip", "spend.level", "spend.walk", "spend.video",
             "spend.owned", "spend.poor"},
            "spendpanel", "txt1", words},
        {{"closed.skipped"}, "MfgameCong", "title", words},
        {{"privacy.requests privacy.events privacy.unmarked privacy.videos", "privacy.nothing"},
            "privacypopup", "mc.page1", words},
        {{"privacy.copy privacy.ranking privacy.mail"}, "privacypopup", "mc.page2", words},
        {{"saving.fails", "saving.works"}, "savingnews", "txt", words},
    };
    for (const auto& [texts, picture, path, least, frame] : places) {
        const ClipPointer view = library.create(picture);
        view->goTo(frame);
        for (const char* keys : texts) fit(keys, (*view)[path].part()->style, least, picture);
    }
    EXPECT_EQ(faults, QStringList());
}
