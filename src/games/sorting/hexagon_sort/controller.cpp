// The start, what follows a drop, and the end.
#include "games/sorting/hexagon_sort/controller.h"

#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "games/sorting/hexagon_sort/saved_game.h"
#include "models/debug_options.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr const char* audioDropStack = "drop";

}  // namespace

void HexagonSortController::OnStart()
{
    LevelControllerExt::OnStart();
    ActivateRestartButton();
    DebugOptions::CreateCategory("HexagonSort");
    // The callbacks read the round when they are called, so a save holds its state at that moment.
    bool resumed = KeepSaved({
        .key = Format("hexagonSort_{0}", difficultySetting),
        .write = [this] { return HexagonSortLoader::SerializeState(round); },
        .read = [this](auto& text) { round = HexagonSortLoader::DeserializeState(text); },
        .isOver = [this] { return isGameOver; },
    });
    for (auto& button : {buttonHammer, buttonGrab, buttonRefresh})
        button->restsWhile = [this] { return isProcessingPlay; };
    // Without a saved round a new one is made. A saved one that wasn't begun is shown as it is,
    // and OnDidLoad is left out.
    if (!resumed) return Restart();
    LoadStage();
    if (round.hasStartedToPlay) OnDidLoad();
}

void HexagonSortController::Restart()
{
    CreateStage(CreateGridFor(difficultySetting));
}

void HexagonSortController::CreateStage(Grid grid)
{
    // Replaces the whole round, so the score too falls back to its default before LoadStage shows
    // it.
    round = {.grid = std::move(grid), .hand = {}};
    LoadStage();
    RefreshHand(false);
}

// Brings the views and the input state in line with the round, be it new or read from a save. What
// was held, turned or selected belongs to the old board and is dropped.
void HexagonSortController::LoadStage()
{
    isProcessingPlay = isGameOver = false;
    held = {};
    turning = {};
    selected = stackRvSelected = stackRvTapped = {};
    dragManager.EndAnyDrag();
    boardView->Show(round.grid);
    handView->CreateHand(round.hand);
    SetScore(round.score);
    SetPowerMode(PowerMode::None);
    LoadAmountOfPowerUps();
    UpdateAvailablePowerButtons();
    ShowBannerAd();
}

void HexagonSortController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    ResumeGame();
}

// Also finishes what was under way when the game was left, and may find the board full.
void HexagonSortController::ResumeGame()
{
    handView->DoHandEnterAnimation();
    // Two of these at once would take turns at the steps of the same round.
    if (!isProcessingPlay) StartRoutine(ProcessPlay());
}

// --- playing ------------------------------------------------------------------------------------------

void HexagonSortController::RefreshHand(bool isPower)
{
    round.FillHand(difficultySetting, isPower, Random::Current());
    handView->CreateHand(round.hand);
    handView->DoHandEnterAnimation();
}

// A drop made while an earlier one is still played out joins that.
void HexagonSortController::OnStackPlaced(Vec2i target)
{
    Haptic::LightFeedback();
    PlayAudio(audioDropStack);
    HexagonSortTile& tile = boardView->Tile(target);
    // The round must hold the drop already, as the tile takes its stack from there.
    tile.pieces = round.grid.Get(target).Stack;
    if (round.IsHandEmpty()) RefreshHand(false);
    // Saved before the chain is played, so that a game left halfway keeps the drop and ResumeGame
    // can finish the chain.
    Save();
    // The running ProcessPlay asks for another step after each one, and so comes to this drop as
    // well.
    if (isProcessingPlay) return;
    tile.UpdateStackAmount(true);
    StartRoutine(ProcessPlay());
}

Routine HexagonSortController::ProcessPlay()
{
    isProcessingPlay = true;
    for (auto step = round.NextStep(); step; step = round.NextStep()) {
        for (Transfer transfer : step->transfers) co_await boardView->TransferBetweenStacks(transfer);
        std::vector<RoutineHandle> removals;
        // All removals are started before the first is awaited, so they play side by side, while
        // the transfers above run one by one. The next step waits for the slowest.
        for (Removal removal : step->removals)
            removals.push_back(StartRoutine(RemoveSequenceCompleted(removal)));
        for (RoutineHandle removal : removals) co_await removal;
    }
    // Cleared before the power buttons are updated and a waiting tap is handled, since both come
    // after the chain.
    isProcessingPlay = false;
    boardView->SetActiveAllStackAmountUIs(true);
    UpdateAvailablePowerButtons();
    if (powerMode == PowerMode::Grab) SetPowerMode(PowerMode::None);
    // Taken out first, so that the tap is handled once. It is acted on last, and if EndGame has
    // just set isGameOver, CanTapNow turns it down.
    auto tapped = std::exchange(stackRvTapped, {});
    if (!round.HasMovements()) EndGame();
    Save();
    if (tapped && CanTapNow()) OnUnlockTileTapped(*tapped);
}

Routine HexagonSortController::RemoveSequenceCompleted(Removal removal)
{
    co_await boardView->RemoveSequenceCompleted(removal);
    // The score rises before the locks are checked: at 90, a removal worth 15 gives 105 and can
    // open a lock of 100 right away.
    if (removal.points > 0) IncreaseScore(removal.points);
    boardView->OpenLocks(round.grid, int(GetScore()));
}

// --- the end ------------------------------------------------------------------------------------------

void HexagonSortController::EndGame()
{
    HideBannerAd();
    // Stops taps through CanTapNow at once, though the popup comes only half a second later.
    isGameOver = true;
    TryReleaseDrag(false);
    StartRoutine(GameEndAnimationFlow());
}

Routine HexagonSortController::GameEndAnimationFlow()
{
    co_await Seconds(0.5);
    ShowExtraLifePopup([this](bool gotLife) { OnExtraLifeAnswer(gotLife); },
                       {buttonHammer, buttonGrab, buttonRefresh});
}

void HexagonSortController::OnExtraLifeAnswer(bool gotLife)
{
    if (!gotLife) return GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER);
    // Brings back the banner that EndGame hid, as the game goes on.
    ShowBannerAd();
    StartRoutine(HammerRandomStacks());
}

}  // namespace lumidor::hexagon_sort
