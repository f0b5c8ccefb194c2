/*
 * Builds the gallery page of texts: one line in several sizes, a text with tags and a link, and a
 * card with a sentence in six languages. In BuildTexts, y is the distance from the top and moves
 * down as things are added, so a changed step shifts all that follows. AddCaption stands outside
 * the unnamed namespace because other gallery pages call it too.
 */
#include "games/house/gallery/pages.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::gallery {
namespace {

// The same sentence in the six languages, with the letters that each needs.
constexpr const char* sentences[] = {
    "Five quiet minutes, and then one more game.",
    "Cinco minutos de sossego e só mais uma partida, não é?",
    "Fünf ruhige Minuten – und dann süß noch ein Spiel.",
    "Cinque minuti di quiete, e perché no, un'altra partita.",
    "¿Cinco minutos de calma? Mañana, otra partida más.",
    "Cinq minutes au calme, puis à nouveau une partie, ça va ?",
};

void AddLine(SceneObject& page, float fromTop, const std::string& text, TextStyle style, float height = 0)
{
    style.align = Align::Left;
    // The width is 120 less than the parent's, 60 on either side. A height of 0 stands for one
    // that suits the text: size 36 gives 46.8.
    Place place{.at = {0, -fromTop},
                .size = {-120, height ? height : style.size * 1.3f},
                .anchor = Anchors::FillTop,
                .pivot = {0.5f, 1}};
    page.Add("Line", place).With<Text>(text, style);
}

}  // namespace

void AddCaption(SceneObject& page, float fromTop, const char* text)
{
    AddLine(page, fromTop, text, {.size = 36, .tint = Palette::softInk});
}

void BuildTexts(SceneObject& page)
{
    float y = 0;
    AddCaption(page, y, "Sizes from 32 to 120");
    y += 56;
    for (float size : {120.f, 88.f, 64.f, 48.f, 36.f, 32.f}) {
        AddLine(page, y, "Quiet Games 0123",
                {.size = size, .weight = size > 60 ? Weight::Bold : Weight::Medium});
        // The step follows the size: 150 after the largest line, 40 after the smallest, 485 for
        // all six.
        y += size * 1.25f;
    }
    // Moves y within the call, here from 541 to 565; the places below do the same, so their order
    // counts.
    AddCaption(page, y += 24, "Tags, links and **highlights**");
    auto& tags = page.Add(
        "Tags", {.at = {0, -(y += 50)}, .size = {-120, 130}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    tags.With<Text>(
            "Tap a <color=#35A385>leaf</color>, <size=70%>small</size> or <b>bold</b>, and **DRAG** it to "
            "the "
            "<link=end><color=#3F7FE0>end</color></link>.",
            TextStyle{.size = 44, .align = Align::Left, .wraps = true})
        .highlight = Palette::honeyText;

    AddCaption(page, y += 150, "Six languages");
    auto& card = page.Add(
        "Card", {.at = {0, -(y += 56)}, .size = {-96, 560}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}});
    card.With<Shape>(Palette::card, 44, 10);
    // Counts from the card's top, as the lines are its children. The sixth starts at 450 and ends
    // at 510, within the card's 560.
    float row = 30;
    for (auto* sentence : sentences) {
        AddLine(card, row, sentence, {.size = 38}, 60);
        row += 84;
    }
}

}  // namespace lumidor::gallery
