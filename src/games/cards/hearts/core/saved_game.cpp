/*
 * Turns a running game into flat records of numbers, names and lists, and back. Deflate and
 * Inflate go down the same tree: game, round and trick on one side, players with their computer
 * players on the other. Loading treats the data as possibly incomplete: a missing required part
 * gives an empty result, which FlatGame::Inflate passes on by refusing the whole game. Indices out
 * of range throw instead, so a caller has to be ready for both.
 */
#include "games/cards/hearts/core/saved_game.h"

#include "collections/list_extensions.h"
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "games/cards/hearts/ai/advanced_player.h"
#include "games/cards/hearts/ai/simple_players.h"

namespace lumidor::hearts {
namespace {

std::vector<int> IndicesOf(const HsCards& cards)
{
    return Map(cards, [](HsCardId card, int) { return card.Index(); });
}

HsCards CardsOf(const std::vector<int>& indices)
{
    // Throws std::out_of_range if a number is not a card of the deck.
    return Map(indices, [](int index, int) { return HsCardId::FromIndex(index); });
}

}  // namespace

std::shared_ptr<IHsAi> FlatAi::Inflate() const
{
    // The simple and sorting players come from HsAi, while each advanced one is made anew because
    // it carries a blackboard of its own. A kind that matches no case gives null, and the seat
    // comes back without a computer player.
    switch (Kind) {
        case HsAiKind::Simple: return HsAi::SimpleAi;
        case HsAiKind::Sort: return HsAi::SortAi;
        case HsAiKind::Advanced:
            return std::make_shared<HsAdvancedAi>(Blackboard ? Blackboard->Inflate() : std::nullopt);
    }
    return nullptr;
}

HsPlayerState::FlatPlayer HsPlayerState::FlatPlayer::Deflate(const HsPlayerState& player)
{
    FlatPlayer flat{
        .Id = player.Id, .Name = player.Name, .Hand = IndicesOf(player.Hand), .Points = player.Points};
    // Pass cards and computer player stay unset when the seat has none, which is how Inflate
    // recognises their absence.
    if (player.PassCards) flat.PassCards = IndicesOf(player.PassCards->Cards());
    if (player.Ai) flat.Ai = player.Ai->Deflate();
    return flat;
}

std::optional<HsPlayerState> HsPlayerState::FlatPlayer::Inflate() const
{
    if (!Enforce::NotNull(Hand, "Inflate() - Hand is required to inflate.")) return {};
    // Checked before FirstThreeOf, which would throw on a shorter list and silently drop the rest
    // of a longer one. No pass cards means an absent list; an empty one is refused.
    if (PassCards && PassCards->size() != HsPassCards::NCards) {
        Log::Error(Format("{0}: Can only have 0 or 3 pass cards, PassCards.Length={1}", "Inflate",
                          PassCards->size()));
        return {};
    }
    // A seat number outside 0 to 3 throws here.
    HsPlayerState player{
        .Id = HsPlayerId::AllPlayerIds.at(Id), .Name = Name, .Hand = CardsOf(*Hand), .Points = Points};
    if (PassCards) player.PassCards = HsPassCards::FirstThreeOf(CardsOf(*PassCards));
    if (Ai) player.Ai = Ai->Inflate();
    return player;
}

HsTrick::FlatTrick HsTrick::FlatTrick::Deflate(const HsTrick& trick)
{
    FlatTrick flat{
        .Index = trick.Index,
        .StartedWithHeartsBroken = trick.StartedWithHeartsBroken,
        .PlayedCards = Map(trick.PlayedCards, [](auto play, int) { return FlatPlayedCard::Deflate(play); }),
        .Hearts = trick.Hearts,
        .QueenOfSpadesPlayed = trick.QueenOfSpadesPlayed,
        .IsResolved = trick.IsResolved};
    if (trick.WinningPlay) flat.WinningPlay = FlatPlayedCard::Deflate(*trick.WinningPlay);
    return flat;
}

std::optional<HsTrick> HsTrick::FlatTrick::Inflate() const
{
    // Without its cards the trick is dropped, but the round still loads, with no current trick.
    if (!PlayedCards) return {};
    // Hearts, queen and winner are copied, not worked out again from the cards, so a hand-written
    // record must keep them consistent.
    HsTrick trick{.Index = Index,
                  .StartedWithHeartsBroken = StartedWithHeartsBroken,
                  .IsResolved = IsResolved,
                  .PlayedCards = Map(*PlayedCards, [](auto& play, int) { return play.Inflate(); }),
                  .Hearts = Hearts,
                  .QueenOfSpadesPlayed = QueenOfSpadesPlayed};
    if (WinningPlay) trick.WinningPlay = WinningPlay->Inflate();
    return trick;
}

HsRound::FlatRound HsRound::FlatRound::Deflate(const HsRound& round)
{
    // The moon shot mark of each seat is not saved, since it follows from MoonShotPlayer or the
    // takings.
    FlatRound flat{.Index = round.Index,
                   .NTricksPlayed = round.NTricksPlayed,
                   .PassPhaseComplete = round.PassPhaseComplete,
                   .MoonShotPlayer = round.MoonShotPlayer,
                   .AreHeartsBroken = round.AreHeartsBroken,
                   .PassRule = round.PassRule,
                   .PlayerStats = Map(round.PlayerStats, [](auto& takings, int) {
                       return PlayerStatsSave{takings.HeartsTaken, takings.QueenOfSpadesTaken};
                   })};
    if (round.CurrentTrick) flat.CurrentTrick = HsTrick::FlatTrick::Deflate(*round.CurrentTrick);
    if (round.Discards) flat.Discards = IndicesOf(*round.Discards);
    return flat;
}

std::optional<HsRound> HsRound::FlatRound::Inflate() const
{
    if (!Enforce::NotNull(PlayerStats)) return {};
    HsRound round(Index, PassRule);
    round.NTricksPlayed = NTricksPlayed;
    round.PassPhaseComplete = PassPhaseComplete;
    round.AreHeartsBroken = AreHeartsBroken;
    if (CurrentTrick) round.CurrentTrick = CurrentTrick->Inflate();
    // Overwrites the empty list a new round starts with: absent means the discards are unknown,
    // empty means there are none yet.
    round.Discards = Discards ? std::optional(CardsOf(*Discards)) : std::nullopt;
    // Copies as many seats as both sides have; seats missing from the record keep zero takings.
    for (std::size_t i = 0; i < std::min(PlayerStats->size(), round.PlayerStats.size()); ++i)
        round.PlayerStats[i] = {(*PlayerStats)[i].HeartsTaken, (*PlayerStats)[i].QueenOfSpadesTaken};
    // Must follow the loop above, which resets the moon shot marks. With no shooter saved, the
    // takings are searched for one. That is harmless in mid-round: a seat with all 13 hearts and
    // the queen has the full 26 points, and no later trick can change this.
    if (MoonShotPlayer)
        round.SetMoonShotPlayer(HsPlayerId::AllPlayerIds.at(*MoonShotPlayer));
    else
        round.Resolve();
    return round;
}

FlatGame FlatGame::Deflate(const HsGame& game)
{
    // The answer is not used: a game that fails validation is logged and still saved.
    game.Validate("Deflating");
    return {.CurrentPlayer = game.currentPlayerId_,
            .CurrentRound = HsRound::FlatRound::Deflate(game.CurrentRound.value()),
            .IsComplete = game.IsComplete,
            .NRoundsPlayed = game.NRoundsPlayed,
            .Players = Map(game.Players,
                           [](auto& player, int) { return HsPlayerState::FlatPlayer::Deflate(player); }),
            .TargetScore = game.TargetScore};
}

std::optional<HsGame> FlatGame::Inflate() const
{
    if (!Enforce::NotNull(Players) || !Enforce::Equal(Players->size(), HsLib::PlayerCount)) return {};
    std::vector<HsPlayerState> players;
    for (auto& flat : *Players) {
        auto player = flat.Inflate();
        // One unreadable player rejects the game, as the rules index four seats.
        if (!player) return {};
        players.push_back(std::move(*player));
    }
    if (!Enforce::NotNull(CurrentRound)) return {};
    // No seed is passed and the record holds none, so later deals do not continue the sequence of
    // a seeded game.
    HsGame game(std::move(players), TargetScore);
    game.IsComplete = IsComplete;
    game.NRoundsPlayed = NRoundsPlayed;
    // Replaces the first seat, which the constructor has given the turn.
    game.currentPlayerId_ = HsPlayerId::AllPlayerIds.at(CurrentPlayer);
    game.CurrentRound = CurrentRound->Inflate();
    // The order matters: the round must exist before the cards are validated, and IsPlayable sees
    // just games whose cards add up.
    if (!game.CurrentRound || !game.Validate("Inflated") || !IsPlayable(game)) return {};
    return game;
}

}  // namespace lumidor::hearts
