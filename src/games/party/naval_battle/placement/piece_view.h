// How a placement piece looks and moves. Its object stands on the piece's pivot cell and is as large as the
// ship; places are pixels of the board.
#pragma once
#include "framework/behaviours/looping_animation.h"
#include "games/party/naval_battle/placement/edit_elements.h"
#include "games/party/naval_battle/view/ship_view.h"

namespace lumidor::naval_battle {

class PieceView : public Component {
public:
    static constexpr float standbySize = 0.9f;  // in the tray
    static constexpr int baseSortingOrder = 51;

    PieceView(ShipKind kind, int cellOffset, float pitch, Tint neutralColor);

    void Show();
    void Hide();
    void ShowInTray();
    void ShowOnBoard();
    void SetOverlapping(bool isOverlapping);
    void SetSortingOrder(int order) { sortingGroup_->order = order; }
    BattleshipShipEditElements& EditElements() const { return *editElements_; }

    void SetPose(Vec2 place, int rotation);  // at once; ends a move without its callback
    void AnimateScale(float scale);
    void AnimateRotation(int rotation);
    void AnimatePlacement(Vec2 target, Tween::Action callback);
    void CancelPositionTween(bool invokeOnComplete);
    bool IsMoving() const { return positionTween_.IsTweening(); }
    void StopIdleRotation();

private:
    void SetScale(float scale);

    Tint neutralColor_;
    Ref<SceneObject> graphicsContainer_;
    Ref<Image> renderer_;
    Ref<Pendolo> rotationAnimation_;
    Ref<BattleshipShipEditElements> editElements_;
    Ref<SortingGroup> sortingGroup_;
    Tween positionTween_;
    Tween::Action onArrival_;
};

}  // namespace lumidor::naval_battle
