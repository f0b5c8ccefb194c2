/*
 * Turns presses, taps and drags into moves of a `Round` and shows the outcome on the table. A
 * start either restores the saved round or deals a new one; after that a change goes to the round
 * first, is then drawn by `ShowRound` and then saved. Along the way moves and failed attempts are
 * reported to the hints. Once a move has landed and the round can finish by itself, the remaining
 * cards are played automatically and the result follows.
 */
#include "games/cards/klondike/controller.h"

#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "gameframework/widgets/caption_text.h"
#include "games/cards/klondike/deal.h"
#include "games/cards/klondike/levels.h"
#include "games/cards/klondike/table_view.h"
#include "models/minigame_settings.h"
#include "platform/draw/screen.h"

namespace lumidor::klondike {
namespace {

constexpr int movesOfASeriousTry = 13;  // a game that is left after more counts as lost
constexpr const char* returnToBigPileSound = "waste_returns";
constexpr float secondsPerFinishingCard = 0.1f, pauseBeforeResult = 0.3f;

}  // namespace

void SolitaireController::Initialize()
{
    LevelControllerExt::Initialize();
    auto& options = MinigameSettings::Instance();
    InitAbSettings(experiments);
    abSettings()->OverrideValue(CardsLook, options.AbSettingValForCardsLook());
    CardBaseProperties::useModernLook = options.SolitaireUseModernLook;
    // Built from the experiment values, so these must be set up and overridden before this line.
    hints_.emplace(*this, abSettings()->Values());
    UseTable(BuildTable(*layoutParent));
    gameView()->PlaceUIScoreAtBottom();
    gameView()->PlaceUIExitAtBottom();
    ActivateRestartButton();
    ShowBannerAd();

    // `Restart` starts its own dealing routine, so going on from here would deal twice.
    if (!LoadState()) return Restart();
    StartRoutine(InitCardsRoutine(true));
}

// The key contains the difficulty, which gives each difficulty its own saved game.
bool SolitaireController::LoadState()
{
    bool restored = KeepSaved({
        .key = Format("solitaire_{0}", difficultySetting),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { round_ = DeserializeState(text, difficultySetting); },
        .extra = &extra_,
    });
    // The score is kept beside the round's text and has to be put back by hand. The clamp turns a
    // stored -5 into 0 and cuts off values above the highest.
    round_.score = std::clamp(extra_.score, 0, SavedScore::highest);
    return restored;
}

void SolitaireController::Restart()
{
    auto level = LoadRandomLevel(difficultySetting, abSettings()->Values(), history_);
    // A numbered level always gives the same deal. Without one the deck is shuffled freely, and -1
    // is tracked as its `deck_id`.
    round_ = Round(difficultySetting, level ? ShuffleNumbered(*level) : Shuffled(NewDeck(false)));
    round_.loadedLevel = level.value_or(-1);
    StartRoutine(InitCardsRoutine(false));
}

Routine SolitaireController::InitCardsRoutine(bool wasRestored)
{
    RoutineHandle dealing = StartRoutine(DealCo());
    ShowRound();
    // Neither the finish nor the question may start while cards are still being dealt. A restored
    // round that can finish does so without asking, and one without moves is not worth a question.
    co_await dealing;
    if (round_.CanFinish())
        TryEndAnimation();
    else if (wasRestored && round_.numMoves > 0)
        co_await AskToResumeCo();
}

void SolitaireController::GameIsAboutToExit()
{
    // Leaving after 13 moves changes nothing, after 14 it adds one to the count. A won game is
    // left out, because its count has just been set to 0.
    if (!isEnding && round_.numMoves > movesOfASeriousTry)
        history_.UpdateLevelsSinceSuccess(history_.LevelsSinceSuccess() + 1);
}

void SolitaireController::OnBannerHeightChanged(float height)
{
    constexpr float aboveBanner = 90;
    // The banner's height is converted to canvas units. At scale 2 a height of 300 puts the button
    // at 150 + 90 = 240, while 100 gives only 140 and leaves it at 180.
    undoButton->object.SetAt({0, std::max(undoButtonY, height / Screen::CanvasScale() + aboveBanner)});
}

void SolitaireController::FillTrackingInf(Json& inf)
{
    inf.Set("deck_id", round_.loadedLevel);
}

void SolitaireController::ShowRound()
{
    View().Show(round_.table);
    // `Save` stores `extra_`, so `ShowRound` must run before it or the old score is saved.
    extra_.score = round_.score;
    scores().Set(Player::RED, round_.score);
    SetCaption(CaptionText::Plain(Format("{0:N0}", round_.score)), "Score");
    undoButton->SetNumber(round_.numUndosRemaining);
    undoButton->SetInactive(isEnding || !round_.CanUndo());
}

// --- moves ------------------------------------------------------------------------------------------

bool SolitaireController::OnPress(Vec2 point)
{
    if (!View()[bigPile].Contains(point)) return false;
    // A press on a locked stock does nothing but still counts as handled.
    if (!IsLocked(bigPile)) PressStock();
    return true;
}

void SolitaireController::PressStock()
{
    // When the round refuses, nothing is drawn or saved. After a success `lastMove` is set, which
    // the lines below rely on.
    if (!round_.PressStock()) return;
    ShowRound();
    Save();
    if (round_.lastMove->moveType == MoveType::MoveDeckBack) return PlayAudio(returnToBigPileSound);
    sounds.PlayCardFlipSfx();
    if (hints_->showingCantMoveCard) hints_->cantMoveCard.OnCorrectEvent();
    CheckForAcesConfusedToast();
}

TableController::Drop SolitaireController::GetAvailablePile(const CardList& run, PileId origin, Vec2 at)
{
    CardInfo card = run.front();
    auto isEmpty = [&](PileId pile) { return round_.table[pile].cards.empty(); };
    Drop drop;
    // Foundations come first and take single cards only. Touching any of them will do: a heart
    // held over the spades is sent to the hearts if it fits there.
    if (auto touched = View().GetTouchedTargetPileIfAny(at); touched && run.size() == 1) {
        PileId home = PileId::Foundation(card.suit);
        if (home == origin || round_.CanPlaceHere(home, card)) return {home};
        // A card that its empty foundation refuses is not an ace. The callback is only stored with
        // the drop here, not run.
        if (isEmpty(home) && isEmpty(*touched))
            drop.callIfEndDragWithThis = [this] { hints_->onlyAcesToast.OnConfusedInputEvent(); };
    }
    std::vector<PileId> candidates;
    // Collects the columns in reach that accept the card, and the nearer one wins. An empty column
    // that refuses it must have wanted a king.
    for (PileId column : View().ColumnsInReach(at)) {
        if (round_.CanPlaceHere(column, card))
            candidates.push_back(column);
        else if (isEmpty(column))
            drop.callIfEndDragWithThis = [this] { hints_->onlyKingsToast.OnConfusedInputEvent(); };
    }
    drop.pile = View().NearerColumn(candidates, at);
    return drop;
}

std::optional<PileId> SolitaireController::OnCardsTapped(const CardList& run)
{
    // Locked piles are passed over in the search. Without a destination the sound plays in any
    // case, the hint only if it is switched on.
    auto destination = round_.GetFirstAvailablePosition(run, [this](PileId pile) { return IsLocked(pile); });
    if (!destination) sounds.PlayJiggleSfx();
    if (destination || !hints_->showingCantMoveCard) return destination;
    ConfusedInput hint = Highlighting(run);
    hint.waitExtraNEventsBeforeConsider = 1;
    hints_->cantMoveCard.OnConfusedInputEvent(hint);
    return {};
}

void SolitaireController::MoveCards(const Move& move)
{
    if (hints_->showingCantMoveCard) hints_->cantMoveCard.OnCorrectEvent();
    // Must come before the move: it checks whether the destination column is empty, and afterwards
    // the moved cards would fill it.
    NoteCorrectMove(move.destinationPile);
    round_.MoveCards(move);
    ShowRound();
    Save();
    if (!round_.lastMove->revealedCards.empty()) sounds.PlayCardFlipSfx();
    if (!move.destinationPile.IsTargetPile()) CheckForAcesConfusedToast();
    StartRoutine(AfterMoveCo(move));
}

// Takes the move by value, since the caller's reference may be gone when the routine resumes.
// Several moves can land close together; `isEnding` lets only the first of them start the finish.
Routine SolitaireController::AfterMoveCo(Move move)
{
    co_await LandingCo(move);
    TryEndAnimation();
}

void SolitaireController::OnUndoButtonClick()
{
    if (!canTap() || IsDragging() || !round_.lastMove) return;
    if (!round_.CanUndo()) return Log::Warning("DoUndo() - Can't undo this");
    // The button may grant the undo later, for example after an ad, so the conditions are checked
    // again. `consume` is called only when the undo will really happen, and before `DoUndo` so
    // that the new number is shown and saved.
    auto give = [this](auto consume) {
        if (isEnding || IsDragging() || !round_.CanUndo()) return;
        consume();
        DoUndo();
    };
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = give,
                          .freeUses = &round_.numUndosRemaining});
}

