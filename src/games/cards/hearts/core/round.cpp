/*
 * Keeps the books of a trick and of the round around it. Each card played updates the trick's
 * winner and points at once, but the round's takings, broken hearts and discards change when the
 * trick is resolved. Scores are not stored: Points derives them from the takings and the moon shot
 * mark.
 */
#include "games/cards/hearts/core/round.h"

#include "collections/list_extensions.h"

namespace lumidor::hearts {

void HsTrick::PlayCard(HsPlayedCard play)
{
    PlayedCards.push_back(play);
    QueenOfSpadesPlayed |= play.CardId == HsCardId::QueenOfSpades;
    Hearts += play.CardId.IsHeart();
    // The first card wins by default, so the winning play is of the suit led and later cards need
    // compare with it alone. After the ten of clubs, an ace of hearts changes nothing and a queen
    // of clubs wins.
    if (!WinningPlay || (play.Suit() == WinningPlay->Suit() && play.CardId.Rank > WinningPlay->CardId.Rank))
        WinningPlay = play;
}

std::optional<HsCardId> HsTrick::LeadCard() const
{
    if (PlayedCards.empty()) return {};
    return PlayedCards.front().CardId;
}

std::optional<HsPlayerId> HsTrick::Winner() const
{
    if (!WinningPlay) return {};
    return WinningPlay->PlayerId;
}

HsCards HsTrick::Cards() const
{
    return Map(PlayedCards, [](HsPlayedCard play, int) { return play.CardId; });
}

bool HsTrick::HasPlayed(HsPlayerId player) const
{
    return std::ranges::count(PlayedCards, player, &HsPlayedCard::PlayerId) > 0;
}

bool HsTrick::WasSuitPlayed(HsSuit suit) const
{
    return std::ranges::count(PlayedCards, suit, &HsPlayedCard::Suit) > 0;
}

int HsPlayerRoundStats::Points() const
{
    // The mark is set on all four seats, and the queen tells the shooter apart: 0 for the shooter,
    // 13 + 13 = 26 for the others.
    if (MoonShotRound) return QueenOfSpadesTaken ? 0 : HsLib::NHearts + HsLib::QueenPoints;
    return HeartsTaken + QueenOfSpadesTaken * HsLib::QueenPoints;
}

void HsRound::StartNextTrick()
{
    // Notes whether hearts were broken beforehand, so that BrokeHearts can tell if this trick did
    // it.
    CurrentTrick = HsTrick{.Index = NTricksPlayed, .StartedWithHeartsBroken = AreHeartsBroken};
}

void HsRound::ResolveCurrentTrick()
{
    auto& trick = CurrentTrick.value();
    // Makes a second call harmless; the takings would otherwise count twice.
    if (trick.IsResolved) return;
    auto& takings = PlayerStats[trick.Winner().value()];
    takings.HeartsTaken += trick.Hearts;
    takings.QueenOfSpadesTaken |= trick.QueenOfSpadesPlayed;
    ++NTricksPlayed;
    AreHeartsBroken |= trick.BrokeHearts();
    // Where a saved game had no discards the list stays absent, since a partial one would pass for
    // complete.
    if (Discards)
        for (auto play : trick.PlayedCards) Discards->push_back(play.CardId);
    trick.IsResolved = true;
}

void HsRound::Resolve()
{
    // At most one seat can match, because there is a single queen of spades.
    for (HsPlayerId player : HsPlayerId::AllPlayerIds)
        if (PlayerStats[player].TookEverything()) return SetMoonShotPlayer(player);
}

void HsRound::SetMoonShotPlayer(HsPlayerId shooter)
{
    MoonShotPlayer = shooter;
    for (auto& takings : PlayerStats) takings.MoonShotRound = true;
}

std::vector<HsPlayerId> HsRound::GetCurrentWinners() const
{
    // Ties are kept, so before any points are taken all four seats are winners.
    int lowest = std::ranges::min(PlayerStats, {}, &HsPlayerRoundStats::Points).Points();
    std::vector<HsPlayerId> winners;
    for (HsPlayerId player : HsPlayerId::AllPlayerIds)
        if (PlayerStats[player].Points() == lowest) winners.push_back(player);
    return winners;
}

}  // namespace lumidor::hearts
