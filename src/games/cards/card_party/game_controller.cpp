// Starting a game, and its course. The person's moves are in game_controller_input.cpp.
#include "games/cards/card_party/game_controller.h"

#include "foundation/log/log.h"
#include "games/cards/card_party/core/ai_settings.h"
#include "games/cards/card_party/core/saved_game.h"
#include "games/cards/card_party/table.h"
#include "platform/base/random.h"
#include "platform/scene/time.h"

namespace lumidor::card_party {

// --- starting and saving ------------------------------------------------------------------------------

void CardPartyGameController::Play(Difficulty difficulty, std::shared_ptr<CpGame> game)
{
    Log::Info(
        Format("{0}.{1} difficulty:{2} create default game:{3}", object.name, "Play", difficulty, !game));
    ResetPlay();
    // Needs the old routines stopped and the old log cleared, which ResetPlay has just done.
    // Without a game from the caller a new one is made.
    game_ = game ? std::move(game) : CpGame::CreateDefault(GeneratePlayerNames(numSeats));
    InitPlay(difficulty);
}

bool CardPartyGameController::Play(Difficulty difficulty, const BinaryCheckPoint& checkPoint)
{
    Log::Info(Format("{0}.{1} difficulty:{2} loading from checkPoint", object.name, "Play", difficulty));
    ResetPlay();
    // Both members are set only after the whole save has been read and checked. If ValueOrThrow
    // throws, the log stays empty, as ResetPlay left it, and fits the new game made below.
    bool isRestored = checkPoint.Restore([this](BinaryReader& reader) {
        SavedGame saved = ValueOrThrow(SavedGame::Read(reader));
        game_ = saved.game;
        eventLog_ = saved.eventLog;
        return true;
    });
    if (!isRestored) {
        Log::Warning(Format("{0}.{1} difficulty:{2} loading from checkPoint failed. Resetting game.",
                            object.name, "Play", difficulty));
        game_ = CpGame::CreateDefault(GeneratePlayerNames(numSeats));
    }
    InitPlay(difficulty);
    return isRestored;
}

void CardPartyGameController::ResetPlay()
{
    Log::Info(Format("{0}.{1} _eventLog is null:{2}", "CardPartyGameController", "ResetPlay", !game_));
    // An old PlaySequence left running would go on to step the new game.
    StopAllRoutines();
    GameTween::CancelBelow(object);
    HasSomethingHappened = false;
    // These events point to players of the old game, so they must go before game_ is replaced.
    eventLog_.clear();
    eventAnimationsEndTime_ = 0;
}

void CardPartyGameController::InitPlay(Difficulty difficulty)
{
    // Expects game_ and eventLog_ to be set already. CreateAi, when given, replaces the standard
    // computer player.
    ai_ = CreateAi ? CreateAi(difficulty) : MakeAi(CardPartyAbAiConfig::OriginalShip, difficulty);
    hudController->GameStarted(*game_);
    // The view is told how many events are still to be shown, since the game is already that far
    // ahead of it.
    AddEventAnimationDuration(cardController->GameStarted(*game_, int(eventLog_.size())));
    StartRoutine(PlaySequence());
}

std::vector<std::string> CardPartyGameController::GeneratePlayerNames(int count) const
{
    // For four seats this asks for three names and puts the person's in front, which matches seat
    // 0 being the person's.
    auto names = playerProfiles.GetRandomNpcNames(count - 1);
    names.insert(names.begin(), playerProfiles.userName);
    return names;
}

std::optional<BinaryCheckPoint> CardPartyGameController::CreateCheckPoint() const
{
    // A finished game gives no checkpoint; SavedGame::Read would refuse it anyway.
    if (!game_ || game_->State() == CpGameState::GameOver) return {};
    return BinaryCheckPoint::Create([this](BinaryWriter& writer) {
        // The game goes before the log, because the reader needs its players to resolve the
        // events.
        game_->Write(writer);
        CpEvent::WriteLog(eventLog_, writer);
    });
}

// --- the course of a game -----------------------------------------------------------------------------

Routine CardPartyGameController::PlaySequence()
{
    while (game_->State() != CpGameState::GameOver) {
        // Focus holds back only the next step. Events already in the log are shown without asking
        // for it.
        co_await Until([this] { return !IsAnimating() && HasFocus; });
        StepGame();
        // While the person has a suit to name, events are still shown but no step is made.
        // NextFrame hands control back on each pass; with an empty log the loop would otherwise
        // spin without end.
        while (game_->IsSelectingSuit() && game_->IsUsersTurn()) {
            co_await ProcessEventsSequence();
            co_await NextFrame();
        }
        co_await ProcessEventsSequence();
        co_await NextFrame();
    }
    co_await GameOverSequence();
}

// The turns themselves are made by touches, and by the computer players as the events come up.
void CardPartyGameController::StepGame()
{
    // At most one step is made per pass, so that its events are shown before the next one. In the
    // other states nothing happens here.
    if (game_->State() == CpGameState::SelectDealer) {
        game_->SelectDealer(eventLog_);
        NoteStep();
    } else if (game_->State() == CpGameState::DealerSelected) {
        game_->DealCards(eventLog_);
        NoteStep();
    } else if (game_->IsSelectingSuit() && !game_->IsUsersTurn()) {
        CpuPlayerSelectSuit();
    }
}

Routine CardPartyGameController::ProcessEventsSequence()
{
    while (HasUnprocessedEvents()) {
        // Taken out of the log before it is processed, because a computer player's reaction may
        // append new events. The loop then shows those as well.
        CpEvent event = std::move(eventLog_.front());
        eventLog_.pop_front();
        ProcessEvent(event);
        co_await Until([this] { return Time::Now() >= eventAnimationsEndTime_; });
    }
}

void CardPartyGameController::ProcessEvent(const CpEvent& event)
{
    // Must come before Progressed. The event has left the log, and a checkpoint taken with a
    // computer player still to move would be refused by LogLeadsToTheState.
    CpuPlayerReact(event);
    AddEventAnimationDuration(hudController->HandleGameEvent(event));
    AddEventAnimationDuration(cardController->HandleGameEvent(event));
    Progressed();
}

Routine CardPartyGameController::GameOverSequence()
{
    co_await Until([this] { return !IsAnimating(); });
    // The winning move may still have events in the log, so they are shown before the winner is
    // announced.
    co_await ProcessEventsSequence();
    co_await Until([this] { return !IsAnimating(); });
    hudController->GameWon(*game_->CurrentPlayer());
    co_await Seconds(gameOverPauseSeconds);
    GameOver({*game_});
}

bool CardPartyGameController::IsAnimating() const
{
    return eventAnimationsEndTime_ >= Time::Now();
}

void CardPartyGameController::AddEventAnimationDuration(float seconds)
{
    // Durations overlap and don't add up. At time 10 a pause of 0.8 and an animation of 0.5 end at
    // 10.8, not at 11.3.
    eventAnimationsEndTime_ = std::fmax(eventAnimationsEndTime_, Time::Now() + seconds);
}

void CardPartyGameController::NoteStep()
{
    HasSomethingHappened = true;
    Progressed();
}

void CardPartyGameController::SelectSuit(CpSuit suit)
{
    game_->SelectWildSuit(suit, eventLog_);
    NoteStep();
    AddEventAnimationDuration(cardController->SelectWildSuit(suit, game_->PlayDirection()));
}

// --- the computer players -----------------------------------------------------------------------------

// The move is made at once; the pause for thought only holds back its display.
void CardPartyGameController::CpuPlayerReact(const CpEvent& event)
{
    // In a restored game an event may be from a turn that is over.
    auto isOnTurn = [this](const CpPlayer* player) {
        // The event's player is compared with the game as it is now, and the person's own turn is
        // left to touches.
        return player == game_->CurrentPlayer() && !player->IsUser();
    };
    auto* drew = event.As<CpDrewEvent>();
    // An empty optional never equals a card, so the call below always has one to pass on.
    if (drew && isOnTurn(drew->Player) && game_->DiscardOrKeepCard() == drew->Card)
        CpuPlayerDiscardOrKeep(*game_->DiscardOrKeepCard());

    auto* turn = event.As<CpPlayerTurnStarted>();
    if (turn && isOnTurn(turn->CurrentPlayer) && game_->State() == CpGameState::PlayerTurnDiscardOrDraw) {
        CpuPlayerDiscardOrDraw();
        // Added after the move, so it delays only the event that follows this one in the display.
        AddEventAnimationDuration(Random::Current().Float(cpuPlayerTurnPauseMin, cpuPlayerTurnPauseMax));
    }
}

void CardPartyGameController::CpuPlayerDiscardOrDraw()
{
    // An empty pick means that the computer player draws.
    if (auto card = ai_->PickDiscardOrDraw(*game_))
        game_->Discard(*card, eventLog_);
    else
        game_->Draw(eventLog_);
    NoteStep();
}

void CardPartyGameController::CpuPlayerDiscardOrKeep(CpCard card)
{
    if (ai_->ShouldKeep(*game_, card))
        game_->Keep(card, eventLog_);
    else
        game_->Discard(card, eventLog_);
    NoteStep();
}

}  // namespace lumidor::card_party
