#include "games/board/shared/playing_finger.h"

#include "platform/input/touch.h"
#include "platform/scene/object.h"

namespace lumidor::board {
namespace {

bool IsDown(int finger)
{
    auto* touch = Input::Find(finger);
    return touch && !touch->IsOver();
}

}  // namespace

PlayingFinger& PlayingFinger::Of(SceneObject& board)
{
    auto* finger = board.Get<PlayingFinger>();
    return finger ? *finger : board.With<PlayingFinger>();
}

void PlayingFinger::Land(int finger)
{
    bool isNew = landed_.insert(finger).second;
    bool anotherPlays = finger_ && IsDown(*finger_);
    if (isNew && !anotherPlays) finger_ = finger;
}

void PlayingFinger::OnFrame()
{
    std::erase_if(landed_, [](int finger) { return !IsDown(finger); });
    if (finger_ && !IsDown(*finger_)) finger_.reset();
}

}  // namespace lumidor::board
