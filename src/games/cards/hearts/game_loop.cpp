// The start and the end of a game and of a round, and the pass.
#include "games/cards/hearts/game_loop.h"

#include "foundation/scene_util.h"
#include "foundation/text/format.h"
#include "platform/draw/screen.h"

namespace lumidor::hearts {

void HeartsShared::OnCreate()
{
    // Seat order, since the hands are looked up by player id: 0 user, 1 left, 2 top, 3 right.
    allHands_ = {*userHand, leftPlayerHand, topPlayerHand, rightPlayerHand};
    cards::CardBaseProperties::useModernLook = false;
    cardManager->Initialize(cardManager->PoseOf(dealer->object));
    // The whole deck starts with the dealer, placed without animation.
    dealer->AddCardsTeleported(HsCardId::AllCardIdsList());
    passSelectionController->CardsSelectedEvent.Add(
        *this, [this](HsPassCards selected) { OnPassCardsSelected(selected); });
    passSelectionController->ContinueEvent.Add(*this, [this] { OnNoPassingContinue(); });
    passSelectionController->Clear(true);
    Screen::OnResized().Add(*this, [this] { FitUserHandToView(); });
}

void HeartsShared::OnTeardown()
{
    if (cardManager) cardManager->Deinitialize();
}

// The marker follows the state: it shows only while the user's card is awaited, so changing state_
// directly would leave it wrong.
void HeartsShared::SetState(GameState state)
{
    state_ = state;
    if (state == GameState::UserTurnWaiting)
        userTurnMarker->Appear();
    else
        userTurnMarker->Disappear();
}

// Kept for the next new game and applied at once to a running one.
void HeartsShared::SetTargetScore(int targetScore)
{
    targetScore_ = targetScore;
    if (game_) game_->TargetScore = targetScore;
}

FlatGame HeartsShared::DeflateGame() const
{
    // Throws std::bad_optional_access when there is no game. A failed validation is logged, but
    // the record is still made.
    game_.value().Validate("DeflateGame");
    return FlatGame::Deflate(*game_);
}

// --- a new game ---------------------------------------------------------------------------------------

void HeartsShared::StartGame(Difficulty difficulty, HeartsAbHardConfig hardConfig, int mediumHarder,
                             RoundCallback onRoundComplete)
{
    onRoundComplete_ = std::move(onRoundComplete);
    // Comes before the new game is made: it stops the routines of the old one, which would
    // otherwise go on and act on the new game.
    ResetCardsAndUi();
    if (difficulty == Difficulty::Easy)
        game_ = HsGame::CreateEasyInteractive(targetScore_);
    else if (difficulty == Difficulty::Hard)
        game_ = HsGame::CreateHardInteractive(targetScore_, hardConfig);
    else
        game_ = HsGame::CreateMediumInteractive(targetScore_, mediumHarder);
    // Needs the players that were just created, and comes before the deal so that the names are in
    // place for the first round.
    NamePlayers();
    StartNextRound("Start new game");
}

void HeartsShared::ResetCardsAndUi()
{
    ClosePopups();
    hud->HideFrames(false);
    // Passes the current state back in, so collecting the cards leaves it as it was.
    DealerTakeAll(state_, true);
    FitUserHandToView();
}

// The view is twice ShownSize high and Aspect times that wide. With a ShownSize of 5 and an aspect
// of 0.5 it is 5 units wide, which less the margin gives 490 pixels. At 4 units or less the full
// width is used. Runs again when the screen is resized.
void HeartsShared::FitUserHandToView()
{
    constexpr float pixelsPerUnit = 100, margin = 0.1f, narrowView = 4;
    if (!gameCamera) return;
    float width = 2 * gameCamera->ShownSize() * gameCamera->Aspect();
    userHand->SetLayoutWidth((width > narrowView ? width - margin : width) * pixelsPerUnit);
}

void HeartsShared::NamePlayers()
{
    // The user's name goes in front, so that the index of a name is the seat. If fewer names come
    // back than there are computer players, the seats left over are called P2, P3 and so on.
    auto names = playerProfiles.GetRandomNpcNames(HsLib::PlayerCount - 1);
    names.insert(names.begin(), playerProfiles.UserName());
    for (auto& player : game_->Players)
        player.Name = player.Id < int(names.size()) ? names[player.Id] : Format("P{0}", player.Id.Index);
    hud->SetPlayerNames(game_->Players);
}

// --- the deal -----------------------------------------------------------------------------------------

void HeartsShared::StartNextRound(std::string_view context)
{
    game_->Validate(Format("Starting next round GameState={0}, context={1}", state_, context));
    brokeHeartsNotificationShown_ = false;
    // The rules deal the hands here; what follows only shows them.
    game_->StartNextRound(game_->NextPassRule(), context);
    SetState(GameState::Dealing);
    hud->HideFrames(false);
    passSelectionController->Clear(false);
    heartsBrokenNotification->Disappear();
    UndimAllCards();
    // The call to DealDisplayCards runs at once and starts the cards moving; the routine then
    // waits for the seconds that it returns. Progressed fires without that wait, so listeners
    // already see the dealt hands.
    StartRoutine(StartPassSelectionIn(DealDisplayCards()));
    Progressed();
}

void HeartsShared::UndimAllCards()
{
    for (auto& card : cardManager->Deck()) card->SetDimmed(false);
}

// Answers the longest time of the four hands, so that waiting for it covers them all. Each seat
// starts one delay later than the one before it, and seat 0 at once.
float HeartsShared::DealDisplayCards()
{
    dealer->Clear();
    float seconds = 0;
    for (auto& player : game_->Players) {
        float delay = cardManager->fxSettings.delayBetweenPlayerDeal * player.Id.Index;
        seconds = std::max(seconds, allHands_[player.Id]->AddCardsAnimated(player.Hand, delay));
    }
    return seconds;
}

// --- the pass -----------------------------------------------------------------------------------------

Routine HeartsShared::StartPassSelectionIn(float delay)
{
    co_await Seconds(delay);
    // An open statistics popup holds the game here until it is closed.
    co_await WhileStatisticsOpenCo();
    game_->Validate("Start pass selection");
    SetState(GameState::SelectingPassCards);
    auto& round = *game_->CurrentRound;
    // PassCards is still called in a round without passing, as the rules take that step too. The
    // game then rests until the user continues, which leads to OnNoPassingContinue.
    if (!round.HasPassing()) {
        game_->PassCards();
        game_->Validate("StartPassSelectionIn passed cards");
        passSelectionController->ShowNoPassingPopup(round.Index + 1);
        co_return;
    }
    game_->AiPickPassCards();
    game_->Validate("Ai picked pass cards");
    Progressed();
    for (auto& player : game_->Players) {
        // The user has not chosen yet, so PassCards is empty there and must not be dereferenced.
        if (!player.Ai) continue;
        allHands_[player.Id]->AddStandOut(*player.PassCards);
        allHands_[player.Id]->AdjustCardsAnimated();
    }
    passSelectionController->StartSelection(round.PassRule, round.Index + 1);
}

void HeartsShared::OnPassCardsSelected(HsPassCards selected)
{
    SetState(GameState::PassingCards);
    // The user's choice has to be stored before PassCards, which exchanges the cards of all
    // players in one go. The animation afterwards only catches up with hands that have already
    // changed.
    UserPlayerState().PassCards = selected;
    game_->PassCards();
    game_->Validate("OnPassCardsSelected passed cards");
    StartRoutine(AnimatePassCardsIn(0));
    Progressed();
}

Routine HeartsShared::AnimatePassCardsIn(float delay)
{
    co_await Seconds(delay);
    passSelectionController->Clear(false);
    float seconds = 0;
    for (auto& sender : game_->Players) {
        // The loop goes by sender, while the hand that moves is the receiver's: it gives up the
        // receiver's own three picks and takes in the sender's.
        auto& receiver = game_->Players[sender.Id.NextByPassRule(game_->CurrentRound->PassRule)];
        auto& hand = *allHands_[receiver.Id];
        hand.StandOutCards.clear();
        // Only the user's hand lifts the cards it receives. They stay raised for the presentation
        // time and are then lowered before the first trick starts.
        if (receiver.Id == UserPlayerId) hand.AddStandOut(*sender.PassCards);
        seconds = std::max(seconds, hand.PassCardsAnimated(*receiver.PassCards, *sender.PassCards, 0));
    }
    co_await Seconds(seconds + passedCardsPresentationTime);
    userHand->StandOutCards.clear();
    co_await Seconds(userHand->AdjustCardsAnimated());
    StartNextTrick();
}

void HeartsShared::OnNoPassingContinue()
{
    passSelectionController->Clear(false);
    DoAfterDelay(*this, userHand->AdjustCardsAnimated(), [this] { StartNextTrick(); });
}

// --- the end of a round -------------------------------------------------------------------------------

void HeartsShared::EndRound()
{
    // Resolved first, so that both Progressed and the callback get the final points. The callback
    // comes last because what happens next is up to its owner.
    game_->ResolveCurrentRound();
    heartsBrokenNotification->Disappear();
    ClosePopups();
    DealerTakeAll(GameState::RoundComplete, true);
    Progressed();
    onRoundComplete_(*game_, false);
}

void HeartsShared::DealerTakeAll(GameState gameStateAfter, bool teleport)
{
    for (auto& hand : allHands_) hand->Clear();
    passSelectionController->Clear(false);
    dealer->Clear();
    trickPlacement->Clear();
    // Ends pending steps such as a delayed turn. It has to come before the branch below, where
    // SetGameStateIn starts a new delay that must survive.
    StopAllRoutines();
    if (teleport) {
        dealer->AddCardsTeleported(HsCardId::AllCardIdsList());
        SetState(gameStateAfter);
    } else {
        SetState(GameState::DealerCollecting);
        SetGameStateIn(gameStateAfter, dealer->AddCardsAnimated(HsCardId::AllCardIdsList()));
    }
}

void HeartsShared::SetGameStateIn(GameState futureState, float seconds)
{
    DoAfterDelay(*this, seconds, [this, futureState] { SetState(futureState); });
}

// The table starts adding up once the plates are done, so their time is passed on to it. A popup
// without a score table answers the time of the plates alone.
float HeartsShared::FinishRoundPoints(const HeartsPopup& popup, std::optional<HsPlayerId> moonShotPlayer)
{
    auto* table = popup.GetContent<HeartsScoreTable>();
    float seconds = hud->FinishRoundPoints(table, moonShotPlayer);
    return table ? table->AnimateRoundToTotal(seconds) : seconds;
}

// --- the popups ---------------------------------------------------------------------------------------

void HeartsShared::ShowStatisticsPopup(Difficulty difficulty, HeartsPopup::Action onNext,
                                       HeartsPopup::Action onRestart)
{
    // Does nothing before the first game or without the popup.
    if (game_ && statisticsPopup)
        statisticsPopup->Show(*game_, difficulty, std::move(onNext), std::move(onRestart));
}

void HeartsShared::ClosePopups()
{
    for (auto popup : {statisticsPopup, roundCompletePopup, gameCompletePopup})
        if (popup) popup->Close();
}

// Goes straight on when the scene has no statistics popup, as that counts as not open.
Routine HeartsShared::WhileStatisticsOpenCo()
{
    co_await Until([this] { return !IsStatisticsOpen(); });
}

// The step is taken by value so that the routine keeps its own copy while it waits, after the
// caller has returned.
Routine HeartsShared::AfterStatisticsCo(std::function<void()> step)
{
    co_await WhileStatisticsOpenCo();
    step();
}

}  // namespace lumidor::hearts
