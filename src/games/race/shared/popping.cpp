/*
 * Scales its object between 0 and 1, and switches it off once hiding has ended. IsShown changes at
 * once, ahead of the animation.
 */
#include "games/race/shared/popping.h"

#include "framework/tween/tween.h"
#include "platform/draw/canvas.h"

namespace lumidor::race {

Popping::Popping()
{
    object.With<Group>(1.f);
    object.SetScale(0);
    object.SetActive(false);
}

void Popping::SetShown(bool shown)
{
    // Comes before the early return, so that showing what is already shown still drops an earlier
    // HideAfter. Hence HideAfter must follow SetShown(true).
    if (shown) VespinTween::Cancel(object, TweenKind::DelayedCall);
    if (shown == std::exchange(isShown_, shown)) return;
    VespinTween::Cancel(object);
    object.Get<Group>()->touchable = shown;
    if (shown) {
        object.SetActive(true);
        VespinTween::Scale(object, 1, 0.25f).SetCurve(Ease::BackOut);
    } else {
        VespinTween::Scale(object, 0, 0.15f).SetCurve(Ease::InCubic).SetOnComplete([this] {
            object.SetActive(false);
        });
    }
}

void Popping::HideAfter(float seconds)
{
    VespinTween::DelayedCall(
        object, [this] { SetShown(false); }, seconds);
}

}  // namespace lumidor::race
