// The turns and the tricks.
#include "foundation/text/format.h"
#include "games/cards/hearts/game_loop.h"
#include "platform/scene/time.h"

namespace lumidor::hearts {

// Plays a round trick by trick, as a chain in which one step starts the next. A trick is opened,
// and a turn is then either played by the AI or left waiting for a click; the time that the card's
// animation takes delays the turn after it. A full trick is resolved, its points are handed to the
// HUD and the next trick starts, until the round is complete. The game object changes first, and
// the hands, the table and the HUD follow it. state_ decides what a press on a card means.
void HeartsShared::StartNextTrick()
{
    if (game_->CurrentRound->IsComplete()) return EndRound();
    game_->StartTrick();
    Progressed();
    StartNextPlayerTurn();
    game_->Validate("StartNextTrick next player turn started");
}

void HeartsShared::StartNextPlayerTurn()
{
    // This call hasn't changed the game yet, so the same turn can simply be tried again once the
    // statistics are closed.
    if (IsStatisticsOpen()) {
        StartRoutine(AfterStatisticsCo([this] { StartNextPlayerTurn(); }));
        return;
    }
    game_->Validate("Start next player turn");
    if (game_->CurrentTrick()->IsComplete()) {
        StartRoutine(TrickCompleteSequence());
        return;
    }
    game_->StartPlayerTurn();
    StartCurrentPlayerTurn();
}

void HeartsShared::StartCurrentPlayerTurn()
{
    if (game_->CurrentPlayer().Ai) return StartNextPlayerTurnIn(DoAiTurn());
    SetState(GameState::UserTurnWaiting);
    userHand->SetValidPlayCardsCanInteract(*game_);
    userHand->AdjustCardsAnimated();
    Progressed();
}

float HeartsShared::DoAiTurn()
{
    SetState(GameState::AiTurn);
    HsCardId card = game_->CurrentPlayer().AiPickAndPlayCard(*game_);
    game_->Validate(Format("AI played cardId={0}", card));
    LockUserHand();
    return ShowPlay(card);
}

bool HeartsShared::OnClick(Vec2 clickPosition)
{
    // The topmost card counts: one that can't be played hides those behind it.
    Vec3 point = gameCamera->ScreenToWorld(clickPosition);
    HeartsCard* top = nullptr;
    for (auto& card : cardManager->Deck())
        if (card->Contains(point) && (!top || card->SortingOrder() > top->SortingOrder())) top = card.get();
    if (!top || !top->CanInteract()) return false;
    CardPressed(*top);
    return true;
}

void HeartsShared::CardPressed(const HeartsCard& card)
{
    if (state_ == GameState::SelectingPassCards)
        passSelectionController->PassCardPressed(card);
    else if (state_ == GameState::UserTurnWaiting)
        PlayerCardPressed(card.Card());
}

void HeartsShared::PlayerCardPressed(HsCardId card)
{
    if (!game_->IsValidPlay(card)) return;
    // Leaving UserTurnWaiting before the animation makes CardPressed ignore a second press, so one
    // turn plays one card.
    SetState(GameState::UserTurnAnimating);
    game_->PlayCard(card);
    std::erase(userHand->Cards, card);
    userHand->SetAllCanInteract(false);
    StartNextPlayerTurnIn(ShowPlay(card));
}

// The current player's card goes into the trick, and the hand closes up.
float HeartsShared::ShowPlay(HsCardId card)
{
    // The card has been played by now, yet CurrentPlayer must still be the one who played it; the
    // next turn starts only after the delay returned here.
    HsPlayerId player = game_->CurrentPlayer().Id;
    std::erase(allHands_[player]->Cards, card);
    Progressed();
    return std::max(trickPlacement->AddPlayedCardAnimated(player, card),
                    allHands_[player]->AdjustCardsAnimated());
}

float HeartsShared::LockUserHand()
{
    userHand->SetAllCanInteract(false);
    return userHand->AdjustCardsAnimated();
}

void HeartsShared::StartNextPlayerTurnIn(float delay)
{
    // value() needs a winning play, so a card must already lie in the trick.
    StartRoutine(StartNextPlayerTurnInCo(delay, game_->CurrentTrick()->WinningPlay.value().CardId));
}

// The delay counts from now, so the time of a popup or of the notification is part of it.
Routine HeartsShared::StartNextPlayerTurnInCo(float delay, HsCardId currentWinningCard)
{
    double end = Time::Now() + delay;
    co_await WhileStatisticsOpenCo();
    // The flag is touched only when this trick broke hearts, since && stops before the exchange
    // otherwise.
    if (game_->CurrentTrick()->BrokeHearts() && !std::exchange(brokeHeartsNotificationShown_, true)) {
        trickPlacement->DimAllExcept(currentWinningCard);
        heartsBrokenNotification->Appear();
        co_await Seconds(secondsToShowNotification +
                         heartsBrokenNotification->entryAnimation.TotalAnimationTime());
        heartsBrokenNotification->Disappear();
    }
    // With a delay of 0.5 s and a popup open for 0.3 s, 0.2 s are left; after 2 s there is nothing
    // left to wait for.
    if (end > Time::Now()) co_await Seconds(end - Time::Now());
    trickPlacement->DimAllExcept(currentWinningCard);
    StartNextPlayerTurn();
}

Routine HeartsShared::TrickCompleteSequence()
{
    co_await WhileStatisticsOpenCo();
    game_->ResolveCurrentTrick();
    game_->Validate("Resolved trick");
    Progressed();
    auto& trick = *game_->CurrentTrick();
    HsPlayerId winner = trick.Winner().value();
    hud->TrickComplete(trick, trickDiscardDelay);
    // The positions are read before trickPlacement is cleared, and after TrickComplete, which
    // restarts the HUD's count and timing.
    for (auto play : trick.PlayedCards)
        hud->OnPlayerWonCard(winner, play.CardId, trickPlacement->CardPositionForPlayer(play.PlayerId));
    trickPlacement->Clear();
    float seconds = allHands_[winner]->AnimateDiscards(trick.Cards(), trickDiscardDelay);
    // Only point cards send tokens, so a trick without points waits just for the discards.
    if (trick.Points() > 0)
        seconds = std::max(seconds, hud->TotalTrickResolutionTime() + collectAnimationNextTrickBufferTime);
    co_await Seconds(seconds);
    StartNextTrick();
}

}  // namespace lumidor::hearts
