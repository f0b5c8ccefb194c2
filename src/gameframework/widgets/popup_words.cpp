/*
 * Shows words on a coloured pill that grows in and shrinks away. The words are set through `Text`
 * first, because `PopUp` measures them to size the pill. `PopUp` stays until `FadeOut`, while
 * `Flash` places the pill and chains both.
 */
#include "gameframework/widgets/popup_words.h"

#include "framework/tween/tween.h"
#include "platform/draw/screen.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float height = 116, sideMargin = 48;
constexpr float scaleDuration = 0.25f, stayDuration = 0.55f, fadeDuration = 0.2f;  // of a flash
constexpr float farthestAside = 0.22f;  // from the middle, as a share of the screen's width

}  // namespace

PopupWords::PopupWords()
    : group_(object.With<Group>(0.f)),
      ground_(object.With<Shape>(Tint(), height / 2, 8.f)),
      text_(object.Add("Text", {.size = {900, height}})
                .With<LocalizedRichText>(
                    "", TextStyle{.size = 60, .tint = Palette::white, .weight = Weight::Bold}))
{
    ground_.shadow = 30;
}

void PopupWords::PopUp(Tint ground, float size)
{
    // Without this, a delayed shrink from an earlier `FadeOut` could still close the new words.
    GameTween::Cancel(object);
    ground_.tint = ground;
    object.SetSize({text_.Measured().x + 2 * sideMargin, height});
    GameTween::Scale(object, size, scaleDuration).SetFrom(0).SetCurve(Ease::BackOut);
    GameTween::Alpha(group_, 1, scaleDuration);
}

void PopupWords::FadeOut(float delay)
{
    GameTween::Scale(object, 0, fadeDuration).SetDelay(delay).SetCurve(Ease::InCubic);
    GameTween::Alpha(group_, 0, fadeDuration).SetDelay(delay);
}

void PopupWords::Flash(Vec3 position, Tint ground, float size)
{
    Vec2 at = object.Parent()->ToLocal(position).xy();
    // On a canvas 1080 wide the middle of the pill stays within 237.6 of the centre line, so a
    // point at 400 is moved in to 237.6. The height isn't limited.
    float farthest = farthestAside * Screen::CanvasSize().x;
    object.SetAt({std::clamp(at.x, -farthest, farthest), at.y});
    PopUp(ground, size);
    // Comes after `PopUp`, which cancels running tweens. The shrinking starts at 0.25 + 0.55 = 0.8
    // seconds and ends at 1.
    FadeOut(scaleDuration + stayDuration);
}

}  // namespace lumidor
