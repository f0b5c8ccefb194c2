#include "games/arcade/shared/hoops/ring.h"

#include "platform/draw/canvas.h"

namespace lumidor::hoops {

Ring::Ring()
    : container_(object.Add("Container")),
      scoreArea_(container_.Add("ScoreArea")),
      rims_(container_.Add("Rims")),
      spriteBack_(AddPicture(container_, "hoops/ring_back", RingBack)),
      spriteFront_(AddPicture(container_, "hoops/ring_front", RingFront))
{
    object.With<Group>();
    AddPicture(container_, "hoops/net", RingFront);
    scoreArea_.With<BoxCollider>(Vec2{halfWidth, 0.2f}).trigger = true;
    for (float side : {-1.f, 1.f})
        rims_.Add("Rim", {.at = {side * halfWidth, 0}}).With<CircleCollider>(0.11f);
    EnableCollision(false);
}

void Ring::Paint(Tint tint)
{
    spriteBack_.tint = spriteFront_.tint = tint;
}

void Ring::EnableCollision(bool enabled)
{
    scoreArea_.SetActive(enabled);
    rims_.SetActive(enabled);
}

void Ring::Appear(float scale)
{
    GameTween::CancelBelow(object);
    object.SetActive(true);
    container_.SetAt({});
    container_.SetScale(scale);
    GameTween::Alpha(object, 1, 0.1f);
    EnableCollision(true);
}

Tween Ring::Vanish()
{
    EnableCollision(false);
    GameTween::Alpha(object, 0, 0.5f);
    return GameTween::Scale(container_, container_.Scale().x * 1.3f, 0.5f);
}

}  // namespace lumidor::hoops
