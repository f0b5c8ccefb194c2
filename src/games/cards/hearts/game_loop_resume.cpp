// Rebuilds the table from a saved game, and enters the loop at the step where that stopped.
#include "foundation/scene_util.h"
#include "games/cards/hearts/game_loop.h"

namespace lumidor::hearts {

bool HeartsShared::StartGameFrom(const FlatGame& flatGame, RoundCallback onRoundComplete,
                                 bool showCurrentResults)
{
    onRoundComplete_ = std::move(onRoundComplete);
    // Routines of the previous game must end before game_ is replaced under them.
    StopAllRoutines();
    game_ = flatGame.Inflate();
    // By now the previous game is gone, so after false the caller cannot go on with it. The table
    // has not been touched yet.
    if (!game_ || game_->IsComplete) return false;
    game_->Validate("Just Inflated");
    auto& round = *game_->CurrentRound;
    auto* trick = game_->CurrentTrick();

    ResetCardsAndUi();
    for (auto popup : {statisticsPopup, roundCompletePopup, gameCompletePopup})
        if (popup) popup->object.SetActive(false);
    // Hearts may have been broken by the trick on the table before the round records it, so both
    // are asked. Otherwise the notification could appear a second time.
    brokeHeartsNotificationShown_ = round.AreHeartsBroken || (trick && trick->BrokeHearts());
    heartsBrokenNotification->Disappear();
    SetState(GameState::Dealing);
    UndimAllCards();
    InitPlates();
    // A complete round has no cards left to deal and is handled before the hands are shown.
    if (round.IsComplete()) {
        ResumeCompleteRound(showCurrentResults);
        return true;
    }

    float dealTime = DealDisplayCards();
    // The user's missing choice tells that the pass is still open. In a round without passing the
    // choice may stay empty, hence the first test.
    if (round.HasPassing() && !UserPlayerState().PassCards)
        StartRoutine(StartPassSelectionIn(dealTime));
    else if (!trick)
        StartNextTrick();
    else
        ResumeTrick(*trick, dealTime);
    return true;
}

// A winner who has taken 5 hearts, 2 of them in a resolved trick, starts with 3 on the plate and
// gets the 2 back when it is collected. The stored stats stay as they are, because the loop
// changes a copy.
void HeartsShared::InitPlates()
{
    auto* trick = game_->CurrentTrick();
    // A resolved trick is collected once more, and its points must not count twice on the plate.
    bool isCollectedAgain = trick && trick->IsResolved && !game_->CurrentRound->IsComplete();
    for (auto& player : game_->Players) {
        auto takings = game_->CurrentRound->PlayerStats[player.Id];
        if (isCollectedAgain && trick->Winner() == player.Id) {
            takings.HeartsTaken -= trick->Hearts;
            // There is one queen of spades, so if this trick held it, the winner cannot have it
            // from another.
            takings.QueenOfSpadesTaken &= !trick->QueenOfSpadesPlayed;
        }
        hud->InitPlayer(player, takings.HeartsTaken, takings.QueenOfSpadesTaken, true);
    }
}

void HeartsShared::ResumeCompleteRound(bool showCurrentResults)
{
    if (!game_->IsCurrentRoundResolved())
        return EndRound();  // it was left while its last trick was collected
    // The caller wants the results shown again; true tells the callback to skip the moon shot
    // toast. Otherwise the plates are emptied and the next round is dealt at once.
    if (showCurrentResults) {
        DealerTakeAll(GameState::RoundComplete, true);
        return onRoundComplete_(*game_, true);
    }
    for (auto& player : game_->Players) hud->InitPlayer(player, 0, false, true);
    StartNextRound("Start game from w/ round complete");
}

// Puts the trick back on the table and picks the step that comes next. All the animations start
// together, and the longest one sets the wait.
void HeartsShared::ResumeTrick(const HsTrick& trick, float dealTime)
{
    float seconds = dealTime;
    for (auto play : trick.PlayedCards)
        seconds = std::max(seconds, trickPlacement->AddPlayedCardAnimated(play.PlayerId, play.CardId));
    if (trick.WinningPlay) trickPlacement->DimAllExcept(trick.WinningPlay->CardId);
    // What is left on the pile was taken in earlier tricks.
    HsCards taken = HsCardId::AllCardIdsList();
    // With two cards on the fourth trick and 38 in hand, 12 of the 52 remain. After that trick is
    // resolved it is 52 - 4 - 36, again 12, as its own cards are still shown on the table.
    for (HsCardId card : trick.Cards()) std::erase(taken, card);
    for (auto& player : game_->Players)
        std::erase_if(taken, [&](HsCardId card) { return player.HasCard(card); });
    if (!taken.empty()) topPlayerHand->AnimateDiscards(taken, 0);

    auto& current = game_->CurrentPlayer();
    bool hasPlayed = trick.HasPlayed(current.Id);
    // The user may not press a card while a computer player is on turn or after having played.
    if (hasPlayed || current.Ai) seconds = std::max(seconds, LockUserHand());
    // Has to be tested first: in a complete trick the current player has played too, and the next
    // branch would pass the turn on instead of collecting the cards.
    if (trick.IsComplete())
        DoAfterDelay(*this, seconds, [this] { StartRoutine(TrickCompleteSequence()); });
    else if (hasPlayed)
        StartNextPlayerTurnIn(seconds);
    else
        DoAfterDelay(*this, seconds,
                     [this] { StartRoutine(AfterStatisticsCo([this] { StartCurrentPlayerTurn(); })); });
}

}  // namespace lumidor::hearts
