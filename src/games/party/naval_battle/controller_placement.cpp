// The placement phase: RED, then BLUE, each unseen by the other.
#include "games/party/naval_battle/controller.h"

namespace lumidor::naval_battle {
namespace {

constexpr Player firstPlayer = Player::RED;
constexpr float delayBetweenShipsAppearing = 0.08f;
constexpr float botDelayBeforePlacing = 2, botDelayAfterPlacingShips = 0.2f;
constexpr float delayAfterTimeOut = 0.5f, timeOutMessageTime = 0.5f, allSetMessageTime = 0.5f;

}  // namespace

void ControllerBattleship::InitializePlacingBoards()
{
    auto& ui = *scene_.placementUI;
    // After a time-out the buttons are still there, but the fleet is out of the player's hands.
    auto ifAllowed = [this](void (ControllerBattleship::*action)()) {
        return [this, action] {
            if (canTap()) (this->*action)();
        };
    };
    ui.Initialize({.ok = ifAllowed(&ControllerBattleship::PlacementOkButtonClicked),
                   .random = ifAllowed(&ControllerBattleship::RandomButtonClicked),
                   .clear = ifAllowed(&ControllerBattleship::ClearButtonClicked)});
    ui.isTimerPaused = [this] { return IsHeldByApp(); };
    ui.onTimeOut = [this] { StartRoutine(TimeOutCo()); };
    scene_.gameUI->SetActive(false);
    for (Player owner : players) BuildBoard(owner);
}

// Wires one side together: the view and the pieces both refer to this side's board, and the pieces
// are on a child of the view's object, so they move with it.
void ControllerBattleship::BuildBoard(Player owner)
{
    auto& side = SideOf(owner);
    auto& container = scene_.table->Add("BoardContainer", scene_.placingBoard);
    side.view = container.With<BoardView>(side.board, owner, options_.boards.CellSize * pixelsPerUnit);
    side.view->canTap = [this] { return canTap(); };
    side.view->onTouch = [this](Vec2i cell) { OnTouch(cell); };

    auto& pieces = container.Add("Pieces", {.active = false}).With<FleetEditor>(side.board, *side.view);
    pieces.canTap = [this] { return canTap(); };
    // Keeps the OK button and the tray in step with the board whenever the editor reports a
    // change.
    pieces.onChanged = [this] { CheckIfAllShipsArePlaced(); };
    pieces.playAudio = [this](const char* clip) { PlayAudio(clip); };
    pieces.playAudioRandomPitch = [this](const char* clip) { PlayAudioRandomPitch(clip); };
    auto& slots = scene_.placementUI->GetPlayerContainer(owner).ShipSlots();
    for (auto kind : fleet)
        pieces.AddPiece(kind, side.view->PointAt(slots[kind.id]->Position()), int(slots[kind.id]->Turn()));
    side.pieces = pieces;

    scene_.gameUI->SetAllShipsColor(owner, uiShipColors[GetPlayerIndex(owner)]);
}

// --- a side's turn to place -------------------------------------------------------------------------

void ControllerBattleship::ChangePlacingPlayer()
{
    SetBackgroundColor(PlayerMethods::GetBackgroundColor(currentPlayer_));
    scene_.placementUI->ChangePlayer(currentPlayer_, IsComputer(currentPlayer_));
    for (Player owner : players) SideOf(owner).view->SetInteractable(owner == currentPlayer_);
    if (IsComputer(currentPlayer_)) StartRoutine(BotPlacementRoutine());
}

void ControllerBattleship::SetupPlacingBoard()
{
    // BLUE's turn needs no message here: PlacementOkButtonClicked has shown the second player's
    // before it led to this call.
    if (!isVsComputer && currentPlayer_ == firstPlayer)
        Panel().Show1stPlayerMessage([this] { StartPlacing(); });
    else
        StartPlacing();
}

void ControllerBattleship::StartPlacing()
{
    // Holds until ShowPiecesCo has brought in the last piece.
    Block(NotAPersonsMove);
    CurrentBoard().view->Show();
    CurrentBoard().pieces->object.SetActive(true);
    if (!isVsComputer && options_.usePlacementTimer)
        scene_.placementUI->StartTimer(currentPlayer_, options_.timeToPlaceShips);
    else
        Panel().SetTimerText("");
    StartRoutine(ShowPiecesCo());
    Panel().SetShipsContainerEnabled(true);
}

Routine ControllerBattleship::ShowPiecesCo()
{
    // With five pieces this takes 5 x 0.08 s and the wait after it 0.08 s more, 0.48 s in all.
    // That is well within the 2 s that BotPlacementRoutine waits before it hides them.
    for (auto* piece : CurrentBoard().pieces->Pieces()) {
        piece->view.Show();
        co_await Seconds(delayBetweenShipsAppearing);
    }
    co_await Seconds(delayBetweenShipsAppearing);
    Panel().SetRandomButtonInteractable(true);
    if (!IsComputer(currentPlayer_)) Unblock(NotAPersonsMove);
}

Routine ControllerBattleship::BotPlacementRoutine()
{
    // mustComplete matters: PlacementOkButtonClicked does nothing for an incomplete fleet, and
    // nobody would press again for the computer.
    RandomPlacement unseen{.hideShips = true,
                           .timeBetweenShips = options_.botTimeToPlaceShips,
                           .animated = false,
                           .mustComplete = true};
    co_await Seconds(botDelayBeforePlacing);
    co_await CurrentBoard().pieces->PlaceRemainingShipsAtRandom(unseen);
    co_await Seconds(botDelayAfterPlacingShips);
    PlacementOkButtonClicked();
}

Routine ControllerBattleship::TimeOutCo()
{
    Block(NotAPersonsMove);
    // A deal that the player started must not run on beside the one below.
    randomPlacement_.Stop();
    CurrentBoard().pieces->CancelDrags();
    // Judged before the missing ships are dealt, so the message tells how far the player had got.
    bool all = CheckIfAllShipsArePlaced();
    Panel().SetAllSetText(!CheckIfAllBoardsAreSetup());
    if (all)
        Panel().ShowAllSetMessage();
    else
        Panel().ShowTimeOutMessage();

    co_await Seconds(delayAfterTimeOut);
    RandomPlacement theRest{.mustComplete = true};
    // The check is needed because PlaceRemainingShipsAtRandom deals a complete fleet anew, which
    // would throw away the player's own layout.
    if (!CurrentBoard().board.HasWholeFleet())
        co_await CurrentBoard().pieces->PlaceRemainingShipsAtRandom(theRest);
    float messageTime = all ? allSetMessageTime : timeOutMessageTime;
    co_await Seconds(messageTime);
    PlacementOkButtonClicked();
}

// --- the buttons ------------------------------------------------------------------------------------

void ControllerBattleship::RandomButtonClicked()
{
    // A second tap replaces the running deal. Ships already placed stay and the new deal goes on
    // around them, unless the fleet was whole, which is dealt anew.
    randomPlacement_.Stop();
    randomPlacement_ = StartRoutine(CurrentBoard().pieces->PlaceRemainingShipsAtRandom({}));
}

void ControllerBattleship::ClearButtonClicked()
{
    // Stopped first, or the deal would go on placing ships on the cleared board.
    randomPlacement_.Stop();
    CurrentBoard().pieces->ClearPlacedShips();
    CheckIfAllShipsArePlaced();
}

// More than a question: it also sets the OK button and the tray, which are opposites. The button
// works with a whole fleet, the tray with an incomplete one.
bool ControllerBattleship::CheckIfAllShipsArePlaced()
{
    bool all = CurrentBoard().board.HasWholeFleet();
    Panel().SetOkButtonEnabled(all);
    Panel().SetShipsContainerEnabled(!all);
    return all;
}

bool ControllerBattleship::CheckIfAllBoardsAreSetup() const
{
    return std::ranges::all_of(sides_, [](auto& side) { return side.board.HasWholeFleet(); });
}

// Ends a side's placement for the button, the time-out and the computer alike. A call with ships
// missing, or after the battle has begun, does nothing. RED's fleet leads on to BLUE's turn;
// BLUE's completes both boards and starts the battle.
void ControllerBattleship::PlacementOkButtonClicked()
{
    auto& side = CurrentBoard();
    if (!placeMode_ || !side.board.HasWholeFleet()) return;
    scene_.placementUI->StopTimer();
    randomPlacement_.Stop();
    side.pieces->Close();
    side.view->Hide();
    if (CheckIfAllBoardsAreSetup()) return StartBattle();

    auto goOn = [this] {
        NextPlayer();
        SetupPlacingBoard();
    };
    if (isVsComputer) return goOn();
    Unblock(NotAPersonsMove);  // the message waits for a person, and is all that can be touched
    Panel().Show2ndPlayerMessage(goOn);
}

void ControllerBattleship::StartBattle()
{
    // From here CurrentBoard() means the opponent's side, so the loop below goes by owner instead.
    placeMode_ = false;
    for (Player owner : players) {
        auto& view = *SideOf(owner).view;
        view.object.SetAt(options_.boards.GetOffset(GetPlayerIndex(owner)) * pixelsPerUnit);
        // Takes back the larger scale that the board had while its fleet was placed.
        view.object.SetScale(1);
        view.SetInteractable(false);
        view.AddShips();
        view.Show();
    }
    if (isVsComputer) SideOf(Player::RED).view->RevealAllShips(options_.vsBotShipOpacity);

    gameView()->ShowUIScore(true);
    scene_.placementUI->object.SetActive(false);
    scene_.gameUI->SetActive(true);
    scene_.gameUI->SetSeparatorEnabled(true, true);
    Block(NotAPersonsMove);
    SetBackgroundColor(defaulBackgroundColor_);
    // BLUE placed last and is still currentPlayer_, so this pass gives RED the first shot. The
    // callback checks its reference because the controller may be gone when the countdown ends.
    gameView()->ShowCountdown(0, [self = Ref(*this)] {
        if (self) self->NextPlayer();
    });
}

}  // namespace lumidor::naval_battle
