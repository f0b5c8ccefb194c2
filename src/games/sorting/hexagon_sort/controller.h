// Hexagon sort: stacks are dropped on a board, equal colours gather, and ten of a colour score.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/power_button.h"
#include "games/sorting/hexagon_sort/board_view.h"
#include "games/sorting/hexagon_sort/hand_view.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::hexagon_sort {

class HexagonSortController : public LevelControllerExt {
public:
    // --- set by the scene ---------------------------------------------------------------------------
    Ref<BoardView> boardView;
    Ref<HandView> handView;
    Ref<PowerButton> buttonHammer, buttonGrab, buttonRefresh, buttonUnlockTile;
    Ref<SceneObject> powerUpBar, powerUpUI;
    Ref<Text> powerUpDescription;
    bool useDebugInputs = false;  // for developers: keys that build boards and pieces

    // --- what the player taps -----------------------------------------------------------------------
    void OnHammerClicked();
    void OnGrabClicked();
    void OnRefreshClicked();
    void OnClosePowerUp();

    // --- for the host -------------------------------------------------------------------------------
    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !held && !isProcessingPlay && !turning; }
    void Restart() override;
    bool OnBackKey() override;
    void OnResumeYes() override;
    void GameIsAboutToPause() override { dragManager.GameIsAboutToPause(); }
    bool HasBanners() override { return true; }

    std::string DescribeState() override { return round.ToString(); }

    const Round& State() const { return round; }
    bool IsProcessingPlay() const { return isProcessingPlay; }
    // Where a finger must go so that a stack taken at `from` is above `to`; all on the screen.
    Vec2 FingerFor(Vec2 from, Vec2 to) const;

private:
    static constexpr const char* LOG_PREFIX = "HEXAGON_SORT ";
    enum { HammerSwinging = 1 };  // blocks input
    enum class PowerMode { None, Hammer, Grab };
    using Spend = PowerUpUse::Consume;
    using StackSource = std::variant<int, Vec2i>;  // a slot of the hand, or a cell that is grabbed from
    struct Held {
        StackSource source;
        Vec3 startedTouch;
        double since;
        bool hasMoved = false;
    };
    struct Turning {
        float startRotation, touchStartRotation;
    };

    // controller.cpp
    void CreateStage(Grid grid);
    void LoadStage();
    void ResumeGame();
    void RefreshHand(bool isPower);
    void OnStackPlaced(Vec2i target);
    Routine ProcessPlay();
    Routine RemoveSequenceCompleted(Removal removal);
    void EndGame();
    Routine GameEndAnimationFlow();
    void OnExtraLifeAnswer(bool gotLife);
    // controller_input.cpp
    bool CanTapNow() const { return canTap() && !isGameOver; }
    void CheckInputs(const Touch& touch);
    void OnTouchBegan(Vec3 at);
    void OnTouchMoved(Vec3 at);
    bool IsHoveringStackRv(Vec3 at) const { return boardView->CheckHitStackRaycast(at) == stackRvSelected; }
    void TryReleaseDrag(bool isLifted);
    std::optional<Vec2i> StackForPowerAt(Vec3 at) const;
    std::optional<StackSource> StackToTakeAt(Vec3 at) const;
    void TakeStack(StackSource source, Vec3 at);
    Vec3 FloatingOffset() const;
    void MoveHandStack(Vec3 at);
    void Hover(Vec3 aim);
    void OnReleaseStack();
    void TryPlaceHand(int slot, std::optional<Vec2i> target);
    void TryPlaceGrabHand(Vec2i stackGrabed, std::optional<Vec2i> target);
    void Select(std::optional<Vec2i>& highlighted, std::optional<Vec2i> cell);
    void Deselect(std::optional<Vec2i>& highlighted) { Select(highlighted, {}); }
    void DebugInputs();
    void DeployDebugStack(Vec2i cell, HexaPieceType type);
    // controller_powers.cpp
    bool CanUsePowerUp() const { return CanTapNow() && !isProcessingPlay && !held; }
    bool CanTapPowerUpButton() const { return round.hasStartedToPlay && !round.IsEmptyGrid(); }
    void UsePower(PowerButton& button, RewardedAdReason reason, bool& hasFreeUse,
                  std::function<void(Spend)> give);
    void UseRefreshHand(const Spend& spend);
    void EnableHammer(Spend spend);
    void EnableGrab(Spend spend);
    void SetPowerMode(PowerMode mode);
    void UpdateView();
    void ShowPowerUpUI(const char* name);
    bool TryToHammerStack(Vec3 at);
    void TryToSpeendCurrency();
    void OnUnlockTileTapped(Vec2i cell);
    void LoadAmountOfPowerUps();
    void UpdateAvailablePowerButtons();
    Routine HammerStack(Vec2i cell, bool isFromGameOver);
    Routine HammerRandomStacks();

    Round round;
    bool isProcessingPlay = false, isGameOver = false;
    PowerMode powerMode = PowerMode::None;
    Spend spendCurrency;  // of the power whose mode is on

    DragManager dragManager;
    std::optional<Held> held;
    std::optional<Turning> turning;
    std::optional<Vec2i> selected;         // the free cell under the held stack
    std::optional<Vec2i> stackRvSelected;  // the locked cell under the finger
    std::optional<Vec2i> stackRvTapped;    // waits for the end of the chain
};

}  // namespace lumidor::hexagon_sort
