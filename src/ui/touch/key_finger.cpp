#include "ui/touch/key_finger.h"

#include "platform/scene/object.h"

namespace lumidor {

void KeyFinger::OnStart()
{
    std::vector<Ref<WTouchable>> touched;
    if (auto* touchable = object.FindAbove<WTouchable>()) touched.push_back(touchable);
    finger_ = object.With<ToccoVirtuale>(touched);
}

void KeyFinger::OnFrame()
{
    auto* letter = std::get_if<char>(&key_);
    bool wentDown = letter ? Input::LetterWentDown(*letter) : Input::WentDown(std::get<Key>(key_));
    bool isHeld = letter ? Input::IsLetterHeld(*letter) : Input::IsHeld(std::get<Key>(key_));
    if (wentDown)
        finger_->Press();
    else if (!isHeld)
        finger_->Release();
}

void KeyFinger::OnDeactivated()
{
    if (finger_) finger_->Cancel();
}

}  // namespace lumidor
