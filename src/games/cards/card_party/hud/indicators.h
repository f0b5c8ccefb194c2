// What circles the piles: the marker of the player on turn, and the arrows of the direction of play.
#pragma once
#include "framework/transition.h"
#include "games/cards/card_party/core/events.h"

namespace lumidor::card_party {

class CardPartyPlayerTurnIndicator : public Component {
public:
    static constexpr int TweenId = 29462850;

    CardPartyPlayerTurnIndicator();

    void FirstTurnShowAt(CpPlayerId player, CpPlayDirection direction);  // with a spin
    void MoveTo(CpPlayerId player, CpPlayDirection direction);           // always the way the play runs
    void ShowAt(CpPlayerId player);
    void Hide();

    // Degrees, counter-clockwise from the top seat.
    static float RotationFor(CpPlayerId player);
    static float DeltaRotationFor(CpPlayerId from, CpPlayerId to, CpPlayDirection direction);
    static int RotationDirectionFor(CpPlayDirection direction);

private:
    void TurnBy(float degrees);

    float moveDuration_ = 0.2f;
    Ease moveCurve_ = Ease::OutCubic;
    WTransition& transition_;
    CpPlayerId currentPlayer_;
};

class CardPartyPlayDirectionIndicator : public Component {
public:
    CardPartyPlayDirectionIndicator();

    void ShowDirection(CpPlayDirection direction);
    void Hide();

private:
    void HideGroup(SceneObject& group, const std::vector<WTransition*>& subTransitions);

    SceneObject &cwGroup_, &ccwGroup_;
    std::vector<WTransition*> cwSubTransitions_, ccwSubTransitions_;
};

}  // namespace lumidor::card_party
