/*
 * Builds the board out of scene objects once, then moves the pieces, padlocks, rings and die as
 * the game asks. It keeps no game state of its own: callers hand in a Board, and SpotOf() turns it
 * into a place, a scale and a drawing order for each piece. Show() and Arrange() apply those spots
 * through Send(), while a moving piece goes through Enter() and Travel(), which lift it above the
 * others. Per-side arrays hold RED at 0 and BLUE at 1.
 */
#include "games/race/ludo/board_view.h"

#include <algorithm>

#include "foundation/text/format.h"
#include "gameframework/effects/vfx_manager.h"
#include "gameframework/widgets/die.h"
#include "gameframework/widgets/pieces.h"
#include "games/race/ludo/geometry.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/polygon.h"
#include "platform/draw/shape.h"

namespace lumidor::ludo {
namespace {

using Palette::Pair;

constexpr Tint plain = Pair(0xE6E0D3, 0x4A5070), faint = Pair(0xF5F2EC, 0x2F3246),
               star = Pair(0xA9A497, 0x9CA2BD);
constexpr float strong = 0.85f, pale = 0.3f;  // shares of a side's colour
constexpr float pieceSize = 62, scaleInYard = 1.48f, scaleAtHome = 0.52f, dieSize = 168;
// Making room takes less time than the 0.17 seconds of a hop, so the others have stepped aside
// before the piece lands.
constexpr float hopSwell = 0.3f, hopAside = 5, secondsToMakeRoom = 0.15f;
// Resting pieces have orders from 1 to 8, as up to eight can share a square. A moving one gets 101
// and so passes over them all, and effects get 200.
constexpr int pieceOrder = 1, MOVING_LAYER_OFFSET = 100;

// The side's colour, mixed with the background.
Tint Tone(Player player, float share)
{
    Tint color = PlayerMethods::GetColor(player);
    return {Color::Hex(0xFFFFFF).Mixed(color.light, share), Color::Hex(0x1B1D29).Mixed(color.dark, share)};
}

// Pieces that share a square stand in rows, and smaller.
struct Layout {
    // From the centre of the square.
    Vec2 offset;
    float scale;
};
// Up to four pieces use two columns, more use three, and rows are rounded up. With three pieces
// there are two rows, and index 2 gets the cell (-0.5, -0.5), below index 0. Offsets are cells
// divided by the column count, so the group stays within its square.
Layout LayoutOnSquare(int index, int count)
{
    int columns = count == 1 ? 1 : count <= 4 ? 2 : 3, rows = (count + columns - 1) / columns;
    constexpr float scales[] = {1, 0.66f, 0.46f};
    Vec2 cell{index % columns - (columns - 1) / 2.f, (rows - 1) / 2.f - index / columns};
    // Two pieces make a single row, where y would be 0 for both. This puts them at (-0.5, 0.5) and
    // (0.5, -0.5).
    if (count == 2) cell.y = -cell.x;  // corner to corner there is more room
    return {cell * (cellSize / columns), scales[columns - 1]};
}

// Those that have arrived stand side by side, so that they can be counted.
Layout LayoutAtHome(int index, int count)
{
    // A disc is 62 * 0.52 = 32.24 wide here, so this pitch just keeps neighbours apart. Four
    // pieces stand at -49.5, -16.5, 16.5 and 49.5.
    constexpr float pitch = 33;
    return {{pitch * (index - (count - 1) / 2.f), 0}, scaleAtHome};
}

struct Spot {
    Vec2 at;
    float scale;
    int order;
};
// The piece's rank among those on its square decides its cell and its drawing order, so the board
// must already hold the piece where it is to stand. In the yard each piece has a place of its own
// and nothing is shared.
Spot SpotOf(const Board& board, Piece piece)
{
    Square square = board.SlotOf(piece);
    if (!square) return {PlaceInYard(piece), scaleInYard, pieceOrder};
    auto sharing = board.PiecesOn(*square);
    int index = int(std::ranges::find(sharing, piece) - sharing.begin()), count = int(sharing.size());
    auto [offset, scale] = square->isFinal() ? LayoutAtHome(index, count) : LayoutOnSquare(index, count);
    return {PlaceOf(*square) + offset, scale, pieceOrder + index};
}

// The lambda copies count and speed, because it outlives this call inside the pool that gets it.
SceneObject::Builder Stars(int count, float speed)
{
    return [=](SceneObject& effect) {
        effect
            .With<Particles>(
                Burst{.count = count, .picture = "star", .seconds = 1, .size = 40, .speed = speed})
            .order = 2 * MOVING_LAYER_OFFSET;
    };
}

}  // namespace

// --- building ---------------------------------------------------------------------------------------

BoardView::BoardView()
    : onePieceToEndEffectPool_(*this, Stars(14, 500)),
      winParticles_(*this, Stars(40, 900)),
      padlockEffect_(*this, Stars(8, 300))
{
    object.SetSize({boardSize, boardSize});
    object.With<Shape>(Palette::card, 44.f, 10.f);
    AddSquares();
    for (Player side : sides) AddCorners(side);
    for (Player side : sides) AddPadlock(side);
    for (Player side : sides)
        for (Piece piece : GetPieces(side)) AddPiece(piece);
    diceEffect_ = object.Add("DiceEffect", {.size = {dieSize + 36, dieSize + 44}, .active = false});
    diceEffect_->With<Shape>(plain, 54.f).order = pieceOrder;
    dice_ = object.Add("Die", {.size = {dieSize, dieSize}, .active = false}).With<Die>();
    dice_->order = pieceOrder;
    // An empty Board has every piece in its yard and lets both sides win, so the padlocks start
    // hidden. This comes last because it reaches into the pieces and padlocks added above.
    Show({});
}

void BoardView::AddSquares()
{
    // Squares are 4 smaller than their cells, which leaves a gap between neighbours.
    auto addSquare = [this](Slot slot, Tint tint) {
        auto& square = object.Add("Square", {.at = PlaceOf(slot), .size = {cellSize - 4, cellSize - 4}});
        square.With<Shape>(tint, 12.f);
        if (slot.isSafePlace())
            square.Add("Safe", {.size = {40, 40}})
                .With<Image>("star", slot.isColored() ? Palette::white : star);
    };
    // The starts are left out here, as they get their side's colour in the loop over the sides.
    for (int id = 0; id < ringLength; ++id)
        if (!Slot{id}.isColored()) addSquare({id}, plain);
    object.Add("Centre", {.size = Vec2{3, 3} * cellSize - Vec2{4, 4}}).With<Shape>(plain, 28.f);
    for (Player side : sides) {
        addSquare(GetStartSlot(side), Tone(side, strong));
        // Ids below ringLength belong to the ring, drawn already. The final square is skipped too,
        // since the centre and its coloured halves stand for it.
        for (Slot slot : GetAllSlots(side))
            if (slot.id >= ringLength && !slot.isFinal()) addSquare(slot, Tone(side, strong));
        auto& half = object.Add("Half", {.turn = side == Player::RED ? 0.f : 180.f});
        half.With<Polygon>(
            Tone(side, strong),
            std::vector<Vec2>{{-6, -3}, {-74, -72}, {-70, -84}, {70, -84}, {74, -72}, {6, -3}});
        // It spans 1.5 to 6.5 cells from the middle, beginning where the centre block ends. As a
        // child of the half it turns along with it, so BLUE's lands on the opposite arm.
        half.Add("Unused", {.at = {4 * cellSize, 0}, .size = {5 * cellSize - 4, cellSize - 4}})
            .With<Shape>(faint, 12.f);
    }
}

void BoardView::AddCorners(Player player)
{
    Vec2 size{cornerSize, cornerSize};
    auto& yard = object.Add("Yard", {.at = PlaceOfYard(player), .size = size});
    yard.With<Shape>(Tone(player, strong), 44.f);
    yard.Add("Floor", {.size = size - Vec2{56, 56}}).With<Shape>(Palette::card, 30.f);
    auto& ring = yard.Add("Ring", {.size = size, .active = false});
    ring.With<Shape>(Palette::honey, 44.f).outline = 12;
    rings_[player == Player::BLUE] = ring;
    // These discs belong to the board and not to the yard, because PlaceInYard() gives board
    // coordinates, the same ones that the pieces move in.
    for (Piece piece : GetPieces(player))
        object.Add("Origin", {.at = PlaceInYard(piece), .size = {120, 120}})
            .With<Shape>(Tone(player, pale), 60.f);

    // BLUE's place is turned by 180 degrees, so its frame sits 30 below the middle instead of
    // above. ShowDice() shifts the die by the same amounts.
    auto& place = object.Add(
        Format("DicePlace{0}", player),
        {.at = GetDicePosition(player), .size = size, .turn = player == Player::RED ? 0.f : 180.f});
    place.With<Shape>(Tone(player, pale), 44.f);
    place.Add("Frame", {.at = {0, 30}, .size = {150, 150}}).With<Shape>(star.WithAlpha(0.6f), 36.f).outline =
        8;
    dicePlaces_[player == Player::BLUE] = place;
}

void BoardView::AddPadlock(Player player)
{
    auto& padlock =
        object.Add(Format("Padlock{0}", player), {.at = PlaceOf(GetLockedSlot(player)), .size = {48, 48}});
    padlock.With<Image>("lock", Palette::white);
    padlocks_[player == Player::BLUE] = padlock;
}

// The token carries the place, scale and order on the board, and its child "Visual" carries the
// swell and sway of a hop, so the two animations can run at once without overwriting each other.
// Other methods look up "Visual" and "InteractEffect" by name.
void BoardView::AddPiece(Piece piece)
{
    auto& token = object.Add(piece.Name(), {.size = {pieceSize, pieceSize}});
    token.With<SortingGroup>(pieceOrder);
    auto& visual = token.Add("Visual");
    visual.Add("Rim", {.at = {0, -2}, .size = Vec2{pieceSize, pieceSize} * 1.16f})
        .With<Shape>(Palette::white, pieceSize)
        .shadow = 8;
    visual.Add("InteractEffect", {.at = {0, -2}, .size = Vec2{pieceSize, pieceSize} * 1.4f, .active = false})
        .With<Shape>(Palette::honey, pieceSize);
    DrawAsDisc(visual.Add("Disc", {.size = {pieceSize, pieceSize}}), piece.player);
    pieces_[piece.player == Player::BLUE][piece.index] = token;
}

// --- pieces -----------------------------------------------------------------------------------------

void BoardView::Show(const Board& board)
{
    for (Player side : sides)
        for (Piece piece : GetPieces(side)) Send(piece, board, 0);
    ShowPadlocks(board);
}

void BoardView::Arrange(const Board& board)
{
    for (Player side : sides)
        for (Piece piece : GetPieces(side)) Send(piece, board, secondsToMakeRoom);
}

// Puts a piece where the board has it, at once when seconds is 0. Earlier tweens are cancelled
// first, or they would go on pulling the token towards an old target.
void BoardView::Send(Piece piece, const Board& board, float seconds)
{
    Spot to = SpotOf(board, piece);
    auto& token = ObjectOf(piece);
    GameTween::CancelBelow(token);
    token.Get<SortingGroup>()->order = to.order;
    // A hop that was cut short would otherwise leave the piece swollen.
    token.Child("Visual")->SetScale(1);
    if (seconds > 0) {
        GameTween::Move(token, to.at, seconds).SetLocalCoordinate().SetCurve(Ease::OutQuad);
        GameTween::Scale(token, to.scale, seconds).SetCurve(Ease::OutQuad);
    } else {
        token.SetAt(to.at);
        token.SetScale(to.scale);
    }
}

// A piece that isn't in the list loses its highlight and its tag, so an empty list clears them
// all.
void BoardView::SetInteractable(const std::vector<Piece>& movable)
{
    for (Player side : sides) {
        for (Piece piece : GetPieces(side)) {
            bool canInteract = std::ranges::count(movable, piece) > 0;
            ObjectOf(piece).FindObject("InteractEffect")->SetActive(canInteract);
            ObjectOf(piece).tag = canInteract ? "Playable" : "";
        }
    }
}

// The raised order stays after the tween ends, until Send() sets a resting one through Show() or
// Arrange().
Tween BoardView::Travel(Piece piece, Vec2 to, float scale, float seconds)
{
    auto& token = ObjectOf(piece);
    GameTween::CancelBelow(token);
    token.Get<SortingGroup>()->order = pieceOrder + MOVING_LAYER_OFFSET;
    GameTween::Scale(token, scale, seconds);
    return GameTween::Move(token, to, seconds).SetLocalCoordinate();
}

// The square counts the piece from now on.
Tween BoardView::Enter(Board& board, Piece piece, Slot slot, float seconds)
{
    // The order matters. SetSlot() comes first so that the layout counts the newcomer, and those
    // left behind on the old square spread out again. Arrange() also sends this piece on its way,
    // so Travel() must follow to replace that tween and order with its own.
    board.SetSlot(piece, slot);
    Arrange(board);
    Spot to = SpotOf(board, piece);
    return Travel(piece, to.at, to.scale, seconds);
}

// The board and the way are taken by value, since the routine is suspended between hops and the
// caller's originals may change or go meanwhile. Each hop updates this copy only; the caller's own
// board stays as it was.
Routine BoardView::MoveCo(Board board, Piece piece, std::vector<Slot> way, float playPoint,
                          std::function<void(Slot)> onStep)
{
    for (Slot slot : way) {
        auto& visual = *ObjectOf(piece).Child("Visual");
        Enter(board, piece, slot, moveDuration).SetCurve(Ease::InOutSine);
        // At a height of 1 the piece is 1.3 times as large and 5 to the left. This acts on the
        // visual, while the token itself travels to the next square.
        GameTween::Value(visual, 0.f, 1.f, moveDuration)
            .SetCurve(Ease::Pulse)
            .SetOnUpdate([&visual](float height) {
                visual.SetAt({-hopAside * height, 0});
                visual.SetScale(1 + hopSwell * height);
            });
        // The two waits add up to one whole hop. With a playPoint of 0.4, onStep comes after 0.068
        // seconds and the next hop starts 0.102 seconds later. With 1 there is nothing left to
        // wait for.
        co_await Seconds(moveDuration * playPoint);
        onStep(slot);
        if (playPoint < 1) co_await Seconds(moveDuration * (1 - playPoint));
    }
}

Routine BoardView::UnlockPieceRoutine(Board board, Piece piece)
{
    Enter(board, piece, GetStartSlot(piece.player), moveToTableDuration).SetCurve(Ease::InOutCubic);
    co_await Seconds(moveToTableDuration);
}

// Starts the flight and returns without waiting. The speed must be above 0; a speed of 2 takes
// half a second. No board is involved, so the caller has to update its own.
void BoardView::ReturnSpawn(Piece piece, float speed)
{
    Travel(piece, PlaceInYard(piece), scaleInYard, 1 / speed);
}

// --- padlocks ---------------------------------------------------------------------------------------

void BoardView::ShowPadlocks(const Board& board)
{
    for (Player side : sides) padlocks_[side == Player::BLUE]->SetActive(!board.CanWin(side));
}

// Changes the picture only. The caller must also allow the win on its board, or the next
// ShowPadlocks() brings the padlock back.
void BoardView::Unlock(Player player)
{
    auto& padlock = *padlocks_[player == Player::BLUE];
    padlock.SetActive(false);
    padlockEffect_.PlayEffect({.at = padlock.Position(), .autoDestroyAfter = 2.1f}, Palette::honey);
}

// --- effects ----------------------------------------------------------------------------------------

void BoardView::PlayKillEffect(Slot slot, Player attacker)
{
    // PlaceOf() is relative to the board, so it is converted to world coordinates, which the other
    // effects get straight from Position().
    VFXManager::Esplosione(object, {.at = object.ToWorld(PlaceOf(slot)),
                                    .colore = PlayerMethods::GetColor(attacker),
                                    .dimensione = 20,
                                    .orderLayer = 2 * MOVING_LAYER_OFFSET});
}

void BoardView::PlayOnePieceToEndEffect(Piece piece)
{
    onePieceToEndEffectPool_.PlayEffect({.at = ObjectOf(piece).Position(), .autoDestroyAfter = 2.1f},
                                        PlayerMethods::GetColor(piece.player));
}

void BoardView::PlayWinParticle(Piece piece)
{
    winParticles_.PlayEffect({.at = ObjectOf(piece).Position(), .autoDestroyAfter = 2.1f},
                             PlayerMethods::GetColor(piece.player));
}

// --- the die ----------------------------------------------------------------------------------------

void BoardView::ShowDice(Player player, int value)
{
    auto& die = dice_->object;
    die.SetAt(GetDicePosition(player) + Vec2{0, player == Player::RED ? 30.f : -30.f});
    diceEffect_->SetAt(die.At().xy() + Vec2{0, -6});
    diceEffect_->Get<Shape>()->tint = PlayerMethods::GetColor(player);
    dice_->Show(value);
    // The die pops up only if it was hidden, so a new value on a visible die doesn't make it grow
    // again. The test has to come before SetActive().
    if (!die.IsActiveSelf()) GameTween::Scale(die, 1, 0.2f).SetFrom(0).SetCurve(Ease::BackOut);
    die.SetActive(true);
}

// The halo is a separate object and wouldn't vanish with the die.
void BoardView::HideDice()
{
    dice_->object.SetActive(false);
    DeactivateDiceEffect();
}

void BoardView::ActivateRing(Player player)
{
    // Clearing both first means that at most one yard is outlined.
    DeactivateRings();
    rings_[player == Player::BLUE]->SetActive(true);
}

void BoardView::DeactivateRings()
{
    for (auto& ring : rings_) ring->SetActive(false);
}

}  // namespace lumidor::ludo
