// A bottle on the screen: it rises when selected, travels to another one, tips over, and returns.
#pragma once
#include "games/sorting/shared/vessel.h"
#include "games/sorting/water_sort/bottle_lock.h"
#include "games/sorting/water_sort/bottle_view.h"

namespace lumidor::water_sort {

// Which moments of a pour give haptic feedback; none unless asked for.
struct BottleHaptics {
    bool onPour = false, onBottleComplete = false;
};

class BottleController : public sorting::Vessel {
public:
    explicit BottleController(sorting::SortEffects& effects, BottleHaptics haptics = {});
    // Has to run before any other method that reads the pile, and again for each new pile, which
    // the bottle points to and doesn't own.
    void Init(sorting::Pile& newPile, const sorting::Colors& colors, bool partialUnlock = true);

    // PlayUndo leaves the counts behind IsBusy alone, so its running fill is reported here.
    bool IsUndoing() const override { return undoTween.IsPlaying(); }
    void Select() override;
    void Unselect() override;
    void UpdateColors(const sorting::Colors& colors) override;
    Vec2 AddIconPosition() const override;
    std::string ToString() const override;

    const BottleView& View() const { return *view; }  // lags behind the pile while liquid flows

private:
    void PlayPour(Vessel& dst, const sorting::Move& move) override;
    void PlayUndo(Vessel& dst, const sorting::Move& move) override;
    void UpdateLock(bool doUnlockAnimation) override;
    void UpdateHiddenness() override;
    // Follows the glass as it is drawn, so it rises with each unlocked segment.
    Vec2 TopPosition() const override { return {0, view->Shape().Height()}; }

    Routine MoveBottle(Ref<BottleController> dst, sorting::Move move);
    Tween TravelTo(const BottleController& dst);
    Tween TiltTo(float angle, float seconds);  // while nothing flows
    Routine RotateBottle(Ref<BottleController> dst, float target, int amount);
    void ApplyAngle(float angle, BottleController& dst, float leastFill);
    // The source bottle calls this on its destination in each frame of a pour, and sets the exact
    // sum at the end.
    void FillUp(float amount) { view->pose.fillAmount += amount; }
    void PlaySplash(Tint color);
    Routine RotateBottleBack();
    void MoveBottleBack();
    void UnhideAsNeeded();
    void ChooseSide(const BottleController& dst, float angle);
    Vec2 PouringPosition(const BottleController& dst) const;
    void RotateLeft() { directionMultiplier = -1; }
    void RotateRight() { directionMultiplier = 1; }
    Tween MoveTo(Vec2 offset, float seconds);
    void OnFilled();
    void ShowSegments(int firstSlot);
    void LerpFill();
    float GetAdjustedRotationTime(float time, float targetSpeed, float targetAngle) const;
    Vec2 SurfacePosition() const;

    BottleHaptics haptics;
    bool partialUnlock_ = true;
    // Either 1 or -1. ChooseSide sets it before the trip, and the position, the tilt and the way
    // the lip points all follow from it.
    float directionMultiplier = 1;  // of the angle, for the pour under way
    // The child that carries the glass. Its local position {0, 0} is the place of rest, while the
    // bottle's object and shadow stay put, so other bottles can aim at them.
    Ref<SceneObject> thingsThatMove;
    Ref<BottleLock> lock;  // from the first time that it is the extra bottle
    Ref<SortingGroup> drawingOrder;
    Ref<BottleView> view;
    // Kept so that a new undo can cancel the one before.
    Tween undoTween;
};

}  // namespace lumidor::water_sort
