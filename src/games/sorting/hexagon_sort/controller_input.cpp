// One finger drags a stack, turns the board, aims a power, or taps a locked cell.
#include "framework/haptic.h"
#include "games/sorting/hexagon_sort/controller.h"
#include "platform/draw/camera.h"
#include "platform/scene/time.h"

namespace lumidor::hexagon_sort {
namespace {

// The stack moves further than the finger, and floats so many board units above the board.
constexpr float extraTouchDeltaAcceleration = 1.25f, extraTouchDeltaYPosition = 2;
// A touch below both is a tap: it plays nothing, though the stack already floats above a cell.
constexpr double tapTime = 0.25;
constexpr float tapReach = 40;  // canvas pixels
constexpr const char* audioGrabStack = "pickup";

}  // namespace

void HexagonSortController::OnFrame()
{
    if (useDebugInputs && CanUsePowerUp()) DebugInputs();
    if (CanTapNow()) {
        dragManager.CheckForTouch([this](const Touch& touch) {
            CheckInputs(touch);
            return true;
        });
    }
    // A popup or a pause ends the drag.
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
    if (powerMode == PowerMode::Hammer && TryToHammerStack(at)) return;
    if (auto source = StackToTakeAt(at)) return TakeStack(*source, at);
    auto cell = boardView->CheckHitStackRaycast(at);
    if (powerMode == PowerMode::None && cell && round.grid.Get(*cell).Status == TileState::LockedRv)
        Select(stackRvSelected, cell);
    if (boardView->CheckValidPlaceToRotateStage(at))
        turning = {boardView->View().turn, boardView->TouchAngle(at)};
}

void HexagonSortController::OnTouchMoved(Vec3 at)
{
    if (held) return MoveHandStack(at);
    if (stackRvSelected && !IsHoveringStackRv(at)) Deselect(stackRvSelected);
    if (turning && !stackRvSelected)
        boardView->SetTurn(turning->startRotation + boardView->TouchAngle(at) - turning->touchStartRotation);
}

// However the touch ends, a held stack lands on the cell below it. But only a lifted finger unlocks a cell,
// since that may cost a token.
void HexagonSortController::TryReleaseDrag(bool isLifted)
{
    if (std::exchange(turning, {})) boardView->StopStageRotation();
    if (held) OnReleaseStack();
    auto lockedCell = stackRvSelected;
    Deselect(stackRvSelected);
    if (lockedCell && isLifted) OnUnlockTileTapped(*lockedCell);
}

void HexagonSortController::Select(std::optional<Vec2i>& highlighted, std::optional<Vec2i> cell)
{
    if (highlighted) boardView->Tile(*highlighted).SetSelected(false);
    highlighted = cell;
    if (highlighted) boardView->Tile(*highlighted).SetSelected(true);
}

// --- carrying a stack ---------------------------------------------------------------------------------

auto HexagonSortController::StackToTakeAt(Vec3 at) const -> std::optional<StackSource>
{
    if (powerMode == PowerMode::None) return handView->SlotAt(at);
    if (powerMode == PowerMode::Grab) return StackForPowerAt(at);
    return {};
}

void HexagonSortController::TakeStack(StackSource source, Vec3 at)
{
    held = {source, at, Time::Now()};
    if (auto* cell = std::get_if<Vec2i>(&source)) {
        handView->CopyStack(round.grid.Get(*cell).Stack);
        boardView->OnGrabbed(*cell);
    } else {
        handView->OnHandSelected(std::get<int>(source));
    }
    Haptic::LightFeedback();
    PlayAudio(audioGrabStack);
    MoveHandStack(at);
}

Vec3 HexagonSortController::FloatingOffset() const
{
    Vec2 onBoard = boardView->View().Project({0, 0, extraTouchDeltaYPosition}) * boardView->Zoom();
    return boardView->object.World().Direction(onBoard);
}

void HexagonSortController::MoveHandStack(Vec3 at)
{
    Vec3 way = at - held->startedTouch;
    held->hasMoved |= way.Length() > tapReach * boardView->object.World().Scale().x;
    Vec3 aim = held->startedTouch + way * extraTouchDeltaAcceleration + FloatingOffset();
    handView->CarryTo(aim, boardView->WorldScale());
    Hover(aim);
}

Vec2 HexagonSortController::FingerFor(Vec2 from, Vec2 to) const
{
    const Camera& camera = *object.Find<Camera>();
    Vec3 start = camera.ScreenToWorld(from), aim = camera.ScreenToWorld(to);
    if (!CanTapNow() || !StackToTakeAt(start)) return to;
    return camera.WorldToScreen(start + (aim - FloatingOffset() - start) / extraTouchDeltaAcceleration);
}

void HexagonSortController::Hover(Vec3 aim)
{
    auto cell = boardView->CheckHitStack(aim);
    Select(selected, cell && round.grid.Get(*cell).IsFree() ? cell : std::nullopt);
}

void HexagonSortController::OnReleaseStack()
{
    Held released = *std::exchange(held, {});
    bool isTap = !released.hasMoved && Time::Now() - released.since < tapTime;
    // Once the game is saved for the last time it goes back: a grab would be paid for and lost.
    auto target = isTap || DidShutdown() ? std::nullopt : selected;
    Deselect(selected);
    if (target) boardView->LandStack(*target, handView->CarriedTo());
    handView->OnHandDeselected(target.has_value());
    if (auto* slot = std::get_if<int>(&released.source))
        TryPlaceHand(*slot, target);
    else
        TryPlaceGrabHand(std::get<Vec2i>(released.source), target);
}

void HexagonSortController::TryPlaceHand(int slot, std::optional<Vec2i> target)
{
    if (!target) return;
    round.PlaceHand(slot, *target);
    OnStackPlaced(*target);
}

// Without a target the stack goes back, and the mode stays on.
void HexagonSortController::TryPlaceGrabHand(Vec2i stackGrabed, std::optional<Vec2i> target)
{
    boardView->OnGrabPlaced(stackGrabed, target.has_value());
    if (!target) return;
    round.Grab(stackGrabed, *target);
    boardView->ActivePossibleTiles(false);
    TryToSpeendCurrency();
    OnStackPlaced(*target);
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
    OnStackPlaced(cell);
}

}  // namespace lumidor::hexagon_sort
