/*
 * Builds the tween sequences that answer a word. Bulge and Shake both work from a noted rest
 * value, not from the object's present state, so a motion that starts in the middle of another
 * still ends at rest.
 */
#include "games/words/word_connect/motions.h"

#include "framework/tween/anim_utils.h"
#include "platform/draw/canvas.h"

namespace lumidor::word_connect {
namespace {

constexpr float bulgeAmount = 1.24f, guessBulgeTime = 0.15f, guessBulgePauseTime = 0.03f;
constexpr float shakeDist = 12;  // canvas pixels, however the board is scaled
constexpr float shakeTime = 0.05f;
constexpr int numShakes = 2;

}  // namespace

Tween Bulge(SceneObject& target, std::optional<Vec2>& origScale, float delay)
{
    Vec2 rest = AnimUtils::GetScale(target, origScale);
    Sequence bulge(target);
    if (delay > 0) bulge.Wait(delay);
    // Two steps of 0.15 s with 0.03 s after each: 0.36 s, plus the delay.
    for (Vec2 scale : {rest * bulgeAmount, rest})
        bulge.Append(GameTween::Scale(target, Vec3(scale, 1), guessBulgeTime)).Wait(guessBulgePauseTime);
    return bulge;
}

Tween Shake::Play(Vec3 axis)
{
    lastShakeSeq_.Cancel();
    if (!preShakePos_) preShakePos_ = target_.At();
    // Canvas pixels in the parent's units, as the move is local: at scale 0.5 the distance
    // doubles.
    float pixel = target_.FindAbove<Canvas>()->UnitsPerPixel() / target_.Parent()->World().Scale().x;

    Sequence shake(target_);
    auto moveTo = [&](float side, float seconds) {
        Vec3 to = *preShakePos_ + axis * (side * shakeDist * pixel);
        shake.Append(GameTween::Move(target_, to, seconds).SetLocalCoordinate());
    };
    // Half the way in half the time keeps the speed even; the whole lasts 0.275 s.
    moveTo(-1, shakeTime / 2);
    for (int i = 0; i < numShakes; ++i) {
        moveTo(1, shakeTime);
        moveTo(-1, shakeTime);
    }
    moveTo(0, shakeTime / 2);
    return lastShakeSeq_ = shake.Wait(shakeTime / 2);
}

void Shake::Reset()
{
    std::exchange(lastShakeSeq_, {}).Cancel();
    if (auto rest = std::exchange(preShakePos_, {})) target_.SetAt(*rest);
}

}  // namespace lumidor::word_connect
