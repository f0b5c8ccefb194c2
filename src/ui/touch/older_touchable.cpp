/*
 * Plays a finger by creating one virtual touch on each touchable, and keeps those touches so that
 * they move and end together. Press fills the list, OnFrame moves what is in it, and End empties
 * it for Release and Cancel.
 */
#include "ui/touch/older_touchable.h"

#include <ranges>

#include "platform/app/app.h"
#include "platform/draw/camera.h"

namespace lumidor {

namespace {

constexpr float tapTime = 0.1f;

}  // namespace

void ToccoVirtuale::Press()
{
    if (std::exchange(isPressed, true)) return;
    // A copy, so that the touchables found in the scene don't end up in the given list and each
    // press searches afresh.
    auto touchables = listaTouchable;
    if (touchables.empty())
        for (auto* each : App::Current().Scene().FindAll<WTouchable>(SceneObject::Inactive::Skipped))
            touchables.push_back(each);
    for (auto& touchable : touchables)
        if (touchable && touchable->GetCamera())
            listaTocchiCreati.push_back(touchable->CreateVirtualTouch(object.Position(), true));
}

void ToccoVirtuale::OnFrame()
{
    for (auto& touch : listaTocchiCreati)
        if (touch) touch->SetPosizioneVirtuale(object.Position(), true);
}

void ToccoVirtuale::End(void (WTouchable::*end)(WTouch*))
{
    isPressed = false;
    // The list is emptied before the touches end, so that a press made from a callback would start
    // with a new one.
    auto touches = std::exchange(listaTocchiCreati, {});
    for (auto& touch : touches | std::views::reverse)
        if (touch) (touch->GetTouchable().*end)(touch.get());
}

void ToccoVirtuale::Release()
{
    End(&WTouchable::DestroyTouch);
}

void ToccoVirtuale::Cancel()
{
    End(&WTouchable::CancelTouch);
}

void ToccoVirtuale::Tap()
{
    StartTaps(1);
}

void ToccoVirtuale::DoubleTap()
{
    StartTaps(2);
}

void ToccoVirtuale::StartTaps(int taps)
{
    if (!isPressed && !tapping.IsRunning()) tapping = StartRoutine(TapRoutine(taps));
}

Routine ToccoVirtuale::TapRoutine(int taps)
{
    // A double tap presses at 0 s and 0.2 s and releases at 0.1 s and 0.3 s.
    for (int i = 0; i < taps; ++i) {
        if (i > 0) co_await Seconds(tapTime);
        Press();
        co_await Seconds(tapTime);
        Release();
    }
}

}  // namespace lumidor
