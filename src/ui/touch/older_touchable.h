// The Italian names of touchable.h, and a virtual finger.
#pragma once
#include <vector>

#include "ui/touch/touchable.h"

namespace lumidor {

using Tocco = WTouch;

class Touchable : public WTouchable {
public:
    TouchEvents& eventiTocco = touchEvents;
    GestureEvents& eventiGestures = gestureEvents;

    void CancellaTocco(Tocco* tocco) { CancelTouch(tocco); }

    // --- for games to come ---
    void DistruggiTuttiTocchi() { DestroyAllTouches(); }
    void CancellaTuttiTocchi() { CancelAllTouches(); }
    int numeroTocchi() const { return NumTouches(); }
    Tocco* CreaToccoVirtuale(Vec3 position, bool usaPosizioneWorld = false)
    {
        return CreateVirtualTouch(position, usaPosizioneWorld);
    }
    void DistruggiTocco(Tocco* tocco) { DestroyTouch(tocco); }
};

// A virtual finger that presses at the position of its object, and moves with it.
class ToccoVirtuale : public Component {
public:
    // Without a list it presses on every active touchable of the scene.
    explicit ToccoVirtuale(std::vector<Ref<WTouchable>> listaTouchable = {})
        : listaTouchable(std::move(listaTouchable))
    {}

    void Press();
    void Release();
    void Cancel();
    void Tap();  // in game time, as DoubleTap
    void DoubleTap();
    bool haPremuto() const { return isPressed; }

    void OnFrame() override;
    void OnDeactivated() override { Cancel(); }

private:
    Routine TapRoutine(int taps);
    void StartTaps(int taps);
    void End(void (WTouchable::*end)(WTouch*));

    std::vector<Ref<WTouchable>> listaTouchable;
    std::vector<Ref<WTouch>> listaTocchiCreati;
    bool isPressed = false;
    RoutineHandle tapping;
};

}  // namespace lumidor
