/*
 * Draws the shared look of discs and card backs with shapes added to an object, and picks a
 * readable tone for signs on coloured pieces. Measures are shares of the object's width, so its
 * size must be set before.
 */
#include "gameframework/widgets/pieces.h"

#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor {

void DrawAsDisc(SceneObject& disc, Player side)
{
    float radius = disc.Size().x / 2;
    Tint tint = PlayerMethods::GetColor(side), light = tint.Shaded(-0.36f);
    disc.With<Shape>(tint, radius, 0.16f * radius).edgeTint = tint.Shaded(0.26f);
    // The square's diagonal is 0.74 * 1.41 = 1.05 of the radius, close to the ring's width of 1.1,
    // so both signs look about equally large.
    if (PlayerMethods::Normalize(side) == Player::RED)
        disc.Add("Sign", {.size = Vec2{0.74f, 0.74f} * radius, .turn = 45})
            .With<Shape>(light, 0.11f * radius);
    else
        disc.Add("Sign", {.size = Vec2{1.1f, 1.1f} * radius}).With<Shape>(light, radius).outline =
            0.26f * radius;
}

void DrawAsCardBack(SceneObject& card, Tint tint)
{
    float border = card.Size().x / 16;
    card.With<Shape>(Palette::white, 2 * border, 0.6f * border);
    AddCardBackField(card, tint);
}

void AddCardBackField(SceneObject& card, Tint tint)
{
    float border = card.Size().x / 16;
    // On a card 160 wide the border is 10 on each side, and the field 140 wide.
    auto& field = card.Add("Field", {.size = card.Size() - Vec2{2, 2} * border});
    field.With<Shape>(tint, 1.4f * border);
    field.Add("Pattern", {.size = field.Size() * 0.82f}).With<Image>("card_pattern", tint.Shaded(-0.3f));
}

Tint SignTintOn(Tint piece)
{
    auto tone = [](Color color) {
        // Brightness as the eye weighs it: pure yellow has 0.89 and gets darker, pure green 0.59
        // and gets lighter. The light and the dark colour of a tint are judged apart, so they may
        // go different ways.
        bool isPale = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b >= 0.62f;
        return isPale ? color.Mixed(Palette::darkInk.light, 0.24f) : color.Mixed(Palette::white.light, 0.38f);
    };
    return {tone(piece.light), tone(piece.dark)};
}

}  // namespace lumidor
