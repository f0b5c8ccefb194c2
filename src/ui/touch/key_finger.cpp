/*
 * Turns a key's state into presses and releases of a virtual finger, which OnStart adds to the
 * same object and OnFrame drives.
 */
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
    if (wentDown || !isHeld) finger_->Release();  // it may have been let go and pressed again since
    if (wentDown) finger_->Press();
}

void KeyFinger::OnDeactivated()
{
    // The reference is empty until OnStart has run, hence the test.
    if (finger_) finger_->Cancel();
}

}  // namespace lumidor
