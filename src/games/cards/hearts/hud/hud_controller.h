// The four name plates, and the tokens that carry points: from a trick to its winner's plate, and at the end
// of a round from the plates into the score table.
#pragma once
#include "framework/pool.h"
#include "gameframework/controller/ends_with_round.h"
#include "games/cards/hearts/hud/player_frame.h"
#include "games/cards/hearts/hud/score_table.h"

namespace lumidor::hearts {

// What is drawn over what on the table.
enum Order {
    underlayOrder = 1,
    cardsOrder,
    platesOrder,
    panelsOrder,
    trickTokenOrder,
    popupOrder,
    roundTokenOrder
};

class HeartsHudController : public Component, public EndsWithRound {
public:
    Ref<HeartsPlayerFrame> bottomFrame, leftFrame, topFrame, rightFrame;
    float delayBetweenCollects = 0.2f, pauseAfterDiscardTime = 0.6f;
    float scatterDistance = 0.2f;  // in world units
    float delayBetweenRoundPoints = 0.1f, preMoonshotResultsPause = 0.5f;

    HeartsHudController();
    void OnCreate() override;
    void OnRoundEnd() override;

    HeartsPlayerFrame* GetPlayerFrame(HsPlayerId player) const;
    void SetPlayerNames(const std::vector<HsPlayerState>& players);
    void InitPlayer(const HsPlayerState& player, int heartsPoints, bool hasQueen, bool immediate);
    void HideFrames(bool immediate);  // takes the points off the plates

    // First this, then OnPlayerWonCard for each card.
    void TrickComplete(const HsTrick& trick, float displayTime);
    void OnPlayerWonCard(HsPlayerId playerId, HsCardId cardId, Vec3 cardPos);
    float TotalTrickResolutionTime() const;

    // These two answer the seconds that they take.
    float ShowRoundPoints(const HsGame& game);
    float FinishRoundPoints(HeartsScoreTable* table, std::optional<HsPlayerId> moonShotPlayer);
    void ClearRoundPoints();

private:
    struct PlayerRoundPointFx {
        std::vector<Ref<WTransition>> Hearts;
        Ref<WTransition> Qos;
    };

    void DoPlayerWonPointCard(HsPlayerId playerId, HsCardId cardId, Vec3 cardPos);
    float DisappearStartTime() const;
    float Scatter(WTransition& token, const SceneObject& icon, int number);
    float FlyToRow(WTransition& token, int number, HeartsScoreRow* row);

    std::vector<Ref<HeartsPlayerFrame>> playerFrames_;  // by seat
    Pool<WTransition> heartCollectPool_;
    WTransition& spadeCollect_;
    float discardTime_ = 0;
    int currentTrickCollectCount_ = 0;
    std::array<PlayerRoundPointFx, HsLib::PlayerCount> playerRoundPointFx_;
};

}  // namespace lumidor::hearts