void SolitaireController::DoUndo()
{
    // A copy, because the sounds and hints below still need the move after the round has taken it
    // back.
    RecordedMove move = *round_.lastMove;
    Log::Debug([&] { return "DoUndo() - " + move.ToString(); });
    // For an undo the source pile is where the cards go, and its emptiness must be read before
    // they return.
    if (move.moveType == MoveType::NormalMove) NoteCorrectMove(move.sourcePile);
    round_.Undo();
    ShowRound();
    Save();
    PlayAudio(undoSound);
    if (!move.movedCards.empty()) PlayMoveSoundOf(move);
    if (!move.revealedCards.empty()) sounds.PlayCardFlipSfx();
    if (move.moveType == MoveType::NormalMove && !move.sourcePile.IsTargetPile()) CheckForAcesConfusedToast();
}

// --- hints ------------------------------------------------------------------------------------------

// Cards that an undo brings back count too.
void SolitaireController::NoteCorrectMove(PileId destination)
{
    if (destination.IsTargetPile()) {
        hints_->onlyAcesToast.OnCorrectEvent();
        if (hints_->showingMoveAcesToTarget) hints_->moveAcesToTarget.OnCorrectEvent();
    } else if (destination.IsGamePile() && round_.table[destination].cards.empty()) {
        hints_->onlyKingsToast.OnCorrectEvent();
    }
}

