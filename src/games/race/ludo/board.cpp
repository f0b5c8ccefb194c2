/*
 * Numbers the squares of the board and works out how pieces move over them. The ring comes first
 * in the ids, then RED's stretch, then BLUE's, while each side counts its own path from 0 at its
 * start. `OnPath` and `GetIdx` translate between the two. `Way` walks the path square by square,
 * and the landing, the movable pieces, the hits and the move are all derived from it. An empty
 * `Square` is a piece in the yard or a move that can't be made.
 */
#include "games/race/ludo/board.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::ludo {
namespace {

constexpr int lastOnRing = 50;  // the index of a side's bridge to its stretch
constexpr int stretchLength = pathLength - lastOnRing - 1;
constexpr int armLength = ringLength / 4, starInArm = 8;

int StartOf(Player player)
{
    return player == Player::RED ? 0 : ringLength / 2;
}

int StretchOf(Player player)
{
    return ringLength + (player == Player::RED ? 0 : stretchLength);
}

template<class Condition>
std::vector<Piece> PiecesWhere(Player player, Condition condition)
{
    std::vector<Piece> found;
    std::ranges::copy_if(GetPieces(player), std::back_inserter(found), condition);
    return found;
}

}  // namespace

// --- squares ----------------------------------------------------------------------------------------

Slot Slot::OnPath(Player player, int index)
{
    // The remainder carries BLUE, who starts half a ring further on, past the end of the ids.
    if (index <= lastOnRing) return {(StartOf(player) + index) % ringLength};
    // Index 51 is the first square of the stretch, as 51 - 50 - 1 = 0.
    return {StretchOf(player) + index - lastOnRing - 1};
}

int Slot::GetIdx(Player player) const
{
    if (id < ringLength) {
        // Adding `ringLength` keeps the remainder from going negative for ids before BLUE's start.
        int index = (id - StartOf(player) + ringLength) % ringLength;
        // The ring squares between a side's bridge and its start are not on its path, hence the
        // -1.
        return index <= lastOnRing ? index : -1;
    }
    int inStretch = id - StretchOf(player);
    // The other side's stretch falls out at one end: RED's gives BLUE a negative number, and
    // BLUE's gives RED one of at least `stretchLength`.
    return inStretch >= 0 && inStretch < stretchLength ? lastOnRing + 1 + inStretch : -1;
}

bool Slot::isColored() const
{
    return id >= ringLength || id == StartOf(Player::RED) || id == StartOf(Player::BLUE);
}

bool Slot::isFinal() const
{
    // Both stretches have the same length, so the remainder finds the last square of either.
    return id >= ringLength && (id - ringLength) % stretchLength == stretchLength - 1;
}

bool Slot::isSafePlace() const
{
    return id < ringLength ? id % armLength == 0 || id % armLength == starInArm : isFinal();
}

bool Slot::isBridge() const
{
    return GetIdx(Player::RED) == lastOnRing || GetIdx(Player::BLUE) == lastOnRing;
}

std::string Slot::ToString() const
{
    return Format("(Slot{0} idxR:{1} idxB:{2} c:{3} f:{4} b:{5})", id, GetIdx(Player::RED),
                  GetIdx(Player::BLUE), int(isColored()), int(isFinal()), int(isBridge()));
}

std::vector<Slot> GetAllSlots(Player player)
{
    std::vector<Slot> path;
    for (int index = 0; index < pathLength; ++index) path.push_back(Slot::OnPath(player, index));
    return path;
}

Slot GetLockedSlot(Player player)
{
    return {StretchOf(player)};
}

// --- pieces -----------------------------------------------------------------------------------------

std::string Piece::Name() const
{
    return Format("{0}{1}", player == Player::RED ? "Red" : "Blue", index + 1);
}

std::array<Piece, piecesPerSide> GetPieces(Player player)
{
    return {{{player, 0}, {player, 1}, {player, 2}, {player, 3}}};
}

Board Board::Of(std::array<int, piecesPerSide> red, std::array<int, piecesPerSide> blue)
{
    Board board;
    for (Player side : sides)
        for (Piece piece : GetPieces(side))
            if (int index = (side == Player::RED ? red : blue)[piece.index]; index >= 0)
                board.SetSlot(piece, Slot::OnPath(side, index));
    return board;
}

