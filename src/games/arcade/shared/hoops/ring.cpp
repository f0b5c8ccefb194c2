/*
 * Puts a hoop together below one container, so that turn, scale and movement carry picture, rim
 * and trigger along. A new ring has its colliders off. Appear and Vanish switch them together with
 * the fade and the glitter.
 */
#include "games/arcade/shared/hoops/ring.h"

#include "platform/base/palette.h"
#include "platform/draw/canvas.h"

namespace lumidor::hoops {
namespace {

SceneObject& AddRim(SceneObject& container, float x)
{
    return container.Add("Rim", {.at = {x, 0}}).With<CircleCollider>(0.11f).object;
}

Burst Glitter()
{
    return {.picture = "signs/star",
            .seconds = 0.9f,
            .size = 0.16f,
            .sizeSpread = 0.05f,
            .speed = 0.6f,
            .speedSpread = 0.2f,
            .spread = 20,
            .gravity = 0,
            .area = {1.6f * Ring::halfWidth, 0.2f},
            .rate = 4};
}

}  // namespace

Ring::Ring()
    : container_(object.Add("Container")),
      scoreArea_(container_.Add("ScoreArea")),
      leftCollider_(AddRim(container_, -halfWidth)),
      rightCollider_(AddRim(container_, halfWidth)),
      spriteBack_(AddPicture(container_, "hoops/ring_back", RingBack)),
      spriteFront_(AddPicture(container_, "hoops/ring_front", RingFront)),
      particle_(container_.Add("Glitter").With<Particles>(Glitter(), Palette::white.WithAlpha(0.7f)))
{
    object.With<Group>();
    AddPicture(container_, "hoops/net", RingFront);
    // The trigger covers only the middle half between the rim ends: about 1.15 units of 2.31.
    scoreArea_.With<BoxCollider>(Vec2{halfWidth, 0.2f}).trigger = true;
    particle_.order = RingBack;
    EnableCollision(false);
}

void Ring::Paint(Tint tint)
{
    spriteBack_.tint = spriteFront_.tint = tint;
}

void Ring::EnableCollision(bool enabled)
{
    // CanScore reads the score area's state, so this also decides whether the ring can score.
    for (auto* part : {&scoreArea_, &leftCollider_, &rightCollider_}) part->SetActive(enabled);
}

void Ring::Appear(float scale)
{
    // Tweens left over from Vanish would go on fading and growing the ring, so they end before
    // anything is set.
    GameTween::CancelBelow(object);
    object.SetActive(true);
    container_.SetAt({});
    container_.SetScale(scale);
    GameTween::Alpha(object, 1, 0.1f);
    particle_.Play();
    EnableCollision(true);
}

Tween Ring::Vanish()
{
    EnableCollision(false);
    particle_.Stop();
    GameTween::Alpha(object, 0, 0.5f);
    // Grows by 30 percent while it fades. The tween goes back to the caller, who can wait for its
    // end; the object itself stays active.
    return GameTween::Scale(container_, container_.Scale().x * 1.3f, 0.5f);
}

}  // namespace lumidor::hoops
