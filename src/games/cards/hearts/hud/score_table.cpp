/*
 * Shows the players' totals as rows that start at the standings before the round and are then
 * moved on to those after it. InitContent works out both orders at once, lays the rows out in the
 * earlier one and starts no motion. The caller then plays the steps it wants: signs for hearts and
 * queen, counting up, moving to the final places. Those steps rely on results_ and on the PlayerId
 * in each row, so InitContent has to run before them.
 */
#include "games/cards/hearts/hud/score_table.h"

#include "collections/list_extensions.h"
#include "platform/draw/shape.h"

namespace lumidor::hearts {
namespace {

constexpr Vec2 rowSize{PopupCard::inner, 108};
constexpr float rowPitch = 120;
// Thirteen points count up in one second, a full 26 in two.
constexpr float totalSequenceDelay = 1.f / 13;  // for each point

constexpr Tint defaultTextColor = Palette::ink, userTextColor = Palette::Pair(0x2A62BE, 0x7FB0FF),
               gameEnderTextColor = Palette::Pair(0xD63F47, 0xFF8587);
constexpr Tint plainRow = Palette::quiet, leadingRow = Palette::Pair(0xFBE7BD, 0x5A4C33);
constexpr Tint medals[] = {Palette::honey, Color::Hex(0xC3C7D6), Color::Hex(0xDFA272), Palette::white};

// Once the round is resolved, Points already contains its result, so it is taken off again: 30
// with 4 from this round gives 26. While the round is still running, Points is the earlier total
// as it stands.
int PointsBeforeTheRound(const HsGame& game, const HsPlayerState& player)
{
    return player.Points -
           (game.IsCurrentRoundResolved() ? game.CurrentRound->PlayerStats[player.Id].Points() : 0);
}

}  // namespace

HeartsScoreRow::HeartsScoreRow()
    : background_(object.With<Shape>(plainRow, 36.f)),
      playerNameText_(object.Add("Name", {.at = {-140, 0}, .size = {260, 70}})
                          .With<LocalizedRichText>(
                              "", TextStyle{.size = 52, .weight = Weight::Bold, .align = Align::Left})),
      totalPointsText_(
          object.Add("Total", {.at = {296, 0}, .size = {120, 70}})
              .With<Text>("", TextStyle{.size = 60, .weight = Weight::Bold, .align = Align::Right})),
      heartsPointFrame_(AddHeartsFrame(object, {150, 0})),
      qosPointFrame_(AddQueenFrame(object, {56, 0})),
      heartsPointText_(*heartsPointFrame_.object.Find<Text>())
{
    // The number is written while rank still has this medal's value; rank grows in the push_back
    // below, after the comparison that gives the leading colour to rank 1.
    for (int rank = 1; Tint medal : medals) {
        auto& icon = object.Add("Rank", {.at = {-334, 0}, .size = {72, 72}});
        icon.With<Shape>(medal, 36.f);
        icon.Add("Number", {.size = icon.Size()})
            .With<Text>(std::to_string(rank),
                        TextStyle{.size = 44, .tint = Palette::darkInk, .weight = Weight::Bold});
        rankProps_.push_back({icon, rank++ == 1 ? leadingRow : plainRow});
    }
}

void HeartsScoreRow::InitContent(const HsGame& game, const HsPlayerState& player, int rank)
{
    // A count from an earlier opening may still be running, and it would raise the fresh total
    // towards the new target.
    StopAllRoutines();
    PlayerId = player.Id;
    bool isUser = !player.Ai;
    // The colour follows the final total, not the one on display, so a player who reaches the
    // target has it from the moment the table opens. The user's name keeps its own colour even
    // then.
    Tint pointsColor = player.Points >= game.TargetScore ? gameEnderTextColor
                       : isUser                          ? userTextColor
                                                         : defaultTextColor;
    totalPointsText_.tint = pointsColor;
    playerNameText_.tint = isUser ? userTextColor : pointsColor;
    ShowPlayerName(playerNameText_, player.Name);
    heartsPointFrame_.object.SetActive(false);
    qosPointFrame_.object.SetActive(false);
    displayedRoundHeartPoints_ = 0;
    // In a running round this equals targetTotal_, so AnimateRoundToTotal has nothing to do.
    displayedTotalPoints_ = PointsBeforeTheRound(game, player);
    targetTotal_ = player.Points;
    UpdateTotalDisplayPoints();
    // SetRank leaves the background alone for rank 0, so the tint of an earlier opening has to be
    // cleared here first.
    background_.tint = plainRow;
    SetRank(rank);
}

void HeartsScoreRow::SetRank(int rank)
{
    for (int i = 1; auto& props : rankProps_) {
        props.Icon->SetActive(i == rank);
        if (i++ == rank) background_.tint = props.BackgroundColor;
    }
}

void HeartsScoreRow::ShowRoundHearts(int count)
{
    displayedRoundHeartPoints_ = count;
    heartsPointText_.Set(count > 0 ? std::to_string(count) : "");
}

void HeartsScoreRow::AddRoundHeart()
{
    ShowRoundHearts(displayedRoundHeartPoints_ + 1);
    heartsPointFrame_.Appear();
}

// Changes the signs alone. The total stays until AnimateRoundToTotal counts it up.
void HeartsScoreRow::ShowPointsForMoonshot()
{
    ShowRoundHearts(HsLib::NHearts);
    heartsPointFrame_.Appear();
    qosPointFrame_.Appear();
}

void HeartsScoreRow::HidePointsForMoonshot()
{
    ShowRoundHearts(0);
    heartsPointFrame_.Disappear();
    qosPointFrame_.Disappear();
}

// Both signs come in together, so the slower one decides.
float HeartsScoreRow::ShowPointsForMoonshotDuration() const
{
    return std::max(heartsPointFrame_.entryAnimation.TotalAnimationTime(),
                    qosPointFrame_.entryAnimation.TotalAnimationTime());
}

float HeartsScoreRow::HidePointsForMoonshotDuration() const
{
    return std::max(heartsPointFrame_.exitAnimation.TotalAnimationTime(),
                    qosPointFrame_.exitAnimation.TotalAnimationTime());
}

float HeartsScoreRow::AnimateRoundToTotal(float delay)
{
    int steps = targetTotal_ - displayedTotalPoints_;
    // With nothing to count the answer is 0, without the delay; the table's own method puts the
    // delay back in.
    if (steps < 1) return 0;
    StartRoutine(AnimateTotalSequence(delay));
    // From 24 to 50 there are 26 steps, so the answer is the delay plus two seconds.
    return delay + totalSequenceDelay * steps;
}

Routine HeartsScoreRow::AnimateTotalSequence(float delay)
{
    co_await Seconds(delay);
    while (displayedTotalPoints_ < targetTotal_) {
        ++displayedTotalPoints_;
        UpdateTotalDisplayPoints();
        co_await Seconds(totalSequenceDelay);
    }
}

// --- the table ----------------------------------------------------------------------------------------

HeartsScoreTable::HeartsScoreTable(PopupCard& card)
{
    constexpr int last = HsLib::PlayerCount - 1;
    auto& table = card.Row("Scores", last * rowPitch + rowSize.y);
    for (int i = 0; i <= last; ++i) {
        // For four rows the heights are 180, 60, -60 and -180: index 0 is the top place and the
        // list is centred on the card.
        rowPositions_.push_back({0, (last / 2.f - i) * rowPitch});
        rows_.push_back(table.Add("Row", {.size = rowSize}).With<HeartsScoreRow>());
    }
}

void HeartsScoreTable::InitContent(const HsGame& game, Difficulty)
{
    // Built anew in player order each time, because AnimateRowsToFinalRank sorts the list and Rank
    // settles ties by its order.
    results_ = Map(game.Players, [&](auto& player, int) {
        return RankInfo{player.Id, PointsBeforeTheRound(game, player), player.Points};
    });
    Rank(&RankInfo::NextPoints, &RankInfo::NextTableOrder, &RankInfo::NextRank);
    Rank(&RankInfo::PrevPoints, &RankInfo::PrevTableOrder, &RankInfo::PrevRank);
    // Before anyone has points all would share rank 1 and wear its medal, so no rank is shown at
    // all.
    bool hasPoints = std::ranges::any_of(results_, &RankInfo::PrevPoints);
    for (auto& result : results_) {
        // Rows belong to places, not to players: each opening hands them out afresh, which is why
        // RowFor searches by PlayerId.
        auto& row = *rows_[result.PrevTableOrder];
        // A move left over from an earlier opening would pull the row away from the place set
        // next.
        GameTween::Cancel(row.object);
        row.object.SetAt(rowPositions_[result.PrevTableOrder]);
        row.InitContent(game, game.Players[result.PlayerId], hasPoints ? result.PrevRank : 0);
    }
}

// Fills one pair of order and rank from one kind of points, the fewest first. Equal totals share a
// rank but get different orders, counted by how many equals stand earlier in results_. Totals of
// 30, 26, 50, 26 give ranks 3, 1, 4, 1 and orders 2, 0, 3, 1. The orders are therefore distinct
// and can serve as indices into the rows and positions.
void HeartsScoreTable::Rank(int RankInfo::*points, int RankInfo::*tableOrder, int RankInfo::*rank)
{
    for (auto own = results_.begin(); own != results_.end(); ++own) {
        int mine = (*own).*points;
        int better = int(std::ranges::count_if(
            results_, [&](int theirs) { return theirs < mine; }, points));
        (*own).*rank = better + 1;
        (*own).*tableOrder = better + int(std::ranges::count(results_.begin(), own, mine, points));
    }
}

HeartsScoreRow* HeartsScoreTable::RowFor(HsPlayerId player) const
{
    for (auto& row : rows_)
        if (row->PlayerId == player) return row.get();
    return nullptr;
}

void HeartsScoreTable::ShowMoonshotResults(HsPlayerId shooter)
{
    for (auto& row : rows_) {
        if (row->PlayerId == shooter)
            row->HidePointsForMoonshot();
        else
            row->ShowPointsForMoonshot();
    }
}

float HeartsScoreTable::MoonshotResultsDuration() const
{
    // The rows are built alike and change at the same time, so the first one speaks for them all.
    return std::max(rows_[0]->ShowPointsForMoonshotDuration(), rows_[0]->HidePointsForMoonshotDuration());
}

float HeartsScoreTable::AnimateRoundToTotal(float delay)
{
    // Starting from the delay keeps the answer at least that long even if no total changes.
    float seconds = delay;
    for (auto& row : rows_) seconds = std::max(seconds, row->AnimateRoundToTotal(delay));
    return seconds;
}

void HeartsScoreTable::AnimateRowsToFinalRank()
{
    // Each row is drawn over those that end above it, so one that falls stays in sight on its way.
    std::ranges::sort(results_, {}, &RankInfo::NextTableOrder);
    for (auto& result : results_) {
        auto& row = *RowFor(result.PlayerId);
        // The medal changes at once, before the row sets off.
        row.SetRank(result.NextRank);
        row.object.SetLast();
        GameTween::Move(row, rowPositions_[result.NextTableOrder], rankMoveDuration_)
            .SetLocalCoordinate()
            .SetCurve(rankMoveCurve_);
    }
}

}  // namespace lumidor::hearts
