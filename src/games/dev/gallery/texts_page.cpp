/*
 * Shows text in three exhibits: a ladder of sizes, a line with tags, and one sentence in several
 * languages. The first and the last fill their room row by row from the top, one in pixels and the
 * other in shares of the height.
 */
#include "games/dev/gallery/pages.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::gallery {
namespace {

constexpr float sizes[] = {120, 88, 64, 48, 36, 32};

// The same sentence in the six languages, with the letters that each needs.
constexpr const char* sentences[] = {
    "Five quiet minutes, and then one more game.",
    "Cinco minutos de sossego e só mais uma, não é?",
    "Fünf ruhige Minuten – und dann süß noch ein Spiel.",
    "Cinque minuti di quiete, e perché no, un'altra partita.",
    "¿Cinco minutos de calma? Mañana, otra partida más.",
    "Cinq minutes à soi, puis une autre partie, ça va ?",
};

void AddSizes(SceneObject& room)
{
    float y = 0;
    for (float size : sizes) {
        // BuildTexts adds up the same 1.25 to find the room's height, 388 * 1.25 = 485, so the two
        // have to change together.
        float height = size * 1.25f;
        room.Add("Line", {.at = {0, -y}, .size = {0, height}, .anchor = Anchors::FillTop, .pivot = {0.5f, 1}})
            .With<Text>("Quiet Games 0123", TextStyle{.size = size,
                                                      .weight = size > 60 ? Weight::Bold : Weight::Medium,
                                                      .align = Align::Left});
        y += height;
    }
}

void AddLanguages(SceneObject& room)
{
    room.With<Shape>(Palette::card, 44.f, 10.f);
    constexpr float rows = std::size(sentences), margin = 0.04f;
    float y = 1 - margin;  // rows share the card's height, whatever that is
    for (auto* sentence : sentences) {
        // Each row takes 0.92 / 6, about 0.153, of the height: the first runs from 0.96 down to
        // 0.807, and the last ends at the lower margin, 0.04.
        float next = y - (1 - 2 * margin) / rows;
        // The anchors span the full width and the row's share of the height; the -96 then leaves
        // 48 free at either side.
        room.Add("Line", {.size = {-96, 0}, .anchor = {{0, next}, {1, y}}})
            .With<Text>(sentence, TextStyle{.size = 36, .align = Align::Left});
        y = next;
    }
}

}  // namespace

void BuildTexts(SceneObject& page)
{
    float height = 0;
    for (float size : sizes) height += size * 1.25f;
    AddSizes(AddExhibit(page, "Sizes from 32 to 120", height));
    AddExhibit(page, "Tags, links and **highlights**", 60)
        .With<Text>(
            "Tap a <color=#35A385>leaf</color>, <size=75%>small</size> or <b>bold</b>, and **DRAG** to the "
            "<link=end><color=#3F7FE0>end</color></link>.",
            TextStyle{.size = 44, .align = Align::Left})
        .highlight = Palette::honeyText;
    AddLanguages(AddExhibit(page, "Six languages", 500, true));
}

}  // namespace lumidor::gallery