// The player goes on playing past an ace, and has never sent a card home.
void SolitaireController::CheckForAcesConfusedToast()
{
    // The hand points up left at an ace in column 4 or lower, and up right from column 5 on, where
    // it would not fit beside the card.
    constexpr int lastColumnWithRoomOnItsRight = 4;
    auto foundations = round_.table.TargetPiles();
    if (!hints_->showingMoveAcesToTarget ||
        std::ranges::any_of(foundations, [](auto& pile) { return !pile.cards.empty(); }))
        return;
    CardList aces;
    // Only the top card of a column counts, as an ace further down cannot be moved yet. An empty
    // column has no top card and is skipped.
    for (auto& column : round_.table.GamePiles())
        if (auto top = column.PileEnd(); top && top->number == ace) aces.push_back(*top);
    if (aces.empty()) return;

    auto& toast = hints_->moveAcesToTarget;
    bool isOnTheLeft = round_.table.PileOf(aces.front()).id.index <= lastColumnWithRoomOnItsRight;
    if (aces.size() == 1)
        toast.PointAt(&View().GetCard(aces.front()), isOnTheLeft ? PointDir::UpLeft : PointDir::UpRight);
    else
        toast.DontPointAtAnything();
    // Marks all free aces together with the foundations. With several aces the hand points at none
    // of them.
    ConfusedInput hint = Highlighting(aces, IdsOf(foundations));
    hint.waitExtraNEventsBeforeConsider = 3;
    toast.OnConfusedInputEvent(hint);
}

// --- the end ----------------------------------------------------------------------------------------

void SolitaireController::TryEndAnimation()
{
    if (isEnding || !round_.CanFinish()) return;
    // Set before `ShowRound`, which reads it to switch off the undo button, and before the
    // routine, so that a later call returns at once.
    isEnding = true;
    Block(Ending);
    history_.UpdateLevelsSinceSuccess(0);
    ShowRound();
    NoteWin();
    StartRoutine(EndAnimationCo());
}

Routine SolitaireController::EndAnimationCo()
{
    ShowWinEffect();
    co_await Seconds(winAnimationDelay);
    // The moves go straight to the round, without saving or hints. The loop does not wait for
    // landings, so several cards fly at once: 20 cards set off within about 2 seconds.
    while (auto move = round_.NextFinishingMove()) {
        round_.MoveCards(*move);
        ShowRound();
        StartRoutine(LandingCo(*move));
        co_await Seconds(secondsPerFinishingCard);
    }
    co_await FinishCo(pauseBeforeResult);
}

}  // namespace lumidor::klondike
