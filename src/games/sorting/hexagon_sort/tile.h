// A cell of the board or a slot of the hand on the screen, with its stack and the count of its top run.
#pragma once
#include "games/sorting/hexagon_sort/projection.h"
#include "platform/draw/graphic.h"
#include "ui/localized_text.h"

namespace lumidor::hexagon_sort {

// Within each, the nearer tiles are drawn later.
enum DrawingOrder { Plates, SelectedPlate, Locks, Stacks, Flying, Labels };

class HexagonSortTile : public Graphic {
public:
    Pieces pieces;  // as shown; they lag behind the round while others fly
    Vec2i gridPos;
    const int AmountToUnlock;  // the score that opens it

    // The projection must outlive it.
    HexagonSortTile(const Projection& view, const HexagonSortStack& stack);

    TileState Status() const { return status_; }
    bool IsHand() const { return status_ >= TileState::Hand; }
    bool IsFree() const { return status_ == TileState::Placeble && pieces.empty(); }
    Vec2 TopPosition() const;  // of its top piece

    // As the target of a drop, or a lock under the finger.
    void SetSelected(bool selected);
    void ShowActiveEffect(bool show) { isOffered_ = show; }  // a power can be used on it
    void SetGrabbed(bool grabbed);                           // its stack is carried elsewhere
    void Unlock(std::function<void()> onOpen);               // shakes, then opens
    void Land(Vec2 from);                                    // its stack glides in, from so far away
    Vec2 LeftToGlide() const { return landing_; }            // board units

    // The count shows the top run; an empty stack has none.
    void UpdateStackAmount(bool showImmediate);
    void SetActiveStackAmount(bool active);  // with a fade

    void UpdateScoreToUnlock(const std::string& text);
    void DebugShakeAnimation()
    {
        DoUnlockAnimation([] {});
    }
    std::string ToString() const;

    void OnFrame() override;
    void Draw(DrawList& list) override;
    Rect Bounds() const override { return {{-unit, -unit}, {unit, 4 * unit}}; }

private:
    class Plate;

    void BuildLock(float textSize);
    void SetupAsScoreLocked(int score);
    void SetupAsRVLocked();
    void DoUnlockAnimation(std::function<void()> onComplete);
    void UpdateRVLocked();
    void DrawPlate(DrawList& list) const;

    const Projection& view_;
    TileState status_;
    HexagonPainter painter_;
    Ref<SceneObject> body_, label_, lockContainer;
    Ref<Text> stackText;
    Ref<LocalizedRichText> unlockText;
    bool isSelected_ = false, isOffered_ = false, isGrabbed_ = false;
    int lastTokenAmount = -1;
    Vec2 landing_;
};

}  // namespace lumidor::hexagon_sort
