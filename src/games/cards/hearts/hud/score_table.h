// The standings. After a round the table opens as it stood before; then its rows take in the round's points,
// count their totals up and move to their new ranks.
#pragma once
#include "games/cards/hearts/hud/point_signs.h"
#include "games/cards/hearts/hud/popup.h"

namespace lumidor::hearts {

class HeartsScoreRow : public Component {
public:
    HsPlayerId PlayerId;

    HeartsScoreRow();
    void InitContent(const HsGame& game, const HsPlayerState& player, int rank);
    void SetRank(int rank);  // 0 for none

    void AddRoundHeart();
    void ShowRoundQos() { qosPointFrame_.Appear(); }
    void ShowPointsForMoonshot();  // as if it had taken everything
    void HidePointsForMoonshot();
    float ShowPointsForMoonshotDuration() const;
    float HidePointsForMoonshotDuration() const;
    float AnimateRoundToTotal(float delay);  // answers the seconds until it has counted

    SceneObject& HeartsPointsTransform() const { return heartsPointFrame_.object; }
    SceneObject& QosPointsTransform() const { return qosPointFrame_.object; }

private:
    struct RankProps {
        Ref<SceneObject> Icon;
        Tint BackgroundColor;
    };

    void UpdateTotalDisplayPoints() { totalPointsText_.Set(std::to_string(displayedTotalPoints_)); }
    void ShowRoundHearts(int count);
    Routine AnimateTotalSequence(float delay);

    Graphic& background_;
    LocalizedRichText& playerNameText_;
    Text& totalPointsText_;
    WTransition &heartsPointFrame_, &qosPointFrame_;
    Text& heartsPointText_;
    std::vector<RankProps> rankProps_;
    int displayedTotalPoints_ = 0, targetTotal_ = 0, displayedRoundHeartPoints_ = 0;
};

class HeartsScoreTable : public HeartsPopupContent {
public:
    explicit HeartsScoreTable(PopupCard& card);
    void InitContent(const HsGame& game, Difficulty difficulty) override;

    HeartsScoreRow* RowFor(HsPlayerId player) const;
    void ShowMoonshotResults(HsPlayerId shooter);
    float MoonshotResultsDuration() const;
    float AnimateRoundToTotal(float delay);
    void AnimateRowsToFinalRank();
    float RowsToFinalRankDuration() const { return rankMoveDuration_; }

private:
    // Before and after the points of the round.
    struct RankInfo {
        HsPlayerId PlayerId;
        int PrevPoints = 0, NextPoints = 0;
        int PrevTableOrder = 0, NextTableOrder = 0;  // from 0
        int PrevRank = 0, NextRank = 0;              // from 1; equal totals share one
    };

    void Rank(int RankInfo::*points, int RankInfo::*tableOrder, int RankInfo::*rank);

    float rankMoveDuration_ = 1;
    Ease rankMoveCurve_ = Ease::InOutCubic;
    std::vector<Ref<HeartsScoreRow>> rows_;
    std::vector<Vec2> rowPositions_;
    std::vector<RankInfo> results_;
};

}  // namespace lumidor::hearts
