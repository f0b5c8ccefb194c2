/*
 * Leads a round from touch to result. OnFrame passes touches to OnTouch, which picks a piece up,
 * previews it through Hover and at the end drops it or puts it back. Place is where a drop changes
 * the round; the views, the score and the saved game follow from that state. Each drop ends in
 * TryGameOver, at once or after the burst, and a lost round leads to the extra life question and
 * then to a new hand or the end.
 */
#include "games/blocks/block_puzzle/controller.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/popup_words.h"
#include "games/blocks/block_puzzle/board_view.h"
#include "games/blocks/block_puzzle/game_over_overlay.h"
#include "games/blocks/block_puzzle/hand_view.h"
#include "games/blocks/block_puzzle/pieces.h"
#include "games/blocks/block_puzzle/saved_game.h"
#include "games/blocks/block_puzzle/score_controller.h"
#include "games/blocks/shared/drag_hint.h"
#include "models/ab_settings.h"
#include "models/experiment.h"
#include "platform/input/touch.h"

namespace lumidor::block_puzzle {
namespace {

LUMIDOR_ENUM(AbIndexes, MediumPieceShare);  // stored by number
const ExperimentSet experiments{NumberExperiment{AbIndexes::MediumPieceShare, 6}.Retired()};

constexpr int clearAnimationRunning = 1;  // a reason why the game takes no input

// A single line has exactly 9 slots, so a combo takes at least two lines.
constexpr std::size_t comboAbove = 9;  // cleared slots
constexpr Tint comboColor = Palette::leaf;

constexpr const char *pickPieceSound = "pickup", *returnPieceSound = "return", *dropPieceSound = "drop";
constexpr const char *normalScoreSound = "line", *comboScoreSound = "combo", *streakScoreSound = "streak";
constexpr const char* gameOverSound = "game_over";

constexpr const char *comboString = "Combo!", *streakLocalizableString = "{0}x Streak";

// By the streak; the last ones serve for all longer streaks.
constexpr Tint streakColors[] = {comboColor,    comboColor,    Palette::azure, Palette::teal,
                                 Palette::leaf, Palette::plum, Palette::coral};
constexpr float streakSizes[] = {1, 1, 1, 1.06f, 1.12f, 1.18f, 1.24f};

std::size_t StreakIndex(int streak)
{
    // Both tables have seven entries and share this index: a streak of 9 uses entry 6.
    return std::min(std::size_t(streak), std::size(streakSizes) - 1);
}

struct ScoreInformation {
    const char* text;  // null for no message
    Tint color;
    const char* audioClip;
};

ScoreInformation GetScoreMessageColorSound(int streak, bool combo)
{
    // A streak outranks a combo, so a large clear within a streak shows the streak's message.
    if (streak >= 2) return {streakLocalizableString, streakColors[StreakIndex(streak)], streakScoreSound};
    if (combo) return {comboString, comboColor, comboScoreSound};
    return {nullptr, {}, normalScoreSound};
}

}  // namespace

// --- start and end ----------------------------------------------------------------------------------

void BlockPuzzleController::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings(experiments);
    // The supply has to exist before the round is started, and it needs the settings initialized
    // above.
    supply_.emplace(difficultySetting, abSettings()->TryGetAbSetting(AbIndexes::MediumPieceShare), random_);
    gameView()->PlaceUIExitAtTop();
    gameView()->PlaceUIScoreAtTop();
    ActivateRestartButton();

    // The key contains the difficulty, so each difficulty keeps its own saved round.
    bool resumed = KeepSaved({
        .key = Format("blockPuzzle_{0}", difficultySetting),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { round_ = DeserializeState(text); },
        .isOver = [this] { return gameIsFinished_; },
    });
    if (!resumed) return Restart();
    Show();
    // A board with pieces on it leaves the banner and the test for a lost round to OnResumeYes;
    // one without goes on right here.
    if (round_.board.occupied.any()) return OnDidLoad();
    ShowBannerAd();
    TryGameOver();
}

void BlockPuzzleController::RestartGame()
{
    gameOver->object.SetActive(false);
    hand->Clear();

    gameIsFinished_ = false;
    round_ = Round::Start(*supply_);
    Show();
    ShowBannerAd();
}

void BlockPuzzleController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    ShowBannerAd();
    TryGameOver();
}

