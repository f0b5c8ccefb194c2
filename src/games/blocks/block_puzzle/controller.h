// Plays the block puzzle: a finger drags pieces onto the board until none of them fits.
#pragma once
#include <optional>

#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/popup_words.h"
#include "games/blocks/block_puzzle/round.h"
#include "ui/smart_toast.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::block_puzzle {

class BoardView;
class GameOverOverlay;
class HandView;
class Piece;
class ScoreController;

class BlockPuzzleController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<HandView> hand;
    Ref<PopupWords> streakObject;
    Ref<GameOverOverlay> gameOver;
    Ref<ScoreController> scoreController;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override { RestartGame(); }
    void OnResumeYes() override;
    void GameIsAboutToPause() override { drags_.GameIsAboutToPause(); }
    bool HasBanners() override { return true; }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    // Ends the game: as a win where the record panel has seen more than today's best fall.
    void ReturnToMenu();

private:
    void RestartGame();
    void Show();

    // The piece under the finger.
    bool isAnyPieceDragging() const { return bool(dragged_); }
    bool OnTouch(const Touch& touch);
    bool PickUp(Vec2 finger);
    void Hover(std::optional<Vec2i> slot);
    void EndDrag(std::optional<Vec2i> closestSlot);
    bool Place(Vec2i slot);
    void FinishLift();
    void PutBack();
    void ResetLastHaptic() { previousHapticSlotPosition_.reset(); }
    void Streak(Vec3 piecePosition, bool combo);

    void TryGameOver(bool needsToWaitPieceSpawn = false);
    Routine TryGameOverRoutine(bool needsToWaitPieceSpawn);
    void OnExtraLifeAnswer(bool granted);
    Routine DoEnd();

    Round round_;
    Random random_{Random::Current().Bits()};  // of its own: no sound or spark changes what is dealt
    std::optional<PieceSupply> supply_;
    bool gameIsFinished_ = false;  // until an extra life or a restart

    DragManager drags_;
    Ref<Piece> dragged_;
    std::optional<Vec2> pendingDragEnd_;  // where the finger let go while the piece was still rising
    std::optional<Vec2i> previousHapticSlotPosition_;  // where the piece hung at the last haptic feedback
    SmartToast& needToDragToast_ = CreateSmartToast("needToDrag", "**DRAG** the pieces onto the board!", 4);
};

}  // namespace lumidor::block_puzzle
