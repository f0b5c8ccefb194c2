/*
 * Builds a round button from two backgrounds in the same place, an icon and a WButton that takes
 * the taps. SetActive shows exactly one of the backgrounds and switches the tapping with it, so
 * look and behaviour change together.
 */
#include "games/chess/chess_puzzles/grayable_button.h"

#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr Tint grayed{Palette::disc.light.WithAlpha(0.4f), Palette::disc.dark.WithAlpha(0.08f)};

}  // namespace

GrayableButton::GrayableButton(const std::string& icon, std::function<void()> onTap)
    : normalBackground_(object.Add("Normal", {.size = object.Size()})),
      grayBackground_(object.Add("Gray", {.size = object.Size(), .active = false})),
      content_(object.Add("Icon", {.size = object.Size() * 0.52f})),
      wButton_(object.With<WButton>(std::move(onTap)))
{
    // The radius comes from the object's width, so the object needs its final size before this
    // component is added.
    float radius = object.Size().x / 2;
    normalBackground_.With<Shape>(Palette::disc, radius, 8);
    grayBackground_.With<Shape>(grayed, radius);
    content_.With<Image>(icon, Palette::ink);
}

void GrayableButton::SetActive(bool active)
{
    wButton_.SetActive(active);
    normalBackground_.SetActive(active);
    grayBackground_.SetActive(!active);
    // Only the icon fades; the backgrounds swap at once.
    VespinTween::Alpha(content_, active ? 1 : 0.5f, 0.2f).SetReplacesSimilar();
}

}  // namespace lumidor::chess_puzzles
