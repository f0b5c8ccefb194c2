/*
 * Draws a board as named cells, turns fingers on it into onTouch calls and plays the results of
 * shots. It reads the board but never changes it: whoever handles onTouch fires and passes the
 * Shot to Play. Follow remembers each finger, so that one touch does not count twice. Ship views
 * exist only after AddShips, which must come before revealing ships or playing a shot that sinks
 * one.
 */
#include "games/party/naval_battle/view/board_view.h"

#include "games/party/naval_battle/view/effects.h"
#include "platform/draw/shape.h"
#include "ui/touch/touchable.h"

namespace lumidor::naval_battle {
namespace {

// Both sides' marks stand out from a hit cell.
constexpr Tint hitCellColor = Palette::Pair(0xFBD38A, 0x8C6A2C);
constexpr Tint unavailableCellColor = Palette::Pair(0xE4E6EC, 0x3A3F54);
constexpr float rim = 12;
constexpr float sinkTimePerCell = 0.1f, revealTime = 0.5f;
constexpr float shortestSlide = 0.5f;  // in cells; a resting finger slips less far

}  // namespace

// middle_ is in columns and rows. On a 9 by 7 board it is (4, 3), and that cell lies at the
// object's origin.
BoardView::BoardView(const BattleshipBoard& board, Player owner, float pitch)
    : board_(board),
      owner_(owner),
      pitch_(pitch),
      middle_((board.BoardSize() - Vec2i{1, 1}) * 0.5f),
      cells_(board.BoardSize().x, board.BoardSize().y)
{
    object.SetSize(board.BoardSize() * pitch + Vec2{rim, rim} * 2);
    auto& panel = object.With<Shape>(Palette::card, 26.f, 12.f);
    panel.edgeTint = Color{0, 0, 0, 0.15f};
    object.With<WTransition>(Looks::Fade());

    for (Vec2i cell : board.AllCells()) {
        std::string name = owner == Player::RED ? "Red" : "Blue";
        name += char('A' + cell.x);
        name += std::to_string(cell.y + 1);
        cells_.Set(cell,
                   object.Add(name, {.at = PlaceOf(cell), .size = {pitch, pitch}}).With<CellView>(cell));
    }

    auto& touchable = object.With<WTouchable>();
    // Two people may rest fingers anywhere.
    touchable.maximumTouchesAllowed = touchable.maximumTouchesAllowedOnThisTouchable = 10;
    auto& touches = touchable.touchEvents;
    touches.onKeep.Add([this](WTouch& touch) { Follow(touch); });
    touches.onEnter.Add([this](WTouch& touch) {
        // One that went down on the board comes back, as when a question no longer covers it.
        if (!touch.objectPressed) fingers_.erase(touch.fingerId);
        Follow(touch);
    });
}

// Calls onTouch once for each cell a finger enters. Staying on a cell does nothing more, but
// leaving the cells and coming back counts again.
void BoardView::Follow(const WTouch& touch)
{
    if (!touch.isOnSceneObject) return;
    Vec2 point = PointAt(touch.positionWorld);
    auto cell = board_.GetCellAt(point);
    auto& finger = fingers_[touch.fingerId];
    // canTap must be set before the board becomes interactable, as calling an empty function
    // throws. While touches do not count, the finger's place is still recorded, so that a finger
    // already lying there does not fire when the turn begins.
    if (!interactable_ || !canTap()) {
        finger = {.cell = cell, .restsAt = point};
        return;
    }
    // A resting finger near an edge may slip into the next cell. Until it is half a cell from
    // where it lay, that is ignored and the old cell stays on record.
    if (finger.restsAt && Distance(point, *finger.restsAt) < shortestSlide) return;

    finger.restsAt.reset();
    // Stores the new cell and compares the old one with it. A new finger has no cell yet, so its
    // first one counts.
    bool isNew = std::exchange(finger.cell, cell) != cell;
    if (isNew && cell && !board_.Cell(*cell).hasBeenHit) onTouch(*cell);
}

void BoardView::SetInteractable(bool interactable)
{
    interactable_ = interactable;
    for (Vec2i cell : board_.AllCells())
        Cell(cell).object.tag = interactable && !board_.Cell(cell).hasBeenHit ? "Playable" : "";
}

void BoardView::ResetCellsColor()
{
    for (Vec2i cell : board_.AllCells()) Cell(cell).ResetColor();
}

void BoardView::ResetAvailableCellsColor()
{
    // Clears the old grey first, since cells may have become available again.
    ResetCellsColor();
    for (Vec2i cell : board_.AllCells())
        if (!board_.ValidatePosition(cell)) Cell(cell).SetColor(unavailableCellColor);
}

void BoardView::AddShips()
{
    for (auto& ship : board_.PlacedShips())
        ships_[ship.ID()] = object.Add("Ship", {.at = PlaceOf(ship.Anchor()), .turn = float(ship.Rotation())})
                                .With<ShipView>(fleet[ship.ID()], pitch_, GetPlayerShipColor(owner_));
}

void BoardView::RevealAllShips(float opacity)
{
    for (auto& [id, ship] : ships_) {
        ship->SetActive(true, false);
        ship->SetOpacity(opacity);
    }
}

void BoardView::RevealAllShipsAnimated(float opacity)
{
    // Makes the ships active but invisible, so that each can fade in from 0.
    RevealAllShips(0);
    for (auto& ship : board_.PlacedShips()) {
        auto view = ships_.at(ship.ID());
        GameTween::Value(*view, 0.f, opacity, revealTime).SetOnUpdate([view](float now) {
            view->SetOpacity(now);
        });
        for (Vec2i cell : ship.Cells()) Cell(cell).SetUncoverEffectEnabled(true);
    }
}

void BoardView::Play(const Shot& shot, Player shooter)
{
    auto& cell = Cell(shot.cell);
    // The tag is otherwise set only in SetInteractable, so a cell fired at would still count as
    // playable.
    cell.object.tag.clear();
    cell.ShowHitMark(PlayerMethods::GetColor(shooter), !shot.isHit);
    PlayEffect(object, shot.isHit ? Effect::Hit : Effect::Miss, {.at = PlaceOf(shot.cell)});
    if (!shot.isHit) return cell.SetGraphicsEnabled(false);

    cell.SetColor(hitCellColor);
    cell.SetFireEnabled(true);
    if (shot.sunk) SetDestroyed(*shot.sunk, uiShipDestroyedColors[GetPlayerIndex(shooter)]);
}

void BoardView::SetDestroyed(const BattleshipShip& ship, Tint color)
{
    auto& view = *ships_.at(ship.ID());
    view.SetActive(true, true);
    view.SetColor(color);
    StartRoutine(SinkCo(ship.Cells()));
}

// Takes the cells by value, because the routine runs on after its caller has returned. The wait
// comes before each cell, so a ship of 5 is done after 0.5 seconds, from its anchor outwards.
Routine BoardView::SinkCo(std::vector<Vec2i> cells)
{
    for (Vec2i position : cells) {
        co_await Seconds(sinkTimePerCell);
        auto& cell = Cell(position);
        cell.SetGraphicsEnabled(false);
        cell.SetFireEnabled(false);
        cell.SetSmokeEnabled(true);
        cell.SetSinkEffectEnabled(true);
    }
}

}  // namespace lumidor::naval_battle
