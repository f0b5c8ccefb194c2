// One finger drags a stack, turns the board, aims a power, or taps a locked cell.
#include "framework/haptic.h"
#include "games/sorting/hexagon_sort/controller.h"
#include "platform/draw/camera.h"

namespace lumidor::hexagon_sort {
namespace {

// The stack moves further than the finger, and floats so many board units above the board.
constexpr float extraTouchDeltaAcceleration = 1.25f, extraTouchDeltaYPosition = 2;
constexpr const char *audioGrabStack = "pickup", *audioDropStack = "drop";

}  // namespace

void HexagonSortController::OnFrame()
{
    if (LUMIDOR_DEVELOPMENT && useDebugInputs && CanUsePowerUp()) DebugInputs();
    if (CanTapNow()) {
        dragManager.CheckForTouch([this](const Touch& touch) {
            CheckInputs(touch);
            return true;
        });
    }
    // A popup or a pause has taken the finger away.
    if (!CanTapNow()) dragManager.EndAnyDrag();
    if (!dragManager.AlreadyDragging()) TryReleaseDrag(false);
}

void HexagonSortController::CheckInputs(const Touch& touch)
{
    Vec3 at = object.Find<Camera>()->ScreenToWorld(touch.position);
    if (touch.phase == TouchPhase::Began) return OnTouchBegan(at);
    if (touch.phase == TouchPhase::Moved || touch.phase == TouchPhase::Ended) OnTouchMoved(at);
    if (touch.IsOver()) TryReleaseDrag(touch.phase == TouchPhase::Ended);
}

void HexagonSortController::OnTouchBegan(Vec3 at)
{
    auto cell = boardView->CheckHitStackRaycast(at);
    bool isOnStack = cell && round.grid.Get(*cell).HasPieces() && !isProcessingPlay;
    if (powerMode == PowerMode::Hammer && isOnStack) return void(StartRoutine(HammerStack(*cell, false)));
    if (powerMode == PowerMode::Grab && isOnStack) return TakeStack(*cell, at);
    if (powerMode == PowerMode::None) {
        if (auto slot = handView->SlotAt(at)) return TakeStack(*slot, at);
        if (cell && round.grid.Get(*cell).Status == TileState::LockedRv) Select(stackRvSelected, cell);
    }
    if (boardView->CheckValidPlaceToRotateStage(at))
        turning = {boardView->View().turn, boardView->TouchAngle(at)};
}

void HexagonSortController::OnTouchMoved(Vec3 at)
{
    if (held) return MoveHandStack(at);
    if (stackRvSelected && boardView->CheckHitStackRaycast(at) != stackRvSelected)
        Select(stackRvSelected, {});
    if (turning && !stackRvSelected)
        boardView->SetTurn(turning->startRotation + boardView->TouchAngle(at) - turning->touchStartRotation);
}

// Without `drops` the finger was lost rather than lifted, and nothing comes of it.
void HexagonSortController::TryReleaseDrag(bool drops)
{
    if (std::exchange(turning, {})) boardView->StopStageRotation();
    if (held) TryPlaceHand(drops);
    auto lockedCell = stackRvSelected;
    Select(stackRvSelected, {});
    if (lockedCell && drops) OnUnlockTileTapped(*lockedCell);
}

void HexagonSortController::Select(std::optional<Vec2i>& highlighted, std::optional<Vec2i> cell)
{
    if (highlighted) boardView->Tile(*highlighted).SetSelected(false);
    highlighted = cell;
    if (highlighted) boardView->Tile(*highlighted).SetSelected(true);
}

// --- carrying a stack ---------------------------------------------------------------------------------

void HexagonSortController::TakeStack(std::variant<int, Vec2i> source, Vec3 at)
{
    held = {source, at};
    if (auto* cell = std::get_if<Vec2i>(&source)) {
        handView->LiftGrabbed(round.grid.Get(*cell).Stack);
        boardView->Tile(*cell).SetGrabbed(true);
    } else {
        handView->Lift(std::get<int>(source));
    }
    Haptic::LightFeedback();
    PlayAudio(audioGrabStack);
    MoveHandStack(at);
}

void HexagonSortController::MoveHandStack(Vec3 at)
{
    Vec2 floating = boardView->View().Project({0, 0, extraTouchDeltaYPosition}) * boardView->Zoom();
    Vec3 aim = held->startedTouch + (at - held->startedTouch) * extraTouchDeltaAcceleration +
               boardView->object.World().Direction(floating);
    handView->CarryTo(aim, boardView->Zoom());
    auto cell = boardView->CheckHitStack(aim);
    Select(selected, cell && round.grid.Get(*cell).IsFree() ? cell : std::nullopt);
}

void HexagonSortController::TryPlaceHand(bool drops)
{
    auto source = std::exchange(held, {})->source;
    auto target = drops ? selected : std::nullopt;
    auto* grabbed = std::get_if<Vec2i>(&source);
    Select(selected, {});
    handView->Release(target.has_value());
    if (grabbed && target) boardView->Tile(*grabbed).pieces.clear();
    if (grabbed) boardView->Tile(*grabbed).SetGrabbed(false);
    if (!target) return;

    if (grabbed) {
        round.Grab(*grabbed, *target);
        boardView->ActivePossibleTiles(false);
        TryToSpeendCurrency();
    } else {
        round.PlaceHand(std::get<int>(source), *target);
    }
    Haptic::LightFeedback();
    PlayAudio(audioDropStack);
    OnStackPlaced(*target, round.grid.Get(*target).Stack);
}

// --- for developers -----------------------------------------------------------------------------------

// A, S, D and F build the boards, Q and E turn the board, X ends the game; 1 to 8 put a piece under the
// finger.
void HexagonSortController::DebugInputs()
{
    constexpr std::pair<char, Grid (*)()> boards[] = {
        {'a', CreateGridEasy}, {'s', CreateGridMedium}, {'d', CreateGridHard}, {'f', CreateGridVerySmall}};
    for (auto [key, create] : boards)
        if (Input::LetterWentDown(key)) CreateStage(create());
    for (auto [key, degrees] : {std::pair{'q', -50.f}, {'e', 50.f}}) {
        if (!Input::LetterWentDown(key)) continue;
        boardView->SetTurn(boardView->View().turn + degrees);
        boardView->StopStageRotation();
    }
    if (Input::LetterWentDown('x')) EndGame();
    if (Input::Touches().empty()) return;
    auto cell =
        boardView->CheckHitStackRaycast(object.Find<Camera>()->ScreenToWorld(Input::Touches()[0].position));
    for (auto type : EnumValues<HexaPieceType>()) {
        if (!Input::LetterWentDown(char('1' + int(type))) || !cell ||
            round.grid.Get(*cell).Status != TileState::Placeble)
            continue;
        DeployDebugStack(*cell, type);
    }
}

void HexagonSortController::DeployDebugStack(Vec2i cell, HexaPieceType type)
{
    round.grid.Get(cell).Stack.push_back(type);
    round.stacksToCheck.push_back(cell);
    OnStackPlaced(cell, round.grid.Get(cell).Stack);
}

}  // namespace lumidor::hexagon_sort
