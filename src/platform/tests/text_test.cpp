/*
 * Measures laid out text: letter widths, hidden tags, wrapping, shrinking to a box and finding
 * links by position. The fixture builds an app with a camera and a canvas, and its helpers add a
 * new text object to that canvas for each call. Most checks compare measured sizes with each
 * other, not with fixed numbers, so they don't depend on the exact shapes of the font.
 */
#include "platform/draw/text.h"

#include <gtest/gtest.h>

#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"

namespace lumidor {
namespace {

struct Texts : testing::Test {
    App app;
    Camera& camera = app.Scene().Add("Camera").With<Camera>();
    SceneObject& canvas = app.Scene().Add("Canvas");
    Texts() { canvas.With<Canvas>(); }

    Text& Write(std::string text, Vec2 size = {}, TextStyle style = {})
    {
        return canvas.Add("Text", {.size = size}).With<Text>(std::move(text), style);
    }
    float Width(std::string text, TextStyle style = {})
    {
        return Write(std::move(text), {}, style).Measured().x;
    }
};

TEST_F(Texts, WidthsFollowTheLetters)
{
    float apart = 0;
    // Measures the letters one by one, so the sum has no kerning between neighbours.
    for (const char* letter : {"A", "V", "A", "T", "A", "R"}) apart += Width(letter);
    EXPECT_LT(Width("AVATAR"), apart * 0.97f);  // the letters move into each other's gaps
    EXPECT_GT(Width("AVATAR"), apart * 0.85f);
    EXPECT_FLOAT_EQ(Width("Sudoku", {.size = 96}), 2 * Width("Sudoku", {.size = 48}));
    EXPECT_GT(Width("Sudoku", {.weight = Weight::Bold}), Width("Sudoku"));

    EXPECT_NE(Width("0:11"), Width("0:40"));
    EXPECT_FLOAT_EQ(Width("0:11", {.evenDigits = true}), Width("0:40", {.evenDigits = true}));
}

TEST_F(Texts, TagsAreNotSeen)
{
    struct Case {
        const char *written, *plain;
    };
    // Unknown tags and closing tags without a beginning stay visible. The two bytes of a character
    // that was cut off become one replacement sign each.
    for (auto [written, plain] : {
             Case{"<color=#FF0000>red</color> ink", "red ink"},
             Case{"<#186622>green</color>", "green"},
             Case{"Tap **Hint**", "Tap Hint"},
             Case{"<size=50%><color=\"white\">3<voffset=0.25><size=25%>x</size></voffset>20", "3x20"},
             Case{"2 < 3 > 1 <3", "2 < 3 > 1 <3"},
             Case{"<unknown>é€</b>", "<unknown>é€</b>"},
             Case{"cut \xE2\x82", "cut \uFFFD\uFFFD"},
         })
        EXPECT_EQ(Write(written).Plain(), plain);
    EXPECT_FLOAT_EQ(Width("<color=#FF0000>red</color>"), Width("red"));
    EXPECT_FLOAT_EQ(Width("<size=50%>red</size>"), Width("red") / 2);
    EXPECT_FLOAT_EQ(Width("**red**"), Width("red", {.weight = Weight::Bold}));
}

TEST_F(Texts, WordsWrapAtTheRightEdge)
{
    std::string words = "Tap a free cell and choose its number";
    TextStyle style{.size = 40, .wraps = true, .shrinks = false};
    auto& text = Write(words, {300, 0}, style);
    EXPECT_LE(text.Measured().x, 300);
    EXPECT_GT(text.Measured().x, 200);
    // The first line is as high as the letters, 40, and each further line adds 40 times the line
    // height.
    EXPECT_FLOAT_EQ(text.Measured().y, 40 + 2 * 40 * style.lineHeight);  // three lines
    EXPECT_EQ(text.Preferred(300), text.Measured());
    EXPECT_FLOAT_EQ(text.Preferred().x, Width(words, {.size = 40}));
    text.object.SetSize({2000, 0});
    EXPECT_FLOAT_EQ(text.Measured().y, 40);
    text.Set("one\ntwo\n");
    // The line break at the end opens an empty third line, so the height is that of three lines
    // again.
    EXPECT_FLOAT_EQ(text.Measured().y, 40 + 2 * 40 * style.lineHeight);
}

TEST_F(Texts, LettersShrinkToFitButStayReadable)
{
    struct Case {
        const char* text;
        Vec2 box;
        bool wraps, fits;
    };
    for (auto [written, box, wraps, fits] : {
             Case{"OK", {400, 100}, false, true},
             Case{"Schwierigkeitsgrad", {400, 100}, false, true},
             Case{"Schwierigkeitsgrad", {400, 100}, true, true},  // never in the middle of a word
             Case{"A sentence that needs several lines of small letters", {400, 130}, true, true},
             Case{"Schwierigkeitsgrad auswählen", {200, 40}, false, false},
             Case{"Schwierigkeitsgrad auswählen", {120, 40}, true, false},
         }) {
        auto& text = Write(written, box, {.size = 80, .wraps = wraps});
        EXPECT_EQ(text.Fits(), fits) << written << " in " << box.x;
        // One unit of tolerance allows for rounding. Fits must agree with the measured size in
        // both directions.
        EXPECT_EQ(text.Measured().x <= box.x + 1 && text.Measured().y <= box.y + 1, fits) << written;
        // Letters of size 80 shrink to no less than 32, so a text that is still too large then
        // sticks out of its box.
        EXPECT_GE(text.Measured().y, 32) << written;
    }
}

TEST_F(Texts, LinksAreFoundUnderTheFinger)
{
    auto& text = Write("See the <link=terms>terms</link> and <link=\"privacy\">privacy</link>");
    canvas.Get<Canvas>()->Fit();
    float all = text.Measured().x, before = Width("See the "), link = Width("terms");
    auto at = [&](float x) {
        // The text is centred on the screen, so a distance from its left edge becomes one from the
        // middle: all - 5 turns into all / 2 - 5, then into screen pixels.
        return text.LinkAt(Screen::Size() * 0.5f + Vec2{x - all / 2, 0} * Screen::CanvasScale());
    };
    EXPECT_EQ(at(before / 2), "");
    EXPECT_EQ(at(before + link / 2), "terms");
    EXPECT_EQ(at(all - 5), "privacy");
}

}  // namespace
}  // namespace lumidor
