#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>

#include "platform/screen.h"
#include "tests/print.h"

static void write(const QString& path, const QByteArray& content) {
    QFile file(path);
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(content);
}

/// Two modules with texts, like the shared interface and a case.
class CatalogueTest : public testing::Test {
protected:
    CatalogueTest() {
        for (const char* path : {"ui/texts", "case/texts", "case/art"}) QDir(folder.path()).mkpath(path);
        write(folder.filePath("ui/texts/english.xml"),
            "<texts><str key='yes'> Yes\n</str><str key='skip'>Skip</str>"
            "<str key='name' xml:space='preserve'> Wren </str></texts>");
        write(folder.filePath("ui/texts/german.xml"), "<texts><str key='yes'>Ja</str></texts>");
        write(
            folder.filePath("case/texts/english.xml"), "<texts><str key='skip'>Skip the film</str></texts>");
        const QByteArray parts =
            "<text data-clip='txt' data-box='100 100 400 120' font-size='40' fill='#ffffff'/>"
            "<g data-clip='door' transform='translate(200 400)'><path d='M0 0h80v80h-80z'/></g>"
            "<g data-clip='clock' data-mirrored='no' data-middle='40' transform='translate(400 400)'>"
            "<path d='M0 0h80v80h-80z'/><g data-clip='hand'><path d='M0 0h20v80h-20z'/></g></g></svg>";
        const QByteArray svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720'";
        write(folder.filePath("case/art/view.svg"), svg + ">" + parts);
        write(folder.filePath("case/art/panel.svg"), svg + " data-mirrored='yes'>" + parts);
        library.add(folder.filePath("ui"));
        library.add(folder.filePath("case"));
    }

    /// Paints a text, and returns the area that its letters cover. The box is 400 pixels wide.
    QRect letters(const QString& text, const Name& view = "view") {
        Stage stage(library);
        stage.root().add(library.create(view))["txt"].setText(text);
        Screen screen(stage);
        screen.resize(Stage::size);
        screen.paint();
        QRect found;
        for (int y = 0; y < Stage::size.height(); ++y)
            for (int x = 0; x < Stage::size.width(); ++x)
                if (qGray(screen.image().pixel(x, y)) > 128) found |= QRect(x, y, 1, 1);
        return found;
    }

    QTemporaryDir folder;
    Clock clock;
    Library library{clock};
};

TEST_F(CatalogueTest, AsksTheNewestModuleFirstAndFallsBackToEnglish) {
    Texts& texts = library.texts();
    EXPECT_EQ(texts.get("skip"), "Skip the film");
    texts.setLanguage("german");
    EXPECT_EQ(texts.get("yes"), "Ja");
    EXPECT_EQ(texts.get("skip"), "Skip the film") << "not there in German";
    texts.setLanguage("nonsense");
    EXPECT_EQ(texts.get("yes"), "Yes");
    library.remove(folder.filePath("case"));
    EXPECT_EQ(texts.get("skip"), "Skip");
    EXPECT_EQ(texts.get("name"), " Wren ") << "spaces that belong to the text";
    EXPECT_FALSE(texts.has("gone"));
}

TEST_F(CatalogueTest, TextsStayInTheirBoxAndFollowTheirScript) {
    const QRect box(100, 100, 400, 120);
    const QRect word = letters("Door");
    EXPECT_LT(word.left(), 110);
    EXPECT_LT(word.right(), 250);
    EXPECT_GT(letters(QString::fromUtf8("باب")).left(), 350) << "Arabic begins at the right";

    const QString elevenSigns = QString::fromUtf8("一二三四五六七八九十一");
    EXPECT_LT(letters(elevenSigns).right(), 420)
        << "ten signs fill a line, but the last must not stand alone on the next";

    const QRect line = letters("Otto mended");
    const QRect wrapped = letters("Otto mended her brakes this morning, so we locked him up for the night");
    EXPECT_GT(wrapped.height(), line.height() * 1.5);
    const QRect shrunk =
        letters(QString("Otto mended her brakes this morning, so we locked him up. ").repeated(4));
    for (const QRect& ink : {line, wrapped, shrunk})
        EXPECT_TRUE(box.contains(ink)) << ink.width() << " x " << ink.height();
    EXPECT_LT(letters(QString::fromUtf8("سجلًّا\nسجلًّا")).top(), 95) << "accents above the box aren't cut off";
}

TEST_F(CatalogueTest, PanelsAreMirroredInRightToLeftLanguages) {
    const auto centre = [this](const Name& view, const Name& clip) {
        Stage stage(library);
        Clip& seen = stage.root().add(library.create(view))[clip];
        const QPointF middle = seen.boxOnCanvas().center();
        EXPECT_TRUE(stage.under(middle)->isInside(seen)) << "a press there hits it";
        return middle.x();
    };
    EXPECT_EQ(centre("panel", "door"), 240);
    library.texts().setLanguage("hebrew");
    EXPECT_EQ(centre("view", "door"), 240) << "only panels are mirrored";
    EXPECT_EQ(centre("panel", "door"), 1280 - 240);
    EXPECT_EQ(centre("panel", "clock"), 1280 - 440);
    EXPECT_EQ(centre("panel", "clock.hand"), 1280 - 440 - 30) << "the clock itself isn't mirrored";

    const QRect number = letters("55", "panel"), name = letters("Wren", "view");
    EXPECT_GT(number.left(), 1100) << "begins at the right of its box";
    EXPECT_LT(number.right(), 1180);
    EXPECT_LT(name.right(), 250);
}
