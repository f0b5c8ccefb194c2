// One card: it flies onto the table, turns over and back, and leaves with its match. It decides nothing.
#pragma once
#include <functional>

#include "gameframework/player.h"
#include "platform/draw/image.h"
#include "platform/input/pointer.h"

namespace lumidor::card_pairs {

class MemoryCard : public Component, public PressHandler {
public:
    static constexpr Vec2 size{220, 264}, pitch{248, 296};
    static constexpr float cardTripTime = 0.5f, cardFlipTime = 0.3f, timeToGoMiddle = 0.45f,
                           timeToLeaveScreen = 0.45f;

    std::function<void()> onTap;

    explicit MemoryCard(int picture);  // its object stands at its place on the table

    void MoveOut(bool toMiddle);  // to where it is dealt from: the middle, or beyond the screen
    void JoinTable(float angle);
    void Show() { Flip(true); }
    void Hide()  // when it is face up
    {
        if (!turnedBack_) Flip(false);
    }
    void LeaveTable(bool left, Player winner);
    void PutBack();  // at once, face down
    bool CanBeTurned() const { return turnedBack_ && !animating_; }

    void OnPointerDown(const PointerEvent&) override;

private:
    void Flip(bool faceUp);
    void ShowFlip(bool faceUp, Vec2 lift, float share);
    void SetFaceUp(bool faceUp);

    Vec2 originalPosition_;
    SortingGroup& sortingGroup_;
    SceneObject &shadow_, &front_, &back_;
    bool turnedBack_ = true, animating_ = false;
};

}  // namespace lumidor::card_pairs
