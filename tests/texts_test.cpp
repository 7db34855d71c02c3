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

/// Two modules with texts, as the shared interface and a case are.
class CatalogueTest : public testing::Test {
protected:
    CatalogueTest() {
        for (const char* path : {"ui/texts", "case/texts", "case/art"}) QDir(folder.path()).mkpath(path);
        write(folder.filePath("ui/texts/english.xml"),
              "<texts><str key='yes'> Yes\n</str><str key='skip'>Skip</str>"
              "<str key='name' xml:space='preserve'> Wren </str></texts>");
        write(folder.filePath("ui/texts/german.xml"), "<texts><str key='yes'>Ja</str></texts>");
        write(folder.filePath("case/texts/english.xml"),
              "<texts><str key='skip'>Skip the film</str></texts>");
        library.add(folder.filePath("ui"));
        library.add(folder.filePath("case"));
    }

    /// Where the letters of a text are that begins at the left of a box 400 wide.
    QRect letters(const QString& text) {
        write(folder.filePath("case/art/view.svg"),
              "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 1280 720'><text data-clip='txt' "
              "data-box='100 100 400 120' "
              "font-size='40' fill='#ffffff'/></svg>");
        Stage stage(library);
        stage.root().add(library.create("view"))["txt"].setText(text);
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
    EXPECT_EQ(texts.get("name"), " Wren ") << "blanks that belong to the text";
    EXPECT_FALSE(texts.has("gone"));
}

TEST_F(CatalogueTest, TextsStayInTheirBoxAndFollowTheirScript) {
    const QRect box(100, 100, 400, 120);
    const QRect word = letters("Door");
    EXPECT_LT(word.left(), 110);
    EXPECT_LT(word.right(), 250);
    EXPECT_GT(letters(QString::fromUtf8("باب")).left(), 350) << "Arabic begins at the right";

    const QRect line = letters("Otto mended");
    const QRect wrapped = letters("Otto mended her brakes this morning, so we locked him up for the night");
    EXPECT_GT(wrapped.height(), line.height() * 1.5);
    const QRect shrunk =
        letters(QString("Otto mended her brakes this morning, so we locked him up. ").repeated(4));
    for (const QRect& ink : {line, wrapped, shrunk})
        EXPECT_TRUE(box.contains(ink)) << ink.width() << " x " << ink.height();
}
