#include "games/board/shared/playing_finger.h"

#include "platform/input/touch.h"
#include "platform/scene/object.h"

namespace lumidor::board {

PlayingFinger& PlayingFinger::Of(SceneObject& board)
{
    auto* finger = board.Get<PlayingFinger>();
    return finger ? *finger : board.With<PlayingFinger>();
}

void PlayingFinger::Land(int finger)
{
    if (!IsDown()) finger_ = finger;
}

void PlayingFinger::OnFrame()
{
    if (!IsDown()) finger_.reset();
}

bool PlayingFinger::IsDown() const
{
    auto* touch = finger_ ? Input::Find(*finger_) : nullptr;
    return touch && !touch->IsOver();
}

}  // namespace lumidor::board