void BlockPuzzleController::Show()
{
    boardView->Show(round_.board);
    hand->Show(round_);
    SetScore(round_.score);
}

void BlockPuzzleController::FillTrackingInf(Json& inf)
{
    inf.Set("extra_lifes_used", round_.extraLivesUsed);
}

// --- the piece under the finger -----------------------------------------------------------------------

void BlockPuzzleController::OnFrame()
{
    // A finger that left before the piece had risen is finished here, ahead of the input test.
    // This can put the piece back and clear `dragged_`, which is why it is tested again below.
    if (dragged_ && pendingDragEnd_) FinishLift();
    if (canTap()) return drags_.CheckForTouch2([this](auto& touch) { return OnTouch(touch); });
    // Input can be taken away in the middle of a drag; the piece then returns to the hand.
    if (dragged_) PutBack();
    drags_.EndAnyDrag();
}

bool BlockPuzzleController::OnTouch(const Touch& touch)
{
    Vec2 finger = hand->PlaceOf(touch);
    if (!drags_.AlreadyDragging()) return PickUp(finger);
    // The piece may have been put back while the finger is still down; such a touch has nothing
    // left to move.
    if (!dragged_) return false;
    if (touch.phase == TouchPhase::Canceled) {
        PutBack();
        return false;
    }
    dragged_->Follow(finger);
    std::optional<Vec2i> slot;
    // The slot is sought from the piece's pivot, not from the finger, and only once the piece
    // counts as dragging. Until then Hover gets no slot and shows no preview.
    if (dragged_->IsDragging()) slot = boardView->GetClosestSlot(dragged_->object.ToWorld(dragged_->Pivot()));
    Hover(slot);
    if (!touch.IsOver()) return true;
    if (dragged_->IsDragging())
        EndDrag(slot);
    else
        pendingDragEnd_ = finger;
    blocks::OnConfusedInputEnd(needToDragToast_);
    return true;
}

bool BlockPuzzleController::PickUp(Vec2 finger)
{
    if (isAnyPieceDragging()) return false;
    // An end left over from an earlier tap would otherwise put the new piece back at once.
    pendingDragEnd_.reset();
    dragged_ = hand->PieceAt(finger);
    if (!dragged_) return false;
    PlayAudio(pickPieceSound);
    dragged_->Lift(finger);
    return true;
}

void BlockPuzzleController::Hover(std::optional<Vec2i> slot)
{
    std::optional<Placement> placement;
    if (slot)
        placement = round_.board.CheckPiece(*slot, dragged_->positions);
    else
        ResetLastHaptic();
    // Where the piece doesn't fit, the empty placement shows the plain board.
    auto preview = placement.value_or(Placement());
    boardView->Show(round_.board, preview);
    dragged_->Highlight(slot.value_or(Vec2i()), preview.cleared);

    // The slot is remembered only where the piece fits, so the finger feels a completed line once
    // for each new slot and not on every frame.
    if (!placement || slot == std::exchange(previousHapticSlotPosition_, slot)) return;
    if (preview.cleared.any()) Haptic::LightFeedback();
}

void BlockPuzzleController::EndDrag(std::optional<Vec2i> closestSlot)
{
    // A slot where the piece doesn't fit makes Place return false, and the piece goes back as it
    // does beside the board.
    if (closestSlot && Place(*closestSlot)) return needToDragToast_.OnCorrectEvent();
    if (!closestSlot) blocks::OnConfusedInputEnd(needToDragToast_);  // beside the board it counts twice
    PutBack();
}

// A tapped piece rises all the way before it flies back.
void BlockPuzzleController::FinishLift()
{
    // Called on each frame with the same finger position until the piece counts as dragging.
    dragged_->Follow(*pendingDragEnd_);
    if (dragged_->IsDragging()) PutBack();
}

void BlockPuzzleController::PutBack()
{
    PlayAudio(returnPieceSound);
    dragged_->ReturnRoutine();
    dragged_ = nullptr;
    ResetLastHaptic();
    boardView->TotalClear(round_.board);
}