std::vector<Piece> Board::PiecesOn(Slot slot) const
{
    std::vector<Piece> pieces;
    for (Player side : sides)
        for (Piece piece : GetPieces(side))
            if (SlotOf(piece) == slot) pieces.push_back(piece);
    return pieces;
}

bool Board::HoldsOpponentOf(Slot slot, Player player) const
{
    return std::ranges::any_of(GetPieces(PlayerMethods::Invert(player)),
                               [&](Piece piece) { return SlotOf(piece) == slot; });
}

std::vector<Piece> Board::Locked(Player player) const
{
    return PiecesWhere(player, [this](Piece piece) { return !SlotOf(piece); });
}

int Board::NumFinished(Player player) const
{
    // The last square of a path belongs to one side alone, so the pieces on it need no filter.
    return int(PiecesOn(Slot::OnPath(player, pathLength - 1)).size());
}

// --- moves ------------------------------------------------------------------------------------------

Square Board::NextSlot(Slot slot, Player player) const
{
    if (slot.isFinal()) return {};
    // The way into the stretch opens only when `CanWin` holds. Otherwise the piece passes its
    // bridge and goes round the ring again.
    if (slot.GetIdx(player) == lastOnRing && CanWin(player)) return Slot{StretchOf(player)};
    return Slot{slot.id < ringLength ? (slot.id + 1) % ringLength : slot.id + 1};
}

std::vector<Slot> Board::Way(Piece piece, int dice) const
{
    Square square = SlotOf(piece);
    std::vector<Slot> way;
    // Leaving the yard takes a six and ends on the start square. `square` stays empty, so the loop
    // below adds nothing to it.
    if (!square && dice == six) way.push_back(GetStartSlot(piece.player));
    for (int step = 0; square && step < dice; ++step) {
        square = NextSlot(*square, piece.player);
        // A throw beyond the last square gives no way at all, not a shorter one: with two squares
        // left, a 3 can't be played.
        if (!square) return {};
        way.push_back(*square);
    }
    return way;
}

Square Board::GetSlotAfterMove(Piece piece, int dice) const
{
    auto way = Way(piece, dice);
    return way.empty() ? Square() : way.back();
}

std::vector<Piece> Board::Movable(Player player, int dice) const
{
    return PiecesWhere(player, [&](Piece piece) { return GetSlotAfterMove(piece, dice).has_value(); });
}

std::vector<Piece> Board::GetKilledPiece(Piece piece, int dice) const
{
    Square target = GetSlotAfterMove(piece, dice);
    // Nobody is hit on a safe square. Elsewhere, all the opponent's pieces on the target are
    // taken, however many there are.
    if (!target || target->isSafePlace()) return {};
    return PiecesWhere(PlayerMethods::Invert(piece.player),
                       [&](Piece other) { return SlotOf(other) == target; });
}

std::vector<Piece> Board::Move(Piece piece, int dice)
{
    // The hits are worked out from the square the piece stands on, so this has to come before it
    // moves.
    auto killed = GetKilledPiece(piece, dice);
    // `value` throws if the move isn't possible, before anything on the board has changed.
    SetSlot(piece, GetSlotAfterMove(piece, dice).value());
    for (Piece victim : killed) SetSlot(victim, {});
    return killed;
}

std::string Board::ToString() const
{
    std::string text;
    for (Player side : sides) {
        text += Format(text.empty() ? "{0}" : "\n{0}", side);
        for (Piece piece : GetPieces(side)) {
            Square square = SlotOf(piece);
            text += !square ? " yard" : square->isFinal() ? " home" : Format(" {0}", square->GetIdx(side));
        }
    }
    return text;
}

std::string Board::ToString(Piece piece, bool canInteract) const
{
    return Format("[{0} l:{1} i:{2} @{3}]", piece.Name(), int(!SlotOf(piece)), int(canInteract),
                  SlotOf(piece));
}

}  // namespace lumidor::ludo
