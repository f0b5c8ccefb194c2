/*
 * Draws the still surroundings of the fruits from boxes and pictures, by adding children to the
 * parent it is given; nothing is kept, so a second call draws everything twice.
 */
#include "games/arcade/fruit_merge/jar_view.h"

#include "games/arcade/fruit_merge/fruit.h"
#include "games/arcade/fruit_merge/jar.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::fruit_merge {
namespace {

constexpr Tint glass = Palette::Pair(0xDDD6C7, 0x454A63);

Shape& AddBox(SceneObject& parent, const char* name, Rect box, Tint tint, float radius)
{
    return parent.Add(name, {.at = box.Centre(), .size = box.Size()}).With<Shape>(tint, radius);
}

}  // namespace

void DrawJar(SceneObject& parent, float width, float bottomY, float dangerY)
{
    constexpr float wall = 0.37f, aboveLine = 1.27f, dashPitch = 0.87f;
    float side = width / 2, top = dangerY + aboveLine;
    // The foot reaches 3 above the floor and the sides start 1 above it. The overlap covers the
    // foot's rounded upper corners, which would otherwise leave notches in the glass.
    AddBox(parent, "Foot", {{-side - wall, bottomY - wall}, {side + wall, bottomY + 3}}, glass, 2 * wall);
    for (float x : {-side, side})
        AddBox(parent, "Side", {{x - wall, bottomY + 1}, {x + wall, top}}, glass, 0.25f);
    AddBox(parent, "Inside", {{-side, bottomY}, {side, top}}, Palette::card, 0);
    // Rounded down to whole dashes and centred: a width of 16.7 gives 19 of them, from x = -7.83
    // to 7.83.
    int dashes = int(width / dashPitch);
    for (int i = 0; i < dashes; ++i) {
        Vec2 at{(i - (dashes - 1) / 2.f) * dashPitch, dangerY};
        AddBox(parent, "Dash", Rect::Around(at, {0.56f, 0.13f}), Palette::coral, 1).alpha = 0.75f;
    }
}

void DrawPreviewPlate(SceneObject& parent, int numPreviewFruits)
{
    constexpr float height = jar::previewPlateHeight, arrowRoom = 0.8f;
    // Three fruits give a side of 3.9 and, with room for the arrows, a plate 9.4 wide.
    float side = numPreviewFruits * jar::previewFruitSpacing / 2;
    Rect box = Rect::Around({0, jar::previewY}, {2 * (side + arrowRoom), height});
    AddBox(parent, "Plate", box, Palette::card, height / 2).edge = 0.13f;
    for (float x : {-side - 0.05f, side + 0.05f})
        parent.Add("Arrow", {.at = {x, jar::previewY}, .size = {0.7f, 0.7f}})
            .With<Image>("back", Palette::softInk)
            .alpha = 0.5f;
}

void DrawEvolutionBar(SceneObject& parent)
{
    // Kind 5 of the eleven lands at x = 0, and the outermost two at -7.75 and 7.75.
    for (int kind = 0; kind < numKinds; ++kind)
        AddFruitPicture(parent, kind, jar::evolutionBarHeight,
                        {1.55f * (kind - numKinds / 2), jar::evolutionBarY});
}

}  // namespace lumidor::fruit_merge