bool BlockPuzzleController::Place(Vec2i slot)
{
    // From here on the round holds the result, with completed lines already removed. Without a
    // drop nothing has changed.
    auto drop = round_.Place(dragged_->holder, slot, *supply_);
    if (!drop) return false;
    // Read before the hand removes the piece, because the streak message starts from this place.
    Vec3 position = dragged_->object.Position();
    hand->Remove(dragged_->holder);
    ResetLastHaptic();

    // With no empty place in the hand after a drop, new pieces have been dealt, and the end of the
    // game waits for them to appear. Easy goes without this wait.
    bool willSpawn =
        std::ranges::none_of(round_.alivePieces, &Cells::empty) && difficultySetting != Difficulty::Easy;
    if (drop->HasCleared()) {
        Streak(position, drop->placement.cleared.count() > comboAbove);
        // Input stays blocked until the burst is over, and only then is the round tested for its
        // end.
        Block(clearAnimationRunning);
        boardView->ScoreAnimation(round_.board, drop->placement, [this, willSpawn] {
            Unblock(clearAnimationRunning);
            TryGameOver(willSpawn);
        });
    } else {
        Haptic::LightFeedback();
        PlayAudio(dropPieceSound);
        boardView->Show(round_.board);
        TryGameOver(willSpawn);
    }
    hand->Show(round_);
    IncreaseScore(drop->gained);
    // Saved without waiting for the burst, as the round already contains its outcome.
    Save();
    return true;
}

void BlockPuzzleController::Streak(Vec3 piecePosition, bool combo)
{
    auto [text, color, audioClip] = GetScoreMessageColorSound(round_.streak, combo);
    PlayAudio(audioClip);
    // A plain clear has no message: a light tap and the sound are enough.
    if (!text) return Haptic::LightFeedback();
    Haptic::MediumFeedback();
    streakObject->Text().SetFormatted(text, round_.streak);
    streakObject->Flash(piecePosition, color, streakSizes[StreakIndex(round_.streak)]);
}

// --- no more moves ------------------------------------------------------------------------------------

void BlockPuzzleController::TryGameOver(bool needsToWaitPieceSpawn)
{
    if (!round_.IsLost()) return;
    // Set before saving, because the saved game asks this flag whether the round is over.
    gameIsFinished_ = true;
    Save();
    StartRoutine(TryGameOverRoutine(needsToWaitPieceSpawn));
}

Routine BlockPuzzleController::TryGameOverRoutine(bool needsToWaitPieceSpawn)
{
    // New pieces get time to appear first; after that, 2.5 seconds pass before the popup.
    if (needsToWaitPieceSpawn) co_await Seconds(2 * Piece::spawnDuration);
    HideBannerAd();
    co_await Seconds(1);
    PlayAudio(gameOverSound);
    co_await Seconds(1.5);
    ShowExtraLifePopup([this](bool granted) { OnExtraLifeAnswer(granted); });
}

void BlockPuzzleController::OnExtraLifeAnswer(bool granted)
{
    PrefixedLogWithTimer log("Blocks.TryGameOverRoutine");
    log.Info(Format("ShowExtraLifePopup callback called - granted={0}", granted));
    if (!granted) {
        GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, GameOverOverlay::duration);
        StartRoutine(DoEnd());
        return;
    }

    // Lowered before the save below, so that the continued round is stored as a running one.
    gameIsFinished_ = false;
    round_.TakeExtraLife(*supply_);
    // The old pieces must go before the hand shows those of the changed round.
    hand->Clear();
    hand->Show(round_);
    Save();
    ShowBannerAd();
}

Routine BlockPuzzleController::DoEnd()
{
    co_await gameOver->DoGameOverCommon();
    co_await Seconds(1);
    // The overlay stays for one more second after its own routine has ended.
    gameOver->object.SetActive(false);
}

void BlockPuzzleController::ReturnToMenu()
{
    // Leaving counts as a win only with a record ranked above the daily one, which relies on the
    // order of ScoreType.
    bool isWin = scoreController->HasNewRecord() > ScoreType::DAILY;
    GameFinishedSingle(isWin ? GameFinishedState::SINGLE_WIN : GameFinishedState::SINGLE_GAME_OVER);
}

// --- for scripts ------------------------------------------------------------------------------------

std::string BlockPuzzleController::DescribeState()
{
    auto& pieces = round_.alivePieces;
    return Format("score {0}, streak {1}, pieces {2} | {3} | {4}\n{5}", round_.score, round_.streak,
                  ToString(pieces[0]), ToString(pieces[1]), ToString(pieces[2]), round_.board.ToString());
}

}  // namespace lumidor::block_puzzle
