#include "games/blocks/block_puzzle/controller.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/popup_words.h"
#include "games/blocks/block_puzzle/board_view.h"
#include "games/blocks/block_puzzle/hand_view.h"
#include "games/blocks/block_puzzle/pieces.h"
#include "games/blocks/block_puzzle/saved_game.h"
#include "games/blocks/shared/drag_hint.h"
#include "platform/input/touch.h"
#include "ui/sound_ascender.h"

namespace lumidor::block_puzzle {
namespace {

enum Experiment { MediumPieceShare };  // retired; players keep the variant that they have

constexpr int clearAnimationRunning = 1;  // a reason why the game takes no input

constexpr std::size_t comboAbove = 9;  // cleared slots
constexpr Tint comboColor = Palette::leaf;

constexpr double secondsToSeeIt = 2 * Piece::spawnDuration + 1;  // the last pieces grow in meanwhile
constexpr float secondsBeforeResult = 0.3f;

// From the second clearing drop in a row on.
constexpr struct {
    Tint color;
    float size;
} streakLooks[] = {{Palette::azure, 1},
                   {Palette::teal, 1.06f},
                   {Palette::leaf, 1.12f},
                   {Palette::plum, 1.18f},
                   {Palette::coral, 1.24f}};

}  // namespace

// --- start and end ----------------------------------------------------------------------------------

void BlockPuzzleController::OnStart()
{
    LevelControllerExt::OnStart();
    InitAbSettings({6}, {.deprecated = {MediumPieceShare}});
    supply_.emplace(difficultySetting, TryGetAbSetting(MediumPieceShare), random_);
    ActivateRestartButton();

    bool resumed = KeepSaved({
        .key = Format("blockPuzzle_{0}", difficultySetting),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { round_ = DeserializeState(text); },
        .isOver = [this] { return gameIsFinished_; },
    });
    if (!resumed) return Restart();
    Show();
    if (round_.board.occupied.any()) return OnDidLoad();
    ShowBannerAd();
    TryGameOver();
}

void BlockPuzzleController::Restart()
{
    gameOver->FadeOut();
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

// A touch during the clear animation picks the piece up when it ends.
void BlockPuzzleController::OnFrame()
{
    bool takesEarlyTouches = !std::exchange(couldTap_, canTap());
    if (canTap())
        return drags_.CheckForTouch2([this](auto& touch) { return OnTouch(touch); }, takesEarlyTouches);
    if (dragged_) PutBack();
    drags_.EndAnyDrag();
}

bool BlockPuzzleController::OnTouch(const Touch& touch)
{
    Vec2 finger = hand->PlaceOf(touch);
    if (!drags_.AlreadyDragging()) return PickUp(finger);
    if (!dragged_) return false;
    if (touch.phase == TouchPhase::Canceled) {
        PutBack();
        return false;
    }
    dragged_->Follow(finger);
    std::optional<Vec2i> slot;
    if (dragged_->IsDragging()) slot = boardView->GetClosestSlot(dragged_->object.ToWorld(dragged_->Pivot()));
    Hover(slot);
    if (touch.IsOver()) EndDrag(slot);
    return true;
}

bool BlockPuzzleController::PickUp(Vec2 finger)
{
    dragged_ = hand->PieceAt(finger);
    if (!dragged_) return false;
    PlayAudio("pickup");
    dragged_->Lift(finger);
    return true;
}

void BlockPuzzleController::Hover(std::optional<Vec2i> slot)
{
    std::optional<Placement> placement;
    if (slot) placement = round_.board.CheckPiece(*slot, dragged_->positions);
    auto preview = placement.value_or(Placement());
    boardView->Show(round_.board, preview);
    dragged_->Highlight(slot.value_or(Vec2i()), preview.cleared);

    if (slot == std::exchange(previousHapticSlotPosition_, slot)) return;
    if (preview.cleared.any()) Haptic::LightFeedback();
}

void BlockPuzzleController::EndDrag(std::optional<Vec2i> slot)
{
    if (slot && Place(*slot)) {
        needToDragToast_.OnCorrectEvent();
    } else {
        if (!slot && dragged_->IsDragging())
            OnConfusedInputEnd(needToDragToast_);  // beside the board it counts twice
        PutBack();
    }
    OnConfusedInputEnd(needToDragToast_);
}

void BlockPuzzleController::PutBack()
{
    PlayAudio("return");
    dragged_->Return();
    dragged_ = nullptr;
    previousHapticSlotPosition_.reset();
    boardView->Show(round_.board);
}

bool BlockPuzzleController::Place(Vec2i slot)
{
    auto drop = round_.Place(dragged_->holder, slot, *supply_);
    if (!drop) return false;
    Vec3 position = dragged_->object.Position();
    hand->Remove(dragged_->holder);
    previousHapticSlotPosition_.reset();

    if (drop->HasCleared()) {
        Streak(drop->placement.cleared.count(), position);
        Block(clearAnimationRunning);
        boardView->ScoreAnimation(round_.board, drop->placement, [this] {
            Unblock(clearAnimationRunning);
            TryGameOver();
        });
    } else {
        Haptic::LightFeedback();
        PlayAudio("drop");
        boardView->Show(round_.board);
        TryGameOver();
    }
    hand->Show(round_);
    IncreaseScore(drop->gained);
    Save();
    return true;
}

void BlockPuzzleController::Streak(std::size_t numCleared, Vec3 piecePosition)
{
    if (round_.streak < 2 && numCleared <= comboAbove) {
        Haptic::LightFeedback();
        return PlayAudio("line");
    }
    Haptic::MediumFeedback();
    if (round_.streak < 2) {
        PlayAudio("combo");
        streakMessage->Text().Set("Combo!");
        return streakMessage->Flash(piecePosition, comboColor);
    }
    int step = round_.streak - 2;
    PlayAudio("streak", {.pitch = SoundAscender::GetPitchWithReversal(step)});
    auto& look = streakLooks[std::min(step, int(std::size(streakLooks)) - 1)];
    streakMessage->Text().SetFormatted("{0}x Streak", round_.streak);
    streakMessage->Flash(piecePosition, look.color, look.size);
}

// --- no more moves ------------------------------------------------------------------------------------

void BlockPuzzleController::TryGameOver()
{
    if (!round_.IsLost()) return;
    gameIsFinished_ = true;
    Save();
    HideBannerAd();
    StartRoutine(TryGameOverRoutine());
}

Routine BlockPuzzleController::TryGameOverRoutine()
{
    co_await Seconds(secondsToSeeIt);
    PlayAudio("game_over");
    gameOver->PopUp(Palette::darkInk);
    co_await Seconds(1.5);
    auto nothingIsAsked = [this] { return canTap(); };  // the player may have opened a question meanwhile
    co_await Until(nothingIsAsked);
    ShowExtraLifePopup([this](bool granted) { OnExtraLifeAnswer(granted); });
}

void BlockPuzzleController::OnExtraLifeAnswer(bool granted)
{
    PrefixedLogWithTimer log("Blocks.TryGameOverRoutine");
    log.Info(Format("ShowExtraLifePopup callback called - granted={0}", granted));
    gameOver->FadeOut();
    if (!granted) return GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);

    gameIsFinished_ = false;
    round_.TakeExtraLife(*supply_);
    hand->Clear();
    hand->Show(round_);
    Save();
    ShowBannerAd();
}

// --- for scripts ------------------------------------------------------------------------------------

std::string BlockPuzzleController::DescribeState()
{
    auto& pieces = round_.alivePieces;
    return Format("score {0}, streak {1}, pieces {2} | {3} | {4}\n{5}", round_.score, round_.streak,
                  ToString(pieces[0]), ToString(pieces[1]), ToString(pieces[2]), round_.board.ToString());
}

}  // namespace lumidor::block_puzzle
