// A bolt or a bottle on the screen.
//
// Its pile changes the moment that a move begins, and the animation follows. All that the game learns of an
// animation is whether the vessel is busy. The object stands at the middle of the vessel's foot.
#pragma once
#include "framework/tween/tween.h"
#include "games/sorting/shared/colors.h"
#include "games/sorting/shared/effects.h"
#include "games/sorting/shared/pile.h"

namespace lumidor::sorting {

// The clips that both games have.
constexpr const char *undoSound = "undo", *unlockSound = "unlock", *filledSound = "filled",
                     *levelCompleteSound = "level_complete";

// Where a vessel can be tapped.
class BottleSpot : public Component {};

class Vessel : public Component {
public:
    Pile* pile = nullptr;  // part of a board, which must stay in its place until the vessel is freed
    Ref<BottleSpot> bottleSpot;
    bool revealMultipleAtOnce = true;  // or only the top one of a hidden run of one colour
    bool playUndoEffect = true;
    bool setColorForSolvedEffect = true;  // or it is white
    bool onlyPlayNonEmptyBottlesForSolvedEffect = true;

    explicit Vessel(SortEffects& effects) : effects_(effects) {}
    virtual void Free() { pile = nullptr; }  // before it goes back to its pool

    virtual bool IsBusy() const { return pouring > 0 || receivingPour > 0; }
    virtual bool IsUndoing() const { return false; }
    bool IsReceiving() const { return receivingPour > 0; }
    bool IsSelecting() const { return selectTween.IsPlaying(); }
    bool StillUnhiding() const { return stillUnhiding; }
    bool StillInstantiating() const { return stillInstantiating; }
    bool CanSelectOrUnselect() const { return !IsBusy() && !pile->IsEmpty() && !pile->IsFullWithOneColor(); }
    void StandAt(Vec2 foot, float scale, Rect spot);  // tapped within `spot`
    bool IsUnder(Vec3 world) const { return bottleSpot->object.WorldRect().Contains(world.xy()); }

    virtual void Select() = 0;
    virtual void Unselect() = 0;
    void Refuse();  // wobbles after a tap that does nothing
    // Doesn't check the colours. While either vessel is busy it does nothing and returns an amount of 0.
    Move DoPour(Vessel& dst);
    void DoUndo(Vessel& dst, const Move& lastMove);  // asked of the move's source
    void UnlockOne(bool partialUnlock);              // one more slot, or all of them
    void SetLocked(int numUnlockedSegments);         // without animation
    void SetUnlocked() { SetLocked(pile->numPerBottle); }
    void RevealAll();
    virtual void UpdateColors(const Colors& colors) { colors_ = &colors; }  // also while something moves
    void DoLevelCompleteEffect();
    virtual Vec2 AddIconPosition() const = 0;  // where the button stands that unlocks it
    virtual std::string ToString() const = 0;

protected:
    // Shows this pile from now on, and clears the animation flags of its last level.
    void Reset(Pile& newPile, const Colors& colors);
    virtual void PlayPour(Vessel& dst, const Move& move) = 0;
    virtual void PlayUndo(Vessel& dst, const Move& move) = 0;
    virtual void UpdateLock(bool doUnlockAnimation) = 0;
    virtual void UpdateHiddenness() = 0;
    virtual Vec2 TopPosition() const = 0;  // of its unlocked part

    Tint ColorOf(int colorId) const { return sorting::ColorOf(*colors_, colorId); }
    Tint TopColor() const { return ColorOf(pile->TopColorId()); }
    int ShownColorId(int slot) const;  // `hiddenColorId` for a hidden one
    Particles& PlayEffect(Effect effect, Vec2 at, Tint color, float lifetimeFactor = 1);

    // Running animations with it as source or destination. Quick undos overlap.
    int pouring = 0, receivingPour = 0;
    bool stillUnhiding = false, stillInstantiating = false;
    Tween selectTween;

private:
    const Colors* colors_ = nullptr;
    SortEffects& effects_;
};

// The time for a distance: `time`, or less where that would be slower than `targetSpeed`.
float GetAdjustedTime(float time, float targetSpeed, float distance);

// The board on which a row of vessels stands at the height `y`.
void AddShelf(SceneObject& parent, float y, float width, float scale);

}  // namespace lumidor::sorting
